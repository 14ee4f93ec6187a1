namespace Glyphora.Client;

/// <summary>The current theme. Products without themes have no handler.</summary>
public sealed class ThemesHandler : Component
{
    public string CurrentThemeName => "";
}
