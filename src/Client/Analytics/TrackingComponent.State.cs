using System.Collections;

namespace Glyphora.Client;

/// <summary>Why the player leaves the game for a moment. The names are sent to the analytics.</summary>
public enum AppPauseIntent
{
    None,
    HelpShift,
    Transaction,
    Ads,
    Facebook,
    SmsInviter,
    Ratings,
    Share,
    Incentive,
    Twitter,
    ChallengeFriend,
    PromotionalURL,
}

// This part is used before the component exists.
public partial class TrackingComponent
{
    const float SecondsToLeave = 5;

    sealed class State
    {
        public bool HasFinishedInitializing;
        public Action? FinishedInitializingCallback;
        public AppPauseIntent CurrentIntent;
        public AppPauseIntent LastIntent;
        public DateTime? Started;
    }

    /// <summary>
    /// Why the player is about to leave the game. Set this just before another program is opened; it is reported when
    /// the session ends.
    /// </summary>
    public static AppPauseIntent CurrentIntent
    {
        get => Our.CurrentIntent;
        set => Our.CurrentIntent = Our.LastIntent = value;
    }

    /// <summary>The last intent, which is still known when the player is back.</summary>
    public static AppPauseIntent LastIntent => Our.LastIntent;

    /// <summary>Whether the trackers have been added.</summary>
    public static bool WasInit => Our.HasFinishedInitializing;

    /// <summary>Called when the trackers have been added. Events that came too early are then tracked again.</summary>
    internal static Action? FinishedInitializingCallback
    {
        get => Our.FinishedInitializingCallback;
        set => Our.FinishedInitializingCallback = value;
    }

    static State Our => Stage.One<State>();

    /// <summary>
    /// Does the same as setting <see cref="CurrentIntent"/>, for a program that may open beside the game. Then the game
    /// isn't paused, and the intent is forgotten after some seconds.
    /// </summary>
    public static void LeaveFor(AppPauseIntent intent)
    {
        CurrentIntent = intent;
        Stage.Current.Routines.Run(Forget());

        IEnumerator Forget()
        {
            yield return Wait.RealSeconds(SecondsToLeave);
            if (CurrentIntent == intent)
                CurrentIntent = AppPauseIntent.None;
        }
    }

    /// <summary>
    /// Forgets the current intent, because it is over or never happened. The last intent stays known.
    /// </summary>
    public static void ClearCurrentIntent() => Our.CurrentIntent = AppPauseIntent.None;

    /// <summary>Sends the events that came too early.</summary>
    public static void FinishInitializing()
    {
        Our.HasFinishedInitializing = true;
        Our.FinishedInitializingCallback?.Invoke();
        Our.FinishedInitializingCallback = null;
    }
}
