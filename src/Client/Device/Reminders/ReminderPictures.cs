namespace Glyphora.Client;

/// <summary>
/// Fetches the server's pictures for reminders in advance, because the server may be gone when the reminders are due.
/// </summary>
public static class ReminderPictures
{
    /// <summary>
    /// The pictures that were requested since the game was started. The next start requests those again that are still
    /// missing.
    /// </summary>
    sealed class Asked : HashSet<string>;

    /// <param name="address">The address of a picture, or "/files/…" for one on the game server.</param>
    /// <returns>The name of the picture's file; empty if the address has none.</returns>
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
