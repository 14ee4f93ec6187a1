using System.Collections;

namespace Glyphora.Client.Features.Ads;

/// <summary>
/// Watch to earn: shows a video for coins when the video button is pressed, and decides when the game points at that
/// button.
/// </summary>
public sealed class TZRewardedVideoManager : MonoSingleton<TZRewardedVideoManager>
{
    /// <summary>The name on the message bus for a video that has earned coins.</summary>
    public const string OnVideoAdsResponse = nameof(OnVideoAdsResponse);

    const int FirstPromptLevel = 11, FewCoins = 120, ManyInvalidWords = 3;
    const float MessageSeconds = 2;

    static readonly TimeSpan Cooldown = TimeSpan.FromHours(6), LongestTimer = TimeSpan.FromMinutes(30);

    readonly List<Routine> timers = [];
    Routine? prompting;
    TZRewardedVideoPromptPopup? rewardedVideoPromptPopup;

    public TZRewardedVideoButton? RewardedVideoButton
    {
        get => field.Alive();
        set;
    }

    /// <summary>How many words of this level weren't valid.</summary>
    public int InvalidWordSubmittedCount { get; private set; }

    public static bool ShowedFTUX => App.Player.RewardVideoFtux;

    // Hours until the prompt may come again.
    public static double RVPromptCooldown => HoursLeft(App.Player.LastRewardVideoPrompt);
    public static double RVviaButtonCooldown => HoursLeft(App.Player.LastRewardVideoButton);

    public static bool RewardVideoAvailable =>
        Rules.W2eVideoConfig.Enabled && !Rules.RewardVideoPopupCapReached;

    public static decimal CoinsReward => VideoReward.Regular.Base;

    public static bool CanShowButtonPromptFtux =>
        App.Player.Level >= FirstPromptLevel && SceneDictator.IsInGameScene && !ShowedFTUX && RewardVideoAvailable &&
        NetworkConnectivityPinger.Connected;

    /// <summary>Whether to point at the button because the player seems stuck, and can't pay for a hint.</summary>
    public bool CanShowButtonPrompt =>
        SceneDictator.IsInGameScene && RewardVideoAvailable && RewardedVideo.IsReady &&
        App.Player is { Credits: <= FewCoins, Hints: <= 0 } && InvalidWordSubmittedCount >= ManyInvalidWords &&
        RVviaButtonCooldown == 0 && RVPromptCooldown == 0;

    static AdsManager Rules => AdsManager.Instance;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>
    /// Points at the button if it is time to. This happens only while the button can be seen, in a level that isn't
    /// over.
    /// </summary>
    public bool TryShowButtonPrompt()
    {
        if (LevelScreen.Instance?.Find(LevelEntry.Video) == null ||
            MainController.Instance is not { IsGameComplete: false } level ||
            WordRegion.Instance?.IsLevelCompletionFlowInProgress == true ||
            !(CanShowButtonPromptFtux && !level.HasIntroduced) && !CanShowButtonPrompt)
            return false;

        level.HasIntroduced = true;
        rewardedVideoPromptPopup = TZWindowManager.Instance?.ShowUGUIMonolith<TZRewardedVideoPromptPopup>();
        return true;
    }

    public void GameplayButtonClicked(Component button)
    {
        AdsManager.RewardedVideoTriggerSource = "Watch to Earn Button " + PlayingLevel.CurrentGameplayMode switch
        {
            GameplayMode.DailyChallenges or GameplayMode.MissedDailyChallenges => "Daily Challenge",
            GameplayMode.CategoryPacks => "Categories",
            _ => "Main",
        };

        if (!ShowedFTUX)
        {
            Meta.ShowUGUIMonolith<TZRewardedVideoPopup>()?
                .SetupState(TZRewardedVideoPopup.Ftux, Events.AD_SEEN_REW_VID_BUTTON_FTUX);
        }
        else if (!RewardedVideo.IsReady)
        {
            TellNoVideo();
            return;
        }
        else if (Rules.RewardVideoPopupCapReached)
        {
            MainController.Instance?.ShowCountdownMessage(
                Texts.Say("w2e_flyout_cooldown", "More Videos in {0}"), Rules.TimeUntilCountRestarts, MessageSeconds);
            ApplovinMaxPlugin.TrackVideoUnavailable("Cooldown");
        }
        else if (!PlayVideo(button, Events.AD_SEEN_REW_VID_BUTTON))
            TellNoVideo();

        CloseButtonPromptPopup();
    }

    /// <summary>Shows a video for coins, and then the popup with the coins.</summary>
    /// <param name="coinEvent">The source of the coins, for the analytics.</param>
    /// <returns>False if no video can be shown.</returns>
    public bool PlayVideo(Component asker, string coinEvent)
    {
        return RewardedVideo.Show(asker, HeyZapAdTag.rewarded_popup_auto, Pay, then: isEarned =>
        {
            if (!isEarned)
                return;

            Meta.ShowUGUIMonolith<TZRewardedVideoPopup>()?.SetupState(TZRewardedVideoPopup.Reward, coinEvent);
            Bus.Post(this, OnVideoAdsResponse);
            CheckCooldowns();
        });

        void Pay()
        {
            App.Player.LastRewardVideoButton = DateTimeCheat.Now;
            VideoReward.Regular.Pay(coinEvent);
        }
    }

    public void OnInvalidWordSubmitted()
    {
        InvalidWordSubmittedCount++;
        PromptInPause();
    }

    /// <summary>
    /// Tells the player that there is no video: beside the board, or in a window if there is no board or a popup covers
    /// it. That popup may be the one that darkens all but the button.
    /// </summary>
    public static void ShowVideoUnavailableFlyout()
    {
        var message =
            Texts.Say("w2e_flyout_unavailable", "Video not available! Please try again after some time.");
        if (MainController.Instance is { } level && TZWindowManager.Instance?.HasQueuedWindows() != true)
            level.ShowMessage(message, MessageSeconds);
        else
        {
            AboveAll.Show<TZMessagePopup>(notice => notice.SetupMessage(
                "", message, [true, false], [Texts.Say("ok_upper", "OK"), ""]));
        }
    }

    public static void TellNoVideo()
    {
        ApplovinMaxPlugin.TrackVideoUnavailable("No Video Loaded");
        ShowVideoUnavailableFlyout();
    }

    public void CloseButtonPromptPopup()
    {
        App.Player.RewardVideoFtux = true;
        if (rewardedVideoPromptPopup.Alive() is { } prompt)
        {
            App.Player.LastRewardVideoPrompt = DateTimeCheat.Now;
            prompt.Close();
        }

        rewardedVideoPromptPopup = null;
        CheckCooldowns();
    }

    /// <summary>The conditions for pointing at the button, for the testers' pages.</summary>
    public string GetButtonPromptCondition()
    {
        return $"Coin Balance Less than 120 : {App.Player.Credits < FewCoins}\n" +
            $"Invalid Words Submitted 3 or More : {InvalidWordSubmittedCount >= ManyInvalidWords}\n" +
            $"No Video Ads Watched via RV Button in last 6 Hours : {Say(RVviaButtonCooldown)}\n" +
            $"No Reward Video Button Prompt in last 6 Hours : {Say(RVPromptCooldown)}\n" +
            $"Reward Video Available & Not in Cooldown : {RewardVideoAvailable}";

        static string Say(double hours) => hours == 0 ? "True" : $"{(int)hours}:{TimeSpan.FromHours(hours).Minutes}";
    }

    /// <summary>Makes the prompt due: at once, or in two minutes where a cooldown is asked for.</summary>
    public void Hack_ResetRVPrompt(bool buttonCooldown, bool promptCooldown)
    {
        InvalidWordSubmittedCount = ManyInvalidWords;
        App.Player.LastRewardVideoButton = Ago(buttonCooldown);
        App.Player.LastRewardVideoPrompt = Ago(promptCooldown);
        App.Player.SetCredits(FewCoins - 1);
        TryShowButtonPrompt();
        CheckCooldowns();

        static DateTime Ago(bool isRunning) => (DateTimeCheat.Now - Cooldown).AddMinutes(isRunning ? 2 : -60);
    }

    protected override void InitMonoSingleton() => GameFlow.Current.OnLevelComing.Add(OnLevelComing);

    protected override void OnStart() => App.Player.OnCreditsChanged.Add(OnCreditsChanged);

    void OnLevelComing(WordRegion board)
    {
        InvalidWordSubmittedCount = 0;
        CheckCooldowns();
        board.OnBoardFinished.Add(_ => StopTimers());
    }

    void OnCreditsChanged(int change) => PromptInPause();

    /// <summary>Tries the prompt as soon as the player pauses, so that it takes no word from their hand.</summary>
    void PromptInPause()
    {
        prompting?.Stop();
        prompting = Run(Prompt());

        IEnumerator Prompt()
        {
            yield return Sight.Pause();
            TryShowButtonPrompt();
        }
    }

    /// <summary>Lets each cooldown that ends soon try the prompt at its end.</summary>
    void CheckCooldowns()
    {
        StopTimers();
        foreach (var left in new[] { RVPromptCooldown, RVviaButtonCooldown }.Select(TimeSpan.FromHours))
        {
            if (left > TimeSpan.Zero && left <= LongestTimer)
                timers.Add(Run(PromptAfter(left)));
        }

        IEnumerator PromptAfter(TimeSpan left)
        {
            yield return Wait.RealSeconds(left.TotalSeconds + 1); // not a moment too early
            PromptInPause();
        }
    }

    void StopTimers()
    {
        timers.ForEach(timer => timer.Stop());
        timers.Clear();
    }

    /// <summary>
    /// How many hours of a cooldown are left. A time in the future was stored by a wrong clock, and nobody waits for
    /// it.
    /// </summary>
    static double HoursLeft(DateTime last) => last - DateTimeCheat.Now is var ahead && ahead <= TimeSpan.Zero
        ? Math.Max(0, (ahead + Cooldown).TotalHours)
        : 0;
}
