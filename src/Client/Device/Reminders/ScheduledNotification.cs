namespace Glyphora.Client;

/// <param name="Post">The nine texts that <see cref="LocalNotificationsPlugin"/> posts.</param>
/// <param name="IsTold">The player has seen it. Only a gift is still here then, until it is opened or refused.</param>
public sealed record ScheduledNotification(DateTimeOffset Due, Dictionary<string, string> Post, bool IsTold = false)
{
    static readonly string[] Gifts = ["credits", "hint", "no_ads"];

    Dictionary<string, object?>? extraData, settings;

    public NotificationType Type => (NotificationType)Number("type");

    public string Title => Post.GetValueOrDefault("title", "");

    public string Message => Post.GetValueOrDefault("message", "");

    /// <summary>What opening it does.</summary>
    public Dictionary<string, object?> ExtraData => extraData ??= Members("extraData");

    /// <summary>How it looks.</summary>
    public Dictionary<string, object?> Settings => settings ??= Members("settings");

    /// <summary>Opening it brings something.</summary>
    public bool IsGift => Gifts.Any(ExtraData.ContainsKey);

    /// <summary>Zero for one that comes once.</summary>
    public TimeSpan Interval =>
        TimeSpan.FromSeconds(Post.GetValueOrDefault("withInterval") == "true" ? Number("interval") : 0);

    int Number(string key) => int.TryParse(Post.GetValueOrDefault(key), out var number) ? number : 0;

    Dictionary<string, object?> Members(string key) => Json.ReadObject(Post.GetValueOrDefault(key, "")) ?? [];
}
