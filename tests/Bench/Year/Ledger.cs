using Glyphora.Client;

namespace Glyphora.Bench;

/// <summary>Where coins, apples and the rest have come from, and where they went, as the analytics say.</summary>
sealed class Ledger : Tracker
{
    static readonly string[] Events =
        ["Free Coins", "Coins Spent", "NonCoin Award", "Golden Currency Spent", "Food Spent"];

    readonly Dictionary<(string What, string Source), decimal> sums = [];

    public Ledger() => Array.ForEach(Events, name => AddEvent(name));

    /// <summary>The largest first.</summary>
    public IEnumerable<string> Lines => sums
        .OrderBy(sum => sum.Key.What).ThenByDescending(sum => Math.Abs(sum.Value))
        .Select(sum => $"{sum.Value,8:0} {sum.Key.What}: {sum.Key.Source}");

    public override void TrackEvent(string eventName, IReadOnlyDictionary<string, object?> data)
    {
        var amount = new[] { "Amount Collected", "Coins Spent", "Amount Spent", "Amount" }
            .Select(key => data.GetValueOrDefault(key)).FirstOrDefault(value => value != null);
        var key = ($"{data.GetValueOrDefault("Type") ?? eventName}", $"{data.GetValueOrDefault("Source")}");
        if (decimal.TryParse($"{amount}", out var number))
            sums[key] = sums.GetValueOrDefault(key) + number;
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
