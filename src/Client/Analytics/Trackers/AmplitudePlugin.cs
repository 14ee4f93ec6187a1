using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>Reports events to the analytics. Every event is sent with all that is known about the player.</summary>
public sealed class AmplitudePlugin(string? apiKey = null, string? deviceId = null) : ObservedTracker("Amplitude")
{
    /// <summary>
    /// The setting that switches off all events or single ones: {"enabled": true, "level_up": false}.
    /// </summary>
    const string StoredSwitch = "amplitude";

    /// <summary>Whether the tracker has started. No session starts before that.</summary>
    public static bool Initialized =>
        TrackerManager.Instance.Trackers.Any(tracker => tracker is AmplitudePlugin { IsInitialized: true });

    static IAnalyticsService Service => AnalyticsServices.Current.Analytics;

    public override void Initialize()
    {
        IsInitialized = true; // the first scene waits for this, even if the service fails
        Service.Start(apiKey, deviceId);
        Log.Note("7eoic66w Initialized Amplitude");

        var properties = new Dictionary<string, object?>();
        AmplitudePluginHelper.InjectDevice(properties);
        Service.SetUserProperties(properties);
        Log.Note($"7eoic66w Setting User Props: {App.Player.PlayerBucket}");
    }

    public override void Identify(string id) => Service.SetUserId(id);

    public override void TrackEvent(string eventName, Extras data)
    {
        if (!TrackingEnabled(eventName))
            return;

        var properties = data.ToDictionary(); // a copy, because the other trackers get the same table
        Service.SetUserProperties(AmplitudePluginHelper.Describe(eventName, properties));
        Service.LogEvent(eventName, properties);
        IsEventTrackingWorking = true;
    }

    public override void TrackEvent(string eventName, string propertyName, string propertyValue) =>
        TrackEvent(eventName, new Dictionary<string, object?> { [propertyName] = propertyValue });

    public override void SuperProperty(string propertyName, string propertyValue) =>
        Service.SetUserProperties(new Dictionary<string, object?> { [propertyName] = propertyValue });

    public override void PeopleProperty(string propertyName, string propertyValue) =>
        SuperProperty(propertyName, propertyValue);

    public override void TrackCharge(string quantity, Extras data)
    {
        if (data.GetValueOrDefault(TrackingHandler.PurchaseInfo) is NativePurchase { Sku: { } product })
            Service.LogRevenue(product, quantity: 1, decimal.Parse(quantity));
        else
            Log.Warning("A charge without the store's record isn't reported as revenue.");
    }

    /// <summary>Whether an event is switched on. A setting that can't be read switches nothing off.</summary>
    static bool TrackingEnabled(string eventName)
    {
        if (Json.ReadObject(Stage.Settings.GetString(StoredSwitch)) is not { } switches)
            return true;
        if (IsOff("enabled"))
            return false;

        Log.Note($"check tracking on: {KeyOf(eventName)}");
        return !IsOff(KeyOf(eventName));

        bool IsOff(string key) => bool.TryParse($"{switches.GetValueOrDefault(key)}", out var isOn) && !isOn;
    }
}
