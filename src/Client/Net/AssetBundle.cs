using System.IO.Compression;

namespace Glyphora.Client;

/// <summary>
/// Pictures, fonts and sounds for one feature in one file, a zip archive. They are known without their ending.
/// </summary>
public sealed class AssetBundle
{
    /// <summary>In bytes, of all that is in it. Pictures and sounds are hardly larger than their archive.</summary>
    const int LargestContent = 256 << 20;

    readonly Dictionary<string, byte[]> assets = new(StringComparer.OrdinalIgnoreCase);

    AssetBundle(int version) => Version = version;

    public int Version { get; }

    /// <summary>Reads a whole archive; an exception when it is damaged, or much larger than it looks.</summary>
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

    /// <summary>An archive can say anything about its sizes, so only what comes out of it counts.</summary>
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
