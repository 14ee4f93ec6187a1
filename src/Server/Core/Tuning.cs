using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Glyphora.Server;

/// <summary>
/// What the game offers its players. The files are read again whenever one has changed, so that anyone can switch a
/// feature on and see it. A broken edit is reported once, and the last good tuning stays in force.
/// </summary>
/// <param name="layers">Folders or single files, each laid over those before it.</param>
/// <param name="lastGood">The file that keeps the last good tuning for the next start.</param>
/// <param name="slips">Names what the game won't understand; null if the game does so itself.</param>
sealed class Tuning(IEnumerable<string> layers, string lastGood, ILogger logger, Slips? slips = null)
{
    static readonly JsonSerializerOptions Strict = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
        Converters = { new TuningNumber<int>(), new TuningNumber<double>(), new TuningNumber<decimal>() },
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
                var merged = new MergedFiles(files);
                sections = Read(merged);
                Keep(merged.Root);
                foreach (var slip in slips?.In(merged) ?? [])
                    logger.LogWarning("The game can't use a line of the tuning: {Slip}", slip);
            }
            catch (Exception problem) when (IsInTheFiles(problem))
            {
                var instead =
                    sections.Count > 0 || TryRead([lastGood]) ? "the last good one stays in force"
                    : TryRead(FilesOf(layers.MinBy(HeightOf)!)) ? "and so only the shipped one is in force"
                    : "and so nothing is offered yet";
                logger.LogError("The tuning can't be used, {Instead}: {Why}", instead, problem.Message);
            }
        }
    }

    static bool IsInTheFiles(Exception problem) =>
        problem is JsonException or IOException or UnauthorizedAccessException;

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

    void Keep(JsonObject tuning)
    {
        try
        {
            Private.Write(lastGood, tuning.ToJsonString());
        }
        catch (Exception problem) when (IsInTheFiles(problem))
        {
            logger.LogError("The next start won't know this tuning: {Why}", problem.Message);
        }
    }

    /// <summary>Uses these files alone, if they fit. The last good tuning may be from another version.</summary>
    bool TryRead(string[] files)
    {
        try
        {
            sections = Read(new MergedFiles([files]));
            return true;
        }
        catch (Exception problem) when (IsInTheFiles(problem))
        {
            return false;
        }
    }

    Dictionary<string, object?> Read(MergedFiles merged)
    {
        var read = new Dictionary<string, object?>();
        foreach (var (name, section) in merged.Root)
        {
            if (!claimed.TryGetValue(name, out var type))
                throw merged.Fault(name, $"No feature has this section. Known are: {string.Join(", ", claimed.Keys)}.");

            if (Unread(section, type, name).FirstOrDefault() is (var path, { } known))
                throw merged.Fault(path, $"Nobody reads this. Known here are: {string.Join(", ", known)}.");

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

    /// <summary>
    /// The members that a section's type doesn't have, by their paths, with the names of those that it has. A misspelt
    /// name would switch nothing on.
    /// </summary>
    static IEnumerable<(string Path, IEnumerable<string> Known)> Unread(JsonNode? node, Type type, string path)
    {
        var form = Strict.GetTypeInfo(type);
        var members = form.Properties.Where(member => member.Set != null || member.AssociatedParameter != null)
            .ToDictionary(member => member.Name, member => member.PropertyType);
        return (node, form.Kind) switch
        {
            (JsonObject values, JsonTypeInfoKind.Object) => values.SelectMany(value =>
                members.TryGetValue(value.Key, out var inner)
                    ? Unread(value.Value, inner, $"{path}.{value.Key}")
                    : [($"{path}.{value.Key}", members.Keys.Order())]),
            (JsonObject values, JsonTypeInfoKind.Dictionary) =>
                values.SelectMany(value => Unread(value.Value, form.ElementType!, $"{path}.{value.Key}")),
            (JsonArray values, JsonTypeInfoKind.Enumerable) =>
                values.Index().SelectMany(value => Unread(value.Item, form.ElementType!, $"{path}[{value.Index}]")),
            _ => [],
        };
    }
}
