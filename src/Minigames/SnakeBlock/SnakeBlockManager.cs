using System.Numerics;
using static Glyphora.Minigames.SnackBlock.SnakeGridSpaceType;

namespace Glyphora.Minigames.SnackBlock;

/// <summary>
/// A game in which a caterpillar climbs a garden path. Gates close the path, and only the one whose word is spelled
/// right opens.
/// </summary>
public sealed class SnakeBlockManager : Minigame
{
    const float FixedStep = 0.01f, UsualFixedStep = 0.02f;

    readonly LevelData myLevelData = new(Json.Read<string[][]>(MinigameFiles.Read("snakeblock", "word_data"))!);
    SnakeBlockUIController uiCont = null!;

    public SnakeBlockLevelStreamer Streamer { get; private set; } = null!;

    public SnakeBlockController MySnake { get; private set; } = null!;

    /// <summary>Whether the snake stands still. It does so in the very step in which a window opens.</summary>
    public bool IsPaused => uiCont.ShowingFtux || Host.IsWaiting;

    /// <summary>How many seconds the snake takes for a row.</summary>
    public float SpeedForLevel => 0.425f * MathF.Pow(0.99849f, Host.CurrentPlayerLevel);

    public override int? LivesLeft => MySnake.LivesRemaining;

    public override Handling Handling => Handling.Steered;

    public override void Build(SceneObject field)
    {
        uiCont = field.Add(new SnakeBlockUIController(field, this));
        Streamer = uiCont.Blocks.Add(new SnakeBlockLevelStreamer(myLevelData));
        MySnake = uiCont.Snake.Add(new SnakeBlockController(this, Streamer, uiCont.Figure));
        uiCont.DragInput.HandleDragAction += MySnake.HandleHorizInput;
    }

    /// <summary>Steers to the next apple or through the next row, from where the head will be in a moment.</summary>
    public override IEnumerable<Vector2> NextTouch(bool toWin)
    {
        var head = MySnake.Head;
        var blocks = Streamer.Blocks;
        var soon = head.Y + MySnake.Climb * ReactionSeconds;
        if (blocks.FirstOrDefault(block => block.IsSolid && block.Row > soon - 0.5f) is not { Row: var row })
            return [];

        var right = blocks.FirstOrDefault(block => block.IsSolid && block.MyType == WordBlockadeValid)?.At.X ?? 0;
        var apple = blocks.FirstOrDefault(block =>
            block is { MyType: FoodSpace, IsGone: false } && block.Row > soon && block.Row < row - 1);
        var ways = myLevelData.Rows[row].Index()
            .Where(cell => cell.Item is Blank or WordBlockadeValid or WordBlockadeValidFTUX == toWin)
            .Select(cell => SnakeBlockBlock.ColumnX(cell.Index));
        var goal = toWin && apple != null ? apple.At.X : ways.MinBy(x => Math.Abs(x - right));
        return [uiCont.OnCanvas(head), uiCont.OnCanvas(head with { X = goal })];
    }

    /// <summary>Called when a word is taken. The last one on the path brings the checkpoint.</summary>
    public void HandleComplete()
    {
        if (!Win())
            Streamer.SpawnNextSections();
    }

    public void HandleFailed() => Lose();

    public void HACK_InstantWin() => HandleComplete();

    protected override void Begin()
    {
        Stage.Clock.FixedStep = FixedStep;
        Host.OnInjectTracking += report => report[TotalLivesUsed] = MySnake.LivesUsed;
        StartGame(reset: true);
    }

    protected override void StartLevel() => StartGame(reset: false);

    /// <summary>
    /// Starts a new path at the finish. The snake gets so far only if the ranks have changed during the run.
    /// </summary>
    protected override void OnUpdate()
    {
        if (MySnake.Head.Y > myLevelData.Rows.Count)
            StartLevel();
    }

    protected override void OnContinue() => MySnake.Run(MySnake.Continue());

    protected override void OnRestart() => StartGame(reset: true);

    protected override void OnKey(Key key)
    {
        if (key == Key.T && !IsPaused && CompanyDevices.Instance.CompanyDevice)
            MySnake.AddTail();
    }

    protected override void OnDestroy() => Stage.Clock.FixedStep = UsualFixedStep;

    void StartGame(bool reset)
    {
        var isTutorial = Host.CurrentPlayerLevel == 0;

        // A changed table may leave the rank without a further checkpoint. There has to be a word even then, because
        // only a taken word leads on.
        myLevelData.GenerateLevelData(sections: Math.Max(1, Host.GetLevelsToNextCheckpoint), isTutorial);
        Streamer.Spawnlevel();
        MySnake.Init(reset);
        uiCont.ShowFTUX(isTutorial);
    }
}
