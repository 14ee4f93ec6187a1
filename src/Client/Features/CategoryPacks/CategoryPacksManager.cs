using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>Manages the packs: which ones the player owns, how far they are in each, and which one they play.</summary>
public sealed partial class CategoryPacksManager : MonoSingleton<CategoryPacksManager>
{
    public const int TOTAL_CHAPTERS_PER_PACK = 5, DEFAULT_LEVELS_PER_PACK = 100;
    public const int LevelsPerChapter = DEFAULT_LEVELS_PER_PACK / TOTAL_CHAPTERS_PER_PACK;
    public const int DEFAULT_PACK_LEVEL_WHEN_UNOWNED = -1;
    public const string EVENT_CHAPTER_COMPLETE = "Category Chapter Complete";
    public const string EVENT_PACK_COMPLETE = "Category Pack Complete";
    public const string EVENT_PROPERTY_CATEGORY_PACK = "Category Level Pack";
    public const string PREFKEY_PACKLVLSEQ = "catpak_paklvlseq", PREFKEY_DISCOVEREDPACKS = "catpak_discovered";
    public const string PREFKEY_PACK_LVL_PROGRESS = "catpak_lvlprog_{0}";
    public const string PREFKEY_PACK_LVL_PROGRESS_EXTRAWORDS = "catpak_lvlprog_ew_{0}";

    const string NewlyCompletedKey = "cpcr";
    const int NoPack = -1;

    Dictionary<int, CategoryPackWordBank> wordBankDict = [];
    Dictionary<int, List<int>> packLevelWordIndexSequence = [];
    bool categoryLevelQueued;

    /// <summary>Whether there are packs. They exist in English only.</summary>
    public static bool FeatureAvailable
    {
        get => Econ.CategoryPacksEnabled && IsInLanguage;
        set => Econ.CategoryPacksEnabled = value;
    }

    public static bool OwnsPacks => Instance?.TotalPurchasedPacks > 0;

    public static bool IsUnlocked =>
        GameEcon.IsEnabledAndLevelMet(App.Player.Level, Econ.CategoryUnlockLevel, hasBegun: OwnsPacks);

    /// <summary>
    /// Whether a pack is played. Nearly all other features pause then. If the server switches packs off meanwhile, the
    /// player can go on.
    /// </summary>
    public static bool IsPlaying =>
        Instance is { CurrentCategoryPackInfo: not null } && IsInLanguage && Meta.SupportsCategoryLevelPacks;

    public CategoryPackData PackData { get; } = new();

    public CategoryPackInfo? CurrentCategoryPackInfo { get; private set; }

    public int? CurrentPackId => CurrentCategoryPackInfo?.PackId;

    public CategoryPackWordBank? CurrentCategoryPackWordBank => GetWordBank(CurrentPackId ?? NoPack);

    /// <summary>Whether the level that was just finished has completed a chapter.</summary>
    public bool IsChapterCompleted { get; private set; }

    public bool IsCurrentLevelLastWithinChapter =>
        CurrentPackId is { } pack && (GetPackProgress(pack) + 1) % LevelsPerChapter == 0;

    /// <summary>The pack that is finished and doesn't count towards the goal yet; -1 for none.</summary>
    public int PackNewlyCompleted
    {
        get => CPlayerPrefs.GetInt(NewlyCompletedKey, NoPack);
        set => CPlayerPrefs.SetInt(NewlyCompletedKey, value);
    }

    public bool IsPackNewlyCompleted => PackNewlyCompleted >= 0;

    public int TotalCompletedPacks => PackLevelProgress.Keys.Count(IsPackCompleted);

    public int TotalPurchasedPacks => PackLevelProgress.Keys.Count(IsPackOwned);

    public string LevelProgressPrefKey => KeyOf(PREFKEY_PACK_LVL_PROGRESS);

    public string LevelExtraRequiredWordsProgressPrefKey => KeyOf(PREFKEY_PACK_LVL_PROGRESS_EXTRAWORDS);

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static GameEcon Econ => App.GetGameEcon();

    static bool IsInLanguage => Meta.GetCurrentLanguage() == "en";

    static IReadOnlyDictionary<int, int> PackLevelProgress
    {
        get => App.Player.Properties.CategoryPacksProgress;
        set => App.Player.Properties.CategoryPacksProgress = value;
    }

    public static CategoryColor GetColor(CategoryColorCode code) => CategoryPackData.ColorList[(int)code];

    public static int CalculateChapterFromLevel(int playerLevel, bool ignoreRangeLimitClamp = false) =>
        ignoreRangeLimitClamp
            ? playerLevel / LevelsPerChapter
            : Math.Clamp(playerLevel / LevelsPerChapter, 0, TOTAL_CHAPTERS_PER_PACK - 1);

    public static int CalculateLevelFromChapter(int chapterId) => Math.Max(chapterId * LevelsPerChapter, 0);

    public CategoryPackInfo? GetPackInfo(int packId) => PackData.PackList.FirstOrDefault(pack => pack.PackId == packId);

    public CategoryPackWordBank? GetWordBank(int packId) => wordBankDict.GetValueOrDefault(packId);

    /// <summary>How many levels the pack has.</summary>
    public int GetPackSize(int packId) => GetWordBank(packId)?.Size ?? 0;

    public bool IsPackOwned(int packId) =>
        PackLevelProgress.GetValueOrDefault(packId, DEFAULT_PACK_LEVEL_WHEN_UNOWNED) >= 0;

    /// <summary>How many levels of the pack are finished.</summary>
    public int GetPackProgress(int packId) => PackLevelProgress.GetValueOrDefault(packId);

    /// <param name="packId">The pack; -1 for the one that is played.</param>
    public bool IsPackCompleted(int packId) => OrCurrent(packId) is var id &&
        IsPackOwned(id) && GetWordBank(id) is { } bank && GetPackProgress(id) >= bank.Size;

    /// <param name="packId">The pack; -1 for the one that is played.</param>
    public int GetCurrentChapterForPack(int packId = NoPack, bool ignoreRangeLimitClamp = false) =>
        CalculateChapterFromLevel(GetPackProgress(OrCurrent(packId)), ignoreRangeLimitClamp);

    public void OpenAndPlayPack(int packId)
    {
        TZDailyChallengeManager.Instance?.Leave();
        CurrentCategoryPackInfo = GetPackInfo(packId);
        categoryLevelQueued = true;
        Meta.LoadScene(SceneType.Game);
    }

    /// <summary>
    /// The word from which the pack's next level is made. Each player gets the words in a different order.
    /// </summary>
    public string? GetWordFromPack(int packId)
    {
        if (IsPackCompleted(packId) || GetWordBank(packId) is not { Size: > 0 } bank)
            return null;

        if (packLevelWordIndexSequence.GetValueOrDefault(packId) is not { } order || order.Count < bank.Size)
        {
            order = [.. Enumerable.Range(0, bank.Size).OrderBy(_ => Stage.Dice.Next())];
            packLevelWordIndexSequence[packId] = order;
            Stage.Settings.SetString(PREFKEY_PACKLVLSEQ, Json.Write(packLevelWordIndexSequence));
        }

        return bank.AllWordsList.ElementAtOrDefault(order[Math.Max(GetPackProgress(packId), 0)]);
    }

    /// <summary>Counts the level on the board as finished, and pays for a chapter that it completes.</summary>
    public void OnLevelComplete()
    {
        if (!IsPlaying || CurrentPackId is not { } pack)
            return;

        var before = GetPackProgress(pack);
        var after = Math.Min(before + 1, GetPackSize(pack));
        PackLevelProgress = PackLevelProgress.With(pack, after);
        IsChapterCompleted = before / LevelsPerChapter < after / LevelsPerChapter;
        PackNewlyCompleted = IsPackCompleted(pack) ? pack : NoPack;
        if (IsChapterCompleted && !IsPackNewlyCompleted) // the last chapter has no coins, but counts towards the goal
        {
            CurrencyController.CreditBeforeShow(Econ.CategoryChapterReward, EVENT_CHAPTER_COMPLETE);
            CurrencyController.InUnopenedGift = Econ.CategoryChapterReward;
        }

        categoryLevelQueued = true;
    }

    /// <summary>Makes the pack end with the present scene, even if its next level was already requested.</summary>
    public void LeaveWithScene() => categoryLevelQueued = false;

    public void ExitMode() => CurrentCategoryPackInfo = null;

    /// <summary>For testers: lets the next level complete the chapter.</summary>
    public void HACKSetPackLastLevelOfChapterProgress()
    {
        if (CurrentPackId is { } pack)
        {
            var level = CalculateLevelFromChapter(GetCurrentChapterForPack() + 1) - 1;
            PackLevelProgress = PackLevelProgress.With(pack, level);
        }
    }

    /// <summary>Reads the words. A product without packs of its own uses Glyphora's.</summary>
    public void LoadDataIntoMemoryFromResources()
    {
        var tables = new[] { KLVDataParser.PathToGameResources, $"game/{GameNames.Glyphora}/" }
            .Select(folder => Assets.In($"{folder}CategoryPacks").ToList()).FirstOrDefault(found => found.Count > 0);
        var table = tables?.Find(name => name.Contains("categories_packwords")) ?? tables?[0];
        wordBankDict = table == null ? [] : CategoryPackWordBank.Read(Stage.Resources.Text(table));
    }

    protected override void InitMonoSingleton()
    {
        LoadDataIntoMemoryFromResources();
        packLevelWordIndexSequence =
            Json.Read<Dictionary<int, List<int>>>(Stage.Settings.GetString(PREFKEY_PACKLVLSEQ, "{}")) ?? [];
        PackData.ReadWindows(Econ.GameplayKnobs);
        Econ.OnKnobsRead.Add(PackData.ReadWindows);
        GameFlow.Current.OnLeavingScene.Add(next => categoryLevelQueued &= next == SceneType.Game);
        SceneDictator.Instance.OnSceneLoaded.Add(OnSceneLoaded);
        SceneDictator.Instance.OnSceneUnloaded.Add(OnSceneUnloaded);
    }

    protected override void OnDestroy()
    {
        if (!SceneDictator.InstanceExists)
            return;

        SceneDictator.Instance.OnSceneLoaded.Remove(OnSceneLoaded);
        SceneDictator.Instance.OnSceneUnloaded.Remove(OnSceneUnloaded);
    }

    void OnSceneLoaded(SceneType scene)
    {
        if (scene is not (SceneType.Game or SceneType.Lobby or SceneType.Bootstrap or SceneType.Minigame))
            return; // such a scene only lies over the level

        if (scene != SceneType.Game || !IsPlaying)
            ExitMode();
        IsChapterCompleted = categoryLevelQueued = false;
    }

    void OnSceneUnloaded(SceneType scene)
    {
        if (scene == SceneType.Game && !categoryLevelQueued)
            ExitMode();
    }

    int OrCurrent(int packId) => packId == NoPack ? CurrentPackId ?? NoPack : packId;

    string KeyOf(string format) => string.Format(format, CurrentPackId?.ToString() ?? "XX");
}
