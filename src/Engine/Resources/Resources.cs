using System.Reflection;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// What the game is made of besides code, found by path without extension: "pictures/fox", "game/texts/en".
/// Something missing is told once, and replaced by something that shows or does no harm.
/// </summary>
public sealed class Resources
{
    readonly Dictionary<string, SKImage> pictures = [];
    readonly HashSet<string> missed = [];
    Dictionary<string, string>? files;
    string? folder;

    /// <summary>Where all of it lies. It is found by itself; set it to play with other resources.</summary>
    public string Folder
    {
        get => folder ??= FindFolder();
        set => (folder, files) = (value, null);
    }

    /// <summary>
    /// Sees every picture before the game does, and may return another in its place. It gets null for a name that
    /// no file has, so the game can draw some pictures itself.
    /// </summary>
    public Func<string, SKImage?, SKImage?>? Finish { get; set; }

    /// <summary>Path without extension, from the resources' folder, to the file.</summary>
    Dictionary<string, string> Files => files ??= ListFiles();

    /// <summary>A picture from the folder "pictures". It belongs to the resources: don't dispose it.</summary>
    public SKImage Picture(string name)
    {
        if (!pictures.TryGetValue(name, out var picture))
        {
            var file = Path($"pictures/{name}");
            picture = file == null ? null : SKImage.FromEncodedData(file);
            picture = Finish == null ? picture : Finish(name, picture);
            pictures[name] = picture ??= Missing($"pictures/{name}", "picture", DrawQuestion());
        }

        return picture;
    }

    /// <summary>A file's text, or nothing at all when it is missing.</summary>
    public string Text(string path) =>
        Path(path) is { } file ? File.ReadAllText(file) : Missing(path, "text", "");

    public byte[] Data(string path) =>
        Path(path) is { } file ? File.ReadAllBytes(file) : Missing(path, "file", Array.Empty<byte>());

    /// <summary>The file itself, for those who read it in their own way.</summary>
    /// <returns>Null when there is none, which is nobody's fault yet.</returns>
    public string? Path(string path) => Files.GetValueOrDefault(path);

    /// <summary>The paths of everything in a folder and below it, in alphabetical order.</summary>
    public IReadOnlyList<string> In(string inFolder) =>
        [.. Files.Keys.Where(path => path.StartsWith($"{inFolder}/", StringComparison.OrdinalIgnoreCase)).Order(StringComparer.Ordinal)];

    T Missing<T>(string path, string kind, T instead)
    {
        if (missed.Add(path))
            Log.Warning($"The {kind} \"{path}\" is missing in {Folder}.");
        return instead;
    }

    Dictionary<string, string> ListFiles()
    {
        var found = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        if (!Directory.Exists(Folder))
        {
            Log.Error($"The game's pictures, sounds and texts are missing: there is no folder {Folder}.");
            return found;
        }

        foreach (var file in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories))
        {
            var path = System.IO.Path.ChangeExtension(System.IO.Path.GetRelativePath(Folder, file), null);
            found[path.Replace('\\', '/')] = file;
        }

        return found;
    }

    /// <summary>Beside the program when it was published, else where the build says that it made them.</summary>
    static string FindFolder()
    {
        var beside = System.IO.Path.Combine(AppContext.BaseDirectory, "assets");
        if (Directory.Exists(beside))
            return beside;

        return AppDomain.CurrentDomain.GetAssemblies()
            .SelectMany(assembly => assembly.GetCustomAttributes<AssemblyMetadataAttribute>())
            .FirstOrDefault(note => note.Key == "Assets")?.Value ?? beside;
    }

    /// <summary>Stands out on every screen, so that a tester sees what is missing and where.</summary>
    static SKImage DrawQuestion()
    {
        const int size = 64;
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        using var paint = new SKPaint { Color = SKColors.Black };
        surface.Canvas.Clear(SKColors.Magenta);
        surface.Canvas.DrawRect(0, 0, size / 2, size / 2, paint);
        surface.Canvas.DrawRect(size / 2, size / 2, size / 2, size / 2, paint);
        return surface.Snapshot();
    }
}
