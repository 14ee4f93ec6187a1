/*
 * Gathers text views on the state of many features, and one action that empties the window queue.
 * Nearly all options hand View a title and a method that makes the text. The static using lets the
 * text methods of SRDebugger_Instantiator be named without their class. The page holds no state of
 * its own; what is shown comes from the managers and helpers it calls.
 */
using Glyphora.Client.Features.LetterBank;
using Glyphora.Client.Features.MoreGames;
using static Glyphora.Debug.SRDebugger_Instantiator;

namespace Glyphora.Debug;

/// <summary>What many features tell about themselves.</summary>
[Page("UIs")]
public sealed class SROptions_UIs : VelmoraSROptionsParent<SROptions_UIs>
{
    /// <summary>
    /// OptionsTab makes one card for each distinct group text, so options that belong together must
    /// share the same constant. A different spelling would open another card.
    /// </summary>
    const string Huds = "Debug HUDs", UI = "UI";

    /// <summary>
    /// The handler is looked up when the option is pressed, and its method is passed on bound to
    /// that instance.
    /// </summary>
    [Option(Huds, "Settings and Experiments HUD", 0)]
    public void SettingsAndExperimentsHUD() =>
        View("Settings / Experiments HUD", SettingsHandler.Instance.GetDebugInfo);

    [Option(Huds, "Experiment Features Status", 0)]
    public void ExperimentFeaturesStatusHUD() => View("Experiment Features Status", GetExperimentsFeaturesStatusLog);

    [Option(Huds, "Player All Data HUD", 11)]
    public void PlayerAllInfoTraceHUD() => View("Player All Data HUD", GetPlayerAllInfoString);

    [Option(Huds, "Leagues Trace HUD", 52)]
    public void LeaguesTraceHUD() => View("Leagues Trace HUD", GetLeaguesTraceString);

    [Option(Huds, "Debug Stashed Tracking Events", 53)]
    public void DebugEventsTraceHUD() => View("Debug Events", GetDataInDBEvents);

    [Option(Huds, "Debug Amp Feature Globals", 53)]
    public void DebugAmpFeatureGlobals() => View("Amp Feature Globals", GetAmpFeatureGlobals);

    [Option(Huds, "Featured Offer Logic", 53)]
    public void FeaturedOfferHUD() => View("Featured Offer Logs", GetFeaturedOfferLog);

    [Option(Huds, "Miscellaneous", 54)]
    public void MiscVLMDebug() => View("Miscellaneous Logs", VLMDebug.GetLogs);

    [Option(Huds, "More Games Info", 55)]
    public void MoreGamesHUD() => View("More Games Info", TZMoreGamesManager.GetDebugData);

    /// <summary>
    /// Here the lookup stands inside the lambda, so it happens whenever the text is made. Without a
    /// handler the text is empty. The log is escaped so that tags in it show as plain characters.
    /// </summary>
    [Option(Huds, "Letter Bank Debug Info", 56)]
    public void LetterBankHUD() =>
        View("Letter Bank Debug Info", () => Markup.Escape(LetterBankEventHandler.Instance?.GetLog() ?? ""));

    /// <summary>
    /// Both values are read when the lambda runs, not when the option is built. No order is given,
    /// so the attribute's default applies.
    /// </summary>
    [Option(Huds, "Amp Feature Accesss Point")]
    public void AmpFeatureAccessPointHUD() => View("Amp Feature Access", () =>
        $"{AmplitudePluginHelper.LastFeatureAccessPoint}\n\n" +
        Markup.Escape(AmplitudePluginHelper.LastFeatureAccessPointLog));

    [Option(UI, "Queued Windows HUD", 100)]
    public void QueuedWindowsTraceHUD() => View("Queued Windows", GetQueuedWindowsString);

    /// <summary>
    /// Unlike its neighbours this changes the game: it clears the window manager's operations, and
    /// does nothing when there is no manager.
    /// </summary>
    [Option(UI, "Clear Queued Ops", 100)]
    public void ClearQueuedWindowOps() => TZWindowManager.Instance?.ClearOps();

    [Option(UI, "Knobs Info HUD", 201)]
    public void KnobsInfoHUD() => View("Knobs Info HUD", GetKnobsInfo);

    [Option(UI, "Player Tracking Stats HUD", 201)]
    public void PlayerTrackingStatsHUD() => View("Player Tracking Stats HUD", GetTrackingInfo);

    [Option(UI, "Player Added Coins Trace", 202)]
    public void PlayerAddedCoinsTraceHUD() => View("Player Coins Trace", GetAddedCoinsTrace);

    /// <summary>
    /// This is the one view on the page that asks to stay open.
    /// </summary>
    [Option(UI, "Player Non Coin Trace", 203)]
    public void PlayerAddedNonCoinsTraceHUD() =>
        View("Player Non Coin Trace", GetAddedNonCoinsTrace, staysOpen: true);
}
