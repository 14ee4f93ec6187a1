/*
 * Shows the player's remaining picker tokens beside their worth in coins, and swaps one for the
 * other when the button is pressed.
 */
using System.Collections;

namespace Glyphora.Client;

/// <summary>Pays coins for the player's picker tokens after the picker was switched off.</summary>
public sealed class TZHintRemovalCompensationPopup : Popup
{
    const string Source = "Picker Hint Removal Compensation";

    Prize coins = null!;
    PushButton collectButton = null!;

    /// <summary>
    /// Worked out anew at each reading: 3 tokens at a cost of 80 give 240, and no tokens give 0.
    /// </summary>
    static decimal CompensationAmount => App.GetGameEcon().HintPickerCost * App.Player.HintPicker;

    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out _, "picker_removed_upper", "A FAIR TRADE")
        .Row(row => row
            .Prize(out _, "bullseye", $"{App.Player.HintPicker}")
            .Own("Arrow", new(90, 200), place => place.Add(new Painting((canvas, look, box) =>
                Painters.LineIcon.Next.Paint(canvas, new(box.MidX, box.Top + 45), 90, look.Skin.SoftInk))))
            .Prize(out coins, "coin", $"{CompensationAmount:0}"))
        .Text(out _, "picker_removed", "Pick hints are taking a break. Here are coins for the ones you had left!")
        .Primary(out collectButton, "collect_upper", "COLLECT", () => Run(Collect())));

    IEnumerator Collect()
    {
        // Coins take a while to fly, and a second press meanwhile would start another Collect.
        collectButton.IsInteractable = false;
        // Must be read before the tokens are taken, or it would come out as 0.
        var amount = CompensationAmount;
        App.Player.CreditPickerHints(-App.Player.HintPicker, Source, spends: true);
        CurrencyController.CreditBeforeShow(amount, Source);

        // Both balances have changed by now, so only the closing waits for the animation.
        yield return CoinGrid.Play(Object, amount, from: coins.Object);
        Close();
    }
}
