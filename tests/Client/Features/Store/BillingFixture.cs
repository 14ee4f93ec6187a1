using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Tests;

/// <summary>A game whose billing is ready, for the tests of whatever sells.</summary>
public class BillingFixture : WindowFixture
{
    public BillingFixture() => StartBilling();

    protected static Player Me => App.Player;

    protected static BillingPlugin Billing => BillingPlugin.Instance;

    protected void Buy(PurchaseModel package)
    {
        Assert.True(PurchaseProxy.Purchase(package));
        Pay();
    }

    protected void Buy(string id) => Buy(PurchaseModel.Of(id)!);

    protected void Pay() => Press<BillingSheet>("BUY");

    protected void Cancel() => Press<BillingSheet>("CANCEL");

    protected void Press<T>(string text) where T : Component
    {
        Seconds(Opening);
        var button = Stage.Scenes.Find<T>()!.Object.FindAll<PushButton>().Single(button => button.Text == text);
        Until(() => !Stage.Input.IsDeafAt(button.Object.ToWorld.Translation)); // another may have been clicked there
        Tap(button);
        Seconds(Opening);
    }

    protected void KillAndStart()
    {
        Restart();
        StartBilling();
    }

    void StartBilling()
    {
        App.GetGameEcon().HintPickerEnabled = true;
        PurchasesHandler.Current.Initialize();
        InAppPurchasesManager.Instance.Init("key");
        Frames(8);
    }
}
