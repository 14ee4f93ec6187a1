namespace Glyphora.Client.Features.ChallengeWords;

/// <summary>Decides which levels have a challenge word, which line it is, and what it pays.</summary>
public sealed class TZChallengeWordsManager : MonoSingleton<TZChallengeWordsManager>, IBoardGuest
{
    const string FtuxKey = "Has_Show_Challenge_FTUX_Key";
    const int MINIMUM_WORD_LENGTH = 4;

    /// <summary>Whether the tuning includes challenge words. The player may still be below their level.</summary>
    public static bool IsFeatureEnabled => Instance is { UnlockLevel: not -1 };

    public static bool IsFeatureUnlocked =>
        Instance is { } words && GameEcon.IsEnabledAndLevelMet(Level, words.UnlockLevel);

    public static bool HasShowChallengeFTUX => Stage.Settings.GetInt(FtuxKey) != 0;

    public int UnlockLevel { get; private set; } = -1;

    /// <summary>
    /// The number of levels from one challenge word to the next. At 0, only the first level of the feature has one.
    /// </summary>
    public int LevelCooldown { get; private set; } = 3;

    /// <summary>The possible rewards, which are paid in turn.</summary>
    public IReadOnlyList<int> CoinReward { get; private set; } = [10, 15];

    /// <summary>
    /// The level of the current challenge word, and the index of its line. The index is -1 once the word is found.
    /// </summary>
    public (int Level, int WordIndex) Progress
    {
        get
        {
            var stored = new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(ProgressKey)));
            return (stored.GetInt("Words_Level_Key"), stored.GetInt("Word_Index_Key", -1));
        }
        private set
        {
            Stage.Settings.SetString(ProgressKey, Json.Write(new Dictionary<string, int>
            {
                ["Words_Level_Key"] = value.Level, ["Word_Index_Key"] = value.WordIndex,
            }));
        }
    }

    public bool IsChallengeLevel => LevelsSinceChallenge == 0;

    public int NextChallengeLevel => LevelCooldown + Level - LevelsSinceChallenge;

    /// <summary>Whether a word waits in this level. It stays if the feature's level is raised meanwhile.</summary>
    public bool IsPlaying => IsFeatureEnabled && IsOrdinaryLevel && Progress is (var level, >= 0) && level == Level;

    /// <summary>The line of the challenge word; null if this level has none or the word is found.</summary>
    public LineWord? Word => IsPlaying ? WordRegion.Instance?.Lines.ElementAtOrDefault(Progress.WordIndex) : null;

    IEnumerable<int> IBoardGuest.OccupiedLines => IsPlaying ? [Progress.WordIndex] : [];

    static int Level => App.Player.Level;

    static string ProgressKey => $"ChallengeWordsProgress{App.Game}";

    static bool IsOrdinaryLevel => PlayingLevel.CurrentGameplayMode == GameplayMode.NormalProgression;

    int LevelsSinceChallenge => LevelCooldown == 0 ? Level - UnlockLevel : (Level - UnlockLevel) % LevelCooldown;

    public static void FinishFTUX() => Stage.Settings.SetInt(FtuxKey, 1);

    public int GetCoinReward(int level) =>
        CoinReward[LevelCooldown == 0 ? 0 : Math.Max(level - UnlockLevel, 0) / LevelCooldown % CoinReward.Count];

    /// <summary>
    /// Chooses the line of the challenge word at the beginning of a level. A word that was found doesn't come again
    /// when the level is opened anew.
    /// </summary>
    public void OnLevelLoaded(WordRegion board, GameLevel level)
    {
        if (!IsOrdinaryLevel)
            return;

        var hardest = level.ChallengeWord.ToUpperInvariant();
        if (IsFeatureUnlocked && Progress.Level != Level && IsChallengeLevel)
            Progress = (Level, board.Lines.ToList().FindLastIndex(line => line.Answer == hardest));
        if (Word is { IsShown: false } word)
            level.ChallengeWord = word.Answer;
        else if (IsPlaying)
            Progress = (Level, -1);
    }

    /// <summary>Pays the reward and marks the word as found, in one save.</summary>
    /// <returns>The coins that were paid.</returns>
    public int CompleteChallenge()
    {
        var reward = GetCoinReward(Level);
        CurrencyController.CreditBeforeShow(reward, "Challenge Word Reward");
        Progress = (Level, -1);
        return reward;
    }

    public void AppendLevelData(Dictionary<string, object?> report) =>
        report["Challenge Word"] = IsFeatureUnlocked && IsChallengeLevel;

    public void OnSettings(JsonDictionary settings)
    {
        UnlockLevel = settings.Setting("ul", UnlockLevel);
        LevelCooldown = settings.Setting("cd", LevelCooldown) is >= 0 and var levels ? levels : 1;
        if (settings.Prizes("rew").OfType<int>().ToList() is { Count: > 0 } rewards)
            CoinReward = rewards;
    }

    // For testers.

    public void Hack_OnLevelChanged() => Progress = (0, -1);

    public string HackGetWordPopularityPrettyPrint()
    {
        if (WordRegion.Instance is not { NumWords: > 0 } board || !IsFeatureUnlocked)
            return IsFeatureUnlocked ? "Level Not Loaded" : "Feature Locked";
        if (Word is not { } word)
            return "N.A.";

        var popularity = KLVDataParser.Instance.GetPopularityIndexForWord;
        var answers = board.Lines.Select(line => line.Answer).ToList();
        var hardest = answers.Where(answer => answer.Length >= MINIMUM_WORD_LENGTH).MinBy(popularity);
        return string.Concat(answers.Select(answer => answer == hardest
            ? $"<color=#ffef00>{answer}: {popularity(answer)}</color>\n"
            : $"{answer}: {popularity(answer)}\n")) + $"\nChallenge Word: {word.Answer}";
    }

    protected override void InitMonoSingleton()
    {
        GameFlow.Current.Guests.Insert(0, this);
        GameFlow.Current.OnLevelCounted.Add(OnLevelComplete);
    }

    protected override void OnStart() =>
        SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.challenge_words, OnSettings);

    protected override void OnDestroy() => GameFlow.Current.Guests.Remove(this);

    void OnLevelComplete(GameLevel level)
    {
        if (IsOrdinaryLevel && Progress.Level != 0)
            Progress = (0, -1);
    }
}
