using Glyphora.Client.Ui;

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

    protected PushButton SkipButton { get; private set; } = null!;

    /// <summary>The level that was just finished; the player is on the next one.</summary>
    protected static int FinishedLevel => App.Player.Level - 1;

    protected static bool CanSkip =>
        GameEcon.IsEnabledAndLevelMet(FinishedLevel, App.GetGameEcon().TapToSkipUnlockLevel);

    protected void AddSkipButton(SceneObject window)
    {
        var place = new SceneObject("Skip", window) { Anchor = new(0.5f, 0), Y = 130, Size = new(300, 96) };
        SkipButton = place.Add(new PushButton { Text = Texts.Say("skip_upper", "SKIP"), Tone = Tone.Quiet, TextSize = 42 });
        SkipButton.Clicked += OnSkipButtonClicked;
    }

    protected void OnSkipButtonClicked()
    {
        UsedTapToSkip = true;
        SkipButton.Object.IsOn = false;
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
