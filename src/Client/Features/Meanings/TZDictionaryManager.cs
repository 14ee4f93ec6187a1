using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Client.Features.Meanings;

/// <summary>Remembers the words that the player forms in a level, until that level is solved.</summary>
public sealed class TZDictionaryManager : MonoSingleton<TZDictionaryManager>
{
    string levelName = "";

    public static bool IsFeatureUnlock =>
        App.GetGameEcon().DictionaryEnabled && App.GetBehavior().MetaGameBehavior.GetCurrentLanguage() == "en";

    public DefinitionCache StoredWords { get; } = new("Dictionary.def");

    /// <summary>
    /// The words that the player has formed: first those of the board, then the extra words. Both are sorted by length
    /// and alphabet.
    /// </summary>
    public List<string> WordsFound
    {
        get
        {
            var extra = ExtraWord.Instance?.ExtraWordsFound ?? [];
            return [.. InOrder(Formed.Except(extra)), .. InOrder(extra)];

            static IEnumerable<string> InOrder(IEnumerable<string> words) =>
                WordText.InAlphabet(words).OrderBy(word => word.Length);
        }
    }

    public int FormedWordsCount => WordsFound.Count;

    public string LastWord => Formed.LastOrDefault() ?? WordsFound.LastOrDefault() ?? "";

    static IReadOnlyDictionary<string, IReadOnlyList<string>> Levels
    {
        get => App.Player.DictionaryFormedWords;
        set => App.Player.DictionaryFormedWords = value;
    }

    IReadOnlyList<string> Formed => Levels.GetValueOrDefault(levelName) ?? [];

    protected override void InitMonoSingleton()
    {
        SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.dictionary, Take);
        GameFlow.Current.OnLevelComing.Add(Follow);
    }

    static void Take(JsonDictionary settings)
    {
        var econ = App.GetGameEcon();
        econ.DictionaryEnabled = settings.GetBool("d_bs", econ.DictionaryEnabled);
        econ.DictionaryAmpTracking = settings.GetBool("amp", econ.DictionaryAmpTracking);
    }

    static string GetLevelName(GameLevel level) => LevelContext.Current switch
    {
        { PackId: { } pack } => $"category_pack_{pack}",
        { IsPlayingDailyChallenge: true } =>
            $"dc_{(TZDailyChallengeManager.Instance?.PlayingMorning == true ? "morning" : "evening")}_" +
            level.ChallengeWord,
        _ => $"level_{level.LevelName}",
    };

    void Follow(WordRegion board)
    {
        board.OnLevelLoaded.Add(level => Begin(board, level));
        board.OnValidWordSubmitted.Add(Record);
        board.OnBoardFinished.Add(_ => Forget());
    }

    /// <summary>
    /// Begins a level with the words that the player has already formed there. Stored words that don't fit come from
    /// the same level in another language. Only one level of each mode stays stored, since levels that are never solved
    /// would pile up. Category packs are few, and all stay.
    /// </summary>
    void Begin(WordRegion board, GameLevel level)
    {
        levelName = GetLevelName(level);
        var known = Formed.Where(word => board.CompletedWords.Contains(word) || board.ExtraWords.Contains(word));
        IReadOnlyList<string> words = [.. known.Union(board.CompletedWords)];
        var mode = levelName[..(levelName.LastIndexOf('_') + 1)];
        if (LevelContext.Current.PackInPlay == null)
            Levels = Levels.Without(Levels.Keys.Where(name => name.StartsWith(mode)));
        Levels = Levels.With(levelName, words);
    }

    void Record(WordSubmitted submitted)
    {
        if (Formed.Contains(submitted.Word))
            return;

        Levels = Levels.With(levelName, [.. Formed, submitted.Word]);
    }

    void Forget() => Levels = Levels.Without([levelName]);
}
