using System.Globalization;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Glyphora.Engine;

/// <summary>
/// A text whose letters have been chosen and measured, once. It can then be broken into lines and shrunk to fit by
/// mere arithmetic, and drawn anywhere.
/// </summary>
public sealed class Words : IDisposable
{
    const float LineStep = 1.2f;
    const float ItalicSlant = -0.2f;

    readonly List<Glyph> glyphs = [];
    readonly List<Line> lines = [];
    readonly List<Stretch> stretches = [];
    readonly Fonts fonts;
    readonly TextStyle style;
    readonly bool breaksWords;
    float scale = 1;
    bool isSet;

    /// <param name="hasTags">Whether tags in the text change its look. Not for what players wrote.</param>
    /// <param name="breaksWords">Whether a word that is wider than its line goes on in the next one.</param>
    public Words(Fonts fonts, string text, TextStyle style, bool hasTags = true, bool breaksWords = false)
    {
        this.fonts = fonts;
        this.style = style;
        this.breaksWords = breaksWords;
        if (hasTags && text.Contains('<'))
        {
            var (plain, spans) = Markup.Read(text, style);
            for (var i = 0; i < spans.Count; i++)
                Add(plain, spans[i].Start, i + 1 < spans.Count ? spans[i + 1].Start : plain.Length, spans[i].Style);
        }
        else
        {
            Add(text, 0, text.Length, style);
        }

        TurnSigns();
        Break(float.MaxValue);
    }

    /// <summary>The width of the longest line.</summary>
    public float Width { get; private set; }

    public float Height { get; private set; }

    public int Lines => lines.Count;

    /// <summary>How far the text had to shrink to fit.</summary>
    public float Scale => scale;

    /// <summary>Whether the text was too long for its room even at the smallest size.</summary>
    public bool Overflows { get; private set; }

    /// <summary>The rectangle of all that is drawn, around the point that it is drawn at.</summary>
    public SKRect Bounds
    {
        get
        {
            if (glyphs.Count == 0)
                return default;

            // Marks, tails and slanted letters reach a little out of their line.
            var largest = lines.Max(static line => line.Height) / LineStep;
            var reach = largest * 0.2f + style.EdgeWidth * scale;
            var box = SKRect.Create(Start(Width), -Height / 2, Width, Height + style.Drop * scale);
            return SKRect.Inflate(box, reach, reach);
        }
    }

    /// <summary>Breaks the text into as few lines as fit, and evens them out so that no word is left alone.</summary>
    public Words Wrap(float room)
    {
        scale = 1;
        BreakEvenly(room);
        return this;
    }

    /// <summary>
    /// Makes the text fit: as large as possible, on as many lines as there is height for. When even the smallest size
    /// is too large, it wraps and takes the height that it needs.
    /// </summary>
    /// <param name="smallest">The least part of its size that it may shrink to.</param>
    public Words Fit(float width, float height, float smallest, bool wraps = true)
    {
        if (!Fits(1, width, height, wraps))
        {
            var (low, high) = (smallest, 1f);
            for (var tries = 0; tries < 7; tries++)
            {
                var middle = (low + high) / 2;
                if (Fits(middle, width, height, wraps))
                    low = middle;
                else
                    high = middle;
            }

            scale = low;
        }

        if (wraps)
            BreakEvenly(width);
        else
            Break(float.MaxValue);
        Overflows = Width > width + 1 || Height > height + 1 && lines.Count > 1;
        return this;
    }

    /// <param name="at">
    /// The middle of its height, centred on the capitals, and the left end, middle or right end as the style says.
    /// </param>
    public void Draw(SKCanvas canvas, SKPoint at)
    {
        Set();
        canvas.Save();
        canvas.Translate(at);
        using (var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round })
        {
            foreach (var stretch in stretches)
                DrawEdge(canvas, stretch, paint);
            foreach (var stretch in stretches)
                DrawFace(canvas, stretch, paint);
        }

        canvas.Restore();
    }

    /// <summary>The letters as an outline, for signs that are cut, gilded or filled with light.</summary>
    public SKPath Outline(SKPoint at)
    {
        using var outline = new SKPathBuilder();
        foreach (var line in lines)
        {
            foreach (var (glyph, place) in Places(line))
            {
                using var font = Font(glyph);
                using var shape = font.GetGlyphPath(glyph.Id);
                if (shape != null)
                    outline.AddPath(shape, at.X + place.X, at.Y + place.Y, SKPathAddMode.Append);
            }
        }

        return outline.Detach();
    }

    public void Dispose() => Unset();

    void Add(string text, int start, int end, TextStyle look)
    {
        using var buffer = new Buffer();
        var from = start;
        Face? face = null;

        while (start < end)
        {
            var length = StringInfo.GetNextTextElementLength(text.AsSpan(start, end - start));
            if (text[start] is '\n' or '\r')
            {
                Shape(text, from, start, face, look, buffer);
                glyphs.Add(new(0, 0, 0, 0, fonts.Main(look.Weight), look, Gap.Line));
                (from, face) = (start + length, null);
            }
            else if (fonts.For(look.Weight, text.AsSpan(start, length)) is var next && next != face)
            {
                // Spaces go with what stands before them.
                if (face == null || face.IsPictures || text[start] != ' ')
                {
                    Shape(text, from, start, face, look, buffer);
                    (from, face) = (start, next);
                }
            }

            start += length;
        }

        Shape(text, from, end, face, look, buffer);
    }

    void Shape(string text, int start, int end, Face? face, TextStyle look, Buffer buffer)
    {
        if (face == null || start == end)
            return;

        var size = look.Size;
        face.Shape(text.AsSpan(start, end - start), start, buffer, glyph => glyphs.Add(new(
            glyph.Id, glyph.Advance * size + (glyph.Advance > 0 ? look.Spacing : 0), glyph.X * size, glyph.Y * size,
            face, look, IsGap(text, glyph.Index) ? Gap.Word : Gap.None,
            IsSign(text[glyph.Index]) ? Way.Any : glyph.RunsLeft ? Way.Left : Way.Right, glyph.Index)));
    }

    static bool IsSign(char character) => char.IsWhiteSpace(character) || char.IsPunctuation(character) ||
        char.IsSymbol(character) || char.IsSurrogate(character);

    /// <summary>
    /// Spaces and signs run in the direction of the letter before them, unless the next letter runs the other way.
    /// </summary>
    void TurnSigns()
    {
        int? open = null; // where the signs begin that follow a letter that runs left
        for (var i = 0; i <= glyphs.Count; i++)
        {
            var way = i == glyphs.Count || glyphs[i].Gap == Gap.Line ? Way.Left : glyphs[i].Way;
            if (way == Way.Any)
                continue;
            for (var sign = open ?? i; sign < i && way == Way.Left; sign++)
                glyphs[sign] = glyphs[sign] with { Way = Way.Left };
            open = i < glyphs.Count && glyphs[i].Way == Way.Left ? i + 1 : null;
        }
    }

    /// <summary>
    /// Whether a line may end at this character. It may at a space, but not at the one that French has before an
    /// exclamation mark.
    /// </summary>
    static bool IsGap(string text, int at) =>
        text[at] == ' ' && text.AsSpan(at + 1) is not ['!' or '?' or ':' or ';' or '%', ..];

    bool Fits(float at, float width, float height, bool wraps)
    {
        scale = at;
        Break(wraps ? width : float.MaxValue);
        return Width <= width + 0.01f && (Height <= height || lines.Count == 1);
    }

    void BreakEvenly(float room)
    {
        Break(room);
        var count = lines.Count;
        if (count < 2)
            return;

        // This finds the narrowest room that needs no further line.
        var (low, high) = (Width / 2, Width);
        for (var tries = 0; tries < 8; tries++)
        {
            var middle = (low + high) / 2;
            Break(middle, cutsWords: false); // a word that has room isn't cut for the sake of even lines
            if (lines.Count > count || Width > middle)
                low = middle;
            else
                high = middle;
        }

        Break(high);
    }

    void Break(float room, bool cutsWords = true)
    {
        Unset();
        lines.Clear();
        (Width, Height) = (0, 0);
        var start = 0;
        var width = 0f;
        var size = 0f;
        var (wordStart, widthBefore) = (-1, 0f); // where the line could end

        for (var i = 0; i < glyphs.Count; i++)
        {
            var glyph = glyphs[i];
            if (glyph.Gap == Gap.Line)
            {
                End(i, i + 1, width);
                continue;
            }

            if (glyph.Gap == Gap.Word)
                (wordStart, widthBefore) = (i, width);

            var widthSoFar = width;
            width += glyph.Advance * scale;
            size = Math.Max(size, glyph.Style.Size);
            if (width - glyph.Style.Spacing * scale <= room || glyph.Gap == Gap.Word)
                continue;

            if (wordStart > start)
            {
                i = wordStart;
                End(i, i + 1, widthBefore);
            }
            else if (breaksWords && cutsWords && i > start && glyph.Index != glyphs[i - 1].Index)
            {
                End(i, i, widthSoFar);
                i--;
            }
        }

        End(glyphs.Count, glyphs.Count, width);

        void End(int end, int next, float length)
        {
            // The room behind the last letter doesn't count.
            var trailing = end > start ? glyphs[end - 1].Style.Spacing * scale : 0;
            var height = (size > 0 ? size : style.Size) * scale * LineStep;
            lines.Add(new(start, end, Math.Max(0, length - trailing), height, Top: Height));
            (Width, Height) = (Math.Max(Width, lines[^1].Width), Height + height);
            start = next;
            width = 0;
            size = 0;
            wordStart = -1;
        }
    }

    float Start(float width) => style.Anchor switch
    {
        Side.Left => 0,
        Side.Right => -width,
        _ => -width / 2,
    };

    IEnumerable<(Glyph Glyph, SKPoint Place)> Places(Line line)
    {
        var x = Start(line.Width);
        var baseline = line.Top - Height / 2 + line.Height / 2 + fonts.CapHeight(style) * scale / 2;
        for (var i = line.Start; i < line.End; i++)
        {
            var glyph = glyphs[InOrder(i, line)];
            yield return (glyph, new(x + glyph.X * scale, baseline + glyph.Y * scale));
            x += glyph.Advance * scale;
        }
    }

    /// <summary>Which glyph stands at a place of the line: what runs to the left is turned round.</summary>
    int InOrder(int at, Line line)
    {
        if (glyphs[at].Way != Way.Left)
            return at;

        var (first, last) = (at, at);
        while (first > line.Start && glyphs[first - 1].Way == Way.Left)
            first--;
        while (last < line.End - 1 && glyphs[last + 1].Way == Way.Left)
            last++;
        return first + last - at;
    }

    SKFont Font(in Glyph glyph)
    {
        var font = glyph.Face.Font(glyph.Style.Size * scale);
        if (glyph.Style.IsItalic)
            font.SkewX = ItalicSlant;
        return font;
    }

    /// <summary>Makes what Skia draws fastest: stretches of glyphs that look the same.</summary>
    void Set()
    {
        if (isSet)
            return;

        isSet = true;
        var ids = new List<ushort>();
        var places = new List<SKPoint>();

        foreach (var line in lines)
        {
            Glyph? first = null;
            foreach (var (glyph, place) in Places(line))
            {
                if (first is { } other && (other.Face != glyph.Face || other.Style != glyph.Style))
                    End(other);

                first ??= glyph;
                ids.Add(glyph.Id);
                places.Add(place);
            }

            if (first is { } last)
                End(last);

            void End(Glyph like)
            {
                using var font = Font(like);
                using var builder = new SKTextBlobBuilder();
                builder.AddPositionedRun([.. ids], font, [.. places]);
                stretches.Add(new(builder.Build()!, like.Style, like.Face.IsPictures, places[0].Y));
                ids.Clear();
                places.Clear();
                first = null;
            }
        }
    }

    void Unset()
    {
        foreach (var stretch in stretches)
            stretch.Letters.Dispose();
        stretches.Clear();
        isSet = false;
    }

    void DrawEdge(SKCanvas canvas, in Stretch stretch, SKPaint paint)
    {
        var look = stretch.Style;
        if (look.Edge.Alpha == 0 || stretch.IsPictures)
            return;

        paint.Color = look.Edge;
        paint.StrokeWidth = look.EdgeWidth * scale * 2;
        paint.Style = look.EdgeWidth > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        if (look.Drop > 0)
            canvas.DrawText(stretch.Letters, 0, look.Drop * scale, paint);
        canvas.DrawText(stretch.Letters, 0, 0, paint);
    }

    void DrawFace(SKCanvas canvas, in Stretch stretch, SKPaint paint)
    {
        var look = stretch.Style;
        paint.Style = SKPaintStyle.Fill;
        paint.Color = look.Color;
        if (look.Foot is not { } foot || stretch.IsPictures)
        {
            canvas.DrawText(stretch.Letters, 0, 0, paint);
            return;
        }

        var top = stretch.Baseline - fonts.CapHeight(look) * scale;
        using var gradient = SKShader.CreateLinearGradient(
            new(0, top), new(0, stretch.Baseline), [look.Color, foot], SKShaderTileMode.Clamp);
        paint.Shader = gradient;
        canvas.DrawText(stretch.Letters, 0, 0, paint);
        paint.Shader = null;
    }

    /// <summary>Where a line may end.</summary>
    enum Gap
    {
        None,
        Word,
        Line,
    }

    /// <summary>Where the next letter stands.</summary>
    enum Way
    {
        Any,
        Right,
        Left,
    }

    readonly record struct Glyph(
        ushort Id, float Advance, float X, float Y, Face Face, TextStyle Style, Gap Gap, Way Way = Way.Any,
        int Index = 0);

    readonly record struct Line(int Start, int End, float Width, float Height, float Top);

    readonly record struct Stretch(SKTextBlob Letters, TextStyle Style, bool IsPictures, float Baseline);
}
