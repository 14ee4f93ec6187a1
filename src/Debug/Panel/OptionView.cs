/*
 * Draws one option and carries the tester's input to the DebugPanel. The constructor picks the
 * control by the option's kind, and Refresh later goes by which control was made. Presses, steps
 * and typed text end in the panel's Use or TogglePin. Use refreshes the visible views after each
 * change, so nothing here has to redraw itself. OptionsTab makes these views for its cards and
 * Pins makes them for the screen's edge.
 */
using System.Numerics;
using TextField = Glyphora.Engine.TextField;

namespace Glyphora.Debug;

/// <summary>One option on a card or at the screen's edge: a button, a switch, a field, or a value to read.</summary>
sealed class OptionView
{
    readonly Option option;
    readonly DebugPanel panel;
    /// <summary>
    /// Exactly one of button, field and value is set, according to the kind; Refresh relies on
    /// this.
    /// </summary>
    readonly PushButton? button;
    readonly TextField? field;
    readonly Label? value;
    /// <summary>
    /// The text that Refresh last put into the field. Enter compares with it to tell whether the
    /// tester changed anything.
    /// </summary>
    string shown = "";

    public OptionView(Option option, SceneObject rows, DebugPanel panel)
    {
        this.option = option;
        this.panel = panel;
        switch (option.Kind)
        {
            case OptionKind.Action:
                button = Bench.Button(rows, option.Label, Press, option.Name);
                break;
            case OptionKind.Switch:
                // The button's width is fixed when it is made, so it is measured with "off", the
                // longer of the two words.
                button = Bench.Button(rows, SwitchText(isOn: false), Press, option.Name);
                break;
            case OptionKind.Value:
                value = Bench.Value(rows, option.Name);
                // A value can't be changed, but it must still take a press so that it can be
                // pinned.
                value.Object.Add(new Button()).Clicked += Press;
                break;
            default:
                field = AddField(new(option.Name, rows));
                break;
        }

        Refresh();
    }

    /// <summary>Shows the present value. What the tester is typing stays.</summary>
    public void Refresh()
    {
        if (option.Kind == OptionKind.Action)
            return;

        // A field in focus matches none of the branches below, so shown stays as it was too, and
        // Enter can still compare with the text from before the typing.
        var text = Read();
        if (value != null)
            value.Text = Bench.Named(option.Label, text, option.HasTags);
        else if (field is { IsFocused: false })
            field.Text = shown = text;
        else if (button != null)
        {
            // Press writes a bool as "True" or "False", the same form that is compared here. Any
            // other text counts as off.
            var isOn = text == bool.TrueString;
            button.Text = SwitchText(isOn);
            button.Tone = isOn ? Tone.Primary : Tone.Quiet;
        }
    }

    string SwitchText(bool isOn) => $"{option.Label}: {(isOn ? "on" : "off")}";

    /// <summary>
    /// Reading runs the getter of the option, which may throw. Catching it here lets the other
    /// views still refresh, and shows Option.Absent in place of the value.
    /// </summary>
    string Read()
    {
        try
        {
            return option.Text;
        }
        catch (Exception exception)
        {
            Log.Error($"The option {option.Name} can't be read", exception);
            return Option.Absent;
        }
    }

    void Press()
    {
        // Pinning goes before everything else. A switch is read afresh, so the present value is
        // turned round: "True" becomes "False". A value to read, or a field's label, does nothing
        // outside pinning.
        if (panel.IsPinning)
            panel.TogglePin(option);
        else if (option.Kind == OptionKind.Action)
            panel.Use(option);
        else if (option.Kind == OptionKind.Switch)
            panel.Use(option, $"{Read() != bool.TrueString}");
    }

    /// <summary>The kit's field, at the size of the workbench.</summary>
    TextField AddField(SceneObject place)
    {
        // The field is laid out at its own height of 104 and shrunk by 70/104, about 0.67. Its
        // inner width is therefore 220 / 0.67, about 327, so that it covers 220 by 70 on the
        // bench.
        const float fieldHeight = 104, width = 220, scale = Bench.Height / fieldHeight;
        place.Add(new RowLayout { Spacing = 10 });
        place.Add(new Fit());
        Bench.Value(place, "Label", Markup.Escape(option.Label)).Object.Add(new Button()).Clicked += Press;
        // The row stands in the order of adding: label, minus, entry, plus. Hence the two separate
        // tests for a number.
        if (option.Kind == OptionKind.Number)
            Bench.Button(place, "−", () => Step(-option.Step));

        var room = new SceneObject("Entry", place) { Size = new(width, Bench.Height) };
        var inner = new SceneObject("Scaled", room)
        {
            Size = new(width / scale, fieldHeight), Scale = new Vector2(scale),
        };
        new Flow(inner, isColumn: false).Field(out var entry, "", "", limit: 200, width / scale);
        entry.Finished += () => Enter(entry.Text);
        if (option.Kind == OptionKind.Number)
            Bench.Button(place, "+", () => Step(option.Step));
        return entry;
    }

    /// <summary>
    /// Steps from the option's present value, not from what stands in the field: 5 with a step of 1
    /// becomes 6 or 4. A value that isn't a number is left alone.
    /// </summary>
    void Step(double by)
    {
        if (panel.IsPinning)
            panel.TogglePin(option);
        else if (double.TryParse(Read(), out var number))
            panel.Use(option, $"{number + by}");
    }

    /// <summary>
    /// Takes over what the tester has typed. A text that wasn't changed isn't set again: the game may have another
    /// value by now.
    /// </summary>
    void Enter(string text)
    {
        // If 5 was shown and the game has since moved to 7, leaving the 5 writes nothing, while
        // typing 6 replaces the 7.
        if (text != shown)
            panel.Use(option, text);
        else
            Refresh();
    }
}
