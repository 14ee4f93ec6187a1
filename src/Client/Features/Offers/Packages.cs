using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Finds the packages of the offers in the catalogue. An offer whose package is missing doesn't come.
/// </summary>
static class Packages
{
    sealed class Missed : HashSet<string>;

    /// <summary>A package's entry in the catalogue; null if it is missing, which is reported once.</summary>
    public static JsonDictionary? Entry(string id)
    {
        var entry = GetAllDefinedPackages().GetValueOrDefault(id);
        if (entry == null && Stage.One<Missed>().Add(id))
            Log.Warning($"The catalogue has no package \"{id}\", so its offer stays away.");
        return entry;
    }

    public static PurchaseModel? Find(string id) => Entry(id) is { } entry ? new(entry) : null;

    /// <summary>The regular package from which an offer takes its coins or its old price.</summary>
    public static PurchaseModel? ReferenceOf(string id) =>
        Entry(id) is { } entry ? Find(entry.GetString(CREDIT_PACKAGE)) : null;

    /// <summary>The offer, filled with what its regular package holds of one kind of goods.</summary>
    public static PurchaseModel? Filled(string id, string kind = CREDITS)
    {
        if (Find(id) is not { } offer || ReferenceOf(id) is not { } regular)
            return null;

        offer.AddReward(kind, regular.GetReward(kind));
        offer.TargetSalePrice = regular.SalePrice;
        return offer;
    }
}
