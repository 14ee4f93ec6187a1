namespace Glyphora.Client;

// This part saves a level and restores it: which letters are revealed, and which rare words it asks for.
public partial class WordRegion
{
    /// <summary>The stored text for a level that asks for no rare words.</summary>
    const string None = "n/a";

    /// <summary>The key under which an earlier version of the game stored the revealed letters.</summary>
    static string AncientProgressKey => IsPlayingDailyChallenge ? "lvl_prog_daily_challenge3"
        : PackId is { } pack ? $"catpak_lvlprog_{pack}"
        : "level_progress2";

    static string ExtraRequiredWordsKey => IsPlayingDailyChallenge ? "xtra_req_words_daily_challenge1"
        : PackId is { } pack ? $"catpak_lvlprog_ew_{pack}"
        : App.GetBehavior().GameplayBehavior.GetExtraRequiredWordsPrefKey_NormalGameplay;

    /// <summary>The category pack that is played, or null.</summary>
    static string? PackId => LevelContext.Current.PackInPlay is { } packs
        ? packs.CurrentPackId?.ToString() ?? "XX"
        : null;

    public virtual void SaveLevelProgress()
    {
        // Words may have changed places. They are saved where they stand when the level is loaded again.
        var found = Lines.ToDictionary(line => line.Answer, line => line.Progress);
        GameLevel!.LevelProgress = [GameLevel.Answers, .. sortedAnswers.Select(answer => found[answer])];
        PlayingLevel.Save();
        CryptoPlayerPrefsX.SetStringArray(
            ExtraRequiredWordsKey, ExtraRequiredList.Count == 0 ? [None] : ExtraRequiredList);
    }

    public void ClearLevelProgress() => CPlayerPrefs.DeleteKey(ExtraRequiredWordsKey);

    void Restore(GameLevel level)
    {
        var progress = level.GetLevelProgress();
        var isResumed = progress.Count == NumWords;
        if (!isResumed)
        {
            progress = TakeAncientProgress(level);
            isResumed = progress.Count == NumWords;
        }

        for (var i = 0; isResumed && i < NumWords; i++)
            Lines[i].SetProgress(progress[i]);

        // The level object loses the rare words when the game ends, so they are stored separately.
        var asked = WordText.Split(level.ExtraRequiredWords.ToUpperInvariant());
        if (asked.Length == 0 && isResumed)
            asked = CryptoPlayerPrefsX.GetStringArray(ExtraRequiredWordsKey);
        ExtraRequiredList = [.. asked.Where(word => !word.Equals(None, StringComparison.OrdinalIgnoreCase))];
        Level?.ExtraRequiredWordsUsed = ExtraRequiredList.Count;
    }

    /// <summary>Reads and deletes what an earlier version of the game has saved of this level.</summary>
    List<string> TakeAncientProgress(GameLevel level)
    {
        var stored = CryptoPlayerPrefsX.GetStringArray(AncientProgressKey);
        if (stored.Length != NumWords + 1 || stored[0].Replace("*", "") != level.Answers.Replace("*", ""))
            return [];

        CPlayerPrefs.DeleteKey(AncientProgressKey);
        return [.. stored.Skip(1)];
    }
}
