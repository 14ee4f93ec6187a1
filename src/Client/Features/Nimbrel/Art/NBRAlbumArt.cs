/*
 * Paints two separate pieces for the album, a stack of paper and a seal with a tick. Both work
 * from the box they are given and take their main colours from the skin, so they follow a change
 * of skin.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Nimbrel;

static class NBRAlbumArt
{
    /// <summary>A page of heavy paper, with others below it.</summary>
    public static void PaintSheet(SKCanvas canvas, Look look, SKRect box)
    {
        var paper = look.Skin.Paper;
        // The lowest page comes first, so that the one at 8 covers it and leaves only a strip of
        // its edge visible.
        foreach (var below in new[] { 16f, 8 })
        {
            using var page = Shapes.Rounded(box.Moved(0, below), 26);
            canvas.DropShadow(page, look.Skin.Shadow.Opacity(0.35f), drop: 8, blur: 22);
            canvas.Fill(page, paper.Edge);
        }

        using var sheet = Shapes.Rounded(box, 26);
        canvas.Fill(sheet, Gradient.Down(box, paper.Top, paper.Bottom));
        canvas.EdgeInside(sheet, White.Opacity(0.8f), y: 3, blur: 3);
        using var line = Shapes.Rounded(box.Shrunk(18), 14);
        canvas.Stroke(line, paper.Edge.Opacity(0.5f), 2.5f);
    }

    /// <summary>A green seal with a tick.</summary>
    public static void PaintTick(SKCanvas canvas, Look look, SKRect box)
    {
        // In a box 100 wide the radius is 44, and the white rim of 5 reaches 2.5 further, so the
        // seal stays inside the width.
        using var seal = Shapes.Circle(box.Centre, box.Width * 0.44f);
        canvas.DropShadow(seal, look.Skin.Shadow.Opacity(0.5f), drop: 4, blur: 8);
        Surfaces.Enamel(canvas, look.Skin.Primary, seal);
        canvas.Stroke(seal, White, box.Width * 0.05f);
        LineIcon.Check.Paint(canvas, box.Centre, box.Width * 0.56f, White);
    }
}
