namespace Glyphora.Client;

/// <summary>
/// Makes levels from the word lists and the prepared level curves. Lists and curves are read when they are first
/// needed, and again only when the player's language or bucket changes.
/// </summary>
public sealed partial class KLVDataParser
{
    const int PredefinedLevelsElsewhere = 1000;

    int maxPredefinedLevels = 1000;
    WordLists words = WordLists.None;
    ILookup<int, string>? allKnownWords;

    public static KLVDataParser Instance => Stage.One<KLVDataParser>();

    /// <summary>Called each time the words have been read.</summary>
    public Action? OnKLVDataParseInit { get; set; }

    public bool HasInitialized => words != WordLists.None;

    static LevelContext Context => LevelContext.Current;
    static LevelMemory Memory => Stage.One<LevelMemory>();

    /// <summary>The folder of the product's resources.</summary>
    public static string PathToGameResources => $"game/{WordApp.GamePathName}/";

    public WordClass CommonWords => Words.Common;
    public WordClass UncommonWords => Words.Uncommon;
    public WordClass RareWords => Words.Rare;

    /// <summary>The words from which level words are drawn.</summary>
    public WordClass LevelWords => Words.Level;

    WordLists Words
    {
        get
        {
            Initialize();
            return words;
        }
    }

    /// <summary>Reads the words of the player's language and bucket unless they are here already.</summary>
    public void Initialize()
    {
        if (words.AreFor(Context))
            return;

        words = WordLists.Load(Context);
        _ = CurrentLevelCurveGameLevels; // reads them now, and not in the middle of a level
        allKnownWords = null;
        commonWordsIn.Clear();
        WordApp.CurrentlyLoadedLevelGenVersion = WordApp.DataFiles;
        OnKLVDataParseInit?.Invoke();
    }

    /// <summary>Called at the start of each game scene, where language or bucket may be new.</summary>
    public void ReInitialize() => Initialize();

    /// <summary>
    /// Called with levels from the server, which aren't used. All levels come from the game's own lists, which this
    /// reads.
    /// </summary>
    public void SaveLevelsFromChaptersDict(IReadOnlyList<object?> fromLoadedData, string? language) => Initialize();

    /// <summary>Called with worlds from the server, which aren't used either.</summary>
    public void SaveWorldData(IReadOnlyList<object?> worlds)
    {
    }

    /// <summary>Whether the word, with or without separators, is in any list.</summary>
    public bool IsWordFound(string wordToCheck)
    {
        var word = WordText.Plain(wordToCheck);
        return CommonWords.Contains(word) || UncommonWords.Contains(word) || RareWords.Contains(word);
    }

    public bool IsWordUncommon(string wordToCheck) => UncommonWords.Contains(WordText.Plain(wordToCheck));

    /// <summary>How familiar a word is, from 0 to 100; -1 when that isn't known.</summary>
    public double GetPopularityIndexForWord(string word)
    {
        word = word.ToUpperInvariant();
        var popularity = CommonWords.PopularityOf(word);
        return popularity != WordClass.NoPopularity ? popularity : UncommonWords.PopularityOf(word);
    }

    /// <summary>The number of prepared levels.</summary>
    public int MaxPredefinedLevels
    {
        get => Context.Language == "en" ? maxPredefinedLevels : PredefinedLevelsElsewhere;
        set => maxPredefinedLevels = value;
    }

    /// <summary>The answers of the prepared levels, without the first, and the common words, by length.</summary>
    public ILookup<int, string> AllKnownWords
    {
        get
        {
            Initialize();
            return allKnownWords ??= (CurrentLevelCurveGameLevels ?? Enumerable.Empty<GameLevel>())
                .Take(MaxPredefinedLevels).Skip(1)
                .SelectMany(level => WordText.Split(level.Answers))
                .Concat(CommonWords.Lists.SelectMany(list => list))
                .Distinct()
                .ToLookup(word => word.Length);
        }
    }

    public int GetAllPossibleWordsCount() => AllKnownWords.Sum(length => length.Count());
    public int GetPossibleWordsCount(int numLetters) => AllKnownWords[numLetters].Count();
}
