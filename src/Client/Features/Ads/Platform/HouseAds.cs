/*
 * Plays home-made cards through the mediation and bidding interfaces, with AdConditions deciding
 * whether a format loads, is slow or fails. A video or interstitial goes from Load through Fetch
 * into the loaded table, then Show hands it to Play, which opens a card and reports progress
 * through Happened. The banner runs in a loop of its own, ChangeBanners, and a tap on it opens a
 * card too. Showing is the lock these paths share: while it is set, Ready answers null. Load or
 * CreateBanner must come first for a format, since they record the unit that Describe needs.
 */
using System.Collections;

namespace Glyphora.Client.Features.Ads;

/// <summary>Stands in for an ad platform: it shows cards of our own, earns nothing and opens no connection.</summary>
public sealed class HouseAds : Component, IAdMediation
{
    const float LoadSeconds = 0.5f, SlowLoadSeconds = 15;
    const float VideoSeconds = 8, InterstitialSeconds = 3, BannerSeconds = 30;

    readonly Dictionary<AdTypes, string> units = [];
    readonly Dictionary<AdTypes, AdInfo> loaded = [];
    readonly Dictionary<(string Unit, string Key), object> extras = [];
    BannerView? banner;
    /// <summary>
    /// The banner's loop. While it runs, ShowBanner starts no second one.
    /// </summary>
    Routine? changing;
    /// <summary>
    /// Remembers a ShowBanner that came before CreateBanner, which then carries it out.
    /// </summary>
    bool isBannerWanted;
    int interstitials;

    public event Action<AdTypes, AdEvent, AdInfo>? Happened;

    /// <summary>The format whose card covers the game, or is about to.</summary>
    public AdTypes? Showing { get; private set; }

    /// <summary>The state and the mode of each format, and which parameters its unit was given.</summary>
    public string Report => string.Join('\n', Enum.GetValues<AdTypes>().Select(format =>
        $"{format}: {StateOf(format)}, {Conditions[format]}" + string.Concat(extras.Keys
            .Where(extra => extra.Unit == units.GetValueOrDefault(format)).Select(extra => $", {extra.Key}"))));

    static AdConditions Conditions => AdConditions.Current;

    public void Initialize(string key, Action ready)
    {
        Run(Answer());

        IEnumerator Answer()
        {
            // Waits at least one frame, so ready is not called from within Initialize. While the
            // conditions stay down, it is not called at all.
            do
                yield return null;
            while (Conditions.IsDown);
            ready();
        }
    }

    public void SetLocalExtraParameter(string unit, string key, object value) => extras[(unit, key)] = value;

    public void Load(AdTypes format, string unit)
    {
        units[format] = unit;
        Run(Fetch(format));
    }

    /// <summary>
    /// An ad held back by NoFill or Down stays in the table and can be had again once the mode
    /// changes. ShowFail is let through, so that the failure comes in Play.
    /// </summary>
    public AdInfo? Ready(AdTypes format) =>
        Showing == null && Conditions[format] is not (AdMode.NoFill or AdMode.Down)
            ? loaded.GetValueOrDefault(format)
            : null;

    public void Show(AdTypes format)
    {
        if (Ready(format) is not { } ad)
            return;

        // A load is good for one display. Setting Showing here, before Play opens the card, makes
        // a second Show in the same frame do nothing.
        loaded.Remove(format);
        Showing = format;
        Run(Play(format, ad));
    }

    public void CreateBanner(string unit, BannerPosition position)
    {
        units[AdTypes.Banner] = unit;
        banner = BannerView.Add(Object, position, OpenBanner);
        if (isBannerWanted)
            ShowBanner();
    }

    public void ShowBanner()
    {
        isBannerWanted = true;
        if (banner != null && changing is not { IsOver: false })
            changing = Run(ChangeBanners(banner));
    }

    public void HideBanner()
    {
        isBannerWanted = false;
        // Ends the changing of cards but leaves the last ad in the table, so Report calls a hidden
        // banner "ready".
        changing?.Stop();
        banner?.Object.IsOn = false;
    }

    public void ShowMediationDebugger() => App.GetBehavior().MetaGameBehavior.ShowUGUIFlyOut<TZMessagePopup>()?
        .SetupMessage("MEDIATION", Report, [true, false], ["OK", ""], textAlignment: Side.Left);

    protected override void OnCreate()
    {
        Facts.Tell("ad", () => Showing?.ToString().ToLowerInvariant());
        Facts.Tell("interstitials", () => interstitials); // how many have been shown in this run
    }

    /// <summary>
    /// The mode is read again after the waits: a Slow load takes 15 seconds instead of 0.5, and
    /// still fails if the mode has become NoFill by then.
    /// </summary>
    IEnumerator Fetch(AdTypes format, Action? onLoaded = null)
    {
        yield return Wait.While(() => Conditions[format] == AdMode.Down);
        yield return Wait.RealSeconds(Conditions[format] == AdMode.Slow ? SlowLoadSeconds : LoadSeconds);

        var ad = Describe(format);
        // ShowFail stops only the banner here, as the other formats fail in Play. Removing the old
        // ad matters to ChangeBanners, which takes a missing entry for a failed load.
        if (Conditions[format] == AdMode.NoFill || !NetworkConnectivityPinger.Connected ||
            Conditions[format] == AdMode.ShowFail && format == AdTypes.Banner)
        {
            loaded.Remove(format);
            Tell(format, AdEvent.LoadFailed, ad);
            yield break;
        }

        loaded[format] = ad;
        // Runs before the event, so the banner already has its new card when listeners hear
        // Loaded.
        onLoaded?.Invoke();
        Tell(format, AdEvent.Loaded, ad);
    }

    IEnumerator Play(AdTypes format, AdInfo ad)
    {
        yield return null; // lets the caller finish first, which may be handling the end of a pause
        AdCard? card = null;
        if (Conditions[format] != AdMode.ShowFail)
            Log.Try(() => card = Open(format, ad, AdCards.Current.Next()), "An ad's card could not be made");
        if (card == null)
        {
            // Cleared before the event, so a listener may show another ad at once.
            Showing = null;
            Tell(format, AdEvent.DisplayFailed, ad);
            yield break;
        }

        interstitials += format == AdTypes.Interstitial ? 1 : 0;
        Tell(format, AdEvent.Displayed, ad);
        Tell(format, AdEvent.RevenuePaid, ad);

        // Players get the reward as soon as they see the tick, even if the game is killed before the card has gone.
        yield return Wait.Until(() => card.IsComplete || card.IsOver);
        // A video closed before it is complete gives no reward. When there is one, it is told
        // before Hidden.
        if (format == AdTypes.Video && card.IsComplete)
            Tell(format, AdEvent.RewardReceived, ad);
        yield return Watch(card);
        Tell(format, AdEvent.Hidden, ad);
    }

    IEnumerator ChangeBanners(BannerView view)
    {
        while (true)
        {
            var next = Wait.Seconds(BannerSeconds);
            yield return Fetch(AdTypes.Banner, onLoaded: () => view.Show(AdCards.Current.Draw()));
            // After a failed load the loop ends, and the banner changes again only after another
            // ShowBanner.
            if (!loaded.TryGetValue(AdTypes.Banner, out var ad))
                yield break;

            Tell(AdTypes.Banner, AdEvent.RevenuePaid, ad);
            yield return next;
        }
    }

    void OpenBanner(CardContent content)
    {
        // A tap does nothing while another ad is showing. Unlike Show, this keeps the banner's ad
        // in the table, since the loop goes on using it.
        if (Showing == null && loaded.TryGetValue(AdTypes.Banner, out var ad))
            Run(Expand());

        IEnumerator Expand()
        {
            Showing = AdTypes.Banner;
            Tell(AdTypes.Banner, AdEvent.Clicked, ad);
            var card = Open(AdTypes.Banner, ad, content);
            Tell(AdTypes.Banner, AdEvent.Expanded, ad);
            yield return Watch(card);
            Tell(AdTypes.Banner, AdEvent.Collapsed, ad);
        }
    }

    /// <summary>Opens a card. One that the player has opened from the banner stays until they close it.</summary>
    AdCard Open(AdTypes format, AdInfo ad, CardContent content)
    {
        var seconds = format == AdTypes.Video ? VideoSeconds : format == AdTypes.Banner ? 0 : InterstitialSeconds;
        var card = AdCard.Add(Object, content, seconds, hasReward: format == AdTypes.Video);
        card.Clicked += () => Tell(format, AdEvent.Clicked, ad);
        // Watch takes the cover away again, so each opened card must be passed to it.
        Stage.Cover = card.Object;
        return card;
    }

    IEnumerator Watch(AdCard card)
    {
        // Waits for the card to go, then frees the stage and the lock before the caller tells
        // Hidden or Collapsed.
        yield return card;
        Stage.Cover = null;
        Showing = null;
    }

    /// <summary>Describes an ad. The revenue is invented.</summary>
    AdInfo Describe(AdTypes format)
    {
        var (name, revenue) = format switch
        {
            AdTypes.Video => ("REWARDED", 0.02),
            AdTypes.Interstitial => ("INTER", 0.01),
            _ => ("BANNER", 0.0005),
        };
        return new("House", units[format], name, $"house-{name.ToLowerInvariant()}", revenue);
    }

    string StateOf(AdTypes format) =>
        Showing == format || format == AdTypes.Banner && banner?.Object.IsOn == true ? "showing" :
        loaded.ContainsKey(format) ? "ready" : "empty";

    /// <summary>
    /// A listener's exception is caught here. Otherwise it would break off the routine that tells
    /// the event, and Showing could stay set.
    /// </summary>
    void Tell(AdTypes format, AdEvent happened, AdInfo ad) =>
        Log.Try(() => Happened?.Invoke(format, happened, ad), $"A listener failed at {format} {happened}");
}

/// <summary>Stands in for a platform that bids for ads.</summary>
public sealed class HouseBids : Component, IAdBidding
{
    const float BidSeconds = 0.2f;

    bool isStarted, logs;

    /// <summary>
    /// Follows the current conditions, so it can turn false again after Initialize.
    /// </summary>
    public bool IsInitialized => isStarted && AdConditions.Current.Bids != BidMode.None;

    public void Initialize(string appId, string adNetwork, bool isTest)
    {
        isStarted = true;
        logs = isTest;
    }

    public IDisposable RequestBid(string slot, int width, int height, Action<BidAnswer> answer)
    {
        // Disposing of the request stops the routine, so within the 0.2 seconds it prevents the
        // answer.
        return new Request(Run(Bid()));

        IEnumerator Bid()
        {
            yield return Wait.RealSeconds(BidSeconds);
            var isBid = AdConditions.Current.Bids == BidMode.Win;
            var result = new BidAnswer(isBid, $"{(isBid ? "A bid" : "No bid")} for {slot}, {width} by {height}");
            if (logs)
                Log.Note(result.Content);
            answer(result);
        }
    }

    sealed class Request(Routine routine) : IDisposable
    {
        public void Dispose() => routine.Stop();
    }
}
