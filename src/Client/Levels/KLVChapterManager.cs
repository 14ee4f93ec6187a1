namespace Glyphora.Client;

/// <summary>
/// Chooses the next level: one of the player's level curve, one of the level-skip curve for quick players or, after the
/// end of the curve, a new one. It also remembers which words were played.
/// </summary>
public sealed class KLVChapterManager
{
    const string LevelSkipCurve = "E";
    const int FirstSkippingLevel = 6;
    const int LevelSkipLevelLimit = 300;
    const int LastChapterWithFullBoards = 10;

    readonly LevelSkipping skipping = new();

    public static KLVChapterManager Instance => Stage.One<KLVChapterManager>();

    /// <summary>How the last level was chosen, for the debug menu.</summary>
    public string DebugFetchFromLevelSkipStatus { get; private set; } = "";

    public bool LevelCompletedInLessThanAverage => skipping.LevelCompletedInLessThanAverage;
    public IReadOnlyList<SkippedLevel> LevelsToSkip => skipping.SkippedLevels;
    public IReadOnlyDictionary<string, object?> CurrentLevelSkipStatus => skipping.Status;

    /// <summary>The number of prepared levels on the player's curve.</summary>
    public int MaxPredefinedLevels => Levels.CurrentLevelCurveGameLevels?.Count ?? 0;

    public static bool ChapterComplete => ChapterBookLogic.ShowChapterComplete();

    static LevelContext Context => LevelContext.Current;
    static KLVDataParser Levels => KLVDataParser.Instance;
    static LevelMemory Memory => Stage.One<LevelMemory>();
    static IReadOnlyList<GameLevel> SkipCurve => Levels.GetFeatureLevelCurve(LevelSkipCurve);

    /// <summary>
    /// Whether prepared levels get new answers from the word lists. This is so in English, except for the tutorial's
    /// levels.
    /// </summary>
    static bool MakesBoardsAnew =>
        Context.Language == "en" && Context.PlayerLevel > App.GetBehavior().MetaGameBehavior.FTUXLevel;

    // Whether the player is on the second or third curve, which have no words of two letters.
    static bool IsOnLaterCurve => LevelCurveHelper.GetLCS() is LevelCurveSwitch.v2 or LevelCurveSwitch.v3;

    public bool FinishedContent(int level) => MaxPredefinedLevels < level;

    // Where the player stands
    public static int GetCurrentChapter() => ChapterBookLogic.GetCurrentCumulativeChapter();
    public static int GetChapter(int level) => ChapterBookLogic.GetCurrentCumulativeChapter(level);
    public static int GetChapterWithinBook(int level) => ChapterBookLogic.GetCurrentChapter(level);
    public static int GetNumLevelsInCurrentChapter() => ChapterBookLogic.GetLevelsPerChapter();
    public static int GetCurrentLevelWithinChapter() => ChapterBookLogic.GetLevelWithinChapter();
    public static int GetCurrentChapterFirstLevel() => ChapterBookLogic.GetFirstLevelOfChapter();
    public static int GetCurrentChapterLastLevel() => ChapterBookLogic.GetLastLevelOfChapter();

    /// <summary>The prepared level at a position of the curve. Reading it doesn't count as playing it.</summary>
    public GameLevel? GetGameLevel(int position) =>
        position >= 0 && position < MaxPredefinedLevels ? Levels.CurrentLevelCurveGameLevels![position] : null;

    /// <summary>
    /// A new level for a player level, which then counts as played. Below 0 means the player's own level. With
    /// <paramref name="checkLevelSkip"/>, a quick player skips a level.
    /// </summary>
    public GameLevel GetGameLevelForPlayerLevelFromChapter(int playerLevel, bool checkLevelSkip)
    {
        if (!LevelCurveHelper.IsDifficultySettingEnabled())
            DifficultySettingManager.Instance.ReturnToNormal();

        var number = playerLevel < 0 ? Context.PlayerLevel : playerLevel;
        var prepared = TakeFromCurve(number, checkLevelSkip);
        var level = prepared ?? MakeDynamicLevel(number);
        if (prepared != null && MakesBoardsAnew && LevelCurveHelper.IsWithinCuratedLevels(number))
            Curate(level); // the level stays as it was made by hand
        else
        {
            if (prepared != null)
                level = Refresh(level);
            level = MakeChallenge(level) ?? MakeChallenging() ?? level;
            level = Context.CheckEventForGameLevel(level) ?? level;
        }

        CountAsPlayed(level);
        return level;
    }

    /// <summary>Called when the board shows a level: starts to measure the time.</summary>
    public void TrackLevelSkipLevelStart() => skipping.StartLevel();

    /// <summary>
    /// Called when the level is solved. Players need <paramref name="avgCompletionTime"/> seconds on average.
    /// </summary>
    public void TrackLevelSkipLevelComplete(float avgCompletionTime) => skipping.CompleteLevel(avgCompletionTime);

    /// <summary>Called when a normal level is complete and the player has reached the next one.</summary>
    public void LevelWasCompleted()
    {
        if (Context.PlayerLevel >= MaxPredefinedLevels)
        {
            Stage.Current.Dice.Shuffle(Memory.ChapterWordLengths);
            Memory.StoreChapterWordLengths();
        }

        Memory.StorePlayedWords();
        if (ChapterBookLogic.ShowBookComplete())
            Context.GrantTargetBook();
    }

    public void HackEraseLevelSkipProgress() => skipping.Erase();

    static GameLevel MakeDynamicLevel(int number)
    {
        var shortestWord = IsOnLaterCurve ? 3 : -1;
        var lengths = Memory.ChapterWordLengths;
        var level = Levels.BuildDynamicLevel(new DynamicLevelBuildParams
        {
            LevelWordLength = lengths[Math.Min(GetCurrentLevelWithinChapter(), lengths.Length) - 1],
            CommonMinRequiredWordLength = shortestWord,
            UncommonMinRequiredWordLength = shortestWord,
            RareMinRequiredWordLength = shortestWord,
        }) ?? throw new InvalidOperationException($"There are no words for a level in \"{Context.Language}\".");

        level.LevelName = number.ToString();
        return level;
    }

    /// <summary>
    /// The prepared level for a player level, or null beyond the end of the curve. What a player has skipped stays left
    /// out, so that no board comes twice.
    /// </summary>
    GameLevel? TakeFromCurve(int number, bool checkLevelSkip)
    {
        if (!IsSkippingAt(number))
            skipping.Leave();
        else
        {
            if (checkLevelSkip && skipping.LevelCompletedInLessThanAverage && skipping.SkipQuickest(SkipCurve, number))
                App.Player.LevelsRemoved++;
            if (skipping.NextLevel(SkipCurve, number) is { } next)
                return next;
        }

        if (Levels.CurrentLevelCurveGameLevels is not { } curve)
            return null;

        var canHaveSkipped = Context.Language == "en" && !IsOnLaterCurve;
        return GetGameLevel(canHaveSkipped ? skipping.PositionOf(number, curve) : number - 1);
    }

    bool IsSkippingAt(int number)
    {
        var isAfterTutorial = number >= FirstSkippingLevel;
        var isBelowLimit = number < LevelSkipLevelLimit;
        var isEnglish = Context.Language == "en";
        var isEnabled = Context.Econ.LevelSkipEnabled;
        var isOnCurve = LevelCurveHelper.IsLevelSkippingEnabled(number);
        var skips = isEnglish && isAfterTutorial && isBelowLimit && isEnabled && isOnCurve;
        var curve = $"LCS setting = {Context.Econ.LevelCurveSwitch} (in-game: {LevelCurveHelper.GetLCS()})";
        DebugFetchFromLevelSkipStatus =
            $"""
            Are we outside of FTUX? {isAfterTutorial}
            Player Level ({number}) is less than {LevelSkipLevelLimit}? {isBelowLimit}
            Is it in English? {isEnglish}
            lws knob enabled for bucket {Context.PlayerBucket}? {isEnabled}
            '{curve}' Level Skip Enabled? {isOnCurve}
            Did we fetch from Level Skip? {skips}

            """;
        return skips;
    }

    static GameLevel Refresh(GameLevel prepared)
    {
        var level = MakesBoardsAnew ? Rebuild(prepared, isCurated: false) : prepared;
        if (level == prepared)
            Levels.StarAnswer(prepared);
        level.LevelName = GetCurrentLevelWithinChapter().ToString();
        return level;
    }

    /// <summary>Builds a new board around the word of a prepared level, from the current word lists.</summary>
    static GameLevel Rebuild(GameLevel prepared, bool isCurated)
    {
        var isThirdCurve = LevelCurveHelper.IsLCS(LevelCurveSwitch.v3);
        var keepsAnswers = isCurated || isThirdCurve || Context.Product == GameNames.Ushermoor;
        var shortestWord = IsOnLaterCurve ? 3 : -1;
        var rebuilt = Levels.BuildLevelBasedOnWord(new BuildLevelBasedOnWordParams
        {
            LevelWord = prepared.Word,
            RunWordRemoval = GetCurrentChapter() > LastChapterWithFullBoards,
            RunWordRemovalOnlyIfMoreThanWordAmt = isThirdCurve ? Context.Econ.RemLevelWordMax : -1,
            CompulsoryRequiredWords =
                keepsAnswers && !string.IsNullOrWhiteSpace(prepared.Answers) ? prepared.Answers : null,
            CalculateAvailableExtraRequired = !isCurated,
            CommonMinRequiredWordLength = shortestWord,
            UncommonMinRequiredWordLength = shortestWord,
            RareMinRequiredWordLength = shortestWord,
        }) ?? prepared;

        rebuilt.AvgCompletionTime = prepared.AvgCompletionTime;
        return rebuilt;
    }

    /// <summary>
    /// Prepares a level that was made by hand. It stays as it is, except that a board with too many words loses some.
    /// If it has no extra words, it gets all others that its letters can spell.
    /// </summary>
    static void Curate(GameLevel prepared)
    {
        var hasExtraWords = !string.IsNullOrWhiteSpace(prepared.ExtraWords);
        var most = Context.Econ.RemLevelWordMax;
        if (LevelCurveHelper.IsLCS(LevelCurveSwitch.v3) && WordText.Count(prepared.Answers) > most)
            prepared.WordRemoval(most, removePercent: 0, rareWords: null);

        var rebuilt = Rebuild(prepared, isCurated: true);
        prepared.ChallengeWord = rebuilt.ChallengeWord;
        if (!hasExtraWords)
        {
            prepared.ExtraWords = WordText.Join(
                WordText.Split(prepared.ExtraWords).Union(WordText.Split(rebuilt.ExtraWords)));
        }
    }

    /// <summary>A challenge level asks for words that other levels of the player don't have yet.</summary>
    /// <param name="usual">The level whose place it takes. Its own word is as long.</param>
    static GameLevel? MakeChallenge(GameLevel usual) =>
        WordLevelGen.CLFIsFeatureActive && WordLevelGen.CLFIsLevelInterval
            ? WordLevelGen.Instance.BuildChallengingLevelForNormalProgression(WordText.Plain(usual.Word).Length)
            : null;

    static GameLevel? MakeChallenging() =>
        DifficultySettingManager.FeatureEnabled && DifficultySettingManager.Instance.IsPlayingChallengingLevels
            ? Levels.BuildChallengingLevelForNormalProgression(retries: 0)
            : null;

    static void CountAsPlayed(GameLevel level)
    {
        var length = WordText.Plain(level.Word).Length;
        Memory.Remember(WordText.Split(level.Answers).Concat(WordText.Split(level.ExtraWords))
            .Select(word => word.TrimStart('*'))
            .Where(word => word.Length == length));
    }
}
