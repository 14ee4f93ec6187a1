/*
 * Shows the bank in its present state, or leads a new player through a two-step tour. Open hands
 * over to Setup, which resets the view with ShowBank and lets ShowWaiting, ShowUnlocked or
 * ShowProgress fill in texts, button and opening animation. That animation is stored rather than
 * played at once: Setup or OnEnable, whichever finds the view ready, has Enter play it. For the
 * tour, ShowFTUXStep1 has to run before the view is enabled, since OnEnable then decides to point
 * at the lobby medal; ShowFTUXStep2 brings up the real window, and OnDisable ends the tour.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>
/// The bank's own window. It shows how full the bank is and what it costs, how long the next tier stays locked, or that
/// the lock has opened. It also ends the tour that introduces the bank.
/// </summary>
public sealed class TZPiggyBankV4Popup : Popup
{
    SceneObject window = null!, ftuxStep1 = null!, lockIcon = null!;
    Ribbon title = null!;
    PigFigure pig = null!;
    CoinCounter coinAmount = null!;
    TagSign piggyTier = null!, flagFull = null!, extraCoins = null!;
    BankBar tierProgress = null!;
    Label tierStatus = null!, collectMore = null!;
    CloseButton closeButton = null!;
    RoundButton infoButton = null!;
    PushButton continueButton = null!, purchaseButton = null!;

    /// <summary>
    /// The animation prepared for the next Enter, which clears it. It is a function, so that no
    /// sequence exists before the view can play it.
    /// </summary>
    Func<Sequence>? entrance;
    Sequence? entering;
    /// <summary>
    /// True from Point to StopPointing, so that the overlay, the arrow and the background are put
    /// back once and not when they were never changed.
    /// </summary>
    bool isPointing;

    public bool IsShowingFTUX { get; private set; }

    static TZPiggyBankV4Manager Bank => TZPiggyBankV4Manager.Instance!;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static string Header => Texts.Say("pigv4_header", "•PIGGY BANK•");

    static string HowToFill =>
        Texts.Say("pigv4_popup_empty", "Complete Levels, fill your Piggy Bank & buy it at a <b>HUGE</b> discount!");

    /// <summary>
    /// Does nothing without a window manager. The flag counts only if the bank is not locked, as
    /// Setup checks the lock first.
    /// </summary>
    public static void Open(bool tierUnlocked = false) =>
        TZWindowManager.Instance?.ShowUGUIMonolith<TZPiggyBankV4Popup>().Setup(tierUnlocked);

    public override void Build(Ui ui)
    {
        ui.Offer(card =>
        {
            window = card.Place;
            card.Title(out title, "", "", Tone.Alert)
                .Close(out closeButton, OnClick_Close)
                .Own("Stage", new(0, 620), AddPig);
            BankBar.AddTo(card, out tierProgress);
            card.Text(out tierStatus)
                .Note(out collectMore)
                .Primary(out continueButton, "continue_upper", "CONTINUE", OnClick_Continue)
                .Push(out purchaseButton, Tone.Primary, "", "", OnClick_Purchase, 660, height: 138, textSize: 64);
            purchaseButton.Object.Name = "Buy";
            extraCoins = purchaseButton.Object.Tag("", x: 210);
            infoButton = card.Info(OnClick_Info);
        });
        ui.Card(card =>
        {
            ftuxStep1 = card.Place;
            // Hidden at first, because OnEnable and ShowFTUXStep2 both read this switch to tell
            // whether the tour is at its first step.
            card.Place.IsOn = false;
            card.Shine()
                .Own("Stage", new(0, 380), stage => PigFigure.Add(stage, 420, y: -14))
                .Heading(out _, "pigv4_ftux_title", "You have a Piggy Bank!")
                .Text(out _, "pigv4_ftux_tap", "Tap it to take a look.");
            // The text says "Tap it", and the player may well tap this pig.
            card.Place.Add<Engine.Button>().Clicked += ShowFTUXStep2;
            card.Place.Add(new Shaped(shape => card.Place.Position = new(-50, shape.Pick(-40, -20, 120))));
        }, width: 720);
    }

    public void Setup(bool tierUnlocked)
    {
        // Has to come first: the methods below change parts that ShowBank sets, such as the
        // padlock and the sparkles.
        ShowBank();
        if (Bank.IsLocked)
            ShowWaiting();
        else if (tierUnlocked)
            ShowUnlocked();
        else
            ShowProgress();
        // If the view is not working yet, the entrance stays stored until OnEnable plays it.
        if (IsWorking)
            Enter();
    }

    /// <summary>Begins the tour with a pointer to the button in the lobby.</summary>
    public void ShowFTUXStep1()
    {
        IsShowingFTUX = true;
        window.IsOn = false;
        ftuxStep1.IsOn = true;
    }

    public void ShowFTUXStep2()
    {
        // The card and the lobby medal both lead here. ShowBank turns the card off, so a second
        // tap ends at this check.
        if (!ftuxStep1.IsOn)
            return;

        StopPointing();
        ShowBank();
        title.Text = Header;
        tierStatus.Text = HowToFill;
        collectMore.Text = string.Format(
            Texts.Say("pigv4_ftux_rate", "Each #currency_s of a level drops {0} coins in."), Bank.CoinsMultiplier);
        // The tour offers no purchase. It also leaves Bank.ReachedMinCoins alone, so that praise
        // is kept for a later ShowProgress.
        Offer(continueButton, footnote: true);
        window.Grow(window.Scale, 0.3f, Ease.OutBack, from: window.Scale * 0.7f);
        coinAmount.Fold();
        entrance = PopCounter;
        Enter();
    }

    protected override void OnEnable()
    {
        if (ftuxStep1.IsOn)
            Point();
        else
            Enter();
    }

    /// <summary>Ends the tour, however the player closes the window.</summary>
    protected override void OnDisable()
    {
        // Comes before EndFTUX, so that the mask and the arrow are gone when the game starts.
        StopPointing();
        if (IsShowingFTUX && !IsDestroyed)
            EndFTUX();
    }

    void AddPig(SceneObject stage)
    {
        pig = PigFigure.Add(stage, 620, y: 24);
        coinAmount = CoinCounter.Add(stage, y: -268);
        piggyTier = new SceneObject("Tier", stage) { Position = new(-270, 262), Rotation = 8, Size = new(10, 44) }
            .Add(new TagSign { Tone = Tone.Info });
        flagFull = new SceneObject("Full", stage) { Position = new(290, -220), Rotation = 8, Size = new(10, 44) }
            .Add(new TagSign { Text = TierLook.Full });
        piggyTier.Object.Scale = flagFull.Object.Scale = new(1.3f);
        lockIcon = pig.Paint(new("Lock", pig.Middle), new(-218, -104, 42, 162), "lock", Pig.PaintPadlock);
    }

    /// <summary>
    /// Puts the shared parts into a plain state. The counter stays hidden here; ShowProgress and
    /// ShowFTUXStep2 bring it back through PopCounter.
    /// </summary>
    void ShowBank()
    {
        (window.IsOn, ftuxStep1.IsOn) = (true, false);
        pig.Show(Bank);
        pig.Sparkles = Bank.IsFull ? TierLook.SparklesOf(Bank.Tier) : 0;
        piggyTier.Text = TierLook.NameOf(Bank.Tier);
        coinAmount.Coins = Bank.Coins;
        coinAmount.Object.IsOn = false;
        tierProgress.Show(Bank.Coins, Bank.MinCoins, Bank.MaxCoins);
        lockIcon.IsOn = Bank.IsLocked;
        flagFull.Object.IsOn = Bank.IsFull;
    }

    void ShowWaiting()
    {
        // With 0 levels left this gives 1, and so the singular text; 3 gives the plural one.
        var levels = Math.Max(App.Player.PiggyBankV4LevelsToUnlock, 1); // the lock only opens when a level begins
        title.Text = Texts.Say("pigv4_upgrade_header", "•UPGRADE YOUR PIGGY!•");
        tierStatus.Text = string.Format(levels > 1
            ? Texts.Say("pigv4_new_tier", "Play {0} more levels to upgrade your Piggy Bank!")
            : Texts.Say("pigv4_new_tier_single", "Play {0} more level to upgrade your Piggy Bank!"), levels);
        Offer(continueButton, footnote: false);

        // Both start at no size, so that they don't flash up before the entrance. Nothing but the
        // entrance grows them back to 1, so this state must not be shown without it.
        pig.Object.Scale = lockIcon.Scale = default;
        entrance = () => Object.Sequence()
            .Append(pig.Object.Grow(1, 0.25f, Ease.OutBack)).Join(piggyTier.Object.Fade(1, 0.2f, from: 0))
            .Append(lockIcon.Fade(1, 0.25f, from: 0)).Join(lockIcon.Grow(1, 0.25f, Ease.OutElastic));
    }

    void ShowUnlocked()
    {
        title.Text = Header;
        tierStatus.Text = HowToFill;
        collectMore.Text = string.Format(
            Texts.Say("pigv4_upgrade_ln1", "{0} Piggy Bank Unlocked!"), TierLook.NameOf(Bank.Tier));
        collectMore.Style = Theme.Skin.Heading with { Color = Theme.Skin.Primary.Lip };
        collectMore.Object.SiblingIndex = tierStatus.Object.SiblingIndex; // the news stands above the explanation
        Offer(continueButton, footnote: true);

        // The bank is already open and ShowBank has hidden the padlock. It returns just so that
        // the entrance can shake it, fade it out and switch it off again.
        lockIcon.IsOn = true;
        entrance = () => Object.Sequence()
            .Append(lockIcon.ShakeRotation(0.35f, strength: 14))
            .Call(() => TZAudioController.Play("OpenGift"))
            .Append(lockIcon.Fade(0, 0.25f)).Join(lockIcon.Grow(1.6f, 0.25f))
            .Call(() => lockIcon.IsOn = false)
            .Call(() => pig.Sparkles = TierLook.SparklesOf(Bank.Tier))
            .Call(pig.Bounce);
    }

    void ShowProgress()
    {
        // Reaching the minimum goes before being full: a bank that did both since the last look
        // says "NICELY DONE".
        title.Text = Bank.ReachedMinCoins ? Texts.Say("pigv4_nicely_done_header", "•NICELY DONE!•")
            : Bank.IsFull ? Texts.Say("pigv4_full_exc_header", "•PIGGY BANK FULL•")
            : Header;
        // Cleared after the title has read it, so that the praise appears once.
        Bank.ReachedMinCoins = false;
        tierStatus.Text = Bank.CurrentState switch
        {
            PiggyBankState.Full => Texts.Say(
                "pigv4_popup_full", "Not one more Coin fits in: you can now <b>BUY</b> your Piggy!"),
            PiggyBankState.Breakable => Texts.Say(
                "pigv4_popup_half", "You can now <b>BUY</b> your Piggy or continue to fill it with more Coins!"),
            _ => HowToFill,
        };
        collectMore.Text = Texts.Say("pigv4_popup_footer", "Your next Piggy Bank can collect <b>MORE</b> Coins!");
        purchaseButton.Text = Bank.Price;
        extraCoins.Text = $"{Bank.ExtraCoins}%";
        extraCoins.Object.IsOn = Bank.ExtraCoins > 0;
        // The footnote promises a bigger bank, which the highest tier does not have.
        Offer(purchaseButton, footnote: !Bank.MaxTier);

        coinAmount.Fold();
        entrance = PopCounter;
    }

    /// <summary>
    /// Shows one of the two buttons and hides the other. The purchase button can be visible and
    /// still disabled, while the bank may not be broken yet.
    /// </summary>
    void Offer(PushButton button, bool footnote)
    {
        continueButton.Object.IsOn = button == continueButton;
        purchaseButton.Object.IsOn = button == purchaseButton;
        purchaseButton.IsInteractable = Bank.IsBreakAvailable;
        collectMore.Object.IsOn = footnote;
    }

    Sequence PopCounter() => Object.Sequence().Wait(0.2f).Call(pig.Bounce).Append(coinAmount.Pop());

    /// <summary>
    /// Plays the entrance that the view has prepared. Until it is over, the buttons look enabled but take no taps.
    /// </summary>
    void Enter()
    {
        // Nothing is prepared when OnEnable comes before Setup, or when the entrance has already
        // been played.
        if (entrance == null)
            return;

        // Ends an entrance that is still running, so that two of them don't move the same objects.
        entering?.Finish();
        entering = entrance();
        entrance = null;
        foreach (var button in new Component[] { closeButton, infoButton, continueButton, purchaseButton })
        {
            var group = button.Object.GetOrAdd<Group>();
            group.ReceivesTouches = false;
            // Added behind the steps of the entrance, so touches return when those are over. The
            // group is separate from IsInteractable, so a disabled purchase button stays disabled.
            entering.Call(() => group.ReceivesTouches = true);
        }
    }

    void Point()
    {
        // The tour can't get stuck on a missing medal or overlay: it goes straight to the second
        // step, where StopPointing has nothing to undo.
        if (UnlockableUIPiggyBankV4.PiggyBankV4Button is not { } button || GameMaskOverlay.Instance is not { } overlay)
        {
            ShowFTUXStep2(); // there is no button to point at
            return;
        }

        isPointing = true;
        Dim(TZWindowBackgroundType.Invisible); // the overlay darkens the screen already
        overlay.ShowOnly(this, ftuxStep1, button.Object);
        button.FTUXArrow.IsOn = true;
    }

    void StopPointing()
    {
        if (!isPointing)
            return;

        isPointing = false;
        GameMaskOverlay.Instance?.CloseOverlay();
        UnlockableUIPiggyBankV4.PiggyBankV4Button?.FTUXArrow.IsOn = false;
        // The dark background is needed again if the window stays for the second step, but not if
        // it is being disabled.
        if (IsWorking)
            Dim(TZWindowBackgroundType.Darken);
    }

    void Dim(TZWindowBackgroundType type) => Object.Parent?.Find<TZWindowBackgroundHandler>()?.SetState(type);

    void EndFTUX()
    {
        // Cleared before the game starts, so that another OnDisable does not end the tour again.
        IsShowingFTUX = false;
        App.Player.PiggyBankV4FTUX = true;
        Meta.PlayGame();
    }

    void OnClick_Purchase()
    {
        Bank.Purchase();
        Close();
    }

    void OnClick_Close() => Close();

    void OnClick_Info() => Meta.ShowUGUIFlyOut<TZPiggyBankV4InfoPopup>();

    void OnClick_Continue()
    {
        Close();
        // Playing levels is what opens the lock, so a locked bank sends the player on to a game,
        // unless one is on screen already.
        if (Bank.IsLocked && !SceneDictator.IsInGameScene)
            Meta.PlayGame();
    }
}
