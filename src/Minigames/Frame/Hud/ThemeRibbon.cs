using Glyphora.Client.Painters;

namespace Glyphora.Minigames;

/// <summary>
/// The theme of a level on a ribbon. The words are separate from the ribbon, which takes too long to paint for every
/// level.
/// </summary>
public sealed class ThemeRibbon
{
    readonly Label title;

    /// <param name="y">The height above the parent's upper edge; negative below it.</param>
    public ThemeRibbon(SceneObject parent, float y = 0, Tone tone = default)
    {
        Object = new("Ribbon", parent) { Anchor = new(0.5f, 1), Y = y, Size = new(680, 104) };
        Object.Add(new Client.Ribbon { Tone = tone });
        title = new SceneObject("Theme", Object).Fill(left: 50, right: 50)
            .Add(new Label("", Theme.Skin.Enamel(tone).Label(55)) { Wraps = false, SmallestFit = 0.6f });
    }

    public SceneObject Object { get; }

    public void Show(string theme) => title.Text = theme.ToUpperInvariant();
}
