using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Minigames.SnackBlock;

/// <summary>Shows the path, which moves with the head, the hedge over its end, the rule and the lesson.</summary>
public sealed class SnakeBlockUIController : Component
{
    /// <summary>How many rows the head is above the lower edge.</summary>
    const float CameraYOffset = 2.5f;

    const float TileHeight = 700;

    readonly SnakeBlockManager game;
    readonly SceneObject world, ground, swipe;
    readonly GateSigns signs;
    readonly Guide ftuxUI;

    /// <summary>Seconds that have passed since the last fixed step.</summary>
    float lead;

    public SnakeBlockUIController(SceneObject field, SnakeBlockManager game)
    {
        this.game = game;
        var view = new SceneObject("Garden", field).Fill(top: -MinigamesCheckpointSlider.Height);
        view.Add<Opaque>();
        DragInput = view.Add<InputEventsHandler>();
        DragInput.HandleDragAction += _ => ShowFTUX(false);

        var path = new SceneObject("Path", view).Fill();
        path.Add<Mask>();
        ground = new SceneObject("Ground", path) { Anchor = new(0.5f, 0) };
        var tile = new Vector2(Screen.CanvasWidth, TileHeight);
        for (var i = 0; i < 5; i++)
        {
            new SceneObject("Gravel", ground) { Y = (i + 0.5f) * tile.Y, Size = tile }
                .Add(new Painting(GardenPath.PaintGround, margin: 2, state: "garden path"));
        }

        world = new SceneObject("World", path) { Anchor = new(0.5f, 0) };
        Blocks = new SceneObject("Blocks", world);
        Snake = new SceneObject("Snake", world);
        Figure = new(Snake);
        new SceneObject("Hedge", path) { Anchor = new(0.5f, 1), Y = -120, Size = new(Screen.CanvasWidth, 240) }
            .Add(new Painting(GardenPath.PaintHedge, margin: 90, state: "hedge"));

        signs = new(field);
        AddFoot(field);
        ftuxUI = new(field);
        ftuxUI.Slip.Y = (CameraYOffset + 1.4f) * GardenPath.Unit;
        swipe = SwipeHint.Add(field, y: 330);
    }

    public InputEventsHandler DragInput { get; }

    public SceneObject Blocks { get; }

    public SceneObject Snake { get; }

    public Caterpillar Figure { get; }

    /// <summary>Whether the lesson is shown, and the snake waits for the first drag.</summary>
    public bool ShowingFtux => swipe.IsOn;

    public Vector2 OnCanvas(Vector2 rows) => world.AtWorld(rows * GardenPath.Unit);

    public void ShowFTUX(bool isShown)
    {
        swipe.IsOn = isShown;
        ftuxUI.Say(isShown
            ? Texts.Say("snake_lesson", "Drag to steer! Fruit makes you grow; stones and crates cost you your tail.")
            : null);
    }

    protected override void OnFixedStep() => lead -= Stage.Clock.FixedStep;

    /// <summary>
    /// Moves the view with the head. Some frames have one fixed step and others two. The view makes up for that,
    /// because the path would judder otherwise.
    /// </summary>
    protected override void OnLateUpdate()
    {
        lead = Math.Clamp(lead + Stage.Clock.Delta, 0, Stage.Clock.FixedStep);
        Snake.Y = game.MySnake.Climb * lead * GardenPath.Unit;
        world.Y = (CameraYOffset - game.MySnake.Head.Y) * GardenPath.Unit - Snake.Y;
        ground.Y = (world.Y - TileHeight) % TileHeight;
        signs.Follow(game.Streamer.Blocks, game.MySnake.Head.Y, lowerEdge: -world.Y);
    }

    /// <summary>Adds the rule, and the length of the tail, of which only the beginning can be seen.</summary>
    void AddFoot(SceneObject field)
    {
        var foot = new SceneObject("Rule", field) { Anchor = new(0.5f, 0), Y = 66, Size = new(1020, 96) };
        foot.Add(new Painting(Stall.Plaque, margin: 24, state: "plaque"));
        var heart = new SceneObject("Heart", foot) { X = -452, Size = new(60) };
        heart.Add(new Artwork { Name = MinigameLivesDisplay.Heart });
        var count = new SceneObject("Lives", foot) { X = -384, Size = new(70) }
            .Add(new Label("", Theme.Skin.OnDark(46)) { Wraps = false });
        var rule = Texts.Say("snake_rule", "Steer into the word that is spelled right");
        new SceneObject("Words", foot).Fill(left: 180, right: 40)
            .Add(new Label(rule, Theme.Skin.OnDark(40)) { Wraps = false });
        Figure.LengthChanged += length =>
        {
            count.Text = $"{length}";
            heart.Punch(by: 0.25f, seconds: 0.3f);
        };
    }
}
