using static Glyphora.Client.Features.Clubs.ClubKit;
using static Glyphora.Client.Features.Clubs.GuildsListType;

namespace Glyphora.Client.Features.Clubs;

public enum GuildsListType { open, search, ranking, season_end_ranking, ranking_tier, invites }

/// <summary>What a row in a list of clubs shows.</summary>
/// <param name="Rank">The club's place in a ranking. Other lists don't use it.</param>
public sealed record GuildLine(Guild Guild, GuildsListType Kind, int Rank)
{
    public bool IsRanking => Kind is ranking or ranking_tier or season_end_ranking;

    public int Tier => Kind == season_end_ranking && DAO.LastSeasonTier > 0 ? DAO.LastSeasonTier : Guild.Tier;

    public bool Rises => Tier != TopTier && Rank <= LastPromoted;

    public bool Falls => Tier != LowestTier && Rank >= FirstDemoted;
}

/// <summary>
/// Any list of clubs: those to join, those that a search found, those that invite the player, and the rankings.
/// </summary>
public sealed class LeaguesUIGuildListView : Component
{
    const int MostFound = 25, ShortestTerm = 2;

    /// <summary>How many seconds the player must stop typing before the server is asked.</summary>
    const double TypingPause = 0.35;

    RowList<GuildLine> list = null!;
    double nextSearch;

    public GuildsListType ViewType { get; set; }

    public string SearchTerm
    {
        get;
        set
        {
            field = value;
            nextSearch = Stage.Clock.Now + TypingPause;
            SetupUI();
        }
    } = "";

    public static LeaguesUIGuildListView Add(Flow flow, GuildsListType viewType)
    {
        var view = new LeaguesUIGuildListView { ViewType = viewType };
        flow.List(out view.list, () => new LeaguesUIGuildGridItem(),
            rowHeight: viewType is open or search or invites ? 140 : 112);
        return view.list.Object.Add(view);
    }

    /// <summary>
    /// Adds a field for a club's name, and below it a list of the clubs whose names begin with what was typed.
    /// </summary>
    public static void AddSearch(Flow page)
    {
        page.Field(out var field, "club_search_hint", "Name of a club", Guild.LongestName);
        var view = Add(page, search);
        field.Edited += () => view.SearchTerm = field.Text.Trim();
    }

    public void SetupUI()
    {
        list.Empty = ViewType switch
        {
            invites => Texts.Say("club_no_invites", "No club has invited you yet."),
            search when SearchTerm.Length < ShortestTerm =>
                Texts.Say("club_search_help", "Type the first letters of its name."),
            search => Texts.Say("club_none_found", "No club's name begins like that."),
            _ => "",
        };

        var clubs = Clubs().ToList();
        if (clubs.Count == 0 && ViewType is open or ranking)
            list.ShowLoading(); // the server's answer is still to come
        else
            list.Show(clubs.Select(LineOf));
    }

    /// <summary>Shows that the list is loading, until the next one comes.</summary>
    public void ShowLoading() => list.ShowLoading();

    public void ScrollTo(int row) => list.View.ScrollTo(Math.Max(0, row), atOnce: true);

    protected override void OnCreate() => Bus.Hear(LeaguesNotifyType.OnGuildListUpdate, OnGuildListUpdate);

    protected override void OnEnable()
    {
        list.View.Offset = 0;
        SetupUI();
    }

    protected override void OnUpdate()
    {
        if (ViewType != search || Stage.Clock.Now < nextSearch)
            return;

        nextSearch = Stage.Clock.Now + LeaguesManager.Instance!.SlowRefreshRequestInterval;
        DAO.GetGuildsByName(SearchTerm);
    }

    IEnumerable<Guild> Clubs() => ViewType switch
    {
        open => DAO.GuildsToJoin,
        search when SearchTerm.Length >= ShortestTerm => DAO.GetKnownGuildsByName(SearchTerm).Take(MostFound),
        ranking => DAO.GuildsInMyTier,
        season_end_ranking => DAO.LastSeasonGuildRanking ?? [],
        ranking_tier => DAO.GuildsInSearchedTier,
        invites => DAO.GuildsInvited,
        _ => [],
    };

    GuildLine LineOf(Guild club, int index) => new(club, ViewType, ViewType == ranking ? index + 1 : club.Rank);

    void OnGuildListUpdate()
    {
        if (ViewType is not (season_end_ranking or ranking_tier)) // these two don't come with the general news
            SetupUI();
    }
}
