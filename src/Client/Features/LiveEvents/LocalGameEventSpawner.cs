namespace Glyphora.Client.Features.LiveEvents;

/// <summary>The steps that the registry runs for an event that no server announces.</summary>
interface ILocalEventSpawner
{
    void AddProxyEventHandler();
    void RemoveExpiredProxyEventHandler();
    void AddProxyEventTrackingData(Dictionary<string, object?> table);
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

    /// <summary>Its handler, while the event runs.</summary>
    public static THandler? Handler =>
        (THandler?)Registry?.CurrentEventHandlers.FirstOrDefault(handler => handler.GetType() == typeof(THandler));

    static TavroEventsController? Registry => TavroEventsController.Instance;

    void ILocalEventSpawner.AddProxyEventHandler()
    {
        if (!CanAddProxyEvent())
            return;

        var record = new GameEventV2 { Type = GetProxyEventTrackingName() };
        PopulateProxyEvent(record);
        if (record.TimeStart > DateTimeCheat.UtcNow)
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
        if (Handler is not { } handler || !ShouldRemoveProxyEvent(handler))
            return;

        Registry!.Remove(handler);
        Log.Note($"Removed Expired Handler {typeof(THandler).Name}");
    }

    void ILocalEventSpawner.AddProxyEventTrackingData(Dictionary<string, object?> table) =>
        AddProxyEventTrackingData(table);

    /// <summary>A type that the registry knows too is in the table already; the spawner knows better.</summary>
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

    /// <summary>Its name in the analytics, and its record's type unless that is changed.</summary>
    protected abstract string GetProxyEventTrackingName();

    /// <summary>Asked at every pass. Usually: it is unlocked, and has no <see cref="Handler"/>.</summary>
    protected abstract bool CanAddProxyEvent();

    /// <summary>Gives the new record its times.</summary>
    protected virtual void PopulateProxyEvent(GameEventV2 record) { }

    protected virtual void UpdateProxyEventHandler(THandler handler) { }

    /// <summary>A handler that goes this way is neither told nor disposed.</summary>
    protected abstract bool ShouldRemoveProxyEvent(THandler handler);
}
