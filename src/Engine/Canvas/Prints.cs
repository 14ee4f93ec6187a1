using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// A painting that a worker turns into a picture, while the game goes on. Several graphics may show the same one.
/// </summary>
sealed class Print(Task<(SKImage Image, SKPointI Corner)> work, Matrix3x2 shape, PrintKey? key)
{
    /// <summary>Waits for the worker, if need be.</summary>
    public SKImage Image => work.Result.Image;

    /// <summary>The pixel of the picture where the painted box has its upper left corner.</summary>
    public SKPointI Corner => work.Result.Corner;

    public bool IsReady => work.IsCompleted;

    /// <summary>It had to make room for others.</summary>
    public bool IsGone { get; private set; }

    /// <summary>From design units to pixels: the scale and angle that it is painted for.</summary>
    public Matrix3x2 Shape { get; } = shape;

    /// <summary>Null when only one graphic shows it.</summary>
    public PrintKey? Key { get; } = key;

    public long Bytes => work.IsCompletedSuccessfully ? 4L * Image.Width * Image.Height : 0;

    /// <summary>The drawn frame that showed it last.</summary>
    public int LastSeen { get; set; }

    public void Dispose()
    {
        IsGone = true;
        work.ContinueWith(
            static done => done.Result.Image.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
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
    readonly HashSet<Painted> unpainted = [];

    /// <summary>Carries opacity and tint to where a picture is drawn.</summary>
    public SKPaint Paint { get; } = new();

    public Print? Find(in PrintKey key) => shared.GetValueOrDefault(key);

    public void Add(Print print, int frame)
    {
        if (print.Key is { } equal)
            shared[equal] = print;

        all.Add(print);
        print.LastSeen = frame;
        for (var bytes = all.Sum(static one => one.Bytes); bytes > Room;)
        {
            var oldest = all.MinBy(static one => one.LastSeen)!;
            if (oldest.LastSeen >= frame - StillThere)
                break;

            bytes -= oldest.Bytes;
            Remove(oldest);
        }
    }

    public void Remove(Print print)
    {
        if (!all.Remove(print))
            return;

        print.Dispose();
        if (print.Key is { } key && shared.GetValueOrDefault(key) == print)
            shared.Remove(key);
    }

    /// <summary>Tells whether the next picture of the screen will need it painted.</summary>
    public void Expect(Painted painting, bool expected = true)
    {
        if (expected)
            unpainted.Add(painting);
        else
            unpainted.Remove(painting);
    }

    /// <summary>Has all that is new painted side by side, before the first of it is waited for.</summary>
    public void Start()
    {
        foreach (var painting in unpainted.ToArray())
            painting.Bake();
        unpainted.Clear();
    }
}
