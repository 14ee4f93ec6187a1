using System.Text.RegularExpressions;

namespace Glyphora.Client;

/// <summary>The other programs on the player's machine, and its search.</summary>
public interface IOtherApps
{
    /// <returns>A character for each package: "0" for one that isn't installed.</returns>
    string CheckInstalledApps(IReadOnlyList<string> packages);

    /// <summary>Asks the system for something that has no answer, such as "openApp".</summary>
    void Request(string what, params string[] arguments);

    bool IsTwitterInstalled { get; }
}

/// <summary>
/// A desktop, as far as the game knows: those of our games are installed that have been played, and most of what is
/// asked of it is only noted.
/// </summary>
public sealed class OtherApps : IOtherApps
{
    IOtherApps? other;

    public static IOtherApps Current
    {
        get => Stage.One<OtherApps>().other ?? Stage.One<OtherApps>();
        set => Stage.One<OtherApps>().other = value;
    }

    /// <summary>Where our games have their data folders; null when that isn't known.</summary>
    public string? FamilyFolder { get; set; }

    public bool IsTwitterInstalled => false;

    public string CheckInstalledApps(IReadOnlyList<string> packages) => string.Concat(packages.Select(package =>
        FamilyFolder != null && Sibling(package) is { } game && Directory.Exists(Path.Combine(FamilyFolder, game))
            ? '1'
            : '0'));

    /// <summary>Our games have no store. Each has a page that says how to start it.</summary>
    public void Request(string what, params string[] arguments)
    {
        if (what == "openApp" && arguments is [var package, var referrer] && Sibling(package) is { } game)
            SharePlugin.OpenURL($"{InstalledAppsPlugin.IMAGE_SERVER_URL}{game.ToLowerInvariant()}.html?{referrer}");
        else
            Log.Note($"No other program takes {what}: {string.Join(", ", arguments)}");
    }

    static string? Sibling(string package) =>
        Enum.GetNames<GameNames>().FirstOrDefault(game => game.Equals(package, StringComparison.OrdinalIgnoreCase));
}

/// <summary>Hands a text or a picture to another program.</summary>
public static partial class IntentPlugin
{
    public enum Goal
    {
        POST_A_TWEET,
    }

    public enum Network
    {
        TWITTER,
        GOOGLE_PLUS,
        CALENDAR,
    }

    public static IReadOnlyList<Goal> AvailableTask => [Goal.POST_A_TWEET];

    public static bool IsTaskAvailable(Goal goal) => AvailableTask.Contains(goal);

    public static bool IsAppInstalledInDevice(Network network) =>
        network == Network.TWITTER && OtherApps.Current.IsTwitterInstalled;

    public static void ShowIntent(Network network, string text, string filePath) =>
        OtherApps.Current.Request("showIntent", $"{network}", text, filePath);

    /// <summary>Makes a new picture known to the system's gallery.</summary>
    public static void MediaScanIntent(string filePath) => OtherApps.Current.Request("mediaScanIntent", filePath);

    /// <summary>"GoldenOrchard" gives "Golden Orchard".</summary>
    public static string DefaultMachineName(string key) => InnerCapital().Replace(key, " $0");

    [GeneratedRegex(@"(?<=\p{L})\p{Lu}")]
    private static partial Regex InnerCapital();
}

/// <summary>Tells the system's search what the player does here.</summary>
public static class AppIndexingPlugin
{
    public static void IndexAndLogAction(string name, string url, string description) =>
        OtherApps.Current.Request(nameof(IndexAndLogAction), name, url, description);

    public static void LogAction(string name, string url) => OtherApps.Current.Request("LogEndAction", name, url);

    public static void LogStartSession()
    {
        var app = App.Configuration.AppConfig;
        IndexAndLogAction(
            $"Play {app.GameName}", $"https://{app.DeeplinkScheme}.{app.DomainName}",
            App.Configuration.GameConfig.AppIndexDescription);
    }
}
