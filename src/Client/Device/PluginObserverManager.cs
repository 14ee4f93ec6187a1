namespace Glyphora.Client;

public enum ObserverType
{
    Tracker,
    AdNetwork,
    TrackerAndAdNetwork,
    PurchaseBridge,
}

/// <summary>The way to a service, which tells testers how it is doing. It adds itself when it is made.</summary>
public interface PluginObserver
{
    ObserverType Type { get; }
    string PluginName { get; }

    /// <summary>Its state in words, also when all is well.</summary>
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

    /// <summary>What each of that type says, by its name.</summary>
    public Dictionary<string, string> Status(ObserverType type)
    {
        var takesBoth = type is ObserverType.Tracker or ObserverType.AdNetwork;
        return observers.Where(one => one.Type == type || takesBoth && one.Type == ObserverType.TrackerAndAdNetwork)
            .DistinctBy(one => one.PluginName)
            .ToDictionary(one => one.PluginName, one => one.ErrorMessage);
    }
}
