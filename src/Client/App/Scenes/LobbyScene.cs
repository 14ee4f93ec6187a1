using Glyphora.Client.Ui;
using Glyphora.Client.Ui.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>The orchard with the great tree and the game's name, which the splash hands over to the lobby.</summary>
static class LobbyView
{
    const float SunX = 968; // beside the tree

    public static void Add(SceneObject screen, out SceneObject name)
    {
        new SceneObject("Landscape", screen).Add(new Landscape
        {
            SunX = SunX,
            Front = PaintTree,
            Next = new(), // a level's
        });
        name = new SceneObject("Glyphora", screen) { Anchor = new(0.5f, 1), Size = new(940, 320), Y = -262 };
        var letters = new SceneObject("Letters", name) { Size = name.Size };
        letters.Add(new Painting(
            (canvas, look, box) => Wordmark.Paint(canvas, look, box.Centre, 214), margin: 40, state: "name"));
        letters.Add(new Shaped(shape =>
        {
            // On a low screen the tree comes close.
            letters.Scale = new(shape.Pick(0.8f, 1, 1));
            letters.Y = shape.Pick(36, 0, 0);
        }));
    }

    static void PaintTree(SKCanvas canvas, Vista vista)
    {
        var scale = vista.View.Height / 1920;
        var foot = new SKPoint(540, vista.Horizon + 200 * scale);
        Knoll.Paint(canvas, vista, foot.Moved(0, -40 * scale));
        GreatTree.Paint(canvas, Theme.Look, foot.Moved(0, -24 * scale), 662 * scale);

        // Who lives here, and what the harvest has brought.
        Put("hedgehog", -223, -36, 148);
        Put("apple", -121, -8, 54, tilt: -10);
        Put("apple", 165, -8, 50, tilt: 14);
        Put("basket", 261, -58, 160);

        void Put(string picture, float x, float y, float size, float tilt = 0) => Theme.Look.Pictures.Show(
            canvas, picture, foot.Moved(x * scale, y * scale), size * scale, tilt, shadow: 0.5f);
    }
}

public static class LobbyScene
{
    public static void Build(Scene scene)
    {
        LobbyView.Add(new SceneObject("View").Fill(), out _);

        var lobby = new SceneObject("Lobby").Fill();
        var bottom = Panel("Second row", 0.5f, 0);
        bottom.Add(new Shaped(shape => bottom.Y = shape.Pick(410, 550, 690))); // at the foot of the tree
        var play = new SceneObject("Play", bottom) { Size = new(672, 196) };
        play.Add(new ButtonPlayGame { ButtonLabel = play.Add(new PlaySign()) });

        var (topLeft, topRight) = (Panel("Top left", 0, 1), Panel("Top right", 1, 1));
        var gear = new SceneObject("Settings", topLeft) { Position = new(67, -72), Size = new(88) };
        gear.Add(new Ui.RoundButton { Icon = LineIcon.Gear });
        gear.Add(new TZConnectionlessPopupButton { ConnectionlessType = TZConnectionlessType.SETTINGS });
        CurrencyStatView.Add(topLeft, Currency.GoldenApples).Object.Position = new(262, -72);
        CurrencyStatView.Add(topRight, Currency.Coins).Object.Position = new(-154, -72);

        lobby.Add<BackButtonSceneController>();
        lobby.Add(new TZLaunchSceneManager
        {
            TopRowPanel = Panel("Top row", 0.5f, 1),
            TopLeftPanel = topLeft,
            TopRightPanel = topRight,
            CenterLeftPanel = Panel("Left", 0, 0.5f),
            CenterMiddlePanel = Panel("Middle", 0.5f, 0.5f),
            CenterRightPanel = Panel("Right", 1, 0.5f),
            BottomSecondRowPanel = bottom,
            BottomRowPanel = Panel("Bottom row", 0.5f, 0),
            Greeting = Greeting(scene.Ground),
        });

        var popups = new SceneObject("Popups");
        popups.Add<TZWindowManager>();
        popups.Add<AwardController>();
        new SceneObject("Flyouts").Add<TZFlyoutManager>();

        SceneObject Panel(string name, float anchorX, float anchorY) =>
            new(name, lobby) { Anchor = new(anchorX, anchorY) };
    }

    static SceneObject Greeting(SceneObject ground)
    {
        var greeting = new SceneObject("Welcome back", ground, active: false) { Size = new(760, 220) };
        greeting.Add(new Painting((canvas, look, box) =>
        {
            using var paper = Shapes.Rounded(box, look.Skin.Corners.Row);
            canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.4f), drop: 10, blur: 30);
            canvas.Fill(paper, look.Skin.Paper.Top);
        }, margin: 50));
        new SceneObject("Text", greeting).Fill(left: 40, right: 40).Add(new Label(
            Texts.Say("welcome_back_progress", "Welcome Back!\nYour progress has been updated."), Theme.Skin.Body));
        return greeting;
    }
}

/// <summary>The one big button of the lobby.</summary>
public sealed class PlaySign : PressedButton, IText
{
    readonly Painting face;

    public PlaySign() => face = new(
        (canvas, look, box) => Sign.Paint(canvas, look, box, Text, Depth), margin: 60);

    public string Text
    {
        get;
        set => Change(ref field, value);
    } = "";

    protected override Painting Face => face;
}
