namespace Glyphora.Client.Features.Ads;

public enum BannerPosition
{
    none = 0,
    top = 1,
    bottom = 2,
}

public enum AdEvent
{
    Loaded,
    LoadFailed,
    Displayed,
    DisplayFailed,
    Clicked,
    RevenuePaid,
    RewardReceived,
    Hidden,

    // The banner's card has opened, or has closed.
    Expanded,
    Collapsed,
}

/// <param name="Revenue">The revenue of one display, in dollars.</param>
public sealed record AdInfo(string Network, string AdUnitId, string Format, string CreativeId, double Revenue);

/// <summary>
/// The platform that brings the ads. Each format has one unit, and all events come on the game's thread.
/// </summary>
public interface IAdMediation
{
    event Action<AdTypes, AdEvent, AdInfo>? Happened;

    /// <param name="ready">Called when the platform is ready, which may never happen.</param>
    void Initialize(string key, Action ready);

    /// <summary>Passes something to the unit's next auction, such as a bid.</summary>
    void SetLocalExtraParameter(string unit, string key, object value);

    void Load(AdTypes format, string unit);

    /// <returns>The ad that can be shown now, or null.</returns>
    AdInfo? Ready(AdTypes format);

    void Show(AdTypes format);

    void CreateBanner(string unit, BannerPosition position);

    /// <summary>Shows the banner, which changes by itself from time to time.</summary>
    void ShowBanner();

    void HideBanner();

    void ShowMediationDebugger();
}

/// <param name="Content">The bid, or why there is none.</param>
public sealed record BidAnswer(bool IsBid, string Content);

/// <summary>A platform that bids for an ad's place before the mediation holds its auction.</summary>
public interface IAdBidding
{
    bool IsInitialized { get; }

    /// <param name="isTest">
    /// Whether this is only a test: the platform logs what it does, and its bids don't count.
    /// </param>
    void Initialize(string appId, string adNetwork, bool isTest);

    /// <returns>The request. Once it is disposed of, no answer comes.</returns>
    IDisposable RequestBid(string slot, int width, int height, Action<BidAnswer> answer);
}
