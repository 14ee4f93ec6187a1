namespace Glyphora.Client;

/// <summary>For a player who has seen a show often enough.</summary>
static class SkipButton
{
    const float Y = 90;

    /// <summary>Who has just finished this level may skip what follows it.</summary>
    public static bool IsUnlocked =>
        GameEcon.IsEnabledAndLevelMet(App.Player.Level - 1, App.GetGameEcon().TapToSkipUnlockLevel);

    /// <summary>Adds it to a window, at the lower edge. It goes when it is pressed.</summary>
    public static PushButton Add(SceneObject window, Action skip, float y = Y)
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
}
