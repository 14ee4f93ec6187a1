using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// A popup's card: paper in a wooden frame. It is as high as its content, and shrinks on a screen that is too low.
/// </summary>
public sealed class Card : Flow
{
    const float Margin = Painters.Card.Frame + 44;
    const float RibbonHeight = 124;
    const float BelowRibbon = 60; // its tails hang into it
    const float RibbonMargin = 140; // room for its tails and the close button
    const float Corner = 26; // where the close button sits, from the frame's outline
    const float ShineHeight = 560;

    internal Card(SceneObject window, float width, bool isTall = false)
        : base(Paper(window, width, isTall), isColumn: true)
    {
        Layout.Padding = new(Margin, Margin, Margin, Margin + 8);
        if (isTall)
            Layout.Alignment = new(0.5f, 1); // until the list is filled
    }

    /// <summary>The ribbon over the upper edge.</summary>
    public Card Title(out Ribbon ribbon, string key, string text, Tone tone = Tone.Info)
    {
        var band = Pin("Title", new(0.5f, 1), default, new(Place.Width - 2 * RibbonMargin, RibbonHeight));
        ribbon = band.Add(new Ribbon { Text = Texts.Say(key, text), Tone = tone, IsTouchable = true });
        Layout.Padding = Layout.Padding with { Top = RibbonHeight / 2 + BelowRibbon };
        return this;
    }

    /// <param name="byTapBeside">
    /// Whether a tap beside the card closes it, too. Say false if the player would lose something by that: what they
    /// have typed, or an offer that doesn't come back.
    /// </param>
    public Card Close(out CloseButton button, Action click, bool byTapBeside = true)
    {
        var corner = Pin("Close", Vector2.One, new(-Corner, -Corner), new(96));
        var cross = button = corner.Add(new CloseButton { IsSilent = true });
        button.Clicked += click;
        return byTapBeside ? TapBeside(() => cross) : this;
    }

    /// <summary>Adds a question mark in the corner opposite the close button, for an explanation of the card.</summary>
    public RoundButton Info(Action click)
    {
        var button = Pin("Info", new(0, 1), new(Corner, -Corner), new(88))
            .Add(new RoundButton { Icon = LineIcon.Question });
        button.Clicked += click;
        return button;
    }

    /// <summary>The "OK" button of a card that only tells something. A tap beside the card does the same.</summary>
    public Card Dismiss(string key, string text, Action click) =>
        this.Primary(out var button, key, text, click).TapBeside(() => button);

    /// <param name="button">The button that a tap beside the card or the Escape key presses now; null for none.</param>
    public Card TapBeside(Func<Engine.Button?> button)
    {
        var beside = new SceneObject("Beside", Place.Parent) { SiblingIndex = 0 }.CoverScreen();
        beside.Add(new TapBeside(button));
        beside.Add(new EscapeKey(button));
        return this;
    }

    /// <summary>Sunbeams on the paper, behind what stands in the upper part.</summary>
    public Card Shine()
    {
        var sun = new SceneObject("Shine", Place);
        sun.Add(new LayoutItem { IsIgnored = true });
        sun.Fill(Painters.Card.Frame, Painters.Card.Frame, Painters.Card.Frame, Painters.Card.Frame);
        sun.Add(new Painting(PaintShine, state: "shine"));
        return this;
    }

    /// <summary>
    /// Content that may be longer than the card and can be scrolled. In a tall card it takes all the room that is left.
    /// </summary>
    public Card Scroll(out ScrollView view, Action<Flow> content, float height = 0)
    {
        var window = Room("List", height);
        window.Add(new Mask { Softness = new(0, 18) });
        view = window.Add(new ScrollView());
        view.Content.Add(new Fit { Width = false });
        content(new(view.Content, isColumn: true) { Layout = { Padding = new(0, 18, 0, 18) } });
        if (height == 0)
            window.Add(new TallCard.List(view));
        return this;
    }

    /// <summary>Places something on the card's edge, which the rows inside don't make room for.</summary>
    SceneObject Pin(string name, Vector2 anchor, Vector2 position, Vector2 size)
    {
        var thing = new SceneObject(name, Place) { Anchor = anchor, Position = position, Size = size };
        thing.Add(new LayoutItem { IsIgnored = true });
        return thing;
    }

    static void PaintShine(SKCanvas canvas, Look look, SKRect box)
    {
        var radius = look.Skin.Corners.Card - Painters.Card.Frame;
        using var sheet = Shapes.Rounded(box, radius);
        canvas.Within(sheet, () =>
        {
            var light = look.Skin.Price.Light;
            var heart = new SKPoint(box.MidX, Math.Min(box.MidY, ShineHeight / 2 + 40));
            using var glow = Shapes.Circle(heart, ShineHeight);
            canvas.Fill(glow, Gradient.Around(heart, ShineHeight, (0, light.Opacity(0.75f)), (1, light.Opacity(0))));
            Rays.Paint(canvas, heart, ShineHeight, count: 16, light.Opacity(0.9f), light.Opacity(0.35f), time: 0);
        });
    }

    static SceneObject Paper(SceneObject window, float width, bool isTall)
    {
        var card = new SceneObject("Card", window) { Size = new(width, 0) };
        card.Add(new Painting(
            (canvas, look, box) => Painters.Card.Paint(canvas, look, box), margin: 64, state: "card")
        {
            IsTouchable = true, // a tap on the card isn't beside it
        });
        if (isTall)
            card.Add(new TallCard());
        else
        {
            card.Add(new Fit { Width = false });
            card.Add(new FitScreen());
        }

        return card;
    }
}
