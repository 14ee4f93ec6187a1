namespace Glyphora.Client;

/// <summary>Files from the content server.</summary>
static class Downloads
{
    const int LargestFile = 64 << 20;

    /// <summary>Fetches a whole file. Anything that keeps it from being whole is an exception.</summary>
    /// <param name="url">An address, or "/files/…" for one of the game server's.</param>
    public static Task<byte[]> Fetch(string url, TimeSpan timeout)
    {
        var source = App.NetworkManager.Locate(url);
        return Task.Run(() => Fetch(source, timeout));
    }

    /// <summary>The same for a worker, who can't ask the game where its server is.</summary>
    public static async Task<byte[]> Fetch(Destination source, TimeSpan timeout)
    {
        using var time = source.Limit(timeout);
        return await source.Send(HttpMethod.Get, null, LargestFile, time.Token);
    }

    /// <summary>
    /// The path of a file in a folder; an exception when the name, which others chose, leads out of it.
    /// </summary>
    public static string PathIn(string folder, string name)
    {
        var root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        var path = Path.GetFullPath(Path.Combine(root, name));
        return path.StartsWith(root) && path.Length > root.Length
            ? path
            : throw new ArgumentException($"{name} is no name for a file in {folder}.");
    }

    /// <summary>Writes the file beside its place first, so that nobody ever finds half of one.</summary>
    public static void Store(string path, byte[] content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var beside = $"{path}.{Guid.NewGuid():N}.new";
        File.WriteAllBytes(beside, content);
        File.Move(beside, path, overwrite: true);
    }
}
