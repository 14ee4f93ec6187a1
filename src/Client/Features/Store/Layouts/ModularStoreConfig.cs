using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Store;

/// <summary>A layout of the store: its blocks in the short view and in the full one, each by its name.</summary>
public sealed class ModularStoreConfig
{
    public ModularStoreConfig(JsonDictionary layout, bool isDefault)
    {
        Id = layout.GetSafeString("modular_store_id");
        Name = layout.GetSafeString("name");
        IsDefault = isDefault;
        var views = layout.Part("configuration");
        CollapsedCategories = Read(views, "collapsed");
        ExpandedCategories = Read(views, "expanded");
    }

    public string Id { get; }

    public string Name { get; }

    /// <summary>Whether the layout came with the game, not from the server.</summary>
    public bool IsDefault { get; }

    public OrderedDictionary<string, ModularStoreCategory> CollapsedCategories { get; }

    public OrderedDictionary<string, ModularStoreCategory> ExpandedCategories { get; }

    /// <summary>The packages of the full view, by their ids.</summary>
    [JsonIgnore]
    public IEnumerable<string> Packages =>
        ExpandedCategories.Values.SelectMany(category => category.Skus).Select(entry => entry.InternalId);

    public override string ToString() => Json.Write(this, indented: true);

    /// <summary>Reads the blocks of a view. Of two blocks with the same name, the first counts.</summary>
    OrderedDictionary<string, ModularStoreCategory> Read(JsonDictionary views, string view)
    {
        var blocks = new OrderedDictionary<string, ModularStoreCategory>();
        foreach (var block in JsonDictionary.Each(views.GetList(view)).Select(told => new ModularStoreCategory(told)))
            blocks.TryAdd(block.Name, block);
        if (blocks.Count == 0)
            Log.Note($"Failed to parse ModularStore \"{view}\" for {Name}");
        return blocks;
    }
}

/// <summary>A block of the store, as one of the two views has it.</summary>
public sealed class ModularStoreCategory
{
    public ModularStoreCategory(JsonDictionary told)
    {
        Id = told.GetSafeString("id");
        Name = told.GetSafeString("name");
        Header = told.GetSafeString("header");
        Skus = [.. JsonDictionary.Each(told.GetList("skus")).Select(entry => new ModularStoreItem(entry))];
        if (Skus.Count == 0)
            Log.Note($"Failed to parse ModularStoreCategory \"skus\" for {Name}");
    }

    public string Id { get; }

    /// <summary>The block's name, which is the same in both views.</summary>
    public string Name { get; }

    /// <summary>The block's title; empty for none.</summary>
    public string Header { get; }

    public List<ModularStoreItem> Skus { get; }

    public ModularStoreItem? GetItem(string internalId) => Skus.Find(entry => entry.InternalId == internalId);
}

/// <summary>A package in a block, and whom it is for.</summary>
public sealed class ModularStoreItem(JsonDictionary told)
{
    public string Id => told.GetSafeString("id");
    public string InternalId => told.GetSafeString("unique_id");
    public string Sku => told.GetSafeString("name");

    /// <summary>The price by which the coins are sorted. The price that is paid comes from the catalogue.</summary>
    public decimal PriceDecimal => told.Find<decimal>("price") ?? 0;

    public string Platform => told.GetSafeString("platform");
    public string Target => told.GetSafeString("target");

    public bool CanShowPackOnThisPlatform => Platform is "both" or ModularStore.Platform;

    public bool CanShowPackToThisPlayer =>
        Target == "both" || Target == (App.Player.TotalPurchased > 0 ? "purchasers" : "non-purchasers");
}
