/*
 * Switches two overrides on TZPrizeBalloonManager and shows the eligibility text in a view.
 * Without a manager both switches read false and ignore changes.
 */
using Glyphora.Client.Features.PrizeBalloon;

namespace Glyphora.Debug;

[Page("Prize Balloon")]
public sealed class SROptions_PrizeBalloon : VelmoraSROptionsParent<SROptions_PrizeBalloon>
{
    const string Group = "Prize Balloon";

    static TZPrizeBalloonManager? Balloon => TZPrizeBalloonManager.Instance;

    /// <summary>
    /// Works on HackSetNonPurchaser in spite of the property's name: switching it on turns the
    /// non-purchaser override on.
    /// </summary>
    [Option(Group, "Hack Non Purchaser", 0)]
    public bool UseNetworkPurchaser
    {
        get => Balloon?.HackSetNonPurchaser == true;
        set => Balloon?.HackSetNonPurchaser = value;
    }

    [Option(Group, "Hack Force to Show Balloon", 0)]
    public bool ForceToShowBalloon
    {
        get => Balloon?.HackForceToShow == true;
        set => Balloon?.HackForceToShow = value;
    }

    [Option(Group, "Check Eligibility", 1)]
    public void CheckEligibility() =>
        View("Prize Balloon Eligibility HUD", SRDebugger_Instantiator.GetPrizeBalloonInfo);
}
