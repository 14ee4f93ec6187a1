namespace Glyphora.Client.Features.Store;

/// <summary>The market stall, and the road that every purchase takes.</summary>
public sealed class StoreFeature : Feature
{
    public override string Tip => "Short of coins? The store's purchases are only play: no money is taken.";

    protected override void Register()
    {
        Facts.Tell("purchases", () => App.Player.NumPurchase);
        Facts.Tell("spent", () => $"{App.Player.TotalPurchased:0.00}");
        Facts.Tell("owned", () => BillingPlugin.Instance.Owned.Count());
    }
}
