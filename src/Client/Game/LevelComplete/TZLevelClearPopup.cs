namespace Glyphora.Client;

/// <summary>
/// The show after a level, as a row of steps that each build one sequence. Who skips it sees every step's end at once.
/// </summary>
public abstract class TZLevelClearPopup(LevelCompletePopup host) : Component
{
    sealed class State
    {
        public bool UsedTapToSkip;
    }

    readonly List<Sequence> playing = [];

    /// <summary>The player wants to see no more of the show after this level.</summary>
    public static bool UsedTapToSkip
    {
        get => Stage.One<State>().UsedTapToSkip;
        set => Stage.One<State>().UsedTapToSkip = value;
    }

    public LevelCompletePopup LevelCompletePopup => host;

    /// <summary>Where live events let fly what the level has brought them.</summary>
    public abstract SceneObject CenterUI { get; }

    /// <summary>The level that was just finished; the player is on the next one.</summary>
    protected static int FinishedLevel => App.Player.Level - 1;

    protected void OnSkipButtonClicked()
    {
        UsedTapToSkip = true;
        foreach (var step in playing.ToArray())
            step.Finish();
    }

    /// <summary>Plays a step, to be waited for or not.</summary>
    protected Sequence Play(Sequence step)
    {
        playing.RemoveAll(earlier => earlier.IsOver);
        playing.Add(step);
        if (UsedTapToSkip)
            step.Finish();
        return step;
    }
}
