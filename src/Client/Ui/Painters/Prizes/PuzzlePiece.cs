using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Painters;

/// <summary>Cuts puzzle pieces, and paints them in felt, in enamel or with their part of a picture.</summary>
public static class PuzzlePiece
{
    /// <summary>How far an ear stands out, as a part of its side.</summary>
    public const float Reach = 0.26f;

    /// <summary>
    /// Half a side of a piece, up to the top of its ear, as three curves. Each point says how far it lies along the
    /// side, and how far out of it. The other half is its mirror image, so that neighbours always fit.
    /// </summary>
    static readonly SKPoint[] HalfSide =
    [
        new(0, 0), new(0.14f, -0.01f), new(0.3f, -0.045f), new(0.39f, -0.025f), new(0.47f, 0), new(0.41f, 0.06f),
        new(0.38f, 0.12f), new(0.345f, 0.2f), new(0.41f, Reach), new(0.5f, Reach),
    ];

    static readonly SKPoint[] Side =
        [.. HalfSide, .. HalfSide[..^1].Reverse().Select(at => new SKPoint(1 - at.X, at.Y))];

    /// <summary>A piece's place in the whole, without its ears.</summary>
    /// <param name="piece">From 0, line by line.</param>
    public static SKRect Cell(SKRect whole, int piece, int across, int lines)
    {
        var (width, height) = (whole.Width / across, whole.Height / lines);
        return Box(whole.Left + piece % across * width, whole.Top + piece / across * height, width, height);
    }

    public static SKPath Outline(SKRect cell, PuzzleSides sides) => Shapes.Build(path =>
    {
        path.MoveTo(cell.At(0, 0));
        Cut(path, cell.At(0, 0), cell.At(1, 0), sides.Top);
        Cut(path, cell.At(1, 0), cell.At(1, 1), sides.Right);
        Cut(path, cell.At(1, 1), cell.At(0, 1), sides.Bottom);
        Cut(path, cell.At(0, 1), cell.At(0, 0), sides.Left);
        path.Close();
    });

    /// <summary>Paints a piece of felt that hides its part of the picture.</summary>
    public static void Felt(SKCanvas canvas, Look look, SKPath piece)
    {
        var felt = look.Skin.Felt;
        var size = piece.Bounds.Width;
        canvas.Stroke(piece, felt.Shade, 2); // or the picture would glimmer between two covers
        canvas.Fill(piece,
            Gradient.Down(piece.Bounds, felt.Top.Towards(White, 0.07f), felt.Top.Towards(felt.Bottom, 0.6f)));
        canvas.EdgeInside(piece, White.Opacity(0.3f), y: size * 0.016f, blur: size * 0.016f);
        canvas.EdgeInside(piece, felt.Shade.Opacity(0.6f), y: -size * 0.022f, blur: size * 0.03f);
        canvas.Stroke(piece, felt.Shade.Opacity(0.8f), 2);
    }

    /// <param name="halo">Whether to add a white edge, so that a single piece stands out from what it lies on.</param>
    public static void Enamel(SKCanvas canvas, SKPath piece, SKColor color, bool halo = true)
    {
        var box = piece.Bounds;
        var lip = color.Darker(0.5f);
        if (halo)
            canvas.Stroke(piece, White, box.Width * 0.1f);
        canvas.Fill(piece, Gradient.Down(box, color.Towards(White, 0.3f), color));
        canvas.EdgeInside(piece, White.Opacity(0.7f), y: box.Height * 0.04f, blur: box.Height * 0.02f);
        canvas.EdgeInside(piece, lip.Opacity(0.5f), y: -box.Height * 0.05f, blur: box.Height * 0.04f);
        canvas.Stroke(piece, lip, box.Width * 0.025f);
    }

    /// <summary>The pressed edge of a piece that lies in its picture.</summary>
    public static void Seam(SKCanvas canvas, SKPath piece)
    {
        using var below = piece.Moved(0.8f, 1.6f);
        canvas.Stroke(below, White.Opacity(0.3f), 1.8f);
        canvas.Stroke(piece, SKColors.Black.Opacity(0.32f), 2.2f);
    }

    static void Cut(SKPathBuilder path, SKPoint from, SKPoint to, Joint joint)
    {
        var along = to - from;
        SKPoint At(int i) => from.Moved(
            along.X * Side[i].X + along.Y * Side[i].Y * (int)joint,
            along.Y * Side[i].X - along.X * Side[i].Y * (int)joint);

        for (var i = 1; i < Side.Length; i += 3)
            path.CubicTo(At(i), At(i + 1), At(i + 2));
    }
}
