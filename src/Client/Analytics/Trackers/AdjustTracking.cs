using Glyphora.Client.Features.Links;

namespace Glyphora.Client;

/// <summary>
/// Reports events to the attribution. The service knows each event by a token. Of an event's properties, it gets only
/// the level.
/// </summary>
public sealed class AdjustTracking(string? appToken) : ObservedTracker("Adjust")
{
    const string LevelUp = "level_up";

    readonly Dictionary<string, string> eventTokens = [];
    readonly AttributionSettings adjustConfig = AdjustPlugin.BuildAdjustConfig(appToken);

    static IAttributionService Service => AnalyticsServices.Current.Attribution;

    public void AddEventToken(string eventName, string eventToken)
    {
        if (eventTokens.ContainsKey(eventName))
            Log.Error($"{eventName}'s token was already added before!");
        else if (eventToken == "token")
            Log.Warning($"Token for {eventName} is the default one. Not Adding.");
        else
            eventTokens[eventName] = eventToken;
    }

    public override void Initialize()
    {
        Service.Start(adjustConfig);
        Log.Note("7eoic66w initializing adjust");
        IsInitialized = true;
    }

    public override void TrackEvent(string eventName, Extras data)
    {
        TrackEvent(eventName, "", "");
        Log.Note($"tracking with Adjust {eventName}");
    }

    public override void TrackEvent(string eventName, string propertyName, string propertyValue)
    {
        var key = KeyOf(eventName);
        if (key == "current_level")
        {
            key = $"{LevelUp}_{propertyValue}";
            if (eventTokens.TryGetValue(LevelUp, out var anyLevel))
                Service.Track(new(anyLevel, GetParams("level", propertyValue)));
            else
                Log.Error("level_up has no token (or is default 'token') for Adjust, not tracking.");
        }

        if (eventTokens.TryGetValue(key, out var token))
        {
            Service.Track(new(token, GetParams()));
            Tell($"Adjust > Adjust tracker | EventName: {key}");
            IsEventTrackingWorking = true;
        }
        else if (!key.Contains(LevelUp))
            Log.Error($"{key} has no token for Adjust, not tracking.");
    }

    public override void TrackCharge(string quantity, Extras data)
    {
        Tell($"Adjust > Adjust tracker | Revenue with amount = {quantity}");
        Service.Track(new(eventTokens.GetValueOrDefault(Events.REVENUE_IAP), new Dictionary<string, object?>())
        {
            Revenue = decimal.Parse(quantity),
            Currency = AdjustPlugin.CURRENCY,
        });
        IsEventTrackingWorking = true;
    }

    static Dictionary<string, object?> GetParams(string propertyName = "", string propertyValue = "")
    {
        var model = DeviceProperties.DeviceModel;
        var parameters = new Dictionary<string, object?>
        {
            ["brand"] = model.Split(' ', StringSplitOptions.RemoveEmptyEntries).FirstOrDefault("mobile"),
            ["model"] = Uri.EscapeDataString(model),
        };
        if (propertyName != "")
            parameters[propertyName] = propertyValue;
        return parameters;
    }
}

/// <summary>Receives what the attribution's service has found out about this installation.</summary>
public sealed class AdjustPlugin
{
    public const string CURRENCY = "USD";

    public static AdjustPlugin Instance => Stage.One<AdjustPlugin>();

    /// <summary>The last report of the service in this run.</summary>
    public Attribution? Attribution { get; private set; }

    /// <summary>The code of the invitation that led to the installation.</summary>
    public string ClickLabelInstall { get; private set; } = "";

    /// <summary>The last line of the service's own log.</summary>
    public string LatestMessage { get; private set; } = "";

    public static AttributionSettings BuildAdjustConfig(string? appToken) => new(
        appToken,
        IsSandbox: CompanyDevices.Instance.CompanyDevice,
        OnLog: message => Instance.LatestMessage = message,
        OnDeferredLink: Instance.Open,
        OnAttributionChanged: Instance.Keep);

    void Open(string url)
    {
        Log.Note($"Adjust - I got the deferred deeplink url {url}");
        DeeplinkComponent.Instance?.CheckForDeeplinkUrl(url, DeeplinkSource.Adjust);
    }

    /// <summary>Stores the attribution. It is sent to the game server with the next sync.</summary>
    void Keep(Attribution attribution)
    {
        Attribution = attribution;
        ClickLabelInstall = attribution.ClickLabel ?? ClickLabelInstall;
        Stage.Settings.SetString("kpp_attr_net", attribution.Network);
        Stage.Settings.SetString("kpp_attr_ad", attribution.Adgroup);
        Stage.Settings.SetString("kpp_attr_cam", attribution.Campaign);
        Stage.Settings.SetString("kpp_attr_tra", attribution.TrackerName);
        Stage.Settings.SetString("kpp_attr_tok", attribution.TrackerToken);
    }
}

/// <summary>The product's tokens for the attribution.</summary>
public sealed record AdjustConfig
{
    /// <summary>
    /// The tokens, by the names of the events. An event without a token uses its name; "token" means that it isn't
    /// sent.
    /// </summary>
    public IReadOnlyDictionary<string, string> Tokens { get; init; } = new Dictionary<string, string>();

    public void LinkTokens(AdjustTracking tracker)
    {
        foreach (var name in Routes.Conversions)
            tracker.AddEventToken(name, Tokens.GetValueOrDefault(name, name));
    }
}
