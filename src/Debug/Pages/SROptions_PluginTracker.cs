/*
 * Writes the commits held in BuildInfo to the log as one note, separated by blank lines.
 */
namespace Glyphora.Debug;

[Page("Plugin Tracker")]
public sealed class SROptions_PluginTracker : VelmoraSROptionsParent<SROptions_PluginTracker>
{
    [Option("Plugin Tracker", "Log Gitlog", -1)]
    public void LogGitlog() => Log.Note($"Github Log\n\n{string.Join("\n\n", BuildInfo.Commits)}");
}
