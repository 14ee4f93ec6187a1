/*
 * Draws one collected picture as a toothed paper stamp, or, while the player has no copy, a sunken
 * place with the picture's silhouette. StampView holds the name, the copies and the ground and
 * passes them to Stamp.Paint, which takes one of the two ways by the number of copies. State lists
 * the same three values that the painting reads, so a new input belongs in both.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>Paints a collected picture as a stamp, or the pale shape of one that is missing.</summary>
static class Stamp
{
    static readonly SKColor[] Grounds =
        [Hex("#CFE9E4"), Hex("#FBDDC8"), Hex("#E3DCF6"), Hex("#FBEBB4"), Hex("#D4E8F8"), Hex("#F8D6DE")];

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <param name="copies">How often the player has it; 0 for not yet.</param>
    /// <param name="ground">Chooses the colour behind the picture. Neighbours should have different numbers.</param>
    public static void Paint(SKCanvas canvas, Look look, SKRect box, string picture, int copies, int ground)
    {
        // The shorter side sets the insets, blurs and picture size, so a stamp keeps its look at
        // any scale: in a box of 200 by 240 the field is inset by 20 and the picture gets 136.
        var size = Math.Min(box.Width, box.Height);
        if (copies <= 0)
        {
            Missing(canvas, look, box, picture, size);
            return;
        }

        using var paper = Outline(box, teeth: 9);
        using var field = Shapes.Rounded(box.Shrunk(size * 0.1f), size * 0.04f);
        canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.35f), drop: size * 0.025f, blur: size * 0.05f);
        canvas.Fill(paper, Gradient.Down(box, White, Hex("#F8EEDA")));
        // The remainder wraps the number round the six colours, so 7 gives the same as 1. It must
        // not be negative, since the remainder would then lie outside the array.
        canvas.Fill(field, Gradient.Around(field.Bounds.Centre, size * 0.6f,
            (0, Grounds[ground % Grounds.Length].Towards(White, 0.5f)), (1, Grounds[ground % Grounds.Length])));
        look.Pictures.Show(canvas, picture, box.Centre, size * 0.68f);
        if (copies > 1)
        {
            var corner = new SKPoint(box.Right - size * 0.2f, box.Bottom - size * 0.1f);
            Badge.Price(canvas, look, corner, $"×{copies}", picture: "");
        }
    }

    static void Missing(SKCanvas canvas, Look look, SKRect box, string picture, float size)
    {
        using var place = Shapes.Rounded(box.Shrunk(size * 0.03f), size * 0.06f);
        canvas.Fill(place, look.Skin.Paper.Inset);
        canvas.EdgeInside(place, look.Skin.Paper.Shade.Opacity(0.4f), y: 3, blur: 5);

        // SrcIn keeps this one colour and takes only the opacity from the picture, which leaves a
        // flat silhouette without its details.
        using var pale = SKColorFilter.CreateBlendMode(look.Skin.Paper.Edge.Opacity(0.42f), SKBlendMode.SrcIn);
        using var paint = new SKPaint { ColorFilter = pale };
        var shape = BoxAround(box.Centre, size * 0.66f, size * 0.66f);
        canvas.DrawImage(Stage.Resources.Picture(picture), shape, Smooth, paint);
    }

    /// <summary>A sheet of paper with a stamp's teeth.</summary>
    static SKPath Outline(SKRect box, int teeth)
    {
        // In a box of 180 by 225 with 9 teeth the steps are 20 and 25, and the radius is 5.4.
        // Taking the smaller step keeps paper between neighbouring holes on both pairs of sides.
        var (stepX, stepY) = (box.Width / teeth, box.Height / teeth);
        var radius = Math.Min(stepX, stepY) * 0.27f;
        using var sheet = Shapes.Rectangle(box);
        // The holes are centred on the edges, half a step in from the corners, so half of each
        // circle bites into the sheet and the corners stay whole.
        using var holes = Shapes.Circles(Enumerable.Range(0, teeth).SelectMany(i => new[]
        {
            (box.At(0, 0).Moved((i + 0.5f) * stepX, 0), radius), (box.At(0, 1).Moved((i + 0.5f) * stepX, 0), radius),
            (box.At(0, 0).Moved(0, (i + 0.5f) * stepY), radius), (box.At(1, 0).Moved(0, (i + 0.5f) * stepY), radius),
        }));
        // The caller owns the new path and must dispose of it.
        return sheet.Op(holes, SKPathOp.Difference);
    }
}

/// <summary>Shows a stamp, or the place of one that is missing.</summary>
sealed class StampView : Painting
{
    public StampView() => Margin = 16;

    public string Name
    {
        get;
        set => Change(ref field, value);
    } = "";

    public int Copies
    {
        get;
        set => Change(ref field, value);
    }

    public int Ground { get; init; }

    protected override object State => (Name, Copies, Ground);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        // Without a name nothing is painted, not even the empty place.
        if (Name != "")
            Stamp.Paint(canvas, look, box, Name, Copies, Ground);
    }
}
