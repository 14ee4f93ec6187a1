using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Identity;
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>Greets a new member: the others gather around the club's shield and offer a tour.</summary>
public sealed class LeaguesWelcome_Window : Popup, IAboutMyClub
{
    const int Friends = 6;

    readonly List<AvatarSlotUGUI> friendAvatars = [];
    readonly List<Profile> strangers = [];
    Artwork shield = null!;
    Label descriptionText = null!;

    public override void Build(Ui ui)
    {
        PushButton skip = null!;
        ui.Offer(card => card
            .Title(out _, "club_welcome_upper", "WELCOME!", Tone.Alert)
            .Own("Gathering", new(760, 430), AddGathering)
            .Text(out descriptionText)
            .Primary(out _, "club_tour_upper", "SHOW ME AROUND", OnClick_Tour)
            .Push(out skip, Tone.Quiet, "skip_upper", "SKIP", Close, width: 440, height: 104, textSize: 42));
        skip.Object.Add<EscapeKey>();
    }

    public void OnClick_Tour()
    {
        Meta.ShowUGUIMonolith<LeaguesTutorial_Window>(showNext: true);
        Close();
    }

    // The members' data may come a moment after the club's.
    protected override void OnCreate() => Bus.Hear(LeaguesNotifyType.OnMyGuildUpdate, OnMyGuildUpdate);

    protected override void OnEnable()
    {
        OnMyGuildUpdate();
        Run(DAO.MyGuild == null ? GiveUp() : Greet());
    }

    void AddGathering(SceneObject place)
    {
        shield = place.Pin("Shield", default, new(340)).Draw();
        for (var i = 0; i < Friends; i++)
        {
            var (side, row) = (i % 2 * 2 - 1, i / 2 - 1);
            var at = new Vector2(side * (row == 0 ? 304 : 244), -row * 142);
            friendAvatars.Add(AddFace(place.Pin("Friend", at, new(136))));
            strangers.Add(new() { ServerId = -2, AvatarId = SocialManager.GetRandomAvatarID() });
        }
    }

    void OnMyGuildUpdate()
    {
        if (DAO.MyGuild is not { } club)
            return;

        shield.Name = LeaguesUIManager.GuildAvatarHandler.GetAvatarSpriteByID(club.AvatarId);
        descriptionText.Text = string.Format(
            Texts.Say("club_welcome_info", "The team members of {0} welcome you to the club!"),
            Markup.Escape(club.Name));
        var others = club.GetMembers().Where(member => member.ServerId != DAO.MyId)
            .OrderBy(member => member.UseFacebook);
        foreach (var (slot, member) in friendAvatars.Zip(others.Concat(strangers)))
            slot.Setup(member);
    }

    IEnumerator Greet()
    {
        friendAvatars.ForEach(friend => friend.Object.Scale = default);
        yield return shield.Object.Grow(1, 0.35f, Ease.OutBack, from: 0.4f);

        TZAudioController.Play("EventWon");
        Sparks.Burst(shield.Object, reach: 2);
        foreach (var friend in friendAvatars)
        {
            friend.Object.Grow(1, 0.3f, Ease.OutBack);
            yield return Wait.Seconds(0.06);
        }
    }

    IEnumerator GiveUp()
    {
        Log.Error("no club to welcome to!");
        yield return Wait.EndOfFrame;
        Close();
    }
}
