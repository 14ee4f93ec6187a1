using System.Numerics;
using Glyphora.Client.Ui.Painters;
using SkiaSharp;

namespace Glyphora.Client.Board;

/// <summary>A letter on the wheel. It lights up when the player sweeps over it.</summary>
public sealed class LetterTile : Component
{
    const float Size = 200, LetterSize = 149.5f;
    const float LightSeconds = 0.2f, Swell = 1.1f;

    /// <summary>Half the tile; its corners don't count, so that a finger can pass between two letters.</summary>
    const float Reach = 0.5f;

    readonly SceneObject light;
    readonly float scale;

    /// <param name="scale">How large it is at rest.</param>
    public LetterTile(SceneObject place, string letter, float scale)
    {
        (Letter, this.scale) = (letter, scale);
        place.Size = new(Size);
        place.Scale = new(scale);
        place.Add(new LetterPicture(PaintDark, margin: 0) { Letter = letter });
        light = new SceneObject("Light", place).Fill();
        light.Add(new LetterPicture(PaintLit, margin: 24) { Letter = letter });
        light.Add(new Group { Alpha = 0 });
    }

    public string Letter { get; }

    public bool IsHighlighted { get; private set; }

    /// <param name="point">On the canvas.</param>
    public bool Covers(Vector2 point) => Vector2.Distance(Object.FromWorld(point), default) <= Size * Reach;

    public void SetHighlight(bool isLit)
    {
        if (isLit == IsHighlighted)
            return;

        IsHighlighted = isLit;
        light.Fade(isLit ? 1 : 0, LightSeconds, from: isLit ? 0.7f : null).InRealTime(); // the finger feels it at once
        if (!isLit)
        {
            Object.Grow(scale, 0);
            return;
        }

        Object.Sequence()
            .Append(Object.Grow(scale * Swell, LightSeconds, Ease.InOutSine))
            .Append(Object.Grow(scale, LightSeconds, Ease.OutBack));
    }

    static void PaintDark(SKCanvas canvas, Look look, SKRect box, string letter) =>
        LetterWheel.Letter(canvas, look, box.Centre, letter, LetterSize);

    static void PaintLit(SKCanvas canvas, Look look, SKRect box, string letter) =>
        LetterWheel.Letter(canvas, look, box.Centre, letter, LetterSize, lit: 1);
}
