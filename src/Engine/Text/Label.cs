using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>Shows a text in its object's rectangle. Without a size, it takes the room that it needs.</summary>
public sealed class Label : Painted, IPreferredSize, IText
{
    string text = "";
    TextStyle style = new(42, SKColors.Black);
    float smallest = 0.7f;
    bool wraps = true, hasTags = true;
    Words? words;

    public Label()
    {
    }

    public Label(string text, TextStyle style) => (this.text, this.style) = (text, style);

    public string Text
    {
        get => text;
        set => Reword(ref text, value);
    }

    string IText.Text => hasTags ? Markup.Read(text, style).Text : text;

    /// <summary>How the text looks. The style's anchor says at which side of the rectangle the text stands.</summary>
    public TextStyle Style
    {
        get => style;
        set => Reword(ref style, value);
    }

    /// <summary>
    /// How far it may shrink where the room is small, as a part of its size. A text that is still too long breaks
    /// into more lines than there is height for.
    /// </summary>
    public float SmallestFit
    {
        get => smallest;
        set => Reword(ref smallest, value);
    }

    /// <summary>Whether it may take several lines.</summary>
    public bool Wraps
    {
        get => wraps;
        set => Reword(ref wraps, value);
    }

    /// <summary>
    /// Whether tags like &lt;b&gt; change its look. Switch it off for what players wrote. On a single line, that is cut
    /// where its place ends.
    /// </summary>
    public bool HasTags
    {
        get => hasTags;
        set => Reword(ref hasTags, value);
    }

    /// <summary>
    /// Whether a word that is wider than its line goes on in the next one, instead of shrinking. What players wrote may
    /// be a word without an end.
    /// </summary>
    public bool BreaksWords { get; init; }

    /// <summary>Where the text stands in a rectangle that is higher: 0 is the top, 1 the bottom.</summary>
    public float AlignY { get; init; } = 0.5f;

    /// <summary>How wide the text is on one line, at full size.</summary>
    public float PreferredWidth => Words.Wrap(float.MaxValue).Width;

    /// <summary>How high the text is at full size, when it is as wide as its object.</summary>
    public float PreferredHeight => Words.Wrap(Room(Object.Width)).Height;

    /// <summary>The text's letters, chosen and measured once. Each use breaks them into lines again.</summary>
    Words Words => words ??= new(Stage.One<Fonts>(), text, style, hasTags, BreaksWords);

    /// <summary>The text's size on one line or, where there is less room, on several.</summary>
    public Vector2 PreferredSize(float width)
    {
        var lines = Words.Wrap(wraps ? Room(width) : float.MaxValue);
        return new(lines.Width, lines.Height);
    }

    protected override SKRect Extent(SKRect box)
    {
        var extent = Words.Fit(Room(box.Width), Room(box.Height), smallest, wraps).Bounds;
        extent.Offset(At(box));
        if (!Words.Overflows)
            return extent;

        Log.Note($"\"{text}\" is too long for {box.Width:0} × {box.Height:0} units.");
        return hasTags || wraps
            ? extent
            : new(Math.Max(extent.Left, box.Left), extent.Top, Math.Min(extent.Right, box.Right), extent.Bottom);
    }

    protected override void Paint(SKCanvas canvas, SKRect box) => Words.Draw(canvas, At(box));

    protected internal override void OnDestroy()
    {
        base.OnDestroy();
        words?.Dispose();
    }

    static float Room(float length) => length > 0 ? length : float.MaxValue;

    SKPoint At(SKRect box)
    {
        var x = style.Anchor switch
        {
            Side.Left => box.Left,
            Side.Right => box.Right,
            _ => box.MidX,
        };
        var free = box.Height - Words.Height;
        return new(x, box.Top + free * AlignY + Words.Height / 2);
    }

    void Reword<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        words?.Dispose();
        words = null;
        Repaint();
        if (IsWorking)
            Stage.Layouts.Changed(Object);
    }
}
