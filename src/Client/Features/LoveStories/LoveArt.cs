using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.LoveStories;

/// <summary>Paints the hearts and the sealed letters of the love stories.</summary>
public static class LoveArt
{
    /// <summary>The names of the pictures.</summary>
    public const string Heart = "love/heart", Letter = "love/letter";

    public static readonly FeltTone RoseFelt = new(Top: Hex("#B23A62"), Bottom: Hex("#CC5478"), Shade: Hex("#3A0618"));

    /// <summary>The shape of a heart, one unit wide and with its middle at zero.</summary>
    const string HeartShape =
        "M0 -0.25 C0.1 -0.52 0.5 -0.5 0.5 -0.14 C0.5 0.12 0.2 0.31 0.03 0.45 Q0 0.47 -0.03 0.45 " +
        "C-0.2 0.31 -0.5 0.12 -0.5 -0.14 C-0.5 -0.5 -0.1 -0.52 0 -0.25 Z";

    const string Crack = "M0 -0.6 L0 -0.25 L-0.09 -0.08 L0.07 0.06 L-0.05 0.22 L0 0.46 V0.7";

    static readonly EnamelTone Rose = new(Hex("#FF7C9C"), Hex("#DC2450"), Hex("#8E1234"), White);

    public static void PaintHeart(SKCanvas canvas) => PaintHeart(canvas, new(256, 250), 460);

    public static void PaintIcon(SKCanvas canvas)
    {
        canvas.RotateDegrees(-9, 256, 256);
        Envelope(canvas, BoxAround(new(256, 256), 440, 330), corner: 30, seal: 0.44f);
    }

    /// <summary>Paints the empty place of a broken heart.</summary>
    public static void Hollow(SKCanvas canvas, Look look, SKRect box)
    {
        using var heart = Shapes.Drawn(HeartShape, box.Centre, box.Width * 0.84f);
        canvas.Fill(heart, Hex("#8A8F96", 0.45f));
        canvas.Stroke(heart, Hex("#C9CCD2", 0.7f), 2);
    }

    /// <param name="side">-1 for the left of the crack, 1 for the right.</param>
    public static void Half(SKCanvas canvas, SKRect box, int side)
    {
        var size = box.Width * 0.9f;
        using var half = Shapes.Drawn($"{Crack} H{side} V-0.6 Z", box.Centre, size);
        canvas.Within(half, () => PaintHeart(canvas, box.Centre, size));
    }

    /// <summary>Paints a sealed letter on a square of felt. Nine of these hide a picture without gaps.</summary>
    public static void Cover(SKCanvas canvas, Look look, SKRect box)
    {
        using var felt = Shapes.Rectangle(SKRect.Inflate(box, 0.75f, 0.75f));
        canvas.Fill(felt, RoseFelt.Top.Towards(RoseFelt.Bottom, 0.5f));
        var letter = box.Shrunk(box.Width * 0.045f);
        using var outline = Shapes.Rounded(letter, box.Width * 0.05f);
        canvas.DropShadow(outline, RoseFelt.Shade.Opacity(0.5f), drop: box.Width * 0.012f, blur: box.Width * 0.025f);
        Envelope(canvas, letter, corner: box.Width * 0.05f, seal: 0.32f);
    }

    /// <summary>Paints the frame around a piece that the player has won again.</summary>
    public static void Frame(SKCanvas canvas, Look look, SKRect box)
    {
        using var frame = Shapes.Rounded(box.Shrunk(5), 14);
        canvas.Stroke(frame, Glow, 20, blur: 16);
        canvas.Stroke(frame, look.Skin.Price.Deep, 12);
        canvas.Stroke(frame, White, 5);
    }

    /// <param name="seal">The size of the seal, as a fraction of the envelope's width.</param>
    static void Envelope(SKCanvas canvas, SKRect box, float corner, float seal)
    {
        var fold = Hex("#B4646A");
        var unit = box.Width / 100;
        using var paper = Shapes.Rounded(box, corner);
        canvas.Fill(paper, Gradient.Down(box, Hex("#F3CFC8"), Hex("#FBE2DA")));
        canvas.Within(paper, () =>
        {
            using var pocket = Shapes.Polygon(box.At(0, 1), box.At(0.5f, 0.44f), box.At(1, 1));
            canvas.Fill(pocket, fold.Opacity(0.4f), blur: 2 * unit);
            canvas.Fill(pocket, Gradient.Down(box, Hex("#FFF4EA"), Hex("#FCE6DC")));
            using var flap = Shapes.Polygon(box.At(-0.02f, 0), box.At(0.5f, 0.58f), box.At(1.02f, 0));
            canvas.DropShadow(flap, fold.Opacity(0.6f), drop: 1.5f * unit, blur: 3 * unit);
            canvas.Fill(flap, Gradient.Down(box, Hex("#FFFBF2"), Hex("#FCE6DC")));
        });
        PaintHeart(canvas, box.At(0.5f, 0.54f), box.Width * seal);
    }

    static void PaintHeart(SKCanvas canvas, SKPoint centre, float size)
    {
        using var heart = Shapes.Drawn(HeartShape, centre, size);
        canvas.DropShadow(heart, Rose.Lip, drop: size * 0.045f, blur: 0);
        canvas.Fill(heart, Gradient.Down(heart.Bounds, Rose.Light, Rose.Deep));
        canvas.EdgeInside(heart, White.Opacity(0.5f), y: size * 0.025f, blur: size * 0.02f);
        using var gleam = Shapes.Drawn("M0.2 -0.31 Q0.37 -0.32 0.39 -0.15", centre, size);
        canvas.Stroke(gleam, White.Opacity(0.8f), size * 0.06f);
    }
}
