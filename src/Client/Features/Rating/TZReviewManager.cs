using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Features.Tickets;

namespace Glyphora.Client.Features.Rating;

/// <summary>Decides when to ask the player for stars, and keeps the answer.</summary>
public sealed class TZReviewManager : MonoSingleton<TZReviewManager>
{
    public const int NotRated = -1, Best = 5;

    /// <summary>The days without ads for players who find that there are too many.</summary>
    public const int FreeNoAdsDuration = 3;

    const string StoredTime = "prefs_review_time", StoredDecline = "prefs_did_not_review";
    const string StoredReview = "google_api_review_pref";
    const int DaysBeforeFirst = 7, DaysAfterDecline = 1;

    readonly AggregateEventCalculator prompts = new("rev_prmpt");

    /// <summary>From this level on, players are asked; -1 asks nobody.</summary>
    public static int ReviewPopupLevel =>
        App.StorageManager.GetKnobs().GetAdDisplay().Setting("android_app_rating_level", 15);

    /// <summary>
    /// The first level on which a player who has skipped levels can be asked. By then, they have played as many levels
    /// as other players. 0 for everybody who hasn't skipped any.
    /// </summary>
    public static int ReviewPromptLevel =>
        App.Player.Properties.AdvancedSkipLevel is >= 1 and var level ? level + ReviewPopupLevel : 0;

    /// <summary>Whether the player has closed the question without an answer.</summary>
    public static bool DeclinedReview
    {
        get => CPlayerPrefs.GetBool(StoredDecline);
        private set => CPlayerPrefs.SetBool(StoredDecline, value);
    }

    /// <summary>
    /// When the player is asked next. Those who have reached the level when the game first sees them are asked after a
    /// week.
    /// </summary>
    public static DateTime NextReviewTime
    {
        get => CPlayerPrefs.GetString(StoredTime) is { Length: > 0 } stored
            ? VLMDateTime.Parse(stored)
            : IsAvailable ? DateTimeCheat.ServerNow.AddDays(DaysBeforeFirst) : DateTime.MinValue;
        private set => CPlayerPrefs.SetString(StoredTime, VLMDateTime.SerializeInvariant(value));
    }

    public static bool IsAvailable => GameEcon.IsEnabledAndLevelMet(Meta.PlayerLevel, ReviewPopupLevel);

    public static bool CanShow => IsAvailable && (TimeToShow || DeclinedReview);

    /// <summary>Whether the question may open by itself now.</summary>
    public static bool CheckAvailable
    {
        get
        {
            var isOnline = NetworkConnectivityPinger.Connected;
            if (CompanyDevices.Instance.CompanyDevice)
            {
                Log.Note($"TZReviewManager Network:{isOnline} available:{IsAvailable} timetoShow:{TimeToShow} " +
                    $"isDelayed:{IsDelayedUntilLaterLevel}");
            }

            return isOnline && IsAvailable && TimeToShow && !IsDelayedUntilLaterLevel;
        }
    }

    /// <summary>From 1 to 5 stars, or <see cref="NotRated"/>.</summary>
    public int SelectedRating { get; private set; } = NotRated;

    static bool TimeToShow => DateTimeCheat.ServerNow > NextReviewTime;

    static bool IsDelayedUntilLaterLevel =>
        !GameEcon.IsEnabledAndLevelMet(Meta.PlayerLevel, ReviewPromptLevel);

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>Stores the answer. The fewer stars the player gives, the later they are asked again.</summary>
    /// <param name="forceTracking">
    /// Whether to report the answer at once. Otherwise, this happens when the player has chosen a reason.
    /// </param>
    public void HandleReviewSelected(int rating, bool forceTracking = false)
    {
        SelectedRating = rating;
        DeclinedReview = rating is < 1 or > Best;
        NextReviewTime = DateTimeCheat.ServerNow.AddDays(
            DeclinedReview ? DaysAfterDecline
            : rating == Best ? App.GetGameEcon().ReviewFiveStarDelay
            : 24 - 3 * rating);
        prompts.Calculate(1);
        if (rating is < 0 or Best || forceTracking || Meta.AlwaysForceReviewTracking)
            DoAmpTracking();
    }

    /// <param name="optionSelected">What the player finds wrong.</param>
    public void DoAmpTracking(string optionSelected = "")
    {
        var report = new Dictionary<string, object?>
        {
            ["Did Review"] = SelectedRating >= 0,
            ["Rating"] = SelectedRating,
            ["Num Times Shown"] = prompts.Aggregate,
        };
        AddLevel("Current Lvl", Meta.GetLevelForTracking());
        AddLevel("Current Lvl Name", Meta.GetLevelNameForTracking());
        if (Meta.DailyChallengeSupported)
            report["Daily Challenge"] = LevelContext.Current.IsPlayingDailyChallenge;
        if (SelectedRating != Best)
            report["Feedback"] = optionSelected == "" || SelectedRating < 0 ? "None" : optionSelected;
        TrackerManager.Instance.Track(Events.REVIEW_PROMPT, report);

        void AddLevel(string name, string level)
        {
            if (level != MetaGameBehavior.NoGame)
                report[name] = level;
        }
    }

    public static void GrantNoAdTime() => AdsManager.Instance.AddVideoCooldown(FreeNoAdsDuration);

    /// <summary>Opens the popup that offers the free trial.</summary>
    public static void TryGrantFreeTrial()
    {
        Meta.ShowUGUIMonolith<TZSubscriptionPopup>(showNext: true);
        TZSubscriptionManager.SubEntryPoint = TrackerPurchasePoints.Unknown;
    }

    /// <summary>
    /// Asks for a review. The platform accepts one from each player. After that, its page about the game opens instead.
    /// </summary>
    public static void ShowInAppReview()
    {
        if (Stage.Settings.HasKey(StoredReview))
        {
            TrackingComponent.LeaveFor(AppPauseIntent.Ratings);
            SharePlugin.OpenURL(Pages.Market);
            return;
        }

        TrackingComponent.CurrentIntent = AppPauseIntent.Ratings;
        Stage.Settings.SetInt(StoredReview, 1);
        AboveAll.Show<AppReviewSheet>(_ => { }, pausesGame: true);
    }

    protected override void InitMonoSingleton() =>
        Bus.Hear(Notifications.OnDeferredReady, OnDeferredReady);

    /// <summary>Stores the time of the first question, once the game knows the player.</summary>
    void OnDeferredReady() => NextReviewTime = NextReviewTime;
}
