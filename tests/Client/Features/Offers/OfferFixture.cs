using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Tests;

/// <summary>
/// A player at level 120 without coins, at noon on the first of March 2024. A test starts its own offers.
/// </summary>
public abstract class OfferFixture : BillingFixture
{
    protected OfferFixture()
    {
        SetClock("2024-03-01 12:00");
        Me.Level = 120;
        Me.SetCredits(0);
        OfferArt.Register();
        OffersFeature.StockStore();
        LocalNotificationsPlugin.Initialize("Glyphora", available: true);
    }

    protected static GameEcon Econ => App.GetGameEcon();

    protected static T Start<T>() where T : Component, new() => new SceneObject(typeof(T).Name).Add<T>();

    protected static JsonDictionary Read(string json) => new(Json.ReadObject(json));

    protected void SetClock(string time) => Today.Now = new(DateTime.Parse(time), TimeSpan.Zero);

    protected void Hours(double hours) => Today.Now += TimeSpan.FromHours(hours);

    /// <summary>The payment arrives, but its record was lost.</summary>
    protected void BuyWithoutRecord(PurchaseModel package)
    {
        Assert.True(PurchaseProxy.Purchase(package));
        InAppPurchasesManager.Instance.ClearPurchaseFromPrefs();
        Pay();
    }
}
