using System.Numerics;
using Glyphora.Client.Painters;
using TextField = Glyphora.Engine.TextField;

namespace Glyphora.Debug;

/// <summary>One option on a card: a button, a switch, a field, or a value that is only read.</summary>
sealed class OptionView
{
    const float Height = 70, TextSize = 30, Widest = 930;

    readonly Option option;
    readonly DebugPanel panel;
    readonly PushButton? button;
    readonly TextField? field;
    readonly Label? value;

    static string Soft => $"#{Theme.Skin.SoftInk.ToString()[3..]}";

    public OptionView(Option option, SceneObject rows, DebugPanel panel)
    {
        (this.option, this.panel) = (option, panel);
        var place = new SceneObject(option.Name, rows);
        switch (option.Kind)
        {
            case OptionKind.Action or OptionKind.Switch:
                var longest = option.Kind == OptionKind.Switch ? $"{option.Label}: off" : option.Label;
                place.Size = new(WidthFor(longest), Height);
                button = place.Add(new PushButton { Text = option.Label, Tone = Tone.Quiet, TextSize = TextSize });
                button.Clicked += Press;
                break;
            case OptionKind.Value:
                value = place.Add(new Label("", Theme.Skin.Body with { Size = TextSize, Anchor = Side.Left }));
                place.Add(new Fit { Most = new(Widest, float.PositiveInfinity) });
                break;
            default:
                field = AddField(place);
                break;
        }

        Refresh();
    }

    /// <summary>Of a small button with this text.</summary>
    public static float WidthFor(string text) =>
        Math.Min(Widest, Theme.Look.Letters.Width(text, Theme.Skin.Quiet.Label(TextSize)) + 60);

    /// <summary>Shows what is so now. What the tester is typing stays.</summary>
    public void Refresh()
    {
        if (option.Kind == OptionKind.Action)
            return;

        var text = Read();
        if (value != null)
            value.Text = option.Label == "" ? text : $"<color={Soft}>{option.Label}</color> {text}";
        else if (field is { IsFocused: false })
            field.Text = text;
        else if (button != null)
            (button.Text, button.Tone) = text == bool.TrueString
                ? ($"{option.Label}: on", Tone.Primary)
                : ($"{option.Label}: off", Tone.Quiet);
    }

    string Read()
    {
        try
        {
            return option.Kind == OptionKind.Value && !option.HasTags ? Markup.Escape(option.Text) : option.Text;
        }
        catch (Exception exception)
        {
            Log.Error($"The option {option.Name} can't be read", exception);
            return Option.Absent;
        }
    }

    void Press()
    {
        if (option.Kind == OptionKind.Action)
            panel.Use(option);
        else
            panel.Use(option, $"{option.Text != bool.TrueString}");
    }

    /// <summary>The kit's field, at the size of the workbench.</summary>
    TextField AddField(SceneObject place)
    {
        const float fieldHeight = 104, width = 260, scale = Height / fieldHeight;
        place.Add(new RowLayout { Spacing = 10 });
        place.Add(new Fit());
        var row = new Flow(place, isColumn: false, gap: 10);
        row.Write(out _, "", Markup.Escape(option.Label), Theme.Skin.Body with { Size = TextSize });
        if (option.Kind == OptionKind.Number)
            AddStep(row, "−", -option.Step);

        var room = row.Put("Entry", width, Height);
        var inner = new SceneObject("Scaled", room)
        {
            Size = new(width / scale, fieldHeight), Scale = new Vector2(scale),
        };
        new Flow(inner, isColumn: false).Field(out var entry, "", "", limit: 200, width / scale);
        entry.Finished += () => Enter(entry.Text);
        if (option.Kind == OptionKind.Number)
            AddStep(row, "+", option.Step);
        return entry;
    }

    void AddStep(Flow row, string sign, double by) =>
        row.Push(out _, Tone.Quiet, "", sign, () => Step(by), 70, Height, TextSize);

    void Step(double by)
    {
        if (double.TryParse(option.Text, out var number))
            panel.Use(option, $"{number + by}");
    }

    /// <summary>A field that was only looked at changes nothing.</summary>
    void Enter(string text)
    {
        if (text != option.Text)
            panel.Use(option, text);
    }
}
