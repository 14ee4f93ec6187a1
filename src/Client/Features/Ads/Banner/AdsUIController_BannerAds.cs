namespace Glyphora.Client.Features.Ads;

/// <summary>Shows or hides the banner as the rules allow, and knows how much of the canvas's height it takes.</summary>
public sealed class AdsUIController_BannerAds(AdsUIController controller) : Component
{
    bool hasInit;
    int regionHeight;

    public float GetBannerHeight() => regionHeight;

    public float GetBannerCanvasHeight() => Stage.Screen.Canvas.Y;

    public void ShowOrHideBanner()
    {
        if (ApplovinMaxPlugin.Instance is not { } platform)
            return;

        if (!hasInit)
            platform.BannerAdsStateChanged += OnBannerStateChanged;
        hasInit = true;

        if (controller.BannerAdsAllowed)
            platform.ShowBanner();
        else
            platform.HideBanner();
    }

    void OnBannerStateChanged(bool isShowing)
    {
        var platform = ApplovinMaxPlugin.Instance!;
        if (isShowing && !controller.BannerAdsAllowed)
        {
            Log.Warning("AdsUIController: Heyzap had non-zero banner dimensions when !BannerAdsAllowed");
            platform.HideBanner();
            return;
        }

        regionHeight = isShowing ? (int)(platform.BannerDimensions.Height / Stage.Screen.Scale) : 0;
    }
}

/// <summary>Hides the banner as long as the screen with this component is shown.</summary>
public sealed class AdsUIController_HideBannerComponent : Component
{
    AdsUIController? blocked;

    protected override void OnEnable() => Tell(blocked = AdsUIController.Instance, isFree: false);

    protected override void OnDisable() => Tell(blocked.Alive(), isFree: true);

    static void Tell(AdsUIController? controller, bool isFree)
    {
        controller?.BannerAdsUnblocked = isFree;
        controller?.ShowOrHideBanner();
    }
}
