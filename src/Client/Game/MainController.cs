using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.PiggyBank;

namespace Glyphora.Client;

/// <summary>
/// Leads the player through a level: chooses it, hands it to the board, counts what happens in it, and goes on to the
/// next. Every level is played in a fresh scene with a new controller.
/// </summary>
public partial class MainController : Component
{
    sealed class State
    {
        public MainController? Normal, DailyChallenge;
        public bool IsQuickPlay;
    }

    string? currentLanguage;

    /// <summary>The controller of the level on the board, which may be a daily challenge.</summary>
    public static MainController? Instance =>
        (IsPlayingDailyChallenge ? Our.DailyChallenge : Our.Normal).Alive();

    /// <summary>Whether the game has started directly in this level, without the lobby.</summary>
    public static bool IsQuickPlay
    {
        get => Our.IsQuickPlay;
        set => Our.IsQuickPlay = value;
    }

    public GameLevel? GameLevel { get; protected set; }

    /// <summary>Whether the level is solved and counted. The player's own level is the next one then.</summary>
    public bool IsCounted { get; private set; }

    /// <summary>Whether a feature has introduced itself in this level. The player meets one at a time.</summary>
    public bool HasIntroduced { get; set; }

    /// <summary>Whether the window after the level has been asked for.</summary>
    public bool IsGameComplete { get; protected set; }

    /// <summary>The letters of the level as one word; empty until the board is built.</summary>
    public string CurrentLevelWord { get; protected set; } = "";

    public int LevelWordCount => CurrentLevelWord.Length;

    // Parts of the scene. Those that the scene lacks are null.

    /// <summary>The pause button. It can't be pressed any more when the level is solved.</summary>
    public Widget? CloseButton { get; set; }

    /// <summary>The board and the wheel, which fade out when the level is solved.</summary>
    public Group? MainLayoutCanvasGroup { get; set; }

    public Label? LevelNameText { get; set; }

    /// <summary>Marks the levels that are hard.</summary>
    public SceneObject? LevelLabelHard { get; set; }

    /// <summary>The golden apples of this level.</summary>
    public CurrencyStatView? GoldenAppleStatView { get; set; }

    public CurrencyStatView? CoinStatView { get; set; }

    /// <summary>The place of the hint button, which is hidden during the tutorial.</summary>
    public SceneObject? HintButtonRoot { get; set; }

    /// <summary>Whether this controller belongs to a daily challenge, which chooses its level itself.</summary>
    protected virtual bool IsOfDailyChallenge => false;

    static State Our => Stage.One<State>();

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static bool IsPlayingDailyChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    static CategoryPacksManager? CategoryPack => LevelContext.Current.PackInPlay;

    public static bool CheckIfLevelIsHard(int level) => App.GetGameEcon().KLVHardLevels.Contains(level);

    /// <summary>Sets the title of the level and shows or hides it. An empty name keeps the present title.</summary>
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

    /// <param name="format">The message, with {0} in place of the time.</param>
    public virtual void ShowCountdownMessage(string format, TimeSpan remaining, float hold) =>
        TZGameplayMessage.Instance?.ShowCountdownMessage(format, remaining, hold);

    /// <summary>Leaves this level without counting it, and goes on at another.</summary>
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
            music.PlayRandomMusicTrack(MusicType.Gameplay); // the same piece goes on until the chapter ends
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

    /// <summary>Prepares everything else as soon as the board is built.</summary>
    protected virtual void OnWordRegionLoaded(GameLevel level)
    {
        LevelContext.Current.IsTutorialHoldingTheWheel =
            TZFTUXManager.Instance.IsDue && WordRegion.Instance?.CompletedWords.Any() != true;
        GoldenAppleStatView?.UpdateBalance(instantly: true); // with the apples from before the level was left
        Pan.Instance?.Load(level);
        Pan.Instance?.EnablePan();
        TZFTUXManager.Instance.OnMainControllerLoaded(this);

        Bus.Post(this, Notifications.OnBeforeLevelStart);
        CurrentLevelWord = GetLevelWord();
        TrackLevelStart(CurrentLevelWord);
        KLVChapterManager.Instance.TrackLevelSkipLevelStart();

        GameFlow.Current.OnGameSceneBegan.Raise(this);
        UpdateHintButton();
        if (TZPiggyBankV4Manager.Instance?.ResurfaceFullPrompt() == true)
            TZPiggyBankV4Popup.Open();
    }

    /// <summary>Shows the hint button, except during the tutorial and once the level is solved.</summary>
    internal void UpdateHintButton() => HintButtonRoot?.IsOn =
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

    /// <summary>Loads the same level again in the new language.</summary>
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
