using System.Text.Json.Serialization;
using SkiaSharp;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>What a jigsaw has while it runs and after its end: a name and a picture.</summary>
public abstract class JigsawRecord
{
    /// <summary>The pictures that are on their way.</summary>
    sealed class Awaited : HashSet<string>;

    [JsonPropertyName("id"), JsonPropertyOrder(-1)] public int EventId { get; set; } = -1;

    [JsonPropertyName("theme")] public string? Theme { get; set; }

    [JsonPropertyName("img")] public string? ImageLink { get; set; }

    /// <summary>The name under which the picture is kept; "" when the link gives none.</summary>
    [JsonIgnore]
    public string ImageName =>
        ImageLink?.Split('/', '\\')[^1] is { } name && !name.Contains("..") && name != "." ? name : "";

    /// <summary>The server sends keys of our texts. Where we have none, we say what it sent.</summary>
    public static string Say(string? sent) =>
        sent != null && Localization.Instance.Has(sent) ? Localization.Localize(sent) : sent ?? "";

    /// <summary>Asks for the picture, unless it is here or on its way.</summary>
    public void LoadImageFromServer()
    {
        var (name, awaited) = (ImageName, Stage.One<Awaited>());
        if (name != "" && GetTexture() == null && awaited.Add(name))
            ImageRequest.Download(ImageLink!, name, (_, _) => awaited.Remove(name), () => awaited.Remove(name));
    }

    /// <summary>Null until it has arrived. It belongs to the cache.</summary>
    public SKImage? GetTexture() =>
        ImageName == "" || Stage.One<Awaited>().Contains(ImageName) ? null : ImageRequest.LoadLocally(ImageName);

    private protected static string? Text(JsonDictionary data, string key) =>
        data.Data.GetValueOrDefault(key)?.ToString();

    /// <summary>The elements of a list that are whole numbers.</summary>
    private protected static List<int>? Numbers(JsonDictionary data, string key) => data.GetList(key)?
        .Select(Json.As<int>).OfType<int>().ToList();
}
