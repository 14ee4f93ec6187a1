/*
 * Sends events to the impression service once its dependency check has succeeded. The constructor
 * starts that check, and its callback sets IsInitialized; TrackEvent drops events until then, and
 * for good if the check fails. Values are converted to string, long or double before sending.
 */
namespace Glyphora.Client;

/// <summary>Reports impressions. It starts by itself, and events that come before it is ready are lost.</summary>
public sealed class FirebasePlugin : ObservedTracker
{
    public FirebasePlugin() : base("Firebase") => InitializeFirebaseAndStart();

    static IImpressionService Service => AnalyticsServices.Current.Impressions;

    public override void TrackEvent(string eventName, Extras data)
    {
        if (!IsInitialized)
            return;

        var parameters = new Dictionary<string, object?>();
        foreach (var (key, value) in data)
        {
            // Convert.ToInt64 would throw an OverflowException above 9223372036854775807, so one
            // such value drops the whole event.
            if (value is ulong and > (ulong)long.MaxValue)
            {
                Log.Error($"FirebasePlugin: Unable to convert value {key} to valid string/long/double value");
                return;
            }

            // An int 3 becomes a long, a decimal 4.99 a double, true the text "True" and null an
            // empty text.
            parameters[key] = value switch
            {
                double or decimal => Convert.ToDouble(value),
                sbyte or byte or short or ushort or int or uint or long or ulong => Convert.ToInt64(value),
                _ => $"{value}",
            };
        }

        Service.LogEvent(KeyOf(eventName), parameters);
    }

    public override void TrackEvent(string eventName, string propertyName, string propertyValue) =>
        TrackEvent(eventName, new Dictionary<string, object?>());

    void InitializeFirebaseAndStart() => Service.CheckDependencies(status =>
    {
        IsInitialized = status == IImpressionService.Available;
        if (IsInitialized)
            Log.Note("FirebasePlugin : Plugin is initialized");
        else
            Log.Error($"Could not resolve all Firebase dependencies: {status}");
    });
}
