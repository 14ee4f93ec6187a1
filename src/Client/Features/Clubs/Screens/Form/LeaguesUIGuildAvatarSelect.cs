/*
 * Shows a grid with all the shields and hands the tapped one to the form in EditGuildView, which
 * saves it or keeps it for a new club. The form sets that property after it has opened the popup.
 */
namespace Glyphora.Client.Features.Clubs;

/// <summary>Lets the leader choose the club's shield.</summary>
public sealed class LeaguesUIGuildAvatarSelect : Popup
{
    public LeaguesUICreateGuildView? EditGuildView { get; set; }

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "club_image", "CLUB IMAGE").Close(out _, Close)
            .Grid(out var grid, columns: 4, cell: new(164), gap: 20)
            .Credit();

        var emblems = LeaguesUIManager.GuildAvatarHandler;
        for (var id = 0; id < emblems.AvatarSpritesCount; id++)
        {
            var cell = new SceneObject($"Avatar_{id}", grid);
            // Declared inside the loop so that each cell's tap keeps its own picture; the loop's
            // id would have reached its final value by then.
            var picture = emblems.GetAvatarSpriteByID(id);
            cell.Draw(picture);
            cell.Pressable(() => SetSprite(picture));
        }
    });

    public void SetSprite(string picture)
    {
        // With no living form to tell, the choice is dropped and the popup just closes.
        EditGuildView.Alive()?.OnClubImageChanged(picture);
        Close();
    }
}
