namespace Glyphora.Client;

/// <summary>
/// A popup that celebrates a prize on the whole screen: a ribbon above, the prizes in the middle, one button below.
/// </summary>
public sealed class Reward : Flow
{
    /// <summary>The usual source of the rays, from the middle of the screen.</summary>
    public const float HeartY = -60;

    /// <summary>The middle of the content at the lower edge.</summary>
    public const float FootY = 200;

    const float TitleY = -250, TitleWidth = 760, TitleHeight = 130;

    readonly SceneObject window;

    internal Reward(SceneObject window, float heartY)
        : base(Middle(window, heartY), isColumn: true) => this.window = window;

    public Reward Title(out Ribbon ribbon, string key, string text)
    {
        var band = new SceneObject("Title", window)
        {
            Anchor = new(0.5f, 1),
            Y = TitleY,
            Size = new(TitleWidth, TitleHeight),
        };
        ribbon = band.Add(new Ribbon { Text = Texts.Say(key, text), Tone = Tone.Alert });
        return this;
    }

    /// <summary>Adds the content at the lower edge.</summary>
    public Reward Foot(Action<Flow> content)
    {
        var foot = new SceneObject("Foot", window) { Anchor = new(0.5f, 0), Y = FootY, Size = new(TitleWidth, 0) };
        foot.Add(new Fit { Width = false });
        content(new(foot, isColumn: true));
        return this;
    }

    static SceneObject Middle(SceneObject window, float heartY)
    {
        new SceneObject("Celebration", window).Add(new Celebration { HeartY = heartY });
        var middle = new SceneObject("Prizes", window) { Y = heartY, Size = new(Screen.CanvasWidth, 0) };
        middle.Add(new Fit { Width = false });
        return middle;
    }
}
