using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.GoldenMultiplier;

/// <summary>
/// Shows the golden multiplier during a level, below what it multiplies. A tap opens the popup that sells a higher one.
/// </summary>
public sealed class GoldenApplesMultiplierStatView(SceneObject place, BalancePill multiplierText) : Component
{
    public static void Build(SceneObject place)
    {
        var pill = place.Add(new BalancePill { Picture = "apple", CanAdd = true });
        place.Add<Button>().Clicked += TZGoldenMultiplierPopup.Show;
        place.Add<TZButtonSound>();

        // This component isn't on the pill itself, because it has to hear the server while the pill is hidden.
        place.Parent!.Add(new GoldenApplesMultiplierStatView(place, pill));
    }

    protected override void OnCreate()
    {
        Bus.Hear(GoldenMultiplierManager.MULTI_UPDATED, OnGoldenMultiplierUpdate);
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);
        OnGoldenMultiplierUpdate();
    }

    void OnPurchaseCompleted(PurchaseModel purchase) => OnGoldenMultiplierUpdate();

    void OnServerSync() => OnGoldenMultiplierUpdate();

    void OnGoldenMultiplierUpdate()
    {
        place.IsOn = GoldenMultiplierManager.IsAvailable;
        multiplierText.Text = GoldenMultiplierManager.Available?.TotalText ?? "";
    }
}
