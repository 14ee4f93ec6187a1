/*
 * Decodes each drawing by name on first use, trims its clear margins and keeps it until Dispose,
 * so a borrower must not dispose a figure.
 */
namespace Glyphora.Easel;

/// <summary>The package's drawings, cut to what they show: a figure's lower edge is then where it stands.</summary>
sealed class Figures(string folder) : IDisposable
{
    readonly Dictionary<string, SKImage> kept = [];

    public SKImage this[string name] => kept.TryGetValue(name, out var figure) ? figure : kept[name] = Read(name);

    public void Dispose()
    {
        foreach (var figure in kept.Values)
            figure.Dispose();
    }

    SKImage Read(string name)
    {
        using var drawing = SKBitmap.Decode(Path.Combine(folder, $"{name}.png")) ??
            throw new ArgumentException($"There is no figure \"{name}\".");
        var pixels = drawing.GetPixelSpan();
        // The bounds start inside out, so the first visible pixel sets them. Rows come in rising
        // order, so bottom needs no Max.
        var (left, top, right, bottom) = (drawing.Width, drawing.Height, 0, 0);
        for (var i = 0; i < pixels.Length / 4; i++)
        {
            if (pixels[i * 4 + 3] == 0)
                continue;
            var (y, x) = Math.DivRem(i, drawing.Width);
            (left, top) = (Math.Min(left, x), Math.Min(top, y));
            (right, bottom) = (Math.Max(right, x + 1), y + 1);
        }

        using var whole = SKImage.FromBitmap(drawing);
        // Right and bottom are exclusive: a lone pixel at (3, 5) gives the box 3, 5, 4, 6.
        return whole.Subset(new(left, top, right, bottom));
    }
}
