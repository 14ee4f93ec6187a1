/*
 * Lays out a fixed card with three sample pets, four lines of help and a button to close it.
 * Nothing here depends on the player's own pets.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Pets.KLVPetName;

namespace Glyphora.Client.Features.Pets;

/// <summary>Explains how pets work.</summary>
public sealed class KLVPetsInfoPopup : Popup
{
    public override void Build(Ui ui) => ui.Offer(card =>
    {
        card.Title(out _, "pets_upper", "PETS").Close(out _, Close).Own("Friends", new(760, 350), AddFriends);
        Line("pets/card/PERSIA", "klvpets_info_desc_1", "• Collect cards from chests to unlock pets.");
        Line(PetArt.Arrow, "klvpets_info_desc_2", "• More cards and coins raise a pet's level.");
        Line("light-bulb", "klvpets_info_desc_3", "• Each pet helps you in its own way while it is fed.");
        Line(PetArt.Packs[0], "klvpets_info_desc_4", "• Each food feeds all pets for {0} hours.");
        card.Dismiss("ok_upper", "OK", Close);

        // Each text passes through string.Format, though only the last has a place for the hours.
        // A literal brace in any of these texts or their translations must therefore be doubled.
        void Line(string picture, string key, string text) => card.Row(row => row
            .Art(out _, picture, height: 100)
            .Own("Text", new(640, 110), place => place.Add(new Label(
                string.Format(Texts.Say(key, text), KLVPetsEcon.FedDurationHours),
                Theme.Skin.Body with { Anchor = Side.Left }))));
    });

    static void AddFriends(SceneObject stage)
    {
        // The status is given outright, so these pets look active even if the player's own are
        // locked or hungry.
        foreach (var (name, x) in new[] { (HUSKY, 245), (SIMON, -255), (GOLDIE, -10) })
            PetFigure.Add(stage, height: 260, feet: new(x, -165)).Show(name, PetStatus.ACTIVE);
    }
}
