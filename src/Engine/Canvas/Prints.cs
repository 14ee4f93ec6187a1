using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>A painting turned into a picture. Several graphics may show the same one.</summary>
sealed class Print(SKImage image, SKPointI corner, Matrix3x2 shape, PrintKey? key)
{
    /// <summary>Null when it had to make room for others.</summary>
    public SKImage? Image { get; private set; } = image;

    /// <summary>The pixel of the picture where the painted box has its upper left corner.</summary>
    public SKPointI Corner { get; } = corner;

    /// <summary>From design units to pixels: the scale and angle that it was painted for.</summary>
    public Matrix3x2 Shape { get; } = shape;

    /// <summary>Null when only one graphic shows it.</summary>
    public PrintKey? Key { get; } = key;

    public long Bytes { get; } = 4L * image.Width * image.Height;

    /// <summary>The drawn frame that showed it last.</summary>
    public int LastSeen { get; set; }

    public void Dispose()
    {
        Image?.Dispose();
        Image = null;
    }
}

/// <summary>What makes two paintings equal.</summary>
readonly record struct PrintKey(object Painting, Vector2 Size, Matrix3x2 Shape);

/// <summary>All pictures made of paintings. Those that nobody has seen for long make room for new ones.</summary>
sealed class Prints
{
    /// <summary>A game screen in a large window needs about half of it.</summary>
    const long Room = 128 << 20;

    /// <summary>Pictures that were seen so many frames ago are likely to be still on the screen.</summary>
    const int StillThere = 2;

    readonly Dictionary<PrintKey, Print> shared = [];
    readonly List<Print> all = [];
    long bytes;
    int lastRenewed = -1;

    /// <summary>Carries opacity and tint to where a picture is drawn.</summary>
    public SKPaint Paint { get; } = new();

    public Print? Find(in PrintKey key) => shared.GetValueOrDefault(key) is { Image: not null } print ? print : null;

    public void Add(Print print, int frame)
    {
        if (print.Key is { } equal)
            shared[equal] = print;

        all.Add(print);
        bytes += print.Bytes;
        print.LastSeen = frame;
        while (bytes > Room && all.MinBy(static other => other.LastSeen)!.LastSeen < frame - StillThere)
            Remove(all.MinBy(static other => other.LastSeen)!);
    }

    /// <summary>
    /// When much comes to rest at once, it is painted anew one after the other, so that no frame takes long.
    /// </summary>
    public bool MayRenew(int frame)
    {
        var may = lastRenewed != frame;
        lastRenewed = frame;
        return may;
    }

    public void Remove(Print print)
    {
        if (!all.Remove(print))
            return;

        bytes -= print.Bytes;
        print.Dispose();
        if (print.Key is { } key && shared.GetValueOrDefault(key) == print)
            shared.Remove(key);
    }
}
