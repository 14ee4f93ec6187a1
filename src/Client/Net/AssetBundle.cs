using System.IO.Compression;

namespace Glyphora.Client;

/// <summary>
/// Pictures, fonts and sounds for one feature in one file, a zip archive. They are known without their ending.
/// </summary>
public sealed class AssetBundle
{
    readonly Dictionary<string, byte[]> assets = new(StringComparer.OrdinalIgnoreCase);

    AssetBundle(int version) => Version = version;

    public int Version { get; }

    /// <summary>Reads a whole archive; an exception when it is damaged.</summary>
    public static AssetBundle Open(byte[] content, int version)
    {
        var bundle = new AssetBundle(version);
        using var archive = new ZipArchive(new MemoryStream(content));
        foreach (var entry in archive.Entries)
        {
            using var reader = entry.Open();
            using var asset = new MemoryStream();
            reader.CopyTo(asset);
            bundle.assets[Path.GetFileNameWithoutExtension(entry.Name)] = asset.ToArray();
        }

        return bundle;
    }

    public byte[]? Find(string name) => assets.GetValueOrDefault(name);
}
