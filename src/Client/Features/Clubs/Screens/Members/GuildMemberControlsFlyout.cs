/*
 * Offers promotion, demotion and removal for one member of the club. Build makes the strip and,
 * behind it, a screen-wide Beside that closes the popup on a press or on Back. SetupControls must
 * run before a button is tapped, because the handlers act on the currentProfile it stores. Each
 * handler checks whether it may act, passes the change to DAO and closes the popup even when the
 * check fails. Promotion and demotion are announced later, once a successful reply arrives.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// What a leader may do to a member, in a strip over the member's row. A tap beside it closes it, and so does Escape.
/// </summary>
public sealed class GuildMemberControlsFlyout : Popup, IAboutMyClub
{
    SceneObject strip = null!;
    AvatarSlotUGUI face = null!;
    Label name = null!;
    PushButton button_promote = null!, button_demote = null!;
    Profile currentProfile = null!;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Invisible });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        new SceneObject("Beside", ui.Window).CoverScreen().Add(new Beside(this));

        strip = new SceneObject("Controls", ui.Window) { Size = new(TabbedBoard.Width, 164) };
        // The strip takes touches itself. Otherwise a press between its buttons could fall through
        // to Beside and close the popup.
        strip.Add(new Painting((canvas, look, box) => Painters.Card.Paint(canvas, look, box, 10, 40), 64, "controls")
        {
            IsTouchable = true,
        });
        var parts = new Flow(strip, isColumn: false, gap: 16) { Layout = { Padding = new(28, 0, 28, 0) } };
        face = AddFace(parts.Put("Face", 96, 96));
        name = parts.Rest("Name", 60).Quote(Theme.Skin.Body.Left());
        parts.Push(out button_promote, Tone.Primary, "promote_upper", "PROMOTE", OnClick_Promote, 270, 104, 38)
            .Push(out button_demote, Tone.Quiet, "demote_upper", "DEMOTE", OnClick_Demote, 270, 104, 38)
            .Push(out _, Tone.Alert, "remove_upper", "REMOVE", OnClick_Kick, 260, 104, 38);
    }

    public void SetupControls(SceneObject gridItem, Profile profile, bool promoteButton, bool demoteButton)
    {
        // Just the row's height is followed, so the strip keeps its place from left to right.
        strip.KeepBeside(gridItem, at => strip.Y = at.Y);
        currentProfile = profile;
        name.Text = profile.Name;
        face.Setup(profile);
        // The caller decides about these two buttons. The one for removal has no switch here.
        button_promote.Object.IsOn = promoteButton;
        button_demote.Object.IsOn = demoteButton;
    }

    public void OnClick_Kick()
    {
        // Removal goes ahead just while the member still belongs to the player's club. The id is
        // set to -1 after DAO has received the profile, so a repeated call with the same profile
        // fails this test.
        if (currentProfile.GuildServerId == DAO.MyGuild?.ServerId)
        {
            DAO.RemoveGuildMember(currentProfile);
            currentProfile.GuildServerId = -1;
        }

        Close();
    }

    public void OnClick_Promote()
    {
        var news = Texts.Say("member_promoted_co_leader", "{0} promoted to Co-Leader!");
        // The right to act is asked at the tap, not when the strip opened, so a role that changed
        // in between counts.
        if (LeaguesUIManager.MayActOn(currentProfile))
            DAO.PromoteMember(currentProfile, Announce(news));
        Close();
    }

    public void OnClick_Demote()
    {
        var news = Texts.Say("member_no_longer_co_leader", "{0} is no longer a Co-Leader!");
        if (LeaguesUIManager.MayActOn(currentProfile))
            DAO.DemoteMember(currentProfile, Announce(news));
        Close();
    }

    LeaguesReply Announce(string format)
    {
        // The text is finished before the request is sent, so the message names the right member
        // even if the strip has been set up for another by the time of the reply. Escaping keeps
        // markup in a name from being applied.
        var news = string.Format(format, Markup.Escape(currentProfile.Name));
        return reply =>
        {
            // A reply without "success" in it shows no message.
            if (reply.Contains("success") && LeaguesUIManager.Instance != null) // the player is still in the clubs
                Meta.ShowUGUIFlyOut<TZMessageFlyout>()?.SetupMessage(news, displaySeconds: 3);
        };
    }

    sealed class Beside(Popup flyout) : Component, IPress
    {
        public void OnPress(Pointer pointer)
        {
            Stage.Input.HearOnce(); // or a double click would hit what lies below
            flyout.Close();
        }

        public void OnRelease(Pointer pointer)
        {
        }

        /// <summary>
        /// Adding and removing go in pairs, so a closed popup doesn't go on answering Back.
        /// </summary>
        protected override void OnEnable() => Stage.Input.Back.Add(Leave);

        protected override void OnDisable() => Stage.Input.Back.Remove(Leave);

        bool Leave()
        {
            flyout.Close();
            return true;
        }
    }
}
