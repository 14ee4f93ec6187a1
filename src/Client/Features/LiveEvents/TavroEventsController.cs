using System.Collections;
using static Glyphora.Client.Features.LiveEvents.EventNotifications;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>What a feature registers for a type of event.</summary>
/// <param name="TrackingName">The name of the type in the analytics.</param>
/// <param name="Reminder">Tells a new player that such an event runs; null if nothing does.</param>
public sealed record EventKind(Func<TZEventHandler> MakeHandler, string TrackingName, EventReminder? Reminder);

/// <param name="Tag">Names the reminder in the analytics and its text in the other languages.</param>
public sealed record EventReminder(string Text, string Tag)
{
    /// <summary>Whether there is such an event for this player, such as in their language.</summary>
    public Func<bool> IsOffered { get; init; } = () => true;
}

/// <summary>
/// The registry of the running events, with one handler for each type. An event's feature registers its handler once,
/// when the game starts: <c>TavroEventsController.Add&lt;WildWeekendHandler&gt;("WildWordWeekend");</c>
/// </summary>
public sealed partial class TavroEventsController : MonoSingleton<TavroEventsController>
{
    const string BegunKey = "events_begun";

    readonly List<TZEventHandler> handlers = [];
    int listed;
    bool isWordRegionLoaded, isGameSceneReady;

    sealed class Additions
    {
        public readonly Dictionary<string, EventKind> Types = [];
    }

    public static IReadOnlyDictionary<string, EventKind> TypeLookup => Stage.One<Additions>().Types;

    /// <summary>Whether there is an event to show.</summary>
    public static bool EventsEnabled => Instance?.GetCurrentEventsCount > 0;

    public int GetCurrentEventsCount => Those(handler => handler.IsEventValid() && IsListed(handler)).Count;

    public bool EventsDisplayable => Meta.IsEventsDisplayable;

    public bool IsEventButtonPositionOccupied => handlers.Exists(handler => handler.OccupiesButtonPosition());

    /// <summary>The handlers of the running events, in the order in which they came.</summary>
    public IReadOnlyList<TZEventHandler> CurrentEventHandlers =>
        QAHACK_SingleEventKeyIndex < 0 ? handlers : [.. handlers.Skip(QAHACK_SingleEventKeyIndex).Take(1)];

    /// <summary>For testers: the number of the only handler that the game knows; -1 if it knows all.</summary>
    public int QAHACK_SingleEventKeyIndex { get; private set; } = -1;

    internal List<ILocalEventSpawner> Spawners { get; } = [];

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static IReadOnlyList<GameEventV2> Records => GameEventsManager.Instance?.GetGameEvents ?? [];

    /// <summary>
    /// Registers the handler for a type of event. A later call for the same type replaces it, as a product's own
    /// handler does.
    /// </summary>
    /// <param name="type">The "type" of the event's entry in the server's tuning, below assets/game/server.</param>
    /// <param name="trackingName">The name of the type in the analytics, where it has another.</param>
    public static void Add<T>(string type, string? trackingName = null, EventReminder? reminder = null)
        where T : TZEventHandler, new() =>
        Stage.One<Additions>().Types[type] = new(() => new T(), trackingName ?? type, reminder);

    /// <summary>The handler of this class, while its event runs.</summary>
    public static T? Running<T>() where T : TZEventHandler => Instance?.handlers.OfType<T>().FirstOrDefault();

    public static void OnEventHandlerProgress(IDictionary? data) =>
        Bus.Post(null, OnGameEventHandlerProgress, data);

    /// <summary>Reports for every type whether an event of that type is active.</summary>
    public static void InjectEventsTrackingData(Dictionary<string, object?> table, bool onlyTrackEnabledEvents = false)
    {
        foreach (var (type, kind) in TypeLookup)
        {
            var record = Records.FirstOrDefault(run => run.Type == type);
            if (record == null && onlyTrackEnabledEvents)
                continue;
            var name = kind.TrackingName;
            if (!table.TryAdd($"EA {name}", record is { InExpireInterval: false }))
                Log.Error($"TavroEventsController:InjectEventsTrackingData, property with name {name} alrady exist");
        }

        Instance?.Spawners.ForEach(spawner => spawner.AddProxyEventTrackingData(table));
        Instance?.AppendAmplitudeUserProperties(table);
    }

    public TZEventHandler? GetHandlerForEvent(string type) =>
        CurrentEventHandlers.FirstOrDefault(handler => handler.EventType == type);

    public bool HasHandler(Type exactly) => CurrentEventHandlers.Any(handler => handler.GetType() == exactly);

    /// <summary>
    /// The events for buttons and for the list. The highest rank comes first, and then the event that ends first.
    /// </summary>
    public List<TZEventHandler> GetOrderedEventHandlers() =>
    [
        .. Those(IsListed).OrderByDescending(handler => handler.GetPriorityWeight())
            .ThenBy(handler => handler.GetTimeEnd()),
    ];

    public TZEventHandler? GetOrderedEventHandlersByIndex(int index) =>
        GetOrderedEventHandlers().ElementAtOrDefault(index);

    /// <summary>
    /// The event for the round button: one with a reward, or else the one with the latest progress, or else the one
    /// that ends first.
    /// </summary>
    /// <param name="suits">If given, only events for which this is true are considered.</param>
    public TZEventHandler? GetGameSceneOrderedEventHandler(
        bool inDailyChallenge, Func<TZEventHandler, bool>? suits = null)
    {
        if (StandStill)
            return null;

        var shown = Those(handler => IsListed(handler) &&
            handler.ShouldShowInDailyChallenge(inDailyChallenge) && suits?.Invoke(handler) != false);
        return shown.Find(handler => handler.NeedsRoundButton()) ??
            shown.Find(handler => handler.IsRewardReadyToCollect()) ??
            shown.Where(each => each.LastProgressTimestamp() != 0 && !each.IsExcludedFromGameSceneButtonOrdering())
                .MaxBy(handler => handler.LastProgressTimestamp()) ??
            shown.MinBy(handler => handler.GetTimeEnd());
    }

    /// <summary>For testers: the type of the only event that the game knows, or a text for all.</summary>
    public string QAHACK_CurrentSingleEventTypeKey =>
        handlers.ElementAtOrDefault(QAHACK_SingleEventKeyIndex)?.EventType ?? "ALL EVENTS";

    /// <summary>For testers: lets the game know only the next event, and after the last one all events again.</summary>
    /// <returns><see cref="QAHACK_CurrentSingleEventTypeKey"/>.</returns>
    public string QAHACK_ToggleSingleEvent()
    {
        QAHACK_SingleEventKeyIndex = QAHACK_SingleEventKeyIndex + 1 < handlers.Count
            ? QAHACK_SingleEventKeyIndex + 1
            : -1;
        Bus.Post(this, OnGameEventControllerUpdate);
        return QAHACK_CurrentSingleEventTypeKey;
    }

    /// <summary>Prepares a handler, and adds it if its event is valid.</summary>
    /// <param name="prepare">Called if the event is valid, before the handler is told about the level.</param>
    internal bool Admit(TZEventHandler handler, GameEventV2 record, Action? prepare = null)
    {
        handler.PreInit(record);
        handler.Init(record);
        record.TellUnread();
        if (!handler.IsEventValid())
            return false;

        prepare?.Invoke();
        handlers.Add(handler);
        if (isWordRegionLoaded)
            Tell(handler, late => late.OnWordRegionLoaded());
        if (isGameSceneReady)
            Tell(handler, late => late.OnGameSceneInit());
        return true;
    }

    internal void Remove(TZEventHandler handler) => handlers.Remove(handler);

    /// <summary>Lets the buttons choose anew when an event has left the list only because its time is over.</summary>
    void CheckListed()
    {
        if (GetCurrentEventsCount == listed)
            return;

        listed = GetCurrentEventsCount;
        Bus.Post(this, OnGameEventControllerUpdate);
    }

    /// <summary>
    /// Updates the handlers. Events that have ended are removed first, so that another run of the same type gets a new
    /// handler.
    /// </summary>
    void OnGameEventDataReceived()
    {
        foreach (var record in GameEventsManager.Instance?.TakeExpired(IsInSight) ?? [])
            Log.Try(() => PayUnhandled(record), $"The prize of the event {record} could not be paid");
        foreach (var handler in handlers.ToArray())
            Tell(handler, DropIfEnded);
        foreach (var record in Records.ToArray())
        {
            if (handlers.Find(handler => handler.EventType == record.Type) is { } known)
            {
                Tell(known, handler => handler.OnDataUpdated(record));
                record.TellUnread();
            }
            else
                Log.Try(() => Create(record), $"The event {record} could not begin");
        }

        Spawners.ForEach(spawner => Log.Try(spawner.AddProxyEventHandler, $"{spawner} could not add its event"));
        Spawners.ForEach(spawner => Log.Try(spawner.RemoveExpiredProxyEventHandler, $"{spawner} failed"));
        Bus.Post(this, OnGameEventControllerUpdate);
    }

    bool IsInSight(GameEventV2 record) =>
        handlers.Exists(handler => handler.EventType == record.Type && handler.IsInSight);

    void DropIfEnded(TZEventHandler handler)
    {
        if (handler.IsInSight)
            return;

        var hasEnded = !handler.IsEventLocal() &&
            !Records.Any(record => record.Type == handler.EventType && record.Id == handler.MyEvent.Id);
        if (!hasEnded && handler.IsEventValid())
            return;

        handlers.Remove(handler);
        if (hasEnded)
        {
            Tell(handler, IPrizeEvent.Settle);
            Tell(handler, End);
        }

        handler.Dispose();
    }

    /// <summary>
    /// Pays what waits in an expired run that has no handler. Either the game was closed when it ended, or the event
    /// isn't offered in the player's language.
    /// </summary>
    void PayUnhandled(GameEventV2 record)
    {
        if (handlers.Exists(running => running.EventType == record.Type))
            return;

        var handler = TypeLookup.GetValueOrDefault(record.Type)?.MakeHandler() ??
            Spawners.Select(spawner => spawner.MakeHandler(record.Type)).FirstOrDefault(made => made != null);
        if (handler is not IPrizeEvent prize || !prize.Remembers(record))
            return;

        handler.PreInit(record);
        handler.Init(record);
        IPrizeEvent.Settle(handler);
        End(handler);
        handler.Dispose();
    }

    static void End(TZEventHandler handler)
    {
        handler.OnEventEnded();
        if (handler.MyEvent.MasterEnable)
            handler.ForgetRun();
    }

    /// <summary>
    /// Makes the handler for a record. If that isn't possible yet, it is tried again at the next update.
    /// </summary>
    void Create(GameEventV2 record)
    {
        if (!TypeLookup.TryGetValue(record.Type, out var kind) && record.Name == "")
            Log.Note($"no type declared for event of {record.Type}"); // its feature has made it up, and handles it
        else if (kind == null)
            Log.Error($"no type declared for event of {record.Type}, though the tuning has it as \"{record.Name}\"");
        else if (!HasBegun(record) && !EventsDisplayable)
            Log.Note($"player level not met for server events unlock level: {App.GetGameEcon().EventsUnlockLevel}");
        else if (!GameEcon.IsEnabledAndLevelMet(Meta.EventPlayerLevel, record.MinPlayerLevel, HasBegun(record)))
            Log.Note($"player level not met for event: {record.Type}");
        else if (!Admit(kind.MakeHandler(), record))
            Log.Note($"InValidated By Handler {record.Type}");
        else if (!HasBegun(record))
        {
            var begun = PlainLists.GetInts(BegunKey).Where(id => Records.Any(known => known.Id == id));
            PlainLists.SetInts(BegunKey, begun.Append(record.Id));
        }
    }

    /// <summary>Whether the player has been in this run before. It then stays, whatever level it needs now.</summary>
    static bool HasBegun(GameEventV2 record) => PlainLists.GetInts(BegunKey).Contains(record.Id);

    static bool IsListed(TZEventHandler handler) => !handler.EventCompleted() && !handler.IsEventHidden();

    List<TZEventHandler> Those(Func<TZEventHandler, bool> that) =>
        [.. CurrentEventHandlers.Where(handler => Ask(handler, that))];

    /// <summary>Calls a handler. If it throws, the error is logged, and the other events and the game go on.</summary>
    static void Tell(TZEventHandler handler, Action<TZEventHandler> what) => Ask(handler, told =>
    {
        what(told);
        return true;
    });

    static T? Ask<T>(TZEventHandler handler, Func<TZEventHandler, T> question)
    {
        try
        {
            return question(handler);
        }
        catch (Exception exception)
        {
            Log.Error($"The event {handler.EventType} failed", exception);
            return default;
        }
    }
}
