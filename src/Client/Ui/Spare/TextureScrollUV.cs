using System.Numerics;
using SkiaSharp;

namespace Glyphora.Client.Spare;

/// <summary>A picture that repeats itself and glides along: clouds, stripes on a bar, a starry sky.</summary>
public sealed class TextureScrollUV(string picture) : Graphic
{
    readonly SKPaint paint = new();
    Vector2 currentUV;

    /// <summary>How many pictures pass in a second.</summary>
    public Vector2 ScrollSpeed { get; set; }

    /// <summary>Whether to start from the beginning each time that the object appears.</summary>
    public bool ResetOnEnable { get; init; }

    /// <summary>The size of one picture. By default, it is that of the object.</summary>
    public Vector2 Tile { get; init; }

    public void SynchronizeUVs() => currentUV = default;

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        var image = Stage.Resources.Picture(picture);
        var tile = Tile == default ? new Vector2(box.Width, box.Height) : Tile;
        var place = SKMatrix.CreateScaleTranslation(
            tile.X / image.Width, tile.Y / image.Height,
            box.Left - currentUV.X * tile.X, box.Top + currentUV.Y * tile.Y);
        paint.Shader?.Dispose();
        paint.Shader = image.ToShader(
            SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear), place);
        paint.Color = Veil(opacity);
        canvas.DrawRect(box, paint);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (ResetOnEnable)
            SynchronizeUVs();
    }

    protected override void OnUpdate()
    {
        if (ScrollSpeed == default)
            return;

        currentUV += Stage.Clock.Delta * ScrollSpeed;
        currentUV = new(currentUV.X % 1, currentUV.Y % 1);
        Redraw();
    }

    protected override void OnDestroy()
    {
        paint.Shader?.Dispose();
        paint.Dispose();
    }
}
