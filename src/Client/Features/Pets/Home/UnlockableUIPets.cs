namespace Glyphora.Client.Features.Pets;

/// <summary>The way to the pets, in the lobby and after a level. The first card opens it.</summary>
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
            Object.Sequence().Call(PetsScreenMain.Prepare, at: 0.6f); // the lobby's own pictures come first
    }

    protected override void OnClickLocked()
    {
    }

    protected override void OnClickUnlocked() => KLVPetsScreenUI.ShowMainScreen();

    protected override void UpdateButton() => button.Badge = KLVPetsManager.IsAnyUpgradeAvailable() ? "!" : "";
}
