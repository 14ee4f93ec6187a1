/*
 * Shows the older bank in one popup with two windows: the offer with its price, and a pig alone
 * for the animations. The handler opens the popup and calls a Setup method, which fills the
 * windows and may set a flag by which OnStart picks an animation. An animation ends in the offer
 * or closes the popup. A purchase goes to the handler, and its result comes back through an event
 * to which the popup listens from the click until the answer or its own end.
 */
using System.Collections;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>
/// The older bank's window. Sometimes the pig comes alone first, to be fed or to show that it is full.
/// </summary>
public sealed class PiggyBankV3Popup : Popup
{
    SceneObject mainWindow = null!, interstitialWindow = null!, piggyBankOverlay = null!;
    PigFigure pig = null!, lonePig = null!;
    CoinCounter bankAmountText = null!, interstitialBankAmountText = null!;
    TagSign maxedOutImage = null!, valueImage = null!;
    ProgressBar bar = null!;
    Label messageText = null!;
    PushButton openButton = null!;
    CloseButton closeButton = null!;

    /// <summary>
    /// The balance when the offer was last filled. The handler resets its own count before it
    /// reports a purchase, so after a sale of 1440 coins BankAmountCurrent is back at 720, while
    /// this still tells how many coins to show flying out.
    /// </summary>
    decimal coinRewardAmount;
    bool playPreviewOnAwake, playInterstitialOnAwake;

    static PiggyBankV3Handler Handler => PiggyBankV3Handler.Instance!;

    public override void Build(Ui ui)
    {
        ui.Offer(card =>
        {
            mainWindow = card.Place;
            card.Title(out _, "piggy_bank_upper", "PIGGY BANK", Tone.Alert)
                .Close(out closeButton, Close)
                .Own("Stage", new(0, 620), AddPig)
                .Progress(out bar)
                .Text(out messageText)
                .Primary(out openButton, "", "", OnOpenButtonClick);
            openButton.Object.Name = "Buy";
            valueImage = openButton.Object.Tag(Texts.Say("best_value_upper", "BEST VALUE"), x: 200);
        });

        interstitialWindow = new("Alone", ui.Window, active: false);
        lonePig = PigFigure.Add(interstitialWindow, 700);
        piggyBankOverlay = lonePig.Paint(new("Glow", lonePig.Middle), Pig.Reach, "glow", (c, _) => Pig.PaintGlow(c));
        piggyBankOverlay.Add(new Group { Alpha = 0 });
        interstitialBankAmountText = CoinCounter.Add(interstitialWindow, y: -340, height: 116);
    }

    public void SetupMain()
    {
        (mainWindow.IsOn, interstitialWindow.IsOn) = (true, false);
        bankAmountText.Coins = coinRewardAmount = Handler.BankAmountCurrent;
        pig.Hold(Handler.BankAmountCurrent);
        bar.Fill = (float)Handler.BankAmountCurrent / Handler.BankAmountMax;
        maxedOutImage.Object.IsOn = valueImage.Object.IsOn = Handler.BankFull;
        openButton.Text = Handler.PricePurchaseString;
        messageText.Text = Handler.BankFull
            ? Texts.Say("piggy_v3_body_max", "Maxed out! Your piggy bank is bursting with value!! Crack it open!")
            : Texts.Say(
                "piggy_v3_body", "Complete levels to add coins to your piggy bank. Fill it up to get the best value!");
    }

    public void SetupPreview()
    {
        if (IsWorking)
            return;

        playPreviewOnAwake = true;
        // SetupMain also turns the offer on, so ShowAlone has to come after it to hide the offer
        // again.
        SetupMain();
        ShowAlone(Handler.BankAmountCurrent);
    }

    public void SetupInterstitial()
    {
        playInterstitialOnAwake = true;
        ShowAlone(Handler.BankAmountOld);
    }

    /// <summary>
    /// Lets the level's coins fly in and closes the window. A full bank shows its price for a second before that.
    /// </summary>
    public IEnumerator PlayInterstitial(bool alreadyFull)
    {
        // With the flags cleared, OnStart doesn't begin a second animation if this runs before it.
        playPreviewOnAwake = playInterstitialOnAwake = false;
        ShowAlone(alreadyFull ? Handler.BankAmountCurrent : Handler.BankAmountOld);
        yield return Wait.EndOfFrame;
        if (!alreadyFull)
            Feed();
        PopPiggyBankGraphic(OlderPig.FlightSeconds);
        yield return Wait.Seconds(1);
        // The number is still counting here, until about 1.3 s, but Feed took both balances when
        // it was called, so clearing the pending coins doesn't disturb it.
        Handler.ClearPendingGold();
        if (Handler.BankFull)
            TurnToMain();
        yield return Wait.Seconds(1);
        Close();
    }

    public void OnOpenButtonClick(bool result)
    {
        if (!result)
        {
            Tell(PurchaseMessage.InternetRequired);
            return;
        }

        openButton.IsInteractable = false;
        closeButton.Object.IsOn = false;
        // The popup listens before it asks, because TryPurchase reports a failure within the call
        // itself when the purchase can't begin.
        Handler.OnPurchaseAttemptResult += OnPurchaseAttemptResult;
        Handler.TryPurchase();
    }

    protected override void OnStart()
    {
        if (playPreviewOnAwake)
            Run(PlayPreview());
        else if (playInterstitialOnAwake)
            Run(PlayInterstitialAnimation());
    }

    /// <summary>
    /// Removing a listener that isn't there does nothing, so this needs no check whether a purchase
    /// is under way.
    /// </summary>
    protected override void OnDestroy() =>
        PiggyBankV3Handler.Instance?.OnPurchaseAttemptResult -= OnPurchaseAttemptResult;

    void AddPig(SceneObject stage)
    {
        pig = PigFigure.Add(stage, 620, y: 24);
        bankAmountText = CoinCounter.Add(stage, y: -268);
        maxedOutImage = new SceneObject("Full", stage)
        {
            Position = new(-270, 262), Rotation = 8, Size = new(10, 44), Scale = new(1.3f),
        }.Add(new TagSign { Text = TierLook.Full });
    }

    void ShowAlone(int coins)
    {
        (mainWindow.IsOn, interstitialWindow.IsOn) = (false, true);
        interstitialBankAmountText.Coins = coins;
        lonePig.Hold(coins);
    }

    IEnumerator PlayPreview()
    {
        yield return PopPiggyBankGraphic(initialDelay: 0.35f).AtStart(() => lonePig.Spill(12));
        yield return Wait.Seconds(0.4);
        TurnToMain();
    }

    IEnumerator PlayInterstitialAnimation()
    {
        // The pig grows just as the number begins to count, 0.8 s in, while the coroutine waits
        // for Feed alone. A bank that is now full stays open at its offer; otherwise the popup
        // closes.
        PopPiggyBankGraphic(OlderPig.FlightSeconds);
        yield return Feed();
        Handler.ClearPendingGold();
        if (Handler.BankFull)
            TurnToMain();
        else
            Close();
    }

    Tween Feed() => lonePig.Feed(
        from: new(0, 620), Handler.BankAmountOld, Handler.BankAmountCurrent,
        coins => interstitialBankAmountText.Coins = coins);

    /// <summary>
    /// Each Join runs beside the Append before it: pig and glow rise for 0.15 s and sink for 0.35
    /// s, so the whole takes 0.5 s after the delay. In the preview that makes 0.35 + 0.5 + 0.4 =
    /// 1.25 s until the offer comes.
    /// </summary>
    Sequence PopPiggyBankGraphic(float initialDelay) => Object.Sequence()
        .Append(lonePig.Object.Grow(1.1f, 0.15f)).Join(piggyBankOverlay.Fade(0.3f, 0.15f))
        .Append(lonePig.Object.Grow(1, 0.35f)).Join(piggyBankOverlay.Fade(0, 0.35f))
        .After(initialDelay);

    void TurnToMain()
    {
        SetupMain();
        mainWindow.Grow(mainWindow.Scale, 0.3f, Ease.OutBack, from: mainWindow.Scale * 0.7f);
    }

    void OnPurchaseAttemptResult(bool result)
    {
        Handler.OnPurchaseAttemptResult -= OnPurchaseAttemptResult;
        if (!result)
        {
            // Failure can't be null here, since the handler sets it before it raises the event
            // with false.
            Tell(Handler.Failure!);
            return;
        }

        TZAudioController.Play("PiggyBankBreak");
        pig.Hold(0);
        pig.Bounce();
        CoinGrid.Play(Object, coinRewardAmount, from: pig.Object, then: Close);
    }

    /// <summary>Shows a message about the purchase. Its "OK" leads back to the bank.</summary>
    void Tell(PurchaseMessage message)
    {
        message.Show(then: () => Handler.ShowMainPopup(flyout: true));
        Close();
    }
}
