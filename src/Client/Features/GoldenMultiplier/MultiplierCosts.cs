/*
 * Builds a table of prices from the economy's settings when it is first asked, and again when the
 * default or the current multiplier isn't in it. GetNextCost then looks up the price in that
 * table.
 */
namespace Glyphora.Client.Features.GoldenMultiplier;

/// <summary>The price of the next step above each multiplier. Every price is higher than the one before.</summary>
public sealed class MultiplierCosts
{
    const int Steps = 992;

    readonly OrderedDictionary<decimal, double> multiplierCosts = [];

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>Rounds a multiplier to one decimal, as all multipliers have.</summary>
    public static decimal Tidy(float multiplier) => Math.Round((decimal)multiplier, 1);

    public int GetNextCost(decimal current)
    {
        if (!multiplierCosts.ContainsKey(Tidy(Econ.GmDefaultMultiplier)) || !multiplierCosts.ContainsKey(current))
        {
            if (multiplierCosts.Count > 0)
                Log.Warning("GoldenMultiplierManager: Recalculating Cost Econ");
            PopulateMultiplierCosts();
        }

        if (!multiplierCosts.ContainsKey(current))
            Log.Warning("GoldenMultiplierManager: currentMuliplier not in econ");
        // Entries lie in ascending order, so the first match is the nearest step at or above the
        // current one. With steps 1, 1.5 and 2, a multiplier of 1.2 pays the price at 1.5.
        foreach (var (multiplier, cost) in multiplierCosts)
        {
            if (multiplier >= current)
                return (int)Math.Clamp(cost, 0, int.MaxValue);
        }

        Log.Error("GoldenMultiplierManager: Error Calculating Next Cost, using default cost");
        return (int)Econ.GmDefaultMultiplierCost;
    }

    void PopulateMultiplierCosts()
    {
        multiplierCosts.Clear();
        var cost = (double)Econ.GmDefaultMultiplierCost;
        var multiplier = Tidy(Econ.GmDefaultMultiplier);
        for (var i = 0; i < Steps; i++)
        {
            // Each price builds on the one before. From a default cost of 100, a multiplier of 2
            // and a coefficient of 3, the first is 100 + 8 = 108.
            cost = Math.Round(cost + Math.Pow((double)multiplier, Econ.GmCostIncrementCoefficient));
            multiplierCosts.TryAdd(multiplier, cost);
            multiplier = Math.Round(multiplier + (decimal)Econ.GmMultiplierIncrement, 1);
        }
    }
}
