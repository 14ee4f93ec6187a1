/*
 * Runs the popup through which the player invites friends and collects coins for those who came.
 * Build makes one section for each of three statuses, and SetStatus turns to the right one and
 * fills or animates it. Send passes the manager to the chosen way of sending, and a routine turns
 * to SENT a little later. Collecting pays through the manager, plays the coins and then closes.
 * Subclasses change the texts, sections and ending through the virtual members, while Build itself
 * is sealed.
 */
using System.Collections;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Invitations;

public enum TZInviteStatus
{
    INVITE,
    SENT,

    /// <summary>Friends have played far enough, and the player can collect coins for them.</summary>
    COLLECT,

    /// <summary>
    /// TZInvite builds no section for this status or the next, so it shows the INVITE section for
    /// them unless a subclass adds one.
    /// </summary>
    ENTER,
    MESSAGE,
}

/// <summary>Sends invitations, and pays for the friends who came. Its status says what it shows now.</summary>
public class TZInvite : Popup
{
    protected const string Letter = "invitations/letter";

    const float SecondsUntilSent = 1;
    const int MostFaces = 5;

    /// <summary>
    /// Filled by AddSection during Build. INVITE must be among them, since SetStatus falls back on
    /// it and would throw without it.
    /// </summary>
    readonly Dictionary<TZInviteStatus, SceneObject> sections = [];
    readonly List<(SceneObject Place, AvatarSlotUGUI Face, SceneObject Mark, Label Name)> friends = [];
    /// <summary>
    /// These fields are set while Build runs, so SetStatus may only be called after that.
    /// </summary>
    Label friendsCame = null!, computersNote = null!;
    Prize amount = null!;
    PushButton collectButton = null!;
    SceneObject dove = null!;
    Routine? sending;

    public TZInviteStatus Status { get; private set; }

    protected static TZInviteManager Manager => TZInviteManager.Instance!;

    protected static GameEcon Econ => App.GetGameEcon();

    /// <summary>
    /// The number is the levels to complete, while the manager compares the friend's current level:
    /// with 20, a friend counts from level 21 on.
    /// </summary>
    protected virtual string SentText => string.Format(
        Texts.Say("invite_sent_info",
            "Receive your reward when your friend starts #game-name with your link and plays {0} levels!"),
        Econ.FInviterLevelComplete);

    public sealed override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "invite_friends_upper", "INVITE FRIENDS").Close(out _, Close);
        AddSection(card, TZInviteStatus.INVITE, BuildInvite);
        AddSection(card, TZInviteStatus.SENT, BuildSent);
        AddSection(card, TZInviteStatus.COLLECT, BuildCollect);
        BuildMore(card);
    });

    public virtual void SetStatus(TZInviteStatus status)
    {
        // Keeps the status that was asked for, even if the section shown is the fallback.
        Status = status;
        sections.Values.TurnTo(sections.GetValueOrDefault(status) ?? sections[TZInviteStatus.INVITE]);
        if (status == TZInviteStatus.COLLECT)
            ShowFriends();
        else if (status == TZInviteStatus.SENT)
            ShowSent();
    }

    /// <summary>Closes the window and shows the older daily gift, which has waited for that.</summary>
    public override void Close()
    {
        base.Close();
        if (App.GetBehavior().MetaGameBehavior.SupportsDailyLoginRewardPopup &&
            !TZDailyBonusManager.Is_Daily_Reward_In_Store && TZDailyBonusManager.Instance is { } bonus &&
            bonus.CheckAvailable())
            bonus.TryShowDailyBonus();
    }

    /// <summary>
    /// A second section for the same status takes the place of the first in the dictionary.
    /// </summary>
    protected void AddSection(Card card, TZInviteStatus status, Action<Flow> build)
    {
        card.Face(out var section, build);
        sections[status] = section;
    }

    protected virtual void BuildInvite(Flow face) => SayWhoCanCome(face
        .Doves(out _)
        .Text(out _, "invite_info", "Good words are better with friends. Invite yours to #game-name!"))
        .Row(AddReward)
        .Primary(out _, "invite_email_upper", "E-MAIL", () => Send(manager => manager.SendEmail()))
        .Row(row => row
            .Push(out _, Tone.Quiet, "invite_copy_upper", "COPY MESSAGE", () => Send(manager => manager.SendText()),
                width: 390, textSize: 42)
            .Push(out _, Tone.Quiet, "share_upper", "SHARE", () => Send(manager => manager.ShareMore()),
                width: 250, textSize: 42));

    /// <summary>Adds what each friend brings.</summary>
    protected static void AddReward(Flow row) =>
        row.Spread().Art(out _, "coin", 72).Heading(out _, "", $"{Econ.FInviterCoinsReward}").Spread();

    /// <summary>Explains why an invitation has no link, if nobody else could open it.</summary>
    protected static Flow SayWhoCanCome(Flow face) => App.NetworkManager.IsForOthers
        ? face
        : face.Note(
            out _, "invite_same_server", "Friends play on the same server as you. This game has one of its own.");

    /// <summary>
    /// Called at the end of Build, when the three sections exist, so that a subclass can add its
    /// own.
    /// </summary>
    protected virtual void BuildMore(Card card)
    {
    }

    /// <summary>Sends an invitation. The server must have given the player a code before.</summary>
    protected void Send(Action<TZInviteManager> send)
    {
        // Without an id the invite code would be written as 00000, which names nobody.
        if (Manager.Progression.MemberId == 0)
        {
            ShowNoInternetPopup();
            return;
        }

        // The routine runs for a second after each sending, and in that time a press on any of the
        // sending buttons is ignored.
        if (sending is { IsOver: false })
            return; // a double click

        TZInviteManager.InviteSent = true;
        send(Manager);
        sending = Run(ShowThatItWasSent());
    }

    /// <summary>Closes the window for a message, and opens it again after that.</summary>
    protected void ShowNoInternetPopup(Action<TZInvite>? comeBack = null)
    {
        // Taken before closing, because Return runs later and has to open the popup in the same
        // state.
        var status = Status;
        TZWindowManager.Instance?.ShowUGUIMonolith<TZMessagePopup>(showNext: true).SetupInternetRequired([Return]);
        Close();

        bool Return()
        {
            // The popup may not come back, and then comeBack isn't called.
            if (TZInviteManager.ShowInvitePopup(status) is { } again)
                comeBack?.Invoke(again);
            return true;
        }
    }

    protected static void AddLetter(SceneObject place)
    {
        place.Add(new Painting(InviteArt.Light, margin: 120, state: "invitation's light"));
        var letter = new SceneObject("Picture", place) { Size = new(250), Rotation = 5 };
        letter.Add(new Artwork { Name = Letter });
        letter.Breathe();
    }

    /// <summary>
    /// Called when the coins have finished flying. A subclass can stay open instead.
    /// </summary>
    protected virtual void OnCoinsAnimFinished() => Close();

    IEnumerator ShowThatItWasSent()
    {
        yield return Wait.Seconds(SecondsUntilSent);
        if (Status == TZInviteStatus.INVITE) // unless the player has gone on to something else
            SetStatus(TZInviteStatus.SENT);
    }

    void BuildSent(Flow face) => face
        .Doves(out dove)
        .Text(out _, "", SentText)
        .Primary(out _, "ok_upper", "OK", Close);

    void BuildCollect(Flow face)
    {
        face.Heading(out friendsCame)
            .Row(BuildFaces, gap: 12, height: 190)
            .Note(out computersNote, "invite_computers", "Computer players join you by themselves, one each week.")
            .Prize(out amount, "coin", size: 210)
            .Primary(out collectButton, "collect_upper", "COLLECT", OnCollectButtonClicked);
    }

    /// <summary>
    /// Makes all places once, and ShowFriends only fills or hides them. Five places of 148 with
    /// four gaps of 12 take a width of 788.
    /// </summary>
    void BuildFaces(Flow row)
    {
        for (var i = 0; i < MostFaces; i++)
        {
            var place = row.Put("Friend", 148, 190);
            var face = ClubKit.AddFace(place.Pin("Face", new(0, 28), new(124)));
            var mark = face.Object.Pin("Computer", new(46, -42), new(48)).Draw("clubs/computer").Object;
            friends.Add((place, face, mark, place.Pin("Name", new(0, -66), new(148, 44)).Quote(Theme.Skin.Note)));
        }
    }

    void ShowFriends()
    {
        var waiting = Manager.NewFriends;
        foreach (var (index, (place, face, mark, name)) in friends.Index())
        {
            place.IsOn = index < waiting.Count;
            if (!place.IsOn)
                continue;

            var who = waiting[index].Who;
            var beyond = waiting.Count - MostFaces;
            face.Setup(who);
            mark.IsOn = who.IsComputer;
            // The last place also stands for those who found none: with 8 friends, beyond is 3 and
            // it reads +4, itself included. With exactly 5 it shows the friend's name.
            name.Text = index == MostFaces - 1 && beyond > 0 ? $"+{beyond + 1}" : who.Name;
        }

        friendsCame.Text = waiting.Count == 1
            ? Texts.Say("invite_friend_came", "Your friend has come far!")
            : Texts.Say("invite_friends_came", "Your friends have come far!");
        computersNote.Object.IsOn = waiting.Any(friend => friend.Who.IsComputer);
        amount.Text = $"{Manager.RewardCoinsCount}";
        // A collection before this one has switched the button off.
        collectButton.IsInteractable = true;
    }

    void OnCollectButtonClicked()
    {
        // Stops a second press from collecting again while the coins fly.
        collectButton.IsInteractable = false;
        // Read before paying, so the animation shows what was due and not what is left afterwards.
        // The payment comes before the animation and doesn't depend on its end.
        var coins = Manager.RewardCoinsCount;
        Manager.RewardInviteSuccessfull();
        CoinGrid.Play(Object, coins, from: amount.Object, then: OnCoinsAnimFinished);
    }

    void ShowSent()
    {
        // A hidden popup only takes the new status, without sound or flight.
        if (!Object.IsActive)
            return;

        Sound.Play("InvitationSent");
        // Doves has set this dove hovering already, and that would disturb the flight. Hovering
        // starts again only after the landing, so the two never move it at once.
        dove.StopTweens();
        dove.Grow(1, 0.9f, Ease.OutQuad, from: 1.5f);
        dove.Move(new(-40, 10), 0.9f, Ease.OutQuad, from: new(420, -200)).Then(() => InviteArt.Hover(dove));
    }
}
