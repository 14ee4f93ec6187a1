using System.Security.Cryptography;
using System.Text;

namespace Glyphora.Client;

/// <summary>
/// Writes the analytics to a file. It leaves out keys and e-mail addresses, and writes only a hash of the device's id,
/// because a player logs in with it.
/// </summary>
public sealed class AnalyticsStandIn : IAnalyticsService
{
    readonly AnalyticsFile file = new("analytics");
    readonly Dictionary<string, object?> written = [];

    public AnalyticsStandIn() => file.Forgot += written.Clear;

    public void Start(string? apiKey, string? deviceId) => file.Write("start", Hash(deviceId));

    public void SetUserId(string id) => file.Write("identify", Hash(id));

    /// <summary>Writes only the properties that have changed.</summary>
    public void SetUserProperties(Extras properties)
    {
        var changed = new Dictionary<string, object?>();
        foreach (var (key, value) in properties)
        {
            var isKnown = written.TryGetValue(key, out var old) && Equals(old, value);
            if (!isKnown && key != AmplitudePluginHelper.UserEmail)
                changed[key] = written[key] = value;
        }

        if (changed.Count > 0)
            file.Write("user", "", changed);
    }

    public void LogEvent(string name, Extras properties) => file.Write("event", name, properties);

    public void LogRevenue(string productId, int quantity, decimal price) => file.Write(
        "revenue", productId, new Dictionary<string, object?> { ["quantity"] = quantity, ["price"] = price });

    static string Hash(string? id) =>
        id == null ? "" : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(id)));
}

/// <summary>
/// Writes the attribution to a file. It reports once that no advertisement brought the player, unless it is told
/// something else.
/// </summary>
public sealed class AttributionStandIn : IAttributionService
{
    const string HasReported = "attribution_reported";

    readonly AnalyticsFile file = new("attribution");
    AttributionSettings? settings;
    Action? held;

    public void Start(AttributionSettings settings)
    {
        this.settings = settings;
        file.Write("start", settings.IsSandbox ? "sandbox" : "production");
        held?.Invoke();
        held = null;
        if (!Stage.Settings.HasKey(HasReported))
            Report(new("Organic", TrackerName: "Organic"));
    }

    public void Track(Conversion conversion) => WhenStarted(() =>
    {
        var properties = conversion.PartnerParameters.ToDictionary();
        if (conversion.Revenue != null)
            (properties["revenue"], properties["currency"]) = (conversion.Revenue, conversion.Currency);
        file.Write("event", conversion.Token ?? "", properties);
        settings!.OnLog($"Tracked {conversion.Token}");
    });

    public void Report(Attribution attribution) => WhenStarted(() =>
    {
        Stage.Settings.SetInt(HasReported, 1);
        file.Write("attribution", attribution.Network,
            new Dictionary<string, object?> { ["campaign"] = attribution.Campaign });
        settings!.OnAttributionChanged(attribution);
    });

    void WhenStarted(Action action)
    {
        if (settings == null)
            held += action;
        else
            action();
    }
}

public sealed class ImpressionsStandIn : IImpressionService
{
    readonly AnalyticsFile file = new("impressions");

    /// <summary>Answers at once, so that nothing that was reported during the start is lost.</summary>
    public void CheckDependencies(Action<string> done) => done(IImpressionService.Available);

    public void LogEvent(string name, Extras parameters) => file.Write("event", name, parameters);
}

public sealed class WebPageStandIn : IWebPage
{
    readonly AnalyticsFile file = new("page");

    public void Call(string function, params string?[] arguments) =>
        file.Write("call", function, new Dictionary<string, object?> { ["arguments"] = arguments });
}
