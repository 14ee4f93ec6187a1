/*
 * Registers each tracker with PluginObserverManager on construction and derives its status text
 * from two flags that subclasses set, IsInitialized and IsEventTrackingWorking.
 */
namespace Glyphora.Client;

/// <summary>A tracker whose state testers can look up.</summary>
public abstract class ObservedTracker : Tracker, PluginObserver
{
    protected ObservedTracker(string pluginName)
    {
        PluginName = pluginName;
        // Runs before the subclass's constructor body, so observers can meet a tracker that isn't
        // initialized yet.
        PluginObserverManager.Instance.AddObserver(this);
    }

    public ObserverType Type => ObserverType.Tracker;

    public string PluginName { get; }

    public bool IsInitialized { get; protected set; }

    public bool IsWorking => IsEventTrackingWorking;

    public string ErrorMessage => !IsInitialized ? "Not initialized!"
        : IsWorking ? "Plugin initialized. Event Tracking is working correctly. "
        : "Plugin initialized. Event Tracking is not being used. ";
}
