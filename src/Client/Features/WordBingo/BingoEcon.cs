namespace Glyphora.Client.Features.WordBingo;

/// <summary>The tuning of a run. What is missing stays as usual; what can't be read is 0.</summary>
public sealed class BingoEcon(JsonDictionary economy)
{
    /// <summary>After so many cards the event is over; 0 for no limit.</summary>
    public int MaxBingoCalls { get; } = Number(economy, "b_c", usual: 24);

    public int BallLevelIntervall { get; } = Number(economy, "bb_li", usual: 1);

    /// <summary>The coins for a line.</summary>
    public int BasePrize { get; } = Number(economy, "b_bp", usual: 100);

    public bool PurchasersOnly { get; } =
        bool.TryParse($"{economy.Data.GetValueOrDefault("p_only")}", out var isSet) && isSet;

    public bool IsBallLevel(int level) => BallLevelIntervall != 0 && level % BallLevelIntervall == 0;

    static int Number(JsonDictionary economy, string key, int usual) =>
        !economy.Data.TryGetValue(key, out var value) ? usual
        : int.TryParse($"{value}", out var number) ? number
        : 0;
}
