using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client.Features.Offers;

/// <summary>One item of the coin rush: a number of goods of one kind, for free or for money.</summary>
public sealed record TZSnakeSaleData(string RewardType, int RewardCount)
{
    /// <summary>The kinds of goods, by the codes that the settings have for them.</summary>
    public static readonly IReadOnlyDictionary<string, string> Kinds = new Dictionary<string, string>
    {
        ["c"] = CREDITS,
        ["h"] = HINTS_A,
        ["ph"] = HINTS_C,
        ["mh"] = HINTS_B,
        ["pc"] = PET_CARDS,
        ["pf"] = PETS_FOOD,
    };

    /// <summary>The chain until the settings change it.</summary>
    public static IEnumerable<TZSnakeSaleData> Chain =>
    [
        new(CREDITS, 50), new(HINTS_A, 1), Paid(1, coins: 1300, like: "id_credits3", times: "1.5"),
        new(HINTS_C, 1), new(PETS_FOOD, 3), Paid(2, coins: 2900, like: "id_credits4", times: "2"),
        new(HINTS_B, 1), new(PET_CARDS, 2), Paid(3, coins: 6300, like: "id_credits5", times: "2.5"),
        new(CREDITS, 500),
    ];

    /// <summary>Whether the item is free. The settings give prices to the others only.</summary>
    public bool IsFree { get; init; } = true;

    /// <summary>The package that sells the item; empty while the item is free.</summary>
    public string PackageID { get => IsFree ? "" : field; init; } = "";

    /// <summary>The package whose price is shown crossed out.</summary>
    public string CrossedPricePackageID { get; init; } = "";

    /// <summary>How many times its price the item is worth.</summary>
    public string BadgeValue { get; init; } = "";

    public RushArt Background { get; init; } = RushArt.Plain;

    public RushArt InnerFrame { get; init; } = RushArt.Plain;

    public string Icon => Goods.In(AsGoods()).FirstOrDefault()?.Picture ?? "coin";

    /// <summary>The item's goods, as a purchase without a package.</summary>
    public PurchaseModel AsGoods() => new() { Rewards = { [RewardType] = RewardCount } };

    /// <summary>This item with the changes from a row of the settings; null if the row can't be read.</summary>
    /// <param name="row">"f" for free, the kind's code, the count, the background, the inner frame.</param>
    public TZSnakeSaleData? With(IReadOnlyList<string> row)
    {
        if (row.Count == 0)
            return this;
        if ((row.Count > 2 ? Json.As<int>(row[2]) : RewardCount) is not (>= 0 and var count))
            return null;

        return this with
        {
            IsFree = row[0] == "f",
            RewardType = Kinds.GetValueOrDefault(row.ElementAtOrDefault(1) ?? "", RewardType),
            RewardCount = count,
            Background = row.Count > 3 ? RushArt.Fetch(row[3]) : Background,
            InnerFrame = row.Count > 4 ? RushArt.Fetch(row[4])
                : row.Count == 4 && new RushArt(row[3]) is { IsBuiltIn: true } same ? same
                : InnerFrame,
        };
    }

    public TZSnakeSaleData WithPrice(JsonDictionary price) => this with
    {
        PackageID = price.GetSafeString("pp", PackageID),
        CrossedPricePackageID = price.GetSafeString("cp", CrossedPricePackageID),
        BadgeValue = price.GetSafeString("b", BadgeValue),
    };

    static TZSnakeSaleData Paid(int number, int coins, string like, string times) => new(CREDITS, coins)
    {
        IsFree = false,
        PackageID = $"id_coin_rush_promo_sale{number}",
        CrossedPricePackageID = like,
        BadgeValue = times,
        Background = RushArt.Gold,
        InnerFrame = RushArt.Gold,
    };
}
