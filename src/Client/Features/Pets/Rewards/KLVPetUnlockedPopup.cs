/*
 * Shows the pet as a cheering figure, with a button that opens the pets screen. Build creates the
 * controls, so it must run before Setup fills them and before OnStart makes the figure cheer.
 */
namespace Glyphora.Client.Features.Pets;

/// <summary>Tells the player that they have the cards to unlock a pet, and leads to it.</summary>
public sealed class KLVPetUnlockedPopup : Popup
{
    PetFigure figure = null!;
    Label description = null!;
    PushButton meetPetButton = null!;
    KLVPet? pet;

    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out _, "klvpets_new_friend_upper", "A NEW FRIEND!", Tone.Alert)
        .Close(out _, Close)
        .Own("Stage", new(700, 590), stage => figure = PetFigure.Add(stage, height: 440, feet: new(0, -280)))
        .Text(out description)
        .Primary(out meetPetButton, "meet_upper", "MEET", OnClick_MeetPet));

    public void Setup(KLVPet pet)
    {
        this.pet = pet;
        figure.IsHero = true;
        // The figure is shown as ACTIVE whatever the pet's own status is.
        figure.Show(pet.Info.Name, PetStatus.ACTIVE);
        description.Text = string.Format(
            Texts.Say("klvpets_unlocked_desc", "You’ve collected enough cards to unlock {0}!"), pet.GetPrettyName());
        meetPetButton.Text = $"{Texts.Say("meet_upper", "MEET")} {pet.Info.Name}";
    }

    protected override void OnStart() => figure.Cheer(after: 0.4f);

    void OnClick_MeetPet()
    {
        // The pet is handed over through this static member before the screen is shown.
        PetsScreenMain.HighlightPet = pet;
        KLVPetsScreenUI.ShowMainScreen();
        Close();
    }
}
