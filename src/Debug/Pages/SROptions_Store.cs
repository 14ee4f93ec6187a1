/*
 * Shows the state of sales, subscriptions and purchase entry points, and overrides some of their
 * rules. The switches live on the sale managers, so they read false and ignore changes when a
 * manager is missing. The package price belongs to the economy data and turns in a ring: 2.99,
 * 9.99, 5.99, 7.99 and back to 2.99. Its steps match exact float values, so a price must be
 * written the same way on both sides of the ring.
 */
using Glyphora.Client.Features.Offers;

namespace Glyphora.Debug;

[Page("Store")]
public sealed class SROptions_Store : VelmoraSROptionsParent<SROptions_Store>
{
    static TZAppreciationPackManager? Appreciation => TZAppreciationPackManager.Instance;

    [Option("Waterfall Sale", order: 10)]
    public bool WaterFallUseMinutes
    {
        get => TZWaterfallSaleManager.Instance?.QAHACK_UseMinutes == true;
        set => TZWaterfallSaleManager.Instance?.QAHACK_UseMinutes = value;
    }

    [Option("Waterfall Sale", "Waterfall HUD", 202)]
    public void WaterfallSaleHUD() => View("Waterfall HUD", SRDebugger_Instantiator.GetWaterfallSaleInfo);

    [Option("Subscriptions", "Subscriptions HUD", 202)]
    public void SubscriptionsHUD() => View("Subscriptions HUD", SRDebugger_Instantiator.GetSubscriptionsInfo);

    [Option("Purchase Entry Point", "Purchase Entry HUD", 203)]
    public void CurrentPurchasePointHUD() => View("Current Entry Point", SRDebugger_Instantiator.GetCurrentEntryPoint);

    /// <summary>
    /// The manager is looked up inside the function, so each call reports the current logic, or
    /// "NOT AVAILABLE" when there is no manager.
    /// </summary>
    [Option("Appreciation Pack Sale", "Appreciation Sale HUD", 301)]
    public void AppreciationSaleHUD() =>
        View("Appreciation Sale", () => Appreciation?.QAHACK_CurrentShowLogic ?? "NOT AVAILABLE");

    [Option("Appreciation Pack Sale", "Force Sale Available", 302)]
    public bool ForceAppreciationSale
    {
        get => Appreciation?.QAHACK_ForceSale == true;
        set => Appreciation?.QAHACK_ForceSale = value;
    }

    /// <summary>
    /// Turns to the next of the four prices that the package without ads has had. Any other price stays.
    /// </summary>
    [Option("Nads", "Toggle No Ads Packages")]
    public void ToggleNoAdsPackage() =>
        App.GetGameEcon().NoAdsPackagePriceToUse = App.GetGameEcon().NoAdsPackagePriceToUse switch
        {
            2.99f => 9.99f,
            9.99f => 5.99f,
            5.99f => 7.99f,
            7.99f => 2.99f,
            var other => other,
        };
}
