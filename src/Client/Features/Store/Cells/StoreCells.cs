namespace Glyphora.Client.Features.Store;

/// <summary>All kinds of cell that the store has a place for.</summary>
public enum StoreCell
{
    Coins, NoAds, PetFood, Gems, GoldenTicket, AnnualTicket, SilverTicket, Spins, Hints, TokenizedStarterPack,
    TrifoldOffer, PiggyBank, PiggyBankCoins, RewardedVideo, DailyBonus,
}

/// <summary>
/// A feature says once, when the game starts, how its kind of cell is made:
/// <c>StoreCells.Add(StoreCell.PetFood, () => new FoodCell());</c> A kind that nobody makes leaves no gap.
/// </summary>
public static class StoreCells
{
    /// <summary>Which kind of cell sells a package, by the words in the package's id. The first match counts.</summary>
    static readonly (StoreCell Kind, string[] Words)[] ById =
    [
        (StoreCell.Coins, ["id_credits", "id_new_credits"]),
        (StoreCell.NoAds, ["id_removeAds"]),
        (StoreCell.PetFood, ["id_pets_food", "id_new_pets_food"]),
        (StoreCell.Gems, ["id_gems"]),
        (StoreCell.GoldenTicket, ["id_golden_ticket_subscription"]),
        (StoreCell.AnnualTicket, ["id_golden_annual_subscription"]),
        (StoreCell.SilverTicket, ["id_silver_ticket_subscription"]),
        (StoreCell.Spins, ["id_spins"]),
        (StoreCell.Hints, ["id_hints_bundle", "id_new_hints_bundle"]),
        (StoreCell.TokenizedStarterPack, ["_token_starter"]),
        (StoreCell.TrifoldOffer, ["_trifold"]),
        (StoreCell.PiggyBankCoins, ["id_pbv4_coin"]),
        (StoreCell.PiggyBank, ["id_pbv4"]),
        (StoreCell.RewardedVideo, ["id_reward_video"]),
    ];

    sealed class Makers : Dictionary<StoreCell, Func<TZStoreItem>>
    {
        public Makers()
        {
            Add(StoreCell.Coins, () => new TZStoreItem());
            Add(StoreCell.Gems, () => new TZStoreItem_gems());
            Add(StoreCell.Spins, () => new TZStoreItem_spins());
            Add(StoreCell.Hints, () => new TZStoreItem_hints());
            Add(StoreCell.NoAds, () => new TZStoreItem_NoAds());
        }
    }

    public static void Add(StoreCell kind, Func<TZStoreItem> make)
    {
        if (!Stage.One<Makers>().TryAdd(kind, make))
            Log.Error($"{kind} was added to the store's cells twice.");
    }

    /// <summary>Makes a cell of a kind; null if the game lacks the feature.</summary>
    public static TZStoreItem? Make(StoreCell kind) => Stage.One<Makers>().GetValueOrDefault(kind)?.Invoke();

    /// <summary>The kind of cell that sells a package; null if there is none.</summary>
    public static StoreCell? KindOf(string packageId) => ById
        .Where(known => known.Words.Any(packageId.Contains)).Select(known => (StoreCell?)known.Kind).FirstOrDefault();
}
