using System.Text.Json.Serialization;
using Glyphora.Client.Features.Clubs;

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

public sealed class TournamentPlayer : RankedPlayer
{
    public TournamentPlayer()
    {
    }

    public TournamentPlayer(JsonDictionary row, int rank)
        : base(row, "score") => Rank = rank;

    /// <summary>The place, counted from 0.</summary>
    public int Rank { get; init; }
}
