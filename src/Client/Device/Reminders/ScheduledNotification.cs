namespace Glyphora.Client;

/// <param name="Post">The nine texts that <see cref="LocalNotificationsPlugin"/> posts.</param>
/// <param name="IsTold">
/// Whether the player has seen the reminder. Only a gift is kept after that, until it is opened or refused.
/// </param>
/// <param name="End">
/// When the thing that the reminder tells of is over. Nobody wants to hear of it later, as after a night in which the
/// device slept.
/// </param>
public sealed record ScheduledNotification(
    DateTimeOffset Due, Dictionary<string, string> Post, bool IsTold = false, DateTimeOffset? End = null)
{
    static readonly string[] Gifts = ["credits", "hint", "no_ads"];

    Dictionary<string, object?>? extraData, settings;

    public NotificationType Type => (NotificationType)Number("type");

    public string Title => Post.GetValueOrDefault("title", "");

    public string Message => Post.GetValueOrDefault("message", "");

    /// <summary>The data that says what opening the reminder does.</summary>
    public Dictionary<string, object?> ExtraData => extraData ??= Members("extraData");

    /// <summary>The settings for the reminder's look.</summary>
    public Dictionary<string, object?> Settings => settings ??= Members("settings");

    /// <summary>Whether opening the reminder gives the player something.</summary>
    public bool IsGift => Gifts.Any(ExtraData.ContainsKey);

    /// <summary>The time between repetitions; zero for a reminder that comes once.</summary>
    public TimeSpan Interval =>
        TimeSpan.FromSeconds(Post.GetValueOrDefault("withInterval") == "true" ? Number("interval") : 0);

    int Number(string key) => int.TryParse(Post.GetValueOrDefault(key), out var number) ? number : 0;

    Dictionary<string, object?> Members(string key) => Json.ReadObject(Post.GetValueOrDefault(key, "")) ?? [];
}
