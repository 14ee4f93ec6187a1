namespace Glyphora.Client.Levels;

/// <summary>The JSON files of words and levels in one folder. They are named without their extension.</summary>
public sealed class LevelFiles(string root)
{
    /// <summary>Those that come with the game.</summary>
    public static LevelFiles Shipped { get; } = new(Path.Combine(Assets.Folder, "words"));

    public byte[]? Read(string name)
    {
        var path = Path.Combine(root, name + ".json");
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    /// <summary>Every file of a folder with its name; nothing when there is no such folder.</summary>
    public IEnumerable<(string Name, byte[] Content)> ReadFolder(string name)
    {
        var folder = Path.Combine(root, name);
        return Directory.Exists(folder)
            ? Directory.EnumerateFiles(folder, "*.json")
                .Order(StringComparer.Ordinal)
                .Select(path => (Path.GetFileNameWithoutExtension(path), File.ReadAllBytes(path)))
            : [];
    }
}
