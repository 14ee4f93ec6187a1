/*
 * Presents a finished jigsaw as a timed sequence. Build lays out the parts with the name and the
 * button scaled to nothing, Init fills them from the event, and OnStart runs Present. Present
 * optionally plays the full reveal with confetti and vanishing seams, then brings in the scroll,
 * and lets the name and the button grow last. Two glints circle the frame meanwhile.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>
/// Shows the finished picture. The seams between its pieces disappear, and a scroll tells something about it.
/// </summary>
public sealed class JigsawCompletedPopup : Popup
{
    Ribbon themeText = null!;
    JigsawFrame frame = null!;
    Label titleText = null!;
    FactScroll scroll = null!;
    PushButton continueButton = null!;
    Celebration confettiBlast = null!;
    SceneObject confettiShower = null!;
    bool isFullReveal;

    public override void Build(Ui ui) => ui.Reward(heartY: 0, content: reward =>
    {
        reward.Place.Add(new FitScreen { Above = -20 });
        confettiShower =
            new SceneObject("Shower", ui.Window, active: false) { SiblingIndex = 1, Anchor = new(0.5f, 1) };
        confettiBlast = ui.Window.Find<Celebration>(evenInactive: true)!;
        confettiBlast.HasConfetti = false; // the confetti waits until the picture can be seen
        themeText = reward.Put("Title", 700, 124).Add(new Ribbon { Tone = Tone.Alert });
        frame = JigsawFrame.Add(reward);
        titleText = reward.Put("Name", 940, 84).Add(new Label("", TextStyles.Prize(70))
        {
            HasTags = false, Wraps = false, SmallestFit = 0.5f,
        });
        scroll = new(reward);
        reward.Primary(out continueButton, "continue_upper", "CONTINUE", Close);
        titleText.Object.Scale = continueButton.Object.Scale = default;
    });

    /// <summary>
    /// Present reads isFullReveal once the chest has gone, so Init must have run by then. Without
    /// the full reveal the seams are off from the start and the picture shows whole.
    /// </summary>
    public void Init(JigsawEventData run, bool doFullRevealAnimation)
    {
        isFullReveal = frame.Seams.IsOn = doFullRevealAnimation;
        themeText.Text = JigsawRecord.Say(run.Theme).ToUpperInvariant();
        titleText.Text = JigsawRecord.Say(run.Title);
        scroll.Text = JigsawRecord.Say(run.FunFacts);
        frame.Show(run, run.TotalPieces);
    }

    protected override void OnStart() => Run(Present());

    IEnumerator Present()
    {
        // The chest with the prize may still be open above this popup, so the show waits until
        // that popup has left the queue.
        yield return Wait.While(() => TZFlyoutManager.Instance?.IsWindowInQueue<TZChestRevealPopup>() != null);
        JigsawManager.JigsawDialogTrack("Jigsaw Complete");
        AddFrameLight(side: 1);
        AddFrameLight(side: -1);
        if (isFullReveal)
        {
            TZAudioController.Play("JigsawComplete");
            LetConfettiFall();
            yield return Wait.Seconds(0.5);

            // The fade is not waited for: it runs beside the growth of equal length, so the seams
            // are gone when the picture is largest. The shrinking after it runs on while the
            // scroll rises.
            frame.Seams.Fade(0, 0.8f);
            yield return frame.Object.Grow(1.15f, 0.8f, Ease.OutExpo);
            frame.Object.Grow(1, 0.4f, Ease.InOutSine);
        }

        yield return scroll.Rise();
        yield return scroll.Unroll();
        yield return Wait.Seconds(0.2);

        foreach (var thing in new[] { titleText.Object, continueButton.Object })
            thing.Sequence().Append(thing.Grow(1.13f, 0.35f, Ease.InOutSine))
                .Append(thing.Grow(1, 0.35f, Ease.InOutSine));
    }

    void LetConfettiFall()
    {
        confettiShower.IsOn = confettiBlast.HasConfetti = true;
        confettiShower.Add(new Particles((canvas, box) => canvas.DrawColor(SKColors.White))
        {
            Rate = 40, Duration = 3, Area = new(Screen.CanvasWidth, 0), Life = (3, 4), Speed = (300, 520),
            Direction = (255, 285), Size = (12, 22), Sizes = [1, 1, 1, 0], Rotation = (0, 90), Spin = (-300, 300),
            Tints = JigsawPuzzlePieceCell.ColorCodes,
        }).Play();
    }

    /// <summary>Adds a glint that goes round the frame. Two of them start from opposite corners.</summary>
    void AddFrameLight(int side)
    {
        // With side 1 the light starts at the top left and goes down, right, up and back left;
        // with side -1 it starts at the bottom right. Both take 22 seconds a round with legs of
        // equal length in time, so they stay opposite each other. The last leg's target is read
        // while the sequence is built, when the light still stands at its start.
        var corner = (JigsawFrame.Size - new Vector2(26)) / 2 * side;
        var light = new SceneObject("Light", frame.Object) { Position = corner * new Vector2(-1, 1), Size = new(84) };
        light.IsCalm = true;
        light.Add(new Painting((canvas, _, box) => Sparkle.Paint(canvas, box.Centre, 42), 20, "frame's light"));
        light.Sequence()
            .Append(light.Move(-corner, 6, Ease.Linear))
            .Append(light.Move(corner * new Vector2(1, -1), 5, Ease.Linear))
            .Append(light.Move(corner, 6, Ease.Linear))
            .Append(light.Move(light.Position, 5, Ease.Linear))
            .Loop();
    }
}
