using System.Collections;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Called with the name of a file and its picture, which is null when there is none.</summary>
public delegate void PictureHandler(string fileName, SKImage? picture);

/// <summary>
/// Downloads pictures from the content server, and keeps them in a folder under names that the caller chooses.
/// </summary>
public static class ImageRequest
{
    static readonly TimeSpan Timeout = TimeSpan.FromSeconds(20);

    /// <summary>The pictures that were read in this run.</summary>
    sealed class Cache : Dictionary<string, SKImage>;

    public static string StorageImgPath => Path.Combine(Stage.DataFolder, "images");

    /// <summary>Fetches a picture, even if there is one of that name already.</summary>
    /// <param name="imgError">
    /// Called after <paramref name="imgComplete"/> when there was an error, and alone when there is no network.
    /// </param>
    /// <param name="destroy">Whether to forget the request, and never call back, once another scene is on.</param>
    /// <param name="save">Whether to keep the picture for <see cref="LoadLocally"/>.</param>
    public static void Download(
        string url, string fileName, PictureHandler imgComplete, Action? imgError = null, bool destroy = false,
        bool save = true)
    {
        if (App.NetworkManager.Reachable)
            Stage.Current.Routines.Run(Execute(url, fileName, imgComplete, imgError, destroy, save));
        else
            imgError?.Invoke();
    }

    public static bool ImageInLocal(string fileName) => File.Exists(Downloads.PathIn(StorageImgPath, fileName));

    /// <summary>A picture that was downloaded before; null when there is none.</summary>
    public static SKImage? LoadLocally(string fileName)
    {
        var cache = Stage.One<Cache>();
        if (!cache.TryGetValue(fileName, out var picture) &&
            ImageLoadingController.GetTexture2D(Downloads.PathIn(StorageImgPath, fileName)) is { } read)
            cache[fileName] = picture = read;
        return picture;
    }

    /// <summary>Deletes a downloaded picture from the disk. What shows it at the moment isn't affected.</summary>
    public static void DeleteLocalAsset(string fileName) => File.Delete(Downloads.PathIn(StorageImgPath, fileName));

    /// <summary>A picture that is shipped with the game; null if there is none of this name.</summary>
    public static SKImage? LoadFromPreCache(string fileName) =>
        Assets.Find($"pictures/precached/{fileName.Replace(".png", "")}") is { } path
            ? ImageLoadingController.GetTexture2D(path)
            : null;

    static IEnumerator Execute(
        string url, string fileName, PictureHandler imgComplete, Action? imgError, bool destroy, bool save)
    {
        var scene = Stage.Current.Scenes.Active.Name;
        var source = App.NetworkManager.Locate(url);
        var download = Task.Run(() => FetchPicture(source));
        yield return download;
        if (destroy && Stage.Current.Scenes.Active.Name != scene)
            yield break;

        if (!download.IsCompletedSuccessfully)
        {
            Transfers.Explain($"The download of {url}", download);
            imgComplete(fileName, null);
            if (download.IsFaulted)
                imgError?.Invoke();
            yield break;
        }

        var (content, picture) = download.Result;
        if (save)
        {
            Log.Try(
                () => Downloads.Store(Downloads.PathIn(StorageImgPath, fileName), content),
                $"The picture {fileName} could not be saved");
        }

        imgComplete(fileName, picture);
    }

    static async Task<(byte[] Content, SKImage Picture)> FetchPicture(Destination source)
    {
        var content = await Downloads.Fetch(source, Timeout);
        return (content, ImageLoadingController.Decode(content) ?? throw new InvalidDataException("it is no picture"));
    }
}

/// <summary>Reads pictures from files.</summary>
public static class ImageLoadingController
{
    /// <summary>The picture in the file; null when there is no file or no picture in it.</summary>
    public static SKImage? GetTexture2D(string path) => File.Exists(path) ? Decode(File.ReadAllBytes(path)) : null;

    public static SKImage? Decode(byte[] content)
    {
        // An encoded image decodes itself when it is first drawn, which would hold that frame.
        using var encoded = SKImage.FromEncodedData(content);
        return encoded?.ToRasterImage(ensurePixelData: true);
    }
}
