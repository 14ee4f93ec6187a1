namespace Glyphora.Engine;

public sealed partial class Stage
{
    SettingsStore? settings;
    string? dataFolder;

    /// <summary>What this game keeps between runs.</summary>
    public static SettingsStore Settings => Current.settings ??= new SettingsStore();

    /// <summary>Where this game keeps files of its own; a folder that is soon forgotten unless one was given.</summary>
    public static string DataFolder =>
        Current.dataFolder ??= Directory.CreateTempSubdirectory("glyphora-").FullName;

    /// <summary>Gives the game a folder to remember in. The program does this before anything else starts.</summary>
    public void RememberIn(string folder)
    {
        dataFolder = folder;
        settings = new SettingsStore(Path.Combine(folder, "settings.json"));
    }
}
