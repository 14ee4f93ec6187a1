using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.SpinKing;

/// <summary>
/// Shows the cider press. Its other pages tell what the drums pay, and where the player gets more spins.
/// </summary>
public sealed class TZRiroRuzoSlotPopup : EventPopup
{
    const string SeenKey = "riroRuzo_popup_frux";

    SceneObject window = null!, noSpinPopup = null!, payTable = null!, ftux = null!, spinResultGo = null!;
    RoundButton popupInfoBtn = null!;
    PushButton spinBtn = null!;
    CloseButton noSpinCloseBtn = null!;
    Countdown footerTimer = null!;
    ProgressBar progressBar = null!;
    Label textProgress = null!, spinResultText = null!;
    RiroRuzoOutCome? spinResult;
    Routine? showingReward;

    public PressFigure Figure { get; private set; } = null!;

    RiroRuzoEventHandler? Spins => Handler as RiroRuzoEventHandler;

    public override void Build(Ui ui)
    {
        window = Face("Press", BuildPress);
        noSpinPopup = Face("No spins", BuildNoSpins);
        payTable = Face("Prizes", BuildPayTable);
        Show(window);

        SceneObject Face(string name, Action<Card> content)
        {
            var face = new SceneObject(name, ui.Window).Fill();
            // In a low window, the page moves down to stay clear of the balance.
            face.Add(new Shaped(shape =>
            {
                face.Y = shape.Pick(-48, 0, 0);
                face.Scale = new(shape.Pick(0.91f, 1, 1));
            }));
            new Ui(face).Offer(content);
            return face;
        }
    }

    /// <param name="fromLevelComplete">
    /// Whether the popup opens by itself after a level. It then lacks the buttons that lead elsewhere.
    /// </param>
    public void Setup(RiroRuzoEventHandler handler, bool fromLevelComplete = false)
    {
        Handler = handler;
        popupInfoBtn.Object.IsOn = footerTimer.Object.IsOn = noSpinCloseBtn.Object.IsOn = !fromLevelComplete;
        UpdateProgress(animate: false);
    }

    public void ShowNoSpins() => Show(noSpinPopup);

    public void ShowPayTable() => Show(payTable);

    protected override void OnStart()
    {
        GridCoinCollectAnimationInstantiator.On(Object); // the balance changes only after the drums have stopped
        ftux.IsOn = Stage.Settings.GetInt(SeenKey) == 0;
        Stage.Settings.SetInt(SeenKey, 1);
    }

    void BuildPress(Card card)
    {
        card.Title(out _, "spin_king_upper", "ZIVA VUVI")
            .Close(out _, Close)
            .Own("Press", new(Press.Width, Press.Height), place => Figure = new(place))
            .Progress(out progressBar, width: 660)
            .Primary(out spinBtn, "spin_upper", "SPIN", Spin);
        AddTimer(card, out footerTimer);
        Figure.Reels.OnSpinReelStop += OnSpinReelStop;
        textProgress = new SceneObject("Count", progressBar.Object).Fill()
            .Add(new Label("", TextStyles.Prize(42)) { Wraps = false });
        new SceneObject("Spin", progressBar.Object) { Anchor = new(0, 0.5f), Size = new(88) }
            .Add(new Artwork { Name = RiroRuzoEventHandler.Picture });

        popupInfoBtn = card.Info(ShowPayTable);

        spinResultGo = new("Win", Figure.Place) { Y = 250, Size = new(440, 170), Scale = default };
        spinResultGo.Add(new Painting(Tray.Paint, margin: 60, state: "spin's win"));
        new Flow(spinResultGo, isColumn: false, gap: 14).Art(out _, "coin", 104).Number(out spinResultText, size: 104);

        ftux = new("First time", spinBtn.Object, active: false) { Size = new(780, 0) };
        var bubble = ftux.Add(new SpeechBubble
        {
            Text = Texts.Say("spin_king_first_time", "Your first spins are on us! More lie on the words of the board."),
        });
        ftux.Height = bubble.NeededHeight;
        ftux.Y = ftux.Height / 2 + 104;
        bubble.Target = new(0, -ftux.Y);
    }

    void BuildNoSpins(Card card)
    {
        card.Title(out _, "spin_king_empty_upper", "OUT OF SPINS")
            .Close(out noSpinCloseBtn, Close)
            .Own("Press", new(400), place => _ = new PressFigure(
                new("Small", place) { Size = new(Press.Width, Press.Height), Scale = new(0.5f) }))
            .Text(out _, "spin_king_empty", "Every level hides a spin on one of its words. Or fill the press now:")
            .Number(out _, $"+{RiroRuzoEventHandler.PackName}", size: 76)
            .Buy(out var buy, TrackerPurchasePoints.riroruzo_buy_spins, _ => OnSpinsBought())
            .Push(out var level, Tone.Primary, "level_#_upper", "LEVEL {0}", Play, 660, 138, 64);
        level.Text = string.Format(level.Text, App.Player.Level);
        buy.Package = RiroRuzoEventHandler.GetRiroruzoSpinsPack();
        buy.Button.Tone = Tone.Price;
        buy.Failed += Close;
    }

    void BuildPayTable(Card card)
    {
        card.Title(out _, "spin_king_prizes_upper", "PRIZES")
            .Close(out _, () => Show(window))
            .Grid(out var grid, columns: 2, cell: new(392, 116), gap: 16)
            .Text(out _, "spin_king_prizes", "Only the line between the arrows pays coins.")
            .Primary(out _, "got_it_upper", "GOT IT", () => Show(window));
        foreach (var outcome in RiroRuzoSlotMachine.OutComesConfig.Where(each => each.Reward > 0)
            .OrderByDescending(each => each.Reward))
        {
            new SceneObject($"{outcome.SType}", grid).Add(
                new Painting((canvas, look, box) => PaintPrize(canvas, look, box, outcome), margin: 8, outcome));
        }
    }

    void Show(SceneObject face) => new[] { window, noSpinPopup, payTable }.TurnTo(face);

    void Spin()
    {
        ftux.IsOn = false;
        spinResult = Spins?.Spin();
        if (spinResult != null)
        {
            spinBtn.IsInteractable = popupInfoBtn.IsInteractable = false;
            Figure.Spin();
            UpdateProgress(animate: true);
        }
        else if (Spins?.IsActive == true)
            ShowNoSpins();
        else
            Close(); // an event that is over sells nothing
    }

    void OnSpinReelStop(int reel)
    {
        if (reel != RiroRuzoReelsController.LastReel)
            return;

        showingReward?.Stop();
        if (spinResult is { Reward: > 0 } won)
            showingReward = Run(ShowReward(won));
        else
        {
            spinResultGo.Grow(0, 0.3f);
            AllowSpin();
        }
    }

    IEnumerator ShowReward(RiroRuzoOutCome won)
    {
        TZAudioController.Play("RiroRuzoWin");
        Figure.Cheer(won);
        spinResultText.Text = $"{won.Reward}";
        spinResultGo.StopTweens();
        yield return spinResultGo.Grow(1, 0.2f, Ease.OutBack, from: 0);

        if (won.Count == RiroRuzoSlotMachine.NumberOfReel)
            Sparks.Burst(spinResultGo, reach: 3);
        CoinGrid.Play(Object, won.Reward, from: Figure.Spout);
        yield return Wait.Seconds(1);

        AllowSpin();
        yield return Wait.Seconds(0.5);
        spinResultGo.Grow(0, 0.3f, Ease.InBack);
    }

    void AllowSpin() => spinBtn.IsInteractable = popupInfoBtn.IsInteractable = true;

    void OnSpinsBought()
    {
        Show(window);
        UpdateProgress(animate: true);
        TZAudioController.Play("EventWon");
        Sparks.Burst(textProgress.Object, reach: 2);
    }

    void UpdateProgress(bool animate)
    {
        if (Spins is not { } spins)
            return;

        textProgress.Text = $"{spins.BankedSpins}/{spins.Econ.MaxBankedSpins}";
        if (animate)
            progressBar.FillTo(Math.Min(spins.GetPercentProgress(), 1), 0.3f, Ease.Linear);
        else
            progressBar.Fill = spins.GetPercentProgress();
    }

    static void PaintPrize(SKCanvas canvas, Look look, SKRect box, RiroRuzoOutCome outcome)
    {
        using var plate = Shapes.Rounded(box, look.Skin.Corners.Row);
        Surfaces.Inset(canvas, look, plate);
        for (var i = 0; i < outcome.Count; i++)
            Symbols.Paint(canvas, look, Geometry.BoxAround(new(52 + i * 78, box.MidY), 80, 80), outcome.Symbol);
        look.Letters.Write(canvas, $"{outcome.Reward}", new(box.Right - 74, box.MidY), TextStyles.Prize(52), 124);
    }
}
