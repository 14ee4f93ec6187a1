using System.Numerics;

namespace Glyphora.Minigames;

/// <summary>What a game needs from the player's hand.</summary>
public enum Handling
{
    Calm,

    /// <summary>The game needs taps that come in time.</summary>
    Timed,

    /// <summary>The game needs one long drag, which moves a piece sideways.</summary>
    Steered,
}

/// <summary>
/// A game at the fair. The host gives it a field below the bar, and tells it what the player has chosen in a window.
/// While a window is open the field stands still, with all its clocks, routines and motions, and takes no input.
/// </summary>
public abstract class Minigame : Component
{
    /// <summary>How long a script takes to act after it has looked, in a game where the hand has to be quick.</summary>
    public const float ReactionSeconds = 0.3f;

    /// <summary>The key under which games with lives report how many were lost in a session.</summary>
    protected const string TotalLivesUsed = "Total Lives Used";

    /// <summary>How many levels were won in this visit.</summary>
    public int Wins { get; protected set; }

    /// <summary>How many levels were lost in this visit.</summary>
    public int Losses { get; protected set; }

    /// <summary>
    /// Whether the game can't be paused for a moment, because a verdict is about to be shown and leaving would lose it.
    /// </summary>
    public virtual bool IsPauseIgnored => false;

    /// <summary>
    /// Whether there is no level to play, since it hasn't loaded. Leaving isn't giving up then, and a continue that was
    /// paid for waits.
    /// </summary>
    public virtual bool LacksLevel => false;

    public virtual Handling Handling => Handling.Calm;

    /// <summary>
    /// Whether the player has to be quick. A player who comes back to the window finds such a game paused.
    /// </summary>
    public virtual bool IsTimed => Handling != Handling.Calm;

    /// <summary>How many lives are left, for scripts. Null in a game without lives.</summary>
    public virtual int? LivesLeft => null;

    protected static MinigameManager Host => MinigameManager.Instance!;

    /// <summary>
    /// Builds the game on its field, which is this component's object. Called once, before anything starts.
    /// </summary>
    public abstract void Build(SceneObject field);

    /// <summary>
    /// Tells a script where the pointer has to go next on the canvas. One point means a tap, several mean a drag, and
    /// none means to wait. For a piece that is steered, the points are its place and its goal.
    /// </summary>
    public abstract IEnumerable<Vector2> NextTouch(bool toWin);

    /// <summary>Called when the player gives up in the pause.</summary>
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

    /// <summary>Called when the visit begins.</summary>
    protected virtual void Begin() => StartLevel();

    /// <summary>Lays out a level for <see cref="MinigameManager.CurrentPlayerLevel"/>.</summary>
    protected abstract void StartLevel();

    /// <summary>Called when the player goes on after a loss, because they have paid or watched a video.</summary>
    protected virtual void OnContinue() => StartLevel();

    /// <summary>
    /// Called when the player starts again from the last checkpoint. The routines of the last run are stopped by then.
    /// </summary>
    protected virtual void OnRestart() => StartLevel();

    protected virtual void OnCheckpointRankUpContinue() => StartLevel();

    protected virtual void OnKey(Key key)
    {
    }

    /// <summary>
    /// Counts the level as won, unless <see cref="MinigameManager.CountLevel"/> has done so before the verdict was
    /// shown.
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
