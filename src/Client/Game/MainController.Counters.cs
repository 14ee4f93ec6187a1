using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Client;

// Counts what the player has used and found in the level. Each change is saved, so that a level that was left goes on
// with the same counts.
public partial class MainController
{
    const string Tracking = "level_tracking";
    const string ExtraWordLevelsKey = "xtra_word_levels";
    const string HintTokens = "level_track_hint_tokens";
    const string PickerTokens = "level_track_picker_tokens";
    const string MegaTokens = "level_track_mega_tokens";

    public virtual int HintsUsed
    {
        get;
        set
        {
            ChallengeLevel?.RegularHintsUsed += value - field;
            Keep(ref field, value);
        }
    }

    public int ExtraWordsFound
    {
        get;
        set => Keep(ref field, value);
    }

    /// <summary>The found words in their order, with a separator before the first and after each.</summary>
    public string WordsCompleted
    {
        get;
        set => Keep(ref field, value);
    } = "|";

    public bool HasFoundWords => WordsCompleted != "|";

    public int ShufflesUsed
    {
        get;
        set => Keep(ref field, value);
    }

    public bool FreeHintsUsed
    {
        get;
        set => Keep(ref field, value);
    }

    public virtual int HintsUsedPicker
    {
        get;
        set
        {
            ChallengeLevel?.PickerHintsUsed += value - field;
            Keep(ref field, value);
        }
    }

    public int HintsUsedMega
    {
        get;
        set => Keep(ref field, value);
    }

    /// <summary>How many free hints of the trial were used.</summary>
    public virtual int TrialHintsUsed
    {
        get;
        set => Keep(ref field, value);
    }

    /// <summary>How many of the free hints for a stuck player were used.</summary>
    public int StruggleHintsUsed
    {
        get;
        set => Keep(ref field, value);
    }

    public bool StruggleHintProvided
    {
        get;
        set => Keep(ref field, value);
    }

    // Tokens are stored under keys of their own, because they are spent before the hint is given.

    public int HintTokensUsed
    {
        get => ChallengeLevel?.HintTokensUsed ?? Stage.Settings.GetInt(HintTokens);
        set => KeepTokens(HintTokens, value, level => level.HintTokensUsed = value);
    }

    public int PickerTokensUsed
    {
        get => ChallengeLevel?.PickerTokensUsed ?? Stage.Settings.GetInt(PickerTokens);
        set => KeepTokens(PickerTokens, value, level => level.PickerTokensUsed = value);
    }

    public int MegaTokensUsed
    {
        get => ChallengeLevel?.MegaTokensUsed ?? Stage.Settings.GetInt(MegaTokens);
        set => KeepTokens(MegaTokens, value, level => level.MegaTokensUsed = value);
    }

    /// <summary>How many of the board's words are rarer than the player's level would ask for.</summary>
    public int ExtraRequiredWordsUsed { get; set; }

    /// <summary>Whether those rarer words are there because of a recent purchase.</summary>
    public bool ExtraRequiredWordsPostPurchase => LevelContext.Current.ExtraRequiredWordsPostPurchase;

    static DailyChallengeGameLevel? ChallengeLevel =>
        IsPlayingDailyChallenge ? TZDailyChallengeManager.Instance?.CurrentLevel : null;

    /// <summary>
    /// The levels of the current chapter that ask for rarer words, counted from 1. They are drawn once a chapter. There
    /// are more of them after more chapters without hints.
    /// </summary>
    public virtual IReadOnlyList<int> GetExtraWordLevels()
    {
        var econ = App.GetGameEcon();
        if (Prefs.CurrentChapter < econ.ExtraReqBeginningChapter)
            return [];
        if (Json.Read<int[]>(CPlayerPrefs.GetString(ExtraWordLevelsKey)) is { Length: > 0 } known)
            return known;

        var levels = Enumerable.Range(1, KLVChapterManager.GetNumLevelsInCurrentChapter()).ToArray();
        Stage.Current.Dice.Shuffle(levels);
        int[] drawn = [.. levels.Take(ExtraWordLevelsPerChapter).Order()];
        CPlayerPrefs.SetString(ExtraWordLevelsKey, Json.Write(drawn));
        return drawn;
    }

    /// <summary>
    /// How many levels of a chapter ask for rarer words. Each chapter that was played without hints adds some.
    /// </summary>
    public static int ExtraWordLevelsPerChapter
    {
        get
        {
            var econ = App.GetGameEcon();
            var chapters = App.Player.Properties.ChaptersPlayedWithoutHints;
            return Math.Min(
                econ.ExtraReqDefaultLevelsPerChapter + chapters * econ.ExtraReqIncrement,
                econ.ExtraReqMaxLevelsPerChapter);
        }
    }

    /// <summary>
    /// Starts a new count after the player took the reward for extra words. The next reward needs more of them.
    /// </summary>
    public static void UpdateExtraWordProgress()
    {
        var econ = App.GetGameEcon();
        Prefs.ExtraProgress -= Prefs.ExtraTarget;
        Prefs.ExtraTarget = Math.Min(econ.ExtraWordsMaxReq, Prefs.ExtraTarget + econ.ExtraWordsIncrement);
        ExtraWord.Instance?.OnClaimed();
    }

    public void SaveLevelTrackingProgress()
    {
        if (IsPlayingDailyChallenge || IsOfDailyChallenge)
            return;

        PlayerPrefsExtension.SetStringArray(Tracking,
        [
            $"{HintsUsed}", $"{ExtraWordsFound}", WordsCompleted, $"{ShufflesUsed}", $"{FreeHintsUsed}",
            $"{HintsUsedPicker}", $"{HintsUsedMega}", $"{TrialHintsUsed}", $"{StruggleHintsUsed}",
            $"{StruggleHintProvided}",
        ]);
    }

    /// <summary>Reads the counts that were stored when the player left the level.</summary>
    public void GetLevelTrackingProgress()
    {
        if (IsPlayingDailyChallenge)
            return;

        // The oldest versions of the game stored only the first four.
        var saved = PlayerPrefsExtension.GetStringArray(Tracking);
        if (saved.Length < 4)
            return;

        HintsUsed = Number(0);
        ExtraWordsFound = Number(1);
        WordsCompleted = saved[2];
        ShufflesUsed = Number(3);
        FreeHintsUsed = Truth(4);
        HintsUsedPicker = Number(5);
        HintsUsedMega = Number(6);
        TrialHintsUsed = Number(7);
        StruggleHintsUsed = Number(8);
        StruggleHintProvided = Truth(9);

        int Number(int place) => int.TryParse(saved.ElementAtOrDefault(place), out var number) ? number : 0;
        bool Truth(int place) => bool.TryParse(saved.ElementAtOrDefault(place), out var truth) && truth;
    }

    public void ClearLevelTrackingProgress()
    {
        if (IsPlayingDailyChallenge)
            return;

        foreach (var key in new[] { Tracking, HintTokens, PickerTokens, MegaTokens })
            Stage.Settings.DeleteKey(key);
    }

    /// <param name="count">Stores the number in the daily challenge's level while one is played.</param>
    static void KeepTokens(string key, int tokens, Action<DailyChallengeGameLevel> count)
    {
        if (ChallengeLevel is { } level)
            count(level);
        else
            Stage.Settings.SetInt(key, tokens);
    }

    void Keep<T>(ref T field, T value)
    {
        field = value;
        SaveLevelTrackingProgress();
    }
}
