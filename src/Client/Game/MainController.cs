using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.PiggyBank;

namespace Glyphora.Client;

/// <summary>
/// Leads through a level: chooses it, hands it to the board, counts what happens in it, and goes on to the next. Every
/// level is played in a fresh scene, with a controller of its own.
/// </summary>
public partial class MainController : Component
{
    sealed class State
    {
        public MainController? Normal, DailyChallenge;
        public bool IsQuickPlay;
    }

    string? currentLanguage;

    /// <summary>The controller of the level on the board: that of the daily challenge while one is played.</summary>
    public static MainController? Instance =>
        (IsPlayingDailyChallenge ? Our.DailyChallenge : Our.Normal).Alive();

    /// <summary>The start of the game went straight into the level.</summary>
    public static bool IsQuickPlay
    {
        get => Our.IsQuickPlay;
        set => Our.IsQuickPlay = value;
    }

    public GameLevel? GameLevel { get; protected set; }

    /// <summary>The level is solved and counted.</summary>
    public bool IsGameComplete { get; protected set; }

    /// <summary>The letters of the level, as one word; empty until the board stands.</summary>
    public string CurrentLevelWord { get; protected set; } = "";

    public int LevelWordCount => CurrentLevelWord.Length;

    // What stands in the scene. Whatever is missing there is left out here.

    /// <summary>The way back to the lobby. It closes when the level is solved.</summary>
    public Widget? CloseButton { get; set; }

    /// <summary>Board and wheel, which leave when the level is solved.</summary>
    public Group? MainLayoutCanvasGroup { get; set; }

    public Label? LevelNameText { get; set; }

    /// <summary>Marks the levels that are hard.</summary>
    public SceneObject? LevelLabelHard { get; set; }

    /// <summary>The golden apples of this level.</summary>
    public CurrencyStatView? GoldenAppleStatView { get; set; }

    public CurrencyStatView? CoinStatView { get; set; }

    /// <summary>The hint has no place beside the tutorial.</summary>
    public SceneObject? HintButtonRoot { get; set; }

    /// <summary>The daily challenge chooses its level itself.</summary>
    protected virtual bool IsOfDailyChallenge => false;

    static State Our => Stage.One<State>();

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static bool IsPlayingDailyChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    static CategoryPacksManager? CategoryPack => LevelContext.Current.PackInPlay;

    public static bool CheckIfLevelIsHard(int level) => App.GetGameEcon().KLVHardLevels.Contains(level);

    /// <summary>For levels that have a name and not only a number.</summary>
    public void SetLevelName(string name, bool visible)
    {
        if (LevelNameText == null)
            return;

        if (name != "")
            LevelNameText.Text = name;
        LevelNameText.Object.IsOn = visible;
    }

    public virtual void ShowMessage(string message, float hold) =>
        TZGameplayMessage.Instance?.ShowMessage(message, hold);

    /// <param name="format">The time stands at {0}.</param>
    public virtual void ShowCountdownMessage(string format, TimeSpan remaining, float hold) =>
        TZGameplayMessage.Instance?.ShowCountdownMessage(format, remaining, hold);

    /// <summary>Leaves this level behind and goes on at another.</summary>
    public void SkipToLevel(int level)
    {
        OnLevelComplete.Raise(this);
        ClearLevelTrackingProgress();
        Meta.PlayerLevel = level;
        Meta.LoadScene(SceneType.Game);
    }

    protected override void OnCreate()
    {
        if (IsOfDailyChallenge)
            Our.DailyChallenge = this;
        else
            Our.Normal = this;

        currentLanguage = Meta.GetCurrentLanguage();
        Bus.Hear(Notifications.OnLocalize, OnLocalize);
        KLVDataParser.Instance.Initialize();
    }

    protected override void OnStart()
    {
        WatchTime();
        if (TZAudioController.Instance?.Music is { CurrentType: not MusicType.Gameplay } music)
            music.PlayRandomMusicTrack(MusicType.Gameplay); // one piece accompanies a chapter
        TellFacts();
        if (IsPlayingDailyChallenge || WordRegion.Instance is not { } board)
            return;

        if (CategoryPack is { CurrentPackId: { } pack } packs && packs.GetWordFromPack(pack) == null)
        {
            CategoryPacksMenuUI.ShowInLobby(immediate: true); // the scene came again after the pack's last level
            return;
        }

        ChooseLevel();
        LevelLabelHard?.IsOn = CheckIfLevelIsHard(Meta.PlayerLevel);
        GetLevelTrackingProgress();

        GameFlow.Current.OnLevelComing.Raise(board);
        board.OnLevelLoadComplete.Add(OnWordRegionLoaded);
        board.Load(GameLevel!);
    }

    protected override void OnDestroy()
    {
        if (LevelContext.Current.LevelOnBoard == GameLevel)
            LevelContext.Current.LevelOnBoard = null;
        StopWatchingTime();
    }

    /// <summary>The board stands; everybody else gets ready.</summary>
    protected virtual void OnWordRegionLoaded(GameLevel level)
    {
        LevelContext.Current.IsTutorialHoldingTheWheel =
            TZFTUXManager.Instance.IsDue && WordRegion.Instance?.CompletedWords.Any() != true;
        GoldenAppleStatView?.UpdateBalance(instantly: true); // those from before it was left
        Pan.Instance?.Load(level);
        Pan.Instance?.EnablePan();
        TZFTUXManager.Instance.OnMainControllerLoaded(this);

        Bus.Post(this, Notifications.OnBeforeLevelStart);
        CurrentLevelWord = GetLevelWord();
        TrackLevelStart(CurrentLevelWord);
        KLVChapterManager.Instance.TrackLevelSkipLevelStart();

        GameFlow.Current.OnGameSceneBegan.Raise(this);
        JudgeHintButton();
        if (TZPiggyBankV4Manager.Instance?.ResurfaceFullPrompt() == true)
            TZPiggyBankV4Popup.Open();
    }

    /// <summary>Called again when the tutorial opens and when it closes.</summary>
    internal void JudgeHintButton() => HintButtonRoot?.IsOn =
        !TZFTUXManager.Instance.IsShowing && WordRegion.Instance?.IsLevelCompletionFlowInProgress != true;

    void TellFacts()
    {
        Facts.Tell("hints used", () => HintsUsed);
        Facts.Tell("shuffles", () => ShufflesUsed);
        Facts.Tell("extra found", () => ExtraWordsFound);
    }

    void ChooseLevel()
    {
        LevelContext.Current.ExtraWordLevels = GetExtraWordLevels();
        if (CategoryPack != null)
            GameLevel = PlayingLevel.GetCategoryLevel();
        else
        {
            var isChallenging = Meta.SupportsDifficultySetting &&
                DifficultySettingManager.Instance.IsPlayingChallengingLevels;
            GameLevel = PlayingLevel.GetLevelForPlayerLevel(checkLevelSkip: !isChallenging);
        }

        LevelContext.Current.LevelOnBoard = GameLevel;
    }

    string GetLevelWord() => CategoryPack is { CurrentPackId: { } pack } packs
        ? packs.GetWordFromPack(pack) ?? ""
        : GameLevel?.Word.Replace("|", "") ?? "";

    /// <summary>The same level comes again in the new language.</summary>
    void OnLocalize()
    {
        if (Meta.GetCurrentLanguage() == currentLanguage)
            return;

        currentLanguage = Meta.GetCurrentLanguage();
        OnLevelComplete.Raise(this);
        ClearLevelTrackingProgress();
        Meta.LoadScene(SceneType.Game);
    }
}
