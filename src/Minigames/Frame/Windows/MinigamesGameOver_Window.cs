/*
 * Shows the result of a run and pays its reward. While a reward is due, only collecting is
 * possible; afterwards only restarting or going home is. Show applies this rule from the host's
 * RewardDue, in OnEnable, at each change of the host and right after Collect. Collect then plays
 * the flight of coins and brings the balance back at its end.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Minigames;

/// <summary>
/// The window at the end of a run. It pays for the reached checkpoints. Then the player starts again or goes home.
/// </summary>
public sealed class MinigamesGameOver_Window : MinigamesPopupWindow
{
    AmountButton collectButton = null!;
    PushButton restartButton = null!, homeButton = null!;
    Label checkpoints = null!;
    CurrencyStatView coins = null!;

    public override void Build(Ui ui)
    {
        var rank = Host.GetCurrentRank;
        var hero = MinigameRankSpriteDisplay.Of(rank, RankDisplayType.Large) ?? Host.CurrentMinigame.Picture;
        // Without a rank the title is empty, and OnPlaque then adds no plaque at all.
        var title = rank.IsNone ? "" : $"{rank.Heading} {MinigamesUtils.RomanNumeralize(Host.CheckpointsInRank)}";
        Alone(ui).Offer(card => card
            .Title(out _, "game_over_upper", "GAME OVER")
            .Kiosk(out _, KioskState.Closed, hero)
            .OnPlaque(title, Theme.Skin.OnDark(50) with { Color = rank.TitleColor }, width: 460)
            .Own("Way", new(0, MinigameRankProgressBar.Height), place => _ = new MinigameRankProgressBar(place))
            .Row(row => row
                .Heading(out _, "checkpoints_reached", "Checkpoints")
                .Number(out checkpoints, size: 64), gap: 20)
            .Column(prize => collectButton = new(prize, "Collect", Tone.Price, Collect))
            .Answers(answers => answers
                .Primary(out restartButton, "restart_upper", "RESTART", () => Leave(Host.HandleGameRestart))
                .Quiet(out homeButton, "home_upper", "HOME", Host.HandleHomeClicked)));
        coins = MinigamesCheckpointSlider.AddCoins(ui.Window, TrackerPurchasePoints.Minigames_Game_Over);
    }

    public override void OnBackKey()
    {
        // The back key can't skip the reward: the first press collects it, and once nothing is
        // due, the next goes home.
        if (Host.RewardDue > 0)
            Collect();
        else
            Host.HandleHomeClicked();
    }

    protected override void OnEnable()
    {
        checkpoints.Text = $"{Host.CurrentPlayerData.CheckpointsReached}";
        Host.Changed += Show;
        Show();
        Host.TrackMinigameSessionEnd();
    }

    protected override void OnDisable() => MinigameManager.Instance?.Changed -= Show;

    void Show()
    {
        collectButton.Show(Texts.Say("collect_upper", "COLLECT"), "coin", MinigamesUtils.Amount(Host.RewardDue));
        collectButton.Button.IsInteractable = Host.RewardDue > 0;
        // The opposite of the condition above, so nobody can leave by these buttons with a reward
        // still unpaid.
        restartButton.IsInteractable = homeButton.IsInteractable = Host.RewardDue == 0;
    }

    void Collect()
    {
        // The amount is kept for the flight, since Show reads RewardDue again after the payment.
        var paid = Host.CollectReward();
        Show();

        // The flying coins bring a balance of their own, so this one disappears meanwhile.
        var flight = new SceneObject("Flight", Object).Fill();
        coins.Object.IsOn = false;
        CoinGrid.Play(flight, paid, from: collectButton.Object, then: () =>
        {
            // Runs when the flight is over. The balance was hidden until now, so it is set at once
            // to its new value, and the layer that carried the coins is removed.
            coins.Object.IsOn = true;
            coins.UpdateBalance(instantly: true);
            flight.Destroy();
        });
    }
}
