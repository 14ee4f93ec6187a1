using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.GameOfTheDay;

/// <summary>The icon of one of our games. While it is loading, an empty tile is shown.</summary>
public sealed class GameIcon : Painting
{
    SKImage? icon;

    public GameIcon() => Margin = 40;

    public SKImage? Icon
    {
        get => icon;
        set => Change(ref icon, value);
    }

    /// <summary>The file name of an icon; null if the name could lead to another folder.</summary>
    public static string? FileOf(string assetName) =>
        assetName == "" || assetName.IndexOfAny(['/', '\\', ':']) >= 0 ? null : $"networkgameicon{assetName}";

    /// <summary>The icon, if it can be shown without a download; otherwise null.</summary>
    public static SKImage? Find(string assetName) => FileOf(assetName) is { } file
        ? ImageRequest.LoadFromPreCache(file) ?? ImageRequest.LoadLocally(file)
        : null;

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        using var tile = Shapes.Rounded(box.Shrunk(2), box.Width * 0.22f);
        canvas.DropShadow(tile, look.Skin.Shadow.Opacity(0.45f), drop: box.Width * 0.03f, blur: box.Width * 0.06f);
        Surfaces.Enamel(canvas, look.Skin.Info, tile);
        if (icon != null)
            canvas.DrawImage(icon, box, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }
}
