using Glyphora.Client.Painters;
using SkiaSharp;
using TextField = Glyphora.Engine.TextField;
using Toggle = Glyphora.Engine.Toggle;

namespace Glyphora.Client;

/// <summary>Adds controls to a popup: switches, choices, text fields and tabs.</summary>
public static class Controls
{
    const float RowHeight = 122, SwitchWidth = 124, SwitchHeight = 68, RowMargin = 28;
    const float FieldHeight = 104, TabHeight = 96;

    /// <summary>A line with a title and a switch at its end. The whole line can be pressed.</summary>
    /// <param name="switched">Null if another component listens to the switch.</param>
    public static T Switch<T>(
        this T flow, out Toggle toggle, string picture, string key, string text, Action<bool>? switched,
        string note = "") where T : Flow
    {
        flow.Line(out var line, picture, key, text, note);
        toggle = line.Add(new Toggle());
        toggle.Toggled += switched;
        line.Add<TZButtonSound>();
        var end = new SceneObject("Switch", line)
        {
            Anchor = new(1, 0.5f),
            X = -RowMargin - SwitchWidth / 2,
            Size = new(SwitchWidth, SwitchHeight),
        };
        end.Add(new SwitchKnob(toggle));
        return flow;
    }

    /// <summary>One of several lines, of which the player picks one. Their place needs a group of toggles.</summary>
    public static T Choice<T>(
        this T flow, out Toggle toggle, string picture, string key, string text, Action<bool> chosen) where T : Flow
    {
        flow.Line(out var line, picture, key, text);
        toggle = line.Add(new Toggle());
        toggle.Toggled += chosen;
        line.Add<TZButtonSound>();
        new SceneObject("Mark", line).Fill().Add(new ChoiceMark(toggle));
        return flow;
    }

    /// <summary>One line of a list, pressed into the paper: perhaps a picture, a title, perhaps a note.</summary>
    public static T Line<T>(
        this T flow, out SceneObject line, string picture, string key, string text, string note = "") where T : Flow
    {
        line = flow.Put(key == "" ? "Line" : key, 0, RowHeight);
        line.Add(new Line { Picture = picture, Text = Texts.Say(key, text), Note = note });
        return flow;
    }

    public static T Field<T>(this T flow, out TextField field, string key, string hint, int limit, float width = 0)
        where T : Flow
    {
        var place = flow.Put(key == "" ? "Field" : key, width, FieldHeight);
        field = new TextField { Limit = limit };
        place.Add(new Field(field, Texts.Say(key, hint)));
        place.Add(field);
        return flow;
    }

    /// <summary>Lets the Enter key press a button, if the player could click it.</summary>
    public static void Sends(this TextField field, Engine.Button button) => field.Entered += () =>
    {
        if (button.IsUsable)
            button.Click();
    };

    /// <summary>Tabs with a common content below them, such as one list. The handler learns which is open.</summary>
    public static T Tabs<T>(this T flow, out TabBar tabs, string[] titles, Action<int> opened) where T : Flow
    {
        tabs = flow.Put("Tabs", 0, TabHeight).Add(new TabBar(titles));
        tabs.Opened += opened;
        return flow;
    }
}

public sealed class Line : Painting, IText
{
    public string Picture
    {
        get;
        set => Change(ref field, value);
    } = "";

    public string Text { get; init; } = "";

    public string Note
    {
        get;
        set => Change(ref field, value);
    } = "";

    protected override object State => (Picture, Text, Note);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) => Row.Paint(
        canvas, look, box, Text, Note == "" ? null : Note, Picture == "" ? null : Picture);
}

/// <summary>Marks the line that was chosen.</summary>
sealed class ChoiceMark(Toggle toggle) : Painting
{
    protected override object State => toggle.IsOn;

    protected override void OnCreate() => toggle.StateChanged += _ => Repaint();

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 4, 4);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Painters.Toggle.Choice(canvas, look, box, toggle.IsOn);
}

/// <summary>The sliding knob of a switch.</summary>
sealed class SwitchKnob(Toggle toggle) : Painting
{
    const float Seconds = 0.16f;

    float place;
    int goal;
    Tween? slide;

    protected override object State => MathF.Round(place * 8);

    protected override void OnEnable()
    {
        base.OnEnable();
        place = goal = toggle.IsOn ? 1 : 0;
        toggle.StateChanged += Follow;
        Repaint();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        toggle.StateChanged -= Follow;
    }

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 8, 12);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Painters.Toggle.Paint(canvas, look, box.Centre, (float)State / 8);

    void Follow(WidgetState state)
    {
        if (goal == (toggle.IsOn ? 1 : 0))
            return;

        goal = 1 - goal;
        slide?.Stop();
        slide = Object.Animate(place, goal, Seconds, to =>
        {
            place = to;
            Repaint();
        }, Ease.InOutQuad).InRealTime();
    }
}

/// <summary>
/// Draws a text field with its caret and selection. A text that is too long moves so that the caret stays in sight.
/// </summary>
sealed class Field(TextField input, string hint) : Painting, IText
{
    float scrolled;

    public string Text => input.Text == "" ? hint : input.Text;

    protected override void OnCreate()
    {
        input.Changed += Repaint;
        input.Measure = WidthOf;
        input.TextLeft = Painters.TextField.Margin;
    }

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 4, 4);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var text = input.Shown;
        var caret = WidthOf(text[..(input.Caret + input.Composition.Length)]);
        var room = box.Width - 2 * Painters.TextField.Margin;
        scrolled = input.IsFocused ? Math.Clamp(scrolled, caret - room, caret) : 0;
        scrolled = Math.Max(scrolled, 0);
        input.TextLeft = Painters.TextField.Margin - scrolled;

        var (start, end) = input.Selection;
        var selected = input.IsFocused && input.Composition == ""
            ? (WidthOf(text[..start]), WidthOf(text[..end]))
            : default;
        Painters.TextField.Paint(
            canvas, look, box, Markup.Escape(text), hint, input.IsFocused, input.ShowsCaret ? caret : null, selected,
            scrolled);
    }

    static float WidthOf(string text) =>
        text == "" ? 0 : Theme.Look.Letters.Width(Markup.Escape(text), Theme.Skin.Body);
}
