namespace Glyphora.Client.Features.Restore;

/// <summary>
/// Connects the player's progress with an email address, which a mailed code confirms. Later, the same address brings
/// the progress back on another computer.
/// </summary>
public sealed class RestoreFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsRestoreProgression;

    protected override void Register()
    {
        AddManager<RestoreProgressManager>();
        FeatureMenu.Add(MenuEntry.Restore, menu => new(
            "restore/envelope", Texts.Say("restore_upper", "YOUR PROGRESS"),
            () => menu.ComeBackAfter(TZWindowManager.Instance?.ShowUGUIMonolith<TZRestoreProgressionPopup>(true))));
        AutoPopups.Add(PopupStep.ProgressRestored, TellIfRestored);
        AutoPopups.Add(PopupStep.RestoreProgress, ShowIfDue);
        Facts.Tell("signed in", () => RestoreProgressManager.Instance?.IsLoggedIn);
        Facts.Tell("mailed code", () => RestoreProgressManager.Instance?.LastMail?.Code);
    }

    /// <summary>Welcomes the player to their restored progress.</summary>
    static bool TellIfRestored()
    {
        if (!RestoreProgressManager.IsRestored || TZWindowManager.Instance is not { } windows)
            return false;

        windows.ShowUGUIMonolith<TZRestoreProgressionPopup>().WhenSeen(() =>
        {
            RestoreProgressManager.IsRestored = false;
            Sound.Play("ProgressRestored");
        });
        return true;
    }

    /// <summary>Offers the progress that was found, until the player has decided about it.</summary>
    static bool ShowIfDue()
    {
        if (!RestoreProgressManager.HasPreviousProgression || ServerHandler.Instance.IsPlayerLeaving ||
            TZWindowManager.Instance is not { } windows ||
            windows.IsWindowInQueue<TZRestoreProgressionPopup>() != null)
            return false;

        windows.ShowUGUIMonolith<TZRestoreProgressionPopup>();
        return true;
    }
}
