/*
 * Sets up what a start needs: the loaders of the application and of the managers, and the splash
 * that covers their work. The first start also creates the Bootstrapper and the screen fader,
 * which a relaunch finds again and so must not create twice. The splash holds two screens, the
 * game's with its progress bar and tip, and the maker's sign above it, and hands both to the
 * SplashScreenController.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>The first scene of every start and every relaunch.</summary>
public static class BootScene
{
    /// <summary>How far the fader reaches beyond the canvas, so that it covers any window.</summary>
    const float Beside = 4000;

    public static void Build(Scene scene, string? product)
    {
        new SceneObject(nameof(AppLoader)).Add(new AppLoader { Product = product });
        new SceneObject(nameof(TZManagerLoader)).Add(new TZManagerLoader { Managers = Managers.AtStart });
        if (Bootstrapper.Instance == null) // this and the fader still exist after a relaunch
        {
            new SceneObject(nameof(Bootstrapper)).Add(new Bootstrapper { SecondaryManagers = Managers.AfterConsent });
            BuildFader();
        }

        BuildSplash();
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

        // Heights count from the lower edge to each middle. The tip spans 128 to 292, the
        // percentage 320 to 380 and the bar 394 to 446, so moving one of them can make them
        // overlap.
        var progress = new SceneObject("Progress", game) { Anchor = new(0.5f, 0), Size = new(720, 52), Y = 420 };
        var number = new SceneObject("Percent", progress) { Size = new(200, 60), Y = -70 };
        var tip = new SceneObject("Tip", game) { Anchor = new(0.5f, 0), Size = new(940, 164), Y = 210 };
        tip.Add(new Painting(PaintPane, margin: 64, state: "pane"));
        var words = new SceneObject("Words", tip).Fill(50, 22, 50, 22);

        // The maker's sign is built here, after the game's screen, so that it lies on top of it.
        splash.Add(new SplashScreenController
        {
            CompanyLogoScreen = BuildMakersSign(splash),
            GameLogoScreen = game,
            GameLogo = name,
            Progress = progress,
            LoadProgressBar = progress.Add(new ProgressBar()),
            LoadProgressText = number.Add(new Label("", Theme.Skin.OnDark(44))),
            Tip = tip,
            TipText = words.Add(new Label("", Theme.Skin.Body)),
        });
    }

    /// <summary>The maker's name, laid in tiles on felt.</summary>
    static SceneObject BuildMakersSign(SceneObject splash)
    {
        const string name = "QUORVEL";
        const float tile = 112, step = 121;

        var sign = new SceneObject("Maker", splash).CoverScreen();
        sign.Add(new Opaque()); // the landscape below it is painted meanwhile, and nobody waits
        sign.Add(new Painting(PaintFelt, state: "maker") { Sharpness = 0.25f });
        // Seven letters need 6 * 121 + 112 = 838; neighbouring tiles are 9 apart.
        var word = new SceneObject("Name", sign) { Size = new(step * (name.Length - 1) + tile, tile) };
        word.Add(new Groove());
        foreach (var (index, letter) in name.Index())
        {
            // The middle letter stands at 0, the first at -363 and the last at 363. The scale
            // starts at zero, so a tile can't be seen until it grows.
            var place = new SceneObject($"{letter}", word)
            {
                Size = new(tile), X = (index - (name.Length - 1) / 2f) * step, Scale = default,
            };
            place.Add(new Painting(
                (canvas, look, box) => Tile.Letter(canvas, look, box, $"{letter}", hint: index == 0 ? 0.8f : 0), 60));
            // Each tile starts 0.04 after the one before it, the seventh at 0.24.
            place.Grow(1, 0.25f, Ease.OutBack).After(index * 0.04f);
        }

        return sign;
    }

    static void PaintFelt(SKCanvas canvas, Look look, SKRect box)
    {
        var felt = look.Skin.Felt;
        using var all = Shapes.Rectangle(box);
        canvas.Fill(all, Gradient.Around(box.Centre, 1150,
            (0, felt.Bottom.Towards(look.Skin.Aura, 0.3f)), (0.45f, felt.Top), (1, felt.Top.Darker(0.6f))));
    }

    static void PaintPane(SKCanvas canvas, Look look, SKRect box) => Painters.Card.Paint(canvas, look, box, frame: 10);
}
