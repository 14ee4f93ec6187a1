using System.IO.Compression;

namespace Glyphora.Client;

/// <summary>
/// The pictures, fonts and sounds of one feature in one file, a zip archive. Each is found by its name without the
/// ending.
/// </summary>
public sealed class AssetBundle
{
    /// <summary>
    /// The most bytes that may come out of an archive. Pictures and sounds can hardly be compressed, so real bundles
    /// stay far below.
    /// </summary>
    const int LargestContent = 256 << 20;

    readonly Dictionary<string, byte[]> assets = new(StringComparer.OrdinalIgnoreCase);

    AssetBundle(int version) => Version = version;

    public int Version { get; }

    /// <summary>Reads a whole archive. Throws an exception if it is damaged, or if too much comes out of it.</summary>
    public static AssetBundle Open(byte[] content, int version)
    {
        var bundle = new AssetBundle(version);
        var room = LargestContent;
        using var archive = new ZipArchive(new MemoryStream(content));
        foreach (var entry in archive.Entries)
        {
            using var reader = entry.Open();
            using var asset = new MemoryStream();
            Copy(reader, asset, ref room);
            bundle.assets[Path.GetFileNameWithoutExtension(entry.Name)] = asset.ToArray();
        }

        return bundle;
    }

    /// <summary>
    /// Copies an entry and counts what comes out of it, because an archive can say anything about its sizes.
    /// </summary>
    static void Copy(Stream from, Stream to, ref int room)
    {
        var piece = new byte[1 << 16];
        while (from.Read(piece) is > 0 and var length)
        {
            room -= length;
            if (room < 0)
                throw new InvalidDataException($"the bundle holds more than {LargestContent >> 20} MB");
            to.Write(piece, 0, length);
        }
    }

    public byte[]? Find(string name) => assets.GetValueOrDefault(name);
}
