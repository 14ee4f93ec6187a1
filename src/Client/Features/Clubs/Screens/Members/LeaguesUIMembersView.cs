using System.Collections;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>What a row in a list of members shows.</summary>
/// <param name="Rank">The place in the list, counted from 1. A request to join has 0 or less.</param>
/// <param name="IsOnPaper">Whether the row lies on a card of paper, not on felt.</param>
public sealed record MemberLine(
    Profile Member, int Rank, bool ShowLeadersOptions = false, GuildJoinRequest? Request = null,
    bool SpecialMVPMode = false, bool IsOnPaper = false);

/// <summary>The members of a club, below those who ask to join it; or the best members of the last season.</summary>
public sealed class LeaguesUIMembersView : Component
{
    RowList<MemberLine> list = null!;
    Routine? painting;
    int currentGuildId = -1;

    /// <summary>Whether the list shows the player's own club until it is told another.</summary>
    public bool MyMainGuildView { get; private init; }

    public bool MVPsView { get; private init; }

    public Guild? CurrentGuild => currentGuildId == -1 && MyMainGuildView ? DAO.MyGuild : DAO.GetGuild(currentGuildId);

    bool ShowingOtherGuild => CurrentGuild is not { } club || club.ServerId != DAO.MyGuild?.ServerId;

    public static LeaguesUIMembersView Add(Flow flow, bool myMainGuildView = false, bool mvpsView = false)
    {
        var view = new LeaguesUIMembersView { MyMainGuildView = myMainGuildView, MVPsView = mvpsView };
        flow.List(out view.list, () => new LeaguesUIMemberGridItem(),
            mvpsView ? Texts.Say("league_no_mvps", "The best members are named when a season ends.") : "");
        return view.list.Object.Add(view);
    }

    public void Refresh(int guildId)
    {
        currentGuildId = guildId;
        if (IsWorking)
            DoRefresh();
    }

    public void DoRefresh()
    {
        if (MVPsView)
            list.Show(Best());
        else if (CurrentGuild is { } club && (club.Members.Count >= club.MemberCount || club.Members.Count > 1))
            list.Show(Lines(club));
        else
            list.ShowLoading(); // the club is known, but its members are still to come

        painting?.Stop();
        painting = Run(PaintFacesAhead());
        if (MyMainGuildView)
            LeaguesUIManager.Instance?.ToggleLoadingPopup(list.State == ListState.Loading);
    }

    protected override void OnCreate()
    {
        Bus.Hear(LeaguesNotifyType.OnMyGuildUpdate, OnMyGuildUpdate);
        Bus.Hear(LeaguesNotifyType.OnGuildMembersUpdate, OnGuildMembersUpdate);
        Bus.Hear(LeaguesNotifyType.OnMyProfileUpdate, OnMyProfileUpdate);
        Bus.Hear(LeaguesNotifyType.OnGuildListUpdate, OnGuildListUpdate);
    }

    protected override void OnEnable()
    {
        list.View.Offset = 0;
        DoRefresh();
    }

    protected override void OnDisable()
    {
        if (MyMainGuildView && !IsDestroyed)
            LeaguesUIManager.Instance?.ToggleLoadingPopup(false);
    }

    static IEnumerable<MemberLine> Best() =>
        DAO.SeasonMvpMembers?.Values.Select((best, i) => new MemberLine(best, i + 1, SpecialMVPMode: true)) ?? [];

    IEnumerable<MemberLine> Lines(Guild club)
    {
        var isOwn = !ShowingOtherGuild;
        var requests = isOwn && (DAO.IsMaster || DAO.IsOfficer) ? club.PendingRequests : [];
        return requests.Select((request, i) => new MemberLine(request.Sender, -i, ShowLeadersOptions: true, request))
            .Concat(club.GetMembers().Select((member, i) => new MemberLine(member, i + 1, ShowLeadersOptions: isOwn)))
            .Select(line => line with { IsOnPaper = !MyMainGuildView });
    }

    /// <summary>
    /// Paints the faces in advance, one a frame. Otherwise the list would stutter when it is scrolled.
    /// </summary>
    IEnumerator PaintFacesAhead()
    {
        var unseen = Object.FindChild("Unseen")?.Get<Artwork>()
            ?? new SceneObject("Unseen", Object, active: false) { Size = new(LeaguesUIMemberGridItem.FaceSize) }.Draw();
        foreach (var id in list.Items.Select(line => line.Member.AvatarId).Where(id => id >= 0).Distinct())
        {
            yield return null;
            unseen.Name = LeaguesUIManager.MemberAvatarHandler.GetAvatarSpriteByID(id);
            unseen.Bake();
        }
    }

    void OnGuildMembersUpdate() => DoRefresh();

    void OnMyGuildUpdate()
    {
        if (!ShowingOtherGuild)
            DoRefresh();
    }

    void OnMyProfileUpdate() => OnMyGuildUpdate();

    void OnGuildListUpdate()
    {
        if (ShowingOtherGuild)
            DoRefresh();
    }
}
