namespace Glyphora.Client;

// This part is what the debug menu does with a level.
public partial class WordRegion
{
    sealed class Tricks
    {
        public bool TapToReveal;
    }

    /// <summary>Whether a tap on an empty cell reveals its letter. This works on test devices only.</summary>
    public static bool HackTapToReveal
    {
        get => Stage.One<Tricks>().TapToReveal && CompanyDevices.Instance.CompanyDevice;
        set => Stage.One<Tricks>().TapToReveal = value;
    }

    /// <summary>Submits a word that is still to be found: first the extra words, then those of the board.</summary>
    public virtual void Hack_GrantWord()
    {
        var found = ExtraWord.Instance?.ExtraWordsFound ?? [];
        if ((extraWords.Except(found).FirstOrDefault() ?? GetFirstIncompleteWord()) is not { } word)
            return;

        Log.Warning($"Hack_GrantExtraWord():: {word} is being checked...");
        CheckAnswer(word);
    }

    /// <summary>Tells all features that the player has found every word.</summary>
    /// <param name="notifyLevelCompleteImmediately">
    /// Whether to skip the celebration. Otherwise the level ends as it does for players.
    /// </param>
    public virtual void Hack_CompleteLevel(bool notifyLevelCompleteImmediately = true)
    {
        foreach (var word in sortedAnswers)
            OnValidWordSubmitted.Raise(new(word, IsExtra: false));

        if (notifyLevelCompleteImmediately)
        {
            Count();
            Level?.OnBeforeComplete();
            OnBeforeLevelComplete.Raise(GameLevel!);
        }
        else
            levelCompletion ??= Run(CompleteLevel());
    }

    /// <summary>Why the level asks for rare words, or doesn't.</summary>
    public static string Debug_GetExtraRequiredWordsInfo()
    {
        var econ = App.GetGameEcon();
        var player = App.Player.Properties;
        var source = KLVDataParser.Instance;
        return $"""
            Economy:
            chapter {Prefs.CurrentChapter}, from chapter {econ.ExtraReqBeginningChapter} on
            levels in a chapter: {econ.ExtraReqDefaultLevelsPerChapter}, at most {econ.ExtraReqMaxLevelsPerChapter}
            more for each chapter without hints: {econ.ExtraReqIncrement}
            words in a level: {econ.ExtraReqQuantityPerLevel}
            hints allowed in a chapter: {MainController.GetHintsPerChapterThreshold}

            Player Properties:
            chapters without hints: {player.ChaptersPlayedWithoutHints}
            hints in this chapter: {player.HintsUsedOnCurrentChapter}
            levels since the last purchase: {player.LevelsPlayedPostPurchase}

            Logic:
            {source.DebugLastReqResult}
            {source.DebugLastReqDetermination}

            Extra Required Word(s):
            {string.Join(", ", Instance?.ExtraRequiredList ?? [])}
            """;
    }
}
