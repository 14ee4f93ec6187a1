using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// Takes pictures, fonts and sounds out of downloaded bundles, and keeps them. Callers first ask
/// <see cref="DLCManager.IsAssetAvailable"/> whether the bundle is there.
/// </summary>
public sealed class ResourceLoader
{
    readonly Dictionary<(string Bundle, string Asset), object?> cachedAssets = [];

    public static ResourceLoader Instance => Stage.One<ResourceLoader>();

    /// <summary>A picture from a bundle; null if the bundle has none of that name.</summary>
    public SKImage? GetTextureFromBundle(string bundle, string asset) =>
        Get(bundle, asset, ImageLoadingController.Decode);

    public SKTypeface? GetFontFromBundle(string bundle, string asset) =>
        Get(bundle, asset, content => SKTypeface.FromStream(new MemoryStream(content)));

    /// <summary>The content of a sound's file.</summary>
    public byte[]? GetSoundFromBundle(string bundle, string asset) => Get(bundle, asset, content => content);

    T? Get<T>(string bundle, string asset, Func<byte[], T?> read) where T : class
    {
        if (!cachedAssets.TryGetValue((bundle, asset), out var known))
        {
            var loaded = App.DLCManager?.GetBundle(bundle) ?? throw new InvalidOperationException(
                $"{asset} not loaded because {bundle} hasn't loaded either.");
            cachedAssets[(bundle, asset)] = known = loaded.Find(asset) is { } content ? read(content) : null;
        }

        return known as T;
    }
}
