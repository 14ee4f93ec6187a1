using System.Text.Json;
using Glyphora.Client.Features.CategoryPacks;

namespace Glyphora.Client;

public enum GameplayMode
{
    NormalProgression = 1,
    DailyChallenges = 2,
    MissedDailyChallenges = 3,
    CategoryPacks = 4,
}

/// <summary>
/// Stores the current level of each mode and of each category pack, so that a player who returns to the game can go on
/// with it.
/// </summary>
public static class PlayingLevel
{
    sealed class Kept
    {
        public readonly Dictionary<GameplayMode, GameLevel> Levels = [];
        public readonly Dictionary<string, GameLevel> PackLevels = [];

        public Kept() => Load(this);
    }

    /// <summary>The key under which the levels are stored.</summary>
    public static string PP_Data => App.GetBehavior().GameplayBehavior.GetCurrentLevelPlayerPrefKey;

    public static GameplayMode CurrentGameplayMode =>
        Context.PackInPlay != null ? GameplayMode.CategoryPacks
        : Context.IsPlayingDailyChallenge ? GameplayMode.DailyChallenges
        : GameplayMode.NormalProgression;

    /// <summary>The mode as analytics names it.</summary>
    public static string CurrentGameplayModeType => CurrentGameplayMode switch
    {
        GameplayMode.CategoryPacks => "Category Packs",
        GameplayMode.DailyChallenges => "Daily Challenge",
        _ => Context.IsPlayingSpellingBee ? "MiniGame" : "Gameplay",
    };

    static LevelContext Context => LevelContext.Current;
    static Kept Now => Stage.One<Kept>();

    /// <summary>The current level of a mode, or null. A category level is asked for by its pack.</summary>
    public static GameLevel? GetLevel(GameplayMode mode, int? categoryPackId = null) =>
        mode != GameplayMode.CategoryPacks ? Now.Levels.GetValueOrDefault(mode)
        : categoryPackId is { } pack ? Now.PackLevels.GetValueOrDefault(pack.ToString())
        : null;

    public static GameLevel? GetCurrentDailyChallengeLevel() => GetLevel(GameplayMode.DailyChallenges);
    public static GameLevel? GetMissedDailyChallengeLevel() => GetLevel(GameplayMode.MissedDailyChallenges);

    public static void SetLevel(GameplayMode mode, GameLevel level, int? categoryPackId = null)
    {
        if (mode != GameplayMode.CategoryPacks)
            Now.Levels[mode] = level;
        else if (categoryPackId is { } pack)
            Now.PackLevels[pack.ToString()] = level;
        else
            Log.Error("[PlayingLevel] No id specified when saving category level.");
        Save();
    }

    public static void CompleteLevel(GameplayMode mode, int? categoryPackId = null)
    {
        if (GetLevel(mode, categoryPackId) is { } level)
            level.Completed = true;
        Save();
    }

    /// <summary>The player's normal level: the current one if it still fits the player, else a new one.</summary>
    public static GameLevel GetLevelForPlayerLevel(bool checkLevelSkip)
    {
        if (GetLevel(GameplayMode.NormalProgression) is { Completed: false } current &&
            current.PlayerLevel == Context.PlayerLevel && current.Language == Context.Language)
            return current;

        var next = KLVChapterManager.Instance.GetGameLevelForPlayerLevelFromChapter(-1, checkLevelSkip);
        next.PlayerLevel = Context.PlayerLevel;
        SetLevel(GameplayMode.NormalProgression, next);
        return next;
    }

    /// <summary>The level of a category pack, by default of the one being played.</summary>
    public static GameLevel GetCategoryLevel(int categoryPackId = -1)
    {
        var packs = CategoryPacksManager.Instance ?? throw new InvalidOperationException("There are no packs.");
        var pack = categoryPackId >= 0 ? categoryPackId
            : packs.CurrentPackId ?? throw new InvalidOperationException("No category pack is being played.");
        var progress = packs.GetPackProgress(pack);
        if (GetLevel(GameplayMode.CategoryPacks, pack) is { } current && current.PlayerLevel == progress)
            return current;

        var word = packs.GetWordFromPack(pack) ??
            throw new InvalidOperationException($"Category pack {pack} has no word left.");
        var next = BuildCategoryLevel(word);
        next.PlayerLevel = progress;
        SetLevel(GameplayMode.CategoryPacks, next, pack);
        return next;
    }

    /// <summary>The level number that is shown for a mode, by default the current one.</summary>
    public static int GetCurrentPlayerLevelNumber(GameplayMode? mode = null)
    {
        if ((mode ?? CurrentGameplayMode) != GameplayMode.CategoryPacks)
            return Context.PlayerLevel;

        return Context.PackInPlay is { CurrentPackId: { } pack } packs
            ? packs.GetPackProgress(pack)
            : 0;
    }

    /// <summary>Stores all current levels. The board calls this whenever a cell shows.</summary>
    public static void Save()
    {
        // Writing a level marks it with the current language, so a level in another language has to be removed first.
        if (GetLevel(GameplayMode.NormalProgression) is { Language: { } language } && language != Context.Language)
            Now.Levels.Remove(GameplayMode.NormalProgression);

        var texts = Now.Levels.ToDictionary(entry => entry.Key.ToString(), entry => entry.Value.ToJSON());
        if (Now.PackLevels.Count > 0)
        {
            texts[nameof(GameplayMode.CategoryPacks)] =
                Json.Write(Now.PackLevels.ToDictionary(entry => entry.Key, entry => entry.Value.ToJSON()));
        }

        Stage.Settings.SetString(PP_Data, Json.Write(texts));
    }

    public static GameLevel BuildCategoryLevel(string word)
    {
        var mostWords = Context.Econ.CategoryMaxRequiredWords;
        if (Context.UseNewLevelGen)
            return WordLevelGen.Instance.BuildLevelBasedOnWord(word, mostWords);

        var isChallenging = DifficultySettingManager.Instance.IsPlayingChallengingLevels;
        var levels = KLVDataParser.Instance;
        return levels.BuildLevelBasedOnWord(new BuildLevelBasedOnWordParams
        {
            LevelWord = word,
            RunWordRemoval = true,
            AmountRequired = mostWords,
            CalculateAvailableExtraRequired = false,
            IsChallengingLevel = isChallenging,
            IncludeUncommonAsRequiredWords = isChallenging || levels.IsWordUncommon(word),
        }) ?? throw new InvalidOperationException($"No level can be made of \"{word}\".");
    }

    /// <summary>Reads the stored levels. One that can't be read is left out, and the others stay.</summary>
    static void Load(Kept kept)
    {
        foreach (var (name, text) in Texts(Stage.Settings.GetString(PP_Data)))
        {
            if (name == nameof(GameplayMode.CategoryPacks))
                LoadPacks(kept, text);
            else if (Enum.TryParse<GameplayMode>(name, out var mode) && Enum.IsDefined(mode) &&
                Read(text, name) is { } level)
                kept.Levels[mode] = level;
        }
    }

    static void LoadPacks(Kept kept, string packs)
    {
        foreach (var (pack, text) in Texts(packs))
        {
            if (Read(text, $"category pack {pack}") is { } level)
                kept.PackLevels[pack] = level;
        }
    }

    static IEnumerable<(string Name, string Text)> Texts(string json) =>
        (Json.ReadObject(json) ?? []).Select(entry => (entry.Key, $"{entry.Value}"));

    static GameLevel? Read(string text, string whose)
    {
        try
        {
            var level = new GameLevel();
            level.FromJSON(text);
            if (Context.Product == GameNames.Orrinsby && string.IsNullOrEmpty(level.PanLetters))
                level.PanLetters = WordLevelGen.GetLettersForPan(WordText.Split(level.Answers));
            return level.IsSolvable ? level : throw new FormatException("Its letters don't spell its answers.");
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException
            or InvalidOperationException)
        {
            Log.Warning($"Levels: the stored level of {whose} can't be read. {e.Message}");
            return null;
        }
    }
}
