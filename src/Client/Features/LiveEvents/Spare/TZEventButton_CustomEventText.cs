/*
 * Builds a heading and a group of two suffix signs, one for changing words and one for a fixed
 * plus. Setup hides both signs and switches the object on, so a caller sets the text and turns on
 * the sign it wants afterwards.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.LiveEvents.Spare;

/// <summary>A button's text with something after it: the "nd" of a rank, or a plus. No event uses it yet.</summary>
public sealed class TZEventButton_CustomEventText : Component
{
    readonly SceneObject suffixGroup;

    public TZEventButton_CustomEventText(SceneObject place)
    {
        new Flow(place, isColumn: false, gap: 2).Heading(out var text);
        suffixGroup = new("Suffix", place) { Size = new(48) };
        CustomEventText = text;
        TextSuffix = AddSuffix("");
        PlusText = AddSuffix("+").Object;

        Label AddSuffix(string words) =>
            new SceneObject("Sign", suffixGroup).Fill().Add(new Label(words, Theme.Skin.Heading) { Wraps = false });
    }

    public Label CustomEventText { get; }

    public Label TextSuffix { get; }

    public SceneObject PlusText { get; }

    public void ResetUI()
    {
        // Switches off the signs and not their group, so that one of them can be turned on alone.
        foreach (var suffix in suffixGroup.Children)
            suffix.IsOn = false;
    }

    public void Setup(string eventName)
    {
        ResetUI();
        if (CompanyDevices.Instance.CompanyDevice)
            Log.Error($"{eventName}: Event Custom Text is Not Implemented!");
        Object.IsOn = true;
    }
}
