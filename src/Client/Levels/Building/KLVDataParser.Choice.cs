namespace Glyphora.Client;

// This part chooses the word around which a level is built.
public sealed partial class KLVDataParser
{
    // A board with fewer words is over too soon.
    const int SmallestDynamicBoard = 6;
    const int SmallestChallengingBoard = 5;

    const int MaxTries = 100;
    const int LevelsPerChapter = 20;
    const int BuiltInChapters = 103;

    readonly HashSet<string> usedWordThisSession = [];
    readonly Dictionary<(string Word, int Shortest), int> commonWordsIn = [];

    /// <summary>The next level word, if the debug menu of a test device has set one.</summary>
    public string QAhackedWord { get; set; } = "";

    /// <summary>
    /// Builds a level around a word of the wanted length that wasn't played yet. When no such word gives a board that
    /// is large enough, words that were played are used again; if that fails too, the largest board found is taken.
    /// Returns null when there are no words of that length.
    /// </summary>
    public GameLevel? BuildDynamicLevel(DynamicLevelBuildParams param)
    {
        var wanted = CompanyDevices.Instance.CompanyDevice && QAhackedWord.Length is >= 5 and <= 9
            ? QAhackedWord.ToUpperInvariant()
            : null;
        if (wanted != null)
            Memory.Forget([wanted]);

        var bestWord = "";
        var mostAnswers = -1;
        foreach (var pool in LevelWordPools(wanted?.Length ?? param.LevelWordLength))
        {
            if (wanted != null && pool.Contains(wanted))
                return Build(wanted);

            foreach (var word in Drawn(pool))
            {
                var answers = CountAnswers(word, param);
                if (answers >= SmallestDynamicBoard && Build(word) is { } level &&
                    WordText.Count(level.Answers) >= SmallestDynamicBoard)
                    return level;
                if (answers > mostAnswers)
                {
                    bestWord = word;
                    mostAnswers = answers;
                }
            }
        }

        return bestWord.Length > 0 ? Build(bestWord) : null;

        GameLevel? Build(string word) => BuildLevelBasedOnWord(new BuildLevelBasedOnWordParams
        {
            LevelWord = word,
            RunWordRemoval = true,
            AmountRequired = param.AmountRequired,
            CommonMinRequiredWordLength = param.CommonMinRequiredWordLength,
            UncommonMinRequiredWordLength = param.UncommonMinRequiredWordLength,
            RareMinRequiredWordLength = param.RareMinRequiredWordLength,
            CalculateAvailableExtraRequired = param.CalculateAvailableExtraRequired,
        });
    }

    /// <summary>Builds a dynamic level for the daily challenge.</summary>
    public GameLevel? GetDynamicDailyChallengeLevel(DynamicLevelBuildParams param) => BuildDynamicLevel(param);

    /// <summary>
    /// Builds a level around a word of that length that wasn't used since the game started; null when that fails.
    /// </summary>
    public GameLevel? BuildLevelOfWordLength(int desiredLength)
    {
        if (LevelWords[desiredLength] is not { Count: > 1 } candidates)
            return null;

        for (var tries = 0; tries < MaxTries; tries++)
        {
            var word = candidates[Stage.Current.Dice.Next(1, candidates.Count)]; // the first of a list is never drawn
            if (usedWordThisSession.Contains(word))
                continue;

            var level = BuildLevelBasedOnWord(new BuildLevelBasedOnWordParams
            {
                LevelWord = word,
                RunWordRemoval = true,
                AmountRequired = 18,
                IncludeUncommonAsRequiredWords = true,
                IgnoreRetries = true,
            });
            if (level == null)
                continue;

            usedWordThisSession.Add(word);
            return level;
        }

        return null;
    }

    /// <summary>
    /// Builds a level for the challenging mode: around any common or uncommon word, and with uncommon words on the
    /// board. Small boards are rejected until <paramref name="retries"/> passes 9.
    /// </summary>
    public GameLevel? BuildChallengingLevelForNormalProgression(int retries)
    {
        for (var tries = 0; tries < MaxTries; tries++)
        {
            var length = Stage.Current.Dice.Next(3, 8);
            string[] candidates = [.. CommonWords.WithLength(length), .. UncommonWords.WithLength(length)];
            if (candidates.Length == 0)
                continue;

            var level = BuildLevelBasedOnWord(new BuildLevelBasedOnWordParams
            {
                LevelWord = candidates[Stage.Current.Dice.Next(candidates.Length)],
                RunWordRemoval = true,
                IncludeUncommonAsRequiredWords = true,
                IsChallengingLevel = true,
                RequiredExtraWords = 1,
                IgnoreRetries = true, // an ordinary level would take its place, and pay no bonus
            });
            if (level != null && (level.ActualWordCount >= SmallestChallengingBoard || retries++ > 9))
                return level;
        }

        return null;
    }

    /// <summary>
    /// Builds a level whose word contains all letters of the given one: the first with enough answers, or else the one
    /// with the most. The level word has the desired length or up to <paramref name="lengthFlexibility"/> letters more.
    /// </summary>
    public GameLevel? BuildLevelContainingWordOfLength(
        string word, int desiredLength, int desiredAnswers, bool runWordRemoval, int lengthFlexibility)
    {
        GameLevel? best = null;
        for (var length = desiredLength; length <= desiredLength + lengthFlexibility; length++)
        {
            foreach (var levelWord in FindLargerWordContainingWord(word, length))
            {
                var level = BuildLevelBasedOnWord(new BuildLevelBasedOnWordParams
                {
                    LevelWord = levelWord,
                    KeptWord = word,
                    RunWordRemoval = runWordRemoval,
                    AmountRequired = desiredAnswers,
                    IgnoreRetries = true, // another word wouldn't contain the wanted one
                });
                if (level != null && (best is null || level.ActualWordCount > best.ActualWordCount))
                    best = level;
                if (best?.ActualWordCount >= desiredAnswers)
                    return best;
            }
        }

        return best;
    }

    /// <summary>The words of that length whose letters can spell the small one.</summary>
    public IEnumerable<string> FindLargerWordContainingWord(string smallWord, int desiredLevelLength)
    {
        if (smallWord.Length >= desiredLevelLength || LevelWords[desiredLevelLength] is not { } levelWords)
            return [];

        IEnumerable<string> candidates = levelWords;
        if (Context.Product != GameNames.Ushermoor)
        {
            candidates = candidates
                .Concat(UncommonWords.WithLength(desiredLevelLength))
                .Concat(RareWords.WithLength(desiredLevelLength));
        }

        return candidates.Where(word => LetterBag.CanSpell(word, smallWord));
    }

    /// <summary>
    /// The chapter and position of an English level beyond the prepared ones. For any other level, an empty place.
    /// </summary>
    public LevelDefinition TranslateLevel(int playerLevel)
    {
        if (playerLevel < 1)
            playerLevel = Context.PlayerLevel;
        if (Context.Language != "en" || playerLevel <= MaxPredefinedLevels)
            return new LevelDefinition();

        var beyond = playerLevel - MaxPredefinedLevels - 1;
        return new LevelDefinition(BuiltInChapters + beyond / LevelsPerChapter + 1, playerLevel,
            beyond % LevelsPerChapter + 1);
    }

    /// <summary>
    /// The groups of words among which a level word is searched, one after the other. The last one allows words that
    /// were played.
    /// </summary>
    IEnumerable<List<string>> LevelWordPools(int length)
    {
        yield return Unplayed(LevelWords);
        if (Context.Product == GameNames.Ushermoor)
        {
            Replay(LevelWords);
            yield return Unplayed(LevelWords);
        }

        yield return Unplayed(UncommonWords);
        Replay(CommonWords);
        Replay(UncommonWords);
        yield return Unplayed(CommonWords);

        List<string> Unplayed(WordClass from) =>
            [.. from.WithLength(length).Where(word => !Memory.HasPlayed(word))];

        void Replay(WordClass words) => Memory.Forget(words.WithLength(length));
    }

    /// <summary>The words of a pool in random order, drawn one by one.</summary>
    static IEnumerable<string> Drawn(List<string> pool)
    {
        for (var left = pool.Count; left > 0; left--)
        {
            var drawn = Stage.Current.Dice.Next(left);
            yield return pool[drawn];
            pool[drawn] = pool[left - 1];
        }
    }

    /// <summary>
    /// How many answers a level around the word would have after too many were removed. The result of the search is
    /// remembered.
    /// </summary>
    int CountAnswers(string word, LevelBuildParams param)
    {
        var shortest = CommonStart(word, param);
        if (!commonWordsIn.TryGetValue((word, shortest), out var count))
        {
            for (var length = shortest; length <= word.Length; length++)
                count += CommonWords[length]?.FindSpellable(word).Count() ?? 0;
            commonWordsIn[(word, shortest)] = count;
        }

        return count - GameLevel.CountRemovals(count, MaxAnswers(param), Context.Econ.RemWordRemovalPercentage);
    }
}
