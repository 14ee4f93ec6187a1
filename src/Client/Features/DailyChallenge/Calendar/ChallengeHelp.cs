/*
 * Builds a help card over the calendar from three painted strips, each with a line of text below
 * it. Show lays a dark overlay over the window and puts the card on it, while Explain fills a card
 * that the caller supplies and leaves closing to the caller's action. Each strip goes through
 * Draw, which paints the shared felt background before its own picture. The first two strips share
 * PaintWord, a row of five empty cells with the marker on one of them.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>Explains how the marker of a challenge moves, in three small pictures.</summary>
public sealed class ChallengeHelp : Panel
{
    const float Cell = 76, Step = 82;

    public static void Show(SceneObject window)
    {
        // The panel sits on the overlay object itself, so closing it destroys the dark sheet along
        // with the card.
        var help = Over(window, "Help panel").Add(new ChallengeHelp());
        new Ui(help.Object).Card(card => Explain(card, help.Close));
    }

    /// <param name="close">Called when the player has read it.</param>
    public static void Explain(Card card, Action close) => card
        .Title(out _, "how_to_play_upper", "HOW TO PLAY")
        .Own("Marked", new(620, 120), place => Draw(place, PaintMarked))
        .Text(out _, "challenge_help_marked", "A sun or a moon marks one word. Find that word next!")
        .Own("Walking", new(620, 120), place => Draw(place, PaintWalking))
        .Text(out _, "challenge_help_walking",
            "Any other word makes it hop a letter on. After the last letter, it leaves.")
        .Own("Stars", new(620, 120), place => Draw(place, PaintStars))
        .Text(out _, "challenge_help_stars", "Marked words fill the bar with stars, and stars fill your zoo.")
        .Dismiss("gotit_upper", "GOT IT", close);

    static void Draw(SceneObject place, Action<SKCanvas, Look, SKRect> paint) => place.Add(new Painting(
        (canvas, look, box) =>
        {
            using var bed = Shapes.Rounded(box, 28);
            Surfaces.Felt(canvas, look, bed);
            paint(canvas, look, box);
        }, margin: 20));

    /// <summary>
    /// Index 2 is the middle of the box, so cell 0 lies 164 to the left. Fractions fall between
    /// cells: 0.5 is halfway from the first to the second.
    /// </summary>
    static SKPoint CellAt(SKRect box, float index) => box.Centre.Moved((index - 2) * Step, 0);

    static void PaintWord(SKCanvas canvas, Look look, SKRect box, int marked)
    {
        for (var i = 0; i < 5; i++)
        {
            using var well = Shapes.Rounded(Geometry.BoxAround(CellAt(box, i), Cell, Cell), 14);
            canvas.Fill(well, look.Skin.Tile.Empty);
            canvas.Stroke(well, look.Skin.Tile.EmptyEdge, 2);
        }

        SunMoonMarker.PaintGlow(canvas, look, Geometry.BoxAround(CellAt(box, marked), 110, 110));
        look.Pictures.Show(canvas, PictureOf(isMorning: true), CellAt(box, marked), 68);
    }

    static void PaintMarked(SKCanvas canvas, Look look, SKRect box) => PaintWord(canvas, look, box, marked: 0);

    static void PaintWalking(SKCanvas canvas, Look look, SKRect box)
    {
        PaintWord(canvas, look, box, marked: 3);
        for (var i = 0; i < 3; i++)
        {
            // The arrows stand at 0.5, 1.5 and 2.5, and the earlier suns grow from 0.2 to 0.5 in
            // opacity towards the full one on cell 3, which shows the direction.
            LineIcon.Next.Paint(canvas, CellAt(box, i + 0.5f), 36, Palette.Glow);
            look.Pictures.Show(canvas, PictureOf(true), CellAt(box, i), 48, opacity: 0.2f + 0.15f * i, shadow: 0);
        }
    }

    static void PaintStars(SKCanvas canvas, Look look, SKRect box)
    {
        // The bar ends 170 before the right edge, which leaves room for the picture, 104 wide and
        // centred 84 from that edge.
        var bar = box with { Left = box.Left + 36, Right = box.Right - 170 };
        StarBar.Paint(canvas, look, bar, 0.6f, [0.22f, 0.5f, 0.8f]);
        look.Pictures.Show(canvas, ZooTilePool.LifetimeZooTiles[0].Picture, new(box.Right - 84, box.MidY), 104);
    }
}
