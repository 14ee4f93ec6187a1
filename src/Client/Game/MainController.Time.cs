/*
 * Keeps the level's clock from running while play is interrupted. WatchTime subscribes when the
 * controller starts, and StopWatchingTime takes back the pause and window handlers when it is
 * destroyed. Pauses and advertisements go through HoldClock, windows reach the clock by its popup
 * calls, and OnUpdate lets it watch on each update. The level reports share this clock:
 * TrackLevelStart restarts it and TrackLevelComplete takes its seconds.
 */
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client;

/// <summary>The kinds of play for which the analytics count times and levels separately.</summary>
public enum GameModeForTracking
{
    NormalProgression = 1,
    DailyChallenge = 2,
    SpeedChallenge = 3,
    PuzzleChallenge = 4,
    LevelChallenge = 5,
}

// What makes the level's clock stand still, and go on.
public partial class MainController
{
    readonly LevelClock clock;

    /// <summary>
    /// The clock gets a function instead of a value, so it reads the mode when it asks and follows
    /// overrides and later changes.
    /// </summary>
    public MainController() => clock = new(() => CurrentGameModeForTracking);

    /// <summary>
    /// A daily challenge comes first. A null from the events controller, as when there is none,
    /// falls to NormalProgression.
    /// </summary>
    public virtual GameModeForTracking CurrentGameModeForTracking =>
        IsPlayingDailyChallenge
            ? GameModeForTracking.DailyChallenge
            : TavroEventsController.Instance?.ModeForTracking ?? GameModeForTracking.NormalProgression;

    protected virtual void OnMonolithWindowOpened(bool isExclusive) => clock.OnPopupOpened();

    protected virtual void OnMonolithWindowClosed() => clock.OnPopupClosed();

    protected virtual void OnPaused(bool isPaused) => HoldClock(isPaused);

    protected override void OnUpdate() => clock.Watch();

    /// <summary>Called when an advertisement begins or is over.</summary>
    void OnInterstitialResponse(Notification notification) => HoldClock(notification.Data?["displayed"] is true);

    /// <summary>
    /// For an advertisement, isHeld is true only if the notice carries the boolean true; missing
    /// data restarts the clock.
    /// </summary>
    void HoldClock(bool isHeld)
    {
        if (isHeld)
            clock.Count();
        else
            clock.Restart();
    }

    void WatchTime()
    {
        Bus.Hear(Notifications.OnInterstitialResponse, OnInterstitialResponse);
        Stage.Paused += OnPaused;
        // Windows come last because this return skips them when there is no manager, while pauses
        // are watched all the same.
        if (TZWindowManager.Instance is not { } windows)
            return;

        windows.OnWindowOpened += OnMonolithWindowOpened;
        windows.OnWindowClosed += OnMonolithWindowClosed;
    }

    void StopWatchingTime()
    {
        Stage.Paused -= OnPaused;
        if (TZWindowManager.Instance is not { } windows)
            return;

        windows.OnWindowOpened -= OnMonolithWindowOpened;
        windows.OnWindowClosed -= OnMonolithWindowClosed;
    }
}
