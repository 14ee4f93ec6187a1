/*
 * Builds a bubble out of two nested objects: the outer one is moved and scaled by the screen's
 * controller, while the inner skin carries the picture and text and does the bobbing. Pop marks
 * the bubble as spent at once, but bursts it only after a delay. The static Paint also serves the
 * drops of a burst and the small bubbles on the tub.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.Bubbles;

/// <summary>A soap bubble with a part of a word in it. It bobs up and down.</summary>
public sealed class WordBubblesBubble : Component
{
    const float Size = 190;

    readonly SceneObject skin;
    readonly EnamelTone tone;

    internal WordBubblesBubble(SceneObject thing, string text, EnamelTone tone, int place)
    {
        this.tone = tone;
        Place = place;
        thing.Size = new(Size);
        // The skin is a child so that its bobbing doesn't fight the tweens that move the outer
        // object to a slot or a place.
        skin = new SceneObject("Skin", thing) { Size = new(Size), IsCalm = true };
        skin.Add(new Painting((canvas, _, box) => Paint(canvas, box, tone.Deep), margin: 16, state: ("bubble", tone)));
        new SceneObject("Fragment", skin).Fill(left: 20, right: 20)
            .Add(new Label(text, Theme.Skin.Heading with { Size = 68 }) { Wraps = false, SmallestFit = 0.6f });
    }

    /// <summary>Which of the sixteen places in the air is the bubble's own.</summary>
    public int Place { get; }

    /// <summary>The bubble's place in the row of chosen ones; null while it isn't there.</summary>
    public int? Slot { get; set; }

    /// <summary>
    /// Turns true when Pop is called, before anything is seen to burst, so the controller no longer
    /// moves the bubble while it waits.
    /// </summary>
    public bool IsSpent { get; private set; }

    /// <summary>
    /// Line widths and arcs scale with the radius, which comes from the width alone, so the box
    /// should be square.
    /// </summary>
    public static void Paint(SKCanvas canvas, SKRect box, SKColor tint)
    {
        var (centre, radius) = (box.Centre, box.Width / 2);
        using var ball = Shapes.Oval(box);
        canvas.Fill(ball, Gradient.Around(centre, radius,
            (0, White.Opacity(0.9f)), (0.62f, tint.Towards(White, 0.8f).Opacity(0.86f)),
            (0.9f, tint.Towards(White, 0.4f).Opacity(0.7f)), (1, tint.Towards(White, 0.15f).Opacity(0.9f))));
        canvas.Stroke(ball, Gradient.Across(box.At(0, 1), box.At(1, 0),
            (0, Hex("#8FE3FF")), (0.35f, Hex("#FFB3E6")), (0.65f, Hex("#FFF2A0")), (1, White)), radius * 0.045f);

        using var gleam = Shapes.Build(path => path.AddArc(box.Shrunk(radius * 0.17f), -78, 42));
        canvas.Stroke(gleam, White, radius * 0.09f);
        using var echo = Shapes.Build(path => path.AddArc(box.Shrunk(radius * 0.13f), 105, 50));
        canvas.Stroke(echo, White.Opacity(0.55f), radius * 0.05f);
    }

    /// <summary>
    /// Expects a button on the same object, and removes it at once so that no tap arrives during
    /// the delay. The burst comes 0.08 seconds after the delay, when the skin has swollen: at 0.3
    /// for a delay of 0.22.
    /// </summary>
    public void Pop(float after)
    {
        IsSpent = true;
        Get<Engine.Button>()!.Remove();
        // The drops belong to the outer object, so they stay visible when the skin is switched
        // off.
        var drops = Object.Add(new Particles((canvas, box) => Paint(canvas, box, White))
        {
            Speed = (200, 520), Drag = 4, Life = (0.3f, 0.6f), Size = (16, 40), Sizes = [1, 1, 0],
            Tints = [White, tone.Light],
        });
        skin.Sequence()
            .Wait(after)
            .Append(skin.Grow(1.25f, 0.08f))
            .Call(() =>
            {
                drops.Emit(12);
                MinigameAudioController.PlayStep("Bubble", 3);
                skin.IsOn = false;
            });
    }

    /// <summary>Lets the bubble bob, at another pace than its neighbours.</summary>
    protected override void OnStart() => skin.MoveY(7, 1.2f + Place % 5 * 0.17f, Ease.InOutSine, from: -7).Yoyo();
}
