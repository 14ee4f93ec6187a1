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

    // A banner opens its card, and that closes.
    Expanded,
    Collapsed,
}

/// <param name="Revenue">Of one impression, in dollars.</param>
public sealed record AdInfo(string Network, string AdUnitId, string Format, string CreativeId, double Revenue);

/// <summary>Whoever brings the ads. Each format has one unit; all events come on the game's thread.</summary>
public interface IAdMediation
{
    event Action<AdTypes, AdEvent, AdInfo>? Happened;

    /// <param name="ready">It may never be called.</param>
    void Initialize(string key, Action ready);

    /// <summary>Something that the unit's next auction should know, such as a bid.</summary>
    void SetLocalExtraParameter(string unit, string key, object value);

    void Load(AdTypes format, string unit);

    /// <returns>The ad that can be shown now, or null.</returns>
    AdInfo? Ready(AdTypes format);

    void Show(AdTypes format);

    void CreateBanner(string unit, BannerPosition position);

    /// <summary>It changes by itself while it is shown.</summary>
    void ShowBanner();

    void HideBanner();

    void ShowMediationDebugger();
}

/// <param name="Content">The bid, or why there is none.</param>
public sealed record BidAnswer(bool IsBid, string Content);

/// <summary>Whoever bids for a place before the mediation holds its auction.</summary>
public interface IAdBidding
{
    bool IsInitialized { get; }

    /// <param name="isTest">It logs what it does, and its bids don't count.</param>
    void Initialize(string appId, string adNetwork, bool isTest);

    /// <returns>Disposed, it never answers.</returns>
    IDisposable RequestBid(string slot, int width, int height, Action<BidAnswer> answer);
}
