using System.Text.Json.Serialization;

namespace Glyphora.Client;

/// <summary>The server's settings for one of a feature's reminders.</summary>
public class NotificationInfo
{
    /// <summary>The path of the pictures on the game server.</summary>
    public const string NotifURL = "/files/";

    /// <param name="notifType">The feature's name for the reminder, such as "jigsaw_event_1".</param>
    public NotificationInfo(string notifType, Extras? data)
    {
        NotificationType = notifType;
        ParseData(data);
    }

    /// <summary>Used when a feature reads a stored object.</summary>
    [JsonConstructor]
    NotificationInfo()
    {
    }

    [JsonInclude, JsonPropertyName("notification_type")] public string NotificationType { get; private set; } = "";

    [JsonInclude, JsonPropertyName("en")] public bool Enabled { get; private set; }

    [JsonInclude, JsonPropertyName("c")] public string? ImageCollapsed { get; private set; }

    [JsonInclude, JsonPropertyName("e")] public string? ImageExpanded { get; private set; }

    public virtual void ParseData(Extras? data)
    {
        if (data == null)
            return;

        if (data.TryGetValue("en", out var enabled))
            Enabled = Json.As<bool>(enabled) == true;
        ImageCollapsed = Address(data.GetValueOrDefault("c")) ?? ImageCollapsed;
        ImageExpanded = Address(data.GetValueOrDefault("e")) ?? ImageExpanded;
    }

    static string? Address(object? picture) =>
        picture?.ToString() is not { } path ? null : path.Contains("http") ? path : NotifURL + path;
}
