/*
 * Builds a popup in two parts on one window: the constructor has Body add the wall and an inset
 * object, which becomes the flow's column. Head then hangs its bar on the window itself, outside
 * that column, in the strip of HeadHeight kept free for it.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>A popup that fills the screen: dark felt, a head with a back button, and below it the content.</summary>
public sealed class FullScreen : Flow
{
    const float HeadHeight = 150, BackSize = 88, Margin = 44;

    readonly SceneObject window;

    internal FullScreen(SceneObject window)
        : base(Body(window), isColumn: true)
    {
        this.window = window;
        Layout.Alignment = new(0.5f, 1);
    }

    /// <summary>Adds the back button and the title.</summary>
    public FullScreen Head(out Label title, string key, string text, Action back)
    {
        var head = new SceneObject("Head", window)
        {
            AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(0.5f, 1), SizeDelta = new(0, HeadHeight),
        };
        // X is the button's middle: 44 + 88 / 2 = 88, so its left edge lines up with the content's
        // margin.
        var button = new SceneObject("Back", head)
        {
            Anchor = new(0, 0.5f), X = Margin + BackSize / 2, Size = new(BackSize),
        };
        button.Add(new RoundButton { Icon = LineIcon.Back }).Clicked += back;
        button.Add<EscapeKey>();

        var words = new SceneObject("Title", head) { Size = new(620, HeadHeight) };
        title = words.Add(new Label(Texts.Say(key, text), Theme.Skin.OnDark(60)) { Wraps = false });
        return this;
    }

    /// <summary>
    /// Static, since it runs for the base constructor's argument, before the window field is set.
    /// </summary>
    static SceneObject Body(SceneObject window)
    {
        // The constant state lets walls of equal theme and size share one picture.
        new SceneObject("Wall", window).CoverScreen()
            .Add(new Painting(Stall.Wall, state: "wall") { IsTouchable = true });
        return new SceneObject("Body", window).Fill(Margin, HeadHeight, Margin, Margin);
    }
}
