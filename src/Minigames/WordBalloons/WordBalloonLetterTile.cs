/*
 * Keeps two layers apart, so that moving and growing don't disturb each other: the place that
 * carries this component travels through the grid, while its child balloon swells, turns golden
 * and bursts. The constructor makes both skins and the halo beforehand, and later calls switch
 * them on. Pop ends the tile's life: IsTied turns false, BalloonStrings then leaves out its
 * string, and the object destroys itself.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.WordBalloon;

/// <summary>
/// A balloon with a letter. It turns golden when the player's stroke goes over it, and gets a halo when a hint shows
/// it.
/// </summary>
public sealed class WordBalloonLetterTile : Component
{
    /// <summary>The size of a cell, before the grid is scaled to its stall.</summary>
    public const float Cell = 150;

    readonly SceneObject balloon, halo, golden;
    readonly EnamelTone tone;
    Tween? moveTween;

    internal WordBalloonLetterTile(SceneObject place, char letter, EnamelTone tone)
    {
        this.tone = tone;
        place.Size = new(Cell);
        balloon = new SceneObject("Balloon", place) { Size = new(Cell), Rotation = place.Stage.Dice.Next(-5, 6) };
        halo = new SceneObject("Halo", balloon, active: false).Fill();
        halo.Add(new Painting(PaintHalo, margin: 40, state: "balloon's halo"));
        Dress(new SceneObject("Skin", balloon), tone, letter);
        golden = Dress(new SceneObject("Golden", balloon, active: false), Theme.Skin.Price, letter);
    }

    /// <summary>Whether the balloon is still tied to its string, because it hasn't burst.</summary>
    public bool IsTied => balloon.IsOn;

    public void Select(bool isSelected)
    {
        // The controller calls this on the whole board whenever the stroke changes, so an
        // unchanged tile must not start its tween again.
        if (golden.IsOn == isSelected)
            return;

        golden.IsOn = isSelected;
        balloon.StopTweens();
        balloon.Grow(isSelected ? 1.1f : 1, 0.15f, Ease.OutBack);
    }

    public void Highlight()
    {
        halo.IsOn = true;
        halo.Grow(1, 0.35f, Ease.OutBack, from: 0.5f);
    }

    public void UpdatePosition(Vector2 to, float after)
    {
        // An older move must end first, or it would go on pulling the place to a point that is out
        // of date.
        moveTween?.Stop();
        if (to != Object.Position)
            moveTween = Object.Sequence().Wait(after).Append(Object.Move(to, 0.55f, Ease.OutBounce));
    }

    public void Pop(float after, int step)
    {
        // The shreds hang on the place and not on the balloon, so they still fly once the balloon
        // is switched off. The last wait, 0.6 seconds, equals the longest life of a shred; a
        // shorter one would cut them off.
        var shreds = Object.Add(new Particles(PaintShred)
        {
            Speed = (260, 620), Drag = 3, Gravity = new(0, -900), Life = (0.35f, 0.6f), Size = (20, 40),
            Sizes = [1, 1, 0], Spin = (-500, 500), Tints = [tone.Light, tone.Deep],
        });
        Object.Sequence()
            .Wait(after)
            .Append(balloon.Grow(1.3f, 0.06f))
            .Call(() =>
            {
                balloon.IsOn = false;
                shreds.Emit(10);
                MinigameAudioController.PlayStep("BalloonBurst", step);
            })
            .Wait(0.6f)
            .Call(Object.Destroy);
    }

    static SceneObject Dress(SceneObject skin, EnamelTone tone, char letter)
    {
        skin.Fill().Add(new Painting((canvas, _, box) => Paint(canvas, box, tone), 30, ("balloon", tone)));
        new SceneObject("Letter", skin).Fill(bottom: 10).Add(new Label($"{letter}", tone.Label(88)) { Wraps = false });
        return skin;
    }

    /// <summary>
    /// The shape is 136 wide in a cell of 150. Selected, it grows to 149.6, which still fits.
    /// </summary>
    static SKPath Outline(SKRect box) => Shapes.Drawn(
        "M0 -72 C42 -72 68 -42 68 -8 C68 30 32 64 0 66 C-32 64 -68 30 -68 -8 C-68 -42 -42 -72 0 -72 Z", box.Centre);

    static void Paint(SKCanvas canvas, SKRect box, EnamelTone tone)
    {
        // Painted first, so that the skin, which reaches down to 66, covers the knot's top at 62.
        // BalloonStrings begins its strings at 68, inside the knot.
        using var knot = Shapes.Drawn("M0 62 L9 76 Q0 79 -9 76 Z", box.Centre);
        canvas.Fill(knot, tone.Lip);
        using var skin = Outline(box);
        canvas.DropShadow(skin, SKColors.Black.Opacity(0.3f), drop: 6, blur: 10);
        canvas.Fill(skin, Gradient.Around(
            box.At(0.66f, 0.26f), Cell * 0.8f, (0, tone.Light), (0.6f, tone.Deep), (1, tone.Deep.Darker(0.3f))));
        using var gleam = Shapes.Drawn("M22 -57 Q44 -50 53 -28", box.Centre);
        canvas.Stroke(gleam, White.Opacity(0.75f), 8);
    }

    static void PaintHalo(SKCanvas canvas, Look look, SKRect box)
    {
        using var skin = Outline(box);
        canvas.Stroke(skin, Glow, 30, blur: 16);
        canvas.Stroke(skin, White, 16);
    }

    static void PaintShred(SKCanvas canvas, SKRect box)
    {
        using var shred = Shapes.Polygon(box.At(0, 0.3f), box.At(0.7f, 0), box.At(1, 0.8f), box.At(0.4f, 0.6f));
        canvas.Fill(shred, White);
    }
}
