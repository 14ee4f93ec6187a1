namespace Glyphora.Client.Features.Store.Spare;

/// <summary>Belongs to a button. What is bought after a click on it is ascribed to this point.</summary>
public sealed class PurchasePointTracker : Component
{
    public TrackerPurchasePoints CurrentPoint { get; init; }

    protected override void OnCreate()
    {
        if (Get<Button>() is { } button)
            button.Clicked += () => PurchaseProxy.CurrentPurchasePoint = CurrentPoint;
        else
            Log.Warning($"{Object.Name} has a purchase point, but no button.");
    }
}
