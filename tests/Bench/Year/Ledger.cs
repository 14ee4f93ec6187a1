using Glyphora.Client;

namespace Glyphora.Bench;

/// <summary>
/// Where coins, apples and the rest have come from, and where they went, as the analytics say. It has a column for each
/// stretch of levels, so that a lean or a lavish one can be seen.
/// </summary>
sealed class Ledger : Tracker
{
    /// <summary>The levels at which the stretches begin.</summary>
    public static readonly int[] Stretches = [1, 20, 60, 150, 260, 400, 700, 1100];

    static readonly string[] Events =
        ["Free Coins", "Coins Spent", "NonCoin Award", "Golden Currency Spent", "Food Spent"];

    readonly Dictionary<(string What, string Source), decimal[]> sums = [];

    public Ledger() => Array.ForEach(Events, name => AddEvent(name));

    /// <summary>What came or went in a hundred levels of each stretch, the largest first.</summary>
    public IEnumerable<string> Lines => sums
        .OrderBy(sum => sum.Key.What).ThenByDescending(sum => sum.Value.Sum(Math.Abs))
        .Select(sum => string.Concat(sum.Value.Index().Select(part => $"{part.Item / Hundreds(part.Index),7:0}")) +
            $" {sum.Key.What}: {sum.Key.Source}")
        .Prepend(string.Concat(Stretches.Select(level => $"{level,7}")) + " and on, for a hundred levels");

    /// <returns>The index of the stretch that the level is in.</returns>
    public static int StretchOf(int level) => Array.FindLastIndex(Stretches, begin => begin <= level);

    static decimal Hundreds(int stretch)
    {
        var begin = Stretches[stretch];
        var reached = App.Player.Level;
        var end = stretch + 1 < Stretches.Length ? Math.Min(Stretches[stretch + 1], reached) : reached;
        return Math.Max(1, end - begin) / 100m;
    }

    public override void TrackEvent(string eventName, IReadOnlyDictionary<string, object?> data)
    {
        var amount = new[] { "Amount Collected", "Coins Spent", "Amount Spent", "Amount" }
            .Select(key => data.GetValueOrDefault(key)).FirstOrDefault(value => value != null);
        var key = ($"{data.GetValueOrDefault("Type") ?? eventName}", $"{data.GetValueOrDefault("Source")}");
        if (!decimal.TryParse($"{amount}", out var number))
            return;

        if (!sums.TryGetValue(key, out var parts))
            sums[key] = parts = new decimal[Stretches.Length];
        parts[StretchOf(App.Player.Level)] += number;
    }

    public override void TrackEvent(string eventName, string propertyName, string propertyValue)
    {
    }

    public override void SuperProperty(string propertyName, string propertyValue)
    {
    }

    public override void TrackCharge(string quantity, IReadOnlyDictionary<string, object?> data)
    {
    }
}
