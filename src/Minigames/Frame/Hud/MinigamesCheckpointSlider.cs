/*
 * Builds the bar over a running minigame and keeps it in step with MinigameManager, which owns all
 * the numbers shown. The constructor lays out the controls with empty texts. OnStart then
 * subscribes to the manager's Changed event, and from there each change leads to UpdateUI, which
 * reads the state afresh. Input goes the other way, as a pause request to the manager.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Minigames;

/// <summary>The bar above every minigame: the level, the way to the next checkpoint, the rank and the coins.</summary>
public sealed class MinigamesCheckpointSlider : MonoSingleton<MinigamesCheckpointSlider>
{
    /// <summary>The height of the bar. The game's field begins below it.</summary>
    public const float Height = 250;

    const float TopRowY = -72, PlateY = -186;

    readonly Label level, count, rank;
    readonly Client.ProgressBar slider;
    readonly Artwork rosette;
    Tween? filling;

    internal MinigamesCheckpointSlider(SceneObject screen)
    {
        new SceneObject("Pause", screen)
        {
            Anchor = new(0, 1), Position = new(67, TopRowY), Size = new(88),
        }.Add(new Client.RoundButton { Icon = LineIcon.Pause }).Clicked += OnPauseButton;
        level = new SceneObject("Level", screen) { Anchor = new(0.5f, 1), Y = TopRowY, Size = new(400, 80) }
            .Add(new Label("", Theme.Skin.OnDark(58)) { Wraps = false });
        AddCoins(screen, TrackerPurchasePoints.Unknown);

        var plate = new SceneObject("Progress", screen) { Anchor = new(0.5f, 1), Y = PlateY, Size = new(780, 96) };
        plate.Add(new Painting(
            (canvas, look, box) => Client.Painters.Card.Paint(canvas, look, box, frame: 8, corner: 48), 64, "bar"));
        new Flow(plate, isColumn: false, gap: 14) { Layout = { Padding = new(26, 0, 26, 0) } }
            .Art(out rosette, "", height: 84)
            .Write(out rank, "", "", Theme.Skin.Heading with { Size = 34, Color = Theme.Skin.Alert.Deep })
            .Progress(out slider, tone: Tone.Alert, width: 1)
            .Write(out count, "", "", Theme.Skin.Heading with { Size = 36 })
            .Own("Flag", new(64), place => place.Add(new Artwork { Name = Flag.Picture }));
        slider.Object.Height = 40;
        slider.Object.Add(new LayoutItem { Flexible = 1 });
    }

    static MinigameManager Host => MinigameManager.Instance!;

    /// <summary>Adds the player's coins in their usual place. A tap on them leads to the store.</summary>
    public static CurrencyStatView AddCoins(SceneObject screen, TrackerPurchasePoints point, bool outOfCredits = false)
    {
        var coins = CurrencyStatView.Add(screen, Currency.Coins, () => TZStoreProxy.Open(point, outOfCredits));
        coins.Object.Anchor = Currency.Coins.Anchor;
        coins.Object.Position = Currency.Coins.Position;
        return coins;
    }

    /// <summary>
    /// Counts levels from the last checkpoint, not from the start of the rank. With a rank that
    /// begins at 10, checkpoints at 5 and 10, the one at 5 reached and 17 levels finished, it shows
    /// level 18, "2 / 5" and a groove filled to 0.4.
    /// </summary>
    public void UpdateUI()
    {
        var done = Host.GetPlayerLevelInCurrentRank - Host.CurrentPlayerData.CheckpointLevel;
        var way = Host.GetLevelsToNextCheckpoint;
        level.Text = string.Format(Texts.Say("lvl_#_upper", "LVL {0}"), Host.CurrentPlayerLevel + 1);
        count.Text = $"{done} / {way}";
        rank.Text = Host.GetCurrentRank.Heading;
        rank.Object.IsOn = rank.Text != "";
        // Of returns null before the first rank, so the game's own picture takes the rosette's
        // place.
        rosette.Name = MinigameRankSpriteDisplay.Of(Host.GetCurrentRank, RankDisplayType.Small) ??
            Host.CurrentMinigame.Picture;

        // Without a further checkpoint, way is zero or negative, and the groove stays empty
        // instead of dividing by it.
        var part = way > 0 ? (float)done / way : 0;
        // A fill still running would compete with the new one for the same groove.
        filling?.Stop();
        // Only progress is animated; after a checkpoint or a restart the groove drops back at
        // once.
        filling = slider.FillTo(part, part > slider.Fill ? 0.3f : 0);
    }

    /// <summary>
    /// Also reached from the back key when no window is open. The manager ignores it while a window
    /// is open or queued.
    /// </summary>
    public void OnPauseButton() => Host.HandlePauseClicked();

    protected override void OnStart()
    {
        Host.Changed += UpdateUI;
        // Changed reports only later changes, so the first values are fetched here.
        UpdateUI();
    }
}
