namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Who has long done without help, and is stuck on a level's last words, may have them for coins. This is what outlasts
/// a level; the level itself has a <see cref="TZFastFinishOfferUIController"/>.
/// </summary>
public sealed class TZFastFinishOfferManager : MonoSingleton<TZFastFinishOfferManager>
{
    public const string FAST_FINISH_COIN_SOURCE = "Fast Finish Offer";
    public const string FreeCoinSource = "ad_seen_rewarded_fast_finish_ooc";

    const string FtuxShownKey = "pref_ffo_ftux_shown", CleanLevels = "pref_cur_min_level";

    public static int UnlockLevel => App.GetGameEcon().FastFinishUnlockLevel;

    public static int MinLevelInterval => App.GetGameEcon().FastFinishMinLevelInterval;

    /// <summary>In seconds.</summary>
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

    /// <summary>The first-time popup came in this level.</summary>
    public bool ExperiencedFirstTime { get; set; }

    /// <summary>The offer ended the level that was just finished.</summary>
    public bool OfferUsedAmpTracking { get; set; }

    /// <summary>
    /// The offer has sent the player to the store, which is still open, or the video offered after it.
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

/// <summary>What the offer knows of the level in play. A level that is resumed goes on with it.</summary>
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

    /// <summary>What a skipped or restored level has left behind is nothing to this one.</summary>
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
