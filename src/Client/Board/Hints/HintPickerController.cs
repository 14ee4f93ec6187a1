/*
 * Runs the picking of a letter from the click on the picker button to the purchase. A click opens
 * the overlay and fixes the price in Agreed, each touched cell becomes the selection, and
 * confirming hands that selection to the board's HintClick. Cancelling only drops the selection,
 * while closing ends the picking and clears its state. The controller also passes changes of
 * tokens, pets and hint use on to the picker button.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>The hint whose place the player picks. Nothing is paid before they have confirmed their choice.</summary>
public sealed class HintPickerController : MonoSingleton<HintPickerController>
{
    BoardPicking picking = null!;
    SceneObject price = null!;
    LineWord? selectedLine;
    Cell? selectedCell;
    /// <summary>
    /// Set by the click that opens the picking and kept until it closes, because the price and the
    /// purchase both depend on it.
    /// </summary>
    bool isFreeOne;

    public static bool IsPickingHint => Instance?.picking.IsOpen == true;

    /// <summary>Raised with true when the picking begins, and with false when it ends.</summary>
    public Happening<bool> OnPickOverlayStateChanged { get; } = new("picking a letter");

    /// <summary>A discount on the picker.</summary>
    public LimitedTimeHintOffer Offer { get; } = new(TokenHintType.Hint_C, () => App.GetGameEcon().HintPickerCost);

    /// <summary>The price while the player picks: null before and after.</summary>
    public decimal? Agreed { get; private set; }

    /// <summary>
    /// A free hint goes before tokens, and tokens before coins.
    /// </summary>
    bool CostsCoins => !isFreeOne && App.Player.HintPicker < 1;

    public void OnHintPickButtonClicked(bool free)
    {
        if (WordRegion.Instance is not { } board || board.GetFirstIncompleteWord() == null)
            return;

        // This must be set before CostsCoins is read, or the check would use the last picking's
        // value.
        isFreeOne = free;
        if (CostsCoins && CurrencyController.GetBalance() < HintPrice.Picker)
        {
            WordRegion.SendToStore(TrackerPurchasePoints.Game_HPK_OOC);
            return;
        }

        foreach (var cell in board.Lines.SelectMany(line => line.HiddenCells))
            cell.ToggleRevealDefGlow();
        // Cancelling is used here to start with no selection and the first prompt.
        OnHintPickCancelButtonClicked();
        picking.Open(board, LevelEntry.Picker, HintCellPicked);
        // HintPrice.Picker prefers Agreed, so from here on a new discount or server price can't
        // change what this picking costs. It is set before listeners hear that the picking began.
        Agreed = HintPrice.Picker;
        OnPickOverlayStateChanged.Raise(true);
    }

    public void HintCellPicked(LineWord line, Cell cell)
    {
        if (cell.IsShown)
            return;

        Select(line, cell);
        TZAudioController.Play("PickCell");
        cell.Object.Grow(1, 0.25f, Ease.OutBack, from: 0.8f);
        picking.Prompt = Texts.Say("hintpicker_confirm_choice", "Confirm your choice");
        // The price is drawn anew at each pick, so it shows the tokens the player has now.
        price.Get<Painting>()!.Repaint();
    }

    public void OnHintPickConfirmButtonClicked()
    {
        // The purchase comes before closing, because closing clears the selection, the free mark
        // and the agreed price.
        WordRegion.Instance?.HintClick(isFreeOne, selectedLine, selectedCell, isPickerHint: true);
        OnHintPickCloseButtonClicked();
    }

    public void OnHintPickCancelButtonClicked()
    {
        Select(null, null);
        picking.Prompt = Texts.Say("hintpicker_pick_empty", "Pick an empty box to reveal that letter");
    }

    public void OnHintPickCloseButtonClicked()
    {
        Select(null, null);
        isFreeOne = false;
        Agreed = null;
        picking.Close();
        OnPickOverlayStateChanged.Raise(false);
    }

    /// <summary>
    /// Builds the overlay once. The price hangs on the confirm button, so that button has to exist
    /// first.
    /// </summary>
    protected override void InitMonoSingleton()
    {
        Bus.Hear(Notifications.OnPickerHintInventoryChanged, OnPickerHintInventoryChanged);
        Bus.Hear(Notifications.OnPetsStatusUpdated, OnPetsStatusUpdated);
        Bus.Hear(Notifications.OnHintUsed, OnHintUsed);
        picking = BoardPicking.Add(Object, OnHintPickCloseButtonClicked);
        picking.Foot
            .Push(out _, Tone.Quiet, "hintpicker_cancel_upper", "CANCEL", OnHintPickCancelButtonClicked, 390, 132)
            .Push(out var confirm, Tone.Primary, "confirm_upper", "CONFIRM", OnHintPickConfirmButtonClicked, 390, 132);
        price = new SceneObject("Price", confirm.Object) { Anchor = new(0.5f, 0), Size = new(260, 70) };
        price.Add(new Painting((canvas, look, box) =>
        {
            // Without tokens the badge shows the coin price, a gift shows FREE even if there are
            // tokens, and otherwise it shows 1, the single token to be spent, even if the player
            // has five.
            var (text, picture) = CostsCoins ? (HintPrice.Write(HintPrice.Picker), "coin")
                : isFreeOne ? (Texts.Say("free_upper", "FREE"), "")
                : ("1", "bullseye");
            Badge.Price(canvas, look, box.Centre, text, picture);
        }));
    }

    // The button can't hear these notifications itself, because a hidden button hears nothing.
    void OnPickerHintInventoryChanged() => HintFeatureManager.Instance?.PickerHintButton?.UpdateDisplay();
    void OnPetsStatusUpdated() => OnPickerHintInventoryChanged();
    void OnHintUsed() => OnPickerHintInventoryChanged(); // the first use unlocks the button for good

    /// <summary>
    /// Moves the selection, or clears it when both are null. The foot with both buttons is on only
    /// while a cell is selected, so there is nothing to confirm without one.
    /// </summary>
    void Select(LineWord? line, Cell? cell)
    {
        selectedCell?.ToggleRevealDefGlow(); // the cell looks like the other hidden cells again
        (selectedLine, selectedCell) = (line, cell);
        cell?.SetPickerHintSpriteSwap(isPicked: true);
        picking.Foot.Place.IsOn = cell != null;
    }
}
