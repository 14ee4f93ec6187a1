/*
 * Lets the player browse the rankings by area and by interval. Choosing an area or a tab leads to
 * UpdateLeaderboardList, which clears the old results and asks TZLeaderboardManager for a ranking.
 * The answer comes over the bus: RefreshLeaderboard passes the manager's data to Show, and
 * LeaderboardFailed gives the list a callback for another attempt. Build has to run before
 * OnStart, because it creates the widgets that the other methods use. LeaderboardMemberGridItem
 * serves both the rows of the list and the player's own row.
 */
using System.Globalization;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Leaderboard;

/// <summary>
/// Shows the leaderboard: the first three players on a podium, the list below, and the player's own row at the end.
/// </summary>
public sealed class TZLeaderboardWindow : Popup
{
    const float BoardHeight = 270, StepWidth = 150, Floor = 78, BesideSteps = 336;

    /// <summary>
    /// The steps of the podium for the first, second and third place: their distance from the middle, and their height.
    /// </summary>
    static readonly (float X, float Height)[] Steps = [(0, 64), (-StepWidth, 44), (StepWidth, 30)];

    readonly List<AvatarSlotUGUI> winners = [];
    RowList<LeaderboardPlayerInfo> listMembers = null!;
    LeaderboardMemberGridItem playerInfo = null!;
    TabBar tabs = null!;
    Label total = null!, countryText = null!;
    RoundButton worldButton = null!, countryButton = null!;
    LeaderboardGeoType geoType;

    static TZLeaderboardManager? Manager => TZLeaderboardManager.Instance;

    /// <summary>
    /// The open tab is cast directly, so the tabs in Build must keep the order of the enum: 0 is
    /// Monthly and 1 is Lifetime.
    /// </summary>
    LeaderboardInterval Interval => (LeaderboardInterval)tabs.Open;

    public override void Build(Ui ui) => ui.List(card => card
        .Title(out _, "leaderboard_upper", "LEADERBOARD")
        .Close(out _, Close)
        .Own("Honours", new(0, BoardHeight), AddHonours)
        .Tabs(out tabs, [Texts.Say("leaderboard_month", "This Month"), Texts.Say("leaderboard_all_time", "All Time")],
            _ => UpdateLeaderboardList())
        .List(out listMembers, () => new LeaderboardMemberGridItem(), rowHeight: 112)
        .Own("Me", new(0, 112), AddOwnRow));

    public void Show(List<LeaderboardPlayerInfo> ranking, LeaderboardPlayerInfo me)
    {
        // The invariant culture gives the English name on any device. In March, the text's key is
        // "march" and its fallback is "March".
        var month = DateTimeCheat.ServerNow.ToString("MMMM", CultureInfo.InvariantCulture);
        total.Text = (Interval == LeaderboardInterval.Lifetime
            ? Texts.Say("leaderboard_total", "Total:") + " "
            : Texts.Say(month.ToLowerInvariant(), month) + Texts.Colon) + ClubKit.Whole(me.Apples);
        listMembers.Show(ranking);
        playerInfo.Take(me, 0, isPinned: true);
        playerInfo.Object.IsOn = true;
        // Zip stops at the shorter list. With only two ranked players, the third face keeps the
        // scale of 0 that UpdateLeaderboardList gave it.
        foreach (var (index, (face, winner)) in winners.Zip(ranking).Index())
        {
            face.Setup(winner.ToProfile());
            // The podium appears from the third place to the first: with three faces, the delays
            // are 0.2, 0.1 and 0 seconds for places 1, 2 and 3.
            face.Object.Grow(1, 0.35f, Ease.OutBack, from: 0).After(0.1f * (winners.Count - 1 - index));
        }
    }

    protected override void OnStart()
    {
        // Listens before the first request, because Refresh can report a failure without asking
        // the server.
        Bus.Hear(TZLeaderboardManager.RefreshLeaderboard, RefreshLeaderboard);
        Bus.Hear(TZLeaderboardManager.LeaderboardFailed, LeaderboardFailed);
        // A ranking that was already passed to Show isn't replaced by a first request.
        if (listMembers.State == ListState.Loading)
            Choose(LeaderboardGeoType.Global);
    }

    protected override void OnDestroy() => Manager?.ResetLeaderboardGeoAndInterval();

    static void PaintBoard(SKCanvas canvas, Look look, SKRect box)
    {
        using var board = Shapes.Rounded(box, 32);
        canvas.DropShadow(board, look.Skin.Wood.Lip, drop: 7, blur: 0);
        Surfaces.WoodBoard(canvas, look, board);
        using var panel = Shapes.Rounded(box.Shrunk(12), 22);
        canvas.Fill(panel, look.Skin.Wood.Lip.Darker(0.35f).Opacity(0.8f));
        // The line on which the steps stand. AddHonours uses the same Floor to place the faces, so
        // both must change together.
        var floor = box.Bottom - Floor;
        canvas.Within(panel, () => Rays.Paint(
            canvas, new(box.MidX, floor - 110), 380, count: 18, Palette.Glow.Opacity(0.6f),
            Palette.Glow.Opacity(0.25f), time: 0));
        // Goes backwards, so that the middle step is painted last, over the edges of its
        // neighbours.
        foreach (var (place, (x, height)) in Steps.Index().Reverse())
        {
            // The steps adjoin without a gap: the second place runs from 225 to 75 left of the
            // middle, where the first begins.
            var left = box.MidX + x - StepWidth / 2;
            using var step = Shapes.Rounded(new(left, floor - height, left + StepWidth, floor + 8), 8);
            Surfaces.Brass(canvas, look, step, shade: place * 0.14f);
            look.Letters.Write(canvas, $"{place + 1}", step.Bounds.Centre, look.Skin.Heading.Scaled(0.8f), StepWidth);
        }
    }

    void AddHonours(SceneObject board)
    {
        board.Add(new Painting(PaintBoard, margin: 12, state: "honours board"));
        // Adds the faces in the order of the places, because Show pairs them with the ranking by
        // position.
        foreach (var (x, height) in Steps)
        {
            var size = x == 0 ? 120 : 100;
            // Positions count upwards from the board's middle, so the floor is at 78 - 135 = -57.
            // The first face is centred at -57 + 64 + 60 - 4 = 63, which sinks its lower edge 4
            // into the step.
            winners.Add(ClubKit.AddFace(
                board.Pin("Winner", new(x, Floor - BoardHeight / 2 + height + size / 2f - 4), new(size))));
        }

        total = board.Pin("Total", new(0, -94), new(500, 56)).Caption(Theme.Skin.OnDark(40));
        (worldButton, var world) = AddArea(LeaderboardGeoType.Global, "globe", -BesideSteps);
        (countryButton, countryText) = AddArea(LeaderboardGeoType.Country, "house", BesideSteps);
        world.Text = Texts.Say("leaderboard_world", "World");

        (RoundButton, Label) AddArea(LeaderboardGeoType area, string picture, float x)
        {
            var button = board.Pin($"{area}", new(x, 22), new(112)).Add(new RoundButton { Picture = picture });
            button.Clicked += () => Choose(area);
            return (button, board.Pin("Area", new(x, -66), new(150, 50)).Quote(Theme.Skin.OnDark(36)));
        }
    }

    void AddOwnRow(SceneObject place)
    {
        playerInfo = new SceneObject("Own row", place).Fill().Add(new LeaderboardMemberGridItem());
        playerInfo.Furnish();
        playerInfo.Object.Pressable(OnClick_MyProfile);
    }

    void Choose(LeaderboardGeoType area)
    {
        // Must be set before UpdateLeaderboardList runs, which reads it for the request.
        geoType = area;
        foreach (var button in new[] { worldButton, countryButton })
        {
            var isChosen = button == (area == LeaderboardGeoType.Global ? worldButton : countryButton);
            // The chosen button takes no touches, so tapping it again doesn't request the same
            // area.
            button.Object.GetOrAdd<Group>().ReceivesTouches = !isChosen;
            button.Object.Fade(isChosen ? 1 : 0.6f, 0.15f);
            button.Object.Grow(isChosen ? 1.1f : 0.85f, 0.25f, Ease.OutBack);
        }

        UpdateLeaderboardList();
    }

    void UpdateLeaderboardList()
    {
        total.Text = "";
        countryText.Text = Manager?.LeaderBoardCountry ?? "";
        playerInfo.Object.IsOn = false;
        foreach (var face in winners)
        {
            // A face that is still growing would otherwise reappear with the previous winner after
            // its scale is set to 0.
            face.Object.StopTweens();
            face.Object.Scale = default;
        }

        // Comes before Refresh, which can fail at once; the loading state would then hide the
        // failure.
        listMembers.ShowLoading();
        Manager?.Refresh(geoType, Interval);
    }

    void RefreshLeaderboard()
    {
        // The reply may have named the country for the first time, so the text is set again.
        // PlayerInfo isn't null here, because the manager fills it before it posts this message.
        countryText.Text = Manager!.LeaderBoardCountry;
        Show(Manager.RankedPlayersInfo, Manager.PlayerInfo!);
    }

    void LeaderboardFailed() => listMembers.ShowFailed(UpdateLeaderboardList);

    void OnClick_MyProfile() =>
        ClubKit.Meta.ShowUGUIFlyOut<EditProfileFlyout>()?.Get<VLMWindow>()?.ActionOnClose += () =>
        {
            // The flyout can close after this window has stopped working. A new ranking picks up
            // an edited name or avatar, because the manager reads the profile again with each
            // reply.
            if (IsWorking)
                UpdateLeaderboardList();
        };
}

public sealed class LeaderboardMemberGridItem : RankRow<LeaderboardPlayerInfo>
{
    protected override void Build(Flow row)
    {
        AddWho(row);
        AddScore(row);
    }

    /// <summary>
    /// The place comes from the line and not from its position in a list, so the pinned row shows
    /// the player's own rank.
    /// </summary>
    protected override void Show(LeaderboardPlayerInfo line) =>
        ShowRank(line.Rank, line.ToProfile(), NumberAbbreviation.GetNumber(line.Apples), line.IsMe);
}
