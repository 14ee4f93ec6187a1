using SkiaSharp;

namespace Glyphora.Client.Spare;

/// <summary>Replaces the picture on the same object by a downloaded one.</summary>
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
