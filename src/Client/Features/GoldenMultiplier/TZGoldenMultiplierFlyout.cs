using System.Collections;
using System.Numerics;

namespace Glyphora.Client.Features.GoldenMultiplier;

/// <summary>
/// A bubble that points at the multiplier for some seconds. A tap on it opens the multiplier's popup.
/// </summary>
public sealed class TZGoldenMultiplierFlyout : Popup
{
    /// <summary>
    /// The bubble's width, the gap that keeps it clear of the counter above the multiplier, and how much lower it is
    /// than others. Where there is room, it hangs a little below the multiplier's middle, clear of a compliment in the
    /// title's place.
    /// </summary>
    const float Width = 400, Beside = 68, Slimmer = 28, Below = 12;

    SpeechBubble completeFlyout = null!;
    Momentary moment = null!;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Unblocked });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        var stand = new SceneObject("Stand", ui.Window).Fill();
        var bubble = new SceneObject("Bubble", stand) { Size = new(Width, 0), Scale = default };
        moment = stand.Add(new Momentary(Moment.Bubble, bubble));
        completeFlyout = bubble.Add(new SpeechBubble
        {
            Text = Texts.Say("increase_golden_mult_ex", "Increase your Golden Multiplier!"),
        });
        bubble.Height = completeFlyout.NeededHeight - Slimmer;
        bubble.Add<Button>().Clicked += Follow;
    }

    protected override void OnStart()
    {
        MainController.Instance?.OnBeforeLevelComplete.Add(Leave);
        if (LevelScreen.Instance?.Find(LevelEntry.Multiplier) is { } display)
        {
            Run(PlayCompleteFlyout(display));
            return;
        }

        Log.Error("Trying to display the Golden Multiplier flyout but the stat view is not present");
        Close();
    }

    protected override void OnUpdate()
    {
        if (TZWindowManager.Instance?.GetActiveAndQueuedWindowCount() > 1)
            Close();
    }

    IEnumerator PlayCompleteFlyout(SceneObject display)
    {
        var bubble = completeFlyout.Object;
        bubble.KeepBeside(display, at => HangFrom(display, at));
        yield return Wait.Seconds(0.05);
        yield return bubble.Grow(1, 0.1f);
        yield return moment.Stay(5);
        yield return bubble.Grow(0, 0.1f);
        yield return Wait.Seconds(0.15);
        Close();
    }

    /// <summary>Places the bubble beside the display of the multiplier, and clear of the board.</summary>
    void HangFrom(SceneObject display, Vector2 at)
    {
        var bubble = completeFlyout.Object;
        var end = at + new Vector2(display.Width / 2, 0);
        var tray = Stage.Screen.View.Y / 2 + (LevelScreen.Instance?.OverTray ?? 0);
        bubble.Position = new(end.X + Beside + Width / 2, Math.Max(end.Y - Below, tray + bubble.Height / 2));
        completeFlyout.Target = end - bubble.Position;
    }

    void Leave(MainController level) => Close();

    void Follow()
    {
        Close();
        TZGoldenMultiplierPopup.Show();
    }
}
