/*
 * Puts two play buttons in the lobby, a large one and a small restart button below it, both of
 * this class and told apart by RestartButton. On a level that is already begun, OnStart shows the
 * small one and rewords the large one.
 */
using System.Numerics;
using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The button that starts the level. A stored level can be resumed, or begun anew.</summary>
public sealed class NBRPlayButton : ButtonPlayGame
{
    static readonly Vector2 RestartSize = new(300, 96);

    /// <summary>Whether this button begins the level anew.</summary>
    public bool RestartButton { get; init; }

    public static new void Build(LobbySpot spot)
    {
        var sign = spot.Object;
        sign.Add(new NBRPlayButton { ButtonLabel = sign.Add(new PlaySign()) });

        var small = new SceneObject("Restart", sign) { Anchor = new(0.5f, 0), Y = -84, Size = RestartSize };
        small.Add(new PushButton { Tone = Tone.Quiet, Text = Texts.Say("restart_upper", "RESTART"), TextSize = 40 });
        small.Add(new NBRPlayButton { RestartButton = true });
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (RestartButton)
            Object.IsOn = !NBRLevel.IsNew;
        else if (!NBRLevel.IsNew)
            OverridePlayText(Texts.Say("resume_upper", "RESUME"));
    }

    protected override void OnButtonClick()
    {
        if (RestartButton)
        {
            // The stored level is reset before the base class handles the click, so that the game
            // starts from the new state.
            NBRLevel.Restart();
            AdsUIController.Instance?.ShowInterstitial(InterstitialContext.OnLevelComplete);
        }

        base.OnButtonClick();
    }
}
