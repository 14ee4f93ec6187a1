using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Debug;

/// <summary>What the workbench is built from: cards of paper on felt, with small things that flow in rows.</summary>
static class Bench
{
    /// <summary>
    /// The height of everything that stands in a row, the size of its text, and the greatest width of a text or button.
    /// </summary>
    public const float Height = 70, TextSize = 30, Widest = 930;

    public const float Gap = 20;

    const float CardMargin = 26, RowGap = 14;

    static TextStyle Ink => Theme.Skin.Body with { Size = TextSize, Anchor = Side.Left };

    /// <summary>A column of cards that may be longer than its place.</summary>
    public static ScrollView Scroll(SceneObject place)
    {
        place.Add(new Mask());
        var view = place.Add(new ScrollView());
        view.Content.Add(new ColumnLayout { Spacing = Gap, Padding = new(0, Gap, 0, Gap) });
        view.Content.Add(new Fit { Width = false });
        return view;
    }

    /// <returns>Where its rows go.</returns>
    public static SceneObject Card(SceneObject column, string title)
    {
        var card = new SceneObject(title == "" ? "Card" : title, column);
        card.Add(new LayoutItem { Fills = true });
        card.Add(new Painting(PaintCard, margin: 12, state: "bench card"));
        card.Add(new ColumnLayout { Padding = CardMargin, Spacing = RowGap, Alignment = new(0, 1) });
        card.Add(new Fit { Width = false });
        if (title != "")
            Write(card, title, Theme.Skin.Heading with { Size = 34 });

        var rows = new SceneObject("Rows", card);
        rows.Add(new LayoutItem { Fills = true });
        rows.Add(new WrapLayout { Spacing = new(RowGap), Alignment = new(0, 1) });
        rows.Add(new Fit { Width = false });
        return rows;
    }

    public static PushButton Button(SceneObject rows, string text, Action? click, string name = "")
    {
        var place = new SceneObject(name == "" ? text : name, rows) { Size = new(WidthFor(text), Height) };
        var button = place.Add(new PushButton { Text = text, Tone = Tone.Quiet, TextSize = TextSize });
        button.Clicked += click;
        return button;
    }

    /// <summary>A text to read. It is as wide as it needs, and wraps where a row is too short for it.</summary>
    public static Label Value(SceneObject rows, string name, string text = "")
    {
        var place = new SceneObject(name, rows);
        place.Add(new Fit { Most = new(Widest, float.PositiveInfinity) });
        return place.Add(new Label(text, Ink));
    }

    /// <summary>
    /// A value behind its name. The value may come from outside, so its tags are shown as they are, unless it has tags
    /// of our own.
    /// </summary>
    public static string Named(string name, string value, bool hasTags = false)
    {
        var text = (hasTags ? value : Markup.Escape(value)).Replace("\t", "    "); // no font has a tab
        var gap = text.Contains('\n') ? '\n' : ' ';
        return name == "" ? text : $"<color=#{Theme.Skin.SoftInk.ToString()[3..]}>{name}</color>{gap}{text}";
    }

    public static void Write(SceneObject place, string text, TextStyle? style = null)
    {
        var line = new SceneObject("Text", place);
        line.Add(new Label(text, style ?? Theme.Skin.OnDark(34)));
        line.Add(new Fit { Most = new(Widest, float.PositiveInfinity) });
    }

    /// <summary>How wide a small button with this text is.</summary>
    public static float WidthFor(string text) =>
        Math.Min(Widest, Theme.Look.Letters.Width(text, Theme.Skin.Quiet.Label(TextSize)) + 60);

    static void PaintCard(SKCanvas canvas, Look look, SKRect box)
    {
        using var paper = Shapes.Rounded(box, look.Skin.Corners.Row);
        canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.35f), drop: 4, blur: 10);
        Surfaces.Paper(canvas, look, paper);
    }
}
