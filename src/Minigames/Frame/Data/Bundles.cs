using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>Gives the pictures of downloaded bundles names, so that they are shown like any other.</summary>
public static class Bundles
{
    /// <summary>The games' icons and the ranks'. Every start fetches it.</summary>
    public const string Framework = "minigames_framework";

    public static bool Has(string bundle) => App.DLCManager?.IsAssetAvailable(bundle) == true;

    /// <returns>Null while the bundle isn't there, and where it has no such picture.</returns>
    public static string? PictureOr(string bundle, string name)
    {
        if (!Has(bundle) || ResourceLoader.Instance.GetTextureFromBundle(bundle, name) is not { } image)
            return null;

        var known = $"{bundle}/{name}";
        Pictures.Add(known, canvas =>
            canvas.DrawImage(image, SKRect.Create(512, 512), new SKSamplingOptions(SKFilterMode.Linear)));
        return known;
    }
}
