/*
 * Draws the library's furniture and scenery straight onto an SKCanvas for the screens of this
 * feature. The methods keep nothing between calls: each gets the canvas, the look with its skin,
 * and the box to fill, so a screen can hand one to a Painting or call it from its own Paint. Later
 * shapes cover earlier ones, so the order inside a method decides what hides what: Nook paints
 * Window first, then Lamp, the owl and the books. Arch hands its path to the caller, who disposes
 * of it.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Library;

/// <summary>Paints the library's room: papered walls, a lamp, a window on the orchard, and wooden shelves.</summary>
public static class ReadingRoom
{
    /// <summary>The height in which the place above the bookcase is drawn, before it is scaled.</summary>
    const float NookHeight = 480;

    static readonly SKColor Wallpaper = Hex("#6A2F26"), Lamplight = Hex("#FFC766");

    public static void Wall(SKCanvas canvas, Look look, SKRect box)
    {
        using var wall = Shapes.Rectangle(box);
        canvas.Fill(wall, Gradient.Down(box, Wallpaper.Darker(0.2f), Wallpaper.Darker(0.62f)));
        // Stripes are 44 wide and start every 90. The remainder puts the middle of one stripe on
        // the middle of the box: with MidX 540 the first starts at -22, and the seventh covers 518
        // to 562.
        for (var x = box.MidX % 90 - 22; x < box.Right; x += 90)
        {
            using var stripe = Shapes.Rectangle(Box(x, box.Top, 44, box.Height));
            canvas.Fill(stripe, Lamplight.Opacity(0.045f));
        }

        canvas.Fill(wall, Gradient.Around(
            new(box.MidX - 330, box.Top + 380), 900, (0, Lamplight.Opacity(0.3f)), (1, Lamplight.Opacity(0))));
    }

    /// <summary>Paints what stands on top of the bookcase, and the window behind it.</summary>
    public static void Nook(SKCanvas canvas, Look look, SKRect box, Scenery scenery)
    {
        // From here on the origin is the middle of the box's lower edge, and up is negative.
        // Nothing here restores the canvas, so whatever the caller draws next without restoring it
        // is moved and scaled too.
        canvas.Translate(box.MidX, box.Bottom);
        // A box 290 high gives a scale of 0.6; one 520 high would give 1.083 and is held at 1.05.
        canvas.Scale(Math.Min(box.Height / NookHeight, 1.05f));
        Window(canvas, look, new(-235, -NookHeight + 6, 235, 20), scenery);
        Lamp(canvas, look, new(-385, 0));
        look.Pictures.Show(canvas, "owl", new(372, -168), 190);
        (float Width, SKColor Cloth)[] pile = [(230, Hex("#22457F")), (196, Hex("#1F5C3C")), (210, Hex("#56265F"))];
        foreach (var (i, (width, cloth)) in pile.Index())
        {
            // The centres lie at -14, -42 and -70, so each volume of 28 rests on the one below.
            // The middle one is pushed 14 to the right to make the pile untidy.
            var volume = BoxAround(new(380 + i % 2 * 14, -14 - i * 28), width, 28);
            using var cover = Shapes.Rounded(volume, 7);
            canvas.Fill(cover, Gradient.Down(volume, cloth.Towards(White, 0.2f), cloth));
            // The pages run to the right edge but start 14 in from the left, which leaves the
            // cover showing as a spine and as a strip of 6 above and below.
            using var pages = Shapes.Rounded(new(volume.Left + 14, volume.Top + 6, volume.Right, volume.Bottom - 6), 3);
            canvas.Fill(pages, Gradient.Down(volume, Hex("#C9AE7E"), Hex("#FFF6DE")));
        }
    }

    /// <summary>
    /// Paints a compartment of the bookcase. Compartments beside and below each other join without a gap.
    /// </summary>
    public static void Compartment(SKCanvas canvas, Look look, SKRect box, float floor)
    {
        // The floor is a height measured up from the lower edge of the box, not a coordinate.
        // Back, posts and board all reach 1 beyond the box, which closes the seams between
        // neighbours, so a painting that uses this needs a margin of at least 1.
        const float post = 14;
        var wood = look.Skin.Wood;
        using var back = Shapes.Rectangle(SKRect.Inflate(box, 1, 1));
        canvas.Fill(back, Gradient.Down(box, wood.Lip.Darker(0.62f), wood.Lip.Darker(0.2f)));
        Grain.Along(canvas, back, wood with { Grain = SKColors.Black, GrainStrength = 0.4f }, upright: true);
        canvas.EdgeInside(back, SKColors.Black.Opacity(0.6f), y: 22, blur: 36);
        foreach (var x in (float[])[box.Left - 1, box.Right - post])
        {
            using var side = Shapes.Rectangle(Box(x, box.Top - 1, post + 1, box.Height + 2));
            canvas.Fill(side, Gradient.Down(box, wood.Deep.Towards(wood.Lip, 0.6f), wood.Deep));
            Grain.Along(canvas, side, wood, upright: true);
        }

        // Painted after the posts, so that the board covers their feet.
        using var board = Shapes.Rectangle(new(box.Left - 1, box.Bottom - floor, box.Right + 1, box.Bottom + 1));
        Surfaces.WoodBoard(canvas, look, board);
    }

    /// <summary>Paints a board on the wall.</summary>
    public static void Board(SKCanvas canvas, Look look, SKRect box)
    {
        using var board = Shapes.Rounded(box, 8);
        // The shadow falls outside the box. Paintings that use this method therefore have a
        // margin, 44 on the screens of the library.
        canvas.DropShadow(board, SKColors.Black.Opacity(0.55f), drop: 14, blur: 22);
        Surfaces.WoodBoard(canvas, look, board);
    }

    /// <summary>Paints a slip of paper, pinned at both ends.</summary>
    public static void Slip(SKCanvas canvas, Look look, SKRect box)
    {
        using var slip = Shapes.Rounded(box, 9);
        canvas.DropShadow(slip, look.Skin.Shadow.Opacity(0.4f), drop: 3, blur: 6);
        canvas.Fill(slip, Gradient.Down(box, look.Skin.Paper.Top, look.Skin.Paper.Bottom));
        using var pins = Shapes.Circles([(new(box.Left + 13, box.MidY), 5), (new(box.Right - 13, box.MidY), 5)]);
        canvas.Fill(pins, look.Skin.Price.Lip);
    }

    /// <summary>Paints a rosette with a tick, the mark of something complete.</summary>
    public static void Rosette(SKCanvas canvas, Look look, SKRect box)
    {
        // Only the width sets the size. The twelve small circles reach exactly to the radius, as
        // 0.76 + 0.24 = 1, and they overlap into a closed ring. Their inner edge lies at 0.52 of
        // the radius, so the disc of 0.72 leaves no hole.
        var radius = box.Width / 2;
        using var frill = Shapes.Circles(Enumerable.Range(0, 12)
            .Select(i => (OnCircle(box.Centre, radius * 0.76f, i * MathF.Tau / 12), radius * 0.24f)));
        canvas.DropShadow(frill, look.Skin.Shadow.Opacity(0.5f), drop: 4, blur: 8);
        canvas.Fill(frill, look.Skin.Price.Deep);
        using var disc = Shapes.Circle(box.Centre, radius * 0.72f);
        Surfaces.Enamel(canvas, look.Skin.Primary, disc);
        LineIcon.Check.Paint(canvas, box.Centre, radius * 1.05f, White);
    }

    static void Window(SKCanvas canvas, Look look, SKRect box, Scenery scenery)
    {
        using var outline = Arch(box);
        using var glass = Arch(box.Shrunk(24));
        canvas.Fill(outline, SKColors.Black.Opacity(0.5f), blur: 30);
        canvas.Within(glass, () =>
        {
            // The landscape is laid out 1080 wide and scaled to the window: for a width of 470 the
            // factor is about 0.435. The code after this block uses the coordinates of the box
            // again, and so counts on Within to undo the change.
            canvas.Translate(box.Left, box.Top);
            canvas.Scale(box.Width / 1080);
            // The height follows the window's proportions, with 120 more so that the landscape
            // runs on below the lower edge.
            var vista = new Vista(Box(0, 0, 1080, 1080 * box.Height / box.Width + 120), scenery);
            Sky.Paint(canvas, vista);
            Sky.Clouds(canvas, vista, time: 0);
            Land.Paint(canvas, vista);
        });
        canvas.EdgeInside(glass, SKColors.Black.Opacity(0.4f), y: 6, blur: 14);

        using var bars = Shapes.Build(path =>
        {
            path.AddRect(Box(box.MidX - 6, box.Top + 10, 12, box.Height - 10));
            path.AddRect(Box(box.Left + 10, box.Top + box.Width * 0.4f, box.Width - 20, 12));
        });
        // The bars are drawn longer than the glass and cut off by it, so they need no exact ends
        // in the curve. The frame comes last and covers the joints.
        canvas.Within(glass, () => canvas.Fill(bars, look.Skin.Wood.Deep));
        using var frame = Shapes.Ring(outline, glass);
        Surfaces.WoodBoard(canvas, look, frame);
    }

    /// <summary>
    /// The arc is half a circle as wide as the box, so the box must be at least half as high as it
    /// is wide. For 470 by 494 the radius is 235, which leaves straight sides of 259. Without a
    /// forced move the arc joins on to the first point, and that line is the left side.
    /// </summary>
    static SKPath Arch(SKRect box) => Shapes.Build(path =>
    {
        path.MoveTo(box.Left, box.Bottom);
        path.ArcTo(Box(box.Left, box.Top, box.Width, box.Width), 180, 180, forceMoveTo: false);
        path.LineTo(box.Right, box.Bottom);
        path.Close();
    });

    static void Lamp(SKCanvas canvas, Look look, SKPoint foot)
    {
        var brass = look.Skin.Price;
        // The path strings below take the foot as their origin, with up negative. The bulb is 230
        // above it, so the halo of the same radius just reaches the foot.
        var bulb = foot.Moved(0, -230);
        using var halo = Shapes.Circle(bulb, 230);
        canvas.Fill(halo, Gradient.Around(bulb, 230, (0, Lamplight.Opacity(0.7f)), (1, Lamplight.Opacity(0))));
        using var beam = Shapes.Drawn("M-92 -170 H92 L150 0 H-150 Z", foot);
        canvas.Fill(beam, Gradient.Down(beam.Bounds, Glow.Opacity(0.55f), Glow.Opacity(0.08f)), blur: 14);

        using var stand = Shapes.Drawn(
            "M-58 0 Q-54 -22 -14 -28 C-52 -70 -30 -116 -8 -128 V-176 H8 V-128 C30 -116 52 -70 14 -28 Q54 -22 58 0 Z",
            foot);
        canvas.Fill(stand, Gradient.Across(
            foot.Moved(-45, 0), foot.Moved(45, 0), (0, brass.Lip), (0.62f, brass.Light), (1, brass.Lip)));
        // The stand goes up to -176, while the lower edge of the shade sags to -163 in the middle.
        // Painting the shade after it hides the joint.
        using var shade = Shapes.Drawn("M-54 -312 Q0 -322 54 -312 L102 -174 Q0 -152 -102 -174 Z", foot);
        canvas.Fill(shade, Gradient.Around(bulb, 130, (0, Hex("#FFFBE2")), (0.55f, Glow), (1, Hex("#F0A03C"))));
        canvas.Within(shade, () =>
        {
            for (var pleat = -3; pleat <= 3; pleat++)
            {
                // The seven folds spread from 15 apart at the top to 30 apart at the bottom, as
                // the shade does. They start above it and end below it, and the clip trims them.
                using var fold = Shapes.Polygon(foot.Moved(pleat * 15, -320), foot.Moved(pleat * 30, -156));
                canvas.Stroke(fold, brass.Lip.Opacity(0.22f), 2.5f);
            }
        });
        canvas.Stroke(shade, brass.Lip, 4);
    }
}
