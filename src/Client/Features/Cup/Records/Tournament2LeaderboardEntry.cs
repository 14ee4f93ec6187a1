/*
 * Holds what a cup gets from the server in smaller pieces: a row of the standings, and the
 * settings of one reminder. Both are filled from a dictionary by ParseData, and their ToCache
 * writes the same keys back so that a stored cup can be read again.
 */
using Glyphora.Client.Features.Clubs;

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
    /// <summary>
    /// As the server sends it. The player's place in the cup is counted from the order of the rows
    /// instead.
    /// </summary>
    public int Rank { get; set; }
    public int AvatarId { get; set; }
    public bool IsMe { get; set; }
    public bool IsComputer { get; set; }

    public virtual void ParseData(JsonDictionary data)
    {
        Id = data.Find<int>("id") ?? Id;
        Score = data.Find<int>("score") ?? Score;
        // A missing name becomes empty, whereas the other values keep what they had.
        Name = data.FindText("name") ?? "";
        Rank = data.Setting("global_rank", Rank);
        AvatarId = data.Setting("avatar_id", AvatarId);
        IsMe = data.Setting("is_me", IsMe);
        IsComputer = data.Setting("cpu", IsComputer);
    }

    /// <summary>What others see of them. The player's own profile is newer than the ranking.</summary>
    public Profile ToProfile() => IsMe && LeaguesManager.DAO?.MyProfile is { ServerId: > 0 } me
        ? me
        : new() { Name = Name, AvatarId = AvatarId, IsComputer = IsComputer };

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

/// <summary>The pictures and the time of one of a cup's reminders.</summary>
public class Tournament2NotificationInfo(string notificationType)
{
    const string NotifURL = "/files/";

    public Tournament2NotificationInfo(string notificationType, JsonDictionary data)
        : this(notificationType) => ParseData(data);

    public bool Enabled { get; private set; }
    public string? ImageCollapsed { get; private set; }
    public string? ImageExpanded { get; private set; }
    /// <summary>
    /// Stands when the server names no time.
    /// </summary>
    public int MinsToFireBeforeTournamentEnds { get; private set; } = 60;

    public virtual void ParseData(JsonDictionary data)
    {
        Enabled = data.Setting("en", Enabled);
        // The pictures have no fallback: reading data without them clears those that were set.
        ImageCollapsed = Address(data.FindText("c"));
        ImageExpanded = Address(data.FindText("e"));
        MinsToFireBeforeTournamentEnds = data.Setting("est", MinsToFireBeforeTournamentEnds);
    }

    /// <summary>
    /// The type is written for the record, but reading takes it from the key under which the entry
    /// is stored.
    /// </summary>
    public Dictionary<string, object?> ToCache() => new()
    {
        ["notif_type"] = notificationType,
        ["en"] = Enabled,
        ["c"] = ImageCollapsed,
        ["e"] = ImageExpanded,
        ["est"] = MinsToFireBeforeTournamentEnds,
    };

    /// <summary>
    /// Applying this twice changes nothing, which the cache needs as it stores the finished path:
    /// "a.png" becomes "/files/a.png", and that is returned as it is when read again.
    /// </summary>
    static string? Address(string? path) =>
        path == null || path.Contains("http") || path.StartsWith(NotifURL) ? path : NotifURL + path;
}
