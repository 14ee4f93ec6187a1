/*
 * Lets a player earn hours without ads by watching videos, or buy a package that removes ads. Open
 * shows the window and then hands it the entry tag, which later picks the purchase point. Build
 * fills a main group and a sorry group, and Show keeps one of the two visible. A click on the
 * watch button plays a video: CountVideo raises the count in AdsManager, and OnVideoOver then
 * redraws the apples from that count. The popup keeps no count of its own, so whatever it draws
 * has to be read from AdsManager again after a change.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Features.Tickets;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Ads.HeyZapAdTag;
using static Glyphora.Client.Features.Store.TrackerPurchasePoints;

namespace Glyphora.Client.Features.Ads;

/// <summary>Offers two ways to get rid of ads: a few videos for a day without them, or a package for good.</summary>
public class TZAdsControlPopup : Popup
{
    /// <summary>
    /// Matched as a part of the package id, so ids may have other text around it.
    /// </summary>
    protected const string NoAdsPackages = "removeAds";

    /// <summary>
    /// One apple for each required video, in socket order. The index is the number of the video
    /// minus one, and UpdateUI and OnVideoOver rely on that.
    /// </summary>
    readonly List<SceneObject> apples = [];
    Label xHoursNoAds = null!, contents = null!;
    PushButton watchButton = null!;
    SceneObject mainGroup = null!, sorryGroup = null!, timer = null!, videos = null!, noAdsGroup = null!;
    BuyButton purchaseButton = null!;
    Countdown noAdsTimer = null!;

    /// <summary>The tag for players who open this popup from a menu.</summary>
    public static HeyZapAdTag MenuTag =>
        SceneDictator.IsInGameScene ? rewarded_ads_control_pause : rewarded_ads_control_settings;

    /// <summary>How long the player has no ads: the time for purchases and the time for videos, added up.</summary>
    public static TimeSpan TimeWithoutAds =>
        Until(AdsManager.LastPurchaseCooldownEnd) + Until(AdsManager.AdsCooldownEnd);

    protected HeyZapAdTag InitTag { get; private set; }

    protected static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    protected static TZStoreController Store => TZStoreController.Instance;

    /// <summary>
    /// Gives null without a window manager, and then InitEntryTag is skipped too.
    /// </summary>
    public static TZAdsControlPopup? Open(HeyZapAdTag tag) =>
        TZWindowManager.Instance?.ShowUGUIMonolith<TZAdsControlPopup>().InitEntryTag(tag);

    /// <summary>
    /// Names the two largest units, starting at the first that isn't zero: 29 hours and 20 minutes
    /// give "1d 5h", and 59 seconds give "59s". Zero falls through to "0s".
    /// </summary>
    public static string SayTime(TimeSpan left) => left switch
    {
        { Days: > 0 } => $"{left.Days}{Texts.Say("time_day", "d")} {left.Hours}h",
        { Hours: > 0 } => $"{left.Hours}h {left.Minutes}m",
        { Minutes: > 0 } => $"{left.Minutes}m {left.Seconds}s",
        _ => $"{left.Seconds}s",
    };

    public override void Build(Ui ui)
    {
        BuildCard(ui, card => card
            .Face(out mainGroup, main => main
                .Face(out videos, face => face
                    .Write(out xHoursNoAds, "#_hours_no_ads_upper", "{0} HOURS NO ADS",
                        Theme.Skin.Heading.Scaled(1.25f))
                    .Row(AddSockets, gap: 18))
                .Countdown(out noAdsTimer, () => TimeWithoutAds)
                .Primary(out watchButton, "", "", (bool _) => OnClick_WatchVideo())
                .Face(out noAdsGroup, package => package
                    .Space(4)
                    .Heading(out _, "no_ads_forever_upper", "NO ADS FOREVER!")
                    .Row(row => row
                        .Art(out _, "coin", height: 72)
                        .Text(out contents)
                        .Buy(out purchaseButton, Unknown, OnPurchaseNoAdsPackSuccess), gap: 16)))
            .Face(out sorryGroup, sorry => sorry
                .Text(out _, "no_ads_video_incomplete", "Sorry, you must complete the video for it to count.")
                .Primary(out _, "watch_another_upper", "WATCH ANOTHER", (bool _) => OnClick_WatchAnotherVideo())));
        Show(mainGroup);
        timer = noAdsTimer.Object;
        noAdsTimer.Wording = SayTime;
        // The label holds its own translated template until here, so this can be done only once
        // after the label is written: afterwards the {0} is gone.
        xHoursNoAds.Text = string.Format(xHoursNoAds.Text, VideoReward.Say(AdsManager.CooldownHours));
        purchaseButton.Button.Tone = Tone.Price;
        purchaseButton.Object.Width = 240;
        watchButton.TextSize = 46; // for two lines
        // Without videos on offer, the sockets and the watch button go, while the timer and the
        // package can stay.
        videos.IsOn = watchButton.Object.IsOn = RewardedVideo.IsOffered;

        // Sell hides just the button when there is no package, so the heading and the contents
        // around it have to be hidden here.
        var package = Sell(purchaseButton, FetchNoAdsPackage());
        noAdsGroup.IsOn = package != null;
        // Names the currency that the game's subscription model uses, in the same order of tests
        // as FetchNoAdsPackage. Without a package this is null and counts as 0 below, in a group
        // that is hidden anyway.
        var goods = Meta.SubscriptionGrantsGems ? package?.Gems :
            Meta.SupportsSpins ? package?.Spins : package?.Credits;
        contents.Text = $"{VideoReward.Say(goods ?? 0)} + {Texts.Say("no_ads_upper", "NO ADS")}";
        UpdateUI();
    }

    public TZAdsControlPopup InitEntryTag(HeyZapAdTag tag)
    {
        InitTag = tag;
        // A tag that isn't listed assigns the entry point to itself, so the value set earlier
        // stays.
        TZSubscriptionManager.SubEntryPoint = tag switch
        {
            rewarded_ads_control_auto => GT_Auto_Ads_Control_No_Ads,
            rewarded_ads_control_settings => GT_Settings_Ads_Control_No_Ads,
            rewarded_ads_control_button => GT_Game_Ads_Control_No_Ads,
            rewarded_ads_control_pause => GT_Pause_Ads_Control_No_Ads,
            _ => TZSubscriptionManager.SubEntryPoint,
        };
        return this;
    }

    protected void BuildCard(Ui ui, Action<Card> content) => ui.Card(card => content(card
        .Title(out _, "ads_control_upper", "AD CONTROL")
        .Close(out _, Close)
        .Siesta()));

    /// <summary>The package at the price that the tuning names, or else at the usual price.</summary>
    protected static PurchaseModel? FetchNoAdsPackage()
    {
        var econ = App.GetGameEcon();
        var packages = Meta.SubscriptionGrantsGems ? Store.RetrieveGemPurchasePacks() :
            Meta.SupportsSpins ? Store.RetrieveSpinPurchasePacks() : Store.RetrievePurchasePacks();
        // The fallback price is tried only if no package matches the wanted one. If that fails as
        // well, the result is null and the offer is hidden.
        if (At(econ.NoAdsPackagePriceToUse) is { } wanted)
            return wanted;

        Log.Error("TZAdsControlPopup: No removeads package found matching price. using fallback");
        return At(econ.FallbackNoAdsPackagePriceToUse);

        // Compares whole cents, because a price such as 4.99 has no exact binary form: both sides
        // round to 499. The first match wins, and a missing list gives null.
        PurchaseModel? At(float price) => packages?.Find(package =>
            package.Id.Contains(NoAdsPackages) && Math.Round(package.SalePrice * 100) == Math.Round(price * 100));
    }

    /// <summary>Sets what a button sells. Without a package, the button is hidden.</summary>
    protected PurchaseModel? Sell(BuyButton button, PurchaseModel? package)
    {
        button.Package = package;
        button.Object.IsOn = package != null;
        // Works out the purchase point at the click and not now, because InitEntryTag sets the tag
        // only after the window was asked for.
        button.Button.Clicked += () => button.PurchasePoint = EntryPoint();
        return package;
    }

    /// <summary>
    /// The purchase point that the analytics name for a purchase. <c>Unknown</c> keeps the point that was set before
    /// the popup opened.
    /// </summary>
    protected virtual TrackerPurchasePoints EntryPoint() => InitTag switch
    {
        _ when PurchaseProxy.CurrentPurchasePoint == Game_Ads_Control_No_Ads_Level_Complete => Unknown,
        rewarded_ads_control_auto => Auto_Ads_Control_No_Ads,
        rewarded_ads_control_settings => Settings_Ads_Control_No_Ads,
        rewarded_ads_control_button => Game_Ads_Control_No_Ads,
        rewarded_ads_control_pause => Pause_Ads_Control_No_Ads,
        osl_question_complete => Post_Question_No_Ads,
        _ => Unknown,
    };

    /// <summary>Shows how the bought goods arrive. The popup closes after the coins, which take longest.</summary>
    protected void OnPurchaseNoAdsPackSuccess(PurchaseModel purchase)
    {
        // Stops further clicks while the goods fly. Nothing turns the buttons on again, as each
        // path below ends in Close.
        foreach (var button in Object.FindAll<PushButton>())
            button.IsInteractable = false;

        // Goods that are neither gems, hints nor credits have no animation here. A purchase with
        // none of these three closes the popup at once.
        Fly(Currency.Gems, purchase.Gems);
        Fly(Currency.Hints, purchase.Hints_A);
        if (purchase.Credits > 0)
            CoinGrid.Play(Object, purchase.Credits, then: Close);
        else if (purchase is { Gems: <= 0, Hints_A: <= 0 })
            Close();

        void Fly(Currency currency, decimal amount)
        {
            if (amount <= 0)
                return;

            var animation = CurrencyCollectAnimation.Add(Object, currency, hides: true);
            // With credits, CoinGrid closes the popup, so a shorter animation mustn't do it first.
            // Without them, a currency that flies has to close it itself.
            animation.OnCompleteCallback = purchase.Credits > 0 ? null : Close;
            // Counts up to the present balance, which is taken to include the purchase already: a
            // balance of 130 after buying 30 runs from 100 to 130.
            animation.Play(currency.Balance() - amount, currency.Balance());
        }
    }

    protected override void OnEnable() => AdsUIController.SawAdsControl();

    void AddSockets(Flow row)
    {
        for (var i = 0; i < AdsManager.RequiredVideos; i++)
        {
            var socket = row.Put("Socket", 124, 124);
            socket.Add(new Painting(AdArt.Socket, margin: 24, state: "socket"));
            apples.Add(new SceneObject("Apple", socket) { Size = new(100), Y = 4 });
            apples[^1].Add(new Artwork { Name = "apple" });
        }
    }

    void UpdateUI()
    {
        // With 2 of 3 videos watched, the button says 2/3, the first two apples have full size and
        // the third has scale 0.
        var (watched, required) = (AdsManager.AdsWatched, AdsManager.RequiredVideos);
        var text = Texts.Say("watch_#_videos_n_#/#_upper", "WATCH {0} VIDEOS\n{1}/{2}");
        watchButton.Text = string.Format(text, required, watched, required);
        foreach (var (index, apple) in apples.Index())
            apple.Scale = new(index < watched ? 1 : 0);
    }

    void Show(SceneObject group)
    {
        // Compares references, so a group other than these two would hide both.
        mainGroup.IsOn = group == mainGroup;
        sorryGroup.IsOn = group == sorryGroup;
    }

    void OnClick_WatchAnotherVideo()
    {
        // Goes back to the main group first, so that it is what remains behind the message if no
        // video can be shown.
        Show(mainGroup);
        OnClick_WatchVideo();
    }

    void OnClick_WatchVideo()
    {
        // A video that is ready can still fail to show, so both cases lead to the message below.
        // Its "try again" runs this method anew, and may bring the message back.
        if (RewardedVideo.IsReady && RewardedVideo.Show(this, InitTag, CountVideo, OnVideoOver, adCapExempt: true))
            return;

        AboveAll.Show<TZMessagePopup>(message => message.SetupMessage(
            Texts.Say("no_video_upper", "NO VIDEO AVAILABLE"),
            Texts.Say("video_unavailable_explanation", "No Rewarded Video Available."),
            [true, false], [Texts.Say("try_again_upper", "TRY AGAIN"), "NULL"], showClose: true, [TryAgain]));

        bool TryAgain()
        {
            OnClick_WatchVideo();
            return true;
        }
    }

    static void CountVideo()
    {
        // The count goes back to 0 when the row is full, so after the increment 0 means that the
        // last required video was just watched. With three videos it reads 1, 2, 0.
        AdsManager.AdsWatched++;
        if (AdsManager.AdsWatched != 0)
            return;

        // The balance changes by 0: the call only carries the source, and in one game also a type.
        var kind = new Dictionary<string, object?> { ["Type"] = "Ads Control Time" };
        CurrencyController.CreditBalance(
            0, "Ads Control Time From Ads", App.Game == GameNames.Fallowmere ? kind : null, animated: false);
        AdsUIController.AdControlVideoWatched();
    }

    /// <summary>
    /// Drops an apple into its socket. When the row is full, all apples turn into a time without ads.
    /// </summary>
    void OnVideoOver(bool isEarned)
    {
        Show(isEarned ? mainGroup : sorryGroup);
        if (!isEarned)
            return;

        // Comes before the animations, because it sets the scales from which they depart.
        UpdateUI();
        if (AdsManager.AdsWatched > 0)
        {
            Sound.Play("GoldenApplesCollect");
            // The newest apple is at the count minus one: after the second video, index 1. It
            // shrinks from double size into its socket. An index beyond the row is ignored.
            apples.ElementAtOrDefault(AdsManager.AdsWatched - 1)?.Grow(1, 0.6f, Ease.OutBounce, from: 2);
            return;
        }

        Sound.Play("Win");
        timer.Punch(by: 0.3f, seconds: 0.6f).After(1.4f);
        foreach (var (index, apple) in apples.Index())
        {
            // UpdateUI has just scaled all apples to 0, since the count is 0 again. They must be
            // full size once more before they can shrink, one after another: the first after 0.9
            // seconds, the third after 1.1.
            apple.Scale = new(1);
            apple.Grow(0, 0.35f, Ease.InBack).After(0.9f + 0.1f * index);
        }
    }

    /// <summary>
    /// An end in the past gives zero and not a negative time, so that it takes nothing from the
    /// other cooldown in TimeWithoutAds: one that ended 2 hours ago and one with 3 hours left add
    /// up to 3 hours.
    /// </summary>
    static TimeSpan Until(DateTime end) => end > DateTimeCheat.ServerNow ? end - DateTimeCheat.ServerNow : default;
}
