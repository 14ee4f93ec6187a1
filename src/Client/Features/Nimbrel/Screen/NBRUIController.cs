/*
 * Lays out the pause button, title, counters, clock and tools around the board, and runs the
 * beginners' lessons. The constructor only builds the objects; Init then fills them from the
 * level, and SetupFTUX picks at most one lesson. The first lesson advances through a callback that
 * the board makes after matches, with currentStep and ftuxWindow as its state. UpdateTimer passes
 * the remaining time on to the clock and the tools, and Leave ends both display and lesson.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>Everything around the board, and the lessons for beginners.</summary>
public sealed class NBRUIController : Component
{
    /// <summary>
    /// The lower bound is included and the upper isn't, so the lines show on levels 2 to 7.
    /// </summary>
    const int FirstLevelOfHints = 2, LevelsAfterHints = 8;

    readonly SceneObject uiParent, ftuxGroup, powerUpsGroup;
    readonly NBRBoardController board;
    readonly Label levelText;
    readonly RoundButton pauseButton;
    readonly CurrencyStatView coins;
    readonly LevelClock clock;
    NBRFTUXWindow? ftuxWindow;

    /// <summary>The next step of the lesson.</summary>
    int currentStep = 1;

    /// <param name="screen">As large as the canvas.</param>
    public NBRUIController(SceneObject screen, NBRBoardController board)
    {
        uiParent = screen;
        this.board = board;
        var pause = new SceneObject("Pause", screen) { Anchor = new(0, 1), Position = new(67, Top), Size = new(88) };
        pauseButton = pause.Add(new RoundButton { Icon = LineIcon.Pause });
        pause.KeepInCorner().Add<EscapeKey>();
        var title = new SceneObject("Title", screen) { Anchor = new(0.5f, 1), Y = Top, Size = new(420, 70) };
        levelText = title.Add(new Label("", Theme.Skin.OnDark(44)) { Wraps = false });
        coins = CurrencyStatView.AddOnTop(screen, Currency.Coins, PopupActions.Current.Store);

        var row = new SceneObject("Row", screen) { Anchor = new(0.5f, 1), Y = NBRGameScene.SecondRowY };
        // The points are read through a delegate, so the counter can be built while the board has
        // no level yet and shows 0 until then.
        Stars = CurrencyStatView.Add(row, PointsOf(board));
        Stars.Object.X = -415;
        CollectionUI = NBRCollectionUI.Add(row);
        CollectionUI.Object.X = 395;
        clock = LevelClock.Add(row);

        ftuxGroup = new SceneObject("Lines", screen, active: false) { Anchor = new(0.5f, 0) };
        ftuxGroup.Add(new LineStrip());
        NBRGameScene.PlaceStrip(ftuxGroup);

        powerUpsGroup = new SceneObject("Tools", screen) { Anchor = new(0.5f, 0) };
        powerUpsGroup.Add(new Shaped(shape => powerUpsGroup.Y = NBRGameScene.ToolsY(shape)));
        PowerupsUI = NBRPowerupsUI.Add(powerUpsGroup, board);
    }

    public NBRPowerupsUI PowerupsUI { get; }

    /// <summary>The counter of the stars that the level has brought so far.</summary>
    public CurrencyStatView Stars { get; }

    /// <summary>The progress of the collection to which the level's pictures belong.</summary>
    public NBRCollectionUI CollectionUI { get; }

    static float Top => NBRGameScene.TopRowY;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static int PlayerLevel => Meta.PlayerLevel;

    public void Init(NBRGameplayController level)
    {
        pauseButton.Clicked += level.PauseGame;
        clock.Object.IsOn = !level.CurrentLevel.NoTimer;
        clock.Show(level.CurrentLevel.TimeRemaining);
        // The number goes into the translated "LEVEL {0}" first, and the result goes into the
        // title format from the economy settings. Both formats need their placeholder, or the
        // number is lost.
        levelText.Text = string.Format(
            App.GetGameEcon().TitleFormat, string.Format(Texts.Say("level_#_upper", "LEVEL {0}"), PlayerLevel));
        ftuxGroup.IsOn = PlayerLevel is >= FirstLevelOfHints and < LevelsAfterHints;
        PowerupsUI.Init();
        ShowCollection(level.CurrentLevel);
    }

    /// <summary>Called while the clock runs.</summary>
    public void UpdateTimer(int remainingTime)
    {
        clock.Show(remainingTime);
        PowerupsUI.UpdateTimer(remainingTime);
    }

    public void AddExtraTime(int remainingTime, int extraTime) => clock.AddExtraTime(remainingTime, extraTime);

    public void HideTimer() => clock.Leave();

    /// <summary>Fades everything around the board after a won level, while its last stars still fly.</summary>
    public void Leave(float seconds)
    {
        // Touches are cut off at once, because the buttons stay on screen until the fade is over
        // and only then are switched off.
        uiParent.GetOrAdd<Group>().ReceivesTouches = false;
        uiParent.Fade(0, seconds).Then(() => uiParent.IsOn = false);
        EndLesson();
    }

    public void SetInteractableButtons(bool active)
    {
        pauseButton.IsInteractable = active;
        coins.Object.Get<Engine.Button>()?.IsInteractable = active;
        // The tools are hidden altogether, unlike the pause button, which stays visible but can't
        // be used.
        powerUpsGroup.IsOn = active;
    }

    /// <summary>Starts the lesson that is due, once the board is ready.</summary>
    public void SetupFTUX()
    {
        // The order sets the priority, since only the first match runs. A first level that already
        // has points skips the guided lesson and falls through to the chest and collection checks.
        if (PlayerLevel == 1 && board.CurrentLevel.Points == 0)
            BeginLesson();
        else if (PlayerLevel == 2)
            GiveFreeHint();
        else if (NBRTreasureChestController.ShowFtux)
            Explain(NBRFTUXWindow.Type.CHEST_OBJECT);
        else if (NBRCollectionsManager.Instance?.ShowFtux == true)
            Explain(NBRFTUXWindow.Type.COLLECTION_OBJECT);

        static void Explain(NBRFTUXWindow.Type tile) => Meta.ShowUGUIMonolith<NBRFTUXWindow>()?.LessonType = tile;
    }

    /// <summary>Shows the collection, if this level has pictures for it.</summary>
    void ShowCollection(NBRLevel level)
    {
        // The pattern fails for a missing manager, a missing collection and a completed one alike,
        // so each of these hides the counter.
        var isOpen = NBRCollectionsManager.Instance?.GetCollection(level.ImageSetIndex) is { IsCompleted: false };
        CollectionUI.Object.IsOn = NBRCollectionsManager.Unlocked && isOpen && level.CollectionItems > 0;
        CollectionUI.UpdateCurrentCollection();
        CollectionUI.ShowPopupOnClick = true;
    }

    /// <summary>
    /// Lets the counter of stars show the level's points. They aren't the player's before the level is won.
    /// </summary>
    static Currency PointsOf(NBRBoardController board) =>
        new(CurrencyType.None, "nimbrel-star", Notifications.OnStarsUpdated, () => board.CurrentLevel?.Points ?? 0)
        {
            Width = 196,
        };

    void BeginLesson()
    {
        ftuxWindow = Meta.ShowUGUIMonolith<NBRFTUXWindow>();
        // Pause, store and tools are blocked until GoOnTeaching has passed the last step, so that
        // the player can only follow the lesson.
        SetInteractableButtons(false);
        ftuxGroup.IsOn = false;
        // The callback is registered before the direct call below, which shows step 1 without
        // waiting for a match.
        board.AddOnValidMatchSubmittedAction(GoOnTeaching);
        GoOnTeaching();
    }

    /// <summary>Called after every match.</summary>
    void GoOnTeaching()
    {
        // EndLesson clears the window, so a match reported after the lesson changes nothing here.
        if (ftuxWindow == null)
            return;

        // Step 1 shows before any match, so with N steps the Nth match finds currentStep at N + 1
        // and ends the lesson.
        if (currentStep > NBRFTUXWindow.Steps)
        {
            EndLesson();
            SetInteractableButtons(true);
            ftuxGroup.IsOn = true;
            return;
        }

        // The step is shown first and counted up afterwards, and the hint then points out the
        // match that the step asks for.
        ftuxWindow.SetupStep(currentStep++);
        GiveFreeHint();
    }

    /// <summary>
    /// Leave calls this too, whether or not a lesson is running.
    /// </summary>
    void EndLesson()
    {
        ftuxWindow.Alive()?.CloseWindow();
        ftuxWindow = null;
    }

    void GiveFreeHint()
    {
        board.ShowHint(isFtux: true);
        // Counts the hint on the level as a free one, apart from those the player pays for.
        board.CurrentLevel.FreeHintsUsed++;
    }
}
