using System.Text.Json;
using System.Text.Json.Serialization;

namespace Glyphora.Server;

/// <summary>
/// What the game offers its players. The files are read again whenever one has changed, so that anyone can switch a
/// feature on and see it. A broken edit is reported once, and the last good tuning stays in force.
/// </summary>
/// <param name="layers">Folders or single files, each laid over those before it.</param>
sealed class Tuning(IEnumerable<string> layers, ILogger logger)
{
    static readonly JsonSerializerOptions Strict = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow, // a misspelt name would switch nothing on
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    readonly Lock reading = new();
    readonly List<string> layers = [.. layers];
    readonly Dictionary<string, Type> claimed = [];
    volatile Dictionary<string, object?> sections = [];
    List<(string Path, DateTime Written, long Length)>? seen;

    /// <summary>
    /// Claims a top-level section, and returns what reads its present value. A type with rules of its own is an
    /// <see cref="IJsonOnDeserialized"/> that throws a <see cref="JsonException"/>, which is logged with file and line.
    /// </summary>
    public Func<T> Section<T>(string name) where T : new()
    {
        claimed.Add(name, typeof(T));
        return () => Current<T>(name);
    }

    /// <summary>The present value of a section, whoever has claimed it.</summary>
    public T Current<T>(string name) where T : new() => sections.GetValueOrDefault(name) is T section ? section : new();

    public void Lay(string layer)
    {
        lock (reading)
            layers.Add(layer);
        Refresh();
    }

    public void Refresh()
    {
        lock (reading)
        {
            try
            {
                var files = layers.OrderBy(HeightOf).Select(FilesOf).ToList();
                var now = files.SelectMany(layer => layer).Select(Stamp).ToList();
                if (seen?.SequenceEqual(now) == true)
                    return;

                seen = now;
                sections = Read(new MergedFiles(files));
            }
            catch (Exception problem) when (problem is JsonException or IOException or UnauthorizedAccessException)
            {
                var instead = sections.Count > 0 ? "the last good one stays in force" : "and so nothing is offered yet";
                logger.LogError("The tuning can't be used, {Instead}: {Why}", instead, problem.Message);
            }
        }
    }

    /// <summary>
    /// The height of a layer. The folder "everything" is made for all products, so the files of a single product lie
    /// above it.
    /// </summary>
    static int HeightOf(string layer) => Path.GetFileName(layer) switch
    {
        "shipped" => 0,
        "everything" => 1,
        _ => 2,
    };

    static string[] FilesOf(string layer) =>
        Directory.Exists(layer) ? [.. Directory.GetFiles(layer, "*.json").Order(StringComparer.Ordinal)] : [layer];

    static (string, DateTime, long) Stamp(string path) =>
        new FileInfo(path) is { Exists: true } file ? (path, file.LastWriteTimeUtc, file.Length) : (path, default, -1);

    Dictionary<string, object?> Read(MergedFiles merged)
    {
        var read = new Dictionary<string, object?>();
        foreach (var (name, section) in merged.Root)
        {
            if (!claimed.TryGetValue(name, out var type))
                throw merged.Fault(name, $"No feature has this section. Known are: {string.Join(", ", claimed.Keys)}.");

            try
            {
                read[name] = section.Deserialize(type, Strict);
            }
            catch (JsonException unfit)
            {
                throw merged.Fault(name + unfit.Path?.TrimStart('$'), MergedFiles.Reason(unfit));
            }
        }

        return read;
    }
}
