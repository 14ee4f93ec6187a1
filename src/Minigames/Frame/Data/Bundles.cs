using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>Names the pictures of downloaded bundles, so that they can be shown like any other.</summary>
public static class Bundles
{
    /// <summary>The bundle with the icons of the games and the ranks. It is downloaded at every start.</summary>
    public const string Framework = "minigames_framework";

    public static bool Has(string bundle) => App.DLCManager?.IsAssetAvailable(bundle) == true;

    /// <returns>The picture's name. Null while the bundle isn't there, or if it has no such picture.</returns>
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
