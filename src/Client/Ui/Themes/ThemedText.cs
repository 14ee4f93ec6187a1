namespace Glyphora.Client;

/// <summary>Lets the label beside it change its style and keep its size, as a tab does that is chosen.</summary>
public sealed class ThemedText : Component
{
    public void ApplyThemeTextSettings(TextStyle newText)
    {
        if (Get<Label>() is { } label)
            label.Style = newText.Scaled(label.Style.Size / newText.Size) with { Anchor = label.Style.Anchor };
    }
}
