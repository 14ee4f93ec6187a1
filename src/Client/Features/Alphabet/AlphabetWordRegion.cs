/*
 * Lays out the collection's words as rows of cells and marks what has been collected. Setup must
 * come first: it replaces the lines and sets each one's mask, and then the base class scales them
 * with the help of PlaceLines. Glow lights up a cell found with CellAt.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>Shows the words of a collection, with the letters that are already collected.</summary>
public sealed class AlphabetWordRegion(SceneObject place) : WordRegionBase(place)
{
    const float LargestCell = 116, ColumnGap = 0.4f, RowGap = 0.16f, Room = Tray.Margin + 12;

    /// <summary>
    /// Also true while there are no lines.
    /// </summary>
    public bool IsComplete => Lines.All(line => line.IsShown);

    /// <summary>
    /// Four words stay in one column, five to ten take two, and eleven or more take three.
    /// </summary>
    public static int ColumnsFor(int words) => words < 5 ? 1 : words <= 10 ? 2 : 3;

    public void Setup(IEnumerable<string> words, IReadOnlyList<string> progress)
    {
        Clear();
        // The sort by length matters to PlaceLines, which takes the last word of a column as its
        // widest.
        foreach (var word in WordText.InAlphabet(words).OrderBy(word => word.Length))
            AddLine(word).SetProgress(Alphabet2Manager.MaskOf(word, progress));
        ScaleToFit();
    }

    /// <summary>The cell of a letter; null if the letter fits no word.</summary>
    public Cell? CellAt(WordIndex at) => Lines.FirstOrDefault(line => line.Answer == at.Word)?.Cells[at.Index];

    /// <summary>Adds a lasting rim of light to a cell.</summary>
    public void Glow(Cell cell, SKColor colour)
    {
        // A second letter on the same cell replaces the rim instead of adding another on top.
        cell.Object.FindChild("Landed")?.Destroy();
        var glow = new SceneObject("Landed", cell.Object).Fill();
        glow.Add(new Painting((canvas, look, box) =>
        {
            using var rim = Shapes.Rounded(box, box.Width * look.Skin.Corners.Tile);
            canvas.Stroke(rim, colour, 12, blur: 14);
            canvas.Stroke(rim, colour, 7);
        }, margin: 30, state: ("landed", colour)));
        glow.Fade(1, 0.2f, from: 0);
        foreach (var line in Lines)
            line.CheckShown();
    }

    /// <summary>Places the words in up to three columns, each word in the middle of its column.</summary>
    protected override (float CellSize, Vector2 Cells) PlaceLines()
    {
        // Seven words in two columns give 3.5, rounded up to 4 rows, so the columns hold 4 and 3
        // words.
        var rows = (int)Math.Ceiling((double)NumWords / ColumnsFor(NumWords));
        var columns = Lines.Chunk(rows).ToList();
        // The size of the whole layout, counted in cells. Each column brings a gap and the last
        // one is taken off again, as with the rows: two rows are 2 * 1.16 - 0.16 = 2.16 high.
        var units = new Vector2(
            columns.Sum(column => Length(column[^1]) + ColumnGap) - ColumnGap, rows * (1 + RowGap) - RowGap);
        var fit = (Object.Size - new Vector2(2 * Room)) / units;
        // The tighter direction decides, so the words fit both ways.
        var size = Math.Min(LargestCell, Math.Min(fit.X, fit.Y));

        var left = -units.X / 2;
        foreach (var column in columns)
        {
            var width = Length(column[^1]);
            foreach (var (row, line) in column.Index())
            {
                line.Resize(size, Gap);
                // Y grows upwards and names the bottom of a row. With two rows, the first lies at
                // 1.08 - 1 = 0.08 and the second at -1.08, the lower edge of the layout.
                line.Object.LocalPosition =
                    size * new Vector2(left + (width - Length(line)) / 2, units.Y / 2 - 1 - row * (1 + RowGap));
            }

            left += width + ColumnGap;
        }

        return (size, Object.Size - new Vector2(2 * Tray.Margin));

        static float Length(LineWord line) => line.NumLetters * (1 + Gap) - Gap;
    }
}
