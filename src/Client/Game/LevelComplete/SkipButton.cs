namespace Glyphora.Client;

/// <summary>For a player who has seen a show often enough.</summary>
static class SkipButton
{
    /// <summary>Who has just finished this level may skip what follows it.</summary>
    public static bool IsUnlocked => IsUnlockedAt(App.Player.Level - 1);

    public static bool IsUnlockedAt(int level) =>
        GameEcon.IsEnabledAndLevelMet(level, App.GetGameEcon().TapToSkipUnlockLevel);

    /// <summary>Adds it to a window, at the lower edge. It goes when it is pressed.</summary>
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
    /// A click anywhere skips the show, and can't hit what isn't meant to be clicked yet. Nothing is seen of it.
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
