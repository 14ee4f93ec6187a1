using System.Numerics;

namespace Glyphora.Minigames;

/// <summary>
/// A game at the fair. The host gives it a field below the bar, and tells it what the player has chosen in its windows.
/// While a window is open the field stands still, with all its clocks, routines and motions, and takes no input.
/// </summary>
public abstract class Minigame : Component
{
    /// <summary>In this visit.</summary>
    public int Wins { get; protected set; }

    /// <inheritdoc cref="Wins"/>
    public int Losses { get; protected set; }

    /// <summary>Without a pause, its button and the back key lead home.</summary>
    public virtual bool CanPause => true;

    /// <summary>For a moment: a verdict is on its way.</summary>
    public virtual bool IsPauseIgnored => false;

    protected static MinigameManager Host => MinigameManager.Instance!;

    /// <summary>Furnishes the field, which is this component's object. It runs once, before anything wakes.</summary>
    public abstract void Build(SceneObject field);

    /// <summary>
    /// For whoever plays from a script: where the pointer has to go next, on the canvas. One point is a tap, several
    /// are a drag, and none says to wait.
    /// </summary>
    public abstract IEnumerable<Vector2> NextTouch(bool toWin);

    /// <summary>The player gives up in the pause.</summary>
    public virtual void OnQuit() => MinigamesUIController.ShowGameOver();

    protected sealed override void OnStart()
    {
        Host.OnContinueMinigame += OnContinue;
        Host.OnCheckpointRankUpContinue += OnCheckpointRankUpContinue;
        Host.OnRestartMinigame += Restart;
        Begin();
    }

    protected override void OnEnable() => Stage.Input.KeyPressed += Hear;

    protected override void OnDisable() => Stage.Input.KeyPressed -= Hear;

    /// <summary>The visit begins.</summary>
    protected virtual void Begin() => StartLevel();

    /// <summary>Lays out a level for <see cref="MinigameManager.CurrentPlayerLevel"/>.</summary>
    protected abstract void StartLevel();

    /// <summary>After a loss, the player has paid or watched to go on.</summary>
    protected virtual void OnContinue() => StartLevel();

    /// <summary>Back to the last checkpoint. The routines of the run that is over have been stopped.</summary>
    protected virtual void OnRestart() => StartLevel();

    protected virtual void OnCheckpointRankUpContinue() => StartLevel();

    protected virtual void OnKey(Key key)
    {
    }

    /// <summary>Counts the level.</summary>
    /// <returns>Whether a window has opened, after which <see cref="OnCheckpointRankUpContinue"/> comes.</returns>
    protected bool Win()
    {
        Wins++;
        return Host.HandleLevelComplete();
    }

    protected void Lose()
    {
        Losses++;
        Host.HandleLevelFailed();
    }

    void Restart()
    {
        StopRoutines();
        OnRestart();
    }

    void Hear(Key key)
    {
        if (!Host.IsWaiting)
            OnKey(key);
    }
}
