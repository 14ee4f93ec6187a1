namespace Glyphora.Client.Features.Reminders;

/// <summary>The server's pictures for reminders. They are fetched ahead, as the server may be gone by then.</summary>
public static class ReminderPictures
{
    /// <summary>What this run of the game has asked for. The next one asks again for what could not be had.</summary>
    sealed class Asked : HashSet<string>;

    /// <param name="address">Of a picture anywhere, or "/files/…" for one of the game server's.</param>
    /// <returns>The name of the file in which it will be; empty for what is no address of a file.</returns>
    public static string Fetch(string? address)
    {
        var name = GetFileNameFromURL(address ?? "");
        if (name != "" && App.NetworkManager.ServerURL != "" && Stage.One<Asked>().Add(name) &&
            !ImageRequest.ImageInLocal(name))
        {
            var end = address!.LastIndexOf(name, StringComparison.Ordinal);
            QueuedResourceDownloader.Instance.DownloadAsset(name, address[..end], callback: null);
        }

        return name;
    }

    public static string GetFileNameFromURL(string url)
    {
        var name = url.Split('?', '#')[0].Split('/') is [_, .., var last] ? last : "";
        return name.Trim('.') == "" || name.IndexOfAny(Path.GetInvalidFileNameChars()) >= 0 ? "" : name;
    }
}
