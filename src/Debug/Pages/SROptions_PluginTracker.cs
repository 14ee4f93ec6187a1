namespace Glyphora.Debug;

[Page("Plugin Tracker")]
public sealed class SROptions_PluginTracker : VelmoraSROptionsParent<SROptions_PluginTracker>
{
}
