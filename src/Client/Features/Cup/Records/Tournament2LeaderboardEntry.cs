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
        (Id, Score, Name) = (data.Setting("id", Id), data.Setting("score", Score), data.FindText("name") ?? "");
        (Rank, AvatarId) = (data.Setting("global_rank", Rank), data.Setting("avatar_id", AvatarId));
        (IsMe, IsComputer) = (data.Setting("is_me", IsMe), data.Setting("cpu", IsComputer));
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
        Enabled = data.Setting("en", Enabled);
        (ImageCollapsed, ImageExpanded) = (Address(data.FindText("c")), Address(data.FindText("e")));
        MinsToFireBeforeTournamentEnds = data.Setting("est", MinsToFireBeforeTournamentEnds);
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
