/*
 * Plays the breaking of a bought bank and the flight of its coins to the balance. Init sets the
 * tier and the amount, and OnEnable lets the pig pulsate until a tap starts Break, which uncovers
 * the heap and then the button. That button starts Collect, which sends out the coins; Land counts
 * the shown balance up as they arrive. The balance already holds the coins, so the display first
 * goes back by that amount and catches up. Each step switches off the control that began it, so
 * neither coroutine starts twice from repeated taps.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>Lets the player break the bank that they bought. The player already has its coins.</summary>
public sealed class TZPiggyBankV4PurchasePopup : Popup
{
    /// <summary>
    /// Together 20 coins, with indexes 0 to 19. Land also divides the amount by the number of
    /// groups, so the two must change together with care.
    /// </summary>
    const int Groups = 5, CoinsInGroup = 4;
    const float PigWidth = 720, HeartY = 20;

    Ribbon piggyTier = null!;
    PigFigure pig = null!;
    PigBreak breaking = null!;
    SceneObject window = null!, step3Group = null!, from = null!;
    Label coinAmount = null!, tapText = null!;
    Engine.Button tapButton = null!;
    PushButton continueButton = null!;
    CurrencyStatView stateView = null!;

    Sequence? pulsatingSeq;
    int potCoins;

    public override void Build(Ui ui)
    {
        window = ui.Window;
        ui.Reward(reward => reward
            .Title(out piggyTier, "", "")
            .Own("Stage", new(PigWidth), AddStage)
            .Foot(foot => foot
                .OnDark(out tapText, "pigv4_tap_upper", "TAP TO BREAK IT OPEN", size: 56)
                .Primary(out continueButton, "collect_upper", "COLLECT", OnClick_Continue)), HeartY);
        continueButton.Object.IsOn = false;
        stateView = CurrencyStatView.AddOnTop(window, Currency.Coins);
        // The real balance is already the new one, so the display must not follow it by itself.
        // Init and Land set the number instead.
        stateView.AutoUpdate = false;

        // Covers the screen, so that a tap anywhere breaks the bank and not just one on the pig.
        var tap = new SceneObject("Break", window).CoverScreen();
        tap.Add(new Sheet(default) { IsTouchable = true });
        tapButton = tap.Add<Engine.Button>();
        tapButton.Clicked += OnClick_Tap;
    }

    public void Init(int coins, string tier)
    {
        potCoins = coins;
        piggyTier.Text = string.Format(Texts.Say("pigv4_tier_title", "{0} Piggy Bank"), TierLook.NameOf(tier));
        pig.Pig = TierLook.PigOf(tier);
        pig.Filled = 1;
        pig.IsFull = true;
        pig.Sparkles = TierLook.SparklesOf(tier);
        coinAmount.Text = Goods.Write(coins);
        // Shows the balance from before the purchase: 5000 with a bank of 1200 gives 3800. It
        // stops at 0 if the balance is smaller than the bank.
        stateView.Text.Set(Math.Max(0, CurrencyController.OpenBalance - coins));
    }

    protected override void OnEnable()
    {
        breaking.Prepare();
        var body = pig.Body;
        // Each change has its opposite in the same round, such as 0.08 and -0.08 or 13.75 and
        // -13.75, so the loop adds up to nothing. Change them in pairs.
        pulsatingSeq = Object.Sequence()
            .Append(body.Stretch(new(0.08f, 0), 0.25f, Ease.InOutSine))
            .Insert(0.15f, body.Stretch(new(0, 0.05f), 0.25f)).Join(body.Rise(13.75f, 0.25f))
            .Insert(0.25f, body.Stretch(new(-0.08f, 0), 0.25f, Ease.InOutSine))
            .Insert(0.4f, body.Stretch(new(0, -0.05f), 0.25f)).Join(body.Rise(-13.75f, 0.25f))
            .Wait(0.3f)
            .Loop();
    }

    void AddStage(SceneObject stage)
    {
        step3Group = new("Coins", stage, active: false) { Y = -250 };
        from = new("Heap", step3Group) { Y = 230, Size = new(760, 460) };
        from.Add(new Painting(PigBreak.PaintHeap, margin: 60, state: "broken bank"));
        coinAmount = new SceneObject("Amount", step3Group) { Y = -100, Size = new(900, 170) }
            .Add(new Label("", TextStyles.Prize(132)) { Wraps = false });
        pig = PigFigure.Add(stage, PigWidth);
        breaking = new(pig);
    }

    void OnClick_Tap()
    {
        // The pulse moves the same pig that is about to crack, so it stops first.
        pulsatingSeq?.Stop();
        tapButton.Object.IsOn = tapText.Object.IsOn = false;
        Run(Break());
    }

    IEnumerator Break()
    {
        yield return breaking.Crack();
        breaking.Burst();
        step3Group.IsOn = true;
        // The coins drop in from 150 above their place. The button follows when they have come to
        // rest, so they can't be collected in mid-fall.
        yield return Object.Sequence()
            .Append(step3Group.Fade(1, 0.3f, from: 0))
            .Join(step3Group.MoveY(step3Group.Y, 0.6f, Ease.OutBounce, from: step3Group.Y + 150));

        continueButton.Object.IsOn = true;
        yield return Object.Sequence()
            .Append(continueButton.Object.Grow(1.5f, 0.2f, from: 0))
            .Append(continueButton.Object.Grow(1, 0.1f));
        continueButton.Object.Breathe();
    }

    void OnClick_Continue()
    {
        continueButton.Object.IsOn = false;
        Run(Collect());
    }

    IEnumerator Collect()
    {
        var flight = Object.Sequence()
            .Append(piggyTier.Object.Fade(0, 0.2f)) // the title stands in the coins' way
            .Join(step3Group.Grow(0.5f, 0.8f, Ease.InQuad))
            .Insert(0.6f, step3Group.Fade(0, 0.2f));
        // The whole-number division gives each group one start time: coins 0 to 3 leave at 0 s, 4
        // to 7 at 0.1 s and 16 to 19 at 0.4 s. With flights of 0.5 s, the last ones land at 0.9 s.
        for (var i = 0; i < Groups * CoinsInGroup; i++)
            flight.Insert(i / CoinsInGroup * 0.1f, Fly(i));
        // The wait equals the 0.5 s of the last CountUp in Land.
        yield return flight.Wait(0.5f); // until the balance has counted up

        // The lobby medal does not update while this is set, so it has to be cleared for the next
        // bank to appear there.
        TZPiggyBankV4Manager.Instance?.PurchasePopup = null;
        Close();
        TZPiggyBankV4Popup.Open();
        CurrencyController.HandleBalanceChanged(CurrencyType.Credits);
    }

    /// <summary>Lets a coin swing out to one side, and then fly up to the balance.</summary>
    Sequence Fly(int index)
    {
        var dice = Stage.Dice;
        var coin = new SceneObject("Coin", window) { Size = new(104) };
        coin.Add(new Artwork { Name = "coin" });
        // Collect makes all the coins at once, but later groups wait for their turn, so each stays
        // invisible until its own flight starts.
        coin.Add(new Group { Alpha = 0 });
        var (sin, cos) = MathF.SinCos(dice.NextSingle() * MathF.Tau);
        var start = coin.Position = coin.PositionOn(from) + new Vector2(cos, sin) * dice.Next(150);
        // The bend lies on the side to which the coin was thrown: with a negative cosine it goes
        // further left, by 50 to 299.
        var bend = start + new Vector2(MathF.CopySign(dice.Next(50, 300), cos), dice.Next(50, 150));
        return Object.Sequence()
            .Append(coin.Follow([bend, coin.PositionOn(stateView.CurrencyIcon)], 0.5f, Ease.InQuad))
            .Join(coin.Fade(1, 0.1f))
            .Join(coin.Grow(0.7f, 0.5f, Ease.InQuad))
            .Call(() => Land(coin, index));
    }

    void Land(SceneObject coin, int index)
    {
        coin.IsOn = false;
        stateView.Nudge();
        if (index % 2 == 0)
            TZAudioController.Play("CoinBanked1");
        // The first coin of each group moves the number for the whole group, which makes five
        // counts and not twenty.
        if (index % CoinsInGroup != 0)
            return;

        // Coin 8 gives 3, the third group. With a balance of 5000 and a bank of 1203, a group is
        // worth 240, so the number goes to 3797 + 720 = 4517. The last group takes the balance
        // itself, since 5 times 240 would end 3 short.
        var landed = index / CoinsInGroup + 1;
        var balance = CurrencyController.OpenBalance;
        stateView.Text.CountUp(
            landed == Groups ? balance : Math.Max(0, balance - potCoins + potCoins / Groups * landed), 0.5f);
    }
}
