using System.Text;

namespace Glyphora.Client;

/// <summary>
/// Makes levels from five word lists of rising difficulty, for the daily challenge and the category packs. The lists
/// unlock as the player's level rises: words of unlocked lists are answers, those of the others are extras.
/// </summary>
public sealed class WordLevelGen
{
    public const int NEVER_UNLOCK = 10_000_000;

    internal const int MinWordLength = 3, MaxWordLength = 7;

    const int MaxFailures = 50;

    static readonly string[] ListNames = ["RWDBase", "RWDExp1", "RWDExp2", "RWDExp3", "RWDExp4"];

    /// <summary>The player level from which the words of each list are answers.</summary>
    readonly int[] unlockLevels = [0, 151, 1001, 6001, NEVER_UNLOCK];

    readonly SeedPool pool = new();
    readonly Dictionary<int, GameLevel> definedLevels = [];

    WordClass[]? lists;
    string[] definedWords = [];
    RequiredWords[] definedRequiredWords = [];
    string? bucket;

    sealed record RequiredWords(string[] r, string[]? e);

    public WordLevelGen()
    {
        var knobs = App.StorageManager.GetKnobs().GetWordGameplayKnobs();
        if (knobs.GetJsonDictionary("rwd") is { } levels)
        {
            for (var list = 1; list < unlockLevels.Length; list++)
            {
                if (levels.Contains($"e{list}_lu"))
                    unlockLevels[list] = levels.GetInt($"e{list}_lu") is >= 0 and var level ? level : NEVER_UNLOCK;
            }
        }

        Initialize();
    }

    public static WordLevelGen Instance => Stage.One<WordLevelGen>();

    public static bool CLFIsFeatureEnabled => ChallengeLevels.Now.IsEnabled;
    public static bool CLFIsFeatureActive => ChallengeLevels.Now.IsActive;
    public static bool CLFIsLevelInterval => ChallengeLevels.Now.IsInterval;
    public static bool CLFIsNextLevelChallenge => ChallengeLevels.Now.IsNextLevel;

    public bool HasInitialized => bucket != null;
    public int DefinedLevelCount => definedWords.Length;
    public bool IsDefinedRequiredWordsEnabled => definedRequiredWords.Length >= Math.Max(1, Context.PlayerLevel);

    /// <summary>The word lists. They are read only when a player needs them.</summary>
    WordClass[] Lists => lists ??= [.. ListNames.Select(name => WordClass.Load(Context.Files, ListFolder + name))];

    string ListFolder =>
        Context.Product is GameNames.Glyphora or GameNames.Orrinsby ? $"WordGroups/{bucket}/" : "";

    static LevelContext Context => LevelContext.Current;
    static Random Random => Stage.Current.Dice;

    /// <summary>Prepares the word lists of the player's bucket.</summary>
    public void Initialize()
    {
        if (bucket == Context.PlayerBucket)
            return;

        bucket = Context.PlayerBucket;
        lists = null;
        var curve = Context.Product == GameNames.Orrinsby && bucket == "B" ? "en_B" : "en";
        definedWords = Read<string[]>($"Levels/android/{curve}/Defined_Levels") ?? [];
        definedLevels.Clear();
        if (Context.Product == GameNames.Orrinsby)
            definedRequiredWords = Read<RequiredWords[]>($"Levels/android/{curve}/Defined_RequiredWords") ?? [];
        WordApp.CurrentlyLoadedLevelGenVersion = WordApp.Generator;
    }

    public void ReInitialize() => Initialize();

    /// <summary>
    /// Builds a level around the word. If the maximum isn't above 2, the economy's maximum applies.
    /// <paramref name="keepWord"/> stays on the board in any case.
    /// </summary>
    public GameLevel BuildLevelBasedOnWord(
        string seed, int maxWordCount = -1, string? keepWord = null, bool challengeBuild = false)
    {
        if (maxWordCount <= 2)
            maxWordCount = Context.Econ.RemLevelWordMax;
        var isChallenging = DifficultySettingManager.Instance.IsPlayingChallengingLevels;

        var answers = new List<string> { seed };
        var extras = new List<string>();
        var newest = new List<string>();
        var sources = new Dictionary<string, IReadOnlyList<string>>();
        for (var list = 0; list < Lists.Length; list++)
        {
            var found = GetAvailableWordsFromList(seed, Lists[list], MinWordLength, seed.Length)
                .Except(answers).Except(extras).ToArray();
            Random.Shuffle(found);
            sources[ListNames[list]] = found;
            if (!IsRequired(list, isChallenging, challengeBuild))
            {
                extras.AddRange(found);
                continue;
            }

            answers.AddRange(found);
            newest = [.. found];
            if (Lists[list].Contains(seed))
                newest.Add(seed);
        }

        if (IsDefinedRequiredWordsEnabled)
        {
            var defined = definedRequiredWords[Context.PlayerLevel - 1];
            answers = [.. defined.r];
            extras = [.. extras.Union(defined.e ?? [])];
        }
        else if (answers.Count > maxWordCount)
        {
            Trim(answers, extras, maxWordCount, keepWord);
            newest = [.. newest.Intersect(answers)];
        }

        return new GameLevel
        {
            Word = WordText.Letters(seed),
            LevelName = seed,
            Answers = WordText.Join(answers),
            ExtraWords = WordText.Join(extras),
            ActualWordCount = answers.Count,
            PanLetters = GetLettersForPan(answers),
            Language = Context.Language,
            IsChallengingLevel = isChallenging,
            IsChallengeLevel = challengeBuild,
            ChallengeWord = Draw(newest.Count > 0 ? newest : answers),
            Sources = CompanyDevices.Instance.CompanyDevice ? sources : null,
        };
    }

    /// <summary>
    /// Draws level words of a length until a board has the wanted number of answers. After 50 draws without a better
    /// board, it returns the best one; the daily challenge first tries longer words.
    /// </summary>
    public GameLevel BuildDynamicLevel(int wordLength, int wantedWordCount, int maxWordCount, bool dailyChallenge)
    {
        var debugWord = CompanyDevices.Instance.CompanyDevice ? KLVDataParser.Instance.QAhackedWord.ToUpperInvariant()
            : "";
        var length = Math.Clamp(debugWord.Length > 0 ? debugWord.Length : wordLength, MinWordLength, MaxWordLength);
        List<string> challengeWords = [];
        if (!dailyChallenge)
            (length, challengeWords) = ChooseForProgression(length);
        var isChallenge = challengeWords.Count > 0;

        var unlocked = UnlockedLists().ToDictionary(list => list, list => Lists[list]);
        pool.Add(unlocked);
        GameLevel? best = null;
        var failures = 0;
        while (failures < MaxFailures && (best is null || best.ActualWordCount < wantedWordCount))
        {
            if (!isChallenge)
                length = pool.Fill(length, unlocked.Values);
            var seed = debugWord.Length > 0 ? debugWord : Draw(isChallenge ? challengeWords : pool[length]);
            pool[length].Remove(seed);

            var level = BuildLevelBasedOnWord(seed, maxWordCount, challengeBuild: isChallenge);
            if (best is null || level.ActualWordCount > best.ActualWordCount)
            {
                best = level;
                failures = 0;
            }
            else if (++failures == MaxFailures && dailyChallenge && length < MaxWordLength)
            {
                length++;
                failures = 0;
            }
        }

        pool[length] = [.. pool[length].Except(WordText.Split(best!.Answers))];
        pool.Store();
        return best;
    }

    public GameLevel GetDynamicDailyChallengeLevel(int wordLength, int wantedWordCount, int maxWordCount) =>
        BuildDynamicLevel(wordLength, wantedWordCount, maxWordCount, dailyChallenge: true);

    public GameLevel BuildChallengingLevelForNormalProgression(int wordLength) =>
        BuildDynamicLevel(wordLength <= 2 ? Random.Next(4, 7) : wordLength, 3, -1, dailyChallenge: false);

    /// <summary>The level around one of the words that are fixed for the first levels.</summary>
    public GameLevel GetDefinedLevel(int index)
    {
        var word = definedWords[index].ToUpperInvariant();
        if (CLFIsFeatureActive && CLFIsLevelInterval)
            return BuildDynamicLevel(word.Length, 3, -1, dailyChallenge: false);

        if (!definedLevels.TryGetValue(index, out var level))
        {
            definedLevels[index] = level = BuildLevelBasedOnWord(word);
            level.LevelName = (index + 1).ToString();
        }

        return level;
    }

    /// <summary>
    /// Builds a level whose word contains all letters of the given one: the first with enough answers, or else the one
    /// with the most.
    /// </summary>
    public GameLevel? BuildLevelContainingWordOfLength(
        string word, int desiredLength, int desiredAnswers, int lengthFlexibility)
    {
        GameLevel? best = null;
        for (var length = desiredLength; length <= desiredLength + lengthFlexibility; length++)
        {
            foreach (var seed in UnlockedLists().SelectMany(list => FindLargerWordContainingWord(word, length, list)))
            {
                var level = BuildLevelBasedOnWord(seed, desiredAnswers, word);
                if (best is null || level.ActualWordCount > best.ActualWordCount)
                    best = level;
                if (best.ActualWordCount >= desiredAnswers)
                    return best;
            }
        }

        return best;
    }

    /// <summary>The words of that length in a list whose letters can spell the given one.</summary>
    public IEnumerable<string> FindLargerWordContainingWord(string word, int desiredLength, int list) =>
        word.Length < desiredLength
            ? Lists[list].WithLength(desiredLength).Where(candidate => LetterBag.CanSpell(candidate, word))
            : [];

    /// <summary>The words of these lengths that the seed's letters can spell, without the seed itself.</summary>
    public static List<string> GetAvailableWordsFromList(string seed, WordClass list, int firstLength, int lastLength)
    {
        var found = KLVDataParser.GetAvailableWordsFromList(seed, list, firstLength, lastLength);
        found.Remove(seed);
        return found;
    }

    /// <summary>The letters that are needed to spell each of the answers.</summary>
    public static string GetLettersForPan(IEnumerable<string> answers)
    {
        var most = new OrderedDictionary<char, int>();
        foreach (var letter in answers.SelectMany(answer => answer.CountBy(letter => letter)))
            most[letter.Key] = Math.Max(letter.Value, most.GetValueOrDefault(letter.Key));
        return WordText.Join(most.SelectMany(letter => Enumerable.Repeat(letter.Key.ToString(), letter.Value)));
    }

    public int GetAllPossibleWordsCount() => Lists.Sum(list => list.Lists.Sum(words => words.Count));
    public int GetPossibleWordsCount(int length) => Lists.Sum(list => list[length]?.Count ?? 0);

    bool IsRequired(int list, bool isChallenging, bool challengeBuild)
    {
        var level = Context.PlayerLevel;
        return (!IsDefinedRequiredWordsEnabled && level >= unlockLevels[list]) ||
            (challengeBuild && level >= unlockLevels[Math.Max(list - 1, 0)]) ||
            (isChallenging && (challengeBuild || unlockLevels[list] < NEVER_UNLOCK));
    }

    /// <summary>
    /// Moves answers to the extra words until no more than the maximum are left, words of three letters first.
    /// </summary>
    static void Trim(List<string> answers, List<string> extras, int maxWordCount, string? keepWord)
    {
        var seed = answers[0];
        var others = answers.Where(word => word != seed && word != keepWord).ToArray();
        Random.Shuffle(others);

        answers.Clear();
        answers.Add(seed);
        if (keepWord != null && keepWord != seed)
            answers.Add(keepWord);
        for (var i = 0; i < others.Length; i++)
        {
            var allFit = others.Length - i + answers.Count <= maxWordCount;
            var staysFirst = answers.Count < maxWordCount && others[i].Length > 3;
            (allFit || staysFirst ? answers : extras).Add(others[i]);
        }
    }

    /// <summary>The next list that the player will unlock, or the hardest.</summary>
    WordClass ChallengeList(bool isChallenging)
    {
        var next = Array.FindIndex(unlockLevels, level => level > Context.PlayerLevel);
        return Lists[isChallenging || next < 0 ? ^1 : next];
    }

    IEnumerable<int> UnlockedLists() =>
        Enumerable.Range(0, Lists.Length).TakeWhile(list => Context.PlayerLevel >= unlockLevels[list]);

    static T? Read<T>(string name) where T : class =>
        Context.Files.Read(name) is { } json ? Json.Read<T>(Encoding.UTF8.GetString(json)) : null;

    /// <summary>Chooses the word's length, and the hard words to draw from if a challenge level is due.</summary>
    (int Length, List<string> ChallengeWords) ChooseForProgression(int length)
    {
        var isChallenging = DifficultySettingManager.Instance.IsPlayingChallengingLevels;
        if (isChallenging && Context.PlayerLevel > DefinedLevelCount)
            length = Random.Next(6, 8);
        var isChallengeDue = CLFIsFeatureActive && CLFIsLevelInterval;
        return (length, isChallengeDue ? [.. ChallengeList(isChallenging).WithLength(length)] : []);
    }

    static string Draw(List<string> words) => words[Random.Next(words.Count)];
}
