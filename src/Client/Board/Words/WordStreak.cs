using Glyphora.Client.Features.GoldenMultiplier;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.LoveStories;
using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>
/// Counts the words found in a row and pays golden apples for them. Where the server allows it, a lost streak can be
/// bought back.
/// </summary>
public class WordStreak(WordStreak.Parts parts) : MonoSingleton<WordStreak>
{
    protected const int MostShown = 10;

    /// <summary>The parts of the level's screen that show the streak.</summary>
    public sealed record Parts(
        BalancePill Badge, RoundButton Saver, GoldenApplesFeedbackWord Praise, GoldenApplesEffectController Effects);

    int currentStreak, brokenStreak;
    decimal priceOnOffer;

    /// <summary>The sign that shows the number of words in a row.</summary>
    public BalancePill Badge => parts.Badge;

    /// <summary>The button that brings a lost streak back for coins.</summary>
    public RoundButton Saver => parts.Saver;

    public GoldenApplesFeedbackWord Praise => parts.Praise;

    public GoldenApplesEffectController Effects => parts.Effects;

    public static int CurrentStreak => Instance?.currentStreak ?? 0;

    /// <summary>The streak that can be bought back now, or 0.</summary>
    public int StreakOnOffer =>
        StreakSaverEnabled && brokenStreak >= Econ.SsMinOffer && currentStreak < brokenStreak ? brokenStreak : 0;

    /// <summary>Whether the player could have bought a streak back in this level.</summary>
    public bool StreakSaverOffered { get; private set; }

    /// <summary>Whether the player has bought a streak back in this level.</summary>
    public bool StreakSaved { get; private set; }

    /// <summary>The longest streak that can be bought back.</summary>
    protected virtual int MostSaved => int.MaxValue;

    /// <summary>
    /// After a wrong word that has ended a streak of at least this length, the quick offer for coins is hidden.
    /// </summary>
    protected virtual int LeastThatCounts => 0;

    protected virtual float GetStreakSaverFinalButtonScale => 1;

    static bool StreakSaverEnabled => Econ.SsEnabled && !IsNewFeedback;

    static bool IsNewFeedback => GoldenApplesFeedbackController.IsNewGoldenAppleFeedbackWordEnabled;

    static GameEcon Econ => App.GetGameEcon();

    static GameLevel? Level => WordRegion.Instance?.GameLevel;

    /// <summary>How many golden apples a word pays.</summary>
    /// <param name="streak">The length of the streak, including this word.</param>
    /// <param name="isNewFeedback">
    /// Whether every word of a streak pays. Otherwise the first one doesn't, and the pay is limited.
    /// </param>
    /// <param name="isEndless">Whether the pay has no limit.</param>
    public static int ApplesFor(int streak, bool isExtra, bool isNewFeedback, bool isEndless = false) =>
        isNewFeedback ? isExtra ? 1 : streak : Math.Clamp(streak - 1, 0, isEndless ? int.MaxValue : 10);

    protected override void OnStart()
    {
        Show();
        if (WordRegion.Instance is not { } board || LevelContext.Current.IsPlayingDailyChallenge)
            return;

        board.OnValidWordSubmitted.Add(OnValidWordSubmitted);
        board.OnInvalidWordSubmitted.Add(_ => OnInvalidWordSubmitted());
        board.OnBeforeLevelComplete.Add(_ => currentStreak = 0);
        board.OnHintUsed.Add(_ => WithdrawOffer());
        Bus.Hear(Notifications.OnFadeInBegin, OnFadeInBegin);
        Saver.Clicked += BuyBack;
        Saver.Object.Add(new SaverHeart());
        Praise.OnAppleFly += flies =>
        {
            if (flies)
                board.AddLevelCompleteBlocker(LevelCompleteBlockerType.APPLE_FLY, Praise);
            else
                board.RemoveLevelCompleteBlocker(LevelCompleteBlockerType.APPLE_FLY);
        };
    }

    void OnValidWordSubmitted(WordSubmitted word)
    {
        brokenStreak = 0;
        TZTopUpQuickBuyManager.ToggleOffer(true);
        if (!word.IsExtra)
            currentStreak++;
        App.Player.Properties.SetLifetimeLargestStreak(currentStreak);

        var isEndless = App.GetBehavior().MetaGameBehavior.ExtraWordGameplayUpdate;
        var apples = ApplesFor(currentStreak, word.IsExtra, IsNewFeedback, isEndless);
        var multiplier = GoldenMultiplierManager.Available; // it pays when the level is over
        var paid = multiplier != null ? apples : GoldenApplesManager.CreditBalance(
            apples, "Gameplay", subSource: $"streak_{currentStreak}", skipTracking: true);
        if (Level is { } level)
        {
            level.GoldenApplesStreaks += apples;
            level.GoldenApplesPaid += multiplier != null ? 0 : apples;
            level.GoldenApplesStreaksSubBonus += paid - apples;
            level.HighestWordStreak = Math.Max(level.HighestWordStreak, currentStreak);
            multiplier?.CurrentLevelWordStreaked(level.GoldenApplesStreaks);
        }

        if (multiplier == null)
            DifficultySettingManagerGameplay.Instance?.AwardExtraApples(apples);
        Bus.Post(this, Notifications.OnWordStreakUpdated, new Dictionary<string, object?> { ["animate"] = true });
        Praise.OnWordStreakUpdated(currentStreak, paid, word.IsExtra);
        Effects.PlayEffects(currentStreak);
        Object.Sequence().Wait(0.5f).Call(Show).InRealTime();
    }

    void OnInvalidWordSubmitted()
    {
        brokenStreak = Math.Min(currentStreak, MostSaved);
        currentStreak = 0;
        TavroEventsController.Instance?.BreakWordStreak();
        if (brokenStreak >= LeastThatCounts)
            TZTopUpQuickBuyManager.ToggleOffer(false);
        Effects.StopEffects();
        Show();
    }

    /// <summary>Called when the player spells on.</summary>
    void OnFadeInBegin() => WithdrawOffer();

    void WithdrawOffer() => Saver.Object.IsOn = false;

    void Show()
    {
        ShowBadge();
        var wasOffered = Saver.Object.IsOn;
        Saver.Object.IsOn = StreakOnOffer > 0;
        if (StreakOnOffer == 0 || wasOffered)
            return;

        StreakSaverOffered = true;
        priceOnOffer = brokenStreak * Econ.SsCostMultiplier;
        (Saver.Badge, Saver.Price) = ($"{StreakOnOffer}", HintPrice.Write(priceOnOffer));
        Saver.Object.Grow(GetStreakSaverFinalButtonScale, 0.55f, Ease.InOutBounce, from: 0);
    }

    /// <summary>
    /// Updates the streak's sign, which only the earlier praise has. It jumps with every word, and vanishes when the
    /// streak ends.
    /// </summary>
    void ShowBadge()
    {
        var place = Badge.Object;
        var count = $"{Math.Min(currentStreak, MostShown)}";
        if (currentStreak > 0 && !IsNewFeedback && App.GetBehavior().GameplayBehavior.ShowStreakBadge)
        {
            if (place.IsOn && Badge.Text == count)
                return;

            place.IsOn = true;
            Badge.Text = count;
            place.Grow(1, 0.3f, Ease.OutBack, from: 0.6f);
        }
        else if (place.IsOn)
            place.Grow(0, 0.25f, Ease.InBack).Then(() => place.IsOn = false);
    }

    void BuyBack()
    {
        if (StreakOnOffer == 0)
            return;

        if (!CurrencyController.DebitBalance(priceOnOffer, "Streak Saver"))
        {
            TZStoreProxy.Open(TrackerPurchasePoints.twn_streak_saver_ooc, outOfCredits: true);
            return;
        }

        StreakSaved = true;
        currentStreak = brokenStreak;
        brokenStreak = 0;
        Saver.Get<SaverHeart>()?.Fly();
        Saver.Object.Grow(0, 0.5f, Ease.InBack).After(0.1f).Then(() =>
        {
            Show();
            Effects.PlayEffects(currentStreak);
            TZTopUpQuickBuyManager.ToggleOffer(true);
        });
    }
}
