using System.Numerics;
using static Glyphora.Minigames.SnackBlock.SnakeGridSpaceType;

namespace Glyphora.Minigames.SnackBlock;

/// <summary>A caterpillar climbs a garden path. Gates close it, and only the one that is spelled right opens.</summary>
public sealed class SnakeBlockManager : Minigame
{
    const float FixedStep = 0.01f, UsualFixedStep = 0.02f;

    readonly LevelData myLevelData = new(Json.Read<string[][]>(MinigameFiles.Read("snakeblock", "word_data"))!);
    SnakeBlockUIController uiCont = null!;

    public SnakeBlockLevelStreamer Streamer { get; private set; } = null!;

    public SnakeBlockController MySnake { get; private set; } = null!;

    /// <summary>A window stops the snake in the very step that has opened it.</summary>
    public bool IsPaused => uiCont.ShowingFtux || Host.IsWaiting;

    /// <summary>In seconds a row.</summary>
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

    /// <summary>To the next apple, or through the next row, as the head will meet them in a moment.</summary>
    public override IEnumerable<Vector2> NextTouch(bool toWin)
    {
        var (head, blocks) = (MySnake.Head, Streamer.Blocks);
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

    /// <summary>A word is taken. The last of a run brings the checkpoint.</summary>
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

    /// <summary>The finish is reached only when the ranks have changed during the run.</summary>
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

        // A changed table may leave the rank no checkpoint. Only a word that is taken leads on from there.
        myLevelData.GenerateLevelData(sections: Math.Max(1, Host.GetLevelsToNextCheckpoint), isTutorial);
        Streamer.Spawnlevel();
        MySnake.Init(reset);
        uiCont.ShowFTUX(isTutorial);
    }
}
