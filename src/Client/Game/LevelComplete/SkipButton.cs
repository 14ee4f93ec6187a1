using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>Lets players skip a show.</summary>
static class SkipButton
{
    const float TextSize = 42, Height = 96, CornerWidth = 300;

    /// <summary>
    /// Whether players who have seen the shows after a level often enough are told that they can skip them.
    /// </summary>
    public static bool IsUnlocked => IsUnlockedAt(App.Player.Level - 1);

    public static bool IsUnlockedAt(int level) =>
        GameEcon.IsEnabledAndLevelMet(level, App.GetGameEcon().TapToSkipUnlockLevel);

    static string Text => Texts.Say("skip_upper", "SKIP");

    /// <summary>Adds the button to a window, at the lower edge. A press removes it.</summary>
    public static PushButton Add(SceneObject window, Action skip, float y)
    {
        var place = new SceneObject("Skip", window) { Anchor = new(0.5f, 0), Y = y, Size = new(340, Height) };
        var button = place.Add(new PushButton { Text = Text, Tone = Tone.Quiet, TextSize = TextSize });
        button.Clicked += () => place.IsOn = false;
        button.Clicked += skip;
        return button;
    }

    /// <summary>
    /// Covers a window with an invisible button. A click anywhere skips the show, and can't hit a button that isn't
    /// ready yet.
    /// </summary>
    public static Engine.Button Cover(SceneObject window, Action skip)
    {
        var cover = new SceneObject("Skip", window).CoverScreen();
        cover.Add(new Sheet(default) { IsTouchable = true });
        var button = cover.Add<Engine.Button>();
        button.Clicked += () => cover.IsOn = false;
        button.Clicked += skip;
        return button;
    }

    /// <summary>
    /// Adds a button to a cover, in the corner, which says that the show can be skipped. New players don't get it.
    /// </summary>
    public static void Show(Engine.Button cover)
    {
        if (!IsUnlocked)
            return;

        var place = new SceneObject("Say", cover.Object)
        {
            Anchor = new(1, 0), Position = new(-CornerWidth / 2 - 30, 78), Size = new(CornerWidth, Height),
        };
        place.Add(new PushButton { Tone = Tone.Quiet }).Clicked += cover.Click;
        var label = new SceneObject("Label", place).Fill(left: 20, right: 20, bottom: 10);
        label.Add(new Label(Text, Theme.Skin.Quiet.Label(TextSize)) { Wraps = false });
        label.IsCalm = true;
        label.Sequence().Wait(0.3f).Append(label.Grow(1.05f, 0.45f).Yoyo(2)).Loop();
        place.Fade(1, 0.2f, from: 0);
    }
}
