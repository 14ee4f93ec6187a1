using System.Collections;
using static Glyphora.Client.Features.LiveEvents.EventNotifications;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// The registry of the events that run: one handler for each type. An event's feature says once, when the game starts:
/// <c>TavroEventsController.Add&lt;WildWeekendHandler&gt;("WildWordWeekend");</c>
/// </summary>
public sealed partial class TavroEventsController : MonoSingleton<TavroEventsController>
{
    readonly List<TZEventHandler> handlers = [];
    bool isWordRegionLoaded, isGameSceneReady;

    sealed class Additions
    {
        public readonly Dictionary<string, Func<TZEventHandler>> Types = [];
        public readonly Happening<IReadOnlyList<GameEventV2>> Passed = new("the events are brought up to date");
    }

    public static IReadOnlyDictionary<string, Func<TZEventHandler>> TypeLookup => Stage.One<Additions>().Types;

    /// <summary>After each pass, with the records: for what a run has left behind that ended unseen.</summary>
    public static Happening<IReadOnlyList<GameEventV2>> OnPass => Stage.One<Additions>().Passed;

    /// <summary>There is an event to show.</summary>
    public static bool EventsEnabled => Instance?.GetCurrentEventsCount > 0;

    public int GetCurrentEventsCount => Those(handler => handler.IsEventValid() && IsListed(handler)).Count;

    public bool EventsDisplayable => Meta.IsEventsDisplayable;

    public bool IsEventButtonPositionOccupied =>
        Lightning.LightningLevelsEventHandler.Instance?.IsLightningPeriod == true;

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<TZEventHandler> CurrentEventHandlers =>
        QAHACK_SingleEventKeyIndex < 0 ? handlers : [.. handlers.Skip(QAHACK_SingleEventKeyIndex).Take(1)];

    /// <summary>For testers: the game knows only the handler at this place; -1 for all.</summary>
    public int QAHACK_SingleEventKeyIndex { get; private set; } = -1;

    internal List<ILocalEventSpawner> Spawners { get; } = [];

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static IReadOnlyList<GameEventV2> Records => GameEventsManager.Instance?.GetGameEvents ?? [];

    /// <summary>A later one for the same type takes its place, as a product's own handler does.</summary>
    public static void Add<T>(string type) where T : TZEventHandler, new() =>
        Stage.One<Additions>().Types[type] = () => new T();

    /// <summary>The handler of this class, while its event runs.</summary>
    public static T? Running<T>() where T : TZEventHandler => Instance?.handlers.OfType<T>().FirstOrDefault();

    public static void OnEventHandlerProgress(IDictionary? data) =>
        Bus.Post(null, OnGameEventHandlerProgress, data);

    /// <summary>Says for every type whether it is active.</summary>
    public static void InjectEventsTrackingData(Dictionary<string, object?> table, bool onlyTrackEnabledEvents = false)
    {
        foreach (var type in TypeLookup.Keys)
        {
            var (record, name) = (Records.FirstOrDefault(run => run.Type == type), TZEventHandler.TrackingName(type));
            if (record == null && onlyTrackEnabledEvents)
                continue;
            if (!table.TryAdd($"EA {name}", record is { InExpireInterval: false }))
                Log.Error($"TavroEventsController:InjectEventsTrackingData, property with name {name} alrady exist");
        }

        Instance?.Spawners.ForEach(spawner => spawner.AddProxyEventTrackingData(table));
        Instance?.AppendAmplitudeUserProperties(table);
    }

    public TZEventHandler? GetHandlerForEvent(string type) =>
        CurrentEventHandlers.FirstOrDefault(handler => handler.EventType == type);

    public bool HasHandler(Type exactly) => CurrentEventHandlers.Any(handler => handler.GetType() == exactly);

    /// <summary>For buttons and the list: the weightiest first, then what ends soonest.</summary>
    public List<TZEventHandler> GetOrderedEventHandlers() =>
    [
        .. Those(IsListed).OrderByDescending(handler => handler.GetPriorityWeight())
            .ThenBy(handler => handler.GetTimeEnd()),
    ];

    public TZEventHandler? GetOrderedEventHandlersByIndex(int index) =>
        GetOrderedEventHandlers().ElementAtOrDefault(index);

    /// <summary>For the round button: one with a reward, or the last that has moved, or the next to end.</summary>
    /// <param name="suits">Narrows the choice.</param>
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

    /// <summary>For testers.</summary>
    public string QAHACK_CurrentSingleEventTypeKey =>
        handlers.ElementAtOrDefault(QAHACK_SingleEventKeyIndex)?.EventType ?? "ALL EVENTS";

    /// <summary>For testers: narrows the game to the next event, and after the last to all again.</summary>
    /// <returns>What it knows now.</returns>
    public string QAHACK_ToggleSingleEvent()
    {
        QAHACK_SingleEventKeyIndex = QAHACK_SingleEventKeyIndex + 1 < handlers.Count
            ? QAHACK_SingleEventKeyIndex + 1
            : -1;
        Bus.Post(this, OnGameEventControllerUpdate);
        return QAHACK_CurrentSingleEventTypeKey;
    }

    /// <summary>Makes a handler ready, and takes it in unless it turns out invalid.</summary>
    /// <param name="prepare">Runs on a valid one, before it is told of the level.</param>
    internal bool Admit(TZEventHandler handler, GameEventV2 record, Action? prepare = null)
    {
        handler.PreInit(record);
        handler.Init(record);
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

    /// <summary>Events that have ended go first, so that the next run gets a fresh handler.</summary>
    void OnGameEventDataReceived()
    {
        foreach (var handler in handlers.ToArray())
            Tell(handler, DropIfEnded);
        foreach (var record in Records.ToArray())
        {
            if (handlers.Find(handler => handler.EventType == record.Type) is { } known)
                Tell(known, handler => handler.OnDataUpdated(record));
            else
                Log.Try(() => Create(record), $"The event {record} could not begin");
        }

        Spawners.ForEach(spawner => Log.Try(spawner.AddProxyEventHandler, $"{spawner} could not add its event"));
        Spawners.ForEach(spawner => Log.Try(spawner.RemoveExpiredProxyEventHandler, $"{spawner} failed"));
        OnPass.Raise(Records);
        Bus.Post(this, OnGameEventControllerUpdate);
    }

    void DropIfEnded(TZEventHandler handler)
    {
        var hasEnded = !handler.IsEventLocal() &&
            !Records.Any(record => record.Type == handler.EventType && record.Id == handler.MyEvent.Id);
        if (!hasEnded && handler.IsEventValid())
            return;

        handlers.Remove(handler);
        if (hasEnded)
            Tell(handler, ended => ended.OnEventEnded());
        handler.Dispose();
    }

    /// <summary>A record that gets no handler is tried again at the next pass.</summary>
    void Create(GameEventV2 record)
    {
        if (!TypeLookup.TryGetValue(record.Type, out var make))
            Log.Note($"no type declared for event of {record.Type}");
        else if (!EventsDisplayable)
            Log.Note($"player level not met for server events unlock level: {App.GetGameEcon().EventsUnlockLevel}");
        else if (!GameEcon.IsEnabledAndLevelMet(Meta.EventPlayerLevel, record.MinPlayerLevel))
            Log.Note($"player level not met for event: {record.Type}");
        else if (!Admit(make(), record))
            Log.Note($"InValidated By Handler {record.Type}");
    }

    static bool IsListed(TZEventHandler handler) => !handler.EventCompleted() && !handler.IsEventHidden();

    List<TZEventHandler> Those(Func<TZEventHandler, bool> that) =>
        [.. CurrentEventHandlers.Where(handler => Ask(handler, that))];

    /// <summary>One event that fails keeps no other from its turn, and never stops the game.</summary>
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
