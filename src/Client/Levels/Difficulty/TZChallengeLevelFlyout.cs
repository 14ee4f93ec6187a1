namespace Glyphora.Client;

/// <summary>Says what a challenge level is. A tap anywhere closes it.</summary>
public sealed class TZChallengeLevelFlyout : Popup
{
    public override void Build(Ui ui)
    {
        ui.Window.Add(new TZWindow { TapToCloseOnAwake = true });
        ui.Flyout(out _, notice => notice
            .Heading(out _, "challenge_level_upper", "CHALLENGE LEVEL")
            .Text(out _, "challenge_level_tooltip", "Challenge levels\nappear periodically to\ntrain your brain"));
    }
}
