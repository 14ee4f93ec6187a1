using Glyphora.Client.Features.Goals;

namespace Glyphora.Client;

/// <summary>What the game remembers about extra words and hints, both for each level and in total.</summary>
public static class Prefs
{
    public static int CurrentWorld => 0;

    public static int CurrentChapter => KLVChapterManager.GetCurrentChapter();

    /// <summary>The level's place in its chapter.</summary>
    public static int CurrentLevel => KLVChapterManager.GetCurrentLevelWithinChapter();

    /// <summary>The extra words found since the last reward for them.</summary>
    public static int ExtraProgress
    {
        get => CPlayerPrefs.GetInt("extra_progress");
        set => CPlayerPrefs.SetInt("extra_progress", value);
    }

    /// <summary>How many extra words bring the next reward.</summary>
    public static int ExtraTarget
    {
        get => CPlayerPrefs.GetInt("extra_target");
        set => CPlayerPrefs.SetInt("extra_target", value);
    }

    /// <summary>The number of all extra words that the player has ever found.</summary>
    public static int TotalExtraAdded
    {
        get => CPlayerPrefs.GetInt("total_extra_added");
        set => CPlayerPrefs.SetInt("total_extra_added", value);
    }

    public static bool SeenMegaHintFTUX
    {
        get => CPlayerPrefs.GetBool("seen_mega_hint_ftux");
        set => CPlayerPrefs.SetBool("seen_mega_hint_ftux", value);
    }

    public static bool HasUsedHint => Counters.LifetimeHints > 0 || Counters.LifetimeFreeHints > 0;

    public static bool HasUsedHintPicker => Counters.LifetimeHintPickers > 0;

    public static bool HasUsedHintMega => Counters.LifetimeMegaHints > 0;

    /// <summary>The key under which the current level's words are stored. It may differ in another language.</summary>
    public static string CurrentLevelKey => $"{CurrentWorld}_{CurrentChapter}_{CurrentLevel}";

    static PlayerProperties Counters => App.Player.Properties;

    /// <summary>The extra words found in a level.</summary>
    /// <param name="place">
    /// The level's <see cref="CurrentLevelKey"/>, or the name of a mode with one level at a time.
    /// </param>
    public static IReadOnlyList<string> GetExtraWords(string place) =>
        CryptoPlayerPrefsX.GetStringArray($"extra_words_{place}");

    public static void SetExtraWords(string place, IEnumerable<string> words) =>
        CryptoPlayerPrefsX.SetStringArray($"extra_words_{place}", words);

    public static void ForgetExtraWords(string place) => Stage.Settings.DeleteKey($"extra_words_{place}");

    /// <summary>How many hints the current level has had.</summary>
    public static int GetNumHint() => Stage.Settings.GetInt($"numhint_used_{CurrentLevelKey}");

    public static void AddToNumHint()
    {
        if (HintFeatureManager.Instance?.FreeHintOnLastCheck != true)
            TZChallengeController.Instance?.OnAnyHintUsed();
        Stage.Settings.SetInt($"numhint_used_{CurrentLevelKey}", GetNumHint() + 1);
    }

    /// <summary>Counts a regular hint for all time.</summary>
    public static void UsedHint(bool isFree)
    {
        if (isFree)
            Counters.LifetimeFreeHints++;
        else
            Counters.LifetimeHints++;
    }
}
