using System.Text.Json.Serialization;
using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client.Features.Store;

/// <summary>Marks that a purchase can carry.</summary>
public enum PurchaseCommands
{
    /// <summary>The payment came without its record, which was made anew.</summary>
    Resumed,
    Featured_Offer,
    Store_Purchase,
}

/// <summary>What the player had spent and owned just before they got their goods.</summary>
public sealed class PurchaseUserInfo
{
    [JsonPropertyName("total_purchase")] public float TotalPurchase { get; set; }

    /// <summary>The coins that the player had; -1 before this is noted.</summary>
    [JsonPropertyName("total_credits")] public decimal TotalCredits { get; set; } = -1;

    public override string ToString() =>
        $"[PurchaseUserInfo] total_purchase: {TotalPurchase}, total_credits: {TotalCredits}";
}

/// <summary>One purchase, from the moment a package is offered until its goods are the player's.</summary>
public sealed class PurchaseModel : JsonSerializable<PurchaseModel>, IJsonOnDeserialized
{
    public PurchaseModel()
    {
    }

    /// <summary>
    /// Copies what must be kept if the game is killed: the goods, the price, and where the purchase comes from.
    /// </summary>
    public PurchaseModel(PurchaseModel other)
    {
        Sku = other.Sku;
        Id = other.Id;
        Price = other.Price;
        SalePrice = other.SalePrice;
        TrackerPurchasePoint = other.TrackerPurchasePoint;
        PurchaseInstructions = [.. other.PurchaseInstructions];
        PurchaseTrackingInfo = new(other.PurchaseTrackingInfo);
        Rewards = new(other.Rewards);
    }

    /// <summary>Makes the purchase of a package from the catalogue, without its pet cards.</summary>
    public PurchaseModel(JsonDictionary package)
    {
        Id = package.GetString(ID);
        string[] always = [CREDITS, GEMS, PETS_FOOD, GOLDEN_CURRENCY, DICE_ROLLS, KEYS, SPINS];
        Take(package, always.Concat(new[] { HINTS_A, HINTS_B, HINTS_C }.Where(package.Contains)));
        SalePrice = package.GetFloat(PRICE, 1);
        Price = package.GetString(LOC_PRICE, Dollars(SalePrice));
        IsMostPopular = package.GetInt("most_popular") == 1;
        IsBestValue = package.GetInt("best_value") == 1;
    }

    // What is bought, and for how much.

    /// <summary>The product's name in the billing, which is known once the purchase has begun.</summary>
    public string? Sku { get; set; }

    /// <summary>The package's id in the catalogue.</summary>
    [JsonPropertyName("id")] public string Id { get; set; } = "";

    [JsonPropertyName("rewards")] public Dictionary<string, decimal> Rewards { get; set; } = [];

    /// <summary>The price in US dollars.</summary>
    [JsonPropertyName("sale_price")] public float SalePrice { get; set; }

    /// <summary>The price that an offer shows crossed out.</summary>
    [JsonPropertyName("targetSalePrice")] public float TargetSalePrice { get; set; }

    [JsonPropertyName("isSubscription")] public bool IsSubscription { get; set; }

    /// <summary>The price as the player reads it.</summary>
    [JsonIgnore]
    public string LocalPrice
    {
        get => Price ?? $"${SalePrice:0.00}";
        set => Price = value;
    }

    // How it is shown.

    public bool MostPopular => IsMostPopular;
    public bool BestValue => IsBestValue;

    /// <summary>
    /// Whether the store shows how the goods arrive. It doesn't for goods that have a show of their own.
    /// </summary>
    public bool DisplayPurchaseSuccess
    {
        get => ShowsSuccess;
        set => ShowsSuccess = value;
    }

    /// <summary>Whether the purchase hasn't failed, but isn't paid yet. Its goods come when it is paid.</summary>
    [JsonIgnore] public bool IsAwaitingPayment { get; set; }

    /// <summary>Whether the player has cancelled the purchase.</summary>
    [JsonIgnore] public bool IsCancelled { get; set; }

    // For the analytics.

    [JsonPropertyName("trackerPurchasePoint")] public TrackerPurchasePoints TrackerPurchasePoint { get; set; }
    [JsonPropertyName("ltoModifier")] public string LtoModifier { get; set; } = "vlm_default";
    public List<PurchaseCommands> PurchaseInstructions { get; set; } = [];
    public PurchaseUserInfo PrePurchaseUserInfo { get; set; } = new();

    [JsonPropertyName("_PurchaseTrackingInfo")]
    public Dictionary<string, object?> PurchaseTrackingInfo { get; set; } = [];

    // What loyalty added.

    [JsonPropertyName("vipApplied")] public bool VipApplied { get; set; }
    [JsonPropertyName("vipAddedCredits")] public decimal VipAddedCredits { get; set; }
    [JsonPropertyName("vipAddedGems")] public decimal VipAddedGems { get; set; }
    [JsonPropertyName("vipAddedGoldenCurrency")] public decimal VipAddedGoldenCurrency { get; set; }
    [JsonPropertyName("vipLevel")] public int VipLevel { get; set; }
    [JsonPropertyName("vipContribution")] public int VipContribution { get; set; }

    // What our other games store with it.

    [JsonPropertyName("vipFriendsGiftAmount")] public int VipFriendsGiftAmount { get; set; }
    [JsonPropertyName("clubsApplied")] public bool ClubsApplied { get; set; }
    [JsonPropertyName("clubsContribution")] public int ClubsContribution { get; set; }
    [JsonPropertyName("extraInfo")] public string ExtraInfo { get; set; } = "";
    [JsonPropertyName("defaultPackage")] public int DefaultPackage { get; set; } = -1;
    [JsonPropertyName("promoType")] public string PromoType { get; set; } = "";
    [JsonPropertyName("originalPrice")] public string? OriginalPrice { get; set; }

    [JsonIgnore] public string InternalId => Id;
    [JsonIgnore] public decimal Credits => GetReward(CREDITS);
    [JsonIgnore] public decimal Gems => GetReward(GEMS);
    [JsonIgnore] public decimal PetsFood => GetReward(PETS_FOOD);
    [JsonIgnore] public decimal PetCards => GetReward(PET_CARDS);
    [JsonIgnore] public decimal DiceRolls => GetReward(DICE_ROLLS);
    [JsonIgnore] public decimal GoldenCurrency => GetReward(GOLDEN_CURRENCY);
    [JsonIgnore] public decimal Keys => GetReward(KEYS);
    [JsonIgnore] public decimal Spins => GetReward(SPINS);
    [JsonIgnore] public decimal Hints_A => GetReward(HINTS_A);
    [JsonIgnore] public decimal Hints_B => GetReward(HINTS_B);
    [JsonIgnore] public decimal Hints_C => GetReward(HINTS_C);
    [JsonIgnore] public decimal VipAddedAmount => Math.Max(VipAddedCredits, 0);

    /// <summary>The last digit of the id, or 0.</summary>
    [JsonIgnore]
    public int PurchaseScale => Scale >= 0 ? Scale : Scale = Id is [.., >= '0' and <= '9'] ? Id[^1] - '0' : 0;

    [JsonInclude, JsonPropertyName("price")] string? Price { get; set; }
    [JsonInclude, JsonPropertyName("purchaseScale")] int Scale { get; set; } = -1;
    [JsonInclude, JsonPropertyName("most_popular")] bool IsMostPopular { get; set; }
    [JsonInclude, JsonPropertyName("best_value")] bool IsBestValue { get; set; }
    [JsonInclude, JsonPropertyName("display_purchase_success")] bool ShowsSuccess { get; set; } = true;

    /// <summary>The package with this id, from whichever list; null when there is none.</summary>
    public static PurchaseModel? Of(string packageId) =>
        GetAllDefinedPackages().GetValueOrDefault(packageId) is { } package ? new(package) : null;

    /// <summary>A bundle, with only those goods that it names: pet cards too, but no keys, spins or hints.</summary>
    public static PurchaseModel OfBundle(Dictionary<string, object?> bundle)
    {
        var package = new JsonDictionary(bundle);
        var purchase = new PurchaseModel
        {
            Id = package.GetString(ID),
            SalePrice = package.GetFloat(PRICE),
            Price = package.Contains(LOC_PRICE) ? package.GetString(LOC_PRICE) : null,
        };
        string[] goods = [CREDITS, GEMS, PETS_FOOD, GOLDEN_CURRENCY, PET_CARDS, DICE_ROLLS];
        purchase.Take(package, goods.Where(package.Contains));
        return purchase;
    }

    public static string Dollars(float price) => $"${price:#,##0.00}";

    public decimal GetReward(string key) => Rewards.GetValueOrDefault(key);

    public void AddReward(string key, decimal amount) => Rewards[key] = GetReward(key) + amount;

    public void OverwriteReward(string key, decimal amount) => Rewards[key] = amount;

    public void AddInstruction(PurchaseCommands command)
    {
        if (!ContainsInstruction(command))
            PurchaseInstructions.Add(command);
    }

    public void RemoveInstruction(PurchaseCommands command) => PurchaseInstructions.Remove(command);

    public bool ContainsInstruction(PurchaseCommands command) => PurchaseInstructions.Contains(command);

    public void AddTrackingInfo(string key, object? value) => PurchaseTrackingInfo[key] = value;

    public override string ToString() => Serialize();

    public string ToShortString() => $"InternalId:{Id}, sale_price:{SalePrice}, rewards:{Json.Write(Rewards, true)}";

    /// <summary>
    /// Replaces nulls, which a stored text may have anywhere, and turns the tracking info into plain values.
    /// </summary>
    void IJsonOnDeserialized.OnDeserialized()
    {
        Id ??= "";
        Rewards ??= [];
        PurchaseInstructions ??= [];
        PrePurchaseUserInfo ??= new();
        PurchaseTrackingInfo = Json.ReadObject(Json.Write(PurchaseTrackingInfo)) ?? [];
    }

    void Take(JsonDictionary package, IEnumerable<string> keys)
    {
        foreach (var key in keys)
            AddReward(key, package.GetDecimal(key, 0));
    }
}
