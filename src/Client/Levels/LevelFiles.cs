using System.Reflection;

namespace Glyphora.Client.Levels;

/// <summary>The JSON files of words and levels in one folder. They are named without their extension.</summary>
public sealed class LevelFiles(string root)
{
    /// <summary>Those that come with the game: beside a published program, else where the build makes them.</summary>
    public static LevelFiles Shipped { get; } = new(Path.Combine(FindAssets(), "words"));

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

    static string FindAssets()
    {
        var beside = Path.Combine(AppContext.BaseDirectory, "assets");
        return Directory.Exists(beside) ? beside : typeof(LevelFiles).Assembly
            .GetCustomAttributes<AssemblyMetadataAttribute>()
            .FirstOrDefault(entry => entry.Key == "Assets")?.Value ?? beside;
    }
}
