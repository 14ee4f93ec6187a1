namespace Glyphora.Client;

/// <summary>Lets players who have seen a show often enough skip it.</summary>
static class SkipButton
{
    /// <summary>Whether the player may skip the show after the level that was just finished.</summary>
    public static bool IsUnlocked => IsUnlockedAt(App.Player.Level - 1);

    public static bool IsUnlockedAt(int level) =>
        GameEcon.IsEnabledAndLevelMet(level, App.GetGameEcon().TapToSkipUnlockLevel);

    /// <summary>Adds the button to a window, at the lower edge. A press removes it.</summary>
    public static PushButton Add(SceneObject window, Action skip, float y)
    {
        var place = new SceneObject("Skip", window) { Anchor = new(0.5f, 0), Y = y, Size = new(340, 96) };
        var button = place.Add(new PushButton
        {
            Text = Texts.Say("skip_upper", "SKIP"), Tone = Tone.Quiet, TextSize = 42,
        });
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
        button.Clicked += () => Covers.CatchHastyTap();
        button.Clicked += skip;
        return button;
    }
}
