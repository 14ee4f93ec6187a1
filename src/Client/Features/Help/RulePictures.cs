/*
 * Draws four example scenes on a canvas: sweeping a word, a streak, an extra word and the hints.
 * Each scene places its parts at fractions of the box, while the sizes of tiles and text are
 * fixed. Line turns a short string into a row of tiles, and Gain puts a picture beside an amount.
 * The streak and coin amounts come from the game's own rules, so the pictures follow when those
 * change.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.Help;

/// <summary>Paints the pictures that explain the rules, from the same parts that the player sees in a level.</summary>
static class RulePictures
{
    /// <summary>
    /// Cells of 84 at a distance of 91 leave a gap of 7; Line scales both for smaller cells.
    /// </summary>
    const float Cell = 84, Step = 91;

    /// <summary>
    /// Three words in the player's language for the examples: one of four letters, and two of three letters.
    /// </summary>
    static string[] Words => Texts.Say("how_to_play_words", "STAR ART RAT").Split();

    public static void Sweeping(SKCanvas canvas, Look look, SKRect box)
    {
        const float radius = 190, size = 92;
        var word = Words[1];
        var centre = box.At(0.28f, 0.5f);
        // The wheel gets one letter that isn't in the word: with ART and STAR that is S. First
        // throws if the first word has no letter beyond those of the second, so a translation must
        // supply one.
        var letters = word + Words[0].Except(word).First();
        // Quarters 2, 3 and 0 follow one another round the circle, so the swipe joins neighbours
        // and the spare letter takes the quarter left over. With four places in all, the word can
        // have no more than three letters.
        var at = Array.ConvertAll([2, 3, 0, 1], quarter => OnCircle(centre, 108, quarter * MathF.PI / 2));
        Tray.Paint(canvas, look, box);
        LetterWheel.Plate(canvas, look, centre, radius);
        new SwipeLine(look).Paint(canvas, at[..3], atFinger: false);
        foreach (var (i, letter) in letters.Index())
        {
            if (i < word.Length)
                LetterWheel.Light(canvas, look, at[i], size * 0.85f);
            LetterWheel.Letter(canvas, look, at[i], $"{letter}", size, isLit: i < word.Length);
        }

        // The third place holds the last letter of the word, where the swipe ends.
        look.Pictures.Show(canvas, "hand", at[2].Moved(34, 112), 150);
        Line(canvas, look, box.At(0.77f, 0.2f), "   ", cell: 68);
        Line(canvas, look, box.At(0.77f, 0.36f), word, cell: 68);
        Line(canvas, look, box.At(0.77f, 0.52f), "    ", cell: 68);
        WordPreview.Paint(canvas, look, box.At(0.77f, 0.78f), word);
    }

    public static void Streaks(SKCanvas canvas, Look look, SKRect box)
    {
        Tray.Paint(canvas, look, box);
        // The streak also picks the word, so 1 and 2 show the two short words and skip the long
        // one.
        Found(1, y: 0.24f);
        Found(2, y: 0.44f);
        Line(canvas, look, box.At(0.3f, 0.76f), "****");
        Gain(canvas, look, box.At(0.7f, 0.76f), "coin", $"+{App.GetGameEcon().WordCoinBonus}");

        void Found(int streak, float y)
        {
            Line(canvas, look, box.At(0.3f, y), Words[streak]);
            if (ApplesFor(streak) is > 0 and var apples)
                Gain(canvas, look, box.At(0.7f, y), Currency.ApplesOfLevel.Picture, $"+{apples}");
        }
    }

    public static void ExtraWords(SKCanvas canvas, Look look, SKRect box)
    {
        Tray.Paint(canvas, look, box);
        var start = box.At(0.22f, 0.26f);
        var basket = box.At(0.52f, 0.64f);
        // Five sparkles, at steps 0.42 to 0.78. The square root carries them sideways early and
        // the cube lets them drop late: the first is 65% of the way across but, before the lift of
        // 20, only 7% of the way down, which bends the trail like a throw.
        for (var step = 0.42f; step < 0.8f; step += 0.09f)
        {
            var way = basket - start;
            Sparkle.Paint(canvas, start.Moved(way.X * MathF.Sqrt(step), way.Y * MathF.Pow(step, 3) - 20), 32 * step);
        }

        WordPreview.Paint(canvas, look, start, Words[2]);
        Backdrop.Halo(canvas, look, basket, 150);
        look.Pictures.Show(canvas, "basket", basket, 250);
        // Counts one more apple if extra words pay at the end of the level, and draws no gain when
        // the sum is zero.
        if (ApplesFor(streak: 0, isExtra: true) + (ExtraWord.PaysAtLevelEnd ? 1 : 0) is > 0 and var apples)
            Gain(canvas, look, box.At(0.74f, 0.26f), Currency.ApplesOfLevel.Picture, $"+{apples}");
    }

    public static void Hints(SKCanvas canvas, Look look, SKRect box)
    {
        var word = Words[0];
        Tray.Paint(canvas, look, box);
        // The patterns are four cells long, to match a first word of four letters.
        Tool(0.2f, "light-bulb", $"{word[0]}   ");
        Tool(0.5f, "bullseye", "  ! ");
        Tool(0.8f, "magic-wand", word);

        void Tool(float y, string picture, string cells)
        {
            Painters.RoundButton.Paint(canvas, look, box.At(0.17f, y), 58, picture);
            LineIcon.Next.Paint(canvas, box.At(0.33f, y), 60, look.Skin.Chalk.Opacity(0.7f));
            Line(canvas, look, box.At(0.66f, y), cells, isHinted: true);
        }
    }

    /// <param name="cells">
    /// A character for each cell: a letter, a space for an empty cell, * for a coin, or ! for a cell that the player
    /// picks.
    /// </param>
    static void Line(SKCanvas canvas, Look look, SKPoint centre, string cells, float cell = Cell, bool isHinted = false)
    {
        foreach (var (i, sign) in cells.Index())
        {
            // Offsets count from the middle of the row: four cells of 84 lie at -136.5, -45.5,
            // 45.5 and 136.5, while cells of 68 stand about 74 apart.
            var place = BoxAround(centre.Moved((i - (cells.Length - 1) / 2f) * Step * cell / Cell, 0), cell, cell);
            if (sign == ' ')
                Tile.Empty(canvas, look, place);
            else if (sign == '*')
                Tile.Holding(canvas, look, place, "coin");
            else if (sign == '!')
                Tile.Picked(canvas, look, place);
            else
                Tile.Letter(canvas, look, isHinted ? place.Shrunk(4) : place, $"{sign}", hint: isHinted ? 0.8f : 0);
        }
    }

    static int ApplesFor(int streak, bool isExtra = false) =>
        WordStreak.ApplesFor(streak, isExtra, GoldenApplesFeedbackController.IsNewGoldenAppleFeedbackWordEnabled);

    static void Gain(SKCanvas canvas, Look look, SKPoint at, string picture, string amount)
    {
        look.Pictures.Show(canvas, picture, at, 110);
        look.Letters.Write(canvas, amount, at.Moved(115, 4), TextStyles.Prize(72));
    }
}
