/*
 * Shows one club by its id and lets the player join it. ShowGuild stores the id, asks the server
 * for the club and its members, and draws what is already known; replies arrive as notices on the
 * Bus and cause another drawing. OnUpdate repeats the request at a slow pace while the window is
 * in use. Refresh and Refuses share the rules for who may join, so that the button, the figures
 * and the reason shown agree.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Shows a club: what it is like, what it asks of new members, who is in it, and a button to join it.
/// </summary>
public sealed class ClubInfo_Window : Popup
{
    LeaguesUIGuildDisplay infoDisplay = null!;
    LeaguesUIMembersView membersView = null!;
    Label leaguePoints = null!, activeMembers = null!, vipRequirement = null!, errorTooltipMessage = null!;
    Artwork requirementMetByYou = null!, errorTooltipCurrencyImage = null!;
    SceneObject errorTooltip = null!;
    PushButton joinButton = null!;
    /// <summary>
    /// Stays -1 until ShowGuild is called, and until then no request is sent.
    /// </summary>
    int guildIdToDisplay = -1;
    /// <summary>
    /// The time on the Stage's clock after which OnUpdate asks the server again.
    /// </summary>
    double nextSlowRefresh;

    /// <summary>Called once, when the window closes.</summary>
    public Action? OnDisable_callback { private get; set; }

    /// <summary>
    /// Looked up at each use, so it follows the replies. It is null while the club isn't known yet.
    /// </summary>
    Guild? CurrentGuild => DAO.GetGuild(guildIdToDisplay);

    static string NotMet => string.Format(
        Texts.Say("clubs_item_requirement_not_met", "{0} requirement not met."), Meta.GetGoldenAppleNameForGame());

    public override void Build(Ui ui) => ui.List(card =>
    {
        card.Title(out _, "club_info_upper", "CLUB").Close(out _, Close);
        infoDisplay = LeaguesUIGuildDisplay.Add(card.Put("Club", 0, 184));
        infoDisplay.SetButtonInteractable(false);
        card.Row(height: 132, gap: 8, content: row =>
        {
            row.Place.Plate(tone: null);
            row.Layout.Padding = new(16, 0, 16, 0);
            var crest = row.Put("Crest", 96, 96).Draw();
            var name = row.Put("Tier", 230, 60).Caption(Edged(38, Side.Left));
            // The tier stands in this row, outside infoDisplay, but is handed to it so that it can
            // be kept up to date with the club.
            infoDisplay.GuildTierDisplay = name.Object.Add(new LeaguesUIGuildTierDisplay(name, crest));
            row.Figure(out leaguePoints, "club_points", "Points", "apple")
                .Figure(out vipRequirement, "club_requirement", "Requirement", "apple");
            // Figure hands out only its label, so the picture next to it is looked up through
            // their common parent.
            requirementMetByYou = vipRequirement.Object.Parent!.Find<Artwork>(evenInactive: true)!;
        });
        activeMembers = card.Put("Members", 0, 36).Caption(Theme.Skin.Note);
        membersView = LeaguesUIMembersView.Add(card);
        card.Row(gap: 12, content: row => errorTooltip = row
                .Art(out errorTooltipCurrencyImage, "apple", height: 52)
                .Write(out errorTooltipMessage, "", "", Theme.Skin.Note with { Color = Theme.Skin.Alert.Deep }).Place)
            .Primary(out joinButton, "join_club", "JOIN CLUB", OnJoinGuildClick);
        errorTooltip.IsOn = false;
    });

    public void ShowGuild(int guildId)
    {
        guildIdToDisplay = guildId;
        RequestGuildUpdate();
        RefreshInfoAndMembers();
    }

    public void RequestGuildUpdate()
    {
        if (guildIdToDisplay == -1)
            return;

        // Set before the request, so a reply that is late or lost doesn't lead to a request on
        // every frame. With an interval of 30, a request at 100 is followed by the next one just
        // after 130.
        nextSlowRefresh = Stage.Clock.Now + LeaguesManager.Instance!.SlowRefreshRequestInterval;
        DAO.GetGuildAndMembers(guildIdToDisplay);
    }

    public void RefreshInfoAndMembers()
    {
        Refresh();
        infoDisplay.Refresh(guildIdToDisplay);
        membersView.Refresh(guildIdToDisplay);
    }

    /// <summary>
    /// The connection is checked first, then whether the club is known, then whether it would
    /// refuse the player. A refusal shows its reason and leaves the window open; only a request
    /// that goes out, or a lost connection, closes it.
    /// </summary>
    public void OnJoinGuildClick(bool connected)
    {
        if (!connected)
        {
            Close();
            LeaguesUIManager.ShowConnectionRequired();
        }
        else if (CurrentGuild is { } club && !Refuses(club))
        {
            // Joining goes through this call in spite of its name, with the club's id and whether
            // it takes members by invitation only.
            LeaguesManager.Instance?.OnLeaveGuildClicked(club.ServerId, club.InviteRequired);
            Close();
        }
    }

    protected override void OnCreate()
    {
        Bus.Hear(LeaguesNotifyType.OnMyGuildUpdate, OnMyGuildUpdate);
        Bus.Hear(LeaguesNotifyType.OnGuildListUpdate, OnGuildListUpdate);
    }

    protected override void OnEnable() => RefreshInfoAndMembers(); // a reply may have come while the window waited

    protected override void OnUpdate()
    {
        if (Stage.Clock.Now > nextSlowRefresh)
            RequestGuildUpdate();
    }

    protected override void OnDisable()
    {
        // Taken out of the property before it is called, so that a callback that leads back here
        // can't run a second time.
        var callback = OnDisable_callback;
        OnDisable_callback = null;
        errorTooltip.IsOn = false;
        callback?.Invoke();
    }

    /// <summary>
    /// Having exactly the required amount is enough.
    /// </summary>
    static bool AsksTooMuch(Guild club) => club.RequiredVIPLevel > DAO.MyProfile.GoldenCurrency;

    static bool WasAsked(Guild club) => club.InviteRequired && club.ServerId == DAO.MyProfile.PendingGuildRequestId;

    void Refresh()
    {
        // An unknown club leaves the labels as they are until a reply brings it.
        if (CurrentGuild is not { } club)
            return;

        // Decides how a requirement that isn't met is shown. If a club asks for 50 and the player
        // has 40, then with the lock the figure turns to the alert colour and the button can be
        // pressed, which brings up the reason; without it the button is off and the reason shows
        // at once.
        var hasLock = Meta.SupportsLeaguesLowPointJoinLock;
        leaguePoints.Text = Whole(club.LeaguePointsFinal);
        activeMembers.Text = $"{club.MemberCount}/{club.MaximumMembers} {Texts.Say("members_upper", "MEMBERS")}";
        vipRequirement.Text = Whole(club.RequiredVIPLevel);
        vipRequirement.Style = vipRequirement.Style with
        {
            Color = hasLock && AsksTooMuch(club) ? Theme.Skin.Alert.Deep : Theme.Skin.Ink,
        };
        requirementMetByYou.Object.IsOn = club.RequiredVIPLevel != 0;

        joinButton.Object.IsOn = Meta.CanShowLeaguesJoinLeagueButton(club);
        joinButton.IsInteractable = (hasLock || !AsksTooMuch(club)) && !WasAsked(club);
        joinButton.Text = WasAsked(club) ? Texts.Say("requested_upper", "REQUESTED")
            : club.InviteRequired ? Texts.Say("request_join", "REQUEST JOIN")
            : Texts.Say("join_club", "JOIN CLUB");
        if (!hasLock && AsksTooMuch(club))
            Refuses(club); // the button can't be pressed, so the player has to read why
    }

    /// <summary>Shows the reason why the player can't join, if there is one.</summary>
    bool Refuses(Guild club)
    {
        // The first reason that fits wins: a full club that also asks too much reports only the
        // requirement.
        errorTooltipMessage.Text = AsksTooMuch(club) ? NotMet
            : club.MemberCount >= club.MaximumMembers ? Texts.Say("club_full", "Club is full!")
            : WasAsked(club) ? Texts.Say("request_already_sent", "Request already sent!")
            : "";
        errorTooltipCurrencyImage.Object.IsOn = Meta.SupportsLeaguesLowPointJoinLock && AsksTooMuch(club);
        // Sets the row's visibility and returns the same value, so true means that the player is
        // refused and a reason is on show.
        return errorTooltip.IsOn = errorTooltipMessage.Text != "";
    }

    void OnMyGuildUpdate() => RefreshInfoAndMembers();

    void OnGuildListUpdate() => RefreshInfoAndMembers();
}
