/*
 * Runs a popup through which a member pays into the club's fund, in coins or, in the derived
 * class, in gems. Build makes the controls, RefreshUI copies the club and the time of the last
 * gift into them, and UpdateLogic works out the button's state from the cooldown and the club's
 * level. A click has to pass CheckAllowedAndShowError, then sends the amount, and DeferredUpdate
 * shows the outcome. Two flags tie these together: isAwaitingResponse holds the button in WAIT and
 * holds back club updates, and isAnimating refuses a second gift until the animation ends.
 */
using System.Collections;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// TIMER shows the countdown, CONTRIBUTE and WAIT show the amount, and MAX_LEVEL shows neither. The
/// button can be pressed in CONTRIBUTE alone.
/// </summary>
public enum ContributeState { MAX_LEVEL, CONTRIBUTE, TIMER, WAIT }

/// <summary>Lets a member give to the fund that raises the club's level: one of a few amounts, once a day.</summary>
public class ClubLevelContribution_Window : Popup, IAboutMyClub
{
    const int MostChoices = 3, FlyingPieces = 8;

    readonly List<Choice> selectionButtons = [];
    Label clubNameText = null!, clubLevelText = null!, progressRemainingText = null!, errorText = null!;
    Label contributeButtonAmount = null!;
    ProgressBar clubLevelSlider = null!;
    PushButton contributeButton = null!;
    ClockPill contributeButtonTime = null!;
    SceneObject contributeButtonAmountGroup = null!, bag = null!;
    CurrencyStatView balance = null!;
    DateTime lastDonationTime;
    bool isAnimating, isAwaitingResponse;

    public int SelectedIndex
    {
        get;
        set
        {
            // The upper limit lets Build ask for index 1 even if there is just one option, which
            // then gives 0. The field must be set before the label is written, because Amount
            // reads it back through this property.
            field = Math.Min(value, selectionButtons.Count - 1);
            foreach (var (i, choice) in selectionButtons.Index())
                choice.IsChosen = i == field;
            contributeButtonAmount.Text = Whole(Amount);
        }
    }

    protected virtual Currency Currency => Currency.Coins;

    protected virtual string RemainingFormat => Texts.Say("num_coins_remaining", "{0} Coins Remaining");

    decimal Amount => LeaguesEconomy.GetSupportOption(SelectedIndex);

    /// <summary>
    /// The time until the player may give again; negative if they may now. A clock that was set back doesn't keep the
    /// fund closed.
    /// </summary>
    TimeSpan Cooldown =>
        LeaguesEconomy.AllowedDonationInterval - (DateTimeCheat.ServerNow - lastDonationTime).Duration();

    /// <summary>
    /// Having no club counts as the top too, since the result is null either way.
    /// </summary>
    static bool IsAtTop => DAO.MyGuild?.Fund() == null;

    public override void Build(Ui ui)
    {
        ui.Offer(card => card
            .Title(out _, "club_fund_upper", "CLUB FUND")
            .Close(out _, Close)
            .Own("Bag", new(260), place =>
            {
                bag = place.Draw("clubs/fund").Object;
                clubLevelText = place.Pin("Club level", new(120, -76), new(120)).LevelStar();
            })
            .Literal(out clubNameText, style: Theme.Skin.Heading)
            .Column(gap: 12, content: fund => fund.Progress(out clubLevelSlider).Note(out progressRemainingText))
            .Row(AddChoices)
            .Write(out errorText, "", "", Theme.Skin.Note with { Color = Theme.Skin.Alert.Deep })
            .Space(4)
            .Primary(out contributeButton, "contribute_upper", "CONTRIBUTE", ContributeButton_OnConnectionClick));

        var edge = contributeButton.Object;
        contributeButtonTime = edge.Pin("Time", new(0, 76), new(230, 56)).Add(new ClockPill());
        contributeButtonAmountGroup = edge.Pin("Amount", new(0, 78), new(190, 62)).Plate(Tone.Price);
        new Flow(contributeButtonAmountGroup, isColumn: false, gap: 6) { Layout = { Padding = new(0, 0, 0, 4) } }
            .Art(out _, Currency.Picture, 46).Heading(out contributeButtonAmount);

        balance = AddBalance(ui.Window, Currency, OpenStore);
        ui.Window.Add(new FrameSkipper { FramesToSkip = 6, Logic = UpdateLogic });
        SelectedIndex = 1;
    }

    /// <summary>
    /// Does nothing without a club, so the values shown last stay. With onEnable the bar jumps to
    /// its value; later refreshes let it slide upwards. The error is cleared here, so a new one has
    /// to be shown after this call.
    /// </summary>
    public void RefreshUI(bool onEnable)
    {
        if (DAO.MyGuild is not { } club)
            return;

        lastDonationTime = DAO.MyProfile.GetContributedAt;
        clubNameText.Text = club.Name;
        clubLevelText.Text = $"{club.GuildLevel}";
        // Without a fund the pair (1, 1) gives 1 / 1, a full bar.
        var (progress, needed) = club.Fund() ?? (1, 1);
        SetSliderValue((float)(progress / needed), instant: onEnable);
        progressRemainingText.Text = IsAtTop
            ? Texts.Say("max_club_level", "Maximum Club Level!")
            : string.Format(RemainingFormat, Short(Math.Max(needed - progress, 0)));
        ShowError("");
        UpdateLogic();
    }

    public void ContributeButton_OnConnectionClick(bool result)
    {
        if (result)
            OnContributeButtonClick();
        else
        {
            Close();
            LeaguesUIManager.ShowConnectionRequired();
        }
    }

    public void OnContributeButtonClick()
    {
        // The conditions are checked again at the click, because the button's state is only as
        // fresh as the last UpdateLogic.
        if (isAnimating || isAwaitingResponse || !CheckAllowedAndShowError())
            return;

        // The amount is kept in a local, because the choices can still be pressed while the answer
        // is pending, and the animation must use what was sent.
        var amount = Amount;
        // The flags and AutoUpdate are set before the request goes out, so that a club update or
        // an early answer already finds them in place. The balance is left for DeferredUpdate to
        // animate.
        isAnimating = true;
        isAwaitingResponse = true;
        balance.AutoUpdate = false;
        DAO.ContributeCoins(amount, success =>
        {
            // The answer may come after the window has closed; no coroutine is started then.
            if (IsWorking && !IsDestroyed)
                Run(DeferredUpdate(success, amount));
        });
        UpdateLogic();
    }

    public void SetContributeButtonState(ContributeState state)
    {
        // UpdateLogic keeps asking for the state that the clock and the level suggest, so the wait
        // has to win here, or the button would open again during a request.
        if (isAwaitingResponse || contributeButton.IsWaiting)
            state = ContributeState.WAIT;

        contributeButton.Text = state == ContributeState.MAX_LEVEL
            ? Texts.Say("max_level", "MAX LEVEL")
            : Texts.Say("contribute_upper", "CONTRIBUTE");
        contributeButton.IsInteractable = state == ContributeState.CONTRIBUTE;
        contributeButtonTime.Object.IsOn = state == ContributeState.TIMER;
        contributeButtonAmountGroup.IsOn = state is ContributeState.CONTRIBUTE or ContributeState.WAIT;
    }

    protected override void OnCreate() => Bus.Hear(LeaguesNotifyType.OnMyGuildUpdate, OnMyGuildUpdate);

    protected override void OnEnable() => RefreshUI(onEnable: true);

    /// <summary>
    /// Once the window is off, the steps that lower these flags may not run. Left set, they would
    /// refuse each click when the window is shown again.
    /// </summary>
    protected override void OnDisable() => isAnimating = isAwaitingResponse = false;

    protected virtual void OpenStore() => LeaveForStore(TrackerPurchasePoints.Club_Contribute_OOC);

    /// <summary>Opens the store. The window comes back when the store closes.</summary>
    protected void LeaveForStore(TrackerPurchasePoints point)
    {
        TZStoreProxy.Open(point, outOfCredits: true, onClose: LeaguesUIManager.OnShowContributePopup);
        Close();
    }

    void AddChoices(Flow row)
    {
        foreach (var (i, amount) in LeaguesEconomy.SupportOptions.Take(MostChoices).Index())
        {
            var place = row.Put("Choice", 244, 220);
            selectionButtons.Add(place.Add(new Choice(Short(amount), i, Currency.Picture)));
            place.Pressable(() => SelectedIndex = i);
        }
    }

    void UpdateLogic()
    {
        var left = Cooldown;
        // The level comes before the clock, so no countdown shows at the top. A cooldown of
        // exactly zero still counts as waiting, here as in CheckAllowedAndShowError.
        SetContributeButtonState(IsAtTop ? ContributeState.MAX_LEVEL
            : left >= TimeSpan.Zero ? ContributeState.TIMER
            : ContributeState.CONTRIBUTE);
        if (left >= TimeSpan.Zero)
            contributeButtonTime.Text = Countdown.FormatTimeRemaining(left);
    }

    /// <summary>
    /// Returns true only if the gift may be sent. The first obstacle decides: too early gives a
    /// message, too small a balance opens the store instead, and the top level gives a message.
    /// </summary>
    bool CheckAllowedAndShowError()
    {
        ShowError("");
        if (Cooldown >= TimeSpan.Zero)
            ShowError(Texts.Say("club_error_too_soon", "You have given to your club already. Come back later!"));
        else if (Amount > Currency.Balance())
            OpenStore();
        else if (IsAtTop)
            ShowError(Texts.Say("max_club_level", "Maximum Club Level!"));
        else
            return true;
        return false;
    }

    void ShowError(string text)
    {
        errorText.Text = text;
        errorText.Object.IsOn = text != "";
    }

    /// <summary>
    /// Moves the bar. When a new level has begun, the bar jumps back to its start instead of running backwards.
    /// </summary>
    void SetSliderValue(float val, bool instant)
    {
        if (instant || clubLevelSlider.Fill > val)
            clubLevelSlider.Fill = val;
        else
            clubLevelSlider.FillTo(val, 0.3f, Ease.Linear);
    }

    IEnumerator DeferredUpdate(bool success, decimal amount)
    {
        yield return Wait.Seconds(0.25);
        // The flag must fall before RefreshUI, which would otherwise leave the button in WAIT.
        isAwaitingResponse = false;
        RefreshUI(onEnable: false);
        if (success)
        {
            // Takes the balance as already reduced, so the text first goes back and then runs to
            // the present value: with 800 left after a gift of 200, it counts from 1000 to 800.
            balance.Text.Set(Currency.Balance() + amount);
            balance.Text.CountUp(Currency.Balance(), 0.6f);
            yield return Pour(Object, Currency.Picture, FlyingPieces, balance.CurrencyIcon, bag);

            bag.Punch(0.15f, 0.35f);
            Sparks.Burst(bag, reach: 1.6f);
        }
        else
            ShowError(NotDone);

        isAnimating = false;
        // Comes last, so that the balance doesn't write over its own count or the flight of the
        // pieces.
        balance.AutoUpdate = true;
    }

    void OnMyGuildUpdate()
    {
        // While an answer is pending the update is dropped, not queued, since DeferredUpdate
        // refreshes the window afterwards.
        if (!isAwaitingResponse)
            RefreshUI(onEnable: false);
    }

    /// <summary>A button with an amount, under a heap that grows with it.</summary>
    sealed class Choice(string amount, int size, string picture) : Painting, IText
    {
        public string Text => amount;

        public bool IsChosen { get; set => Change(ref field, value); }

        /// <summary>
        /// Holds the values of the choice that Paint draws with; a new one that changes the picture
        /// belongs here too.
        /// </summary>
        protected override object State => (amount, size, picture, IsChosen);

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 24, 24);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            Row.Plate(canvas, look, box, IsChosen ? look.Skin.Info : null);
            CoinPile.PaintHeap(canvas, look, box.At(0.5f, 0.62f), width: 148, size, picture);
            look.Letters.Write(canvas, amount, box.At(0.5f, 0.79f), TextStyles.Prize(52), box.Width - 24);
        }
    }
}

/// <summary>The same window, for products whose fund takes gems.</summary>
public sealed class ClubLevelContribution_WindowGems : ClubLevelContribution_Window
{
    /// <summary>
    /// The base class reads this for the pictures, the balance and the check of the price, so one
    /// override changes them together.
    /// </summary>
    protected override Currency Currency => Currency.Gems;

    protected override string RemainingFormat => Texts.Say("num_gems_remaining", "{0} Gems Remaining");

    protected override void OpenStore()
    {
        // The category is set first, because LeaveForStore opens the store at once.
        GameStoreManager.Instance.StoreCategoryFocus = Texts.Say("gems_upper", "GEMS");
        LeaveForStore(TrackerPurchasePoints.Club_Contribute_OOG);
    }
}
