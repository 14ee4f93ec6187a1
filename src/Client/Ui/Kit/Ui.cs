using System.Numerics;

namespace Glyphora.Client;

/// <summary>The kinds of popups. Every popup begins with one of them.</summary>
public sealed class Ui(SceneObject window)
{
    const float CardWidth = 920;

    /// <summary>The popup's root object. It is as large as the canvas.</summary>
    public SceneObject Window => window;

    /// <summary>A card of paper in a wooden frame, for messages, settings and most popups.</summary>
    public void Card(Action<Card> content, float width = CardWidth) => content(new(window, width));

    /// <summary>A card for something to buy or to look forward to, with the sun in it.</summary>
    public void Offer(Action<Card> content) => Card(card => content(card.Shine()));

    /// <summary>A card as high as the screen allows, for lists: give it <see cref="Card.Scroll"/>.</summary>
    public void List(Action<Card> content, float width = 980) => content(new(window, width, isTall: true));

    /// <summary>A prize on the whole screen, with rays and confetti: for chests, gifts, great moments.</summary>
    /// <param name="heartY">Where the light comes from, seen from the middle of the screen.</param>
    public void Reward(Action<Reward> content, float heartY = Client.Reward.HeartY)
    {
        window.Add(new VLMWindowSetting
        {
            BackgroundType = TZWindowBackgroundType.Invisible,
            BackButtonCanClose = false, // the player goes on by taking the prize
        });
        window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        content(new(window, heartY));
    }

    /// <summary>A full screen with a back button, for collections, profiles, shops.</summary>
    public void FullScreen(Action<FullScreen> content)
    {
        window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Exclusive });
        window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        content(new(window));
    }

    /// <summary>A short notice that hangs from the upper edge.</summary>
    /// <param name="notice">What slides in and out.</param>
    public void Flyout(out SceneObject notice, Action<Flow> content)
    {
        window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Unblocked });
        window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        content(Hang(window, out notice));
    }

    /// <summary>A flyout of one line, in the top row beside the apples: it hides nothing of an open card.</summary>
    public void SlimFlyout(out SceneObject notice, Action<Flow> row)
    {
        Flyout(out notice, lines =>
        {
            lines.Layout.Padding = 20;
            lines.Row(gap: 6, height: 64, content: row);
        });
        notice.Position = new(176, -10);
        notice.Width = 700;
    }

    static Flow Hang(SceneObject window, out SceneObject notice)
    {
        const float width = 860, margin = 36, top = -132; // below the balances
        var middle = new Vector2(0.5f, 1);
        var hook = new SceneObject("Hook", window).Fill();
        notice = new("Notice", hook) { Anchor = middle, Pivot = middle, Y = top, Size = new(width, 0) };
        hook.Add(new Momentary(Moment.Notice, notice));
        hook.Add(new HangsOverBoard(notice));
        notice.Add(new Painting(
            (canvas, look, box) => Painters.Card.Paint(canvas, look, box, frame: 10), margin: 64, state: "notice"));
        notice.Add(new Fit { Width = false });
        return new(notice, isColumn: true) { Layout = { Padding = margin } };
    }
}
