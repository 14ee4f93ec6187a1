/*
 * Tells the player how a cup ended and hands over the prize; a second window explains the rules of
 * a cup. For the result, Build makes the controls, Init fills them from the cup's data, and
 * OnStart reads the same data to choose the animations, so Init has to run after Build and before
 * OnStart. The button claims the prize and leads on to the standings, by way of the chest window
 * if there is something to reveal.
 */
using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client.Features.Cup;

/// <summary>
/// Shows the result of a cup: the player's place, then the chest if there is one, and then the final standings.
/// </summary>
public sealed class Tournament2ResultPopup : Popup
{
    /// <summary>
    /// The window that opens prizes has no chests of the two smallest sizes. Its first size is our third.
    /// </summary>
    const int MissingSizes = 2;

    CupStage stage = null!;
    Label yourRankText = null!;
    Artwork chest = null!;
    PushButton button = null!;
    Tournament2Data tournamentData = new();

    /// <summary>
    /// Sizes are on our own scale, and the caller subtracts MissingSizes for the window that opens
    /// prizes: place 1 gives 6 and then 4, place 5 gives 3 and then 1.
    /// </summary>
    public static int GetChestSizeByRank(int place) => place switch
    {
        1 => 6,
        2 => 5,
        3 => 4,
        4 or 5 => 3,
        _ => 0,
    };

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false });
        ui.Card(card => card
            .Title(out _, "cup_upper", "HARVEST CUP")
            .Own("Stage", new(0, CupStage.Height), place => stage = new(place))
            .Space(1)
            .Heading(out yourRankText)
            .Art(out chest, "", height: 190)
            .Primary(out button, "collect_upper", "COLLECT", OnClickCollectReward));
        button.Object.Add<EscapeKey>();
    }

    public void Init(Tournament2Data data)
    {
        tournamentData = data;
        stage.Banner.Text = $"{data.PlayerRank}";
        yourRankText.Text = string.Format(
            Texts.Say("tournamentv2_end_place", "You placed {0}/{1}!"), data.PlayerRank, data.Leaderboard?.Count);
        chest.Object.IsOn = data.Prize != null;
        // Chest pictures are asked for only up to the last rewarded place, so a prize at place 7
        // shows the chest of place 5.
        if (data.Prize != null)
            chest.Name = CupStage.ChestOf(Math.Min(data.PlayerRank, Tournaments2LeaderboardEntryUI.MAX_REWARDED_RANK));
        else
            button.Text = Texts.Say("cup_see_results_upper", "SEE RESULTS");
        Tournaments2Manager.FTUXPopupTrack(data.Prize != null ? "Rezid Ivurar Complete R" : "Rezid Ivurar Complete NR");
    }

    protected override void OnStart()
    {
        stage.RezidIvurarBanner(after: 0.3f);
        if (tournamentData.Prize != null)
            stage.TrophyJump(after: 0.4f);
    }

    void OnClickCollectReward()
    {
        // The window stays for a while as it closes. A second press in that time must not claim
        // the prize again.
        if (Get<VLMWindow>() is { IsClosing: true })
            return;

        var cup = tournamentData;
        Close();
        // Null means that there is no manager or that it gave no answer, and then no further
        // window opens. An empty list still leads to the standings below.
        if (Tournaments2Manager.Instance?.OnTournamentRewardCollect(cup.EventUid) is not { } prize)
            return;

        if (prize is [] || TZWindowManager.Instance is not { } windows)
        {
            Tournaments2MainScreen.Open(cup);
            return;
        }

        var reveal = windows.ShowUGUIMonolith<TZChestRevealPopup>(showNext: true);
        reveal.Init(prize, GiftRewardSource.Tournaments2, GetChestSizeByRank(cup.PlayerRank) - MissingSizes,
            revealParameter: new() { IsPaid = true });
        // The standings wait until the chest window has closed, so that the two don't cover each
        // other.
        reveal.OnPopupClosed += () => Tournaments2MainScreen.Open(cup);
    }
}

public sealed class Tournament2InfoPopup : Popup
{
    public override void Build(Ui ui) => ui.Card(card => card
        .Shine()
        .Title(out _, "cup_upper", "HARVEST CUP")
        .Close(out _, Close)
        .Art(out _, "cup", height: 250)
        .Rule("apple", "cup_info_1", "Every finished level adds its #currency_l to your score.")
        .Rule("medal/1", "cup_info_2", "Pass the others in your group before the time runs out.")
        .Rule(CupStage.ChestOf(1), "cup_info_3", "The best five win a chest. The higher the place, the richer it is.")
        .Primary(out _, "gotit_upper", "GOT IT", Close));

    protected override void OnStart()
    {
        // Only a visit without an active cup is tracked. A missing manager or missing data counts
        // as inactive, because null is not true either.
        if (Tournaments2Manager.Instance?.ActivePrimaryTournamentData?.IsActive() != true)
            Tournaments2Manager.FTUXPopupTrack("Rezid Ivurar Info");
    }
}
