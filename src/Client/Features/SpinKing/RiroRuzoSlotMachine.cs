namespace Glyphora.Client.Features.SpinKing;

public enum RiroRuzoSymbol { NON, BIG_COIN, SMALL_COIN, Lemon, Cherry, Seven, Jackpot }

public enum SpinType
{
    NoReward, BigCoin1, BigCoin2, BigCoin3, SmallCoin1, SmallCoin2, SmallCoin3, Lemon, Cherry, Seven, Jackpot,
}

/// <param name="Reward">The coins that are paid.</param>
/// <param name="Weight">The chance, compared with those of the other results.</param>
/// <param name="Count">On how many drums the symbol is on the pay line.</param>
public sealed record RiroRuzoOutCome(SpinType SType, int Reward, float Weight, RiroRuzoSymbol Symbol, int Count);

/// <summary>Decides what a spin pays, and which symbols the drums show for it.</summary>
public sealed class RiroRuzoSlotMachine
{
    public const int NumberOfReel = 3, NumberOfRow = 5;

    /// <summary>The row that is the pay line.</summary>
    public const int MiddleRow = 2;

    public static readonly IReadOnlyList<RiroRuzoOutCome> OutComesConfig =
    [
        new(SpinType.NoReward, Reward: 0, Weight: 350, RiroRuzoSymbol.NON, Count: 0),
        new(SpinType.SmallCoin1, 1, 250, RiroRuzoSymbol.SMALL_COIN, 1),
        new(SpinType.SmallCoin2, 2, 150, RiroRuzoSymbol.SMALL_COIN, 2),
        new(SpinType.SmallCoin3, 5, 75, RiroRuzoSymbol.SMALL_COIN, 3),
        new(SpinType.BigCoin1, 3, 150, RiroRuzoSymbol.BIG_COIN, 1),
        new(SpinType.BigCoin2, 5, 100, RiroRuzoSymbol.BIG_COIN, 2),
        new(SpinType.BigCoin3, 10, 50, RiroRuzoSymbol.BIG_COIN, 3),
        new(SpinType.Lemon, 15, 50, RiroRuzoSymbol.Lemon, 3),
        new(SpinType.Cherry, 25, 25, RiroRuzoSymbol.Cherry, 3),
        new(SpinType.Seven, 100, 10, RiroRuzoSymbol.Seven, 3),
        new(SpinType.Jackpot, 1000, 1, RiroRuzoSymbol.Jackpot, 3),
    ];

    static readonly RiroRuzoSymbol[] AllNonCoinSymbolTypes =
        [RiroRuzoSymbol.Lemon, RiroRuzoSymbol.Cherry, RiroRuzoSymbol.Seven, RiroRuzoSymbol.Jackpot];

    static readonly RiroRuzoSymbol[] AllSymbolTypes =
        [RiroRuzoSymbol.BIG_COIN, RiroRuzoSymbol.SMALL_COIN, .. AllNonCoinSymbolTypes];

    readonly RandomSet spinRandomSet = new() { Replacement = true };

    /// <summary>Spins once, so that the drums have something to show.</summary>
    public RiroRuzoSlotMachine()
    {
        foreach (var (row, outcome) in OutComesConfig.Index())
            spinRandomSet.Add(row, outcome.Weight);
        SpinResult = CreateSpinOutCome();
    }

    public static RiroRuzoSlotMachine Instance => Stage.One<RiroRuzoSlotMachine>();

    /// <summary>The symbols of the last spin, one array for each drum. Each spin makes new arrays.</summary>
    public RiroRuzoSymbol[][] ReelData { get; private set; } = [];

    public RiroRuzoOutCome SpinResult { get; private set; }

    /// <summary>For testers: the result of every spin. With "no reward", it is random as usual.</summary>
    public SpinType HackSpinType { get; set; }

    static Random Dice => Stage.Current.Dice;

    public static RiroRuzoSymbol GetRandomSymbol(RiroRuzoSymbol excluded = RiroRuzoSymbol.NON) =>
        Pick(AllSymbolTypes, excluded);

    public static RiroRuzoSymbol GetNonCoinRandomSymbol(RiroRuzoSymbol excluded = RiroRuzoSymbol.NON) =>
        Pick(AllNonCoinSymbolTypes, excluded);

    public RiroRuzoOutCome CreateSpinOutCome()
    {
        SpinResult = HackSpinType == SpinType.NoReward
            ? OutComesConfig[spinRandomSet.Roll()]
            : OutComesConfig.First(outcome => outcome.SType == HackSpinType);
        ReelData = [.. PayLine(SpinResult).Select(Reel)];
        return SpinResult;
    }

    static RiroRuzoSymbol[] PayLine(RiroRuzoOutCome outcome)
    {
        var line = new RiroRuzoSymbol[NumberOfReel];
        for (var reel = 0; reel < NumberOfReel; reel++)
        {
            var mustDiffer = outcome.SType == SpinType.NoReward && reel > 0; // otherwise all three might be the same
            line[reel] = reel < outcome.Count
                ? outcome.Symbol
                : GetNonCoinRandomSymbol(mustDiffer ? line[reel - 1] : RiroRuzoSymbol.NON);
        }

        Dice.Shuffle(line);
        return line;
    }

    static RiroRuzoSymbol[] Reel(RiroRuzoSymbol onPayLine) =>
        [.. Enumerable.Range(0, NumberOfRow).Select(row => row == MiddleRow ? onPayLine : GetRandomSymbol())];

    static RiroRuzoSymbol Pick(RiroRuzoSymbol[] symbols, RiroRuzoSymbol excluded)
    {
        RiroRuzoSymbol[] allowed = [.. symbols.Where(symbol => symbol != excluded)];
        return allowed[Dice.Next(allowed.Length)];
    }
}
