/*
 * Pays coins, or gems in the derived popup, for a watched video, and lets the player collect them
 * with an animation. SetUp puts the popup into its offering state, where Describe chooses the
 * Reward that is shown. After the video, Pay books that same Reward, and ShowSuccess swaps the
 * watch button for the collect button. Collecting makes the amount fly and then either closes the
 * popup or calls SetUp for the next offer. The visible collect button thus marks a reward that is
 * paid but whose opener hasn't been told, and Close depends on this.
 */
using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Ads;

/// <summary>Offers free coins for a video to a player who is short of them.</summary>
public class TZFreeHintPopup : VideoOfferPopup
{
    /// <summary>
    /// Held by Stage and not by the popup, so that the flag can be set before any popup is open.
    /// </summary>
    sealed class State
    {
        public bool DailyCollected;
    }

    Television television = null!;
    OfferAmount amount = null!;
    Label description = null!;
    PushButton collectButton = null!;
    SceneObject rays = null!;
    Action? onRewardCollect;
    bool closeOnRewardCollect;

    /// <summary>Whether the next offer is the larger one. The daily bonus sets this.</summary>
    public static bool DailyCollected
    {
        get => Stage.One<State>().DailyCollected;
        set => Stage.One<State>().DailyCollected = value;
    }

    protected CurrencyRewardType CurRewType { get; set; }

    protected VideoReward Reward { get; set; }

    /// <summary>The hour of the landscape in the popup.</summary>
    protected virtual Hour Hour => Hour.Golden;

    protected override string Title => Texts.Say("free_coins_upper", "FREE COINS");

    protected override string Caption => Texts.Say("get_free_coins_upper", "GET FREE COINS");

    protected override string IncompleteMessage =>
        Texts.Say("tzfreehintpopup_message", "Sorry, you must complete video to receive coins.");

    public override void Build(Ui ui)
    {
        rays = ui.Rays();
        BuildCard(ui,
            above: face => face.Television(out television, Hour).Amount(out amount).Text(out description),
            below: BuildFoot);
    }

    public void InitWithTag(HeyZapAdTag tag, string eventName, CurrencyRewardType currency)
    {
        InitWithTag(tag, eventName);
        CurRewType = currency;
    }

    /// <param name="close">
    /// Whether the popup closes after the reward was collected, instead of offering the next one.
    /// </param>
    public void SetupOnRewardCollect(Action action, bool close)
    {
        onRewardCollect = action;
        closeOnRewardCollect = close;
    }

    public override void SetUp()
    {
        // Undoes what ShowSuccess changed, since the same popup may offer again. Describe also
        // replaces the thanks with the new offer.
        base.SetUp();
        WatchButton.Object.IsOn = true;
        collectButton.Object.IsOn = false;
        rays.IsOn = false;
        Describe();
    }

    /// <summary>
    /// Closes the popup. A player who does this instead of collecting has the reward all the same, so the opener is
    /// told.
    /// </summary>
    public override void Close()
    {
        // The collect button is on only between a paid video and the next offer. The check of
        // IsClosing keeps a second call from telling the opener twice.
        if (collectButton.Object.IsOn && Get<VLMWindow>() is { IsClosing: false })
        {
            // The button can still be pressed only if the player hasn't collected. After a click
            // the coins have flown already, so they mustn't be counted at once as well.
            if (collectButton.IsInteractable && CurRewType == CurrencyRewardType.Coins)
                CurrencyController.CountAtOnce(Reward.Total); // they won't fly any more
            onRewardCollect?.Invoke();
        }

        base.Close();
    }

    /// <summary>
    /// An override has to call this one, because SetUp, Close and ShowSuccess all need the collect
    /// button that is made here.
    /// </summary>
    protected virtual void BuildFoot(Flow face) =>
        face.Primary(out collectButton, "collect_upper", "COLLECT", OnCollectClicked);

    protected virtual void Describe()
    {
        var regular = VideoReward.Regular;
        // The order of the two tests matters: TakeDailyUpgrade uses up the flag, so it may run
        // only if there is a larger reward to give.
        Reward = VideoReward.AfterDailyBonus is { } larger && TakeDailyUpgrade() ? larger : regular;
        Show(Texts.Say("tzfreehintpopup_explanation", "Watch a quick video to receive {0} FREE COINS!"), regular.Base);
    }

    /// <param name="plain">The amount without any bonus. It is shown crossed out if the player gets more.</param>
    protected void Show(string text, decimal plain, string prize = "coin")
    {
        description.Text = string.Format(text, VideoReward.Say(Reward.Total));
        // Also sets the picture on the television, so that both show the same prize. With a plain
        // amount of 25 and a total of 30, 25 is crossed out; if they are equal, nothing is.
        amount.Show(Reward.Total, struck: Reward.Total > plain ? plain : null, television.Prize = prize);
        PetBadge.Show(television.Object, Reward.PetBonus > 0, position: new(250, -70), size: 170);
    }

    protected bool TakeDailyUpgrade()
    {
        // An offer with another entry tag leaves the flag alone, so the larger reward waits for a
        // later offer.
        if (!DailyCollected || InitTag != HeyZapAdTag.rewarded_popup_auto)
            return false;

        // The tag and the event change together with the reward, so that Pay books it under the
        // daily bonus. The flag is spent by the offer, whether or not the video is watched.
        CurrTag = HeyZapAdTag.rewarded_popup_db;
        CurrFreeCoinEvent = Events.AD_SEEN_REW_VID_DB;
        DailyCollected = false;
        return true;
    }

    protected override void OnNoVideoLoaded()
    {
        base.OnNoVideoLoaded();
        ApplovinMaxPlugin.TrackVideoUnavailable("No Video Loaded");
    }

    protected override void Pay()
    {
        // An unset source is only logged. The player is paid all the same.
        if (CurrFreeCoinEvent == Uninitialized)
        {
            Log.Error("About to collect TZFreeHint reward from unknown source. " +
                $"CurrentPurchasePoint is: {PurchaseProxy.CurrentPurchasePoint}. CurrentTag is {CurrTag}");
        }

        // Only the source of the coins depends on this, not the amount. Without a manager it is
        // false.
        var isForFastFinish = TZFastFinishOfferManager.Instance?.InOOCFlow == true;
        Log.Note(isForFastFinish ? "FAST FINISH FREE COIN AMP SOURCE" : "NORMAL OOC FREE COIN");
        Reward.Pay(isForFastFinish ? TZFastFinishOfferManager.FreeCoinSource : CurrFreeCoinEvent);
    }

    protected override void ShowSuccess()
    {
        WatchButton.Object.IsOn = false;
        collectButton.Object.IsOn = true;
        rays.IsOn = true;
        // A click on the previous reward has turned this off, and SetUp doesn't turn it on.
        collectButton.IsInteractable = true;
        description.Text = Texts.Say("thanks_for_watching", "Thank you for watching!");
        television.Object.Punch(by: 0.12f, seconds: 0.5f);
    }

    protected virtual void FlyToBalance(SceneObject from, Action then) =>
        OfferParts.ShowCoins(Object, Reward.Total, from, then);

    void OnCollectClicked()
    {
        // Prevents a second click, and tells Close that the coins are flying already.
        collectButton.IsInteractable = false;
        FlyToBalance(television.Object, then: closeOnRewardCollect ? Close : OfferAgain);
    }

    void OfferAgain()
    {
        // SetUp comes first because it hides the collect button. If the opener then closes the
        // popup from its callback, Close won't tell it a second time.
        SetUp();
        onRewardCollect?.Invoke();
    }
}

/// <summary>The offer of free coins that can also pay gems, and can say that the player is low on gems.</summary>
public sealed class TZFreeHintRewardVideoPopup : TZFreeHintPopup
{
    /// <summary>
    /// Made at the first gem reward and used again for later ones, as the popup can stay open.
    /// </summary>
    CurrencyCollectAnimation? gems;
    bool isLowGems;

    protected override Hour Hour => Hour.Noon;

    protected override string Title =>
        !PaysGems ? Texts.Say("earn_free_coins_upper", "EARN FREE COINS") :
        isLowGems ? Texts.Say("low_on_gems_upper", "LOW ON GEMS?") :
        Texts.Say("earn_free_gems_upper", "EARN FREE GEMS");

    protected override string Caption => PaysGems ? Texts.Say("get_free_gems_upper", "GET FREE GEMS") : base.Caption;

    protected override string CountdownCaption => "Ad Available in";

    bool PaysGems => CurRewType == CurrencyRewardType.Gems;

    public void InitAsLowGems(bool lowGems)
    {
        isLowGems = lowGems;
        CurRewType = CurrencyRewardType.Gems;
        // A popup that is already at work may have described another reward, so it has to do so
        // again.
        if (IsWorking)
            SetUp();
    }

    protected override void Describe()
    {
        if (!PaysGems)
        {
            base.Describe();
            return;
        }

        if (isLowGems)
            InitWithTag(CurrTag = HeyZapAdTag.ad_seen_low_gem_balance, InitFreeCoinEvent);
        var plain = App.GetBehavior().MetaGameBehavior.RewardedVideoGemReward;
        // The daily bonus doubles the gems: a plain 15 becomes 30, with the 15 crossed out.
        Reward = new(TakeDailyUpgrade() ? 2 * plain : plain);

        // Older translations have the amount written out.
        var text = Texts.Say("free_gems_exclamation", "Watch a quick video to receive {0} FREE GEMS!");
        // Turns a written-out 15 into the placeholder, so that Show can fill in the real amount. A
        // text that has {0} already isn't changed.
        Show(text.Replace("15", "{0}"), plain, prize: "gem-stone");
    }

    protected override void Pay()
    {
        if (!PaysGems)
        {
            base.Pay();
            return;
        }

        // Ends the low-gems wording, so the next offer in this popup has the ordinary title.
        isLowGems = false;
        App.Player.AddGems((int)Reward.Total, $"{InitTag}");
        App.Player.TrackNonCoinReward($"{InitTag}", "", "Gems", $"{Reward.Total}");
    }

    protected override void FlyToBalance(SceneObject from, Action then)
    {
        if (!PaysGems)
        {
            base.FlyToBalance(from, then);
            return;
        }

        gems ??= CurrencyCollectAnimation.Add(Object, Currency.Gems, hides: true);
        gems.OnCompleteCallback = then;
        // The gems were added in Pay, so the count starts below the balance: 55 gems after a
        // reward of 15 run from 40 to 55.
        gems.Play(App.Player.Gems - Reward.Total, App.Player.Gems, originObject: from);
    }
}
