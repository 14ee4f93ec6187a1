/*
 * Slides a notice in after a level, leaves it for a few seconds, slides it out and closes the
 * popup. Build puts the panel away from its resting place, and the coroutine Show moves it there
 * and back. Meanwhile OnUpdate watches for a press beside the panel and can close the popup early,
 * once Show has set canClick.
 */
using System.Collections;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.ExtraChapterRewards.ExtraChapterEventHandler;

namespace Glyphora.Client.Features.ExtraChapterRewards;

/// <summary>A notice above the window after a level. It says that chapters pay more now, and for how long.</summary>
public sealed class TZExtraChapterEventProgressPopup : Popup
{
    const float Away = 700, MoveSeconds = 0.125f, StaySeconds = 3;

    /// <summary>A press beside the notice closes it if it lasts longer than this.</summary>
    const int PressFrames = 2;

    SceneObject panel = null!;
    Countdown timer = null!;
    float rest;
    bool canClick;
    int frameSkips;

    /// <summary>
    /// False if there is no pointer at all, and also while the press is on the panel itself.
    /// </summary>
    bool IsPressedBeside => Stage.Input.Pointer is { IsDown: true } pointer && !panel.Covers(pointer.At);

    public override void Build(Ui ui)
    {
        var words = string.Format(
            Texts.Say("chapter_complete_reward_upper", "{0} X CHAPTER COMPLETE REWARD"), Multiplier);
        ui.SlimFlyout(out panel, row => row
            .Art(out _, Bookmark, 60)
            .Own("Multiplier", new(330, 64), place =>
                place.Add(new Label(words, Theme.Skin.Heading with { Size = 30 }) { SmallestFit = 0.6f }))
            .Countdown(out timer, () => Instance?.TimeRemaining ?? TimeSpan.Zero));
        timer.Wording = _ => Instance?.TimeRemainingFormatted ?? "00:00";
        timer.Object.Width = 250;
        // The resting place must be read before the next line shifts the panel, because Show uses
        // it as the target and as the base for leaving.
        rest = panel.Y;
        panel.Y += Away;
    }

    protected override void OnStart() => Run(Show());

    protected override void OnUpdate()
    {
        // Counts frames in a row; one frame without a press beside the panel starts again from 0.
        // With PressFrames at 2, the third such frame closes the notice.
        frameSkips = canClick && IsPressedBeside ? frameSkips + 1 : 0;
        if (frameSkips > PressFrames)
            Close();
    }

    IEnumerator Show()
    {
        yield return Wait.Until(() => TZWindowManager.Instance?.HasQueuedWindows() != false);
        yield return Wait.Seconds(MoveSeconds);
        yield return panel.MoveY(rest, MoveSeconds, Ease.Linear);
        // Presses count only from here, so one made while the panel slides in can't close it
        // before it has arrived.
        canClick = true;
        yield return Wait.Seconds(StaySeconds);
        yield return panel.MoveY(rest + Away, MoveSeconds, Ease.Linear);
        Close();
    }
}
