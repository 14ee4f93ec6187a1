/*
 * Builds the scene objects for scoops and the cone, and paints them, the cart's cloth and the
 * counter from paths and gradients. AddScoop and AddCone return objects that the controllers then
 * place and turn, and the matching private painters run through the Painting attached to them.
 * PaintCart and PaintCounter are handed to a Painting by WordDropUIController. The painters keep
 * no state between calls, so a picture follows from its box, its look and, for a scoop, its cream.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.WordDrop;

/// <summary>Paints the scoops, the cone and the cart.</summary>
public static class IceCream
{
    /// <summary>
    /// The size of one unit of the world, in units of the canvas, before the world is scaled to the window.
    /// </summary>
    public const float Unit = 200;

    /// <summary>
    /// WordScoopBehavior also takes two of these off the strip in which scoops fall, so a wider
    /// post narrows the fall too.
    /// </summary>
    public const float PostWidth = 34;

    /// <summary>
    /// The outline in PaintScoop is written for this box: its dome runs from x 14 to 376, centred
    /// on 195. A new size needs a new path.
    /// </summary>
    public static readonly Vector2 ScoopSize = new(390, 290);

    static readonly SKColor Wafer = Hex("#E8A852"), Cocoa = Hex("#46230F");

    static readonly SKColor[] Creams =
        [Hex("#FF9DB8"), Hex("#FFE9B0"), Hex("#9FE3B8"), Hex("#C7A8F5"), Hex("#FFBC6E"), Hex("#94D3F7")];

    public static int Flavours => Creams.Length;

    /// <summary>Adds a scoop. Its word stands low, where the next scoop on a stack doesn't cover it.</summary>
    public static SceneObject AddScoop(SceneObject parent, string word, int? flavour, Vector2 at)
    {
        // Callers give the place in units of the world: (0, 10), where WordScoopBehavior starts,
        // becomes 2000 units up.
        var scoop = new SceneObject("Scoop", parent) { Position = at * Unit, Size = ScoopSize };
        // The index is read when the scoop is painted, so a flavour outside 0 to 5 fails there and
        // not in this call.
        if (flavour is { } cream)
            scoop.Add(new Painting((canvas, _, box) => PaintScoop(canvas, box, Creams[cream]), 24, ("scoop", cream)));
        new SceneObject("Word", scoop) { Y = -72, Size = new(336, 84) }
            .Add(new Label(word, new(72, Cocoa)) { Wraps = false, SmallestFit = 0.65f });
        return scoop;
    }

    public static SceneObject AddCone(SceneObject parent)
    {
        // The pivot lies 28 units below the top (7% of 400), next to the centre of the mouth,
        // which PaintCone draws 29 down. The chain's last point therefore meets the mouth, not the
        // middle of the cone.
        var cone = new SceneObject("Cone", parent) { Pivot = new(0.5f, 0.93f), Size = new(330, 400) };
        cone.Add(new Painting(PaintCone, margin: 20, state: "cone"));
        return cone;
    }

    /// <summary>Paints the cart: two posts, and between them a striped cloth that hides the fair.</summary>
    public static void PaintCart(SKCanvas canvas, Look look, SKRect box)
    {
        using var cloth = Shapes.Rectangle(box);
        canvas.Fill(cloth, Gradient.Down(box, look.Skin.Felt.Top, look.Skin.Felt.Bottom));
        // Light and plain bands alternate, 120 wide. In a box from 0 to 1080 the light ones start
        // at 120, 360, 600 and 840.
        for (var x = 120; x < box.Width; x += 240)
        {
            using var stripe = Shapes.Rectangle(box with { Left = x, Right = x + 120 });
            canvas.Fill(stripe, White.Opacity(0.045f));
        }

        canvas.Fill(cloth, Gradient.Around(box.At(0.5f, 0.25f), 900, (0, Glow.Opacity(0.22f)), (1, Glow.Opacity(0))));
        // The box is a copy, so this shortens the posts alone; the cloth above has already been
        // filled at full height.
        box.Top += MinigamesCheckpointSlider.Height + 40; // the posts end below the awning
        foreach (var x in (ReadOnlySpan<float>)[box.Left, box.Right - PostWidth])
        {
            using var post = Shapes.Rectangle(box with { Left = x, Right = x + PostWidth });
            canvas.Fill(post, Gradient.Across(new(x, 0), new(x + PostWidth, 0), (0, Hex("#D9C4A0")), (0.6f, White)));
            for (var y = box.Top; y < box.Bottom; y += 90)
            {
                // A slanted band 40 high, repeated every 90, leaves 50 of bare post between two
                // bands.
                using var twist = Shapes.Drawn($"M0 30 L{PostWidth} 0 v40 L0 70Z", new(x, y));
                canvas.Fill(twist, look.Skin.Alert.Deep);
            }
        }
    }

    public static void PaintCounter(SKCanvas canvas, Look look, SKRect box)
    {
        using var front = Shapes.Rectangle(box);
        // The board rises 14 above the box, so the Painting needs a margin for it;
        // WordDropUIController gives 30.
        using var top = Shapes.Rounded(box with { Top = box.Top - 14, Bottom = box.Top + 12 }, 8);
        Surfaces.Timber(canvas, look, front, shade: 0.3f);
        canvas.DropShadow(top, look.Skin.Shadow.Opacity(0.5f), drop: 6, blur: 8);
        Surfaces.Timber(canvas, look, top);
    }

    static void PaintScoop(SKCanvas canvas, SKRect box, SKColor cream)
    {
        using var dome = Shapes.Drawn("M14 232 C0 90 84 4 195 4 C306 4 390 90 376 232Z", box.At(0, 0));
        // Seven circles from 11% to 89% of the width make the wavy edge. The sine lowers the
        // middle one by 6% of the height, about 17 units, and the radii alternate between 43 and
        // 46.
        using var frill = Shapes.Circles(Enumerable.Range(0, 7)
            .Select(i => (box.At(0.11f + i * 0.13f, 0.8f + 0.06f * MathF.Sin(i * MathF.PI / 6)), 43f + i % 2 * 3)));
        using var scoop = Shapes.Union([dome, frill]);
        var shade = cream.Towards(Hex("#8A2E4A"), 0.35f);
        canvas.DropShadow(scoop, Cocoa.Opacity(0.35f), drop: 8, blur: 12);
        // Stroked before the fill, which then covers the inner half of the line and leaves 3 of
        // its 6 units showing.
        canvas.Stroke(scoop, shade.Darker(0.25f), 6);
        canvas.Fill(scoop, Gradient.Around(box.At(0.6f, 0.35f), 280,
            (0, cream.Towards(White, 0.5f)), (0.6f, cream), (1, cream.Towards(shade, 0.5f))));
        canvas.EdgeInside(scoop, shade.Opacity(0.6f), y: -12, blur: 14);

        using var gloss = Shapes.Drawn("M236 40 C278 52 310 80 326 116", box.At(0, 0));
        canvas.Stroke(gloss, White.Opacity(0.8f), 16, blur: 3);
        // The fixed seed keeps the sprinkles in place from one painting to the next. Creams with
        // the same red value, such as the three with FF, share a pattern.
        var dice = new Random(cream.Red);
        for (var i = 0; i < 12; i++)
        {
            // Four columns by three rows, each row shifted left, with a small random offset.
            // Sprinkle 6 is in column 2 of row 1, so it starts from 0.44 across and 0.31 down.
            var at = box.At(0.26f + i % 4 * 0.11f - i / 4 * 0.04f, 0.19f + i / 4 * 0.12f)
                .Moved(dice.Next(22), dice.Next(14));
            using var sprinkle = Shapes.Polygon(at, Geometry.OnCircle(at, 15, dice.Next(7)));
            canvas.Stroke(sprinkle, Sweets.All[i % Sweets.All.Count].Deep, 8);
        }
    }

    static void PaintCone(SKCanvas canvas, Look look, SKRect box)
    {
        using var horn = Shapes.Drawn("M16 50 L150 386 Q165 412 180 386 L314 50Z", box.At(0, 0));
        canvas.Stroke(horn, Wafer.Darker(0.55f), 7);
        canvas.Fill(horn, Gradient.Across(box.At(0.1f, 0), box.At(0.9f, 0),
            (0, Wafer.Darker(0.2f)), (0.62f, Wafer.Towards(White, 0.3f)), (1, Wafer)));
        canvas.Within(horn, () =>
        {
            // Starts a whole pattern width to the left, so that diagonals which enter from outside
            // the box also cross the horn.
            for (var x = -400; x < 400; x += 58)
            {
                using var mesh = Shapes.Drawn("M0 0 l400 400 M400 0 l-400 400", box.At(0, 0).Moved(x, 0));
                canvas.Stroke(mesh, Wafer.Darker(0.3f), 7);
            }
        });

        // Painted after the horn, to cover its upper edge and the ends of the mesh.
        using var rim = Shapes.Drawn("M0 26 C0 -10 330 -10 330 26 L322 72 C290 108 40 108 8 72Z", box.At(0, 0));
        using var mouth = Shapes.Oval(Geometry.BoxAround(box.At(0.5f, 0).Moved(0, 29), 296, 42));
        canvas.DropShadow(rim, Cocoa.Opacity(0.3f), drop: 8, blur: 6);
        canvas.Stroke(rim, Wafer.Darker(0.55f), 7);
        canvas.Fill(rim, Gradient.Down(rim.Bounds, Wafer.Towards(White, 0.45f), Wafer));
        canvas.Fill(mouth, Gradient.Down(mouth.Bounds, Wafer.Darker(0.55f), Wafer.Darker(0.25f)));
    }
}
