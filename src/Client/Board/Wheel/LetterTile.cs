using System.Numerics;
using Glyphora.Client.Features.Styles;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A letter on the wheel. It lights up when the player sweeps over it.</summary>
public sealed class LetterTile : Component
{
    const float Size = 200, LetterSize = 149.5f;
    const float LightSeconds = 0.2f, Swell = 1.1f;

    readonly SceneObject light, dark, lit;
    readonly float scale;
    bool isHighlighted;

    /// <param name="scale">The size of the letter at rest.</param>
    public LetterTile(SceneObject place, string letter, float scale)
    {
        Letter = letter;
        this.scale = scale;
        place.Size = new(Size);
        place.Scale = new(scale);

        light = new SceneObject("Light", place).Fill();
        light.Add(new Painting((canvas, look, box) =>
            LetterWheel.Light(canvas, look, box.Centre, LetterSize), margin: 24, state: "light"));
        light.Add(new Group { Alpha = 0 });
        dark = new SceneObject("Dark", place).Fill();
        dark.Add(new LetterPicture(PaintDark, margin: 0) { Letter = letter });
        lit = new SceneObject("Lit", place).Fill();
        lit.Add(new LetterPicture(PaintLit, margin: 0) { Letter = letter });
        lit.Add(new Group { Alpha = 0 });
    }

    public string Letter { get; }

    /// <summary>
    /// Whether the tile covers a point. Its corners don't count, so that a finger can pass between two letters.
    /// </summary>
    /// <param name="point">A point of the canvas.</param>
    public bool Covers(Vector2 point) => Vector2.Distance(Object.FromWorld(point), default) <= Size / 2;

    public void SetHighlight(bool isLit)
    {
        if (isLit == isHighlighted)
            return;

        // The letter changes at once, so that the wheel feels quick; only the light below it fades in. Both fade out
        // together.
        isHighlighted = isLit;
        dark.IsOn = !isLit;
        light.Fade(isLit ? 1 : 0, LightSeconds).InRealTime();
        lit.Fade(isLit ? 1 : 0, isLit ? 0 : LightSeconds).InRealTime();
        if (!isLit)
        {
            Object.Grow(scale, 0);
            return;
        }

        Object.Sequence()
            .Append(Object.Grow(scale * Swell, LightSeconds, Ease.InOutSine))
            .Append(Object.Grow(scale, LightSeconds, Ease.OutBack));
    }

    /// <summary>If the level has a style, its colours shade the light and the lit letter.</summary>
    protected override void OnStart()
    {
        if (QRHotSwapperManager.Instance is not { } styles)
            return;

        light.Get<Painting>()!.Tint = styles.GetColorForType(HotSwapSpriteType.questionTextColor, SKColors.White);
        lit.Get<Painting>()!.Tint =
            styles.GetColorForType(HotSwapSpriteType.questionTextHighlightColor, SKColors.White);
    }

    static void PaintDark(SKCanvas canvas, Look look, SKRect box, string letter) =>
        LetterWheel.Letter(canvas, look, box.Centre, letter, LetterSize);

    static void PaintLit(SKCanvas canvas, Look look, SKRect box, string letter) =>
        LetterWheel.Letter(canvas, look, box.Centre, letter, LetterSize, isLit: true);
}
