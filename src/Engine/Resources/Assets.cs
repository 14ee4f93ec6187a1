using System.Reflection;

namespace Glyphora.Engine;

/// <summary>
/// The files that the asset build made: pictures, fonts, sounds, texts. They are known by their path without the
/// extension, such as "pictures/fox", whatever the case of its letters.
/// </summary>
public static class Assets
{
    static readonly Lazy<Dictionary<string, string>> Files = new(ListFiles);

    /// <summary>Where these files are: beside a published program, else where the build left them.</summary>
    public static string Folder { get; } = Locate();

    /// <summary>The full path of a resource's file, or null when there is none.</summary>
    public static string? Find(string name) => Files.Value.GetValueOrDefault(name);

    /// <summary>The names of everything in a folder and in those below it, in order.</summary>
    public static IEnumerable<string> In(string folder) =>
        Files.Value.Keys.Where(name => name.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase));

    static string Locate()
    {
        var beside = Path.Combine(AppContext.BaseDirectory, "assets");
        return Directory.Exists(beside)
            ? beside
            : typeof(Assets).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
                .First(entry => entry.Key == "Assets").Value!;
    }

    static Dictionary<string, string> ListFiles()
    {
        var files = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        if (!Directory.Exists(Folder))
            return files;

        foreach (var file in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories).Order())
        {
            var name = Path.ChangeExtension(Path.GetRelativePath(Folder, file), null).Replace('\\', '/');
            files.TryAdd(name, file);
        }

        return files;
    }
}
