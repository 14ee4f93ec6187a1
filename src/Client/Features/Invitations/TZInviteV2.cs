/*
 * Draws the invitation window as three sections, of which Status names the current one: the
 * invitation, the field for a friend's code, and the message with the server's answer. ShowInvite
 * redraws the first from the manager's progression, and starts the coroutine that pays and plays a
 * chest when one is due. A typed code goes to the manager, whose answer comes back through
 * OnEnterCodeResponse and leads to the message, or to the popup about the connection. BuildInvite
 * and BuildMore fill the fields that hold the controls, so both must have run before SetStatus is
 * called.
 */
using System.Collections;
using Glyphora.Client.Painters;
using TextField = Glyphora.Engine.TextField;

namespace Glyphora.Client.Features.Invitations;

/// <summary>
/// Invitations with the player's own code, a field for a friend's code, and a path with three chests. A chest opens by
/// itself when enough friends have come.
/// </summary>
public sealed class TZInviteV2 : TZInvite
{
    const float ArrivalSeconds = 0.7f, CopiedSeconds = 1.6f;

    CodeTiles code = null!;
    ChestPath path = null!;
    Label progress = null!, messageTitle = null!, messageText = null!;
    DoveView dove = null!;
    PushButton emailButton = null!, messengerButton = null!, copyLinkButton = null!, enterCodeButton = null!;
    PushButton messageButton = null!;
    TextField codeInput = null!;
    ChestOpening chest = null!;
    /// <summary>
    /// The section to which the message's button leads. The button reads it when it is pressed, so
    /// each answer can set it anew.
    /// </summary>
    TZInviteStatus next;
    /// <summary>
    /// The running chest routine, or null. While it is set, ShowInvite does nothing, so two
    /// openings can't overlap.
    /// </summary>
    Routine? opening;

    /// <summary>Whether the player is watching how a chest opens. Its coins are paid before that.</summary>
    public bool IsOpeningChest => chest.IsPlaying;

    protected override string SentText => string.Format(
        Texts.Say("inviter_v2_sent_text",
            "Receive your reward when your friend starts #game-name with your link or enters your friend code " +
            "and plays {0} levels!"),
        Econ.FInviterLevelComplete);

    public override void SetStatus(TZInviteStatus status)
    {
        base.SetStatus(status);
        if (status == TZInviteStatus.INVITE)
            ShowInvite();
        else if (status == TZInviteStatus.ENTER)
        {
            // The field starts empty on each entry, also after an invalid code. Text that should
            // survive must be put back with Fill afterwards.
            Fill("");
            codeInput.Focus();
        }
    }

    /// <summary>Shows what the server has said to the typed code.</summary>
    public void OnEnterCodeResponse(CodeAnswer answer)
    {
        // The answer may come after the player has closed the window or gone back, and must not
        // pull them to the message then.
        if (IsDestroyed || Status != TZInviteStatus.ENTER)
            return;
        if (answer == CodeAnswer.NoConnection)
        {
            // Kept for the window that the popup hands back, so that the player needn't type the
            // code again.
            var typed = codeInput.Text;
            ShowNoInternetPopup(again => ((TZInviteV2)again).Fill(typed));
            return;
        }

        SetStatus(TZInviteStatus.MESSAGE);
        // Only an invalid code leads back to the field. After any other answer there is nothing
        // more to enter.
        next = answer == CodeAnswer.Invalid ? TZInviteStatus.ENTER : TZInviteStatus.INVITE;
        var isAccepted = answer == CodeAnswer.Accepted;
        messageTitle.Style = Theme.Skin.Heading with
        {
            Color = (isAccepted ? Theme.Skin.Primary : Theme.Skin.Alert).Lip,
        };
        messageButton.Text = isAccepted ? Texts.Say("continue_upper", "CONTINUE") : Texts.Say("ok_upper", "OK");
        (messageTitle.Text, messageText.Text) = Explain(answer);
        dove.Show(answer);
    }

    protected override void BuildInvite(Flow face)
    {
        SayWhoCanCome(face
            .Own("Code", new(CodeTiles.Width, 346), AddCode)
            .Own("Path", new(ChestPath.Width, ChestPath.Height), place => path = ChestPath.Add(place))
            .Text(out progress)
            .Row(AddReward)
            .Note(out _, "", string.Format(
                Texts.Say("inviter_v2_invitewin_fineprint", "Friend must complete {0} levels for your reward"),
                Econ.FInviterLevelComplete)))
            .Primary(out emailButton, "invite_email_upper", "E-MAIL", () => Send(manager => manager.SendEmail()))
            .Primary(out messengerButton, "invite_messenger_upper", "SEND",
                () => Send(manager => manager.SendWhatsApp()))
            .Row(row => row
                .Push(out _, Tone.Quiet, "invite_copy_upper", "COPY MESSAGE", () => Send(manager => manager.SendText()),
                    width: 386, textSize: 42)
                .Push(out copyLinkButton, Tone.Quiet, "invite_copy_link_upper", "COPY LINK", CopyLink,
                    width: 386, textSize: 42))
            .Push(out _, Tone.Quiet, "invite_enter_code_upper", "I HAVE A CODE", () => SetStatus(TZInviteStatus.ENTER),
                width: 500, textSize: 42);
        // The link is offered under the same condition under which GetShareText puts it into the
        // message.
        copyLinkButton.Object.IsOn = App.NetworkManager.IsForOthers;
    }

    protected override void BuildMore(Card card)
    {
        AddSection(card, TZInviteStatus.ENTER, face => face
            .Doves(out _)
            .Text(out _, "invite_enter_code", "Who has invited you? Type your friend's code.")
            .Own("FriendCode", new(CodeTiles.Width, CodeTiles.Height), place => codeInput = CodeTiles.AddField(place))
            .Answers(answers => answers
                .Primary(out enterCodeButton, "invite_enter_upper", "ENTER", OnEnterCodeButtonClicked)
                .Quiet(out _, "invite_back_upper", "BACK", () => SetStatus(TZInviteStatus.INVITE))));
        AddSection(card, TZInviteStatus.MESSAGE, face => face
            .Own("Dove", new(0, DoveView.Height), view => dove = DoveView.Add(view))
            .Heading(out messageTitle)
            .Text(out messageText)
            .Primary(out messageButton, "", "", () => SetStatus(next)));
        // Covers the player's typing. Fill sets the same state itself when code changes the text.
        codeInput.Edited += () => enterCodeButton.IsInteractable = codeInput.Text != "";
        codeInput.Entered += OnEnterCodeButtonClicked;

        chest = new(card.Place.Parent!);
    }

    protected override void OnCreate() =>
        Bus.Hear(TZInviteManager.OnInvitesReady, OnInvitesReady);

    protected override void OnEnable()
    {
        // ShowInvite starts no chest while the window is inactive, so one that became due
        // meanwhile gets its opening here.
        if (Status == TZInviteStatus.INVITE)
            ShowInvite();
    }

    protected override void OnDisable()
    {
        // A routine that is cut off never reaches its own reset. If the field stayed set,
        // ShowInvite would return early from then on.
        opening = null;
        chest.End();
    }

    /// <summary>
    /// Goes on to the chests if the friends who were just paid have completed one, and closes otherwise.
    /// </summary>
    protected override void OnCoinsAnimFinished()
    {
        if (Manager.Progression.TierRewardAvailable)
        {
            GridCoinCollectAnimationInstantiator.On(Object).DisableWhenComplete = true; // it comes back with the chest
            // This leads through ShowInvite, which finds the chest due and starts its opening.
            SetStatus(TZInviteStatus.INVITE);
        }
        else
            Close();
    }

    void AddCode(SceneObject place)
    {
        var letter = new SceneObject("Letter", place) { Y = 62, Size = new(420, 230) };
        AddLetter(letter);
        // Counted from the middle, this Y sets the tiles against the place's edge opposite the
        // letter. If they were 100 high, Y would be (100 - 346) / 2 = -123, and their outer edge
        // -123 - 50 = -173, half of 346.
        code = CodeTiles.Add(new("Tiles", place)
        {
            Y = (CodeTiles.Height - place.Height) / 2, Size = new(CodeTiles.Width, CodeTiles.Height),
        });
    }

    void OnInvitesReady()
    {
        // Paying a chest posts this news too. ShowInvite ignores it during the opening and is
        // called again at its end.
        if (Status == TZInviteStatus.INVITE)
            ShowInvite();
    }

    /// <summary>
    /// The level must exceed the limit for the first text: with a limit of 20, a player at level 20
    /// still reads that levels are to be completed. The last case takes Invalid and any answer not
    /// named above.
    /// </summary>
    static (string Title, string Text) Explain(CodeAnswer answer) => answer switch
    {
        CodeAnswer.Accepted => (Texts.Say("congrats_upper", "CONGRATULATIONS!"),
            App.Player.Level > Econ.FInviterLevelComplete
                ? Texts.Say("invite_valid_already", "You have come far already, so your friend gets a reward now!")
                : string.Format(
                    Texts.Say("inviter_v2_valid_text",
                        "Your friend will be credited for your install after you complete {0} levels!"),
                    Econ.FInviterLevelComplete)),
        CodeAnswer.Exists => (Texts.Say("inviter_v2_already_entered", "ALREADY ENTERED"),
            Texts.Say("inviter_v2_duplicate_code_text",
                "A valid friend code has already been entered. Only one friend code can be entered.")),
        _ => (Texts.Say("inviter_v2_invalid_title", "INVALID CODE"),
            Texts.Say("inviter_v2_invalid_text",
                "Seems like the friend code you entered is invalid. Please check and try again.")),
    };

    void ShowInvite()
    {
        if (opening != null)
            return;

        var progression = Manager.Progression;
        // A member id of 0 means that there is no code to show yet, so the tiles stay empty.
        code.Text = progression.MemberId != 0 ? progression.InviteCode : "";
        // With a target of 5 friends, 3 collected leave 2 and give the plural sentence, 4 leave 1
        // and give the singular, and 5 or more mean that the chest is due.
        progress.Text = (progression.NextTargetTierInvites - progression.InvitesCollected) switch
        {
            <= 0 => Texts.Say("invite_chest_due", "This chest is yours!"),
            1 => Texts.Say("invite_one_more", "Invite one more person to open the next Reward Chest"),
            var missing => string.Format(
                Texts.Say("inviter_v2_invitewin_progress", "Invite {0} more people to open the next Reward Chest"),
                missing),
        };
        path.Show(progression);
        emailButton.Object.IsOn = !TZInviteManager.IsWhatsAppInstalled;
        messengerButton.Object.IsOn = TZInviteManager.IsWhatsAppInstalled;
        if (progression.TierRewardAvailable && Object.IsActive)
            opening = Run(ShowCollectTierReward());
    }

    IEnumerator ShowCollectTierReward()
    {
        yield return Wait.Seconds(ArrivalSeconds);
        if (Status == TZInviteStatus.INVITE) // unless the player has gone on to something else
        {
            // Read before collecting, since that passes the tier in the progression, and the show
            // needs the chest that is being paid.
            var tier = Manager.Progression.NextTier;
            var coins = Manager.CollectNextTierReward(); // paid before the show, so that leaving early loses nothing
            yield return chest.Play(path.PlaceOf(tier), tier, coins);
        }

        // Must come before ShowInvite, which would otherwise return at once and leave a further
        // chest closed. This also runs if the player left during the wait; the chest is then still
        // unpaid, and the next ShowInvite starts over.
        opening = null;
        if (Status == TZInviteStatus.INVITE)
            ShowInvite(); // the next chest may be due too
    }

    void Fill(string friendCode)
    {
        codeInput.Text = friendCode;
        enterCodeButton.IsInteractable = friendCode != "";
    }

    void CopyLink()
    {
        // The link carries the member id, so without one it would name nobody as the inviter.
        if (Manager.Progression.MemberId == 0)
        {
            ShowNoInternetPopup();
            return;
        }

        Manager.CopyToClipboard();
        copyLinkButton.Text = Texts.Say("invite_copied_upper", "COPIED!");
        copyLinkButton.Object.Sequence().Call(
            () => copyLinkButton.Text = Texts.Say("invite_copy_link_upper", "COPY LINK"), at: CopiedSeconds);
    }

    void OnEnterCodeButtonClicked()
    {
        // The field's Entered event comes here as well, without regard to the button's state.
        if (codeInput.Text == "")
            return;

        // Stays off while the server is asked, until Fill or an edit sets it again.
        enterCodeButton.IsInteractable = false;
        // A player who already counts as invited gets the answer without a request, by the same
        // path as the server's.
        if (TZInviteManager.IsInvited)
            OnEnterCodeResponse(CodeAnswer.Exists);
        else
            Manager.SentInviteCode(codeInput.Text, OnEnterCodeResponse);
    }
}
