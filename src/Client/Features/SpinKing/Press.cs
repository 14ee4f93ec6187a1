/*
 * Draws the parts of a cider press as separate static methods without state, so that a caller can
 * move each part and stack them. Posts, Body and the private Barrel use fixed coordinates on a
 * field of 800 by 800 that starts at zero. The other public methods follow the box they get. Body
 * draws the beam, barrel, empty drums and trough in one go; Bezel belongs above the symbols and
 * has to get the same opening that Body leaves for them.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;
using static Glyphora.Client.Painters.Surfaces;

namespace Glyphora.Client.Features.SpinKing;

/// <summary>
/// Paints a cider press whose barrel contains three paper drums. Its parts are painted from back to front, each in its
/// own box, because some of them move.
/// </summary>
static class Press
{
    /// <summary>
    /// The fixed numbers in Posts, Body and Barrel are measured on this field, so changing the size
    /// alone would pull the parts out of line.
    /// </summary>
    public const float Width = 800, Height = 800;

    /// <summary>The size of the opening in the barrel, and the distance between two drums.</summary>
    public const float WindowWidth = 580, WindowHeight = 330, DrumStep = 192;

    /// <summary>The distance from the press's upper edge to the middle of the opening.</summary>
    public const float WindowY = 500;

    /// <summary>
    /// The sides bulge to about 59 and 741 at half height; the control points at 48 and 752 are not
    /// reached.
    /// </summary>
    const string BarrelShape = "M92 292 H708 C752 400 752 600 708 706 H92 C48 600 48 400 92 292 Z";

    /// <summary>Paints the two posts behind the screw.</summary>
    public static void Posts(SKCanvas canvas, Look look, SKRect box)
    {
        using var ground = Shapes.Oval(BoxAround(new(box.MidX, 786), 820, 40));
        canvas.Fill(ground, look.Skin.Paper.Shade.Opacity(0.5f), blur: 22);
        // The posts are 66 wide and stand 62 from either edge: 62 to 128 and 672 to 738.
        foreach (var x in (float[])[62, 672])
        {
            using var post = Shapes.Rounded(Box(x, 66, 66, 724), 14);
            Timber(canvas, look, post, shade: 0.22f, upright: true);
        }
    }

    /// <summary>Paints the screw, and the board at its lower end that presses the apples.</summary>
    public static void Screw(SKCanvas canvas, Look look, SKRect box)
    {
        using var board = Shapes.Rounded(Box(box.Left, box.Bottom - 34, box.Width, 34), 12);
        var rod = new SKRect(box.MidX - 25, box.Top, box.MidX + 25, box.Bottom - 40);
        using var core = Shapes.Rectangle(rod);
        Brass(canvas, look, core, shade: 0.3f);
        // The threads keep their distance of 19 whatever the height, so a taller box shows more of
        // them instead of stretched ones. A box 200 high has a rod of 160 and eight threads, at 14
        // to 147.
        for (var y = rod.Top + 14; y < rod.Bottom; y += 19)
        {
            using var thread = Shapes.Drawn("M-31 0 L31 -9 Q37 -4 31 2 L-31 11 Q-37 6 -31 0 Z", new(box.MidX, y));
            Brass(canvas, look, thread);
        }

        // The shoe hides the end of the rod, which stops 6 above the board. The board is painted
        // last and covers the shoe's lower edge.
        using var shoe = Shapes.Drawn("M-44 -22 H44 L70 2 H-70 Z", new(box.MidX, box.Bottom - 34));
        Brass(canvas, look, shoe);
        canvas.DropShadow(board, look.Skin.Shadow.Opacity(0.35f), drop: 8, blur: 12);
        Timber(canvas, look, board);
    }

    /// <summary>Paints the bar that turns the screw.</summary>
    public static void Handle(SKCanvas canvas, Look look, SKRect box)
    {
        // The bar ends 15 inside the box, and the knobs cover the outer 48 at each side, so its
        // ends stay hidden beneath them.
        using var bar = Shapes.Pill(BoxAround(box.Centre, box.Width - 30, 24));
        Timber(canvas, look, bar, shade: 0.1f);
        foreach (var x in (float[])[box.Left + 24, box.Right - 24])
        {
            using var knob = Shapes.Circle(new(x, box.MidY), 24);
            canvas.Stroke(knob, look.Skin.Alert.Lip, 5);
            Enamel(canvas, look.Skin.Alert, knob);
        }
    }

    /// <summary>Paints the head of the screw, through which the bar goes.</summary>
    public static void Hub(SKCanvas canvas, Look look, SKRect box)
    {
        using var head = Shapes.Rounded(box, 16);
        Brass(canvas, look, head);
    }

    public static void Apples(SKCanvas canvas, Look look, SKRect box)
    {
        // The odd places come first because their apples lie behind. Each apple is 112 wide but
        // only 74 from the next, so the order decides which one is seen whole.
        foreach (var i in (int[])[1, 3, 5, 0, 6, 2, 4])
        {
            var isBehind = i % 2 == 1;
            var centre = new SKPoint(box.MidX + (i - 3) * 74, box.MidY + (isBehind ? -6 : 8));
            // The tilt comes from the index and not from chance, so every repaint gives the same
            // heap. It lies between -20 and 19; for index 3 it is 141 % 40 - 20 = 1.
            look.Pictures.Show(
                canvas, isBehind ? "spins/green-apple" : "spins/red-apple", centre, 112, tilt: i * 47 % 40 - 20);
        }
    }

    /// <summary>Paints the beam, the barrel with its empty drums, and the trough below.</summary>
    public static void Body(SKCanvas canvas, Look look, SKRect box)
    {
        using var beam = Shapes.Drawn("M30 96 Q400 58 770 96 Q784 98 784 112 V146 Q784 160 770 160 H30 " +
            "Q16 160 16 146 V112 Q16 98 30 96 Z");
        canvas.DropShadow(beam, look.Skin.Shadow.Opacity(0.3f), drop: 10, blur: 14);
        Timber(canvas, look, beam);
        using var nut = Shapes.Rounded(BoxAround(new(box.MidX, 119), 132, 96), 14);
        Brass(canvas, look, nut);
        look.Pictures.Show(canvas, "apple", new(box.MidX, 117), 76);
        Rivet(canvas, look, new(95, 127), 15);
        Rivet(canvas, look, new(705, 127), 15);

        // The trough and its spout follow the barrel, since the trough begins at 702 and has to
        // cover the barrel's lower edge at 706.
        Barrel(canvas, look);
        Drums(canvas, look, BoxAround(new(box.MidX, WindowY), WindowWidth, WindowHeight));

        using var trough = Shapes.Drawn("M22 702 H778 Q792 702 788 716 L776 748 Q772 760 758 760 H42 " +
            "Q28 760 24 748 L12 716 Q8 702 22 702 Z");
        canvas.DropShadow(trough, look.Skin.Wood.Lip, drop: 7, blur: 0);
        Timber(canvas, look, trough);
        using var spout = Shapes.Drawn("M-62 0 H62 L44 62 Q0 88 -44 62 Z", new(box.MidX, 700));
        canvas.DropShadow(spout, look.Skin.Shadow.Opacity(0.35f), drop: 6, blur: 8);
        Brass(canvas, look, spout);
        // Narrower than the spout by 20 at each side and shorter, so that a brass rim stays
        // visible around the cider.
        using var cider = Shapes.Drawn("M-42 4 H42 L29 52 Q0 68 -29 52 Z", new(box.MidX, 700));
        canvas.Fill(cider, Gradient.Down(cider.Bounds, Hex("#8A3F0C"), Hex("#F0991E")));
    }

    /// <summary>
    /// Paints what lies above the symbols: a shade that makes the drums look round, and two arrows that mark the line
    /// that pays.
    /// </summary>
    public static void Bezel(SKCanvas canvas, Look look, SKRect box)
    {
        var shade = look.Skin.Wood.Line.Darker(0.55f);
        using var opening = Shapes.Rounded(box, 26);
        // The stops from 0.29 to 0.71 are clear, which leaves about 139 of the 330 in the middle
        // unshaded, where the paying line lies.
        canvas.Fill(opening, Gradient.Down(box,
            (0, shade.Opacity(0.85f)), (0.1f, shade.Opacity(0.42f)), (0.29f, shade.Opacity(0)),
            (0.71f, shade.Opacity(0)), (0.9f, shade.Opacity(0.38f)), (1, shade.Opacity(0.8f))));

        // Shrinking by a negative amount enlarges the box; the ring between the two shapes becomes
        // the frame and leaves the opening free.
        using var outline = Shapes.Rounded(box.Shrunk(-14), 38);
        using var frame = Shapes.Ring(outline, opening);
        Brass(canvas, look, frame);
        foreach (var side in (int[])[-1, 1])
        {
            // The arrows point inwards. In a box from 110 to 690, the left tip is at 126 and its
            // base at 82, so the arrow lies across the frame.
            var tip = new SKPoint(box.MidX + side * (box.Width / 2 - 16), box.MidY);
            using var sharp = Shapes.Polygon(tip, tip.Moved(side * 44, -26), tip.Moved(side * 44, 26));
            using var thick = sharp.Thickened(6);
            // Merges overlapping outlines that thickening can leave, so that the stroke follows
            // the outer edge only.
            using var arrow = thick.Simplify();
            canvas.DropShadow(arrow, look.Skin.Shadow.Opacity(0.45f), drop: 5, blur: 6);
            canvas.Stroke(arrow, look.Skin.Alert.Lip, 5);
            Enamel(canvas, look.Skin.Alert, arrow);
        }
    }

    /// <summary>Paints the light on a drum that has won, or can still win.</summary>
    public static void Lamp(SKCanvas canvas, Look look, SKRect box)
    {
        using var drum = Shapes.Rectangle(box);
        var ember = look.Skin.Alert;
        canvas.Fill(drum, Gradient.Around(box.Centre, box.Height * 0.55f, (0, ember.Light), (1, ember.Deep)));
        // The rays reach 0.6 of the height from the centre, beyond the drum on every side, and
        // must be clipped to it. The fixed time keeps them still.
        canvas.Within(drum, () => Rays.Paint(canvas, box.Centre, box.Height * 0.6f, count: 12, White, Glow, time: 0));
        using var halo = Shapes.Circle(box.Centre, box.Width * 0.42f);
        canvas.Fill(halo, White, blur: 36);
    }

    static void Barrel(SKCanvas canvas, Look look)
    {
        var wood = look.Skin.Wood;
        using var barrel = Shapes.Drawn(BarrelShape);
        canvas.DropShadow(barrel, look.Skin.Shadow.Opacity(0.4f), drop: 4, blur: 20);
        Timber(canvas, look, barrel, shade: 0.12f, upright: true);
        // The joints and the shading are clipped to the barrel; the hoops come after the clip
        // because they stick out beyond its narrow ends.
        canvas.Within(barrel, () =>
        {
            for (var x = -4.5f; x <= 4.5f; x++)
            {
                // Each joint bends outwards in proportion to its distance from the middle: the
                // outermost goes from 288 to 319.5 at half height, the inner ones hardly bend.
                // Invariant formatting keeps the minus signs in the form that path data needs,
                // whatever the culture.
                using var joint = Shapes.Drawn(
                    FormattableString.Invariant($"M{x * 64} 0 Q{x * 78} 207 {x * 64} 414"), new(Width / 2, 292));
                canvas.Stroke(joint, wood.Line.Opacity(0.7f), 3);
            }

            canvas.Fill(barrel, Gradient.Across(new(56, 0), new(744, 0),
                (0, wood.Lip.Opacity(0.55f)), (0.16f, wood.Lip.Opacity(0)), (0.9f, wood.Lip.Opacity(0)),
                (1, wood.Lip.Opacity(0.35f))));
        });

        foreach (var y in (float[])[298, 694])
        {
            using var hoop = Shapes.Rounded(BoxAround(new(Width / 2, y), 648, 26), 10);
            canvas.DropShadow(hoop, look.Skin.Shadow.Opacity(0.35f), drop: 4, blur: 5);
            canvas.Stroke(hoop, look.Skin.Info.Lip, 4);
            Enamel(canvas, look.Skin.Info, hoop);
            for (var i = -3; i <= 3; i++)
                Rivet(canvas, look, new(Width / 2 + i * 98, y), 6);
        }
    }

    static void Drums(SKCanvas canvas, Look look, SKRect opening)
    {
        using var hollow = Shapes.Rounded(opening, 26);
        canvas.Fill(hollow, look.Skin.Wood.Line.Darker(0.6f));
        // Each paper is 12 narrower than the step, and the gap shows the dark hollow. The lightest
        // tone lies at 0.45, just above the middle, so the flat paper looks curved.
        for (var reel = -1; reel <= 1; reel++)
        {
            var paper = BoxAround(opening.Centre.Moved(reel * DrumStep, 0), DrumStep - 12, opening.Height);
            using var drum = Shapes.Rounded(paper, 14);
            canvas.Fill(drum, Gradient.Down(paper,
                (0, look.Skin.Paper.Inset), (0.45f, look.Skin.Paper.Top.Towards(White, 0.6f)),
                (1, look.Skin.Paper.Inset)));
            canvas.EdgeInside(drum, look.Skin.Paper.Shade.Opacity(0.5f), y: 0, blur: 14);
        }
    }

    static void Rivet(SKCanvas canvas, Look look, SKPoint centre, float radius)
    {
        var brass = look.Skin.Price;
        using var head = Shapes.Circle(centre, radius);
        canvas.DropShadow(head, look.Skin.Shadow.Opacity(0.5f), drop: radius / 4, blur: radius / 3);
        // The gradient's centre is moved up and to the right to place the highlight. Shadow and
        // highlight scale with the radius, so one method serves rivets of 6 and of 15.
        canvas.Fill(head, Gradient.Around(centre.Moved(radius / 3, -radius / 3), radius * 1.4f,
            (0, White), (0.35f, brass.Light), (1, brass.Lip)));
    }
}
