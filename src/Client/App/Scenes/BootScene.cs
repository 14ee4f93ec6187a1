using Glyphora.Client.Device;

namespace Glyphora.Client;

/// <summary>The scene that every start and every relaunch goes through.</summary>
public static class BootScene
{
    public static void Build(Scene scene, string? product)
    {
        new SceneObject(nameof(AppLoader)).Add(new AppLoader { Product = product });
        new SceneObject(nameof(Bootstrapper)).Add<Bootstrapper>();
        new SceneObject(nameof(ScreenFaderV2)).Fill().Add<ScreenFaderV2>();

        var splash = new SceneObject("Splash").Fill();
        splash.Add(new SplashScreenController
        {
            CompanyLogoScreen = new("Company", splash),
            GameLogoScreen = new("Game", splash),
            GameLogo = new("Logo", splash),
            ProgressBar = new("Bar", splash),
            TipArea = new("Tip", splash),
            ShowProgress = _ => { },
            ShowTip = _ => { },
        });
        new SceneObject(nameof(UserConsentManager)).Add<UserConsentManager>();
    }
}
