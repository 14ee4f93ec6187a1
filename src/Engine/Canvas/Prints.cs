using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>All pictures made of paintings. Those that nobody has seen for long make room for new ones.</summary>
sealed class Prints
{
    /// <summary>
    /// All pictures together have at most as many pixels as this many windows. A game screen needs about a third of
    /// that.
    /// </summary>
    const int Windowfuls = 24;

    /// <summary>
    /// The most memory that the pictures take, in bytes. In a large window, that is enough for one screen and half of
    /// the next.
    /// </summary>
    const long MostRoom = 96 << 20;

    /// <summary>
    /// Pictures that were seen in the last frames, up to this number, are probably still on the screen.
    /// </summary>
    const int StillThere = 2;

    readonly Dictionary<PrintKey, Print> shared = [];
    readonly List<Print> all = [];
    readonly HashSet<Painted> unpainted = [];

    /// <summary>What painters have gone through without a picture, by its <see cref="PrintKey.Painting"/>.</summary>
    public HashSet<object> Rehearsed { get; } = [];

    /// <summary>The paint that all paintings are drawn with. Each sets its own opacity and tint before.</summary>
    public SKPaint Paint { get; } = new();

    static long Room
    {
        get
        {
            var window = Stage.Current.Host.Size;
            return Math.Min(MostRoom, 4L * window.Width * window.Height * Windowfuls);
        }
    }

    public IEnumerable<(string Name, long Bytes)> InMemory =>
        all.Select(static print => ($"{print.Key?.Painting ?? "a painting"}", print.Bytes));

    public Print? Find(in PrintKey key) => shared.GetValueOrDefault(key);

    public void Add(Print print, int frame)
    {
        if (print.Key is { } equal)
            shared[equal] = print;

        all.Add(print);
        print.LastSeen = frame;
        var room = Room;
        for (var bytes = all.Sum(static one => one.Bytes); bytes > room;)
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

    /// <summary>Says whether the next frame will need this painting.</summary>
    public void Expect(Painted painting, bool expected = true)
    {
        if (expected)
            unpainted.Add(painting);
        else
            unpainted.Remove(painting);
    }

    /// <summary>
    /// Starts all new paintings at once, so that workers paint them side by side before the first one is waited for.
    /// </summary>
    /// <returns>False when time has run out before. The next call starts the others.</returns>
    public bool Start()
    {
        foreach (var painting in unpainted.ToArray())
        {
            painting.Bake();
            unpainted.Remove(painting);
            if (!Stage.Current.Screen.HasTime)
                return unpainted.Count == 0;
        }

        unpainted.Clear();
        return true;
    }
}
