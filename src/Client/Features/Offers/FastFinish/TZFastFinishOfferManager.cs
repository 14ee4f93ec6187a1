namespace Glyphora.Client.Features.Offers;

/// <summary>
/// The fast finish: players who have used no help for some levels, and who are stuck on the last words of one, can buy
/// these words. This class keeps what lasts longer than a level. <see cref="TZFastFinishOfferUIController"/> makes the
/// offer within a level.
/// </summary>
public sealed class TZFastFinishOfferManager : MonoSingleton<TZFastFinishOfferManager>
{
    public const string FAST_FINISH_COIN_SOURCE = "Fast Finish Offer";
    public const string FreeCoinSource = "ad_seen_rewarded_fast_finish_ooc";

    const string FtuxShownKey = "pref_ffo_ftux_shown", CleanLevels = "pref_cur_min_level";

    public static int UnlockLevel => App.GetGameEcon().FastFinishUnlockLevel;

    public static int MinLevelInterval => App.GetGameEcon().FastFinishMinLevelInterval;

    /// <summary>How many seconds a level is played before the offer may come.</summary>
    public static float OfferCountdownTimer => App.GetGameEcon().FastFinishLevelCompletionTime * 60;

    public static bool IsActive =>
        UnlockLevel != -1 && LevelContext.Current is { PackInPlay: null, IsPlayingDailyChallenge: false };

    public static bool ReachedMinLevel => App.Player.Level >= UnlockLevel && LevelsNeededTilOffer >= MinLevelInterval;

    public static bool IsOfferButtonShown => FastFinishLevel.IsOfferButtonShown;

    public static bool FtuxShown
    {
        get => CPlayerPrefs.GetBool(FtuxShownKey);
        set => CPlayerPrefs.SetBool(FtuxShownKey, value);
    }

    /// <summary>Levels in a row that were finished without help.</summary>
    public static int LevelsNeededTilOffer
    {
        get => CPlayerPrefs.GetInt(CleanLevels);
        set => CPlayerPrefs.SetInt(CleanLevels, value);
    }

    public static TZFastFinishOfferUIController? UiController => TZFastFinishOfferUIController.Instance;

    public static bool BuyAVowelUsed
    {
        set
        {
            if (UiController is { } controller)
                controller.BuyVowelOrLetterUsed = value;
            else
                Log.Warning("CAN NOT FIND FAST FINISH UI CONTROLLER IN SCENE");
        }
    }

    /// <summary>Whether the first-time popup came in this level.</summary>
    public bool ExperiencedFirstTime { get; set; }

    /// <summary>Whether the offer has ended the level that was just finished.</summary>
    public bool OfferUsedAmpTracking { get; set; }

    /// <summary>
    /// Whether the offer has sent the player to the store, and the store or the video after it is still open.
    /// </summary>
    public bool InOOCFlow { get; set; }

    public static void DidUserSpendCoin(bool boughtVowel, bool usedHint, bool usedFastFinish)
    {
        if (App.Player.Level >= UnlockLevel)
            LevelsNeededTilOffer = boughtVowel || usedHint || usedFastFinish ? 0 : LevelsNeededTilOffer + 1;
    }

    public void AppendLevelCompleteAmpTracking(Dictionary<string, object?> report)
    {
        if (!IsActive)
            return;

        report["Fast Finish Offer Used"] = OfferUsedAmpTracking;
        report["Fast Finish FTUX"] = ExperiencedFirstTime;
    }

    protected override void InitMonoSingleton() =>
        GameFlow.Current.OnReportingLevel.Add(AppendLevelCompleteAmpTracking);

    protected override void OnUpdate() =>
        InOOCFlow = InOOCFlow && TZWindowManager.Instance?.HasQueuedWindows() == true;
}

/// <summary>What the offer stores about the present level, for the case that the level is resumed.</summary>
static class FastFinishLevel
{
    const int DEFAULT_WORD_REMAINING = 10;
    const string Number = "pref_ffo_level", ButtonShown = "pref_ffo_show_button", Clock = "pref_ffo_countdown";
    const string Letters = "pref_ffo_letter_count", Words = "pref_ffo_words_remaining";
    const string Vowel = "pref_ffo_buyavowel_used", Hint = "pref_ffo_hint_used", Used = "pref_ffo_offer_used";

    public static bool IsOfferButtonShown
    {
        get => CPlayerPrefs.GetBool(ButtonShown);
        set => CPlayerPrefs.SetBool(ButtonShown, value);
    }

    /// <summary>Seconds of play until the offer may come.</summary>
    public static float Countdown
    {
        get => CPlayerPrefs.GetFloat(Clock, TZFastFinishOfferManager.OfferCountdownTimer);
        set => CPlayerPrefs.SetFloat(Clock, value);
    }

    public static int RemainLetterCount
    {
        get => CPlayerPrefs.GetInt(Letters);
        set => CPlayerPrefs.SetInt(Letters, value);
    }

    public static int WordsRemaining
    {
        get => CPlayerPrefs.GetInt(Words, DEFAULT_WORD_REMAINING);
        set => CPlayerPrefs.SetInt(Words, value);
    }

    public static bool BuyVowelOrLetterUsed
    {
        get => CPlayerPrefs.GetBool(Vowel);
        set => CPlayerPrefs.SetBool(Vowel, value);
    }

    public static bool HintUsed
    {
        get => CPlayerPrefs.GetBool(Hint);
        set => CPlayerPrefs.SetBool(Hint, value);
    }

    public static bool OfferUsed
    {
        get => CPlayerPrefs.GetBool(Used);
        set => CPlayerPrefs.SetBool(Used, value);
    }

    /// <summary>
    /// Begins a level. What an earlier one has left behind, because it was skipped or replaced, is deleted.
    /// </summary>
    public static void Begin(int level)
    {
        if (CPlayerPrefs.GetInt(Number) != level)
            Forget();
        CPlayerPrefs.SetInt(Number, level);
    }

    public static void Forget()
    {
        foreach (var key in (string[])[ButtonShown, Clock, Letters, Words, Vowel, Hint, Used])
            CPlayerPrefs.DeleteKey(key);
    }
}
