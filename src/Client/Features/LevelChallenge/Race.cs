/*
 * Paints the picture at the top of the challenge popup: an orchard at noon, a track with a
 * chequered finish line, and two posts that carry a banner and a medal with the number of levels.
 * PaintView hands the track and the finish to OrchardView as one callback, with the track first so
 * that the posts stand on it. Both parts measure from the same point of the box and share the
 * offsets of the posts, which keeps line and posts together. The animals aren't painted here, as
 * the popup pins them on top by the two picture names.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.LevelChallenge;

/// <summary>Paints the finish of a race through the orchard, where a tortoise is ahead of a hare.</summary>
static class Race
{
    public const string Tortoise = "words/turtle", Hare = "words/rabbit";

    static readonly SKColor Ink = Hex("#2B2330"), Chalk = Hex("#FFF9EA");

    /// <summary>The feet of the two posts, measured from the middle of the finish line.</summary>
    static readonly SKPoint FarPost = new(84, -34), NearPost = new(-108, 64);

    static Vista Noon => OrchardView.Of(Season.Spring, Hour.Noon, sunX: 200);

    /// <param name="levels">The number on the banner of the finish.</param>
    public static void PaintView(SKCanvas canvas, Look look, SKRect box, int levels) =>
        OrchardView.Paint(canvas, look, box, Noon, horizon: 0.42f, meadow: 0.56f, things: () =>
        {
            PaintTrack(canvas, box);
            PaintFinish(canvas, look, box.At(0.2f, 0.78f), levels);
        });

    static void PaintTrack(SKCanvas canvas, SKRect box)
    {
        var top = box.At(0, 0.72f).Y;
        var foot = box.At(0, 0.93f).Y;
        // Both long edges bow upwards. A quadratic curve goes half of the way to its control
        // point, so the upper edge rises 12 units in the middle and the lower one 9. The ends lie
        // 10 units outside the box, which keeps the outline's short sides out of view.
        using var track = Shapes.Build(path =>
        {
            path.MoveTo(box.Left - 10, top + 8);
            path.QuadTo(box.MidX, top - 16, box.Right + 10, top + 8);
            path.LineTo(box.Right + 10, foot + 8);
            path.QuadTo(box.MidX, foot - 10, box.Left - 10, foot + 8);
            path.Close();
        });
        canvas.Fill(track, Gradient.Down(track.Bounds, Hex("#F7DFA6"), Hex("#D9A561")));
        canvas.Stroke(track, Chalk, 6);

        // The finish line lies between the feet of the two posts.
        canvas.Within(track, () =>
        {
            // The 16 fields form 2 columns and 8 rows. For example, i = 5 is column 1, row 2,
            // whose odd sum makes it light.
            for (var i = 0; i < 16; i++)
            {
                var (column, row) = (i % 2, i / 2);
                using var field = Shapes.Polygon(Spot(column, row), Spot(column + 1, row), Spot(column + 1, row + 1),
                    Spot(column, row + 1));
                canvas.Fill(field, (column + row) % 2 == 0 ? Ink : Chalk);
            }
        });

        // Rows run from the far post to the near one in eighths. Row 4 is halfway, at (-12, 15)
        // from the foot, and each column adds 30 to the right.
        SKPoint Spot(int column, int row) => box.At(0.2f, 0.78f).Moved(
            float.Lerp(FarPost.X, NearPost.X, row / 8f) + column * 30, float.Lerp(FarPost.Y, NearPost.Y, row / 8f));
    }

    static void PaintFinish(SKCanvas canvas, Look look, SKPoint foot, int levels)
    {
        // The far post is painted before the banner and the near post after it, so the banner
        // passes in front of one and behind the other.
        Post(foot + FarPost, 212);
        var banner = Box(foot.X - 128, foot.Y - 262, 236, 74);
        using var cloth = Shapes.Rounded(banner, 10);
        canvas.DropShadow(cloth, look.Skin.Shadow.Opacity(0.45f), drop: 6, blur: 8);
        canvas.Fill(cloth, Chalk);
        canvas.Within(cloth, () =>
        {
            // Three squares fill the height exactly, at 74 / 3 or about 24.7 units each. Ten of
            // them come to about 247 units for a width of 236, and the clip cuts off the rest.
            var side = banner.Height / 3;
            for (var i = 0; i < 30; i++)
            {
                using var field = Shapes.Rectangle(
                    Box(banner.Left + i % 10 * side, banner.Top + i / 10 * side, side, side));
                canvas.Fill(field, (i % 10 + i / 10) % 2 == 0 ? Ink : Chalk);
            }
        });
        canvas.Stroke(cloth, Ink, 4);
        // The heights make up for the different feet: 310 - 64 and 212 + 34 both put the top 246
        // units above the foot point, so the banner hangs level.
        Post(foot + NearPost, 310);

        using var medal = Shapes.Circle(banner.Centre, 56);
        canvas.DropShadow(medal, look.Skin.Shadow.Opacity(0.5f), drop: 5, blur: 8);
        Surfaces.Enamel(canvas, look.Skin.Alert, medal);
        canvas.Stroke(medal, look.Skin.Price.Light, 6);
        look.Letters.Write(canvas, $"{levels}", banner.Centre, TextStyles.Prize(52), 92);

        void Post(SKPoint at, float height)
        {
            using var post = Shapes.Rounded(Box(at.X - 10, at.Y - height, 20, height), 8);
            canvas.Fill(post, Gradient.Across(new(at.X - 10, 0), new(at.X + 10, 0),
                (0, look.Skin.Alert.Lip), (0.6f, look.Skin.Alert.Light), (1, look.Skin.Alert.Deep)));
            // A ring comes every 52 units from the ground, which gives four on the post of 212 and
            // six on that of 310. The clip keeps them inside the rounded ends.
            for (var y = 20; y < height; y += 52)
            {
                using var ring = Shapes.Rectangle(Box(at.X - 10, at.Y - y - 20, 20, 24));
                canvas.Within(post, () => canvas.Fill(ring, Chalk));
            }

            using var knob = Shapes.Circle(at.Moved(0, -height), 15);
            Surfaces.Enamel(canvas, look.Skin.Price, knob);
        }
    }
}
