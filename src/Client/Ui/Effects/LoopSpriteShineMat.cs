/*
 * Advances a progress value at each update and requests a redraw, which turns that value into the
 * position of a slanted gradient filling the rounded box.
 */
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A stripe of light that runs over a button or a sign, again and again.</summary>
public sealed class LoopSpriteShineMat : Graphic
{
    const float Slant = 0.4f, Width = 90;

    readonly SKPaint paint = new() { IsAntialias = true };
    float progress;

    /// <summary>The radius of the button's corners.</summary>
    public float Radius { get; init; }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        var slant = box.Height * Slant;
        // At 300 by 100, this runs from 130 before the left edge to 130 past the right: 90 for the
        // stripe, 40 for its slant.
        var left = box.Left - Width - slant + (box.Width + 2 * (Width + slant)) * progress;
        // Each draw creates a new shader, so the last one's native memory is released here.
        paint.Shader?.Dispose();
        paint.Shader = SKShader.CreateLinearGradient(
            new(left, 0), new(left + Width, 0),
            [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha((byte)(110 * opacity)), SKColors.White.WithAlpha(0)],
            null, SKShaderTileMode.Decal, SKMatrix.CreateSkew(-Slant, 0));
        canvas.DrawRoundRect(box, Radius, Radius, paint);
    }

    protected override void OnUpdate()
    {
        // The remainder keeps the overshoot, so a pass takes one second at any width.
        progress = (progress + Stage.Clock.Delta) % 1;
        Redraw();
    }

    protected override void OnDestroy()
    {
        paint.Shader?.Dispose();
        paint.Dispose();
    }
}
