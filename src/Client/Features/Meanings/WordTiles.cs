/*
 * Paints the text as a centred row of square letter tiles on rounded felt, shrinking the tiles
 * when a long word would overflow the box.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.Meanings;

/// <summary>Shows a word in letter tiles, on a strip of felt.</summary>
public sealed class WordTiles : TextPainting
{
    public const float Height = 124;

    const float Rim = 14, Step = 1.08f;

    public WordTiles() => Margin = 12;

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var word = Text;
        if (word == "")
            return;

        // In a box of 600 by 124, three letters could be 572 / 3.24 = 176 wide, but the height
        // allows only 124 - 28 = 96.
        var size = Math.Min(box.Height - 2 * Rim, (box.Width - 2 * Rim) / (word.Length * Step));
        // No gap follows the last tile: three letters take 3.24 - 1.08 + 1 = 3.16 sizes.
        var width = size * (word.Length * Step - Step + 1);
        using var bed = Shapes.Rounded(BoxAround(box.Centre, width + 2 * Rim, size + 2 * Rim), size * 0.3f);
        Surfaces.Felt(canvas, look, bed);
        foreach (var (i, letter) in word.Index())
        {
            var cell = Box(box.MidX - width / 2 + i * size * Step, box.MidY - size / 2, size, size);
            Tile.Letter(canvas, look, cell, $"{letter}");
        }
    }
}
