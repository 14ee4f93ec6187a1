/*
 * Supplies the artwork of the bingo event as drawing code. Ball, Daub and Rail return a Painting
 * whose state lists the arguments that shape the picture, while Card, Highlight and Cask paint
 * straight into a given box. Balls and daubs take their colours from the shared Columns table, so
 * a number's ball and its ink match if both use the same column. The remaining colours come mostly
 * from the look's skin. Card paints neither letters nor numbers.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.WordBingo;

/// <summary>
/// Paints the balls, the ink, the card and the chute of the bingo. The colours of the columns are the same in every
/// theme.
/// </summary>
static class BingoArt
{
    public const string Picture = "bingo-ball", Letters = "BINGO";

    /// <summary>The card's measures: a cell, the border around the cells, and the band for the letters.</summary>
    public const float Cell = 140, Border = 24, Head = 124;

    static readonly SKColor Print = Hex("#3B2A20"), Ivory = Hex("#FFFBF0");

    /// <summary>
    /// Indexed by column from 0 to 4, one entry for each character of Letters. Any other column
    /// would throw, so both must change together.
    /// </summary>
    static readonly EnamelTone[] Columns =
    [
        new(Light: Hex("#FF8A66"), Deep: Hex("#D9381E"), Lip: Hex("#8A1E0E"), Letters: White),
        new(Light: Hex("#FFDC6B"), Deep: Hex("#F29D12"), Lip: Hex("#A35C08"), Letters: White),
        new(Light: Hex("#93D85F"), Deep: Hex("#2E9440"), Lip: Hex("#175A2B"), Letters: White),
        new(Light: Hex("#6CC6F2"), Deep: Hex("#1F77C2"), Lip: Hex("#12467A"), Letters: White),
        new(Light: Hex("#CD92EE"), Deep: Hex("#823FB8"), Lip: Hex("#4C1F76"), Letters: White),
    ];

    /// <summary>
    /// Paints the event's picture, a ball whose number is still a surprise. On the board, a letter on it could be
    /// mistaken for one of the word.
    /// </summary>
    public static void Emblem(SKCanvas canvas) => Ball(canvas, Theme.Look, new(256, 256), 226, column: 0, "?");

    public static Painting Ball(int column, string text) => new(
        (canvas, look, box) =>
        {
            // The shadow follows the box while the ball follows half its width, so the two match
            // only in a square box. The shadow's drop of 5 and blur of 8 fit into the margin of
            // 16.
            using var ball = Shapes.Oval(box);
            canvas.DropShadow(ball, look.Skin.Shadow.Opacity(0.35f), drop: 5, blur: 8);
            Ball(canvas, look, box.Centre, box.Width / 2, column, text);
        },
        margin: 16, state: ("bingo ball", column, text));

    /// <summary>Paints a spot of ink that isn't quite round, with a few drops beside it.</summary>
    /// <param name="number">The number that is marked. It decides the colour and the shape of the spot.</param>
    public static Painting Daub(int number) => new(
        (canvas, _, box) =>
        {
            var tone = Columns[BingoCard.ColumnOf(number)];
            var radius = box.Width * 0.4f;
            // The number is the seed, so a spot keeps its shape each time it is painted. The
            // circles draw their values first and the drops after them; an extra draw in between
            // would reshape the drops.
            var hand = new Random(number);
            // Nine circles sit on a ring of 0.36 radius. Each is at least 0.62 radius large and so
            // covers the centre, which leaves no hole, and the uneven rim reaches between 0.98 and
            // 1.08 radius.
            using var blot = Shapes.Union(Enumerable.Range(0, 9).Select(i => Shapes.Circle(
                OnCircle(box.Centre, radius * 0.36f, MathF.Tau * i / 9), radius * (0.62f + 0.1f * hand.NextSingle()))));
            // The ink stays translucent throughout, so whatever lies beneath it still shows.
            canvas.Fill(blot, Gradient.Around(box.Centre, radius,
                (0, tone.Light.Opacity(0.62f)), (0.75f, tone.Light.Opacity(0.8f)), (1, tone.Deep.Opacity(0.85f))));
            for (var i = 0; i < 3; i++)
            {
                // The drops lie 0.48 of the width from the centre. In a box of 140 that is 67, and
                // with a drop of up to 6 they can pass the edge at 70 by about 3, which the margin
                // of 8 takes up.
                var at = OnCircle(box.Centre, radius * 1.2f, MathF.Tau * hand.NextSingle());
                using var drop = Shapes.Circle(at, 2.5f + 3.5f * hand.NextSingle());
                canvas.Fill(drop, tone.Deep.Opacity(0.7f));
            }
        },
        margin: 8, state: ("daub", number));

    public static void Card(SKCanvas canvas, Look look, SKRect box)
    {
        var skin = look.Skin;
        var radius = look.Skin.Corners.Button;
        using var sheet = Shapes.Rounded(box, radius);
        canvas.DropShadow(sheet, skin.Paper.Shade.Opacity(0.5f), drop: 12, blur: 22);
        // Without blur this is a hard edge 6 below the sheet, which makes the card look thick.
        canvas.DropShadow(sheet, skin.Info.Lip, drop: 6, blur: 0);
        Surfaces.Enamel(canvas, skin.Info, sheet);

        // Leaves the head band free above the cells. With a CardSize of 5 the cells take 700 by
        // 700, so a box with equal borders is 748 wide and 848 high.
        var field = Box(box.Left + Border, box.Top + Head, Cell * BingoCard.CardSize, Cell * BingoCard.CardSize);
        using var paper = Shapes.Rounded(field, radius - Border / 2);
        canvas.Fill(paper, Gradient.Down(field, Ivory, skin.Paper.Top));
        // Clips the cells to the paper, or the square corner cells would stick out past its
        // rounded corners.
        canvas.Within(paper, () =>
        {
            for (var i = 0; i < BingoCard.Cells; i++)
            {
                var (row, column) = Math.DivRem(i, BingoCard.CardSize);
                using var cell = Shapes.Rectangle(Box(field.Left + column * Cell, field.Top + row * Cell, Cell, Cell));
                // Tints odd cells only. With an odd CardSize this gives a chequered pattern: at 5,
                // cell 4 ends a row plain and cell 5 starts the next one tinted. An even size
                // would give stripes.
                canvas.Fill(cell, skin.Paper.Inset.Opacity(i % 2 * 0.45f));
                canvas.Stroke(cell, skin.Paper.Edge, 2.5f);
            }
        });
        canvas.EdgeInside(paper, skin.Info.Lip.Opacity(0.45f), y: 4, blur: 8);
    }

    public static void Highlight(SKCanvas canvas, Look look, SKRect box)
    {
        // Half of the 4 wide stroke falls outside the shape, so the mark stays 5 inside the box.
        using var mark = Shapes.Rounded(box.Shrunk(7), look.Skin.Corners.Ribbon);
        canvas.Fill(mark, look.Skin.Price.Light.Opacity(0.6f));
        canvas.Stroke(mark, look.Skin.Price.Deep, 4);
    }

    /// <summary>Paints one of the two boards between which the balls roll.</summary>
    public static Painting Rail(bool isBehind) => new(
        (canvas, look, box) =>
        {
            using var board = Shapes.Rounded(box, 16);
            // Only the front board casts shadows. The larger one reaches about 18 + 22 = 40 down,
            // within the margin of 44.
            if (!isBehind)
            {
                canvas.DropShadow(board, look.Skin.Paper.Shade.Opacity(0.5f), drop: 18, blur: 22);
                canvas.DropShadow(board, look.Skin.Wood.Lip, drop: 7, blur: 0);
            }

            Surfaces.WoodBoard(canvas, look, board);
            // Darkens the rear board towards the bottom. It has to follow WoodBoard, which would
            // otherwise cover it.
            if (isBehind)
                canvas.Fill(board, Gradient.Down(box, look.Skin.Wood.Lip.Opacity(0.25f), look.Skin.Wood.Lip));
        },
        margin: 44, state: ("chute", isBehind));

    /// <summary>Paints the small cask from which the balls come.</summary>
    public static void Cask(SKCanvas canvas, Look look, SKRect box)
    {
        var radius = box.Width / 2;
        using var outline = Shapes.Circle(box.Centre, radius);
        canvas.DropShadow(outline, look.Skin.Paper.Shade.Opacity(0.5f), drop: 14, blur: 20);
        canvas.DropShadow(outline, look.Skin.Wood.Lip, drop: 7, blur: 0);
        Surfaces.WoodRing(canvas, look, box.Centre, radius, rim: 26);
        // The 26 is the rim given to WoodRing, so the felt fills exactly what the ring leaves
        // open. Change both together.
        using var bed = Shapes.Circle(box.Centre, radius - 26);
        Surfaces.Felt(canvas, look, bed);
    }

    /// <summary>
    /// Every measure is a share of the radius, so the large emblem and a small ball look alike. The
    /// layers go from the outside in, and the gleam comes last to lie on top.
    /// </summary>
    static void Ball(SKCanvas canvas, Look look, SKPoint centre, float radius, int column, string text)
    {
        var tone = Columns[column];
        // The light sits up and to the right, about 0.57 radius from the centre. The far edge is
        // then 1.57 away, so the gradient of 1.6 reaches its darkest tone just about there.
        var sun = centre.Moved(radius * 0.35f, -radius * 0.45f);
        using var ball = Shapes.Circle(centre, radius);
        canvas.Fill(ball, Gradient.Around(sun, radius * 1.6f, (0, tone.Light), (0.6f, tone.Deep), (1, tone.Lip)));
        canvas.EdgeInside(ball, tone.Light.Opacity(0.6f), y: -radius * 0.05f, blur: radius * 0.1f);

        using var ring = Shapes.Circle(centre, radius * 0.72f);
        canvas.Stroke(ring, Ivory.Opacity(0.75f), radius * 0.04f);
        using var face = Shapes.Circle(centre, radius * 0.61f);
        canvas.Fill(face, Gradient.Around(sun, radius * 1.3f, (0, White), (0.6f, Ivory), (1, Hex("#E3CFA8"))));
        // Longer text is set smaller to fit the face: at radius 50, "7" gets size 50 and "42" gets
        // 40.
        look.Letters.Write(canvas, text, centre, new(radius * (text.Length > 1 ? 0.8f : 1), Print));

        // The arc runs at 0.86 radius, between the ring and the ball's edge, from near the top
        // towards the right, on the side of the light.
        using var gleam = Shapes.Build(path => path.AddArc(BoxAround(centre, radius * 1.72f, radius * 1.72f), -78, 44));
        canvas.Stroke(gleam, White.Opacity(0.85f), radius * 0.08f, blur: radius * 0.04f);
    }
}
