namespace Glyphora.Client.Features.Pets;

/// <summary>
/// The button to the pets, in the lobby and after a level. It is locked until the player has the first card.
/// </summary>
public sealed class UnlockableUIPets(LobbyButton button) : TZUnlockableUIElement
{
    protected override bool FeatureLocked => !KLVPetsManager.IsFeatureUnlocked();

    public static void Build(LobbySpot spot)
    {
        var button = spot.Button(PetArt.Emblem, () => { }, "klvpets_name", "Pets");
        spot.Name("klvpets_name", "Pets");
        spot.Object.Add(new UnlockableUIPets(button) { ButtonToLock = button, LockImage = button.Padlock });
        if (spot.IsLevelComplete)
            spot.ShowWhile(KLVPetsManager.IsFeatureUnlocked);
    }

    protected override void SetNewState(UiLockedState newState)
    {
        if (newState == UiLockedState.Unlocked && button is ShelfItem)
            Object.Sequence().Call(PetsScreenMain.Prepare, at: 0.6f); // after the lobby's own pictures
    }

    protected override void OnClickLocked()
    {
    }

    protected override void OnClickUnlocked() => KLVPetsScreenUI.ShowMainScreen();

    protected override void UpdateButton() => button.Badge = KLVPetsManager.IsAnyUpgradeAvailable() ? "!" : "";
}
