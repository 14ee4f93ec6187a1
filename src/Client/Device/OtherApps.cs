namespace Glyphora.Client;

/// <summary>Our other games on the player's machine.</summary>
public interface IOtherApps
{
    /// <returns>A character for each package: "0" for one that isn't installed.</returns>
    string CheckInstalledApps(IReadOnlyList<string> packages);

    /// <param name="referrer">A text that tells the other game where the player comes from.</param>
    void Open(string package, string referrer);
}

/// <summary>Finds our other games on a desktop. A game that was played counts as installed.</summary>
public sealed class OtherApps : IOtherApps
{
    IOtherApps? other;

    public static IOtherApps Current
    {
        get => Stage.One<OtherApps>().other ?? Stage.One<OtherApps>();
        set => Stage.One<OtherApps>().other = value;
    }

    /// <summary>The folder that contains the data folders of our games; null when that isn't known.</summary>
    public string? FamilyFolder { get; set; }

    public string CheckInstalledApps(IReadOnlyList<string> packages) => string.Concat(packages.Select(package =>
        FamilyFolder != null && Sibling(package) is { } game && Directory.Exists(Path.Combine(FamilyFolder, game))
            ? '1'
            : '0'));

    /// <summary>Opens the page that says how to start that game. Our games are in no store.</summary>
    public void Open(string package, string referrer)
    {
        if (Sibling(package) is { } game)
            SharePlugin.OpenURL($"{InstalledAppsPlugin.IMAGE_SERVER_URL}{game.ToLowerInvariant()}.html?{referrer}");
        else
            Log.Note($"{package} is no game of ours.");
    }

    static string? Sibling(string package) =>
        Enum.GetNames<GameNames>().FirstOrDefault(game => game.Equals(package, StringComparison.OrdinalIgnoreCase));
}
