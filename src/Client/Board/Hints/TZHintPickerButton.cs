using Glyphora.Client.Features.Pets;

namespace Glyphora.Client;

/// <summary>
/// The bullseye, with which the player picks the letter to reveal. It appears at a certain level, or earlier for a
/// player who has a token for it or has used it before.
/// </summary>
public sealed class TZHintPickerButton(RoundButton button) : HintTool(button)
{
    /// <summary>
    /// Whether the player has the pet that makes the picker cheaper. This pet unlocks the picker, too.
    /// </summary>
    public static bool ComesWithPet => KLVPetsManager.GetUnlockedPetByAbility(KLVPetAbility.DECREASE_PICKER_HINT_COST);

    protected override TokenHintType Kind => TokenHintType.Hint_C;

    static int UnlockLevel => App.GetBehavior().MetaGameBehavior.PickerHintUnlockLevel;

    static bool IsUnlocked => App.Player.Level >= UnlockLevel || ComesWithPet || App.Player.HintPicker > 0 ||
        Prefs.HasUsedHintPicker || TZHintPickerDemoPopup.IsShowing;

    static LimitedTimeHintOffer? Offer => HintPickerController.Instance?.Offer;

    public override void UpdateDisplay()
    {
        Object.IsOn = App.GetGameEcon().HintPickerEnabled && UnlockLevel >= 1 && IsUnlocked;
        Show(App.Player.HintPicker, isFree: TZHintPickerDemoPopup.IsShowing, Offer);
    }

    protected override void OnStart()
    {
        HintSettings.Current.PickerHintSwitched.Add(_ => UpdateDisplay());
        Offer?.Check();
        Hub?.PickerHintButton = this;
        base.OnStart();
    }

    protected override void OnButtonClick() => Product.OnClick_UsePickerHint();
}
