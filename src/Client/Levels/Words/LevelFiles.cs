namespace Glyphora.Client;

/// <summary>A file of words or levels, by its name without the extension.</summary>
public sealed record LevelFile(string Name, byte[] Content);

/// <summary>The JSON files of words and levels in one folder.</summary>
public sealed class LevelFiles(string root)
{
    /// <summary>Those that come with the game.</summary>
    public static LevelFiles Shipped { get; } = new(Path.Combine(Assets.Folder, "words"));

    public byte[]? Read(string name)
    {
        var path = Path.Combine(root, name + ".json");
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    /// <summary>Every file of a folder; nothing when there is no such folder.</summary>
    public List<LevelFile> ReadFolder(string name)
    {
        var files = new List<LevelFile>();
        var folder = Path.Combine(root, name);
        if (Directory.Exists(folder))
        {
            foreach (var path in Directory.GetFiles(folder, "*.json"))
                files.Add(new LevelFile(Path.GetFileNameWithoutExtension(path), File.ReadAllBytes(path)));
        }

        return files;
    }
}
