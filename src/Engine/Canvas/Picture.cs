using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>Shows a picture by its name, in its own proportions.</summary>
public sealed class Picture : Painted
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    string name = "";
    bool isGrey;

    public Picture()
    {
    }

    public Picture(string name) => this.name = name;

    /// <summary>The picture's name in the folder "pictures", without extension. Nothing is shown for "".</summary>
    public string Name
    {
        get => name;
        set => Change(ref name, value);
    }

    public bool IsGrey
    {
        get => isGrey;
        set => Change(ref isGrey, value);
    }

    protected override object Key => (name, isGrey);

    protected override void Paint(SKCanvas canvas, SKRect box)
    {
        if (name == "")
            return;

        var image = Stage.Resources.Picture(name);
        using var grey = isGrey ? Grey() : null;
        using var paint = new SKPaint { ColorFilter = grey };
        canvas.DrawImage(image, Fit(image, box), Smooth, paint);
    }

    static SKColorFilter Grey() => SKColorFilter.CreateColorMatrix(
    [
        0.30f, 0.59f, 0.11f, 0, 0,
        0.30f, 0.59f, 0.11f, 0, 0,
        0.30f, 0.59f, 0.11f, 0, 0,
        0, 0, 0, 1, 0,
    ]);

    /// <summary>Where the picture is drawn: as large as fits, in the middle.</summary>
    static SKRect Fit(SKImage image, SKRect box)
    {
        var scale = Math.Min(box.Width / image.Width, box.Height / image.Height);
        var (width, height) = (image.Width * scale, image.Height * scale);
        return SKRect.Create(box.MidX - width / 2, box.MidY - height / 2, width, height);
    }
}
