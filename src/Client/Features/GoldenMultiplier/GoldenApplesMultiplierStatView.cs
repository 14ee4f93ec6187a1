using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.GoldenMultiplier;

/// <summary>The multiplier, in the place of the level's apples. A tap leads to where it is raised.</summary>
public sealed class GoldenApplesMultiplierStatView(SceneObject place, BalancePill multiplierText) : Component
{
    public static void Build(SceneObject place)
    {
        var pill = place.Add(new BalancePill { Picture = "apple", CanAdd = true });
        place.Add<Button>().Clicked += TZGoldenMultiplierPopup.Show;
        place.Add<TZButtonSound>();

        // Beside the pill, so that it still hears the server while that is switched off.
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

    // The bus calls these by their names.
    void OnServerSync() => OnGoldenMultiplierUpdate();

    void OnGoldenMultiplierUpdate()
    {
        place.IsOn = GoldenMultiplierManager.IsAvailable;
        multiplierText.Text = GoldenMultiplierManager.Available?.TotalText ?? "";
    }
}
