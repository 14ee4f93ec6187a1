/*
 * Draws the daily calendar with Skia and decides which chest belongs to which day. The popup hands
 * Backdrop and Rails to its own scene objects, and each day's row does the same with Rung, Plate,
 * Tick and Light, so these methods keep no state and work only from the canvas, look and box they
 * are given. RailX ties them together, since rails, pegs, plates and ticks are all placed by it.
 * AddPictures has to run before the lobby asks for the medal by its name.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.DailyBonus;

/// <summary>Paints the calendar: a ladder against a great tree, with a chest on each rung.</summary>
static class CalendarArt
{
    /// <summary>
    /// The lobby button asks for the picture by this same name, so registration and use must keep
    /// sharing the constant.
    /// </summary>
    public const string Medal = "calendar/chest";

    /// <summary>How far each rail stands from the ladder's middle.</summary>
    public const float RailX = 250;

    /// <summary>
    /// Each metal is a run of shades that alternates between darker and lighter, which gives the
    /// fittings their sheen.
    /// </summary>
    static readonly SKColor[] Copper = [Hex("#C8642E"), Hex("#F6B488"), Hex("#DA7C42"), Hex("#FAC49C"), Hex("#D0723A")];
    static readonly SKColor[] Steel = [Hex("#9FB2C0"), Hex("#F4FAFF"), Hex("#BFD0DC"), White, Hex("#B4C6D3")];
    static readonly SKColor[] Gold = [Hex("#FFB81F"), Hex("#FFF8C4"), Hex("#FFD448"), Hex("#FFFCE0"), Hex("#FFCC38")];

    /// <summary>
    /// Stands in day order, so day 1 takes index 0 and day 8 index 7. Later days alternate by
    /// parity: day 9 gives 7 - 1 = 6 and day 10 gives 7 - 0 = 7. Days count from 1, as day 0 would
    /// give index -1. A chest added at the end moves the alternation to the new last pair.
    /// </summary>
    static readonly Chest[] Chests =
    [
        Chest.Wooden,
        new(new(Boards("#8CC85A", "#3C8236"), Hex("#6E3010"), Hex("#FFE4CC"), Copper)),
        Chest.Silver,
        new(new(Boards("#F48CB0", "#BC3A72"), Hex("#4E6170"), White, Steel)),
        Chest.Gold,
        new(new(Boards("#5C9CF0", "#2446AE"), Hex("#9A5A06"), White, Gold)),
        new JewelledChest(new(Boards("#A868DC", "#582596"), Hex("#9A5A06"), White, Gold), Hex("#2ED0B4")),
        new JewelledChest(new(Boards("#FFDC5E", "#E8960E"), Hex("#9A5A06"), White, Gold), Hex("#F03452")),
    ];

    /// <summary>The chest of a day. After the eighth day, the last two chests take turns.</summary>
    public static Chest ChestOf(int day) => Chests[day <= Chests.Length ? day - 1 : Chests.Length - 1 - day % 2];

    /// <summary>How large the chest of a day is, from 0 to 3. It grows every second day.</summary>
    public static int SizeOf(int day) => Math.Min((day - 1) / 2, 3);

    /// <summary>
    /// The point is the middle of the chest's foot and 480 is its width. The look is read inside
    /// the callback, so it is the one in force when the picture is painted.
    /// </summary>
    public static void AddPictures() =>
        Pictures.Add(Medal, canvas => Chest.Gold.Paint(canvas, Theme.Look, new(256, 452), 480, hasGround: false));

    /// <summary>Paints the landscape behind the ladder.</summary>
    public static void Backdrop(SKCanvas canvas, Look look, SKRect box)
    {
        // Spare width on each side of the column that the scenery is laid out for. With a box 200
        // wider than the canvas it is 100: the origin moves right by 100, and the view moves back
        // by 100 so that it still covers the whole box.
        var beside = (box.Width - Screen.CanvasWidth) / 2;
        canvas.Translate(beside, 0);
        var vista = new Vista(box.Moved(-beside, 0), look.Skin.Scenery ?? default, SunX: 150);
        Sky.Paint(canvas, vista);
        Land.Paint(canvas, vista);
        Knoll.Paint(canvas, vista, new(600, box.Bottom - 330));
        GreatTree.Paint(canvas, look, vista.Scenery, new(800, box.Bottom - 270), box.Height * 0.98f);
        // The veil comes last because it has to dim all of the landscape, from 0.42 at the top to
        // 0.12 at the bottom, so that the ladder stands out.
        using var air = Shapes.Rectangle(vista.View);
        canvas.Fill(air, Gradient.Down(box, look.Skin.Shadow.Opacity(0.42f), look.Skin.Shadow.Opacity(0.12f)));
    }

    public static void Rails(SKCanvas canvas, Look look, SKRect box)
    {
        var wood = look.Skin.Wood;
        foreach (var side in new[] { -1, 1 })
        {
            // A rail is 50 wide, so taking off 25 centres it on RailX. It starts 130 below the top
            // and ends 24 above the bottom, since 130 + height - 154 = height - 24.
            var rail = Box(box.MidX + side * RailX - 25, box.Top + 130, 50, box.Height - 154);
            using var ground = Shapes.Oval(BoxAround(rail.At(0.3f, 1), 150, 34));
            canvas.Fill(ground, look.Skin.Shadow.Opacity(0.5f), blur: 14);
            using var beam = Shapes.Rounded(rail, 18);
            // The fill that follows covers the inner half of this stroke, which leaves an edge of
            // 4 outside the beam.
            canvas.Stroke(beam, wood.Lip, 8);
            canvas.Fill(beam, Gradient.Across(rail.At(0, 0), rail.At(1, 0),
                (0, wood.Deep.Darker(0.14f)), (0.7f, wood.Light), (1, wood.Deep)));
            // The offset is -137 for the left rail and 137 for the right, so the two do not show
            // the same grain.
            Grain.Along(canvas, beam, wood, upright: true, offset: side * 137);
        }
    }

    /// <summary>Paints the rung at the lower end of a day's row.</summary>
    /// <param name="isReached">Whether the player has climbed so far. The rungs above lie in the shade.</param>
    public static void Rung(SKCanvas canvas, Look look, SKRect box, bool isReached)
    {
        var wood = look.Skin.Wood;
        // The width is 2 * 250 + 110 = 610, which carries the rung 55 past the middle of each
        // rail. Its upper edge lies 26 + 19 = 45 above the bottom of the row, and the day button's
        // RungTop has to agree with that.
        using var rung = Shapes.Rounded(BoxAround(new(box.MidX, box.Bottom - 26), 2 * RailX + 110, 38), 14);
        canvas.DropShadow(rung, look.Skin.Shadow.Opacity(0.4f), drop: 10, blur: 10);
        canvas.Stroke(rung, wood.Lip, 7);
        Surfaces.WoodBoard(canvas, look, rung);
        if (!isReached)
            canvas.Fill(rung, wood.Lip.Opacity(0.18f));
        // The pegs sit at the same distance from the middle as the rails, so they seem to fasten
        // the rung to them.
        using var pegs = Shapes.Circles(new[] { -RailX, RailX }.Select(x => (rung.Bounds.Centre.Moved(x, 0), 7f)));
        canvas.Fill(pegs, wood.Line);
    }

    /// <summary>The day's number, on a plate that is nailed to the rail.</summary>
    public static void Plate(SKCanvas canvas, Look look, SKRect box, string label, int day, EnamelTone tone)
    {
        // The lettering is placed within the face that the plate returns, not within the outer
        // box, and is given 20 less than its width as room.
        var face = Painters.Button.Plate(canvas, look, box, tone, corner: 30);
        look.Letters.Write(canvas, label, face.At(0.5f, 0.25f), tone.Label(30), room: face.Width - 20);
        look.Letters.Write(canvas, $"{day}", face.At(0.5f, 0.66f), tone.Label(66), room: face.Width - 20);
    }

    public static void Tick(SKCanvas canvas, Look look, SKRect box)
    {
        using var disc = Shapes.Circle(box.Centre, box.Width / 2);
        canvas.DropShadow(disc, look.Skin.Shadow.Opacity(0.5f), drop: 4, blur: 8);
        Surfaces.Enamel(canvas, look.Skin.Primary, disc);
        canvas.Stroke(disc, White, 5);
        LineIcon.Check.Paint(canvas, box.Centre, box.Width * 0.76f, White);
    }

    /// <summary>
    /// Serves both today's rung and the lobby medal. The rays are painted at time 0, so any turning
    /// has to come from the scene object. The radius is half the width, so the box should be
    /// square.
    /// </summary>
    public static void Light(SKCanvas canvas, Look look, SKRect box)
    {
        using var disc = Shapes.Oval(box);
        canvas.Fill(disc, Gradient.Around(
            box.Centre, box.Width / 2, (0, White), (0.3f, Glow.Opacity(0.85f)), (1, Glow.Opacity(0))));
        Rays.Paint(canvas, box.Centre, box.Width / 2, count: 14, White, Glow, time: 0);
    }

    /// <summary>
    /// Edge, line and grain are all darkened from the deep colour, so a new chest needs only two
    /// colours for its wood.
    /// </summary>
    static WoodTone Boards(string light, string deep) => new(
        Hex(light), Hex(deep), Lip: Hex(deep).Darker(0.4f), Line: Hex(deep).Darker(0.5f), Grain: Hex(deep).Darker(0.4f),
        GrainStrength: 0.5f);

    sealed class JewelledChest(ChestTone tone, SKColor jewel) : Chest(tone)
    {
        /// <summary>
        /// Adds jewels to the parts that have them; other parts get an empty list and look like a
        /// plain chest's. Positions are measured from the middle of the chest's foot with negative
        /// y upwards, and the side jewels mirror each other.
        /// </summary>
        protected override void Paint(SKCanvas canvas, Look look, ChestPart part)
        {
            // The part itself has to be painted first, or it would cover its jewels.
            base.Paint(canvas, look, part);
            (float X, float Y, float Radius)[] jewels = part switch
            {
                ChestPart.Lid => [(0, -408, 50), (-171, -386, 32), (171, -386, 32)],
                ChestPart.Body => [(0, -74, 36), (-175, -126, 32), (175, -126, 32)],
                ChestPart.OpenLid => [(0, -566, 30)],
                _ => [],
            };
            foreach (var (x, y, radius) in jewels)
                Jewel(canvas, new(x, y), radius);
        }

        void Jewel(SKCanvas canvas, SKPoint centre, float radius)
        {
            using var stone = Cut(radius);
            // Both strokes are centred on the outline and the stone then hides their inner halves.
            // The light one shows 6.5 wide, and the dark one shows 11 - 6.5 = 4.5 beyond it.
            canvas.Stroke(stone, Hex("#9A5A06"), 22);
            canvas.Stroke(stone, Hex("#FFE98A"), 13);
            canvas.Fill(stone, Gradient.Down(stone.Bounds, jewel, jewel.Darker(0.45f)));
            using var table = Cut(radius * 0.58f);
            canvas.Fill(table, Gradient.Down(table.Bounds, jewel.Towards(White, 0.6f), jewel));
            Sparkle.Paint(canvas, centre.Moved(radius * 0.4f, -radius * 0.45f), radius * 0.6f, 1);

            // Makes a hexagon around the jewel's centre. The half step puts its corners at 30, 90,
            // 150 degrees and so on.
            SKPath Cut(float size) =>
                Shapes.Polygon([.. Enumerable.Range(0, 6).Select(i =>
                    OnCircle(centre, size, (i + 0.5f) * MathF.Tau / 6))]);
        }
    }
}
