/*
 * Shows the game of the day's timestamps, promoted games and last response, and lets a tester ask
 * for new promos or fake an ad click. Refresh updates the promos and starts a routine that waits
 * two seconds and then announces LastResponse as changed, so that the new text can be read. Times
 * pass through Local, which adds the player's zone offset before they are shown.
 */
using System.Collections;

namespace Glyphora.Debug;

[Page("Game Of The Day")]
public sealed class SROptions_GameOfTheDay : VelmoraSROptionsParent<SROptions_GameOfTheDay>
{
    /// <summary>In seconds; the server has answered by then.</summary>
    const double Patience = 2;

    static PlayerProperties Me => App.Player.Properties;

    [Option("Controls", order: -1)]
    public void Refresh()
    {
        InstalledAppsPlugin.UpdatePromos();
        Stage.Current.Routines.Run(ShowResponse());
    }

    /// <summary>
    /// The click time is stored first, because the message reads it back through LastAdClicked and
    /// the refresh should run with the new stamp.
    /// </summary>
    [Option("Controls", "Simulate ad click", 0)]
    public void SimulateAdClick()
    {
        Me.AdsLastClickedTime = DateTimeCheat.UtcNow;
        Tell($"Simulated ad click at {LastAdClicked}");
        Refresh();
    }

    /// <summary>
    /// The stamp is stored as UTC and shifted on reading: 10:00 with an offset of +2 hours reads
    /// 12:00.
    /// </summary>
    [Option("Parameters", "Last ad clicked", 0)]
    public DateTime LastAdClicked => Local(Me.AdsLastClickedTime);

    [Option("Parameters", "Last GOTD shown", 0)]
    public DateTime GOTDLastShown => Local(Me.GOTDLastShownTime);

    [Option("Parameters", "Don't show GOTD until", 1)]
    public DateTime DontShowUntil => Local(Me.GOTDDontShowUntil);

    [Option("Parameters", "Days Seen Without Installation", 2)]
    public int GOTDDaysSeenWoInstallation => Me.GOTDDaysSeenWoInstallation;

    [Option("Last Response", "", 3)]
    public string LastResponse => InstalledAppsPlugin.LastResponse;

    [Option("Promoted Games", "", 3)]
    public string PromotedGames => PrettyPrint.PrintJSON(App.Player.PromotedGames);

    /// <summary>
    /// The announcement is timed, not triggered by the reply, and covers LastResponse alone. Each
    /// Refresh starts a wait of its own.
    /// </summary>
    static IEnumerator ShowResponse()
    {
        yield return Wait.RealSeconds(Patience);
        NotifyPropertyChanged(nameof(LastResponse));
    }

    /// <summary>
    /// A time in the player's own zone. One that was never set stays as it is: no hour can be taken off it.
    /// </summary>
    static DateTime Local(DateTime time) =>
        time == default ? time : time + Stage.Current.Calendar.LocalTimeZone.GetUtcOffset(time);
}
