using System.Numerics;
using Glyphora.Client.Ui.Painters;
using SkiaSharp;

namespace Glyphora.Client.Ui;

/// <summary>The frames that a popup can have. One of them is the first thing that its template says.</summary>
public sealed class Ui(SceneObject window)
{
    const float CardWidth = 920;

    /// <summary>The popup's own root. It is as large as the canvas.</summary>
    public SceneObject Window => window;

    /// <summary>Paper in a wooden frame: messages, settings, most popups.</summary>
    public void Card(Action<Card> content, float width = CardWidth) => content(new(window, width));

    /// <summary>A prize over the dusk, with rays and confetti: chests, gifts, great moments.</summary>
    public void Reward(Action<Reward> content) => content(new(window));
}

/// <summary>Paper in a wooden frame. It is as high as what it holds, and shrinks on a screen that is too low.</summary>
public sealed class Card : Flow
{
    const float Margin = Painters.Card.Frame + 44;
    const float RibbonHeight = 124;
    const float RibbonMargin = 140; // room for its tails and the close button
    const float Corner = 26; // where the close button sits, from the frame's outline

    internal Card(SceneObject window, float width)
        : base(Place(window, width), isColumn: true)
    {
        Layout.Padding = new(Margin, Margin, Margin, Margin + 8);
    }

    /// <summary>The ribbon over the upper edge.</summary>
    public Card Title(out Ribbon ribbon, string key, string text, Tone tone = Tone.Info)
    {
        var band = new SceneObject("Title", base.Place)
        {
            Anchor = new(0.5f, 1),
            Size = new(base.Place.Width - 2 * RibbonMargin, RibbonHeight),
        };
        band.Add(new LayoutItem { IsIgnored = true });
        ribbon = band.Add(new Ribbon { Text = Texts.Say(key, text), Tone = tone });
        Layout.Padding = Layout.Padding with { Top = RibbonHeight / 2 + 44 };
        return this;
    }

    public Card Close(out CloseButton button, Action click)
    {
        var corner = new SceneObject("Close", base.Place)
        {
            Anchor = Vector2.One,
            Position = new(-Corner, -Corner),
            Size = new(96),
        };
        corner.Add(new LayoutItem { IsIgnored = true });
        button = corner.Add(new CloseButton());
        button.Clicked += click;
        return this;
    }

    static new SceneObject Place(SceneObject window, float width)
    {
        var card = new SceneObject("Card", window) { Size = new(width, 0) };
        card.Add(new Painting((canvas, look, box) => Painters.Card.Paint(canvas, look, box), margin: 64, state: "card"));
        card.Add(new Fit { Width = false });
        card.Add(new FitScreen());
        return card;
    }
}

/// <summary>The whole screen celebrates. A ribbon above, the prizes in the middle, one button below.</summary>
public sealed class Reward : Flow
{
    const float HeartY = -60;
    const float TitleY = -250, TitleWidth = 760, TitleHeight = 130;
    const float FootY = 200;

    readonly SceneObject window;

    internal Reward(SceneObject window)
        : base(Middle(window), isColumn: true) => this.window = window;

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

    /// <summary>What stands at the lower edge, in thumb's reach.</summary>
    public Reward Foot(Action<Flow> content)
    {
        var foot = new SceneObject("Foot", window) { Anchor = new(0.5f, 0), Y = FootY, Size = new(TitleWidth, 0) };
        foot.Add(new Fit { Width = false });
        content(new(foot, isColumn: true));
        return this;
    }

    static SceneObject Middle(SceneObject window)
    {
        new SceneObject("Celebration", window).Add(new Celebration { HeartY = HeartY });
        var middle = new SceneObject("Prizes", window) { Y = HeartY, Size = new(Screen.CanvasWidth, 0) };
        middle.Add(new Fit { Width = false });
        return middle;
    }
}

/// <summary>A card's title, folded over its upper edge.</summary>
public sealed class Ribbon : Painting, IText
{
    public string Text
    {
        get;
        set
        {
            field = value;
            Repaint();
        }
    } = "";

    public Tone Tone { get; init; }

    protected override object State => (Text, Tone);

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 100, 48);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Painters.Ribbon.Paint(canvas, look, box, Text, look.Skin.Enamel(Tone));
}

/// <summary>Shrinks what would reach beyond the screen.</summary>
public sealed class FitScreen : Component
{
    const float Margin = 130; // a ribbon above, a shadow below

    protected override void OnEnable()
    {
        Stage.Screen.Resized += Shrink;
        Shrink();
    }

    protected override void OnDisable() => Stage.Screen.Resized -= Shrink;

    protected override void OnSizeChanged() => Shrink();

    void Shrink()
    {
        var room = Stage.Screen.Canvas.Y - Margin;
        if (Object.Height > 0)
            Object.Scale = new(Math.Min(1, room / Object.Height));
    }
}
