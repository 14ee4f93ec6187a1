using System.Text.Json.Serialization;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.Identity;

namespace Glyphora.Client.Features.TierTournaments;

/// <summary>
/// A round of the tournament in one tier. If it is over, only the tier and the player's own result are known.
/// </summary>
public sealed class TournamentInfo
{
    /// <summary>The index of the tier. 0 is Master, the highest.</summary>
    [JsonPropertyName("tierIndex")] public int TierIndex { get; init; }

    [JsonPropertyName("endTime")] public DateTime EndTime { get; init; }
    [JsonPropertyName("tournamentPlayers")] public List<TournamentPlayer> TournamentPlayers { get; init; } = [];
    [JsonPropertyName("me")] public TournamentPlayer? Me { get; init; }

    /// <summary>The player's place, counted from 0.</summary>
    [JsonPropertyName("myRank")] public int MyRank { get; init; } = -1;

    [JsonPropertyName("myScore")] public int MyScore { get; init; } = -1;

    /// <summary>The server's id of a round that is over; 0 if the server hasn't sent one.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    [JsonPropertyName("paid")] public bool IsPaid { get; set; }
}

public sealed class TournamentPlayer
{
    /// <summary>The place, counted from 0.</summary>
    public int Rank { get; init; }

    public string Name { get; init; } = "Default Dodo";
    public int Score { get; init; }
    public int AvatarId { get; init; } = -1;
    public string Portrait_ID { get; init; } = "";
    public string FacebookId { get; init; } = "";
    public bool UseFacebook { get; init; }
    public bool IsMe { get; init; }
    public bool IsComputer { get; init; }

    public static TournamentPlayer Read(JsonDictionary row, int rank) => new()
    {
        Rank = rank,
        Name = row.GetSafeString("name", "Default Dodo"),
        Score = row.GetInt("score"),
        AvatarId = row.GetInt("avatar_id", -1),
        Portrait_ID = row.GetSafeString("portrait_id"),
        FacebookId = row.GetSafeString("fb_id"),
        UseFacebook = row.GetBool("use_fb_pic"),
        IsMe = row.GetBool("is_me"),
        IsComputer = row.GetBool("cpu"),
    };

    public Profile ToProfile() => IsMe && LeaguesManager.DAO is { } clubs ? clubs.MyProfile : new()
    {
        Name = Name,
        AvatarId = AvatarId,
        Portrait_ID = Portrait_ID,
        FacebookId = FacebookId,
        UseFacebook = UseFacebook,
        IsComputer = IsComputer,
    };
}
