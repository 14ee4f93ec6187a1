/*
 * Fills a card with the club's shield and a ring of faces, then plays their entrance. Build makes
 * the shield, the empty slots and the made-up members once; OnMyGuildUpdate fills them from the
 * player's club, both when the window is enabled and when the bus brings news. OnEnable then runs
 * Greet, or GiveUp if there is no club.
 */
using System.Collections;
using System.Numerics;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Greets a new member: the club's shield is hoisted, and the others gather around it and offer a tour.
/// </summary>
public sealed class LeaguesWelcome_Window : Popup, IAboutMyClub
{
    const int Friends = 6;
    const float ShieldY = 36, HoistSeconds = 0.9f;

    readonly List<AvatarSlotUGUI> friendAvatars = [];
    /// <summary>
    /// Made once and kept, so that a later update doesn't swap the made-up faces for different
    /// ones.
    /// </summary>
    readonly List<Profile> strangers = [];
    SceneObject gathering = null!;
    Artwork shield = null!;
    Label descriptionText = null!;

    public override void Build(Ui ui)
    {
        PushButton skip = null!;
        ui.Offer(card => card
            .Title(out _, "club_welcome_upper", "WELCOME!", Tone.Alert)
            .View(out gathering, "club's flagpole", Flagpole.PaintPole, height: 460)
            .Text(out descriptionText)
            .Primary(out _, "club_tour_upper", "SHOW ME AROUND", OnClick_Tour)
            .Push(out skip, Tone.Quiet, "skip_upper", "SKIP", Close, width: 440, height: 104, textSize: 42));
        skip.Object.Add<EscapeKey>();
        AddGathering();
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

    void AddGathering()
    {
        shield = gathering.Pin("Shield", new(0, ShieldY), new(270)).Draw();
        for (var i = 0; i < Friends; i++)
        {
            // Even indexes go left and odd ones right, in three rows from the top. Index 0 gives
            // side -1, row -1 and the place (-244, 140); index 3 gives side 1, row 0 and (312, 0).
            // The middle row is wider, to curve around the shield.
            var (side, row) = (i % 2 * 2 - 1, i / 2 - 1);
            var at = new Vector2(side * (row == 0 ? 312 : 244), -row * 140);
            friendAvatars.Add(AddFace(gathering.Pin("Friend", at, new(128))));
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
        // Zip ends with the slots. With two other members, they take the first two slots and
        // strangers take the remaining four.
        foreach (var (slot, member) in friendAvatars.Zip(others.Concat(strangers)))
            slot.Setup(member);
    }

    IEnumerator Greet()
    {
        // The faces shrink to nothing before the first wait, so that they don't show while the
        // shield rises.
        friendAvatars.ForEach(friend => friend.Object.Scale = default);
        yield return shield.Object.MoveY(ShieldY, HoistSeconds, Ease.InOutSine, from: -120);

        TZAudioController.Play("EventWon");
        Sparks.Burst(shield.Object, reach: 2);
        foreach (var friend in friendAvatars)
        {
            friend.Object.Grow(1, 0.3f, Ease.OutBack);
            // Growing isn't awaited, so each face starts while the one before it is still growing.
            yield return Wait.Seconds(0.06);
        }
    }

    IEnumerator GiveUp()
    {
        Log.Error("no club to welcome to!");
        // Waits for the end of the frame, so that the window doesn't close while OnEnable is still
        // at work.
        yield return Wait.EndOfFrame;
        Close();
    }
}
