/*
 * Decides when a balloon comes, what it carries and what follows it. Every so many frames
 * CheckEligibility corrects the day's count and tests the rules; ShowBalloon then records the
 * appearance and passes a random amount to PrizeBalloonUIController. That one calls CollectReward
 * on a tap and OnBalloonGone at the end, after which a video may be offered. Progress holds the
 * counts that the rules read, and stores them as JSON.
 */
using System.Collections;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.PrizeBalloon;

/// <summary>
/// Whether and when the player has paid. <see cref="Undefined"/> means lately; such players get no balloon.
/// </summary>
public enum PayerType { Undefined, NonPayer, LapsedPayer }

/// <summary>Checks regularly whether a balloon is due, and decides how many coins it carries.</summary>
public sealed class TZPrizeBalloonManager : MonoSingleton<TZPrizeBalloonManager>
{
    /// <summary>
    /// Counted in frames, so the time depends on the frame rate: at 60 frames a second it is about
    /// 17 seconds.
    /// </summary>
    const int FramesBetweenChecks = 1000;

    /// <summary>The possible rewards. An amount that is listed twice is twice as likely.</summary>
    static readonly Dictionary<PayerType, int[]> CoinRewardsData = new()
    {
        [PayerType.NonPayer] = [10, 15, 15],
        [PayerType.LapsedPayer] = [5, 5, 10],
    };

    /// <summary>
    /// Set when a balloon has gone. It outlasts the level if that was completed meanwhile, so that
    /// the popup step can still make the offer.
    /// </summary>
    bool isVideoDue;

    public Progress Progress { get; } = new();

    // For testers.
    public bool HackSetNonPurchaser { get; set; }
    /// <summary>
    /// Skips the rules, but still needs the game scene and an eligible mode. It also makes the
    /// payer type NonPayer, so that ShowBalloon finds amounts for it.
    /// </summary>
    public bool HackForceToShow { get; set; }

    /// <summary>
    /// Also false when there is no current level, since the pattern doesn't match null.
    /// </summary>
    public static bool IsGameModeEligible =>
        LevelContext.Current is { IsPlayingDailyChallenge: false, PackInPlay: null };

    /// <summary>
    /// NonPayer needs both values to be zero; a player with a total but no purchase date goes on to
    /// the lapse test.
    /// </summary>
    public PayerType GetPayerType =>
        HackSetNonPurchaser || HackForceToShow || App.Player is { LastPurchase.Ticks: 0, TotalPurchased: 0 }
            ? PayerType.NonPayer
            : IsLapsedPayer ? PayerType.LapsedPayer : PayerType.Undefined;

    /// <summary>
    /// Before the first balloon the stored time is the year 1, more than 60 billion seconds ago.
    /// That is too much for an int, so it saturates at the highest value and the cooldown counts as
    /// over.
    /// </summary>
    public int GetSecondsSinceLastBalloon =>
        int.CreateSaturating((DateTimeCheat.Now - Progress.LastBalloonShownTime).TotalSeconds);

    /// <summary>
    /// The &amp;&amp; binds more tightly than the ||, so a forced balloon doesn't wait for
    /// Sight.IsQuiet either.
    /// </summary>
    public bool IsEligibleToTrigger => HackForceToShow && SceneDictator.IsInGameScene && IsGameModeEligible ||
        Rules.All(rule => rule.Holds) && Sight.IsQuiet;

    /// <summary>
    /// A question is filled in twice: interpolation puts in the numbers and turns {{0}} into {0},
    /// which string.Format then replaces with True or False.
    /// </summary>
    public string GetEligibilityInfo =>
        string.Concat(Rules.Select(rule => string.Format(rule.Question, rule.Holds) + "\n")) +
        $"Any window showing? {!Sight.IsQuiet}\n\nOverall eligible? {IsEligibleToTrigger}\n";

    static GameEcon Econ => App.GetGameEcon();

    static bool IsLapsedPayer => App.Player.SinceLastPurchase.Days >= Econ.PrizeBalloonLapsedPayerDays;

    (string Question, bool Holds)[] Rules =>
    [
        ("Feature enabled? {0}", Econ.PrizeBalloonEnabled),
        ("Is in the game scene? {0}", SceneDictator.IsInGameScene),
        ("Is in correct game mode? (not daily challenge or category mode) {0}", IsGameModeEligible),
        ("Level eligible? {0}", App.Player.Level >= Econ.PrizeBalloonUnlockLevel),
        ($"Shown daily: {Progress.DailyShownTimes}, eligible? {{0}}",
            Progress.DailyShownTimes < Econ.PrizeBalloonDailyLimit),
        ("Credits balance eligible? {0}", App.Player.Credits < Econ.PrizeBalloonTriggerCoinBalance),
        ($"Levels completed this session: {Progress.LevelsCompletedThisSession}, eligible? {{0}}",
            Progress.LevelsCompletedThisSession >= Econ.PrizeBalloonMinLevelsToCompletePerSession),
        ($"Payer type: {GetPayerType}, eligible? {{0}} " +
            "(Undefined Payer Type means that the payer is a purchaser but not a lapsed purchaser)",
            GetPayerType != PayerType.Undefined),
        ($"Cooldown in seconds: {GetSecondsSinceLastBalloon}, eligible? {{0}}",
            GetSecondsSinceLastBalloon >= Econ.PrizeBalloonCooldownInSeconds),
    ];

    /// <summary>
    /// Credits the coins at once. The balloon's coin animation relies on this: it reads the new
    /// balance and counts up to it from the balance less the reward.
    /// </summary>
    public static void CollectReward(int amount)
    {
        App.Player.Properties.PrizeBalloonTapped++;
        CurrencyController.CreditBeforeShow(amount, "Prize Balloon");
    }

    /// <returns>Whether a balloon has left an offer behind.</returns>
    public bool OfferVideoIfDue()
    {
        var isDue = isVideoDue && RewardedVideo.IsOffered;
        // Cleared even if no video can be offered now, so an offer lapses instead of turning up
        // much later.
        isVideoDue = false;
        if (!isDue)
            return false;

        TZWindowManager.Instance?.ShowUGUIMonolith<TZFreeHintPopup>(showNext: true).InitWithTag(
            HeyZapAdTag.ad_seen_rewarded_video_prize_balloon, "ad_seen_rewarded_video_prize_balloon",
            CurrencyRewardType.Coins);
        return true;
    }

    public void CheckEligibility()
    {
        // Must come before the rules, or a daily limit reached yesterday would still block today's
        // balloons.
        ValidateProgress();
        if (IsEligibleToTrigger)
            ShowBalloon();
    }

    protected override void InitMonoSingleton()
    {
        // The counts are loaded before the check and the level handlers that use them are
        // attached.
        Progress.LoadFromJSON();
        Progress.Keep();
        Object.Add(new FrameSkipper { FramesToSkip = FramesBetweenChecks, Logic = CheckEligibility });
        GameFlow.Current.OnReportingLevel.Add(ReportLevel);
        GameFlow.Current.OnLevelCounted.Add(OnLevelComplete);
        Stage.Quitting += EndSession;
    }

    /// <summary>
    /// Offers coins for a video after each balloon, as soon as the player isn't in the midst of a word.
    /// </summary>
    void OnBalloonGone()
    {
        // Set before the wait, so the offer isn't lost if the level is completed during it.
        isVideoDue = true;
        Run(Offer());

        IEnumerator Offer()
        {
            yield return Sight.Pause(seconds: 0.5);
            if (MainController.Instance is { IsGameComplete: false }) // else the next level begins with the offer
                OfferVideoIfDue();
        }
    }

    /// <summary>Resets the day's count on a new day, and also if the clock was ahead and has been set back.</summary>
    void ValidateProgress()
    {
        var last = Progress.LastBalloonShownTime.Date;
        var today = DateTimeCheat.Today;
        // Nothing to do on the same day, or on a later one if the count is already 0. With two
        // balloons yesterday, the code goes on and resets the count.
        if (last == today || last < today && Progress.DailyShownTimes == 0)
            return;

        Progress.DailyShownTimes = 0;
        // A time in the future would make the seconds since the last balloon negative, and the
        // cooldown would hold until the clock caught up.
        if (last > today)
            Progress.LastBalloonShownTime = default;
    }

    void ShowBalloon()
    {
        MarkProgress();
        // The type can't be Undefined here, for which there is no entry: both the rules and the
        // forced path exclude it.
        var amounts = CoinRewardsData[GetPayerType];
        PrizeBalloonUIController.Instance?.Setup(amounts[Stage.Dice.Next(amounts.Length)], OnBalloonGone);
    }

    void MarkProgress()
    {
        App.Player.Properties.PrizeBalloonAppeared++;
        Progress.BalloonAppearedWithinLevel++;
        Progress.DailyShownTimes++;
        Progress.LastBalloonShownTime = DateTimeCheat.Now;
    }

    void ReportLevel(Dictionary<string, object?> report)
    {
        // The count is that of the level being reported, so this has to run before OnLevelComplete
        // sets it to 0.
        if (IsGameModeEligible)
            report["Prize Balloon Appearance"] = Progress.BalloonAppearedWithinLevel;
    }

    void OnLevelComplete(GameLevel level)
    {
        // Daily challenges and packs neither count towards the session's levels nor reset the
        // balloon count of the normal level.
        if (!IsGameModeEligible)
            return;

        Progress.BalloonAppearedWithinLevel = 0;
        Progress.LevelsCompletedThisSession++;
    }

    /// <summary>
    /// The count is stored with the others, so without this it would carry over into the next
    /// session.
    /// </summary>
    void EndSession() => Progress.LevelsCompletedThisSession = 0;
}

/// <summary>What is stored about the balloons.</summary>
public sealed class Progress() : EventProgression(Key)
{
    const string Key = "prize_balloon";

    public int LevelsCompletedThisSession { get; set; }

    /// <summary>When the last balloon came, in local time, since balloons are counted for each local day.</summary>
    public DateTime LastBalloonShownTime { get; set; }

    public int DailyShownTimes { get; set; }

    /// <summary>
    /// Stored too, so that a level continued after a restart still reports its earlier balloons.
    /// </summary>
    public int BalloonAppearedWithinLevel { get; set; }

    public override void LoadFromJSON()
    {
        var stored = new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(Key)));
        LevelsCompletedThisSession = stored.GetInt("lvls_completed");
        // Without a readable time this falls back to the year 1, which the cooldown treats as long
        // ago.
        LastBalloonShownTime = VLMDateTime.Parse(stored.GetString("last_time"), default(DateTime));
        DailyShownTimes = stored.GetInt("daily_shown_times");
        BalloonAppearedWithinLevel = stored.GetInt("appearance_in_lvl");
    }

    /// <summary>
    /// The keys must match those in LoadFromJSON; renaming one in a single place would lose the
    /// stored value.
    /// </summary>
    public override void SaveToJSON() => Write(Key, new Dictionary<string, object?>
    {
        ["lvls_completed"] = LevelsCompletedThisSession,
        ["last_time"] = VLMDateTime.SerializeInvariant(LastBalloonShownTime),
        ["daily_shown_times"] = DailyShownTimes,
        ["appearance_in_lvl"] = BalloonAppearedWithinLevel,
    });
}
