using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>Where a picture that is only partly filled begins.</summary>
public enum FillFrom
{
    Left,
    Right,
    Top,
    Bottom,

    /// <summary>From twelve o'clock, with the clock.</summary>
    Clock,
}

/// <summary>Shows a picture by its name, in its own proportions unless it is stretched or sliced.</summary>
public sealed class Picture : Painted
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    static readonly SKRect Whole = new(0, 0, 1, 1);

    Look look = new("", Whole, default, false, false);
    float fill = 1;
    SKPath? sector;
    (SKRect Box, float Fill) sectorOf;

    public Picture()
    {
    }

    public Picture(string name) => Name = name;

    /// <summary>As in the folder "pictures", without extension. Nothing is shown for "".</summary>
    public string Name
    {
        get => look.Name;
        set => Change(look with { Name = value });
    }

    /// <summary>Fills the whole rectangle, whatever that does to the picture.</summary>
    public bool IsStretched
    {
        get => look.IsStretched;
        set => Change(look with { IsStretched = value });
    }

    public bool IsGrey
    {
        get => look.IsGrey;
        set => Change(look with { IsGrey = value });
    }

    /// <summary>Which part of the picture is shown, as fractions; (0, 0) is its upper left corner.</summary>
    public SKRect Part
    {
        get => look.Part;
        set => Change(look with { Part = value });
    }

    /// <summary>
    /// Widths of the picture's edges in its own pixels. They keep their size while the middle stretches, so that
    /// round corners stay round.
    /// </summary>
    public SKRect Slices
    {
        get => look.Slices;
        set => Change(look with { Slices = value });
    }

    /// <summary>How much of it is shown, from 0 to 1.</summary>
    public float Fill
    {
        get => fill;
        set
        {
            var amount = Math.Clamp(value, 0, 1);
            if (fill == amount)
                return;

            fill = amount;
            Redraw();
        }
    }

    public FillFrom FillFrom
    {
        get;
        set
        {
            field = value;
            Redraw();
        }
    }

    protected override object Key => look;

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (fill >= 1)
        {
            base.Draw(canvas, box, opacity);
        }
        else if (fill > 0)
        {
            canvas.Save();
            Cut(canvas, box);
            base.Draw(canvas, box, opacity);
            canvas.Restore();
        }
    }

    protected override void Paint(SKCanvas canvas, SKRect box)
    {
        if (Name == "")
            return;

        var image = Stage.Resources.Picture(Name);
        var part = new SKRect(
            Part.Left * image.Width, Part.Top * image.Height, Part.Right * image.Width, Part.Bottom * image.Height);
        using var grey = IsGrey ? Grey() : null;
        using var paint = new SKPaint { ColorFilter = grey };

        if (Slices == default)
        {
            canvas.DrawImage(image, part, IsStretched ? box : Fit(part, box), Smooth, paint);
            return;
        }

        var middle = new SKRectI(
            (int)Slices.Left, (int)Slices.Top, image.Width - (int)Slices.Right, image.Height - (int)Slices.Bottom);
        canvas.DrawImageNinePatch(image, middle, box, SKFilterMode.Linear, paint);
    }

    protected internal override void OnDestroy()
    {
        base.OnDestroy();
        sector?.Dispose();
    }

    static SKColorFilter Grey() => SKColorFilter.CreateColorMatrix(
    [
        0.30f, 0.59f, 0.11f, 0, 0,
        0.30f, 0.59f, 0.11f, 0, 0,
        0.30f, 0.59f, 0.11f, 0, 0,
        0, 0, 0, 1, 0,
    ]);

    /// <summary>As large as fits, in the middle.</summary>
    static SKRect Fit(SKRect part, SKRect box)
    {
        var scale = Math.Min(box.Width / part.Width, box.Height / part.Height);
        var (width, height) = (part.Width * scale, part.Height * scale);
        return SKRect.Create(box.MidX - width / 2, box.MidY - height / 2, width, height);
    }

    /// <summary>Leaves only the filled part to draw on.</summary>
    void Cut(SKCanvas canvas, SKRect box)
    {
        if (FillFrom == FillFrom.Clock)
        {
            canvas.ClipPath(Sector(box), SKClipOperation.Intersect, antialias: true);
            return;
        }

        canvas.ClipRect(FillFrom switch
        {
            FillFrom.Right => box with { Left = box.Right - box.Width * fill },
            FillFrom.Top => box with { Bottom = box.Top + box.Height * fill },
            FillFrom.Bottom => box with { Top = box.Bottom - box.Height * fill },
            _ => box with { Right = box.Left + box.Width * fill },
        }, SKClipOperation.Intersect, antialias: true);
    }

    SKPath Sector(SKRect box)
    {
        if (sector != null && sectorOf == (box, fill))
            return sector;

        sector?.Dispose();
        sectorOf = (box, fill);
        var reach = box.Width + box.Height; // beyond the corners
        var around = SKRect.Create(box.MidX - reach, box.MidY - reach, reach * 2, reach * 2);
        using var path = new SKPathBuilder();
        path.MoveTo(box.MidX, box.MidY);
        path.ArcTo(around, -90, 360 * fill, forceMoveTo: false);
        path.Close();
        return sector = path.Detach();
    }

    void Change(Look next)
    {
        if (look == next)
            return;

        look = next;
        Repaint();
    }

    /// <summary>Pictures that agree in all of this, and in size, are the same.</summary>
    sealed record Look(string Name, SKRect Part, SKRect Slices, bool IsStretched, bool IsGrey);
}
