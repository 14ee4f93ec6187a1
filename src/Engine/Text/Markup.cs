using System.Globalization;
using System.Reflection;
using System.Text;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// Reads the tags that texts carry: &lt;b&gt;, &lt;i&gt;, &lt;color=#F97C40&gt;, &lt;color=red&gt;, &lt;size=40&gt; and
/// &lt;size=80%&gt;, each up to its end tag. &lt;lt&gt; is the sign &lt; itself.
/// Anything else in angle brackets is text.
/// </summary>
public sealed class Markup
{
    const string LessThan = "lt";

    readonly TextStyle plain;
    readonly List<string> open = []; // the tags that hold now, oldest first
    readonly StringBuilder text = new();
    readonly List<(int Start, TextStyle Style)> spans = [];

    Markup(TextStyle plain) => this.plain = plain;

    /// <summary>
    /// A name or message from outside, made safe to stand in any text: it is drawn as it is, whatever tags it holds.
    /// </summary>
    public static string Escape(string text) => text.Replace("<", $"<{LessThan}>");

    /// <summary>The text as it is read, without its tags.</summary>
    public static string Plain(string marked) => Read(marked, new(1, default)).Text;

    /// <returns>The text without tags, and its styles, each with the place where it begins.</returns>
    internal static (string Text, List<(int Start, TextStyle Style)> Spans) Read(string marked, TextStyle style)
    {
        var reader = new Markup(style);
        reader.spans.Add((0, style));
        reader.Read(marked);
        return (reader.text.ToString(), reader.spans);
    }

    void Read(string marked)
    {
        for (var i = 0; i < marked.Length; i++)
        {
            var end = marked[i] == '<' ? marked.IndexOf('>', i) : -1;
            if (end > i && Take(marked[(i + 1)..end]))
                i = end;
            else
                text.Append(marked[i]);
        }
    }

    /// <returns>False when it is no tag of ours.</returns>
    bool Take(string tag)
    {
        if (tag == LessThan)
        {
            text.Append('<');
            return true;
        }

        if (tag.StartsWith('/'))
        {
            var last = open.FindLastIndex(other => NameOf(other).Equals(tag[1..], StringComparison.OrdinalIgnoreCase));
            if (last < 0)
                return tag.ToLowerInvariant() is "/b" or "/i" or "/color" or "/size";
            open.RemoveAt(last);
        }
        else if (Apply(plain, tag) != null)
        {
            open.Add(tag);
        }
        else
        {
            return false;
        }

        if (spans[^1].Start == text.Length)
            spans.RemoveAt(spans.Count - 1);
        spans.Add((text.Length, open.Aggregate(plain, (style, one) => Apply(style, one)!)));
        return true;
    }

    static TextStyle? Apply(TextStyle style, string tag)
    {
        var value = tag[Math.Min(NameOf(tag).Length + 1, tag.Length)..].Trim('"', ' ');
        return NameOf(tag).ToLowerInvariant() switch
        {
            "b" => style with { Weight = Weight.Title },
            "i" => style with { IsItalic = true },
            "color" when ColorOf(value) is { } color => style with { Color = color, Foot = null },
            "size" when SizeOf(value, style.Size) is { } size and > 0 => style.Scaled(size / style.Size),
            _ => null,
        };
    }

    static string NameOf(string tag) => tag.Split('=')[0];

    static SKColor? ColorOf(string value)
    {
        if (!value.StartsWith('#'))
        {
            const BindingFlags anyCase = BindingFlags.Public | BindingFlags.Static | BindingFlags.IgnoreCase;
            return typeof(SKColors).GetField(value, anyCase)?.GetValue(null) as SKColor?;
        }

        // Eight digits end in the opacity, which Skia reads first.
        var code = value.Length == 9 ? $"#{value[7..]}{value[1..7]}" : value;
        return SKColor.TryParse(code, out var color) ? color : null;
    }

    static float? SizeOf(string value, float current)
    {
        var isPart = value.EndsWith('%');
        return float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out var size)
            ? isPart ? current * size / 100 : size
            : null;
    }
}
