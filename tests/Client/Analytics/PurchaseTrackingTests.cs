/*
 * Checks which events a purchase sends. The first test hands a finished purchase straight to
 * TrackingHandler and compares the conversion names. The second goes through PurchaseProxy with
 * one cancelled and one completed purchase, then reads what arrived in Analytics, for a player and
 * for a tester.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Player;

namespace Glyphora.Client.Tests;

public class PurchaseTrackingTests : BillingFixture
{
    [Theory]
    [InlineData("coins", 4.99f, 0, 1, "first_purchase purchase_499")]
    [InlineData("coins", 0.99f, 1, 2, "repeat_purchaser purchase_099")]
    [InlineData("coins", 29.99f, 1, 3, "")]
    [InlineData("coins", 9.99f, 45, 3, "purchase_999 total_purchase_threshold_50")]
    [InlineData("gems_bundle", 9.99f, 50, 3, "purchase_999 purchase_gems purchase_bundle")]
    public void A_purchase_is_the_conversions_that_fit_it(string id, float price, float before, int count, string told)
    {
        // The player stands as after the purchase, while PrePurchaseUserInfo keeps the total from
        // before it. In the fourth row 45 becomes 54.99 and passes 50, so the threshold is told.
        // In the last row 50 was there already, so it is not.
        var tracked = TrackedEvents.Listen();
        (Me.TotalPurchased, Me.NumPurchase) = (before + price, count);

        TrackingHandler.ProcessPurchase(
            new() { Id = id, SalePrice = price, PrePurchaseUserInfo = new() { TotalPurchase = before } },
            new(default, null));

        // Trim takes away the space that is left when no conversion fits, as for 29.99.
        Assert.Equal($"Transaction {told}".Trim(), string.Join(' ', tracked.Names));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_bought_or_cancelled_is_told_but_not_by_a_tester(bool isTester)
    {
        CompanyDevices.Instance.CompanyDevice = isTester;
        new TrackingComponent().InitializeOnMainThread();
        // The hook adds to the report before it is sent, so "Piggy" must come back in the
        // Transaction below.
        Reports.Current.OnReportingPurchase.Add(report => report.Properties["Piggy"] = report.Purchase.Id);
        var id = PackagesManager.GetAllDefinedPackages().Keys.First(id => id.Contains("credits"));
        // The balance is read before anything is bought, since the event has to report it as
        // "Previous Balance".
        var (package, coins) = (PurchaseModel.Of(id)!, Me.Credits);

        Assert.True(PurchaseProxy.Purchase(PurchaseModel.Of(id)!));
        Cancel();
        Buy(package);

        var transactions = Analytics.Read("analytics", "event", "Transaction").ToList();
        // A tester's purchase must not count as credits bought either, and it sends neither a
        // transaction nor a failure nor revenue.
        Assert.Equal(isTester ? 0 : package.Credits, Me.Properties.CreditsPurchased);
        Assert.Equal(isTester ? [] : [$"{id} {coins} {package.Credits}"],
            transactions.Select(told => $"{told["Piggy"]} {told["Previous Balance"]} {told["Amount"]}"));
        Assert.Equal(isTester ? [] : ["User_Cancelled"],
            Analytics.Read("analytics", "event", "Transaction Failed").Select(told => told["Error Code"]));
        Assert.Equal(isTester ? 0 : 1, Analytics.Read("analytics", "revenue", package.Sku!).Count());
    }
}
