namespace Glyphora.Client.Features.Restore;

/// <summary>
/// Connects the player's progress with an email address, which a mailed code confirms. Later, the same address brings
/// the progress back on another computer.
/// </summary>
public sealed class RestoreFeature : Feature
{
    public override string Tip => "Sign in from the menu, and your progress can follow you to another computer.";

    public override bool IsInProduct => Meta.SupportsRestoreProgression;

    protected override void Register()
    {
        AddManager<RestoreProgressManager>();
        FeatureMenu.Add(MenuEntry.Restore, menu => new(
            "restore/envelope", Texts.Say("restore_upper", "YOUR PROGRESS"),
            () => menu.ComeBackAfter(TZWindowManager.Instance?.ShowUGUIMonolith<TZRestoreProgressionPopup>(true))));
        AutoPopups.Add(PopupStep.RestoreProgress, ShowIfDue);
        Facts.Tell("signed in", () => RestoreProgressManager.Instance?.IsLoggedIn);
        Facts.Tell("mailed code", () => RestoreProgressManager.Instance?.LastMail?.Code);
    }

    /// <summary>
    /// Offers the progress that was found, until the player has decided about it, and tells them when it is there.
    /// </summary>
    static bool ShowIfDue()
    {
        if (RestoreProgressManager.IsRestored)
        {
            RestoreProgressManager.IsRestored = false;
            TZWindowManager.Instance?.ShowUGUIMonolith<TZRestoreProgressionPopup>(showNext: true);
            Sound.Play("ProgressRestored");
            return true;
        }

        if (!RestoreProgressManager.HasPreviousProgression || ServerHandler.Instance.IsPlayerLeaving ||
            TZWindowManager.Instance is not { } windows ||
            windows.IsWindowInQueue<TZRestoreProgressionPopup>() != null)
            return false;

        windows.ShowUGUIMonolith<TZRestoreProgressionPopup>();
        return true;
    }
}
