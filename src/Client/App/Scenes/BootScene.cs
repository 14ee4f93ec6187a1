using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>The scene that every start and every relaunch goes through.</summary>
public static class BootScene
{
    /// <summary>Reaches beyond the canvas to both sides of any window.</summary>
    const float Beside = 4000;

    public static void Build(Scene scene, string? product)
    {
        new SceneObject(nameof(AppLoader)).Add(new AppLoader { Product = product });
        new SceneObject(nameof(TZManagerLoader)).Add(new TZManagerLoader { Managers = Managers.AtStart });
        if (Bootstrapper.Instance == null) // it and the fader outlive a relaunch
        {
            new SceneObject(nameof(Bootstrapper)).Add(new Bootstrapper { SecondaryManagers = Managers.AfterConsent });
            BuildFader();
        }

        BuildSplash();
        new SceneObject(nameof(UserConsentManager)).Add<UserConsentManager>();
    }

    static void BuildFader()
    {
        var fader = new SceneObject(nameof(ScreenFaderV2)).Fill(left: -Beside, right: -Beside);
        fader.Add<ScreenFaderV2>();
        fader.Add(new Sheet(Theme.Skin.Shadow));
    }

    static void BuildSplash()
    {
        var splash = new SceneObject("Splash").Fill();

        var game = new SceneObject("Game", splash).Fill();
        LobbyView.Add(game, out var name);

        var progress = new SceneObject("Progress", game) { Anchor = new(0.5f, 0), Size = new(720, 52), Y = 420 };
        var number = new SceneObject("Percent", progress) { Size = new(200, 60), Y = -70 };
        var tip = new SceneObject("Tip", game) { Anchor = new(0.5f, 0), Size = new(940, 164), Y = 210 };
        tip.Add(new Painting(PaintPane, state: "pane")); // flowers stand in the grass behind it
        var words = new SceneObject("Words", tip).Fill(left: 40, right: 40);

        var maker = new SceneObject("Maker", splash).Fill(left: -Beside, right: -Beside);
        maker.Add(new Sheet(Theme.Skin.Paper.Top));
        new SceneObject("Name", maker) { Size = new(900, 200) }.Add(new Label("quorvel", new(130, Theme.Skin.Ink)));

        splash.Add(new SplashScreenController
        {
            CompanyLogoScreen = maker,
            GameLogoScreen = game,
            GameLogo = name,
            Progress = progress,
            LoadProgressBar = progress.Add(new ProgressBar()),
            LoadProgressText = number.Add(new Label("", Theme.Skin.OnDark(44))),
            Tip = tip,
            TipText = words.Add(new Label("", Theme.Skin.OnDark(40))),
        });
    }

    static void PaintPane(SKCanvas canvas, Look look, SKRect box)
    {
        using var pane = Shapes.Rounded(box, 48);
        Surfaces.Glass(canvas, look, pane);
    }
}
