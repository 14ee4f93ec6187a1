namespace Glyphora.Client;

/// <summary>
/// Chooses the level that comes next: one of the player's curve, one of the level-skip curve for quick players, or,
/// beyond the curve, one made on the spot. Keeps count of what was played.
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

    /// <summary>In English, prepared boards follow the word lists, but for those that the tutorial needs.</summary>
    static bool MakesBoardsAnew =>
        Context.Language == "en" && Context.PlayerLevel > App.GetBehavior().MetaGameBehavior.FTUXLevel;

    // The second and third curve leave two-letter words out.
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

    /// <summary>The prepared level at a position of the curve, to look at: it doesn't count as played.</summary>
    public GameLevel? GetGameLevel(int position) =>
        position >= 0 && position < MaxPredefinedLevels ? Levels.CurrentLevelCurveGameLevels![position] : null;

    /// <summary>
    /// A fresh level for a player level (below 0: the player's own), which then counts as played. With
    /// <paramref name="checkLevelSkip"/> a player who was quick skips a level.
    /// </summary>
    public GameLevel GetGameLevelForPlayerLevelFromChapter(int playerLevel, bool checkLevelSkip)
    {
        if (!LevelCurveHelper.IsDifficultySettingEnabled())
            DifficultySettingManager.Instance.ReturnToNormal();

        var number = playerLevel < 0 ? Context.PlayerLevel : playerLevel;
        var isPrepared = number <= MaxPredefinedLevels;
        var level = isPrepared ? TakeFromCurve(number, checkLevelSkip) : MakeDynamicLevel(number);
        if (isPrepared && MakesBoardsAnew && LevelCurveHelper.IsWithinCuratedLevels(number))
            Curate(level); // no other level takes its place
        else
        {
            if (isPrepared)
                level = Refresh(level);
            level = MakeChallenging() ?? level;
            level = Context.CheckEventForGameLevel(level) ?? level;
        }

        CountAsPlayed(level);
        return level;
    }

    /// <summary>The board shows a level: its time starts to run.</summary>
    public void TrackLevelSkipLevelStart() => skipping.StartLevel();

    /// <summary>The level is solved. Players need <paramref name="avgCompletionTime"/> seconds on average.</summary>
    public void TrackLevelSkipLevelComplete(float avgCompletionTime) => skipping.CompleteLevel(avgCompletionTime);

    /// <summary>A level of normal progression is behind the player, who has moved on to the next.</summary>
    public void LevelWasCompleted()
    {
        if (Context.PlayerLevel >= MaxPredefinedLevels)
        {
            Stage.Current.Dice.Shuffle(Memory.ChapterWordLengths);
            Memory.StoreChapterWordLengths();
        }

        Memory.StorePlayedWords();
        App.Player.SaveState();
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

    /// <summary>The prepared level for a player level.</summary>
    GameLevel TakeFromCurve(int number, bool checkLevelSkip)
    {
        if (IsSkippingAt(number))
        {
            if (checkLevelSkip && skipping.LevelCompletedInLessThanAverage && skipping.SkipQuickest(SkipCurve, number))
                App.Player.LevelsRemoved++;
            if (skipping.NextLevel(SkipCurve, number) is { } next)
                return next;
        }
        else if (skipping.Position != null && !IsOnLaterCurve)
        {
            number = skipping.Leave(SkipCurve, MaxPredefinedLevels);
        }

        return GetGameLevel(number - 1)!;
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

    /// <summary>The prepared level's word with a board made from today's word lists.</summary>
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
    /// A level that was made by hand stays as it is, but for a board that is too full. Without extra words of its own
    /// it takes all others that its letters spell.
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

    static GameLevel? MakeChallenging() =>
        DifficultySettingManager.FeatureEnabled && DifficultySettingManager.Instance.IsPlayingChallengingLevels
            ? Levels.BuildChallengingLevelForNormalProgression(retries: 0)
            : null;

    static void CountAsPlayed(GameLevel level)
    {
        var length = WordText.Plain(level.Word).Length;
        Memory.PlayedWords.UnionWith(WordText.Split(level.Answers).Concat(WordText.Split(level.ExtraWords))
            .Select(word => word.TrimStart('*'))
            .Where(word => word.Length == length));
    }
}
