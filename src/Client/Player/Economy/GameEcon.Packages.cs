using System.Numerics;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

// This part knows the store's smallest packages. The store compares larger ones with them, to say how much more they
// give for the money.
public sealed partial class GameEcon
{
    decimal base099CreditPackSize, base199CreditPackSize, base099GemPackSize;
    float base099CreditPackCost;

    public decimal Base099CreditPackSize =>
        Once(ref base099CreditPackSize, () => SmallestCoinPack?.GetDecimal("credits", 0), "a smallest coin package");

    public float Base099CreditPackCost =>
        Once(ref base099CreditPackCost, () => SmallestCoinPack?.GetFloat("sale_price"), "a smallest coin package");

    public decimal Base199CreditPackSize =>
        Once(ref base199CreditPackSize, () => Size("credits", price: 1.99f), "a coin package for 1.99");

    public decimal Base099GemPackSize =>
        Once(ref base099GemPackSize, () => Size("gems", price: 0.99f), "a gem package for 0.99");

    static JsonDictionary? SmallestCoinPack =>
        PackagesManager.GetPackageById("id_new_credits1") ?? PackagesManager.GetPackageById("id_credits1");

    static decimal? Size(string kind, float price) => PackagesManager.GetPackages(kind)
        ?.FirstOrDefault(package => package.GetFloat("sale_price") == price)?.GetDecimal(kind, 0);

    /// <summary>
    /// Looks a number up once and keeps it. Until it is found, it counts as 1, so that nobody divides by 0.
    /// </summary>
    static T Once<T>(ref T kept, Func<T?> find, string what) where T : struct, INumber<T>
    {
        if (kept <= T.Zero)
            kept = find() ?? T.Zero;
        if (kept > T.Zero)
            return kept;

        Log.Error($"The store has no {what}");
        return T.One;
    }
}
