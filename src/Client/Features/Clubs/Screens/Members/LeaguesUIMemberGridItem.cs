/*
 * Builds a row that can show a member, one of last season's best, or a player who asks to join.
 * Build creates the parts for all three and hooks up the taps, and Show picks the parts that fit
 * the MemberLine. Handlers read Item when tapped, so they concern the player the row then holds.
 * Accepting and rejecting both go through Answer, which settles the request and then has the
 * LeaguesUIMembersView above rebuild its list.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// A member's row: place, face, name, role and contributions. A player who asks to join has two buttons instead.
/// </summary>
public sealed class LeaguesUIMemberGridItem : ListRow<MemberLine>
{
    /// <summary>
    /// LeaguesUIMembersView paints faces ahead at this size too, so the two must agree for that
    /// work to be of use here.
    /// </summary>
    public const float FaceSize = 96;

    Label rankText = null!, memberNameText = null!, roleText = null!;
    Label memberContributionText = null!, memberPointsText = null!;
    AvatarSlotUGUI memberAvatarSlot = null!;
    Artwork roleImage = null!, goldenTicketImage = null!;
    SceneObject computerMark = null!, yourProfileObject = null!;
    SceneObject contribution = null!, points = null!;
    PushButton acceptInviteButton = null!;
    RoundButton rejectInviteButton = null!;

    protected override void Build(Flow row)
    {
        row.Layout.Spacing = 14;
        row.Layout.Padding = new(14, 0, 24, 4);
        rankText = row.Put("Rank", 58, 60).Caption(Theme.Skin.Heading.Scaled(0.9f));

        var face = row.Put("Face", FaceSize, FaceSize);
        memberAvatarSlot = AddFace(face);
        roleImage = face.Pin("Role", new(-34, 36), new(50)).Draw();
        computerMark = face.Pin("Computer player", new(38, -30), new(40)).Draw("clubs/computer").Object;

        var who = row.Rest("Who", 100);
        memberNameText = who.Band("Name", 0, 56).Quote(Theme.Skin.Body.Scaled(40 / 42f).Left());
        roleText = who.Band("Title", -27, 38).Caption(Theme.Skin.Note.Scaled(30 / 34f).Left());

        yourProfileObject = row.Put("Pencil", 76, 76);
        yourProfileObject.Add(new RoundButton { Picture = "clubs/pencil" }).Clicked +=
            () => Meta.ShowUGUIFlyOut<LeagueProfilePersonalization_Window>()?.ShowNameWindow();
        goldenTicketImage = row.Put("Ticket", 60, 60).Draw("ticket/none");
        contribution = Amount(row, "coin", Theme.Skin.Note, out memberContributionText);
        points = Amount(row, "apple", Theme.Skin.Heading.Scaled(40 / 42f), out memberPointsText);

        row.Push(out acceptInviteButton, Client.Tone.Primary, "accept_upper", "ACCEPT", AcceptRequest, 240, 92, 38);
        rejectInviteButton = row.Put("Reject", 84, 84).Add(new RoundButton { Icon = LineIcon.Close });
        rejectInviteButton.Clicked += RejectRequest;

        Object.Add<Engine.Button>().Clicked += () => LeaguesUIManager.ShowPlayerProfile(Item.Member.ServerId, Object);
    }

    protected override void Show(MemberLine line)
    {
        var member = line.Member;
        var isMe = line.Member.ServerId == DAO.MyId;
        // The player's own row is tested first, so it stands out on paper as well as on felt.
        Tone = isMe ? Client.Tone.Price : line.IsOnPaper ? null : Client.Tone.Quiet;
        // Members count from 1, while requests are numbered 0, -1, -2 and so on. Those get a red
        // exclamation mark instead of a number. Both branches set the style, so a row that held a
        // request looks right when it next holds a member.
        rankText.Style = line.Rank >= 1 ? Theme.Skin.Heading.Scaled(0.9f) : Edged(56) with { Edge = Palette.White };
        rankText.Text = line.Rank >= 1 ? $"{line.Rank}" : "<color=#FF0000FF>!</color>";

        memberAvatarSlot.Setup(member);
        memberNameText.Text = member.Name;
        computerMark.IsOn = member.IsComputer;
        yourProfileObject.IsOn = isMe;
        goldenTicketImage.Name = member.HasSubscriptionActive ? "ticket/gold" : "ticket/none";
        // Where subscriptions aren't supported the ticket is hidden, whichever picture was chosen.
        goldenTicketImage.Object.IsOn = Meta.SupportsSubscriptions;
        ShowRole(line);

        var isAsking = line.Request != null;
        // The best members of a season show their points but not their coins, and a request shows
        // neither.
        contribution.IsOn = !isAsking && !line.SpecialMVPMode;
        points.IsOn = !isAsking;
        memberContributionText.Text = Short(member.GetLeagueCoins);
        memberPointsText.Text = Short(member.LeaguePoints);

        // With no club known this is false. At 50 of 50 members it is true: the accept button then
        // stays visible but reads FULL and can't be tapped, while rejecting remains possible.
        var isFull = DAO.MyGuild is { } club && club.MemberCount >= club.MaximumMembers;
        acceptInviteButton.Object.IsOn = rejectInviteButton.Object.IsOn = isAsking;
        acceptInviteButton.IsInteractable = !isFull;
        acceptInviteButton.Text = isFull ? Texts.Say("full_upper", "FULL") : Texts.Say("accept_upper", "ACCEPT");
    }

    /// <summary>
    /// The picture grows with the text, so a size of 40 gives 48. The cell is returned so that Show
    /// can hide picture and number together.
    /// </summary>
    static SceneObject Amount(Flow row, string picture, TextStyle style, out Label number)
    {
        var place = row.Put(picture, 150, 60);
        place.Pin("Picture", new(-52, 2), new(style.Size * 1.2f)).Draw(picture);
        number = new SceneObject("Number", place).Fill(left: 52).Caption(style.Left());
        return place;
    }

    /// <summary>
    /// The order of the cases decides. A request comes first, as its line has ShowLeadersOptions
    /// set too. Next, lines without that flag, such as other clubs' members and the season's best,
    /// get no role. Inactivity comes before rank, so a leader who is inactive reads INACTIVE, not
    /// LEADER.
    /// </summary>
    void ShowRole(MemberLine line)
    {
        (roleImage.Name, roleText.Text) = line switch
        {
            { Request: not null } => ("", Texts.Say("club_wants_to_join", "Wants to join")),
            { ShowLeadersOptions: false } => ("", ""),
            { Member.IsMemberActive: false } => ("clubs/asleep", Texts.Say("inactive_upper", "INACTIVE")),
            { Member.GuildMaster: true } => ("clubs/leader", Texts.Say("leader_upper", "LEADER")),
            { Member.Officer: true } => ("clubs/co-leader", Texts.Say("co_leader_upper", "CO-LEADER")),
            _ => ("", ""),
        };
        // With no role below it the name is centred; otherwise it moves up 18.
        memberNameText.Object.Y = roleText.Text == "" ? 0 : 18;
    }

    void AcceptRequest() => Answer(request => request.AcceptRequest());

    void RejectRequest() => Answer(request => request.RejectRequest());

    void Answer(Action<GuildJoinRequest> answer)
    {
        // Request can't be null here, because the two buttons that lead here are shown just for
        // lines that have one.
        answer(Item.Request!);
        Object.FindAbove<LeaguesUIMembersView>()?.DoRefresh(); // removes the row, so that no request is answered twice
    }
}
