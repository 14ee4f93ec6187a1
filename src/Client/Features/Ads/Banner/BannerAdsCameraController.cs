using SkiaSharp;

namespace Glyphora.Client.Features.Ads;

/// <summary>
/// Keeps a strip of the window free for the banner, so that it covers nothing. The canvas and all cameras use the rest
/// of the window.
/// </summary>
public sealed class BannerAdsCameraController : MonoSingleton<BannerAdsCameraController>
{
    /// <summary>
    /// The strip's order, above all that the game draws. What slides off the canvas goes under the strip.
    /// </summary>
    public const int Order = 9000;

    /// <summary>The height of the strip, as a part of the window's height.</summary>
    const float Strip = 0.092f;

    // The parts of the window that the game can have, counted from the lower left corner.
    public static readonly SKRect NoBannerRect = new(0, 0, 1, 1);
    public static readonly SKRect TopBannerSafeRect = new(0, 0, 1, 1 - Strip);
    public static readonly SKRect BottomBannerSafeRect = new(0, Strip, 1, 1);

    SceneObject? backing;

    public bool IsShowingBanner =>
        Meta.AlwaysShowAdsBanner || ApplovinMaxPlugin.Instance?.CurrentBannerState == BannerState.Showing;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>The part of the window that is left for the game.</summary>
    public SKRect GetRekt() => !IsShowingBanner ? NoBannerRect : ApplovinMaxPlugin.BannerPosition switch
    {
        BannerPosition.bottom => BottomBannerSafeRect,
        BannerPosition.top => TopBannerSafeRect,
        _ => NoBannerRect,
    };

    public void UpdateLogic()
    {
        var view = GetRekt();
        Stage.Screen.KeepFree(above: 1 - view.Bottom, below: view.Top);
        backing?.Destroy();
        backing = IsShowingBanner ? AddBacking() : null;
    }

    /// <summary>Keeps an object in the place of the strip, and in its size.</summary>
    public static void FillStrip(SceneObject thing, BannerPosition position) => thing.Add(new Shaped(_ =>
    {
        var screen = thing.Stage.Screen;
        var isTop = position == BannerPosition.top;
        thing.Size = screen.View with { Y = isTop ? screen.Strips.Above : screen.Strips.Below };
        thing.Y = (screen.View.Y + thing.Height) / (isTop ? 2 : -2);
    }));

    protected override void OnStart()
    {
        ApplovinMaxPlugin.Instance?.BannerStateChangedCallback += UpdateLogic;
        UpdateLogic();
    }

    /// <summary>Adds a ground for the strip. It can be seen only where the banner doesn't cover it.</summary>
    SceneObject AddBacking()
    {
        var strip = new SceneObject("Strip [BACC]", Object);
        FillStrip(strip, ApplovinMaxPlugin.BannerPosition);
        strip.Add(new Raised { Order = Order });
        if (Meta.UseCustomBGForBannerAdsCam)
            strip.Add(new Painting(AdArt.Felt));
        else
            strip.Add(new Sheet(CompanyDevices.Instance.CompanyDevice ? SKColors.Red : SKColors.Black));
        return strip;
    }
}
