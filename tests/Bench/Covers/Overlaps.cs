using System.Runtime.InteropServices;
using Glyphora.Client;
using Glyphora.Engine;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>A thing that the player needs, and can't see whole.</summary>
/// <param name="By">What hides it, with all its parts; null if the window's edge cuts it off.</param>
/// <param name="Share">How much of it is hidden, from 0 to 1.</param>
/// <param name="AreTogether">Whether both have appeared at the same time.</param>
/// <param name="HasMadeWay">Whether the thing has faded, so that nothing lies on it.</param>
readonly record struct Overlap(
    SceneObject Thing, SceneObject? By, float Share, bool AreTogether = false, bool HasMadeWay = false);

/// <summary>
/// Finds out what lies on what, pixel by pixel. Each graphic is drawn alone, so that it counts with its own shape,
/// however large its object is, and whatever colours lie below.
/// </summary>
sealed class Overlaps(Stage stage) : IDisposable
{
    /// <summary>From this opacity on, a pixel hides what lies below: no shadow, glow or veil does.</summary>
    const byte Solid = 128;

    /// <summary>A graphic that darkens most of the window so much puts all that lies below behind the player.</summary>
    const byte Dim = 40;

    const float Most = 0.6f;

    /// <summary>How far around the window it is looked for what is cut off, in pixels.</summary>
    const int Margin = 40;

    /// <summary>What appears within so many looks belongs together.</summary>
    const int Together = 3;

    /// <summary>All things that have been met, which have their places in here as numbers.</summary>
    readonly List<(SceneObject Thing, int Size, int Outside)> things = [];

    readonly Dictionary<SceneObject, int> numbers = [];

    /// <summary>Since which look each thing has been seen.</summary>
    Dictionary<SceneObject, int> since = [], before = [];

    readonly Dictionary<(int Below, int Above), int> hidden = [];
    readonly SKPaint paint = new();
    SKSurface? alone;
    SKRectI inside;
    SKSizeI size;
    int look;
    int[] top = []; // the number of the highest thing at each pixel, or 0

    public IReadOnlyList<Overlap> Find()
    {
        Fit(stage.Host.Size);
        Forget();
        look++;
        (since, before) = (before, since);
        since.Clear();
        stage.Screen.Tell(Add);
        return
        [
            .. from pair in hidden
               let thing = things[pair.Key.Below]
               let above = things[pair.Key.Above].Thing
               where IsNeeded(thing.Thing)
               group (above, pair.Value) by (thing, By: WholeBeside(thing.Thing, above)) into parts
               select new Overlap(
                   parts.Key.thing.Thing, parts.Key.By,
                   (float)parts.Sum(part => part.Value) / parts.Key.thing.Size,
                   parts.All(part => Math.Abs(since[part.above] - since[parts.Key.thing.Thing]) <= Together)),
            .. from thing in things
               where thing.Outside > 0 && thing.Outside < thing.Size && IsNeeded(thing.Thing)
               select new Overlap(thing.Thing, null, (float)thing.Outside / thing.Size),
        ];
    }

    public void Dispose()
    {
        alone?.Dispose();
        paint.Dispose();
    }

    public static bool IsLetter(SceneObject thing) =>
        thing.Get<Cell>() is { HasLetter: true, IsAwaited: false } || thing.Get<LetterTile>() != null;

    static bool IsNeeded(SceneObject thing) =>
        IsLetter(thing) || thing.Get<IText>() is { Text: not "" } || thing.Get<Button>() is { IsUsable: true };

    /// <summary>The letter or button of which a graphic is a part. A text is a thing by itself.</summary>
    static SceneObject WholeOf(Graphic graphic)
    {
        var thing = graphic.Object;
        var whole = thing.FindAbove<Cell>() ?? thing.FindAbove<LetterTile>() ?? (Component?)thing.FindAbove<Button>();
        return graphic is IText || whole == null ? thing : whole.Object;
    }

    /// <summary>
    /// The largest object of which a thing is a part, and the other one isn't. What only holds others, and is as large
    /// as the screen, is no such object.
    /// </summary>
    static SceneObject WholeBeside(SceneObject other, SceneObject thing)
    {
        var whole = thing;
        for (var above = thing.Parent; above != null && above != other && !other.IsBelow(above); above = above.Parent)
        {
            if (above.Get<Graphic>() != null || above.Width < Screen.CanvasWidth || above.Height < Screen.CanvasWidth)
                whole = above;
        }

        return whole;
    }

    void Fit(SKSizeI pixels)
    {
        if (inside.Size == pixels)
            return;

        alone?.Dispose();
        inside = SKRectI.Create(new(Margin, Margin), pixels);
        size = new(pixels.Width + 2 * Margin, pixels.Height + 2 * Margin);
        alone = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Alpha8));
        top = new int[size.Width * size.Height];
    }

    void Forget()
    {
        Array.Clear(top);
        numbers.Clear();
        hidden.Clear();
        things.Clear();
        things.Add(default);
    }

    void Add(Graphic graphic, SKCanvas place, SKRect box, float opacity)
    {
        if (graphic is Haze or Particles || graphic.Object.FindAbove<Landscape>() != null)
            return; // light and sparks, and what lies below everything

        var area = AreaOf(graphic, place, box);
        if (area.IsEmpty)
            return;

        DrawAlone(graphic, place, box, opacity, area);
        using var pixels = alone!.PeekPixels();
        var ink = pixels.GetPixelSpan<byte>();
        if (IsWall(ink, area))
        {
            Forget();
            return;
        }

        var number = NumberOf(WholeOf(graphic));
        for (var y = area.Top; y < area.Bottom; y++)
        {
            var (x, end) = (y * size.Width + area.Left, y * size.Width + area.Right);
            while (ink[x..end].IndexOfAnyInRange(Solid, byte.MaxValue) is var clear and >= 0)
            {
                x += clear;
                var length = ink[x..end].IndexOfAnyExceptInRange(Solid, byte.MaxValue);
                length = length < 0 ? end - x : length;
                Cover(top.AsSpan(x, length), number);
                NoteOutside(number, x - y * size.Width, y, length);
                x += length;
            }
        }
    }

    /// <summary>Where a graphic may be seen, in pixels of the surface on which it is drawn alone.</summary>
    SKRectI AreaOf(Graphic graphic, SKCanvas place, SKRect box)
    {
        var reach = SKRect.Inflate(box, box.Width / 4 + box.Height / 2, box.Height / 2); // of a text that is too long
        var area = SKRectI.Ceiling(place.TotalMatrix.MapRect(reach), outwards: true);
        var clip = place.DeviceClipBounds;
        if (graphic.Object.FindAbove<Clip>() == null && graphic.Object.FindAbove<ScrollView>() == null)
            clip.Inflate(Margin, Margin); // a list goes on beyond the edge
        area.Intersect(clip);
        area.Offset(Margin, Margin);
        return area;
    }

    void DrawAlone(Graphic graphic, SKCanvas place, SKRect box, float opacity, SKRectI area)
    {
        var canvas = alone!.Canvas;
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Clear();
        canvas.SetMatrix(place.TotalMatrix.PostConcat(SKMatrix.CreateTranslation(Margin, Margin)));
        if (graphic is Blur)
            canvas.DrawRect(box, paint); // it would look for what lies behind it on this canvas
        else
            graphic.Draw(canvas, box, opacity);
        canvas.Restore();
    }

    bool IsWall(ReadOnlySpan<byte> ink, SKRectI area)
    {
        var most = (int)(Most * inside.Width * inside.Height);
        if (area.Width * area.Height < most)
            return false;

        var count = 0;
        for (var y = area.Top; y < area.Bottom; y++)
        {
            foreach (var alpha in ink.Slice(y * size.Width + area.Left, area.Width))
                count += alpha >= Dim ? 1 : 0;
        }

        return count >= most;
    }

    int NumberOf(SceneObject thing)
    {
        if (numbers.TryGetValue(thing, out var number))
            return number;

        things.Add((thing, 0, 0));
        since[thing] = before.GetValueOrDefault(thing, look);
        return numbers[thing] = things.Count - 1;
    }

    void Cover(Span<int> pixels, int number)
    {
        while (pixels.Length > 0)
        {
            var below = pixels[0];
            var length = pixels.IndexOfAnyExcept(below) is var end and >= 0 ? end : pixels.Length;
            if (below != number)
                CollectionsMarshal.AsSpan(things)[number].Size += length;
            if (below != number && below != 0)
                CollectionsMarshal.GetValueRefOrAddDefault(hidden, (below, number), out _) += length;
            pixels[..length].Fill(number);
            pixels = pixels[length..];
        }
    }

    void NoteOutside(int number, int x, int y, int length)
    {
        var seen = y < inside.Top || y >= inside.Bottom
            ? 0
            : Math.Max(0, Math.Min(x + length, inside.Right) - Math.Max(x, inside.Left));
        CollectionsMarshal.AsSpan(things)[number].Outside += length - seen;
    }
}
