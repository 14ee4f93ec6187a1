using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Store;

/// <summary>One thing that the billing sells.</summary>
public sealed record ProductDetails
{
    [JsonConverter(typeof(JsonStringEnumConverter))]
    public enum ProductType { Consumable, NonConsumable, Subscription }

    public enum Category { INAPP, SUBS }

    /// <summary>The package's id in the catalogue.</summary>
    public string InternalId { get; init; } = "";

    /// <summary>The product's name in the billing.</summary>
    public string Sku { get; init; } = "";

    [JsonPropertyName("productType")]
    public ProductType Type { get; init; }

    public bool IsCategory(Category category) =>
        category == (Type == ProductType.Subscription ? Category.SUBS : Category.INAPP);
}

/// <summary>Links each package with its product in the billing, and tells which kind of store sells them.</summary>
public sealed class StoreConfig
{
    sealed class Shipped
    {
        public readonly StoreConfig Config =
            Json.Read<StoreConfig>(Stage.One<Resources>().Text("game/features/store/config")) ?? new();
    }

    public static StoreConfig Current => Stage.One<Shipped>().Config;

    /// <summary>The price of the gem package that is marked as the most popular.</summary>
    public float MostPopularPackPrice { get; init; } = 19.99f;

    /// <summary>
    /// The billing's products by the ids of their packages. Of the packages in the tables, one that isn't here can't be
    /// bought. What features add is a product by itself.
    /// </summary>
    public OrderedDictionary<string, ProductDetails> Products { get; init; } = [];

    /// <summary>What the package text says of a package beyond the built-in tables.</summary>
    public Dictionary<string, Dictionary<string, object?>> PackageAdditions { get; init; } = [];

    /// <summary>
    /// Whether the server lays out the store, and the packages come from <see cref="PackageDefinitionsJson"/>.
    /// </summary>
    public bool IsModularStore => App.GetBehavior().MetaGameBehavior.UsesModularStore;

    /// <summary>The modular store's packages. They are made from the tables, so that the two always agree.</summary>
    public string PackageDefinitionsJson
    {
        get => field ??= PackagesManager.CompileJsonTxt();
        set;
    }

    /// <summary>
    /// The modular store's layout until the server has sent one, in the form of its reply. It is the same layout: that
    /// of the shipped tuning, or the product's own.
    /// </summary>
    public string MainStoreDefaultPresentationJson
    {
        get => field ??= ReadTuning(Assets.Find($"game/server/{App.Game}/store") == null ? "shipped" : $"{App.Game}");
        set;
    }

    IReadOnlyList<ProductDetails> Table => field ??=
    [
        .. Products
            .Where(product => product.Value.Sku is not ("" or "not currently used") && !product.Value.Sku.Contains('?'))
            .Select(product => product.Value with { InternalId = product.Key }),
        .. PackagesManager.AddedIds.Select(id => new ProductDetails { InternalId = id, Sku = SkuOf(id) }),
    ];

    public IReadOnlyList<ProductDetails> GetProductDetails() => Table;

    public ProductDetails? GetProductByInternalId(string? internalId) =>
        Table.FirstOrDefault(product => product.InternalId == internalId);

    public ProductDetails? GetProductBySku(string? sku)
    {
        // The first package without ads was once sold under this spelling.
        var found = Table.FirstOrDefault(product =>
            product.Sku == sku || (product.Sku, sku) is ("word_game_removeads1", "word_game_removeAds1"));
        if (found == null)
            Log.Error($"StoreConfig No Internal Id for SKU:{sku}");
        return found;
    }

    public string? GetSku(string internalId) => GetProductByInternalId(internalId)?.Sku;

    public string? GetId(string? sku) => GetProductBySku(sku)?.InternalId;

    public List<string> GetSkus() => [.. Table.Select(product => product.Sku)];

    public List<string> GetIds() => [.. Table.Select(product => product.InternalId)];

    public List<string> GetSkusBy(ProductDetails.Category category) =>
        [.. Table.Where(product => product.IsCategory(category)).Select(product => product.Sku)];

    static string SkuOf(string id) => id.StartsWith("id_") ? $"word_game_{id["id_".Length..]}" : id;

    static string ReadTuning(string name)
    {
        var tuning = Json.ReadObject(Stage.One<Resources>().Text($"game/server/{name}/store"), Json.WithComments);
        var layout = new JsonDictionary(tuning).Part("modular_stores").Part(ModularStore.Name_MainStore);
        return Json.Write(new Dictionary<string, object?>
        {
            ["success"] = true,
            ["modular_store_id"] = layout.GetSafeString("id"),
            ["name"] = ModularStore.Name_MainStore,
            ["configuration"] = layout.Data,
        });
    }
}
