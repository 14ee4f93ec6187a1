/*
 * Builds the store's price tables as loose dictionaries, one for each package, whose string keys
 * the readers have to know. Every helper ends in Row, which writes the id and the sale price and
 * then the package's extra keys. The tables are filled once for each instance, and a subclass can
 * replace one by overriding its property. An offer names another package in credit_package by its
 * id alone, which nothing here checks, so a renamed id has to be changed in each offer that refers
 * to it.
 */
using Package = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.Store;

/// <summary>
/// What the game can sell, with prices in US dollars; features add more (<see cref="StoreCells.Add"/>). The coins of
/// the first table are basic amounts, which <see cref="PackagesManager"/> multiplies for each product.
/// </summary>
public class PackageDefinitions
{
    /// <summary>
    /// Each tier is sold under two ids, because PiggyBankV4Packages runs this table through Banks
    /// twice; a change here alters both.
    /// </summary>
    static readonly (string Name, float Price, int Min, int Max, int Multiplier)[] BankTiers =
    [
        ("basic", 2.49f, 640, 1200, 4),
        ("bronze", 3.99f, 1100, 1900, 6),
        ("silver", 7.49f, 2100, 3600, 8),
        ("gold", 14.99f, 4550, 7200, 15),
        ("emerald", 29.99f, 9750, 15000, 30),
        ("diamond", 59.99f, 21000, 30000, 50),
    ];

    /// <summary>
    /// Many offers in SpecialPackages lean on these rows: id_starter_pack costs 4.99 and refers to
    /// id_credits4, which has 290 basic coins at 9.99. The property has no setter, but the list
    /// itself can change, and whoever holds this instance sees the change.
    /// </summary>
    public virtual List<Package> StandardCreditsScheme { get; } =
    [
        Coins("id_removeAds1", 2.99f, 40),
        Coins("id_removeAds2", 9.99f, 160),
        Coins("id_removeAds3", 5.99f, 85),
        Coins("id_removeAds4", 7.99f, 120),
        Coins("id_reward_video", 0, 25),
        Coins("id_credits1", 0.99f, 24),
        Coins("id_credits199", 1.99f, 48),
        Coins("id_credits2", 2.99f, 72),
        Coins("id_credits3", 4.99f, 133),
        Coins("id_credits4", 9.99f, 290),
        Coins("id_credits5", 19.99f, 630),
        Coins("id_credits6", 49.99f, 1700),
        Coins("id_credits7", 29.99f, 940),
        Coins("id_credits8", 74.99f, 2600),
        Coins("id_credits9", 99.99f, 3600),
        Coins("id_credits10", 199.99f, 8000),
    ];

    public virtual List<Package> GemsPackages { get; } =
    [
        Row("id_gems1", 4.99f, ("gems", 7)),
        Row("id_gems2", 9.99f, ("gems", 16)),
        Row("id_gems3", 19.99f, ("gems", 34)),
        Row("id_gems4", 49.99f, ("gems", 112)),
    ];

    public virtual List<Package> PetsFoodPackages { get; } =
    [
        Row("id_pets_food5", 1.99f, ("pets_food", 3)),
        Row("id_pets_food6", 4.99f, ("pets_food", 8)),
        Row("id_pets_food7", 9.99f, ("pets_food", 18)),
    ];

    /// <summary>
    /// Empty rather than null, so that it can be enumerated or added to like the other tables.
    /// </summary>
    public virtual List<Package> SpinPackages { get; } = [];

    public virtual List<Package> DiceRollPackages { get; } =
    [
        Row("id_dice_roll1", 1.99f, ("dice_rolls", 7)),
        Row("id_dice_roll2", 4.99f, ("dice_rolls", 20)),
        Row("id_dice_roll3", 9.99f, ("dice_rolls", 45)),
    ];

    /// <summary>
    /// The credits are decimals here and whole numbers in the other tables. The dictionary keeps
    /// the boxed type, so a reader has to convert the value: a direct cast of 240m to int throws.
    /// The id id_piggy_bank_lapse3 is put together by ForLapsed, so a search for it finds only the
    /// references.
    /// </summary>
    public virtual List<Package> BundlesPackages { get; } =
    [
        Like("id_bundles5", 9.99f, "id_piggy_bank_lapse3",
            ("credits", 2300m), ("sb_pc", 5), ("xtra", 40), ("pets_food", 8), ("pet_cards", 3)),
        Like("id_bundles6", 9.99f, "id_piggy_bank_lapse3",
            ("credits", 240m), ("sb_pc", int.MaxValue), ("xtra", 40), ("pets_food", 1), ("pet_cards", 3),
            ("dice_rolls", 40)),
    ];

    /// <summary>
    /// The bundles without picker hints keep the price and coins of their counterparts and raise
    /// other counts instead: the first goes from 3, 2 and 2 to 6, 2 and 0.
    /// </summary>
    public virtual List<Package> HintBundlePackages { get; } =
    [
        Hints("id_hints_bundle_1", 5.99f, 400, 3, 2, 2),
        Hints("id_hints_bundle_2", 12.99f, 1000, 6, 5, 5),
        Hints("id_hints_bundle_3", 24.99f, 2500, 10, 12, 10),
        Hints("id_hints_bundle_1_no_picker_hint", 5.99f, 400, 6, 2, 0),
        Hints("id_hints_bundle_2_no_picker_hint", 12.99f, 1000, 6, 8, 0),
        Hints("id_hints_bundle_3_no_picker_hint", 24.99f, 2500, 15, 16, 0),
    ];

    public virtual List<Package> PiggyBankV4Packages { get; } = [.. Banks("id_pbv4_"), .. Banks("id_pbv4_coin_")];

    /// <summary>
    /// Some ids are written out and others are put together by ForLapsed, Numbered and Progressive,
    /// so look at those helpers too before adding an id. The numbered golden tickets start at 2,
    /// because the row before them has the plain id without a number.
    /// </summary>
    public virtual List<Package> SpecialPackages { get; } =
    [
        Sale("id_waterfall_7", 49.99f, "id_credits8"),
        Sale("id_waterfall_6", 19.99f, "id_credits7"),
        Sale("id_waterfall_5", 9.99f, "id_credits5"),
        Sale("id_waterfall_0", 4.99f, "id_credits4"),
        Sale("id_waterfall_1", 2.99f, "id_credits4"),
        Sale("id_waterfall_2", 0.99f, "id_credits4"),
        Sale("id_waterfall_3", 1.99f, "id_credits5"),
        Sale("id_waterfall_4", 0.99f, "id_credits5"),
        Sale("id_starter_pack", 4.99f, "id_credits4"),
        Like("id_starter_dice_pack", 2.99f, "id_credits2", ("price", 4.99f), ("dice_rolls", 15), ("credits", 120)),
        Sale("id_fomo_pack", 0.99f, "id_credits5"),
        Like("id_sales_upstream_0", 2.99f, "id_credits5", ("credits", 4500)),
        Like("id_sales_upstream_1", 4.99f, "id_piggy_bank_lapse3", ("credits", 3500)),
        Like("id_sales_upstream_2", 7.99f, "id_hints_bundle_2", ("credits", 3000)),
        Like("id_sales_upstream_3", 9.99f, "id_hints_bundle_3", ("credits", 5800)),
        .. ForLapsed("id_piggy_bank_"),
        .. Numbered("id_piggy_bank_tier", first: 0, 0.99f, 2.99f, 4.99f, 9.99f, 19.99f, 24.99f),
        Row("id_piggy_bank_v3", 2.99f),
        Row("id_silver_ticket_subscription", 2.99f),
        Row("id_golden_ticket_subscription", 7.99f),
        .. Numbered("id_golden_ticket_subscription", first: 2, 9.99f, 5.99f, 4.99f),
        Row("id_golden_annual_subscription", 99.99f),
        Row("id_keyPack1", 0.99f, ("keys", 1)),
        Row("id_keyPack2", 1.99f, ("keys", 2)),
        Row("id_keyPack3", 2.99f, ("keys", 3)),
        .. ForLapsed("id_super_bundle_"),
        .. Numbered("id_piggybank_raid_", first: 1, 1.99f, 3.99f, 7.99f, 14.99f, 29.99f),
        Row("id_season_plus_pass", 4.99f),
        Progressive(1, 5.99f, 2140, 0.3f),
        Progressive(2, 5.99f, 2400, 0.5f),
        Progressive(3, 5.99f, 3200, 1),
        Progressive(4, 19.99f, 8200, 0.3f),
        Progressive(5, 19.99f, 9500, 0.5f),
        Progressive(6, 19.99f, 12650, 1),
        Progressive(7, 49.99f, 22100, 0.3f),
        Progressive(8, 49.99f, 25500, 0.5f),
        Progressive(9, 49.99f, 34000, 1),
        Row("id_riroruzo_spins", 0.99f),
        Coins("id_appreciation1", 7.99f, 8000),
        Coins("id_appreciation2", 14.99f, 15000),
        Like("id_coin_rush_promo_sale1", 2.99f, "id_credits2"),
        Like("id_coin_rush_promo_sale2", 4.99f, "id_credits3"),
        Like("id_coin_rush_promo_sale3", 7.99f, "id_removeAds4"),
    ];

    /// <summary>
    /// Every package gets its two basic keys here. The values are stored as objects with the type
    /// they were passed in, the price as a float.
    /// </summary>
    public static Package Row(string id, float price, params (string Key, object Value)[] more)
    {
        var row = new Package { ["id"] = id, ["sale_price"] = price };
        // The indexer replaces where Add would throw, so the last value of a repeated key wins,
        // even over id or sale_price.
        foreach (var (key, value) in more)
            row[key] = value;
        return row;
    }

    /// <summary>
    /// A count of 0 is still written, so all three hint keys exist in each of these rows.
    /// </summary>
    public static Package Hints(string id, float price, int coins, int regular, int mega, int picker) =>
        Row(id, price, ("credits", coins), ("hint_a", regular), ("hint_b", mega), ("hint_c", picker));

    protected static Package Coins(string id, float price, int coins) => Row(id, price, ("credits", coins));

    /// <param name="reference">The package from which an offer takes its content or its old price.</param>
    static Package Like(string id, float price, string reference, params (string, object)[] more) =>
        Row(id, price, [("credit_package", reference), .. more]);

    /// <summary>
    /// Writes the same amount as sale_price and as price. Rows made with Like alone have no price
    /// key unless they pass one, as id_starter_dice_pack does with 4.99 beside its sale price of
    /// 2.99.
    /// </summary>
    static Package Sale(string id, float price, string reference) => Like(id, price, reference, ("price", price));

    /// <summary>
    /// The coins aren't calculated from the bonus. Steps 7 to 9 all come to 17000 times one plus
    /// the bonus, 22100, 25500 and 34000, so a new bonus needs new coins to keep that ratio.
    /// </summary>
    static Package Progressive(int step, float price, int coins, float bonus) =>
        Row($"progressive_sale_{step}", price, ("credits", coins), ("BonusMulti", bonus));

    /// <summary>
    /// The number in the id comes from the price's position: first 2 with 9.99, 5.99 and 4.99 gives
    /// the ids ending in 2, 3 and 4. Add new prices at the end, because one put in the middle moves
    /// the later prices to other ids.
    /// </summary>
    static IEnumerable<Package> Numbered(string prefix, int first, params float[] prices) =>
        prices.Select((price, index) => Row($"{prefix}{first + index}", price));

    /// <summary>
    /// The prefix has to bring its own underscore: "id_super_bundle_" becomes
    /// id_super_bundle_lapse1. Both families that use this share prices and references, so a change
    /// here reaches both.
    /// </summary>
    static IEnumerable<Package> ForLapsed(string prefix) =>
    [
        Like($"{prefix}nonbuyer", 0.99f, "id_credits2"),
        Like($"{prefix}lapse1", 1.99f, "id_credits2"),
        Like($"{prefix}lapse2", 5.99f, "id_credits4"),
        Like($"{prefix}lapse3", 14.99f, "id_credits7"),
    ];

    /// <summary>
    /// The prefix "id_pbv4_coin_" and the gold tier give id_pbv4_coin_gold at 14.99, with 4550 to
    /// 7200 coins and the multiplier 15. These rows have no credits key, only the two limits.
    /// </summary>
    static IEnumerable<Package> Banks(string prefix) => BankTiers.Select(tier => Row(
        prefix + tier.Name, tier.Price,
        ("min_coins", tier.Min), ("max_coins", tier.Max), ("multiplier", tier.Multiplier)));
}
