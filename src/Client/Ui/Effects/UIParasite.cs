using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Puts a downloaded picture in the place of the one beside it.</summary>
public sealed class UIParasite(string bundleName, string assetName) : Component
{
    protected override void OnCreate()
    {
        if (ResourceLoader.Instance.GetTextureFromBundle(bundleName, assetName) is not { } image)
            return;

        var smooth = new SKSamplingOptions(SKFilterMode.Linear);
        Get<Picture>()?.Enabled = false;
        Object.Add(new Painted((canvas, box) => canvas.DrawImage(image, box, smooth)));
    }
}
