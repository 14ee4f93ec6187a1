/*
 * Paints three sample lines side by side on paper, with a starred tile at both ends of each. The
 * corners are kept in grid units, which the painting scales by the cell size and moves to the
 * middle of each third of the strip.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>A strip of paper that shows which lines may join a pair: those of one, two or three strokes.</summary>
sealed class LineStrip : Painting
{
    /// <summary>The corners of each line on a small grid, from tile to tile.</summary>
    static readonly SKPoint[][] Lines =
    [
        [new(0, 0.5f), new(3, 0.5f)],
        [new(0.2f, 0), new(2.8f, 0), new(2.8f, 1)],
        [new(0, 1), new(0, 0), new(3, 0), new(3, 1)],
    ];

    const float Cell = 56, TileSize = 48;

    protected override object State => "lines";

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 40, 40);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        using var paper = Shapes.Rounded(box, look.Skin.Corners.Row);
        canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.4f), drop: 8, blur: 20);
        Surfaces.Paper(canvas, look, paper);
        foreach (var (i, line) in Lines.Index())
        {
            // The middles lie at 1/6, 3/6 and 5/6 of the width. Each sample is 3 cells wide, so it
            // starts 1.5 cells (84) further left, and half a cell (28) above the middle.
            var corner = new SKPoint(box.At((2 * i + 1) / 6f, 0).X - 1.5f * Cell, box.MidY - Cell / 2);
            Draw(canvas, look, [.. line.Select(point => corner.Moved(point.X * Cell, point.Y * Cell))]);
        }
    }

    static void Draw(SKCanvas canvas, Look look, SKPoint[] line)
    {
        using var thread = Shapes.Build(path =>
        {
            path.MoveTo(line[0]);
            // Only inner corners are rounded. Two points give no pair here and leave a straight
            // line, three give one arc, four give two.
            foreach (var (at, next) in line[1..].Zip(line[2..]))
                path.ArcTo(at, next, 16);
            path.LineTo(line[^1]);
        });
        canvas.Stroke(thread, look.Skin.Price.Lip, 13);
        canvas.Stroke(thread, look.Skin.Price.Deep, 8);
        // The tiles come last, so that they cover the thread's ends.
        foreach (var end in new[] { line[0], line[^1] })
        {
            Tile.Letter(canvas, look, Geometry.BoxAround(end, TileSize, TileSize), "");
            look.Pictures.Show(canvas, "nimbrel-star", end.Moved(0, -2), TileSize * 0.72f, shadow: 0);
        }
    }
}
