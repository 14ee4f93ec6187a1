namespace Glyphora.Client;

// What a new player starts with, and what the store asks of the product.
public partial class MetaGameBehavior
{
    /// <summary>The older store leaves these out.</summary>
    static readonly decimal[] UnlistedPrices = [1.99m, 29.99m, 74.99m];

    public virtual decimal PlayerInitialCoins => App.GetGameEcon().InitialPlayerCoins;
    public virtual int PlayerInitialGems => App.GetGameEcon().InitialPlayerGems;
    public virtual int PlayerInitialGoldenCurrency => App.GetGameEcon().InitialPlayerGoldenCurrency;

    /// <summary>The balance by which the limited pack is chosen.</summary>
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
    [
        new("id_gems1") { Gems = 7, SalePrice = 4.99m },
        new("id_gems2") { Gems = 16, SalePrice = 9.99m },
        new("id_gems3") { Gems = 34, SalePrice = 19.99m },
        new("id_gems4") { Gems = 112, SalePrice = 49.99m },
    ];

    public virtual List<PurchaseModel> FilterStoreCreditPacksPerGame(IEnumerable<PurchaseModel> packages) =>
        [.. packages.Where(package => !UnlistedPrices.Contains(package.SalePrice))];

    /// <summary>The class that the product wants in place of this one.</summary>
    public virtual Type GetDefinitions<T>() => typeof(T);

    public virtual JsonDictionary FilterSubscriptionDictionary(JsonDictionary package) => package;

    /// <summary>The store has closed. Who bought nothing may be offered something else.</summary>
    /// <param name="ooc">It was opened because the player ran out of coins.</param>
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
