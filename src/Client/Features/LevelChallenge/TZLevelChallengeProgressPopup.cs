/*
 * Shows a slim strip with the levels done, the prize and the prizes left, then takes it away by
 * itself. Build fills the strip and hides it, and OnStart runs the routine that waits, slides it
 * in, holds it and slides it out. Meanwhile OnUpdate may close the popup at any moment, even
 * before the strip has appeared.
 */
using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.LevelChallenge;

/// <summary>
/// A notice after a level that shows how the challenge stands. It closes when the player touches the screen, or when
/// another notice waits.
/// </summary>
public sealed class TZLevelChallengeProgressPopup : Popup
{
    /// <summary>
    /// Left alone, the popup lives for about 5.8 seconds: 2.5 of delay, 0.125 to slide in, 3 on
    /// show and 0.2 to slide out.
    /// </summary>
    const float DelaySeconds = 2.5f, ShowSeconds = 3, Above = 1000;

    SceneObject windowGroup = null!;

    public override void Build(Ui ui)
    {
        var levels = $"{Challenge.CompletedLevels}/{Challenge.RequiredLevels} {Texts.Say("levels", "Levels")}";
        var style = Theme.Skin.Heading with { Size = 36 };
        ui.SlimFlyout(out windowGroup, row => row
            .Art(out _, LevelChallengeHandler.Picture, 52).Write(out _, "", levels, style).Spread()
            .Art(out _, "coin", 44).Write(out _, "", $"{Challenge.Reward}", style)
            .Art(out _, "apple", 44).Write(out _, "", $"{Challenge.RewardGoldenCurrency}", style).Space(2)
            .Own("Rosette", new(36, 52), place => Rosettes.Add(place))
            .Write(out _, "", $"{Challenge.GetWinsRemaining()}", style));
        windowGroup.IsOn = false;
    }

    protected override void OnStart() => Run(ShowPopup());

    protected override void OnUpdate()
    {
        // Without a flyout manager the comparison with null is false, so only a touch closes the
        // notice early.
        if (Stage.Input.Pointer.IsDown || TZFlyoutManager.Instance?.GetActiveAndQueuedWindowCount() > 1)
            Close();
    }

    IEnumerator ShowPopup()
    {
        yield return Wait.Seconds(DelaySeconds);
        windowGroup.IsOn = true;
        yield return windowGroup.MoveY(windowGroup.Y, 0.125f, Ease.Linear, from: Above / 2);
        yield return Wait.Seconds(ShowSeconds);
        yield return windowGroup.MoveY(Above, 0.2f, Ease.Linear);
        Close();
    }
}
