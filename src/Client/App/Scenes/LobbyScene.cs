using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>The way into the next level, and around it the places that features put their buttons in.</summary>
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
        gear.Add(new RoundButton { Icon = LineIcon.Gear });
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
