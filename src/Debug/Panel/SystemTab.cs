/*
 * Lays out three cards of names and values: configuration, plugins and load times. The values are
 * read once, while building, and stay as they are; DebugPanel makes the tab anew whenever it is
 * turned to.
 */
namespace Glyphora.Debug;

/// <summary>What runs here: the build, the player, and how the services are doing.</summary>
static class SystemTab
{
    public static void Build(SceneObject place)
    {
        var cards = Bench.Scroll(place).Content;
        // Each commit title is preceded by two line breaks, which makes Bench.Named put the log
        // below its name instead of beside it.
        Add("App Config",
            ("Game", App.Configuration.AppConfig.GameName),
            ("Built", $"{BuildInfo.BuildTime}"),
            ("ENV", App.Configuration.AppConfig.ProductionServerURL == "" ? "Local" : "Production"),
            ("Branch", BuildInfo.Branch),
            ("Client", DeviceIdPlugin.GetClientVersion()),
            ("Bucket", App.Player.PlayerBucket),
            ("Player Created At", $"{App.Player.CreatedAt}"),
            ("Github Log", string.Concat(BuildInfo.Commits.Select(title => $"\n\n{title}"))));
        Add("Plugins", [.. PluginObserverManager.Instance.Observers.Select(
            plugin => (plugin.PluginName, $"{plugin.ErrorMessage}"))]);
        // With an empty name, Bench.Named returns the text alone.
        Add("Load Times", ("", LoadTimer.Instance.GetLoadTimeInfo().TrimEnd()));

        void Add(string title, params (string Name, string Text)[] entries)
        {
            var rows = Bench.Card(cards, title);
            foreach (var (name, text) in entries)
                Bench.Value(rows, name, Bench.Named(name, text));
        }
    }
}
