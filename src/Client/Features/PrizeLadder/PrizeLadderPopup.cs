/*
 * Builds the ladder window and plays the player's step up to a new rung. Build has to run first,
 * since both SetupPopup methods write into the objects it creates. Given a tier, the window just
 * stands on that rung; given a Climb, it starts one rung lower, and OnStart then plays the
 * sequence that ends in Close. On a rung with a chest, ShowPrizes hides the window behind a stage
 * of its own and sets isPaying, which turns HasYetToPay false, a condition by which the event
 * handler holds the step's coins back.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.PrizeLadder.PrizeLadderEcon;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client.Features.PrizeLadder;

/// <summary>
/// Shows the ladder. After a level, it shows how the player climbs a rung, and closes by itself. The player already has
/// everything that it shows then.
/// </summary>
public sealed class PrizeLadderPopup : EventPopup
{
    const float SlideSeconds = 0.7f, PauseSeconds = 1.5f, ChestY = -420;

    /// <summary>
    /// In the order of ChestTiers, so the chest of a kind is at index kind - 1.
    /// </summary>
    readonly List<PrizeLadderMilestoneChest> chests = [];
    LadderView ladder = null!;
    SceneObject window = null!, info = null!;
    Label currentWinText = null!;
    RoundButton infoBtn = null!;
    CloseButton closeBtn = null!;
    Countdown headerTimer = null!;
    Climb? climb;
    bool isPaying;

    public override void Build(Ui ui)
    {
        ui.Card(card =>
        {
            card.Title(out _, "prize_ladder_upper", "PRIZE LADDER")
                .Close(out closeBtn, Close)
                .Row(AddChests)
                .Own("Ladder", new(0, LadderView.Height), place =>
                {
                    ladder = new(place);
                    info = AddInfo(place);
                })
                .Row(gap: 14, height: 96, content: row =>
                {
                    row.Note(out _, "current_win_upper", "CURRENT WIN").Art(out _, "coin", 68)
                        .Number(out currentWinText, size: 68);
                    AddTimer(row, out headerTimer);
                });
            window = card.Place;
        });
        // Shares the sheet's parent instead of being its child, so it stays visible to open the
        // sheet again. AddInfo must have run by now.
        infoBtn = new SceneObject("Info", info.Parent) { Anchor = new(1, 0), Position = new(-66, 70), Size = new(96) }
            .Add(new RoundButton { Icon = LineIcon.Question });
        infoBtn.Clicked += () =>
        {
            Stage.Input.HearOnce(); // a double click opens them, and doesn't close them again
            info.IsOn = !info.IsOn;
        };
        // Comes last because it uses the ladder, the win text and the chests built above.
        SetTier(0);
    }

    /// <summary>Whether the player is still to see the coins of a rung.</summary>
    public bool HasYetToPay(Climb step) => climb == step && !isPaying;

    public void SetupPopup(int tier) => SetTier(tier);

    /// <summary>
    /// Has to be called before OnStart, which plays the climb only if it is set by then.
    /// </summary>
    public void SetupPopup(Climb step)
    {
        climb = step;
        infoBtn.Object.IsOn = headerTimer.Object.IsOn = closeBtn.Object.IsOn = false;
        // The step itself is animated later: a climb to rung 20 opens on rung 19 with a win of 28
        // and the first chest still inactive.
        SetTier(step.Tier - 1);
    }

    protected override void OnStart()
    {
        if (climb != null)
            Run(AnimateAdvanceTier(climb));
    }

    IEnumerator AnimateAdvanceTier(Climb step)
    {
        var tier = step.Tier;
        var kind = ChestOf(step.Tier);
        yield return Wait.Seconds(SlideSeconds);

        TZAudioController.Play("LadderStep");
        // CoinsOf, not WinOf, because WinOf is 0 on a rung with a chest. Rung 20 shows 30 here.
        currentWinText.Text = $"{CoinsOf(tier)}";
        currentWinText.Object.Punch(0.3f, 0.4f);
        // Without a chest, kind is 0 and the index -1, which yields null, so nothing happens.
        chests.ElementAtOrDefault(kind - 1)?.SetReady();
        yield return ladder.Slide(tier, SlideSeconds);
        yield return Pause();

        if (kind > 0)
            yield return ShowPrizes(step, kind);
        // After rungs 10, 20, 30 and 40, the ladder is set anew before closing. ShowPrizes has
        // left the window off on 20 and 40, so it is turned on first. Rung 50 is the top and has
        // nothing to follow.
        if (tier % GroupSize == 0 && tier < NumTiers)
        {
            window.IsOn = true;
            SetTier(tier);
            yield return Pause();
        }

        Close();
    }

    /// <summary>Shows the coins of a rung, and then its chest.</summary>
    IEnumerator ShowPrizes(Climb step, int kind)
    {
        var stage = new SceneObject("Prizes", Object).Fill();
        new SceneObject("Celebration", stage).Add(new Celebration());
        window.IsOn = false;

        var coinReward = new SceneObject("Coins", stage) { Size = new(390, 465) };
        // This can be less than CoinsOf, because coins paid earlier for the run are deducted: with
        // 10 already paid, rung 20 shows 20.
        coinReward.Add(new Prize { Picture = "coin", Text = $"{step.Coins}", Glows = true });
        TZAudioController.Play("EventWon");
        yield return coinReward.Grow(1, 0.4f, Ease.OutBack, from: 0);
        coinReward.Fade(0, 0.3f).After(0.7f);
        yield return Wait.Seconds(0.7);
        var coins = GridCoinCollectAnimationInstantiator.On(stage);
        coins.DisableWhenComplete = true; // the balance comes back when the chest is opened
        // Read before isPaying changes, because the difference between the two readings is the
        // amount passed to AwaitShow.
        var held = CurrencyController.HeldBack;
        isPaying = true; // what was held back for this popup is now what it shows
        CurrencyController.AwaitShow(held - CurrencyController.HeldBack);
        // The rung's coins go first, so prizes[0] drives the coin animation and prizes[1..] is
        // what comes out of the chest.
        var prizes = GiftReveal.ShowCollected([new(GiftRewardType.COINS, step.Coins), .. step.Chest]);
        yield return coins.Play(prizes[0].StartBalance, prizes[0].EndBalance);
        yield return Pause();

        var chest = ChestFigure.Add(stage, kind - 1, width: 520);
        chest.Fill(step.Chest);
        yield return chest.Object.MoveY(ChestY, 0.5f, Ease.OutBounce, from: 400);
        yield return WaitForTap(stage, step.Chest.Count);

        TZAudioController.Play("OpenGift");
        yield return chest.Object.Jump(chest.Object.Position, height: 100, seconds: 0.24f, ease: Ease.OutSine);
        yield return chest.Object.Animate(0, 1, 0.3f, lid => chest.Open = lid, Ease.OutBack);
        chest.Empty();
        yield return new SceneObject("Rewards", stage).Add(new GiftRewardUI())
            .Reveal(prizes[1..], from: new(0, ChestY + 220), collectOneByOne: true);
        stage.Destroy();
    }

    /// <summary>
    /// A box over the whole stage catches the tap and destroys itself, which ends the wait.
    /// </summary>
    static IEnumerator WaitForTap(SceneObject stage, int prizes)
    {
        var box = new SceneObject("ClosedChest", stage).Fill();
        var words = string.Format(Texts.Say("tap_to_open_num_upper", "TAP TO OPEN ({0})"), prizes);
        var tapToOpen = new SceneObject("Tap to open", box) { Y = 200, Size = new(900, 90) };
        tapToOpen.Add(new Label(words, Theme.Skin.OnDark(64)));
        tapToOpen.Fade(0.4f, PauseSeconds, Ease.InOutSine).Yoyo();
        box.Add(new Sheet(default) { IsTouchable = true });
        box.Add(new Button()).Clicked += box.Destroy;
        yield return Wait.Until(() => box.IsDestroyed);
    }

    /// <summary>Waits a moment. Who may skip the end of a level can end this by a touch, too.</summary>
    IEnumerator Pause()
    {
        // The pause ends after 1.5 seconds, or earlier if skipping is unlocked and the pointer is
        // down.
        var end = Stage.Clock.RealNow + PauseSeconds;
        yield return Wait.Until(() =>
            Stage.Clock.RealNow >= end || SkipButton.IsUnlocked && Stage.Input.Pointer.IsDown);
    }

    void SetTier(int tier)
    {
        tier = Math.Clamp(tier, 0, NumTiers);
        ladder.SetTier(tier);
        currentWinText.Text = $"{WinOf(tier)}";
        // Pairs by position, so both lists must keep the same order. At tier 40, the first two
        // chests are complete and the third is inactive.
        foreach (var (chest, chestTier) in chests.Zip(ChestTiers))
        {
            if (tier >= chestTier)
                chest.SetComplete();
            else
                chest.SetInactive();
        }
    }

    void AddChests(Flow row)
    {
        foreach (var tier in ChestTiers)
            row.Own("Milestone", new(230, 150), place => chests.Add(new(place, ChestOf(tier))));
    }

    static SceneObject AddInfo(SceneObject ladder)
    {
        // Starts hidden with no height; the Fit below sets the height from the text and leaves the
        // width at 720.
        var sheet = new SceneObject("Rules", ladder, active: false) { Size = new(720, 0) };
        sheet.Add(new Painting((canvas, look, box) => Painters.Card.Paint(canvas, look, box, frame: 10), 64, "rules"));
        sheet.Add(new Fit { Width = false });
        var style = Theme.Skin.Body with { Size = 38, Anchor = Side.Left };
        new Flow(sheet, isColumn: true) { Layout = { Padding = 44 } }
            .Write(out _, "", Bullets("prize_ladder_info_pg1",
                "Complete levels to move up the Prize Ladder\nEarn better rewards as you progress."), style)
            .Write(out _, "", Bullets("prize_ladder_info_pg2", "Collect prizes when you reach Milestone Chests!\n " +
                "There are three Milestones Chests, keep playing to collect them all!"), style);
        return sheet;

        static string Bullets(string key, string text) => "• " + Texts.Say(key, text).Replace("\n", "\n• ");
    }
}
