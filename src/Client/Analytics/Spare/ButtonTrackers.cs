namespace Glyphora.Client.Spare;

/// <summary>Makes the button on the same object report how the player came to a feature.</summary>
public sealed class AmplitudeFeatureAccessButton : Component
{
    public FeatureAccessPoints AccessPoint { get; set; }

    protected override void OnCreate()
    {
        if (Get<Button>() is { } button)
            button.Clicked += Tell;
        else
            Log.Warning("PurchasePointTracker: No ugui button found.");
    }

    void Tell()
    {
        if (AccessPoint == FeatureAccessPoints.EMPTY)
            Log.Warning($"AmplitudeFeatureAccessButton has EMPTY on {Object.Name}");
        else
            AmplitudePluginHelper.LastFeatureAccessPoint = AccessPoint;
    }
}
