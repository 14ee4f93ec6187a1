namespace Glyphora.Client;

/// <summary>The picker was switched off: the tokens for it become what they were worth.</summary>
public sealed class TZHintRemovalCompensationPopup : Popup
{
    const string Source = "Picker Hint Removal Compensation";

    Prize coins = null!;
    PushButton collectButton = null!;
    CurrencyCollectAnimation coinsAnim = null!;

    static decimal CompensationAmount => App.GetGameEcon().HintPickerCost * App.Player.HintPicker;

    public override void Build(Ui ui)
    {
        ui.Offer(card => card
            .Title(out _, "picker_removed_upper", "A FAIR TRADE")
            .Row(row => row
                .Prize(out _, "bullseye", $"{App.Player.HintPicker}", size: 150)
                .Own("Arrow", new(90, 130), place => place.Add(new Painting((canvas, look, box) =>
                    Painters.LineIcon.Next.Paint(canvas, new(box.MidX, box.Top + 20), 90, look.Skin.SoftInk))))
                .Prize(out coins, "coin", HintPrice.Write(CompensationAmount)))
            .Text(out _, "picker_removed", "Pick hints are taking a break. Here are coins for the ones you had left!")
            .Primary(out collectButton, "collect_upper", "COLLECT", Collect));
        coinsAnim = CurrencyCollectAnimation.Add(ui.Window, Currency.Coins, hides: true);
    }

    void Collect()
    {
        collectButton.IsInteractable = false;
        var (player, amount) = (App.Player, CompensationAmount);
        player.CreditPickerHints(-player.HintPicker, Source);
        CurrencyController.CreditBalance(amount, Source);
        player.SaveState();

        coinsAnim.OnCompleteCallback = Close;
        coinsAnim.Play(player.Credits - amount, player.Credits, originObject: coins.Object);
    }
}
