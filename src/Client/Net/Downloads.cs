namespace Glyphora.Client;

/// <summary>Downloads files from the content server.</summary>
static class Downloads
{
    const int LargestFile = 64 << 20;

    /// <summary>Fetches a whole file. Throws an exception if it can't be had as a whole.</summary>
    /// <param name="url">An address, or "/files/…" for a file of the game server.</param>
    public static Task<byte[]> Fetch(string url, TimeSpan timeout)
    {
        var source = App.NetworkManager.Locate(url);
        return Task.Run(() => Fetch(source, timeout));
    }

    /// <summary>Fetches a whole file for a worker thread, which can't ask the game where its server is.</summary>
    public static async Task<byte[]> Fetch(Destination source, TimeSpan timeout)
    {
        using var time = source.Limit(timeout);
        return await source.Send(HttpMethod.Get, null, LargestFile, time.Token);
    }

    /// <summary>
    /// The path of a file in a folder. Throws an exception if the name, which others chose, leads out of the folder.
    /// </summary>
    public static string PathIn(string folder, string name)
    {
        var root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        var path = Path.GetFullPath(Path.Combine(root, name));
        return path.StartsWith(root) && path.Length > root.Length
            ? path
            : throw new ArgumentException($"{name} is no name for a file in {folder}.");
    }

    /// <summary>Stores a file. It is written beside its place first, so that nobody ever finds half of it.</summary>
    public static void Store(string path, byte[] content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var beside = $"{path}.{Guid.NewGuid():N}.new";
        File.WriteAllBytes(beside, content);
        File.Move(beside, path, overwrite: true);
    }
}
