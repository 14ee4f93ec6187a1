using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Brush;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The golden thread that joins a pair. Each match has its own.</summary>
public sealed class NBRLineDrawer : Graphic
{
    /// <summary>How long the line takes to reach the second tile.</summary>
    public const float DrawSeconds = 0.16f;

    const float FadeSeconds = 0.22f;

    /// <summary>The thread's width and the radius of its bends, as parts of a cell.</summary>
    const float Width = 0.09f, Bend = 0.34f;

    const int GlowSteps = 8; // so many that the glow looks smooth

    readonly SKPaint[] pens;
    readonly float bend;
    SKPathMeasure? way;
    SKPath? drawn;

    /// <param name="cell">The side of a cell.</param>
    public NBRLineDrawer(float cell)
    {
        var gold = Theme.Skin.Price;
        var width = Width * cell;
        bend = Bend * cell;
        pens =
        [
            .. Enumerable.Range(0, GlowSteps).Select(step =>
                Pen(width * (4.6f - 3.2f * step / GlowSteps), Glow.Opacity(0.05f + 0.015f * step))),
            Pen(width * 1.35f, gold.Deep),
            Pen(width * 0.9f, gold.Light),
            Pen(width * 0.3f, White),
        ];
    }

    /// <param name="path">The middles of the cells, seen from the object's pivot; y points up.</param>
    public void DrawPath(IEnumerable<Vector2> path)
    {
        SKPoint[] cells = [.. path.Select(cell => new SKPoint(cell.X, -cell.Y))];
        using var line = Shapes.Build(line =>
        {
            line.MoveTo(cells[0]);
            foreach (var (corner, next) in cells[1..].Zip(cells[2..]))
                line.ArcTo(corner, next, bend);
            line.LineTo(cells[^1]);
        });
        way = new(line, forceClosed: false);
        Object.Animate(0, way.Length, DrawSeconds, Reach, Ease.OutQuad);
    }

    public void ClearPath() => Object.Fade(0, FadeSeconds).Then(Object.Destroy);

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (drawn == null)
            return;

        using var veil = opacity < 1 ? new SKPaint { Color = Veil(opacity) } : null;
        if (veil != null)
            canvas.SaveLayer(veil);
        foreach (var pen in pens)
            canvas.DrawPath(drawn, pen);
        if (veil != null)
            canvas.Restore();
    }

    protected override void OnDestroy()
    {
        way?.Dispose();
        drawn?.Dispose();
        foreach (var pen in pens)
            pen.Dispose();
    }

    void Reach(float length)
    {
        drawn?.Dispose();
        drawn = way!.GetSegment(0, length, startWithMoveTo: true);
        Redraw();
    }
}
