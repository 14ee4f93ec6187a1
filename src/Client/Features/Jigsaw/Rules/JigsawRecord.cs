using System.Text.Json.Serialization;
using SkiaSharp;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>What a jigsaw event has both while it runs and after its end: a name and a picture.</summary>
public abstract class JigsawRecord
{
    /// <summary>The names of the pictures that are being downloaded.</summary>
    sealed class Awaited : HashSet<string>;

    [JsonPropertyName("id"), JsonPropertyOrder(-1)] public int EventId { get; set; } = -1;

    [JsonPropertyName("theme")] public string? Theme { get; set; }

    [JsonPropertyName("img")] public string? ImageLink { get; set; }

    /// <summary>The name of the file that keeps the picture; "" if the link has no usable name.</summary>
    [JsonIgnore]
    public string ImageName =>
        ImageLink?.Split('/', '\\')[^1] is { } name && !name.Contains("..") && name != "." ? name : "";

    /// <summary>
    /// The text for something that the server has sent. If it is no key of our texts, it is shown as it is.
    /// </summary>
    public static string Say(string? sent) =>
        sent != null && Localization.Instance.Has(sent) ? Localization.Localize(sent) : sent ?? "";

    /// <summary>Downloads the picture, unless it is here or on its way. It is read when it is first shown.</summary>
    public void LoadImageFromServer()
    {
        if (ImageName != "" && !ImageRequest.ImageInLocal(ImageName))
            Download();
    }

    /// <summary>Downloads the picture, unless it is on its way.</summary>
    public void Download()
    {
        var name = ImageName;
        var awaited = Stage.One<Awaited>();
        if (name != "" && awaited.Add(name))
            ImageRequest.Download(ImageLink!, name, (_, _) => awaited.Remove(name), () => awaited.Remove(name));
    }

    /// <summary>The picture; null until it has arrived. It belongs to the cache, and must not be disposed.</summary>
    public SKImage? GetTexture() =>
        ImageName == "" || Stage.One<Awaited>().Contains(ImageName) ? null : ImageRequest.LoadLocally(ImageName);

    private protected static string? Text(JsonDictionary data, string key) =>
        data.Data.GetValueOrDefault(key)?.ToString();

    /// <summary>The elements of a list that are whole numbers.</summary>
    private protected static List<int>? Numbers(JsonDictionary data, string key) => data.GetList(key)?
        .Select(Json.As<int>).OfType<int>().ToList();
}
