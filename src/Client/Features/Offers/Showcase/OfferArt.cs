/*
 * Draws the offers' pictures in code and files them by name, so that other code can show them like
 * any other picture. Register links each name to a painter, and some painters show further
 * pictures by name, such as the stack built from three crates. The painters share small helpers
 * for coins, boards, wicker and bows. What is painted later covers what came before, so the order
 * of calls decides what stands in front: coins mostly come before the container that holds them.
 * Coordinates are absolute within the 512 square.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Paints the main pictures of the offers, the heroes. Each fills the square of a picture, which is 512 wide.
/// </summary>
public static class OfferArt
{
    public const string GiftBasket = "offers/basket", WateringCan = "offers/can", TokenCrate = "offers/tokens";
    public const string Crates = "offers/crates", Hourglass = "offers/hourglass", MillWheel = "offers/wheel";
    public const string Mill = "offers/mill", Hamper = "offers/hamper", CoinTree = "offers/tree";
    public const string OpenGift = "offers/gift", Stones = "offers/stones";

    /// <summary>The wrappings of the four thank-you boxes.</summary>
    static readonly GiftBox[] Wrappings = [GiftBox.Red, GiftBox.Teal, GiftBox.Violet, GiftBox.Green];

    static readonly SKColor Red = Hex("#E2492C"), DeepRed = Hex("#A02414"), Hollow = Hex("#4A2810");

    /// <summary>
    /// Read afresh at each use, so a painter takes the theme that is set when it runs, not when it
    /// was registered.
    /// </summary>
    static Look Look => Theme.Look;

    /// <param name="step">From 0 to 2. A higher one is fuller.</param>
    public static string Crate(int step) => $"offers/crate{step}";

    /// <param name="tier">From 0 to 3. A higher one holds more.</param>
    public static string Barrow(int tier) => $"offers/barrow{tier}";

    /// <summary>
    /// The name of one of four thank-you boxes. With "-open" or "-lid" added, it names the open box or its lid.
    /// </summary>
    public static string Thanks(int box) => $"offers/thanks{box}";

    /// <summary>
    /// Pictures that show others by name, such as Crates, need those names to be added here as
    /// well.
    /// </summary>
    public static void Register()
    {
        Pictures.Add(WateringCan, PaintWateringCan);
        Pictures.Add(TokenCrate, canvas => PaintCrate(canvas, rows: 2, hasTools: true));
        Pictures.Add(Crates, PaintCrates);
        Pictures.Add(Hourglass, PaintHourglass);
        Pictures.Add(MillWheel, PaintMillWheel);
        Pictures.Add(Mill, PaintMill);
        Pictures.Add(Hamper, PaintHamper);
        Pictures.Add(CoinTree, PaintCoinTree);
        Pictures.Add(OpenGift, PaintOpenGift);
        Pictures.Add(Stones, PaintStones);
        // Step 0 gives one row without tools, step 1 two rows, and step 2 three rows with tools.
        // Each lambda captures its own step.
        foreach (var step in Enumerable.Range(0, 3))
            Pictures.Add(Crate(step), canvas => PaintCrate(canvas, rows: 1 + step, hasTools: step == 2));
        foreach (var tier in Enumerable.Range(0, 4))
            Pictures.Add(Barrow(tier), canvas => PaintBarrow(canvas, tier));
        // The position in Wrappings is the box number, so reordering that array changes which
        // colours a name such as "offers/thanks0-lid" shows.
        foreach (var (index, box) in Wrappings.Index())
        {
            Pictures.Add(Thanks(index), box.Closed);
            Pictures.Add(Thanks(index) + "-open", box.Open);
            Pictures.Add(Thanks(index) + "-lid", box.Lid);
        }
    }

    public static void PaintGiftBasket(SKCanvas canvas)
    {
        // Painted from back to front: the handle, the coins, the wicker that hides the lowest
        // coins, and the bow on the rim.
        Handle(canvas, "M96 290 C70 -40 442 -40 416 290");
        Heap(canvas, 256, 300, across: 5, rows: 3, coin: 96);
        Wicker(canvas, new(56, 290, 456, 484));
        Bow(canvas, new(256, 312), 0.92f);
    }

    /// <summary>Paints a flat stone of the garden path.</summary>
    public static void Stone(SKCanvas canvas, SKRect box, SKColor light, SKColor deep)
    {
        // StoneShape hands over a new path, which the caller has to dispose.
        using var face = StoneShape(box);
        // Without blur, the dropped shadow has a hard edge and looks like the thickness of the
        // slab.
        canvas.DropShadow(face, deep.Darker(0.35f), drop: 12, blur: 0);
        canvas.Fill(face, Gradient.Across(box.At(0.2f, 1), box.At(0.8f, 0), (0, deep), (1, light)));
        canvas.EdgeInside(face, White.Opacity(0.7f), y: 4, blur: 4);

        // The fixed seed puts the specks in the same places at each repaint, so the stone does not
        // flicker.
        var dice = new Random(7);
        // The radii cycle through 1.5, 2.5 and 3.5.
        using var specks = Shapes.Circles(
            Enumerable.Range(0, 70).Select(i => (box.At(dice.NextSingle(), dice.NextSingle()), 1.5f + i % 3)));
        canvas.Within(face, () => canvas.Fill(specks, deep.Darker(0.3f).Opacity(0.3f)));
    }

    /// <summary>The outline of a stone, whose round corners all differ.</summary>
    public static SKPath StoneShape(SKRect box)
    {
        // Drawn on a grid of about 100 by 100 and then stretched to the box. In a box 270 wide, x
        // = 24 lands 64.8 from the left. A few curves go one unit past the grid, so the outline
        // can slightly overstep the box.
        var outline = Shapes.Drawn(
            "M24 1 C45 -1 70 0 84 3 C97 6 100 18 100 36 C101 56 101 76 97 88 C93 99 80 100 60 100 " +
            "C42 101 24 101 13 97 C2 93 0 80 0 62 C-1 44 0 28 3 16 C6 6 12 2 24 1 Z");
        outline.Transform(SKMatrix.CreateScaleTranslation(box.Width / 100, box.Height / 100, box.Left, box.Top));
        return outline;
    }

    static void PaintWateringCan(SKCanvas canvas)
    {
        var (light, deep) = (Hex("#8FDAD0"), Hex("#1E7F86"));
        // This heap lies on the ground, so it is painted before the canvas is tilted.
        Heap(canvas, 150, 474, across: 5, rows: 3, coin: 76);
        canvas.Save();
        // All that follows, up to Restore, leans 24 degrees anticlockwise with the can.
        canvas.RotateDegrees(-24, 350, 220);
        using var grip = Shapes.Drawn("M430 130 C520 110 520 270 440 290");
        canvas.Stroke(grip, deep, 26);
        canvas.Stroke(grip, light.Opacity(0.7f), 9);
        // The coins in the mouth come before the body, whose upper edge then cuts them off.
        Heap(canvas, 352, 116, across: 3, rows: 1, coin: 70);
        Tin("M262 300 L110 120 L132 98 L268 214 Z");
        Tin("M268 112 L438 112 L456 322 Q352 352 250 322 Z");
        using var bands = Shapes.Drawn("M266 116 Q352 134 440 116 M252 308 Q352 338 454 308");
        canvas.Stroke(bands, Gradient.Down(bands.Bounds, Hex("#FFE596"), Hex("#E09322")), 17);
        Place(canvas, "apple", 352, 226, 112);

        // Adds to the first turn, so the rose leans 66 degrees in all. The single Restore undoes
        // both turns.
        canvas.RotateDegrees(-42, 108, 96);
        using var rose = Shapes.Drawn("M90 122 L56 76 Q108 44 160 76 L126 122 Z");
        canvas.Fill(rose, Gradient.Down(rose.Bounds, Hex("#FFE596"), Hex("#D08618")));
        canvas.Restore();

        void Tin(string outline)
        {
            using var part = Shapes.Drawn(outline);
            var box = part.Bounds;
            // Dark at both sides and lightest at 68% of the width, which makes flat outlines look
            // round.
            canvas.Fill(part, Gradient.Across(
                box.At(0, 0.5f), box.At(1, 0.5f), (0, deep), (0.68f, light), (1, deep.Towards(light, 0.4f))));
            canvas.Stroke(part, deep.Darker(0.2f), 4);
        }
    }

    static void PaintCrate(SKCanvas canvas, int rows, bool hasTools)
    {
        var front = new SKRect(58, 296, 454, 488);
        // The back edge is narrower and higher than the front, so one looks down into the crate.
        using var inside = Shapes.Polygon(front.At(0, 0.1f), new(92, 256), new(420, 256), front.At(1, 0.1f));
        canvas.Fill(inside, Hollow);
        canvas.Stroke(inside, Look.Skin.Wood.Deep, 14);
        if (hasTools)
        {
            // A third row of coins lifts the tools by 22, from 176 to 154, so that they still
            // stick out of the higher heap.
            var y = 176 - 22 * (rows - 2);
            Place(canvas, "bullseye", 388, y + 22, 190);
            Place(canvas, "magic-wand", 270, 128, 210, tilt: -24); // its stars reach the picture's edge
            Place(canvas, "light-bulb", 118, y, 210, tilt: -16);
        }

        Heap(canvas, 256, 292, across: rows == 1 ? 3 : 5, rows, coin: 92);
        // Boards 60 high, set 65 apart, leave gaps of 5 and end at 486, just inside the front's
        // lower edge of 488.
        for (var i = 0; i < 3; i++)
            Board(canvas, Box(front.Left, front.Top + i * 65, front.Width, 60));
        // The posts are 52 wide and stand out by 8 on both sides: 50 to 102 and 410 to 462.
        foreach (var left in (float[])[front.Left - 8, front.Right - 44])
        {
            Board(canvas, Box(left, front.Top - 8, 52, front.Height + 14));
            // The nails sit in the middle of the post and of each board, the first at 296 + 30.
            using var nails = Shapes.Circles(
                Enumerable.Range(0, 3).Select(i => (new SKPoint(left + 26, front.Top + 30 + i * 65), 6.5f)));
            canvas.Fill(nails, Hollow.Opacity(0.8f));
        }

        using var label = Shapes.Rounded(BoxAround(front.Centre, 150, 124), 18);
        canvas.Fill(label, Look.Skin.Paper.Top);
        canvas.Stroke(label, Red, 7);
        Place(canvas, "apple", front.MidX, front.MidY, 100);
    }

    static void PaintCrates(SKCanvas canvas)
    {
        // The fullest crate is painted first, so the two lower ones stand in front of it.
        Place(canvas, Crate(2), 256, 170, 330);
        Place(canvas, Crate(0), 132, 366, 270);
        Place(canvas, Crate(1), 380, 366, 270);
    }

    static void PaintHourglass(SKCanvas canvas)
    {
        Heap(canvas, 256, 420, across: 6, rows: 2, coin: 96);
        Place(canvas, "hourglass-not-done", 256, 206, 400, tilt: 8);
        // A second row in front of the glass makes it stand among the coins, not before them.
        Heap(canvas, 256, 456, across: 6, rows: 1, coin: 96);
    }

    /// <summary>Paints a wheelbarrow full of coins under an apple tree.</summary>
    static void PaintBarrow(SKCanvas canvas, int tier)
    {
        GreatTree.Paint(canvas, Look, new(Season.Summer, Hour.Golden), new(262, 420), height: 376);
        var (light, deep) = (Hex("#FF8A5C"), Hex("#B22E1C"));
        // The small heaps grow from a single coin at tier 0 to four across in two rows at tier 3.
        foreach (var x in (float[])[60, 452])
            Heap(canvas, x, 474, across: 1 + tier, rows: 1 + tier / 2, coin: 60);

        using var legs = Shapes.Drawn("M330 424 L346 486 M300 430 L316 486");
        canvas.Stroke(legs, Look.Skin.Wood.Lip, 18);
        // Goes from 4 across in 2 rows at tier 0 to 5 across in 5 rows at tier 3, which ends in a
        // single coin. The tub, painted later, covers the lower part.
        Heap(canvas, 246, 330, across: 4 + tier / 2, rows: 2 + tier, coin: 78);
        using var shafts = Shapes.Drawn("M128 436 L300 420 L486 352");
        canvas.Stroke(shafts, Look.Skin.Wood.Line, 26);
        canvas.Stroke(shafts, Look.Skin.Wood.Light, 17);
        using var tub = Shapes.Drawn("M88 312 H402 Q414 312 410 324 L352 420 Q346 430 334 430 H180 Q166 430 160 420 Z");
        canvas.DropShadow(tub, Hollow.Opacity(0.5f), drop: 8, blur: 14);
        canvas.Fill(tub, Gradient.Across(tub.Bounds.At(0, 1), tub.Bounds.At(1, 0), (0, deep), (1, light)));
        canvas.EdgeInside(tub, White.Opacity(0.7f), y: 6, blur: 4);
        canvas.Stroke(tub, DeepRed, 5);
        Place(canvas, "apple", 250, 368, 84);
        // The wheel comes last, in front of the tub and over the end of the shafts.
        Surfaces.WoodRing(canvas, Look, new(122, 440), 50, 20);
        using var hub = Shapes.Circle(new(122, 440), 13);
        canvas.Fill(hub, Hex("#FFD65A"));
        canvas.Stroke(hub, Hollow, 4);
    }

    static void PaintMillWheel(SKCanvas canvas)
    {
        const int spokes = 8;
        var hub = new SKPoint(256, 256);
        // Sixteen turns of 22.5 degrees make a full circle, so the canvas ends upright without
        // Save and Restore. Even turns paint a spoke that reaches the hub, odd ones a short paddle
        // at the rim.
        for (var i = 0; i < 2 * spokes; i++)
        {
            Board(canvas, i % 2 == 0 ? Box(242, 14, 28, 242) : Box(242, 14, 28, 70));
            canvas.RotateDegrees(180f / spokes, hub.X, hub.Y);
        }

        // The rings and the coin cover the places where the boards meet.
        Surfaces.WoodRing(canvas, Look, hub, 204, 42);
        Surfaces.WoodRing(canvas, Look, hub, 84, 40);
        Place(canvas, "coin", hub.X, hub.Y, 110);
    }

    /// <summary>Paints the chute that feeds the mill's wheel, and the pond below it.</summary>
    static void PaintMill(SKCanvas canvas)
    {
        var (foam, water) = (Hex("#DDF6F4"), Hex("#3FA9CC"));
        using var fall = Shapes.Drawn("M10 52 L250 72 C420 80 478 220 470 450 L404 450 C420 240 380 130 250 108 Z");
        canvas.Fill(fall, Gradient.Down(fall.Bounds, foam, water));
        using var streaks = Shapes.Drawn("M300 98 C400 130 436 230 440 330 M450 370 V420 M424 350 V400");
        canvas.Stroke(streaks, White.Opacity(0.8f), 7);
        Board(canvas, Box(30, 100, 28, 370));
        // The coins come before the chute, whose board then hides their lower halves.
        Heap(canvas, 124, 56, across: 4, rows: 1, coin: 62);
        canvas.Save();
        // Only the chute slopes; Restore sets the canvas level again for the pond.
        canvas.RotateDegrees(5, 10, 70);
        Board(canvas, Box(8, 62, 246, 48));
        canvas.Restore();

        using var pond = Shapes.Oval(new(8, 420, 504, 504));
        canvas.Fill(pond, Gradient.Down(pond.Bounds, foam, water));
        Heap(canvas, 404, 456, across: 4, rows: 3, coin: 62);
    }

    static void PaintHamper(SKCanvas canvas)
    {
        Handle(canvas, "M150 290 C130 -20 382 -20 362 290");
        foreach (var side in (int[])[-1, 1])
        {
            canvas.Save();
            // The lid is drawn for the right side only. A scale of -1 around x = 256 mirrors it to
            // the left.
            canvas.Scale(side, 1, 256, 0);
            using var lid = Shapes.Drawn("M396 286 L404 170 Q452 128 500 160 L470 290 Z");
            canvas.Fill(lid, Gradient.Down(lid.Bounds, Hex("#E2AA5C"), Hex("#8A4E1A")));
            canvas.Stroke(lid, Hex("#F6CF86"), 14);
            canvas.Restore();
        }

        Place(canvas, "pet-food", 128, 186, 180, tilt: -64);
        Place(canvas, "words/bread", 376, 196, 180, tilt: 12);
        Heap(canvas, 256, 270, across: 4, rows: 3, coin: 84);
        Wicker(canvas, new(36, 286, 476, 486));

        using var cloth = Shapes.Drawn("M120 274 L392 274 Q380 320 262 424 Q140 330 120 274 Z");
        canvas.Fill(cloth, Hex("#FFF6E4"));
        // The turn made inside must not outlast Within, as the cloth's outline is stroked upright
        // afterwards.
        canvas.Within(cloth, () =>
        {
            canvas.RotateDegrees(45, 256, 274);
            // Six bands each way, from -150 to 150, are 30 wide with gaps of 30. They are
            // translucent, so the crossings come out darker, as in checked cloth.
            for (var at = -150; at < 200; at += 60)
            {
                using var across = Shapes.Rectangle(Box(56, 274 + at, 400, 30));
                using var down = Shapes.Rectangle(Box(256 + at, 74, 30, 400));
                canvas.Fill(across, Red.Opacity(0.6f));
                canvas.Fill(down, Red.Opacity(0.6f));
            }
        });
        canvas.Stroke(cloth, DeepRed, 4);
    }

    static void PaintCoinTree(SKCanvas canvas)
    {
        Place(canvas, "hunt/trees", 256, 256, 512);
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(256, 120), (166, 250), (346, 250)])
            Place(canvas, "coin", x, y, 140);
    }

    static void PaintOpenGift(SKCanvas canvas)
    {
        Heap(canvas, 256, 226, across: 5, rows: 4, coin: 84);
        // Limits the box to the part below y = 236. Its upper part is left out, and the coins seem
        // to rise from inside.
        using var front = Shapes.Rectangle(new(0, 236, 512, 512));
        canvas.Within(front, () => GiftBox.Red.Open(canvas));
        foreach (var x in (float[])[84, 428])
            Heap(canvas, x, 466, across: 2, rows: 2, coin: 76);
    }

    static void PaintStones(SKCanvas canvas)
    {
        // From top to bottom the stones carry one, two and three coins. Lower stones are painted
        // later and overlap those above.
        foreach (var (index, at) in ((SKPoint[])[new(330, 180), new(170, 300), new(330, 430)]).Index())
        {
            Stone(canvas, BoxAround(at, 270, 100), Hex("#F4EBD6"), Hex("#B9AC92"));
            // Half the stone's height of 100 up, so the coins stand on its upper edge.
            Heap(canvas, at.X, at.Y - 50, across: 1 + index, rows: 1, coin: 130);
        }
    }

    static void Place(SKCanvas canvas, string picture, float x, float y, float size, float tilt = 0) =>
        Look.Pictures.Show(canvas, picture, new(x, y), size, tilt, shadow: 0);

    /// <summary>Paints rows of coins. Each row has one coin fewer than the row below it.</summary>
    static void Heap(SKCanvas canvas, float x, float y, int across, int rows, float coin)
    {
        // Paints the top row first, so that lower coins overlap it. Rows are limited to across, as
        // a further row would have no coins. Five across in three rows gives 3, 4 and 5 coins.
        for (var row = Math.Min(rows, across) - 1; row >= 0; row--)
        {
            for (var i = 0; i < across - row; i++)
            {
                // The distance from the middle of the row, in coins: -2 to 2 for five coins, -1.5
                // to 1.5 for four.
                var aside = i - (across - row - 1) / 2f;
                // Lifts coins unevenly by up to 0.14 of their size. It is computed from the
                // position and not random, so repaints match.
                var jitter = (i * 7 + row * 3) % 5 * 0.035f;
                // Coins overlap sideways by 30%, and rows rise by half a coin. The tilt grows
                // outwards, to 34 degrees at the ends of five.
                Place(canvas, "coin", x + aside * coin * 0.7f, y - (row * 0.5f + jitter) * coin, coin, aside * 17);
            }
        }
    }

    static void Board(SKCanvas canvas, SKRect box)
    {
        using var board = Shapes.Rounded(box, 8);
        Surfaces.WoodBoard(canvas, Look, board);
        canvas.Stroke(board, Look.Skin.Wood.Line.Opacity(0.8f), 3);
    }

    static void Handle(SKCanvas canvas, string arc)
    {
        using var cane = Shapes.Drawn(arc);
        // Three strokes along one path, each narrower and lighter, leave a dark edge, a body and a
        // highlight.
        canvas.Stroke(cane, Hex("#9A5C22"), 30);
        canvas.Stroke(cane, Hex("#E2AA5C"), 19);
        canvas.Stroke(cane, Hex("#F8D896"), 5);
    }

    static void Wicker(SKCanvas canvas, SKRect box)
    {
        const float strand = 34, stitch = 58;
        // Set in from the box and narrower at the bottom, so the basket tapers.
        using var corners = Shapes.Polygon(box.At(0.05f, 0.1f), box.At(0.95f, 0.1f), box.At(0.85f, 0.9f),
            box.At(0.15f, 0.9f));
        using var body = corners.Thickened(18);
        canvas.Fill(body, Hex("#7A4416"));
        canvas.Within(body, () =>
        {
            // A box 194 high gets six rows; the clip cuts off what hangs over.
            for (var row = 0; row * strand < box.Height; row++)
            {
                // Odd rows start 29 further left, half a stitch, so the joints alternate as in
                // brickwork.
                for (var x = box.Left - row % 2 * stitch / 2; x < box.Right; x += stitch)
                    Cane(Box(x, box.Top + row * strand, stitch - 4, strand - 3));
            }
        });
        canvas.EdgeInside(body, Hollow.Opacity(0.5f), y: -14, blur: 26);
        // The rim stands out by 8 on each side and is painted last, over the cut ends of the top
        // row.
        Cane(Box(box.Left - 8, box.Top - 12, box.Width + 16, 44));

        void Cane(SKRect piece)
        {
            using var cane = Shapes.Pill(piece);
            canvas.Fill(cane, Gradient.Down(piece, Hex("#F6CF86"), Hex("#BF7C30")));
        }
    }

    static void Bow(SKCanvas canvas, SKPoint knot, float scale)
    {
        // The three outlines are drawn around the knot as their origin, for the right side; the
        // loop below mirrors them at knot.X.
        const string Tail = "M0 0 C30 40 60 90 100 128 L56 122 L44 164 C20 110 0 60 -14 10 Z";
        const string Loop = "M0 0 C40 -80 150 -84 150 -10 C150 60 50 44 0 0 Z";
        const string Fold = "M16 -2 C50 -26 104 -26 112 -4 C104 16 50 12 16 -2 Z";
        foreach (var side in (int[])[-1, 1])
        {
            canvas.Save();
            canvas.Scale(side, 1, knot.X, 0);
            Silk(Shapes.Drawn(Tail, knot, scale));
            Silk(Shapes.Drawn(Loop, knot, scale));
            // Filled without Silk's gradient and outline, so it disposes its path itself.
            using var fold = Shapes.Drawn(Fold, knot, scale);
            canvas.Fill(fold, DeepRed.Opacity(0.75f));
            canvas.Restore();
        }

        // The knot comes last and hides where the two halves meet.
        Silk(Shapes.Rounded(BoxAround(knot, 60 * scale, 66 * scale), 22));

        // Takes ownership of the path and disposes it, so pass a new one and do not use it
        // afterwards.
        void Silk(SKPath band)
        {
            using (band)
            {
                canvas.Fill(band, Gradient.Down(band.Bounds, Hex("#FF8458"), Red.Darker(0.12f)));
                canvas.Stroke(band, DeepRed, 4);
            }
        }
    }
}
