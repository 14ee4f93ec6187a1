/*
 * Paints books in four forms: a full cover, a blank cover with a sign, a wrapped parcel and a
 * spine. The first three draw in units of a 300 by 420 cover, and Fitted moves and scales them to
 * the box; the spine draws straight into its box. A book's rarity picks its binding and sets the
 * number of stars. Both covers start with Bind, which lays down the boards and the frame, and then
 * Gild stamps shapes on top.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Library;

/// <summary>
/// Paints books that are bound in cloth and stamped with gold. A cover is drawn 300 units wide, and scaled to its box.
/// </summary>
public static class BookCover
{
    public const float Width = 300, Height = 420;

    /// <summary>The front board begins at the hinge, and the pages stick out at its other side.</summary>
    const float Hinge = 26, Pages = 12, Middle = (Hinge + Width - Pages) / 2;

    /// <summary>
    /// Ends 12 units short of the full width, which leaves a strip at the right where the pages
    /// show.
    /// </summary>
    static readonly SKRect Board = Box(0, 0, Width - Pages, Height);

    /// <summary>
    /// Indexed by the value of BookRarity, so the order has to match that enum. The golden binding
    /// must stay last, because Relief knows it by its place.
    /// </summary>
    static readonly Binding[] Bindings =
    [
        new(Hex("#3F9460"), Hex("#1F5C3C"), Hex("#FFF0B4"), Hex("#E3B04C")),
        new(Hex("#3F7CC4"), Hex("#22457F"), Hex("#FFF0B4"), Hex("#E3B04C")),
        new(Hex("#964C9C"), Hex("#56265F"), Hex("#FFF0B4"), Hex("#E3B04C")),
        new(Hex("#FFD75E"), Hex("#DB9420"), Hex("#7A3410"), Hex("#56200A")),
    ];

    sealed record Binding(SKColor Light, SKColor Deep, SKColor Gilt, SKColor DeepGilt);

    sealed class Emblems
    {
        /// <summary>
        /// Maps the name of an emblem to the outline of its path. PaintEmblem gets the holder
        /// through Stage.One rather than reading the resource for each book.
        /// </summary>
        public readonly JsonDictionary Outlines =
            new(Json.ReadObject(Stage.Resources.Text("game/features/library/emblems")));
    }

    public static void Paint(SKCanvas canvas, Look look, SKRect box, BookInfo book) => Fitted(canvas, box, () =>
    {
        var binding = Bindings[(int)book.Rarity];
        Bind(canvas, look, binding);
        var longest = book.Title.Split(' ').Max(word => word.Length);
        // A long word can't be broken over lines, so it shrinks the title as much as a long title
        // does. A title of 18 characters in short words gets size 35, but a single word of 12
        // letters brings it to 30.
        var title = Stamp(binding, book.Title.Length > 22 || longest > 11 ? 30 : book.Title.Length > 12 ? 35 : 40);
        look.Letters.WriteLines(canvas, book.Title, new(Middle, 88), title, room: 212, height: 112);
        PaintEmblem(canvas, book, new(Middle, 220), 140);
        look.Letters.Write(canvas, book.Author, new(Middle, 322), new(26, binding.Gilt), room: 214);
        // Rarity 0 gives one star at the middle, x 157, and rarity 3 gives four, at 97, 137, 177
        // and 217. LibraryBookDisplay places its glitter by the same points, divided by the
        // cover's size.
        foreach (var place in Stars(book.Rarity))
        {
            using var star = Shapes.Star(place, 15);
            Gild(canvas, star, binding);
        }
    });

    /// <summary>
    /// Paints a book without a title. Its sign is a question mark, or the number of a book of chapters.
    /// </summary>
    public static void Blank(SKCanvas canvas, Look look, SKRect box, string sign) => Fitted(canvas, box, () =>
    {
        // Only the cloth takes the skin's colours. The gilt stays that of the first binding, so
        // Relief treats the stamps as golden.
        var binding = Bindings[0] with { Light = look.Skin.Info.Light, Deep = look.Skin.Info.Lip };
        Bind(canvas, look, binding);
        using var letters = look.Letters.Shape(sign, new(Middle, 170), new(sign.Length > 2 ? 110 : 180, White));
        Gild(canvas, letters, binding);
        look.Pictures.Show(canvas, "apple", new(Middle, 318), 92);
    });

    /// <summary>Paints a book that is wrapped in brown paper and string.</summary>
    public static void Parcel(SKCanvas canvas, Look look, SKRect box) => Fitted(canvas, box, () =>
    {
        // The paper reaches 4 units beyond the cover on each side, as it is wrapped around it.
        var sheet = Box(-4, -4, Width + 8, Height + 8);
        var knot = new SKPoint(Width / 2, Height * 0.46f);
        using var paper = Shapes.Rounded(sheet, 14);
        canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.5f), drop: 8, blur: 16);
        canvas.Fill(paper, Gradient.Across(sheet.At(1, 0), sheet.At(0, 1), (0, Hex("#EBC68E")), (1, Hex("#C4935A"))));
        canvas.Within(paper, () =>
        {
            // Each pair is the edge where a flap starts and the depth it reaches: the upper one
            // goes from the top down to 0.2, the lower one from the bottom up to 0.82.
            foreach (var (edge, depth) in ((float, float)[])[(0, 0.2f), (1, 0.82f)])
            {
                using var flap = Shapes.Polygon(
                    sheet.At(0, edge), sheet.At(0.26f, depth), sheet.At(0.74f, depth), sheet.At(1, edge));
                canvas.Fill(flap, Hex("#6A3C14", 0.4f), blur: 8);
                canvas.Fill(flap, Gradient.Down(sheet, Hex("#F3D3A0"), Hex("#D2A46A")));
            }
        });
        canvas.EdgeInside(paper, Hex("#6A3C14", 0.45f), y: -6, blur: 10);

        // The outline is drawn around the knot, at (150, 193.2). The string so runs from x -3 to
        // 303 and from y -2.8 to 423.2, just inside the paper's edges. The curves are the two
        // loops and the loose ends of the bow.
        using var cord = Shapes.Drawn(
            "M-153 0 H153 M0 -196 V230 M0 0 C-90 -90 -112 -8 0 0 C90 -90 112 -8 0 0 Q-18 44 -56 70 M0 0 Q22 40 52 78",
            knot);
        using var shade = cord.Moved(0, 4);
        canvas.Stroke(shade, Hex("#4A2608", 0.45f), 9, blur: 5);
        canvas.Stroke(cord, Hex("#FFF4DA"), 7);
        // Painted after the string, so that the seal hides the point where all its strands cross.
        using var seal = Shapes.Circle(knot, 27);
        canvas.DropShadow(seal, look.Skin.Shadow.Opacity(0.4f), drop: 4, blur: 6);
        Surfaces.Enamel(canvas, look.Skin.Alert, seal);
        using var mark = Shapes.Star(knot, 14);
        canvas.Fill(mark, look.Skin.Alert.Lip);
    });

    /// <summary>Paints the spine of a book, as it stands among others.</summary>
    public static void Spine(SKCanvas canvas, Look look, SKRect box, BookInfo book)
    {
        var binding = Bindings[(int)book.Rarity];
        // The first character of the SKU is read as a hexadecimal digit and must be one, or
        // Convert throws. It gives one of sixteen steps from 0 to 0.22: "8" gives about 0.12. The
        // same book thus looks the same each time.
        var fade = Convert.ToInt32(book.SKU[..1], 16) / 15f * 0.22f; // no two books are faded alike
        using var back = Shapes.Rounded(box, 7);
        canvas.Fill(back, look.Skin.Shadow.Opacity(0.6f), blur: 10);
        canvas.Fill(back, Gradient.Across(box.At(0, 0), box.At(1, 0),
            (0, binding.Deep.Darker(0.25f)), (0.62f, binding.Light.Darker(fade)), (1, binding.Deep)));
        foreach (var y in (float[])[box.Top + 14, box.Top + 22, box.Bottom - 16])
        {
            using var band = Shapes.Rectangle(Box(box.Left + 1, y, box.Width - 2, 3));
            Gild(canvas, band, binding);
        }

        PaintEmblem(canvas, book, new(box.MidX, box.Top + 62), box.Width * 0.76f);
        // Stars are stacked upwards, 19 units apart, one more than the rarity's value: rarity 2
        // puts them 34, 53 and 72 above the bottom.
        for (var i = 0; i <= (int)book.Rarity; i++)
        {
            using var star = Shapes.Star(new(box.MidX, box.Bottom - 34 - i * 19), 7);
            Gild(canvas, star, binding);
        }
    }

    /// <summary>Where the stars are on an unscaled cover.</summary>
    public static IEnumerable<SKPoint> Stars(BookRarity rarity) =>
        Enumerable.Range(0, (int)rarity + 1).Select(i => new SKPoint(Middle + (i - (int)rarity / 2f) * 40, 366));

    static void Fitted(SKCanvas canvas, SKRect box, Action paint)
    {
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        // The width alone sets the scale, so a box needs the proportions of 300 to 420 to be
        // filled exactly; one 150 wide gets a cover 210 high. The move comes before the scaling,
        // or the box's position would be scaled too.
        canvas.Scale(box.Width / Width);
        paint();
        canvas.Restore();
    }

    /// <summary>
    /// Paints from back to front: back board, pages, front board, then cloth, hinge and frame. The
    /// pages span x 270 to 296 and the front board ends at 288, so only their last 8 units are
    /// seen.
    /// </summary>
    static void Bind(SKCanvas canvas, Look look, Binding binding)
    {
        using var back = Shapes.Rounded(Box(0, 3, Width, Height - 3), 12);
        canvas.DropShadow(back, look.Skin.Shadow.Opacity(0.55f), drop: 7, blur: 16);
        canvas.Fill(back, binding.Deep.Darker(0.3f));
        using var pages = Shapes.Rounded(Box(Width - 30, 12, 26, Height - 22), 3);
        canvas.Fill(
            pages, Gradient.Across(new(Width - Pages, 0), new(Width, 0), (0, Hex("#B79B6C")), (0.6f, Hex("#FFF6DE"))));

        using var board = Shapes.Rounded(Board, 11);
        canvas.Fill(board, Gradient.Across(Board.At(1, 0), Board.At(0.1f, 1), (0, binding.Light), (1, binding.Deep)));
        canvas.Within(board, () =>
        {
            using var weave = Shapes.Build(path =>
            {
                // One loop draws the threads both ways. It runs to the height, which is the longer
                // side, so some upright threads fall outside the board and are cut off by Within.
                for (var at = 0; at < Height; at += 6)
                {
                    path.AddPoly([new(0, at), new(Width, at)], close: false);
                    path.AddPoly([new(at, 0), new(at, Height)], close: false);
                }
            });
            canvas.Stroke(weave, binding.Deep.Darker(0.4f).Opacity(0.1f), 1.5f);
            using var hinge = Shapes.Rectangle(Box(0, 0, Hinge + 4, Height));
            // Dark and light take turns across the strip, which makes the flat cloth look like a
            // rounded spine with a groove beside it.
            canvas.Fill(hinge, Gradient.Across(default, new(Hinge + 4, 0), (0, SKColors.Black.Opacity(0.35f)),
                (0.4f, White.Opacity(0.14f)), (0.8f, SKColors.Black.Opacity(0.35f)), (1, White.Opacity(0.1f))));
        });
        canvas.EdgeInside(board, White.Opacity(0.35f), y: 3, blur: 2);

        // Runs from x 37 to 277, so its centre is Middle, where title, emblem and stars are
        // placed.
        var panel = new SKRect(Hinge + 11, 14, Board.Right - 11, Height - 14);
        using var outer = Shapes.Rounded(panel, 6);
        using var inner = Shapes.Rounded(panel.Shrunk(7), 20);
        canvas.Stroke(outer, Gradient.Down(panel, binding.Gilt, binding.DeepGilt), 3.5f);
        canvas.Stroke(inner, binding.DeepGilt.Opacity(0.7f), 1.5f);
    }

    static void PaintEmblem(SKCanvas canvas, BookInfo book, SKPoint centre, float size)
    {
        // A book whose emblem has no outline is painted without one.
        if (Stage.One<Emblems>().Outlines.GetString(book.Emblem) is not { Length: > 0 } outline)
            return;

        // Outlines are drawn in a square of 512 units, so an emblem of size 140 is scaled by about
        // 0.27. Moving by half the size puts its centre on the given point.
        using var emblem = Shapes.Drawn(outline, centre.Moved(-size / 2, -size / 2), size / 512);
        Gild(canvas, emblem, Bindings[(int)book.Rarity]);
    }

    static void Gild(SKCanvas canvas, SKPath shape, Binding binding)
    {
        // Without blur, the shadow is a sharp edge 2 units below the shape, which makes it look
        // pressed into the cloth.
        canvas.DropShadow(shape, Relief(binding), drop: 2, blur: 0);
        canvas.Fill(shape, Gradient.Down(shape.Bounds, binding.Gilt, binding.DeepGilt));
    }

    /// <summary>
    /// Gives lettering the same edge as Gild gives shapes, but with a flat gilt instead of a
    /// gradient.
    /// </summary>
    static TextStyle Stamp(Binding binding, float size) => new(size, binding.Gilt) { Edge = Relief(binding), Drop = 2 };

    /// <summary>
    /// The colour of the edge below a stamp. Golden stamps cast a shadow, and the dark stamps on a golden cover catch
    /// the light.
    /// </summary>
    static SKColor Relief(Binding binding) =>
        binding == Bindings[^1] ? White.Opacity(0.45f) : binding.Deep.Darker(0.5f);
}
