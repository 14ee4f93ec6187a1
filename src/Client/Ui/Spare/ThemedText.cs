namespace Glyphora.Client.Spare;

/// <summary>
/// Changes the style of the label on the same object but keeps its size, as for a tab that was chosen.
/// </summary>
public sealed class ThemedText : Component
{
    public void ApplyThemeTextSettings(TextStyle newText)
    {
        if (Get<Label>() is { } label)
            label.Style = newText.Scaled(label.Style.Size / newText.Size) with { Anchor = label.Style.Anchor };
    }
}
