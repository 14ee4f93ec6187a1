namespace Glyphora.Client;

/// <summary>The services behind the back-ends. Ours only write files in the data folder.</summary>
public sealed class AnalyticsServices
{
    public static AnalyticsServices Current => Stage.One<AnalyticsServices>();

    public IAnalyticsService Analytics { get; set; } = new AnalyticsStandIn();
    public IAttributionService Attribution { get; set; } = new AttributionStandIn();
    public IImpressionService Impressions { get; set; } = new ImpressionsStandIn();
    public IWebPage WebPage { get; set; } = new WebPageStandIn();
}

/// <summary>Learns what players do, and who they are.</summary>
public interface IAnalyticsService
{
    void Start(string? apiKey, string? deviceId);

    void SetUserId(string id);

    void SetUserProperties(Extras properties);

    void LogEvent(string name, Extras properties);

    void LogRevenue(string productId, int quantity, decimal price);
}

/// <summary>Knows what brought a player here, and learns what became of them.</summary>
public interface IAttributionService
{
    void Start(AttributionSettings settings);

    /// <summary>What comes before the start is held until then.</summary>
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

/// <summary>Learns of conversions, and of every advertisement that was shown.</summary>
public interface IImpressionService
{
    const string Available = nameof(Available);

    /// <param name="done">May come later, with <see cref="Available"/> or what is wrong.</param>
    void CheckDependencies(Action<string> done);

    /// <param name="parameters">Each is a double, a long or a text.</param>
    void LogEvent(string name, Extras parameters);
}

/// <summary>The page around a game that runs in a browser.</summary>
public interface IWebPage
{
    void Call(string function, params string?[] arguments);
}
