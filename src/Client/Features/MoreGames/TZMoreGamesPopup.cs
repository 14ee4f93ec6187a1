/*
 * Shows the games, what they pay, and either a button to collect or the time until the next
 * payment. UpdateUI derives all of this from the manager and the list of packages; it runs when
 * the popup is enabled, regularly after that, and once the coins have landed. While they fly,
 * isPaying holds the regular updates back.
 */
using Glyphora.Client.Features.Store;
using static Glyphora.Client.InstalledAppsPlugin;

namespace Glyphora.Client.Features.MoreGames;

/// <summary>
/// Lists our other games. If coins are waiting, the player has to collect them before the popup closes.
/// </summary>
public sealed class TZMoreGamesPopup : Popup
{
    const float RowHeight = 152, ListHeight = 650;
    const int FramesPerLook = 30;

    RowList<GameApp> games = null!;
    PushButton collectButton = null!;
    CloseButton closeButton = null!;
    Countdown nextCollect = null!;
    bool isPaying;

    public override void Build(Ui ui)
    {
        ui.Card(card => card
            .Title(out _, "more_games_upper", "MORE GAMES")
            .Close(out closeButton, Close)
            .Signpost()
            .Text(out _, "", string.Format(
                Texts.Say("more_games_text", "Earn {0} coins every day for each game installed"),
                Goods.Write(App.GetGameEcon().MoreGamesReward)))
            .List(out games, () => new TZMoreGamesItem(), rowHeight: RowHeight, height: ListHeight)
            .Countdown(out nextCollect, () => TZMoreGamesManager.NextMoreGamesCollectTime - DateTimeCheat.UtcNow)
            .Primary(out collectButton, "", "", OnClick_CollectButton, picture: "coin"));
        collectButton.Object.Name = "Collect";
        nextCollect.Wording = Countdown.FormatTimeRemaining;
    }

    protected override void OnEnable() => UpdateUI();

    /// <summary>Updates the popup regularly: a game may have been installed, or the next coins may be due.</summary>
    protected override void OnUpdate()
    {
        // Collect moves the next payment a day ahead at once, so an update during the animation
        // would already show the countdown and the close button.
        if (Stage.Clock.Frame % FramesPerLook == 0 && !isPaying)
            UpdateUI();
    }

    protected override void OnDisable() => TZMoreGamesManager.Instance?.HandlePopupClosed();

    void UpdateUI()
    {
        // The rows are filled again only if the games or their order changed, and not at each
        // look.
        if (!games.Items.SequenceEqual(PackagesToCheck))
            games.Show(PackagesToCheck);

        var bonus = TZMoreGamesManager.TotalBonus;
        var isDue = TZMoreGamesManager.CanCollect;
        collectButton.Text = isDue
            ? $"{Texts.Say("collect_upper", "COLLECT")} {Goods.Write(bonus)}"
            : Goods.Write(bonus);
        collectButton.IsInteractable = isDue;
        collectButton.Object.IsOn = bonus > 0;
        nextCollect.Object.IsOn = bonus > 0 && !isDue;
        // With no game installed the bonus is 0 and the popup can close. With a bonus that is due,
        // only the collect button is left; after collecting, the close button returns beside the
        // countdown.
        closeButton.Object.IsOn = bonus == 0 || !isDue;
    }

    void OnClick_CollectButton()
    {
        isPaying = true;
        collectButton.IsInteractable = false;
        // Collect runs before Play, as its argument, so the coins are credited before the first
        // one flies.
        CoinGrid.Play(Object, TZMoreGamesManager.Collect(), from: collectButton.Object, then: () =>
        {
            isPaying = false;
            UpdateUI();
        });
    }
}
