using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A picture of what the screen showed last, for as long as it is needed.</summary>
sealed class Still : Graphic
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    SKImage? picture;

    /// <returns>False when the screen isn't visible, so that there is no picture.</returns>
    public bool Take()
    {
        Forget();
        if (Stage.Screen.IsPainted && Stage.Host.IsVisible)
            picture = Stage.Screen.Shot(Stage.Host.Size);
        return picture != null;
    }

    public void Forget()
    {
        picture?.Dispose();
        picture = null;
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (picture == null)
            return;

        // The picture includes the strips above and below the canvas, which aren't part of this scene.
        var (above, below) = Stage.Screen.Strips;
        var whole = new SKRect(box.Left, box.Top - above, box.Right, box.Bottom + below);
        using var paint = new SKPaint { Color = Veil(opacity) };
        canvas.Save();
        canvas.ClipRect(box);
        canvas.DrawImage(picture, whole, Smooth, paint);
        canvas.Restore();
    }

    protected override void OnDestroy() => Forget();
}
