using System.Collections;

namespace Glyphora.Client;

/// <summary>Why the player leaves the game for a moment. Told by name.</summary>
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

// What is used long before the component is made.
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

    /// <summary>Set just before the screen is handed to something else. The session's end tells it.</summary>
    public static AppPauseIntent CurrentIntent
    {
        get => Our.CurrentIntent;
        set => Our.CurrentIntent = Our.LastIntent = value;
    }

    /// <summary>Still known when the player is back.</summary>
    public static AppPauseIntent LastIntent => Our.LastIntent;

    /// <summary>The back-ends are there.</summary>
    public static bool WasInit => Our.HasFinishedInitializing;

    /// <summary>The events that came too early, to be tracked again.</summary>
    internal static Action? FinishedInitializingCallback
    {
        get => Our.FinishedInitializingCallback;
        set => Our.FinishedInitializingCallback = value;
    }

    static State Our => Stage.One<State>();

    /// <summary>
    /// As <see cref="CurrentIntent"/>, for another program that may open beside the game: then no pause follows, and
    /// the intent is forgotten.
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

    /// <summary>What was announced is over, or never came. The last intent stays known.</summary>
    public static void ClearCurrentIntent() => Our.CurrentIntent = AppPauseIntent.None;

    /// <summary>Events need wait no longer.</summary>
    public static void FinishInitializing()
    {
        Our.HasFinishedInitializing = true;
        Our.FinishedInitializingCallback?.Invoke();
        Our.FinishedInitializingCallback = null;
    }
}
