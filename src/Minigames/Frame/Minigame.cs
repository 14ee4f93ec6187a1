using System.Numerics;

namespace Glyphora.Minigames;

/// <summary>What a game asks of the hand.</summary>
public enum Handling
{
    Calm,

    /// <summary>Taps that have to come in time.</summary>
    Timed,

    /// <summary>One long drag, by which a piece is led sideways.</summary>
    Steered,
}

/// <summary>
/// A game at the fair. The host gives it a field below the bar, and tells it what the player has chosen in its windows.
/// While a window is open the field stands still, with all its clocks, routines and motions, and takes no input.
/// </summary>
public abstract class Minigame : Component
{
    /// <summary>Where the hand has to be quick, a script's acts so long after it has asked.</summary>
    public const float ReactionSeconds = 0.3f;

    /// <summary>What games with lives add to the report of a session.</summary>
    protected const string TotalLivesUsed = "Total Lives Used";

    /// <summary>In this visit.</summary>
    public int Wins { get; protected set; }

    /// <inheritdoc cref="Wins"/>
    public int Losses { get; protected set; }

    /// <summary>For a moment: a verdict is on its way, and leaving would lose it.</summary>
    public virtual bool IsPauseIgnored => false;

    public virtual Handling Handling => Handling.Calm;

    /// <summary>Time costs hearts. Whoever comes back to the window finds the game in its pause.</summary>
    public virtual bool IsTimed => Handling != Handling.Calm;

    /// <summary>For scripts, from a game that has them.</summary>
    public virtual int? LivesLeft => null;

    protected static MinigameManager Host => MinigameManager.Instance!;

    /// <summary>Furnishes the field, which is this component's object. It runs once, before anything wakes.</summary>
    public abstract void Build(SceneObject field);

    /// <summary>
    /// For whoever plays from a script: where the pointer has to go next, on the canvas. One point is a tap, several
    /// are a drag, and none says to wait. A piece that is steered gives its place and its goal.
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

    /// <summary>
    /// Counts the level, unless <see cref="MinigameManager.CountLevel"/> has done so before its verdict was shown.
    /// </summary>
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
