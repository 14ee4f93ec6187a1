using System.Globalization;
using Glyphora.Client.Features.Identity;

namespace Glyphora.Client.Features.Cup;

public class Tournament2LeaderboardEntry
{
    public Tournament2LeaderboardEntry()
    {
    }

    public Tournament2LeaderboardEntry(JsonDictionary data) => ParseData(data);

    public int Id { get; set; }
    public int Score { get; set; }
    public string Name { get; set; } = "";
    public int Rank { get; set; }
    public int AvatarId { get; set; }
    public bool IsMe { get; set; }
    public bool IsComputer { get; set; }

    public virtual void ParseData(JsonDictionary data)
    {
        (Id, Score, Name) = (data.WholeAt("id", Id), data.WholeAt("score", Score), data.TextAt("name") ?? "");
        (Rank, AvatarId) = (data.WholeAt("global_rank", Rank), data.WholeAt("avatar_id", AvatarId));
        (IsMe, IsComputer) = (data.FlagAt("is_me", IsMe), data.FlagAt("cpu", IsComputer));
    }

    public Profile ToProfile() => new() { Name = Name, AvatarId = AvatarId, IsComputer = IsComputer };

    public Dictionary<string, object?> ToCache() => new()
    {
        ["id"] = Id,
        ["score"] = Score,
        ["name"] = Name,
        ["global_rank"] = Rank,
        ["avatar_id"] = AvatarId,
        ["is_me"] = IsMe,
        ["cpu"] = IsComputer,
    };
}

/// <summary>The pictures of one of a cup's reminders.</summary>
public class Tournament2NotificationInfo(string notificationType)
{
    const string NotifURL = "/files/";

    public Tournament2NotificationInfo(string notificationType, JsonDictionary data)
        : this(notificationType) => ParseData(data);

    public bool Enabled { get; private set; }
    public string? ImageCollapsed { get; private set; }
    public string? ImageExpanded { get; private set; }
    public int MinsToFireBeforeTournamentEnds { get; private set; } = 60;

    public virtual void ParseData(JsonDictionary data)
    {
        Enabled = data.FlagAt("en", Enabled);
        (ImageCollapsed, ImageExpanded) = (Address(data.TextAt("c")), Address(data.TextAt("e")));
        MinsToFireBeforeTournamentEnds = data.WholeAt("est", MinsToFireBeforeTournamentEnds);
    }

    public Dictionary<string, object?> ToCache() => new()
    {
        ["notif_type"] = notificationType,
        ["en"] = Enabled,
        ["c"] = ImageCollapsed,
        ["e"] = ImageExpanded,
        ["est"] = MinsToFireBeforeTournamentEnds,
    };

    static string? Address(string? path) =>
        path == null || path.Contains("http") || path.StartsWith(NotifURL) ? path : NotifURL + path;
}

/// <summary>What is missing or null leaves a value as it is; what can't be read makes it 0.</summary>
static class Leniently
{
    public static int Whole(object? value) =>
        int.TryParse(Convert.ToString(value, CultureInfo.InvariantCulture), out var number) ? number : 0;

    public static string? TextAt(this JsonDictionary data, string key) =>
        data.Data.GetValueOrDefault(key) is { } value ? Convert.ToString(value, CultureInfo.InvariantCulture) : null;

    public static int WholeAt(this JsonDictionary data, string key, int held) =>
        data.TextAt(key) is { } text ? Whole(text) : held;

    public static bool FlagAt(this JsonDictionary data, string key, bool held) =>
        data.TextAt(key) is { } text ? bool.TryParse(text, out var flag) && flag : held;
}
