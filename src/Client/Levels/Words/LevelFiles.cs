namespace Glyphora.Client;

/// <summary>A file with words or levels. Its name is given without the extension.</summary>
public sealed record LevelFile(string Name, byte[] Content);

/// <summary>The JSON files of words and levels in one folder.</summary>
/// <param name="own">A folder in it whose files replace files of the same name.</param>
public sealed class LevelFiles(string root, string own = "")
{
    /// <summary>The files that come with the game.</summary>
    public static LevelFiles Shipped { get; } = new(Path.Combine(Assets.Folder, "words"));

    /// <summary>The same files, except for those that the product replaces.</summary>
    public LevelFiles Of(GameNames product) => new(root, $"{product}");

    public byte[]? Read(string name) => new[] { own, "" }
        .Select(folder => Path.Combine(root, folder, name + ".json"))
        .Where(File.Exists).Select(File.ReadAllBytes).FirstOrDefault();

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
