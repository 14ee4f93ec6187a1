namespace Glyphora.Client.Features.Pets.Spare;

/// <summary>A popup that leads to the pets' home, for callers that can only open popups.</summary>
public sealed class TZPetsScreenProxy : Popup
{
    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out _, "pets_upper", "PETS")
        .Close(out _, Close)
        .Own("Stage", new(700, 540), stage =>
            PetFigure.Add(stage, height: 420, feet: new(0, -260)).Show(KLVPetName.ZAVE, PetStatus.ACTIVE))
        .Primary(out _, "klvpets_visit_upper", "VISIT", ShowPetsMainScreen));

    public void ShowPetsMainScreen() => KLVPetsScreenUI.ShowMainScreen();
}
