namespace Glyphora.Client.Features.WordBingo;

/// <summary>
/// The server's numbers for a run. Those that are missing have their usual value; those that can't be read are 0.
/// </summary>
public sealed class BingoEcon(JsonDictionary economy)
{
    /// <summary>After how many paid cards the event is over; 0 for no limit.</summary>
    public int MaxBingoCalls { get; } = economy.Setting("b_c", 24, 0, 1000);

    public int BallLevelIntervall { get; } = economy.Setting("bb_li", 1);

    /// <summary>The coins for a line.</summary>
    public int BasePrize { get; } = economy.Amount("b_bp", 100);

    public bool PurchasersOnly { get; } = economy.Setting("p_only", false);

    public bool IsBallLevel(int level) => BallLevelIntervall != 0 && level % BallLevelIntervall == 0;
}
