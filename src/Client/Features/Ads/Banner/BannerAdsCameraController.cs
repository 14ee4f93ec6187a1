using SkiaSharp;

namespace Glyphora.Client.Features.Ads;

/// <summary>
/// Keeps a strip of the window free for the banner, so that it covers nothing. The canvas makes way, and with it every
/// camera, also those that come later.
/// </summary>
public sealed class BannerAdsCameraController : MonoSingleton<BannerAdsCameraController>
{
    /// <summary>Above all that the game draws: what slides off the canvas goes under the strip.</summary>
    public const int Order = 9000;

    /// <summary>Of the window's height.</summary>
    const float Strip = 0.092f;

    // Viewports, in parts of the window from its lower left corner.
    public static readonly SKRect NoBannerRect = new(0, 0, 1, 1);
    public static readonly SKRect TopBannerSafeRect = new(0, 0, 1, 1 - Strip);
    public static readonly SKRect BottomBannerSafeRect = new(0, Strip, 1, 1);

    SceneObject? backing;

    public bool IsShowingBanner =>
        Meta.AlwaysShowAdsBanner || ApplovinMaxPlugin.Instance?.CurrentBannerState == BannerState.Showing;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>What is left for the game.</summary>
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

    /// <summary>Keeps a thing where the strip is, and as large.</summary>
    public static void FillStrip(SceneObject thing, BannerPosition position) => thing.Add(new Shaped(_ =>
    {
        var (screen, isTop) = (thing.Stage.Screen, position == BannerPosition.top);
        thing.Size = screen.View with { Y = isTop ? screen.Strips.Above : screen.Strips.Below };
        thing.Y = (screen.View.Y + thing.Height) / (isTop ? 2 : -2);
    }));

    protected override void OnStart()
    {
        ApplovinMaxPlugin.Instance?.BannerStateChangedCallback += UpdateLogic;
        UpdateLogic();
    }

    /// <summary>Seen only where the banner isn't.</summary>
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
