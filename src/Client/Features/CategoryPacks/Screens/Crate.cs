/*
 * Draws the wooden crate in layers on a Skia canvas, together with its label and a wax seal.
 * Crate.Front derives the front from the whole box, and both halves of the crate and CrateLabel
 * measure from it, so they must be given the same box to line up. The caller paints the back, then
 * the goods, then the front, as PaintSmall does with three letter tiles. CrateLabel chooses
 * between a progress label and a price tag by whether Progress is null. WaxSeal paints its picture
 * separately from the scene object that shows it and the sequence that stamps it.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>
/// Paints a fruit crate, seen from the end with the label. The back and the front are separate, so that something can
/// stand between them.
/// </summary>
static class Crate
{
    public const float GoodsY = 100, GoodsSize = 220;

    /// <summary>
    /// Front and the small picture count on these proportions: a box of this size gives a front of
    /// 470 by 232, and leaves 178 above it for the goods.
    /// </summary>
    public static readonly Vector2 Size = new(486, 410);

    const float FrontHeight = 232, Post = 40;

    /// <summary>
    /// Canvas coordinates grow downwards, so the front is measured up from the bottom edge. The 8
    /// on either side keep it narrower than the box.
    /// </summary>
    public static SKRect Front(SKRect box) => new(box.Left + 8, box.Bottom - FrontHeight, box.Right - 8, box.Bottom);

    public static void PaintBack(SKCanvas canvas, Look look, SKRect box)
    {
        var front = Front(box);
        using var whole = Shapes.Rounded(front, 12);
        // The shadow is that of the front, but it is painted here, so that it falls beneath the
        // goods and not over them.
        canvas.DropShadow(whole, look.Skin.Shadow.Opacity(0.55f), drop: 10, blur: 18);

        // A trapezium for the inner wall. Its lower corners lie 8 below the top of the front,
        // which covers the seam, and its upper ones are 62 above and 44 further in, which gives
        // depth.
        using var inside = Shapes.Polygon(
            front.At(0, 0).Moved(4, 8), front.At(0, 0).Moved(44, -62), front.At(1, 0).Moved(-44, -62),
            front.At(1, 0).Moved(-4, 8));
        var wood = look.Skin.Wood;
        canvas.Fill(inside, Gradient.Down(inside.Bounds, wood.Lip, wood.Line.Darker(0.45f)));
        canvas.Stroke(inside, wood.Deep, 12);

        // Straw, for the goods to lie in.
        for (var stalk = 0; stalk < 46; stalk++)
        {
            // Steps of 0.618, wrapped at 1, scatter the stalks without a visible row: 0, 0.618,
            // 0.236, 0.854. Nothing is random, so each repaint gives the same straw.
            var along = stalk * 0.618f % 1;
            // Another step, so that lean doesn't follow position. The result runs from -0.5 to
            // just under 0.5; stalk 1 gets -0.123.
            var lean = stalk * 0.377f % 1 - 0.5f;
            // Roots keep to the middle 76% of the width, and start 8 below the front's top edge,
            // where the front hides them.
            var root = front.At(0.12f + 0.76f * along, 0).Moved(0, 8);
            // The tip is 30 to 55 above the root: stalk 5 gives 35 % 26 = 9, so 39. The invariant
            // format matters, because a decimal comma from the player's culture would spoil the
            // path.
            using var straw = Shapes.Drawn(
                FormattableString.Invariant($"M0 0 Q{lean * 20} -30 {lean * 90} {-30 - stalk * 7 % 26}"), root);
            canvas.Stroke(straw, Hex("#C8922E").Towards(Hex("#FFE9A0"), stalk / 46f), 6);
        }
    }

    public static void PaintFront(SKCanvas canvas, Look look, SKRect box)
    {
        const float gap = 8;
        var front = Front(box);
        // The dark ground shows through the gaps between the slats. It is 6 smaller on each side,
        // so that it doesn't peep out around them.
        using var dark = Shapes.Rounded(front.Shrunk(6), 8);
        canvas.Fill(dark, look.Skin.Wood.Line.Darker(0.5f));

        // Three slats and two gaps fill the height exactly: (232 - 16) / 3 = 72, with tops at 0,
        // 80 and 160.
        var height = (front.Height - 2 * gap) / 3;
        for (var slat = 0; slat < 3; slat++)
        {
            var top = front.Top + slat * (height + gap);
            using var board = Shapes.Rounded(Box(front.Left, top, front.Width, height), 8);
            Surfaces.WoodBoard(canvas, look, board);
        }

        // The posts come after the slats, because they cover the slats' ends.
        foreach (var left in new[] { front.Left, front.Right - Post })
        {
            // The post rises 6 above the slats, and its height grows by the same 6, so that it
            // still ends at the bottom of the front.
            var upright = Box(left, front.Top - 6, Post, front.Height + 6);
            using var post = Shapes.Rounded(upright, 8);
            canvas.Fill(post, look.Skin.Shadow.Opacity(0.4f), blur: 8);
            canvas.Fill(post, Gradient.Down(upright, look.Skin.Wood.Light, look.Skin.Wood.Deep));
            Grain.Along(canvas, post, look.Skin.Wood, upright: true, offset: left);
            canvas.EdgeInside(post, White.Opacity(0.6f), y: 3, blur: 2);
            using var nails = Shapes.Circles([.. new[] { 0.17f, 0.51f, 0.85f }.Select(y => (upright.At(0.5f, y), 5f))]);
            canvas.Fill(nails, look.Skin.Wood.Line);
        }
    }

    /// <summary>Paints a crate with letters as a small picture, for the lobby's shelf and the menu.</summary>
    public static void PaintSmall(SKCanvas canvas)
    {
        var look = Theme.Look;
        var box = Box(13, 60, Size.X, Size.Y);
        PaintBack(canvas, look, box);
        // The order is the overlap: B comes last and stands before A and C. The front begins at y
        // = 238, so it hides the feet of A and C, which reach about 280, while B ends at 230.
        foreach (var (letter, x, y, tilt) in new[] { ("A", 120, 190, -14), ("C", 392, 190, 14), ("B", 256, 140, 0) })
        {
            canvas.Save();
            // The tilt turns about the tile's own centre. Save and Restore keep it from adding to
            // the next tile's.
            canvas.RotateDegrees(tilt, x, y);
            Tile.Letter(canvas, look, BoxAround(new(x, y), 180, 180), letter);
            canvas.Restore();
        }

        PaintFront(canvas, look, box);
        using var label = Shapes.Rounded(BoxAround(Front(box).Centre, 270, 120), 18);
        Surfaces.Enamel(canvas, look.Skin.Alert, label);
    }
}

/// <summary>
/// The writing on a crate. A pack that the player owns has a coloured label with the progress, any other has a plain
/// one and a price tag.
/// </summary>
sealed class CrateLabel : Painting
{
    public CrateLabel() => Margin = 16;

    /// <summary>
    /// The pack, the number of its finished levels, and the number of all its levels. A locked pack has no progress.
    /// </summary>
    public (CategoryPackInfo? Pack, int? Progress, int Size) Shown
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>
    /// PackId stands for the title, colour, suffix and cost, which Paint reads too. Anything else
    /// that Paint comes to depend on must be added here to count as a change.
    /// </summary>
    protected override object State => (Shown.Pack?.PackId, Shown.Progress, Shown.Size);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        if (Shown.Pack is not { } pack)
            return;

        var front = Crate.Front(box);
        var paper = SKRect.Inflate(front, -50, -20);
        // Without progress the pack's own colour is dropped for None, which also makes PaintPaper
        // leave out the border.
        var colour = CategoryPacksManager.GetColor(Shown.Progress == null ? CategoryColorCode.None : pack.Color);
        // Zero still counts as progress: an owned pack with no finished level gets the meter, and
        // only null leads to the price.
        if (Shown.Progress is { } done)
        {
            PaintPaper(canvas, look, paper, colour);
            var meter = BoxAround(paper.At(0.5f, 0.73f), paper.Width - 56, 48);
            // The lower bound of 1 prevents a division by zero for a pack without levels.
            Painters.ProgressBar.Paint(canvas, look, meter, (float)done / Math.Max(Shown.Size, 1), look.Skin.Primary);
            look.Letters.Write(canvas, $"{done}/{Shown.Size}", meter.Centre.Moved(0, 1), TextStyles.Prize(34));
        }
        else
        {
            // The paper shrinks to a strip of 58 for the title, which leaves the slats bare behind
            // the price tag.
            PaintPaper(canvas, look, BoxAround(paper.At(0.5f, 0.1f), paper.Width, 58), colour);
            PaintPrice(canvas, look, paper.At(0.5f, 0.72f), pack.Cost, colour);
        }

        // The title follows the paper: the middle of the strip, or the space above the meter.
        var title = paper.At(0.5f, Shown.Progress == null ? 0.1f : 0.33f);
        var style = new TextStyle(pack.Title.Length > 12 ? 38 : 50, look.Skin.Ink);
        look.Letters.Write(canvas, pack.Title, title, style, room: paper.Width - 36);
        // The disc's centre is 34 above the front and its radius is 44, so it overlaps the corner
        // by 10.
        PaintNumeral(canvas, look, front.At(1, 0).Moved(-52, -34), pack.Suffix, colour);
    }

    static void PaintPaper(SKCanvas canvas, Look look, SKRect paper, CategoryColor colour)
    {
        using var sheet = Shapes.Rounded(paper, 12);
        canvas.DropShadow(sheet, look.Skin.Shadow.Opacity(0.45f), drop: 3, blur: 6);
        canvas.Fill(sheet, Gradient.Down(paper, colour.ColorValue.Towards(White, 0.35f), colour.ColorValue));
        if (colour.ColorType == CategoryColorCode.None)
            return;

        canvas.Stroke(sheet, look.Skin.Paper.Top, 7);
        using var rule = Shapes.Rounded(paper.Shrunk(12), 8);
        canvas.Stroke(rule, colour.Deep.Opacity(0.55f), 3);
    }

    static void PaintPrice(SKCanvas canvas, Look look, SKPoint centre, decimal cost, CategoryColor colour)
    {
        // All parts of the tag are placed around the centre and drawn inside this Save, so the
        // coin and the figures tilt with the paper.
        canvas.Save();
        canvas.RotateDegrees(-4, centre.X, centre.Y);
        using var tag = Shapes.Drawn("M-92 -46 H120 Q132 -46 132 -34 V34 Q132 46 120 46 H-92 L-136 14 V-14 Z", centre);
        canvas.DropShadow(tag, look.Skin.Shadow.Opacity(0.5f), drop: 5, blur: 8);
        canvas.Fill(tag, Gradient.Down(tag.Bounds, look.Skin.Paper.Top, colour.ColorValue));
        using var hole = Shapes.Circle(centre.Moved(-108, 0), 9);
        canvas.Fill(hole, look.Skin.Wood.Line);
        // The twine begins at -108, the centre of the hole, and is painted after it, so that it
        // seems to come out of it.
        using var twine = Shapes.Drawn("M-108 0 C-150 -10 -170 -20 -208 -52", centre);
        canvas.Stroke(twine, look.Skin.Alert.Deep, 5);

        look.Pictures.Show(canvas, "coin", centre.Moved(-54, 0), 60);
        // The coin covers -84 to -24 from the centre. A room of 140 around 50 keeps the figures
        // between -20 and 120, clear of the coin and inside the tag's edge at 132.
        look.Letters.Write(
            canvas, cost.ToString("N0", Localization.Numbers), centre.Moved(50, 2), new(54, look.Skin.Ink), room: 140);
        canvas.Restore();
    }

    static void PaintNumeral(SKCanvas canvas, Look look, SKPoint centre, string numeral, CategoryColor colour)
    {
        using var disc = Shapes.Circle(centre, 44);
        canvas.DropShadow(disc, look.Skin.Shadow.Opacity(0.5f), drop: 4, blur: 8);
        canvas.Fill(disc, Gradient.Down(disc.Bounds, colour.ColorValue.Towards(White, 0.5f), colour.ColorValue));
        using var rule = Shapes.Circle(centre, 37);
        canvas.Stroke(rule, colour.Deep.Opacity(0.55f), 3);
        look.Letters.Write(canvas, numeral, centre.Moved(0, 1), new(44, look.Skin.Ink), room: 60);
    }
}

/// <summary>A seal of red wax with a tick in it, which marks a finished pack.</summary>
static class WaxSeal
{
    public const string Picture = "packs/seal";

    public static SceneObject Add(SceneObject parent, float size)
    {
        var seal = new SceneObject("Seal", parent) { Size = new(size) };
        seal.Add(new Artwork { Name = Picture });
        return seal;
    }

    /// <summary>
    /// Size, turn and fade start together. The seal is opaque after 0.12 seconds, before it lands
    /// at 0.18, and the sound follows the landing.
    /// </summary>
    public static Sequence Stamp(SceneObject seal) => seal.Sequence()
        .Append(seal.Grow(1, 0.18f, Ease.InCirc, from: 1.6f))
        .Join(seal.Turn(0, 0.18f, Ease.Linear, from: 80))
        .Join(seal.Fade(1, 0.12f, from: 0))
        .Call(() => Sound.Play("TicketStamp"));

    public static void Paint(SKCanvas canvas)
    {
        var centre = new SKPoint(256, 250);
        var light = Hex("#F0553A");
        var deep = Hex("#A81E16");
        var shade = Hex("#560A08");
        // Two waves make the rim uneven, with a reach between 200 and 236. Their factors, 9 and 4,
        // must be whole numbers, or the outline would jump where the turn closes.
        using var wax = Shapes.Polygon(
        [
            .. from step in Enumerable.Range(0, 120)
               let turn = step * MathF.Tau / 120
               let reach = 218 + 10 * MathF.Sin(turn * 9) + 8 * MathF.Sin(turn * 4 + 1)
               select centre.Moved(reach * MathF.Cos(turn), reach * MathF.Sin(turn)),
        ]);
        canvas.Fill(wax, Gradient.Down(wax.Bounds, light, deep));
        canvas.EdgeInside(wax, White.Opacity(0.5f), y: 10, blur: 10);
        canvas.EdgeInside(wax, shade.Opacity(0.7f), y: -14, blur: 16);

        using var die = Shapes.Circle(centre, 158);
        canvas.Fill(die, Gradient.Down(die.Bounds, deep, light.Towards(deep, 0.35f)));
        // Light and shade change places compared with the rim: the shade now lies along the top,
        // so the die looks pressed in.
        canvas.EdgeInside(die, shade.Opacity(0.8f), y: 12, blur: 14);
        canvas.EdgeInside(die, White.Opacity(0.35f), y: -6, blur: 4);
        // The dark tick goes first and 10 lower, so that it remains as a shadow under the pale
        // one.
        LineIcon.Check.Paint(canvas, centre.Moved(0, 10), 270, shade.Opacity(0.7f));
        LineIcon.Check.Paint(canvas, centre, 270, Hex("#FFD9A0"));
    }
}
