using System.Text.Json;
using System.Text.Json.Serialization;

namespace Glyphora.Server;

/// <summary>What one product offers its players. Its file explains the members.</summary>
public sealed record Product
{
    public Dictionary<string, JsonElement> Knobs { get; set; } = [];
    public Dictionary<string, Dictionary<string, JsonElement>> Settings { get; set; } = [];
    public Experiment[] Experiments { get; set; } = [];
    public Award[] Awards { get; set; } = [];
    public Notice[] Notices { get; set; } = [];
    public bool NoServerData { get; set; }
}

public sealed record Experiment(
    string Id, string Name, string[] Buckets, Dictionary<string, Dictionary<string, JsonElement>> Settings);

public sealed record Award(string Id, string Kind, decimal? Amount = null, string? Contents = null, int? Player = null);

public sealed record Notice(string Id, string Msg, string Ack = "OK", bool Loc = false, int? Player = null);

/// <summary>
/// Reads the file again whenever it has changed, so that anyone can switch a feature on and see it. A broken edit is
/// reported once, and the last good one stays in force.
/// </summary>
public sealed class ProductFile(string path, ILogger logger)
{
    readonly Lock reading = new();
    Product product = new();
    (DateTime Written, long Length) seen;

    public Product Current
    {
        get
        {
            lock (reading)
            {
                var file = new FileInfo(path);
                var now = file.Exists ? (file.LastWriteTimeUtc, file.Length) : (default, -1);
                if (now != seen)
                {
                    seen = now;
                    Read();
                }
                return product;
            }
        }
    }

    void Read()
    {
        try
        {
            product = JsonSerializer.Deserialize(File.ReadAllBytes(path), ProductJson.Default.Product) ?? new();
        }
        catch (Exception problem) when (problem is JsonException or IOException or UnauthorizedAccessException)
        {
            logger.LogError(
                "{Path} can't be used, the last good one stays in force: {Problem}", path, problem.Message);
        }
    }
}

[JsonSourceGenerationOptions(
    PropertyNamingPolicy = JsonKnownNamingPolicy.SnakeCaseLower,
    ReadCommentHandling = JsonCommentHandling.Skip,
    AllowTrailingCommas = true,
    AllowDuplicateProperties = false,
    UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow, // a misspelt name would silently switch nothing on
    RespectNullableAnnotations = true,
    RespectRequiredConstructorParameters = true)]
[JsonSerializable(typeof(Product))]
partial class ProductJson : JsonSerializerContext;
