/*
 * Lays out one row of the ranking in Build and fills it for a member in Show. Show sets each part
 * that depends on the member, also when a mark or title is absent, so a second call leaves nothing
 * of the previous member behind.
 */
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Painters;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client.Features.LetterBank;

/// <summary>A member of the club with their deposit. The player's own row opens their profile.</summary>
public sealed class LetterBankMemberGridItem : ListRow<LetterBankEventPlayer>
{
    Label textRank = null!, textMemberName = null!, textLeadership = null!, textWinnings = null!;
    AvatarSlotUGUI memberAvatar = null!;
    SceneObject computerMark = null!;
    Artwork imageGoldenTicket = null!;
    Button mainButton = null!;

    protected override void Build(Flow row)
    {
        row.Layout.Spacing = 14;
        row.Layout.Padding = new(14, 0, 20, 4);
        textRank = row.Put("Rank", 58, 60).Caption(Theme.Skin.Heading.Scaled(0.9f));
        var face = row.Put("Face", 84, 84);
        memberAvatar = ClubKit.AddFace(face);
        computerMark = face.Pin("Computer player", new(34, -26), new(38)).Draw("clubs/computer").Object;

        var who = row.Rest("Who", 92);
        // The f keeps the fraction: 40 / 42 in whole numbers would be 0.
        textMemberName = who.Band("Name", 0, 52).Quote(Theme.Skin.Body.Scaled(40 / 42f).Left());
        textLeadership = who.Band("Title", -24, 36).Caption(Theme.Skin.Note.Scaled(30 / 34f).Left());

        imageGoldenTicket = row.Put("Ticket", 60, 60).Draw("ticket/none");
        row.Art(out _, LetterBankEventHandler.TilePicture, height: 54);
        textWinnings = row.Put("Deposit", 110, 60).Caption(Theme.Skin.Heading.Scaled(40 / 42f).Left());

        mainButton = Object.Add<Button>();
        // The click opens the player's own profile, whichever member the row shows. That is why
        // Show enables the button only on the player's own row.
        mainButton.Clicked += () => LeaguesUIManager.ShowPlayerProfile(ClubKit.DAO.MyId, null);
    }

    protected override void Show(LetterBankEventPlayer player)
    {
        // The club's data come first. If there are none, or the member isn't found in them, the
        // profile is made from the ranking's row.
        var profile = LeaguesManager.DAO?.GetGuildMember(player.GuildMemberId) ?? player.ToProfile();
        textRank.Text = $"{Index + 1}";
        textWinnings.Text = $"{player.Score}";
        memberAvatar.Setup(profile);
        textMemberName.Text = profile.Name;
        textLeadership.Text = profile.GuildMaster ? Texts.Say("leader_upper", "LEADER")
            : profile.Officer ? Texts.Say("co_leader_upper", "CO-LEADER")
            : "";
        // Without a title the name sits in the middle; with one it moves up by 16 to make room.
        textMemberName.Object.Y = textLeadership.Text == "" ? 0 : 16;
        computerMark.IsOn = profile.IsComputer;
        imageGoldenTicket.Name = profile.HasSubscriptionActive ? "ticket/gold" : "ticket/none";
        mainButton.IsInteractable = player.IsMe;
    }
}
