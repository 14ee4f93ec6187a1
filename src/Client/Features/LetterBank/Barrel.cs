/*
 * Paints a wooden barrel in code and animates letter tiles that fall into it. The constructor
 * stacks three layers, with the tiles between the inside and the front, so they show through the
 * window and above the rim. FillTo turns a part into a number of tiles, takes the next free places
 * from Places and starts a Drop for each. The tiles field remembers how many have been started, so
 * repeated calls only add the difference.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.LetterBank;

/// <summary>
/// An open barrel with a window. Letter tiles drop into it one by one, until they are piled up above the rim.
/// </summary>
public sealed class Barrel
{
    public static readonly Vector2 Size = new(330, 390);

    const float TileSize = 54, DropSeconds = 0.38f;
    /// <summary>
    /// There are 27 letters, as many as the places in Rows. Change both together, since FillTo
    /// counts by the letters but drops by the places.
    /// </summary>
    const string Letters = "EATROSNILEDUAMPETCHOBGRDSWO";

    /// <summary>The outline of the barrel. Its points are measured from the upper left corner.</summary>
    const string Belly = "M42 92 Q165 134 288 92 C330 170 330 290 288 360 Q165 402 42 360 C0 290 0 170 42 92 Z";

    static readonly string[] Hoops =
        ["M31 108 Q165 150 299 108 L306 128 Q165 170 24 128 Z", "M22 318 Q165 360 308 318 L300 340 Q165 382 30 340 Z"];

    static readonly SKRect Mouth = Box(42, 68, 246, 48), Window = Box(62, 160, 206, 160);

    /// <summary>
    /// The rows of tiles from the bottom to the top: the distance of a row from the upper edge, and its number of
    /// tiles.
    /// </summary>
    static readonly (float Y, int Tiles)[] Rows = [(296, 4), (252, 5), (208, 4), (166, 5), (92, 4), (58, 3), (24, 2)];

    readonly SceneObject heap;
    int tiles;

    public Barrel(SceneObject place)
    {
        // The order of these three objects is their order of painting; the front must come last to
        // cover the tiles behind the staves.
        new SceneObject("Inside", place).Fill().Add(new Painting(Placed(Inside), margin: 40, state: "barrel's inside"));
        heap = new SceneObject("Tiles", place).Fill();
        new SceneObject("Front", place).Fill().Add(new Painting(Placed(Front), margin: 24, state: "barrel's front"));
    }

    /// <summary>
    /// Centres each row, with 50 between tiles that are 54 wide, so they overlap a little. A row of
    /// 4 has x at -75, -25, 25 and 75. Heights are turned from the upper edge to the middle: 296
    /// becomes 195 - 296 = -101.
    /// </summary>
    static IEnumerable<Vector2> Places => Rows.SelectMany(row => Enumerable.Range(0, row.Tiles)
        .Select(column => new Vector2((column - (row.Tiles - 1) / 2f) * (TileSize - 4), Size.Y / 2 - row.Y)));

    /// <summary>
    /// Drops tiles until the barrel is filled to a part. Tiles are never taken out. The last tile comes only when the
    /// barrel is full.
    /// </summary>
    /// <param name="part">The part to fill, from 0 to 1.</param>
    public void FillTo(float part, float seconds)
    {
        // Any part above 0 shows at least one tile. Half gives 1 + 13 = 14, 0.99 gives 1 + 25 =
        // 26, and only 1 gives all 27.
        var wanted = part <= 0 ? 0 : 1 + (int)(Math.Min(part, 1) * (Letters.Length - 1));
        // Spreads the new tiles over the time. Going from 5 to 14, the nine drops start at 0, 1/9
        // and so on up to 8/9 of the seconds. If nothing is missing, the loop is empty and the
        // division isn't reached.
        foreach (var (turn, place) in Places.Take(wanted).Skip(tiles).Index())
            Drop(tiles + turn, place, delay: seconds * turn / (wanted - tiles));
        // Updated only after the loop, which needs the old count to number the tiles. The maximum
        // keeps the count when a smaller part is asked for.
        tiles = Math.Max(tiles, wanted);
    }

    /// <summary>
    /// Moves the origin to the box's upper left corner, from which the outlines are measured, and
    /// restores the canvas for what is painted next.
    /// </summary>
    static Action<SKCanvas, Look, SKRect> Placed(Action<SKCanvas, Look> paint) => (canvas, look, box) =>
    {
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        paint(canvas, look);
        canvas.Restore();
    };

    static void Inside(SKCanvas canvas, Look look)
    {
        using var ground = Shapes.Oval(BoxAround(new(165, 374), 340, 44));
        using var mouth = Shapes.Oval(Mouth);
        // A negative shrink makes the felt 8 larger than the window on each side, so no gap shows
        // at its frame.
        using var back = Shapes.Rounded(Window.Shrunk(-8), 30);
        var wood = look.Skin.Wood;
        canvas.Fill(ground, look.Skin.Paper.Shade.Opacity(0.6f), blur: 22);
        canvas.Stroke(mouth, wood.Line, 20);
        canvas.Stroke(mouth, wood.Light, 13);
        // Filled after the strokes, so it covers their inner halves and leaves the rim outside the
        // mouth.
        canvas.Fill(mouth, Gradient.Down(Mouth, wood.Lip, wood.Line));
        Surfaces.Felt(canvas, look, back);
    }

    static void Front(SKCanvas canvas, Look look)
    {
        using var belly = Shapes.Drawn(Belly);
        using var window = Shapes.Rounded(Window, 26);
        // The belly without the window, so the timber leaves the tiles visible.
        using var staves = Shapes.Ring(belly, window);
        var wood = look.Skin.Wood;

        canvas.Fill(window, Gradient.Across(Window.At(0, 0), Window.At(1, 1),
            (0, White.Opacity(0.3f)), (0.3f, White.Opacity(0.02f)), (1, White.Opacity(0.08f))));
        canvas.EdgeInside(window, look.Skin.Shadow.Opacity(0.55f), y: 9, blur: 14);
        Surfaces.Timber(canvas, look, staves, upright: true);
        canvas.Within(staves, () =>
        {
            foreach (var x in (int[])[-92, -48, 0, 48, 92])
            {
                // Seams bulge more the farther they are from the middle: 48 bends towards 72 and
                // 92 towards 138, while 0 stays straight.
                using var seam = Shapes.Drawn($"M{x} 90 Q{x * 3 / 2} 230 {x} 390", new(165, 0));
                canvas.Stroke(seam, wood.Line.Opacity(0.45f), 3);
            }

            canvas.Fill(belly, Gradient.Across(new(10, 0), new(320, 0),
                (0, wood.Line.Opacity(0.5f)), (0.25f, wood.Line.Opacity(0)), (0.75f, White.Opacity(0.12f)),
                (1, wood.Line.Opacity(0.3f))));
        });

        foreach (var hoop in Hoops)
        {
            using var band = Shapes.Drawn(hoop);
            Surfaces.Brass(canvas, look, band);
        }

        // Repeats the upper edge of Belly and has to change with it.
        using var rim = Shapes.Drawn("M42 92 Q165 134 288 92");
        canvas.Stroke(rim, wood.Line, 19);
        canvas.Stroke(rim, wood.Light, 12);
        canvas.Stroke(window, look.Skin.Price.Lip.Darker(0.25f), 13);
        canvas.Stroke(window, Gradient.Down(Window, look.Skin.Price.Light, look.Skin.Price.Deep), 8);
    }

    void Drop(int number, Vector2 place, float delay)
    {
        var letter = $"{Letters[number]}";
        // Gives a tilt from -20 to 20 that looks random but is the same each time: tile 0 gets
        // -20, tile 1 gets 17 and tile 2 gets 13.
        var tilt = number * 37 % 41 - 20f;
        // Starts 10 above the barrel's upper edge and at half the final distance from the middle,
        // so the tile enters through the mouth and spreads outwards.
        var tile =
            new SceneObject("Tile", heap) { Position = new(place.X * 0.5f, Size.Y / 2 + 10), Size = new(TileSize) };
        tile.Add(
            new Painting((canvas, look, box) => Tile.Letter(canvas, look, box, letter), 12, ("bank tile", letter)));
        // Keeps the tile invisible until its delay is over and it grows.
        tile.Scale = default;
        tile.Sequence()
            .Insert(delay, tile.Grow(1, 0.12f))
            .Insert(delay, tile.Spin(tilt, DropSeconds))
            .Insert(delay, tile.MoveX(place.X, DropSeconds, Ease.InQuad))
            .Insert(delay, tile.MoveY(place.Y, DropSeconds, Ease.InQuad))
            .Call(() => TZAudioController.Play("TileDrop"));
    }
}
