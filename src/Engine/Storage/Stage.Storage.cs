namespace Glyphora.Engine;

public sealed partial class Stage
{
    SettingsStore? settings;
    string? dataFolder;
    bool remembers;

    /// <summary>What this game keeps between runs.</summary>
    public static SettingsStore Settings => Current.settings ??= new SettingsStore();

    /// <summary>Where this game keeps files of its own; a folder that is soon forgotten unless one was given.</summary>
    public static string DataFolder =>
        Current.dataFolder ??= Directory.CreateTempSubdirectory("glyphora-").FullName;

    /// <summary>A file of settings in the data folder. A game that was given no folder forgets it.</summary>
    public static SettingsStore OpenStore(string name) =>
        Current.remembers ? new SettingsStore(Path.Combine(DataFolder, name)) : new SettingsStore();

    /// <summary>Gives the game a folder to remember in. The program does this before anything else starts.</summary>
    public void RememberIn(string folder)
    {
        dataFolder = folder;
        remembers = true;
        settings = OpenStore("settings.json");
    }
}
