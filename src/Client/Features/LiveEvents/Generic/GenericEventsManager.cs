/*
 * Polls the server for the second feed of events and passes its entries, together with what
 * happens on the board, to the features registered for them. Once there is a handler, OnUpdate
 * requests the feed at intervals through DoRequest, and HandOut splits the reply by event type.
 * Separately, Listen hooks into the board of a coming level and relays its signals through Tell.
 * The button's badge and the popup's cards are worked out from the same handler dictionary
 * whenever they are asked for.
 */
using System.Globalization;
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// Handles the second, simpler feed of events. The server is asked for it as soon as a feature has registered.
/// </summary>
public sealed class GenericEventsManager : MonoSingleton<GenericEventsManager>
{
    public const string API_ROOT = "/api/events";

    const double DATA_SYNC_INTERVAL_SECS = 5;
    const int ReadTimeout = 20, WriteTimeout = 10;

    readonly Dictionary<string, IGenericEvent> eventHandlers = [];
    /// <summary>
    /// Starts at the minimum of DateTime, so the first update after a registration finds the
    /// interval long past and asks at once.
    /// </summary>
    DateTime lastSync;

    public enum RequestType { GET, POST, PUT }

    public static DateTime CurrentTime => DateTimeCheat.ServerNow;

    /// <summary>The button of the open scene; null if it has none.</summary>
    public GenericEventButton? EventButton { get => field.Alive(); set; }

    /// <summary>
    /// Counts the handlers that have something to show now, not those registered, so it can change
    /// without a registration.
    /// </summary>
    public int EventCount => eventHandlers.Values.Count(feature => feature.IsAvailable);

    public bool CanShowGameplayButton => EventCount > 0;

    public bool EventNotif => eventHandlers.Values.Any(feature => feature.EventNotif);

    internal bool IsShowingTutorial => eventHandlers.Values.Any(feature => feature.IsShowingTutorial);

    /// <summary>
    /// Reads a date such as "2026-03-05 14:07:09 UTC". For a text that can't be read, this is the present time.
    /// </summary>
    public static DateTime DateTimeParse(string text)
    {
        // In "2026-03-05 14:07:09 UTC" the suffix starts at index 20, so the first 20 characters
        // are parsed; the space left at the end does no harm.
        var date = text.LastIndexOf("UTC", StringComparison.Ordinal) is >= 0 and var end ? text[..end] : text;
        // Both flags are needed: the first reads the text as UTC, the second keeps the result from
        // being converted to local time.
        const DateTimeStyles utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        return DateTime.TryParse(date, CultureInfo.InvariantCulture, utc, out var parsed)
            ? parsed
            : DateTimeCheat.ServerNow;
    }

    /// <summary>Registers a feature for a type of event. Only the first feature for a type counts.</summary>
    public void RegisterEventHandler(string type, IGenericEvent feature) => eventHandlers.TryAdd(type, feature);

    /// <summary>
    /// Sends a request, which ends with the scene. A reply that only asks for a sync isn't passed on.
    /// </summary>
    public void DoRequest(
        RequestType kind, string path, Reply? parameters, Action<Reply>? onSuccess, Action<Reply?>? onFailure = null)
    {
        var network = App.NetworkManager;
        if (kind == RequestType.GET)
            network.DoGet(path, Sort, parameters, ReadTimeout, destroy: true, processParamNamedArrays: true);
        else if (kind == RequestType.POST)
            network.DoPost(path, parameters, Sort, WriteTimeout, destroy: true);
        else
            network.DoPut(path, parameters, Sort, WriteTimeout, destroy: true);

        void Sort(string url, Reply? reply)
        {
            // Only an explicit false counts as a refusal; a reply without "success" goes on to the
            // next check. With "data_flush" set, neither callback runs, so a caller must not wait
            // for one of them.
            if (reply == null || reply.GetValueOrDefault("success") is false)
                onFailure?.Invoke(reply);
            else if (!new JsonDictionary(reply).GetBool("data_flush"))
                onSuccess?.Invoke(reply);
        }
    }

    /// <summary>
    /// A feature may be available and still return null for its card; OfType drops it, so there can
    /// be fewer cards than EventCount.
    /// </summary>
    public List<SceneObject> CreatePopupCards(Flow parent) =>
    [
        .. eventHandlers.Values.Where(feature => feature.IsAvailable)
            .Select(feature => feature.GetEventListPopupCard(parent)).OfType<SceneObject>(),
    ];

    public void RefreshGenericEventButtonNotif() => EventButton?.Refresh();

    public void OnGenericEventButtonClicked() => Tell(feature => feature.OnGenericEventButtonClicked());

    public void EventsDialogTrack(string dialog)
    {
        var properties = new Dictionary<string, object?> { ["Dialog"] = dialog };
        if (dialog is "Events Slider" or "Events Slider FTUX")
            properties["Active Events"] = EventCount;
        TrackerManager.Instance.Track(Events.EVENTS_DIALOG, properties);
    }

    protected override void InitMonoSingleton() => GameFlow.Current.OnLevelComing.Add(Listen);

    protected override void OnUpdate()
    {
        // The absolute value matters when the clock is set back: a plain difference would be
        // negative and stop the polling until the old time was reached again.
        if (eventHandlers.Count == 0 || Math.Abs((CurrentTime - lastSync).TotalSeconds) <= DATA_SYNC_INTERVAL_SECS)
            return;

        // Set before the reply is there, so that the following frames don't ask again; a failed
        // request is simply followed by the next interval's.
        lastSync = CurrentTime;
        DoRequest(RequestType.GET, API_ROOT, null, HandOut);
    }

    void Listen(WordRegion board)
    {
        board.OnLevelLoaded.Add(_ => Tell(feature => feature.OnWordRegionLoaded()));
        board.OnValidWordSubmitted.Add(found =>
        {
            if (!found.IsExtra)
                Tell(feature => feature.OnValidWordSubmitted(found.Word));
        });
        board.OnInvalidWordSubmitted.Add(_ => Tell(feature => feature.OnInvalidWordSubmitted()));
        board.OnHintUsed.Add(OnHintUsed);
        board.OnMegaHintUsed.Add(OnHintUsed);
        board.OnBoardFinished.Add(_ => Tell(feature => feature.OnLevelComplete()));
    }

    void OnHintUsed(HintUsed hint) => Tell(feature => feature.OnHintUsed(hint.Word, hint.Index));

    void HandOut(Reply reply)
    {
        var entries = (new JsonDictionary(reply).GetList("events") ?? []).OfType<Reply>();
        // Grouping gives a feature all its entries in one call: for the types a, b, a, the handler
        // of a is called once with two entries. A type missing from the reply brings no call, not
        // an empty list.
        foreach (var group in entries.GroupBy(entry => $"{entry.GetValueOrDefault("event_type")}"))
        {
            if (eventHandlers.TryGetValue(group.Key, out var feature))
                Log.Try(() => feature.OnGetEventData([.. group]), $"The event {group.Key} failed");
        }
    }

    void Tell(Action<IGenericEvent> what)
    {
        // A handler must not register another type from within such a call, since adding to the
        // dictionary while it is enumerated throws.
        foreach (var (type, feature) in eventHandlers)
            Log.Try(() => what(feature), $"The event {type} failed");
    }
}
