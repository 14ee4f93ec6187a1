using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Client;

// What the level has cost and brought the player so far. Each change is saved, so that a level that was left goes on
// counting where it was.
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

    /// <summary>The words found, in their order, each with a separator behind it.</summary>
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
        set
        {
            Keep(ref field, value);
            App.Player.Properties.Save(writePrefs: true);
        }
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

    /// <summary>Free hints of the trial.</summary>
    public virtual int TrialHintsUsed
    {
        get;
        set => Keep(ref field, value);
    }

    /// <summary>Free hints for a player who didn't get on.</summary>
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

    // Tokens are counted apart: they are spent before the hint is given.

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

    /// <summary>They are there because of a recent purchase.</summary>
    public bool ExtraRequiredWordsPostPurchase => LevelContext.Current.ExtraRequiredWordsPostPurchase;

    static DailyChallengeGameLevel? ChallengeLevel =>
        IsPlayingDailyChallenge ? TZDailyChallengeManager.Instance?.CurrentLevel : null;

    /// <summary>
    /// The levels of the current chapter that ask for rarer words, counted from 1. They are drawn once a chapter: the
    /// more chapters the player has done without hints, the more.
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

    /// <summary>Each chapter that was played without hints adds to them.</summary>
    public static int ExtraWordLevelsPerChapter
    {
        get
        {
            var (econ, chapters) = (App.GetGameEcon(), App.Player.Properties.ChaptersPlayedWithoutHints);
            return Math.Min(
                econ.ExtraReqDefaultLevelsPerChapter + chapters * econ.ExtraReqIncrement,
                econ.ExtraReqMaxLevelsPerChapter);
        }
    }

    /// <summary>The player has taken the reward for extra words. The next one takes more of them.</summary>
    public static void UpdateExtraWordProgress()
    {
        var econ = App.GetGameEcon();
        Prefs.ExtraProgress -= Prefs.ExtraTarget;
        Prefs.ExtraTarget = Math.Min(econ.ExtraWordsMaxReq, Prefs.ExtraTarget + econ.ExtraWordsIncrement);
        ExtraWord.Instance?.OnClaimed();
    }

    public void SaveLevelTrackingProgress()
    {
        ChallengeLevel?.Save();
        if (IsPlayingDailyChallenge || IsOfDailyChallenge)
            return;

        PlayerPrefsExtension.SetStringArray(Tracking,
        [
            $"{HintsUsed}", $"{ExtraWordsFound}", WordsCompleted, $"{ShufflesUsed}", $"{FreeHintsUsed}",
            $"{HintsUsedPicker}", $"{HintsUsedMega}", $"{TrialHintsUsed}", $"{StruggleHintsUsed}",
            $"{StruggleHintProvided}",
        ]);
    }

    /// <summary>Goes on counting where the player left the level.</summary>
    public void GetLevelTrackingProgress()
    {
        if (IsPlayingDailyChallenge)
            return;

        // The oldest versions of the game knew the first four only.
        var saved = PlayerPrefsExtension.GetStringArray(Tracking);
        if (saved.Length < 4)
            return;

        (HintsUsed, ExtraWordsFound, WordsCompleted, ShufflesUsed) = (Number(0), Number(1), saved[2], Number(3));
        (FreeHintsUsed, HintsUsedPicker, HintsUsedMega) = (Truth(4), Number(5), Number(6));
        (TrialHintsUsed, StruggleHintsUsed, StruggleHintProvided) = (Number(7), Number(8), Truth(9));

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

    /// <param name="count">Lets the daily challenge's level count them instead.</param>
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
