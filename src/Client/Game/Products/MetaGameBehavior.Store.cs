using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

// What a new player starts with, and what the store does differently in each product.
public partial class MetaGameBehavior
{
    /// <summary>The prices of packages that the older store doesn't show.</summary>
    static readonly float[] UnlistedPrices = [1.99f, 29.99f, 74.99f];

    public virtual decimal PlayerInitialCoins => App.GetGameEcon().InitialPlayerCoins;
    public virtual int PlayerInitialGems => App.GetGameEcon().InitialPlayerGems;
    public virtual int PlayerInitialGoldenCurrency => App.GetGameEcon().InitialPlayerGoldenCurrency;

    /// <summary>The balance that decides which limited pack is offered.</summary>
    public virtual decimal FOMOCurrency => App.Player.Credits;

    public virtual string FOMOCurrencyType => "credits";

    public virtual int RewardedVideoGemReward
    {
        get
        {
            Log.Error("Please override Rewarded Video Gem Reward in metabehavior. Returning default value 0");
            return 0;
        }
    }

    public virtual IReadOnlyList<PurchaseModel> CustomGemCreditPacks =>
        new PackageDefinitions().GemsPackages.ConvertAll(PurchaseModel.OfBundle);

    public virtual List<PurchaseModel> FilterStoreCreditPacksPerGame(IEnumerable<PurchaseModel> packages) =>
        [.. packages.Where(package => !UnlistedPrices.Contains(package.SalePrice))];

    /// <summary>The class that the product uses in place of this one.</summary>
    public virtual Type GetDefinitions<T>() => typeof(T);

    public virtual JsonDictionary FilterSubscriptionDictionary(JsonDictionary package) => package;

    /// <summary>Called when the store has closed. A player who bought nothing may get another offer.</summary>
    /// <param name="ooc">Whether the store was opened because the player ran out of coins.</param>
    public virtual void DoStoreCloseVideoLogic(bool purchased, bool ooc)
    {
        if (!purchased)
            StoreClosing.Walk(ooc);
    }

    /// <summary>A product may move a balance's display before it is shown.</summary>
    public virtual void SetToStatViewPos(SceneObject display, CurrencyType currency)
    {
    }
}
