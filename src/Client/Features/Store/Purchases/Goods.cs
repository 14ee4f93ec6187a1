using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client.Features.Store;

/// <summary>An amount of one kind of goods in a package, as the player sees it.</summary>
public sealed record Goods(string Key, string Picture, decimal Amount)
{
    static readonly (string Key, string Picture)[] Kinds =
    [
        (CREDITS, "coin"), (GEMS, "gem-stone"), (PETS_FOOD, "pet-food"), (PET_CARDS, "store/pet-card"),
        (GOLDEN_CURRENCY, "apple"), (SPINS, "store/spin"), (DICE_ROLLS, "store/die"), (KEYS, "store/key"),
        (HINTS_A, "light-bulb"), (HINTS_C, "bullseye"), (HINTS_B, "magic-wand"),
    ];

    public string Text => Write(Amount);

    /// <summary>All that a package holds, in the order in which it is handed over.</summary>
    public static List<Goods> In(PurchaseModel package) =>
    [
        .. Kinds.Select(kind => new Goods(kind.Key, kind.Picture, package.GetReward(kind.Key)))
            .Where(goods => goods.Amount > 0),
    ];

    public static string Write(decimal amount) =>
        amount.ToString(App.GetGameEcon().NumberFormatInt, Localization.Numbers);
}
