/*
 * Draws the belly window with its coins, the overlays for a full, glowing or locked bank, and the
 * texture of the skin, in drawing units with the origin in the middle of the body and y pointing
 * down. PaintBody calls PaintSurface inside a clip of the trunk, and Kind picks the pattern.
 * PaintWhole paints the window and the last coin afterwards, so that they lie over the skin. Coins
 * and facets vary by sines of their indices, not by chance, so a repaint gives the same picture.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.PiggyBank;

// Paints what the pig's skin is made of, and the coins inside.
public sealed partial record Pig
{
    /// <summary>
    /// The frame's radius is 104 + 15 = 119, so it spans x -207 to 31 and y -93 to 145. The box in
    /// PigFigure.Filled has fixed numbers around that and must grow with it.
    /// </summary>
    const float WindowRadius = 104, Rim = 15;

    static readonly SKPoint Window = new(-88, 26);

    /// <summary>Paints the round window in the belly, and the coins behind its glass.</summary>
    /// <param name="filled">How full the bank is, from 0 to 1.</param>
    public static void PaintWindow(SKCanvas canvas, Look look, float filled)
    {
        using var frame = Shapes.Circle(Window, WindowRadius + Rim);
        using var pane = Shapes.Circle(Window, WindowRadius);
        canvas.DropShadow(frame, Ink.Opacity(0.4f), drop: 5, blur: 8);
        canvas.Stroke(frame, Brass.Lip, 6);
        canvas.Fill(frame, Gradient.Across(frame.Bounds.At(0.8f, 0), frame.Bounds.At(0.2f, 1),
            (0, White), (0.25f, Brass.Light), (1, Brass.Deep)));
        canvas.Fill(pane, Gradient.Down(pane.Bounds, Hex("#123A40"), Hex("#2C7078")));
        // At 0 the heap's top would still lie 18 above the pane's lower edge, so an empty bank
        // skips the heap altogether.
        if (filled > 0)
            canvas.Within(pane, () => PaintHoard(canvas, look, pane.Bounds, filled));
        canvas.EdgeInside(pane, Ink.Opacity(0.55f), y: 9, blur: 14);
        canvas.Stroke(pane, Brass.Lip, 4);

        using var gleam = Shapes.Build(path => path.AddArc(pane.Bounds.Shrunk(19), -78, 52));
        using var dot = Shapes.Circle(OnCircle(Window, WindowRadius - 19, -0.17f), 6);
        canvas.Stroke(gleam, White.Opacity(0.7f), 12);
        canvas.Fill(dot, White.Opacity(0.7f));
    }

    /// <summary>Paints the coin that sticks in the slot of a full bank.</summary>
    public static void PaintLastCoin(SKCanvas canvas, Look look)
    {
        canvas.Save();
        canvas.RotateDegrees(-13, Slot.X, Slot.Y);
        // The clip ends 6 below the slot's centre, inside the dark gap. The coin reaches from 90
        // above to 34 below, so its lowest 28 units are cut off and it seems to stick. The turn
        // must match the one in PaintSlot.
        canvas.ClipRect(Box(Slot.X - 70, Slot.Y - 120, 140, 126), antialias: true);
        look.Pictures.Show(canvas, "coin", Slot.Moved(0, -28), 124, shadow: 0);
        canvas.Restore();
    }

    /// <summary>Paints a white glow. Laid over the body for a moment, it makes the pig light up.</summary>
    public static void PaintGlow(SKCanvas canvas)
    {
        using var trunk = Shapes.Drawn(Trunk);
        canvas.Fill(trunk, White, blur: 24);
    }

    /// <summary>Paints the padlock that hangs on the window of a locked bank.</summary>
    public static void PaintPadlock(SKCanvas canvas, Look look)
    {
        using var shackle = Shapes.Drawn("M-42 0 V-38 C-42 -98 42 -98 42 -38 V0", Window);
        using var box = Shapes.Rounded(BoxAround(Window.Moved(0, 34), 150, 116), 28);
        using var keyhole = Shapes.Drawn("M0 8 A16 16 0 0 1 8 38 L12 64 H-12 L-8 38 A16 16 0 0 1 0 8 Z", Window);
        canvas.Stroke(shackle, Hex("#3E485C"), 30);
        canvas.Stroke(shackle, Gradient.Down(shackle.Bounds, White, Hex("#8D99AB")), 21);
        canvas.DropShadow(box, look.Skin.Shadow.Opacity(0.5f), drop: 8, blur: 14);
        canvas.Stroke(box, Brass.Lip, 8);
        Surfaces.Enamel(canvas, Brass, box);
        canvas.Fill(keyhole, Ink);
    }

    /// <summary>Paints the heap of coins. More coins raise the whole heap.</summary>
    static void PaintHoard(SKCanvas canvas, Look look, SKRect pane, float filled)
    {
        const float coin = 66, pitch = 46, rowHeight = 30;
        var top = float.Lerp(pane.Bottom - 18, pane.Top + 22, filled);
        using var depth = Shapes.Rectangle(pane with { Top = top + 16 });
        using var shine = Shapes.Oval(BoxAround(new(pane.MidX, top), pane.Width, 110));
        canvas.Fill(shine, Glow.Opacity(0.45f), blur: 40);
        canvas.Fill(depth, Brass.Lip);
        // Half full, the top is at 28 and the pane ends at 130, so rows 0 to 4 are painted. The
        // last has its centres near 148, below the glass, but its coins still reach up into view.
        for (var row = 0; top + (row - 1) * rowHeight < pane.Bottom; row++)
        {
            // Even rows hold five coins, from -2 to 2, and odd rows four, from -1.5 to 1.5, so
            // that each row covers the gaps of the one above.
            for (var x = -2 + row % 2 / 2f; x <= 2; x++)
            {
                var wobble = MathF.Sin(row * 7 + x * 12);
                var at = new SKPoint(pane.MidX + x * pitch, top + row * rowHeight + x * x * 4 + wobble * 6);
                look.Pictures.Show(canvas, "coin", at, coin, tilt: wobble * 40, shadow: 0.5f);
            }
        }
    }

    void PaintSurface(SKCanvas canvas)
    {
        // The caller clips to the trunk, so the patterns may run past its outline. A new Stuff
        // would get facets here.
        if (Kind == Stuff.Pottery)
            PaintDaisies(canvas);
        else if (Kind == Stuff.Metal)
            PaintMirror(canvas);
        else
            PaintFacets(canvas);

        using var gloss = Shapes.Drawn("M-196 -76 C-184 -100 -168 -116 -152 -126");
        canvas.Stroke(gloss, White.Opacity(0.6f), 13, blur: 5);
    }

    static void PaintDaisies(SKCanvas canvas)
    {
        foreach (var (x, y, size) in new[] { (52, 128, 13f), (6, -104, 10f), (-218, -6, 7f) })
        {
            using var petals = Shapes.Circles(Enumerable.Range(0, 6)
                .Select(petal => (OnCircle(new(x, y), size * 1.35f, petal * MathF.Tau / 6), size * 0.72f)));
            using var heart = Shapes.Circle(new(x, y), size * 0.7f);
            canvas.Fill(petals, Hex("#FFF4E2", 0.92f));
            canvas.Fill(heart, Hex("#F8B630"));
        }
    }

    /// <summary>Paints the reflections in polished metal, and the rivets of its seam.</summary>
    void PaintMirror(SKCanvas canvas)
    {
        using var horizon = Shapes.Drawn("M-260 20 C-120 110 110 110 260 -10 V50 C120 170 -130 170 -260 80 Z");
        using var sky = Shapes.Oval(BoxAround(new(120, -100), 190, 90));
        canvas.Fill(horizon, Shade.Towards(Edge, 0.3f).Opacity(0.5f), blur: 12);
        canvas.Fill(sky, White.Opacity(0.55f), blur: 34);

        foreach (var (x, y) in new[] { (8, -140), (24, -96), (38, -52), (46, 92), (34, 132), (16, 166) })
        {
            using var rivet = Shapes.Circle(new(x, y), 7);
            canvas.DropShadow(rivet, Edge.Opacity(0.8f), drop: 3, blur: 2);
            canvas.Fill(rivet, Gradient.Down(rivet.Bounds, White, Main));
        }
    }

    /// <summary>
    /// Paints a gem's facets: rings of triangles around the brightest point, some lighter and some darker.
    /// </summary>
    void PaintFacets(SKCanvas canvas)
    {
        const int sides = 11;
        float[] rings = [0, 84, 164, 240, 330];
        for (var ring = 0; ring + 1 < rings.Length; ring++)
        {
            for (var side = 0; side < sides; side++)
            {
                // Each ring is turned half a step against the one inside it, so these two
                // triangles, one with its base on the inner ring and one on the outer, fill the
                // band without gaps. In ring 0 the inner corners all fall on the centre, and only
                // the second triangle has an area.
                Cut(Corner(ring, side), Corner(ring + 1, side), Corner(ring, side + 1), ring * 5 + side * 2.3f);
                Cut(Corner(ring + 1, side - 1), Corner(ring, side), Corner(ring + 1, side), ring * 3 + side * 4.1f);
            }
        }

        SKPoint Corner(int ring, int side) =>
            OnCircle(new(40, -30), rings[ring], (side + ring / 2f) * MathF.Tau / sides);

        void Cut(SKPoint a, SKPoint b, SKPoint c, float turn)
        {
            // The sign of the sine chooses between lightening and darkening. For ring 0 and side 1
            // the second cut has turn 4.1, a sine of about -0.82, and so gets Shade at an opacity
            // of 0.45.
            var light = MathF.Sin(turn);
            using var facet = Shapes.Polygon(a, b, c);
            canvas.Fill(facet, light > 0 ? Light.Opacity(0.5f * light) : Shade.Opacity(-0.55f * light));
            canvas.Stroke(facet, White.Opacity(0.2f), 2);
        }
    }
}
