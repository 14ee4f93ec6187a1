using System.Collections;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// The course of one level, from its first tile to its end. The clock runs while the player can play, and stands still
/// for everything else: a popup, a lesson, another window in front of the game.
/// </summary>
public sealed partial class NBRGameplayController(NBRBoardController board, NBRUIController ui)
    : MonoSingleton<NBRGameplayController>
{
    /// <summary>How many seconds the player sees an explosion before the popup comes.</summary>
    const float ExplosionSeconds = 0.9f, LeaveSeconds = 0.3f;

    public enum State { Playing, Completed, TimeOut, BombExploded }

    /// <summary>The rest of the present second. It isn't stored.</summary>
    float untilNextSecond = 1;

    bool hasLeft;

    public NBRLevel CurrentLevel { get; private set; } = null!;

    public State CurrentState { get; private set; }

    /// <summary>Whether all tiles have appeared.</summary>
    public bool HasBegun { get; private set; }

    /// <summary>Whether the clock runs, which it does while the player can play.</summary>
    public bool IsClockRunning { get; private set; }

    /// <summary>How many seconds of the level have passed.</summary>
    public int TimeElapsed => CurrentLevel.TimeElapsed;

    public int CurrentPoints => CurrentLevel.Points;

    /// <summary>Whether tools can be used: no tile moves, and the level isn't over.</summary>
    bool CanAct => CurrentState == State.Playing && !board.IsLocked;

    /// <summary>Whether the level is lost, and the player can still decide to go on.</summary>
    bool IsLost => CurrentState is State.TimeOut or State.BombExploded && !hasLeft;

    bool MayClockRun => CurrentState == State.Playing && HasBegun && !board.IsLevelCompleted &&
        Sight.IsClear && Stage.Host.HasFocus;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>Opens the menu. The clock stands still while it is open.</summary>
    public void PauseGame() => Meta.OpenPauseMenu();

    /// <summary>Ends a lost level. The player goes on to the next one all the same.</summary>
    public void LevelFailed()
    {
        if (!IsLost)
            return;

        TrackLevelComplete();
        LeaveLevel();
    }

    public void QA_HACK_CompleteLevel()
    {
        if (CurrentState == State.Playing)
            OnLevelCompleted();
    }

    public void QA_HACK_ExplodeBomb() => OnBombExplodes();

    public void QA_HACK_SetTime(int time) => CurrentLevel.TimeRemaining = time;

    protected override void InitMonoSingleton() =>
        Bus.Hear(NBRBoardController.ON_BOMB_EXPLODES, OnBombExplodes);

    protected override void OnStart()
    {
        board.BoardWasLoaded += OnBoardWasLoaded;
        board.LevelCompleted += OnLevelCompleted;
        board.ItemCollected += CollectItem;

        CurrentLevel = NBRDataController.Instance!.GetNewLevel(Meta.PlayerLevel - 1);
        CurrentLevel.LoadFromJSON();
        board.LoadLevel(CurrentLevel);
        ui.Init(this);
        NBRPointsCollectAnimation.Instance?.Init();
        TrackLevelStart();
        NextLevel.OpenFullChest(); // the player may have left before it could open
        TZAudioController.Instance?.Music.PlayRandomMusicTrack(MusicType.Gameplay);
    }

    protected override void OnUpdate()
    {
        var wasRunning = IsClockRunning;
        IsClockRunning = MayClockRun;
        if (IsClockRunning)
            Advance();
        else if (wasRunning && CurrentState == State.Playing)
            CurrentLevel.SaveToJSON();
    }

    /// <summary>Saves the level when the game is paused, because the system may then end the game.</summary>
    protected override void OnPause(bool paused)
    {
        if (!paused || !IsClockRunning)
            return;

        CurrentLevel.SaveToJSON();
    }

    void OnBoardWasLoaded()
    {
        HasBegun = true;
        ui.SetupFTUX();
    }

    void Advance()
    {
        untilNextSecond -= Stage.Clock.Delta;
        while (untilNextSecond <= 0 && CurrentState == State.Playing)
        {
            untilNextSecond++;
            CurrentLevel.TimeRemaining--;
            if (CurrentLevel is { TimeRemaining: <= 0, NoTimer: false })
                Lose(State.TimeOut);
        }

        ui.UpdateTimer(CurrentLevel.TimeRemaining);
    }

    /// <summary>Ends the level. Of two bombs that explode together, only the first counts.</summary>
    void OnBombExplodes()
    {
        if (CurrentState == State.Playing && !board.IsLevelCompleted)
            Lose(State.BombExploded);
    }

    void Lose(State how)
    {
        CurrentState = how;
        Run(OfferToGoOn(after: how == State.BombExploded ? ExplosionSeconds : 0));
    }

    static IEnumerator OfferToGoOn(float after)
    {
        yield return Wait.Seconds(after);
        Meta.ShowUGUIMonolith<NBRLevelFailPopup>();
    }

    void CollectItem(NBRGridTile tile)
    {
        NBRCollectionsManager.Instance?.CollectItem(tile.TileData.ImageSetIndex, tile.TileData.SpriteIndex);
        CurrentLevel.CollectedCollectionItems++;
        ui.CollectionUI.ShowCollectionItem(tile);
    }

    /// <summary>Credits all that the level has brought before any popup tells of it.</summary>
    void OnLevelCompleted()
    {
        if (CurrentState == State.Completed)
            return;

        CurrentState = State.Completed;
        CurrentLevel.TotalStars = CurrentLevel.Points;
        NBRTreasureChestController.Instance?.Bank(CurrentLevel);
        ui.Leave(LeaveSeconds);
        board.Object.Fade(0, LeaveSeconds);
        TrackLevelComplete();
        LeaveLevel();
        if (NBRCollectionsManager.ShowCompletedCollection)
            Meta.ShowUGUIMonolith<NBRCollectionCompletePopup>();
        Meta.ShowUGUIMonolith<NBRLevelCompletePopup>()?.ShowWithEffects(skip: false);
    }

    /// <summary>Deletes the level and puts the player on the next one, in one save.</summary>
    void LeaveLevel()
    {
        hasLeft = true;
        CurrentLevel.Delete();
        Meta.PlayerLevel++;
        if (Meta.PlayerLevel < 10 || Meta.PlayerLevel % 10 == 0)
            TrackerManager.Instance.Track($"level_{Meta.PlayerLevel}");
    }
}
