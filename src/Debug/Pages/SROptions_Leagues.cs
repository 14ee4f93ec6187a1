/*
 * Shows the text of LeaguesWindowManager.DebugQueuedWindows in a view that stays open, or does
 * nothing without a manager.
 */
namespace Glyphora.Debug;

[Page("Leagues Hacks")]
public sealed class SROptions_Leagues : VelmoraSROptionsParent<SROptions_Leagues>
{
    [Option("UI", "Queued Windows HUD", 100)]
    public void QueuedWindowsTraceHUD()
    {
        if (LeaguesWindowManager.Instance is { } windows)
            View("Queued Windows", windows.DebugQueuedWindows, staysOpen: true);
    }
}
