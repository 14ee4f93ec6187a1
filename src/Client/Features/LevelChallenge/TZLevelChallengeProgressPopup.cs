using System.Collections;

namespace Glyphora.Client.Features.LevelChallenge;

/// <summary>Drops in after a level with how the challenge stands. It goes at a touch, or for another.</summary>
public sealed class TZLevelChallengeProgressPopup : Popup
{
    const float DelaySeconds = 2.5f, ShowSeconds = 3, Above = 1000;

    SceneObject windowGroup = null!;

    public override void Build(Ui ui)
    {
        var levels = $"{Challenge.CompletedLevels}/{Challenge.RequiredLevels} {Texts.Say("levels", "Levels")}";
        ui.Flyout(out windowGroup, notice => notice
            .Row(gap: 12, content: row => row
                .Art(out _, LevelChallengeHandler.Picture, 80).Heading(out _, "", levels).Spread()
                .Art(out _, "coin", 60).Heading(out _, "", $"{Challenge.Reward}").Space(8)
                .Art(out _, "apple", 60).Heading(out _, "", $"{Challenge.RewardGoldenCurrency}"))
            .PrizesLeft(size: 52));
        windowGroup.IsOn = false;
    }

    protected override void OnStart() => Run(ShowPopup());

    protected override void OnUpdate()
    {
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
