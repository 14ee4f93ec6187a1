using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>Writes for painters, with the same letters as a <see cref="Label"/>.</summary>
public sealed class Lettering(Fonts fonts)
{
    /// <summary>A long translation shrinks this far at most; beyond that it has to wrap.</summary>
    const float SmallestFit = 0.7f;

    public Lettering()
        : this(Stage.One<Fonts>())
    {
    }

    /// <summary>Writes one line, centred on the height of its capitals.</summary>
    /// <param name="room">The width it may take.</param>
    public void Write(SKCanvas canvas, string text, SKPoint at, TextStyle style, float room = float.MaxValue)
    {
        using var words = new Words(fonts, text, style);
        words.Fit(room, float.MaxValue, SmallestFit, wraps: false).Draw(canvas, at);
        Tell(words, text, room);
    }

    /// <summary>Writes one letter on a tile or disc. Marks above it, as on Ä, push it down a little.</summary>
    public void WriteLetter(SKCanvas canvas, string letter, SKPoint centre, TextStyle style)
    {
        using var shape = Shape(letter, default, style);
        var marks = -fonts.CapHeight(style) / 2 - shape.Bounds.Top - style.Size * 0.03f;
        Write(canvas, letter, new(centre.X, centre.Y + Math.Max(0, marks) * 0.4f), style);
    }

    /// <summary>Writes as few lines as fit, evened out so that no word is left alone on the last.</summary>
    /// <param name="height">What doesn't fit becomes smaller.</param>
    /// <param name="smallest">The least part of its size that it may shrink to.</param>
    public void WriteLines(
        SKCanvas canvas, string text, SKPoint centre, TextStyle style, float room, float height = float.MaxValue,
        float smallest = SmallestFit)
    {
        using var words = new Words(fonts, text, style);
        words.Fit(room, height, smallest).Draw(canvas, centre);
        Tell(words, text, room);
    }

    /// <summary>The height of a text that may be only this wide.</summary>
    public float Height(string text, TextStyle style, float room)
    {
        using var words = new Words(fonts, text, style);
        return words.Fit(room, float.MaxValue, SmallestFit).Height;
    }

    public float Width(string text, TextStyle style)
    {
        using var words = new Words(fonts, text, style);
        return words.Width;
    }

    /// <summary>The letters as an outline, for signs that are cut, gilded or filled with light.</summary>
    public SKPath Shape(string text, SKPoint at, TextStyle style)
    {
        using var words = new Words(fonts, text, style);
        return words.Outline(at);
    }

    public SKFont Font(TextStyle style) => fonts.Font(style.Weight, style.Size);

    static void Tell(Words words, string text, float room)
    {
        if (words.Overflows)
            Log.Note($"\"{text}\" is too long for {room:0} units.");
    }
}
