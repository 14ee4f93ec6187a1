namespace Glyphora.Client;

/// <summary>The services to which the trackers report. Ours only write files in the data folder.</summary>
public sealed class AnalyticsServices
{
    public static AnalyticsServices Current => Stage.One<AnalyticsServices>();

    public IAnalyticsService Analytics { get; set; } = new AnalyticsStandIn();
    public IAttributionService Attribution { get; set; } = new AttributionStandIn();
    public IImpressionService Impressions { get; set; } = new ImpressionsStandIn();
    public IWebPage WebPage { get; set; } = new WebPageStandIn();
}

/// <summary>A service that collects what players do.</summary>
public interface IAnalyticsService
{
    void Start(string? apiKey, string? deviceId);

    void SetUserId(string id);

    void SetUserProperties(Extras properties);

    void LogEvent(string name, Extras properties);

    void LogRevenue(string productId, int quantity, decimal price);
}

/// <summary>
/// A service that knows which advertisement or link brought a player here, and counts what they do afterwards.
/// </summary>
public interface IAttributionService
{
    void Start(AttributionSettings settings);

    /// <summary>Reports a conversion. Before the start, it is kept until then.</summary>
    void Track(Conversion conversion);
}

/// <param name="OnDeferredLink">Takes the link that the player followed before they installed the game.</param>
public sealed record AttributionSettings(
    string? AppToken, bool IsSandbox, Action<string> OnLog, Action<string> OnDeferredLink,
    Action<Attribution> OnAttributionChanged);

/// <param name="ClickLabel">The code of the invitation, if one led to the installation.</param>
public sealed record Attribution(
    string Network, string Adgroup = "", string Campaign = "", string TrackerName = "", string TrackerToken = "",
    string? ClickLabel = null);

public sealed record Conversion(string? Token, Extras PartnerParameters)
{
    public decimal? Revenue { get; init; }
    public string? Currency { get; init; }
    public string? TransactionId { get; init; }
}

/// <summary>A service that is told about conversions and about every advertisement that was shown.</summary>
public interface IImpressionService
{
    const string Available = nameof(Available);

    /// <param name="done">Called, perhaps later, with <see cref="Available"/> or with what is wrong.</param>
    void CheckDependencies(Action<string> done);

    /// <param name="parameters">Each is a double, a long or a text.</param>
    void LogEvent(string name, Extras parameters);
}

/// <summary>The page around a game that runs in a browser.</summary>
public interface IWebPage
{
    void Call(string function, params string?[] arguments);
}
