/*
 * Presents a won challenge and pays it at the press of a button. Build lays out the rosette, both
 * amounts and the button, and OnStart brings the rosette in. The press pays first, through the
 * running handler, and only then plays the flight of coins and apples, so the animation shows a
 * balance that has already changed.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.LevelChallenge;

/// <summary>
/// Pays the prize of a won challenge. The popup opens in each level until the player has collected it.
/// </summary>
public sealed class TZLevelChallengeCompletePopup : EventPopup
{
    SceneObject rosette = null!;
    Prize coins = null!, apples = null!;
    PushButton collectButton = null!;

    public override void Build(Ui ui) => ui.Reward(reward => reward
        .Title(out _, "challenge_won_upper", "CHALLENGE WON!")
        .Own("Rosette", new(300, 435), place => Rosettes.Add(rosette = place))
        .Row(row => row
            .Prize(out coins, "coin", $"{Challenge.Reward}", 170)
            .Prize(out apples, "apple", $"{Challenge.RewardGoldenCurrency}", 170))
        .Foot(foot => foot.Primary(out collectButton, "collect_upper", "COLLECT", OnClick_Collect)));

    protected override void OnStart()
    {
        TZAudioController.Play("EventWon");
        rosette.Turn(0, 0.7f, Ease.OutBack, from: -40);
        rosette.Grow(1, 0.5f, Ease.OutBack, from: 0).Then(() => Sparks.Burst(rosette, reach: 3));
    }

    void OnClick_Collect()
    {
        // The button goes off before the payment, so a second press can't start another flight.
        collectButton.IsInteractable = false;
        // Without a running handler, or with nothing left to pay, the popup just closes.
        if (LevelChallengeHandler.Instance?.Collect() == true)
            Run(FlyAndClose(Challenge.Reward, Challenge.RewardGoldenCurrency));
        else
            Close();
    }

    IEnumerator FlyAndClose(int paidCoins, int paidApples)
    {
        collectButton.Object.Fade(0, 0.2f);
        var coinFlight = CoinGrid.Play(Object, paidCoins, from: coins.Object);
        yield return Wait.Seconds(1.1);
        // The balance already holds the payment, so the start is worked out backwards: with 50
        // apples paid and 250 now, the counter runs from 200 to 250.
        yield return CurrencyCollectAnimation.Add(Object, Currency.GoldenApples).Play(
            App.Player.Stars - paidApples, App.Player.Stars, delayBeforeComplete: 0.5f, originObject: apples.Object);
        // Waiting for the coins here makes sure that the popup closes only after both animations.
        yield return coinFlight;
        Close();
    }
}
