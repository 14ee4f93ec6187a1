namespace Glyphora.Client;

public enum ObserverType
{
    Tracker,
    AdNetwork,
    TrackerAndAdNetwork,
    PurchaseBridge,
}

/// <summary>A connection to a service that tells testers its state. It registers itself when it is created.</summary>
public interface PluginObserver
{
    ObserverType Type { get; }
    string PluginName { get; }

    /// <summary>The state in words, even when there is no error.</summary>
    string ErrorMessage { get; }

    bool IsWorking { get; }
    bool IsInitialized { get; }
}

public sealed class PluginObserverManager
{
    readonly List<PluginObserver> observers = [];

    public static PluginObserverManager Instance => Stage.One<PluginObserverManager>();

    public IReadOnlyList<PluginObserver> Observers => observers;

    public void AddObserver(PluginObserver observer) => observers.Add(observer);

    /// <summary>The states of all connections of a type, by their names.</summary>
    public Dictionary<string, string> Status(ObserverType type)
    {
        var takesBoth = type is ObserverType.Tracker or ObserverType.AdNetwork;
        return observers.Where(one => one.Type == type || takesBoth && one.Type == ObserverType.TrackerAndAdNetwork)
            .DistinctBy(one => one.PluginName)
            .ToDictionary(one => one.PluginName, one => one.ErrorMessage);
    }
}
