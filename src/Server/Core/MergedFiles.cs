using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server;

/// <summary>
/// Layers of JSON files as one object that knows where each of its values was written. Objects merge. Any other value,
/// a list too, is set once within a layer and replaces that of the layers below; null takes theirs away.
/// </summary>
sealed class MergedFiles
{
    static readonly JsonReaderOptions Lenient = new()
    {
        CommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    /// <summary>Where each value was written, by paths such as "awards[0].kind".</summary>
    readonly Dictionary<string, Origin> origins = [];

    sealed record Source(int Layer, string Path, byte[] Text);

    sealed record Origin(Source Source, long Position)
    {
        public override string ToString() =>
            $"{Source.Path}, line {Source.Text.AsSpan(0, (int)Position).Count((byte)'\n') + 1}";
    }

    /// <exception cref="JsonException">Its message names the file and the line.</exception>
    public MergedFiles(IEnumerable<string[]> layers)
    {
        foreach (var (layer, paths) in layers.Index())
        {
            foreach (var path in paths)
                Merge(new Source(layer, path, Encoding.UTF8.GetBytes(File.ReadAllText(path))));
        }
    }

    public JsonObject Root { get; } = [];

    /// <summary>What is wrong with a value, and where that value, or the nearest one around it, was written.</summary>
    public JsonException Fault(string path, string reason)
    {
        var known = path;
        while (!origins.ContainsKey(known))
            known = known[..^1];
        return new($"{origins[known]}: {path}: {reason}");
    }

    /// <summary>What is wrong, without the place at the end of the message, which isn't one in a file.</summary>
    public static string Reason(JsonException problem) =>
        problem.Message.Split([" Path: ", " LineNumber: "], StringSplitOptions.None)[0];

    void Merge(Source source)
    {
        var reader = new Utf8JsonReader(source.Text, Lenient);
        try
        {
            if (!reader.Read() || reader.TokenType != JsonTokenType.StartObject)
                throw new JsonException($"{new Origin(source, reader.TokenStartIndex)}: An object must stand here.");

            MergeMembers(ref reader, source, Root, "");
            reader.Read(); // nothing may follow
        }
        catch (JsonException broken) when (broken.LineNumber is { } line)
        {
            throw new JsonException($"{source.Path}, line {line + 1}: {Reason(broken)}");
        }
        catch (InvalidOperationException broken) // half a character
        {
            throw new JsonException($"{new Origin(source, reader.TokenStartIndex)}: {broken.Message}");
        }
    }

    JsonObject MergeMembers(ref Utf8JsonReader reader, Source source, JsonObject target, string prefix)
    {
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var name = reader.GetString()!;
            var path = prefix + name;
            var here = new Origin(source, reader.TokenStartIndex);
            var earlier = origins.GetValueOrDefault(path);
            origins[path] = here;
            reader.Read();

            if (reader.TokenType == JsonTokenType.StartObject && target[name] is JsonObject inner)
                MergeMembers(ref reader, source, inner, path + ".");
            else if (earlier?.Source.Layer == source.Layer)
                throw Fault(path, $"It is set already in {earlier}.");
            else if (ReadValue(ref reader, source, path) is { } value)
                target[name] = value;
            else
                target.Remove(name);
        }

        return target;
    }

    JsonNode? ReadValue(ref Utf8JsonReader reader, Source source, string path) => reader.TokenType switch
    {
        JsonTokenType.StartObject => MergeMembers(ref reader, source, [], path + "."),
        JsonTokenType.StartArray => ReadList(ref reader, source, path),
        JsonTokenType.String => reader.GetString(),
        _ => JsonNode.Parse(ref reader),
    };

    JsonArray ReadList(ref Utf8JsonReader reader, Source source, string path)
    {
        var list = new JsonArray();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            var element = $"{path}[{list.Count}]";
            origins[element] = new(source, reader.TokenStartIndex);
            list.Add(ReadValue(ref reader, source, element));
        }

        return list;
    }
}
