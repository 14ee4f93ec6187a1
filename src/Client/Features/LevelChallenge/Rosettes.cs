/*
 * Draws prize rosettes, either a row that stands for the share of prizes left or a single one.
 * PrizesLeft takes the count from Challenge, scales it to the row and hands each place to Add,
 * which other popups also call for one rosette. The painter measures everything from its box, so
 * the same code serves a small icon and a large award.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.LevelChallenge;

/// <summary>Shows how many prizes are left as a row of rosettes. Those that are gone are pale.</summary>
static class Rosettes
{
    const int Count = 8, Width = 88;

    /// <summary>Adds the row of rosettes, with the exact number below.</summary>
    public static T PrizesLeft<T>(this T flow) where T : Flow
    {
        // This call can lower the stored count, so it is made once, and the row and the text below
        // it show the same number.
        var prizes = Challenge.GetWinsRemaining();
        // Rounding up keeps one rosette bright while any prize is left: of 100 prizes, 97 give 8
        // rosettes, 1 gives 1 and 0 gives none. The lower bound of 1 prevents a division by zero.
        var left = (int)Math.Ceiling((double)Count * prizes / Math.Max(Challenge.NumWinners, 1));
        return flow.Column(gap: 4, content: column => column
            .Row(gap: 8, content: row =>
            {
                for (var i = 0; i < Count; i++)
                    Add(row.Put("Rosette", Width, Width * 1.45f), isThere: i < left);
            })
            .Note(out _, "", string.Format(Texts.Say("prizes_remaining_#", "Prizes remaining: {0}"), prizes)));
    }

    public static void Add(SceneObject place, bool isThere = true) => place.Add(
        new Painting((canvas, look, box) => Paint(canvas, look, box, isThere), 20, ("rosette", isThere)));

    static void Paint(SKCanvas canvas, Look look, SKRect box, bool isThere)
    {
        var radius = box.Width / 2;
        var heart = new SKPoint(box.MidX, box.Top + box.Width / 2);
        // Neighbouring pleats overlap, as their centres are about 0.36 of the radius apart and
        // each is 0.44 wide. The last circle fills the middle.
        using var frill = Shapes.Circles(Enumerable.Range(0, 14)
            .Select(pleat => (OnCircle(heart, radius * 0.8f, pleat * MathF.Tau / 14), radius * 0.22f))
            .Append((heart, radius * 0.8f)));
        using var leftTail = Tail(-1);
        using var rightTail = Tail(1);
        using var tails = Shapes.Union([leftTail, rightTail]);
        if (!isThere)
        {
            // The shapes are joined before the fill, because two translucent fills would show a
            // darker patch where the frill covers the tails.
            using var whole = Shapes.Union([frill, tails]);
            canvas.Fill(whole, look.Skin.Paper.Shade.Opacity(0.18f));
            return;
        }

        using var button = Shapes.Circle(heart, radius * 0.58f);
        using var star = Shapes.Star(heart, radius * 0.4f);
        // The tails come first, so that the frill hides where they begin.
        Surfaces.Enamel(canvas, look.Skin.Info, tails);
        canvas.DropShadow(frill, look.Skin.Shadow.Opacity(0.35f), drop: radius * 0.1f, blur: radius * 0.1f);
        canvas.Fill(frill, Gradient.Down(box, look.Skin.Alert.Light, look.Skin.Alert.Lip));
        canvas.Stroke(button, look.Skin.Alert.Lip, radius * 0.12f);
        Surfaces.Enamel(canvas, look.Skin.Price, button);
        canvas.Fill(star, look.Skin.Chalk);

        SKPath Tail(int side) => Shapes.Polygon(
            box.At(0.5f, 0.4f), box.At(0.5f + side * 0.28f, 0.4f), box.At(0.5f + side * 0.44f, 0.94f),
            box.At(0.5f + side * 0.25f, 0.87f), box.At(0.5f + side * 0.13f, 1));
    }
}
