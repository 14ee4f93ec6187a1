namespace Glyphora.Client.Features.LiveEvents;

/// <summary>What the registry calls for an event that the device makes up by itself.</summary>
interface ILocalEventSpawner
{
    void AddProxyEventHandler();
    void RemoveExpiredProxyEventHandler();
    void AddProxyEventTrackingData(Dictionary<string, object?> table);

    /// <returns>Null if the event has another type.</returns>
    TZEventHandler? MakeHandler(string type);
}

/// <summary>
/// A manager that makes up an event on the device, such as an offer, and keeps one handler for it in the registry. Its
/// feature adds it with <c>AddManager</c>.
/// </summary>
public abstract class LocalGameEventSpawner<TFeature, THandler> : MonoSingleton<TFeature>, ILocalEventSpawner
    where TFeature : LocalGameEventSpawner<TFeature, THandler>
    where THandler : TZEventHandler, new()
{
    public virtual bool IsFeatureUnlocked => true;

    /// <summary>The event's handler; null while the event doesn't run.</summary>
    public static THandler? Handler =>
        (THandler?)Registry?.CurrentEventHandlers.FirstOrDefault(handler => handler.GetType() == typeof(THandler));

    static TavroEventsController? Registry => TavroEventsController.Instance;

    void ILocalEventSpawner.AddProxyEventHandler()
    {
        if (!CanAddProxyEvent())
            return;

        var record = new GameEventV2 { Type = GetProxyEventTrackingName() };
        PopulateProxyEvent(record);
        if (record.TimeStart > DateTimeCheat.ServerNow)
            return;

        GameEventsManager.Instance?.UpdateGameEvent(record);
        if (Handler is { } running)
        {
            UpdateProxyEventHandler(running);
            return;
        }

        var handler = new THandler();
        var isAdmitted = Registry!.Admit(handler, record, () => UpdateProxyEventHandler(handler));
        Log.Note($"{(isAdmitted ? "Added" : "InValidated By")} Handler {typeof(THandler).Name}");
    }

    void ILocalEventSpawner.RemoveExpiredProxyEventHandler()
    {
        if (Handler is not { IsInSight: false } handler || !ShouldRemoveProxyEvent(handler))
            return;

        Registry!.Remove(handler);
        IPrizeEvent.Settle(handler);
        Log.Note($"Removed Expired Handler {typeof(THandler).Name}");
    }

    void ILocalEventSpawner.AddProxyEventTrackingData(Dictionary<string, object?> table) =>
        AddProxyEventTrackingData(table);

    TZEventHandler? ILocalEventSpawner.MakeHandler(string type) =>
        type == GetProxyEventTrackingName() ? new THandler() : null;

    /// <summary>
    /// Reports whether the event is active. If the registry has already reported the same type, this replaces its
    /// value.
    /// </summary>
    protected virtual void AddProxyEventTrackingData(Dictionary<string, object?> table)
    {
        var name = GetProxyEventTrackingName();
        var isActive = Registry!.GetOrderedEventHandlers().Exists(handler => handler.EventType == name);
        if (TavroEventsController.TypeLookup.ContainsKey(name) || !table.ContainsKey($"EA {name}"))
            table[$"EA {name}"] = isActive;
        else
            Log.Error($"LocalGameEventSpawner:AddProxyEventTrackingData, property with name {name} already exists");
    }

    protected override void OnStart()
    {
        Registry?.Spawners.Add(this);
        InitSpwaner();
    }

    protected virtual void InitSpwaner() { }

    /// <summary>
    /// The event's name in the analytics. It is also the type of its record, unless <see cref="PopulateProxyEvent"/>
    /// changes that.
    /// </summary>
    protected abstract string GetProxyEventTrackingName();

    /// <summary>
    /// Whether the event can begin. Asked at every update of the events. Usually true if the feature is unlocked and
    /// has no <see cref="Handler"/> yet.
    /// </summary>
    protected abstract bool CanAddProxyEvent();

    /// <summary>Sets the times of the new record.</summary>
    protected virtual void PopulateProxyEvent(GameEventV2 record) { }

    protected virtual void UpdateProxyEventHandler(THandler handler) { }

    /// <summary>Whether the handler has to go. It is removed without a call of its OnEventEnded or Dispose.</summary>
    protected abstract bool ShouldRemoveProxyEvent(THandler handler);
}
