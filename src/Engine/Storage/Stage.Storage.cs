namespace Glyphora.Engine;

public sealed partial class Stage
{
    SettingsStore? settings;
    string? dataFolder;
    bool remembers;

    /// <summary>Raised when one of this game's files of settings is on the disk, on the thread that wrote it.</summary>
    public event Action? Written;

    /// <summary>What this game keeps between runs.</summary>
    public static SettingsStore Settings => Current.settings ??= new SettingsStore();

    /// <summary>Where this game keeps files of its own: the folder that it was given, else a temporary one.</summary>
    public static string DataFolder =>
        Current.dataFolder ??= Directory.CreateTempSubdirectory("glyphora-").FullName;

    /// <summary>A file of settings in the data folder. A game that was given no folder forgets it.</summary>
    public static SettingsStore OpenStore(string name)
    {
        var stage = Current;
        if (!stage.remembers)
            return new SettingsStore();

        var store = new SettingsStore(Path.Combine(DataFolder, name));
        store.Written += () => stage.Written?.Invoke();
        return store;
    }

    /// <summary>Gives the game a folder to remember in. The program does this before anything else starts.</summary>
    public void RememberIn(string folder)
    {
        dataFolder = folder;
        remembers = true;
        settings = OpenStore("settings.json");
    }
}
