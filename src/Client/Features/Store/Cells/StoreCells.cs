using Package = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.Store;

/// <summary>
/// Knows which kind of cell sells a package. A feature that sells something says once, when the game starts, by which
/// part of their ids its packages are known, how their cell is made, and what the packages hold:
/// <code>
/// StoreCells.Add("_trifold", () => new TZStoreItem_TrifoldOffer(),
///     PackageDefinitions.Row("word_game_trifold1", price: 2.99f, ("credits", 240)));
/// </code>
/// The layout in the tuning says where each package stands. One whose feature the game lacks leaves no gap.
/// </summary>
public static class StoreCells
{
    public const string Coins = "id_credits", Gems = "id_gems", Spins = "id_spins", Hints = "id_hints_bundle";
    public const string NoAds = "id_removeAds", PetFood = "id_pets_food";

    /// <summary>The daily bonus has a cell, but no package.</summary>
    public const string DailyBonus = "daily_bonus";

    sealed class Makers : Dictionary<string, Func<TZStoreItem>>
    {
        public Makers()
        {
            Add(Coins, () => new TZStoreItem());
            Add(Gems, () => new TZStoreItem_gems());
            Add(Spins, () => new TZStoreItem_spins());
            Add(Hints, () => new TZStoreItem_hints());
            Add(NoAds, () => new TZStoreItem_NoAds());
        }
    }

    /// <param name="ids">What the ids of the packages have in common.</param>
    /// <param name="packages">Those that the catalogue doesn't have yet.</param>
    public static void Add(string ids, Func<TZStoreItem> make, params IEnumerable<Package> packages)
    {
        if (!Stage.One<Makers>().TryAdd(ids, make))
            Log.Error($"{ids} was added to the store's cells twice.");
        PackagesManager.Add(packages);
    }

    /// <summary>
    /// Makes a cell for a package; null if nobody has added its kind. Of two kinds that fit, the longer name counts.
    /// </summary>
    public static TZStoreItem? Make(string packageId) => Stage.One<Makers>()
        .Where(kind => packageId.Replace("id_new_", "id_").Contains(kind.Key))
        .OrderByDescending(kind => kind.Key.Length).FirstOrDefault().Value?.Invoke();
}
