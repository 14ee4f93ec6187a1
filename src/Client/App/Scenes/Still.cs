using SkiaSharp;

namespace Glyphora.Client;

/// <summary>What the screen has shown last, for as long as it is needed.</summary>
sealed class Still : Graphic
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    SKImage? picture;

    /// <returns>False when nobody sees the screen, so that there is no picture of it.</returns>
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

        // The strips above and below the canvas aren't this scene's.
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
