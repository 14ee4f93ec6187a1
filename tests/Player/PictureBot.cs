using Glyphora.Client;
using Glyphora.Client.Features.Nimbrel;

namespace Glyphora.Player;

/// <summary>Plays Nimbrel by touches alone: it sees every pair that a line can join.</summary>
/// <param name="secondsPerPair">
/// How long it takes to find a pair, on average. As with people, some take much longer.
/// </param>
public sealed class PictureBot(Session session, double secondsPerPair = 0)
{
    const double Glance = 0.1, Patience = 900, BoardPatience = 20;

    readonly Solver solver = new(session);
    readonly Random luck = new(1);

    /// <summary>The numbers of the levels that were lost.</summary>
    public List<int> Lost { get; } = [];

    /// <summary>The level after which all pictures of some collection were there.</summary>
    public int? FirstCollection { get; private set; }

    static NBRGameplayController? Level => NBRGameplayController.Instance;

    static int LevelNumber => App.GetBehavior().MetaGameBehavior.PlayerLevel;

    /// <summary>
    /// Plays so many levels, until the next board can be played. It buys only what it must, and so may lose a level.
    /// </summary>
    public void Play(int levels)
    {
        var goal = LevelNumber + levels;
        var end = session.Stage.Clock.RealNow + Math.Max(levels, 1) * Patience;
        for (var level = 0; LevelNumber < goal || !IsReady(); session.Pass(Glance))
        {
            if (IsReady() && NextPair() is var (one, other))
            {
                level = LevelNumber;
                session.Pass(-Math.Log(1 - luck.NextDouble()) * secondsPerPair);
                Tap(one);
                Tap(other);
            }
            else if (LitTool() is { } tool)
                session.Touch([session.Eyes.Middle(tool.Object)], 0);
            else
                solver.LeaveWindow();

            if (level == LevelNumber && Level is { CurrentState: > NBRGameplayController.State.Completed } &&
                !Lost.Contains(level))
                Lost.Add(level);
            if (NBRCollectionsManager.Instance?.Collections.Any(collection => collection.IsCompleted) == true)
                FirstCollection ??= LevelNumber;
            if (session.Stage.Clock.RealNow > end)
                throw new Failure($"The bot is stuck in level {LevelNumber}. {session.Eyes.Visible()}");
        }
    }

    /// <summary>Takes so many pairs, each as soon as the board lies still.</summary>
    public void Match(int pairs)
    {
        for (; pairs > 0; pairs--)
        {
            if (!session.PassUntil(IsReady, BoardPatience))
                throw new Failure($"No pair can be tapped. {session.Eyes.Visible()}");

            var (one, other) = NextPair()!.Value;
            Tap(one);
            Tap(other);
        }
    }

    /// <summary>Takes all pairs that are left.</summary>
    public void Clear()
    {
        do
            Match(1);
        while (NBRBoardController.Instance is { IsLevelCompleted: false });
    }

    public void Tap(int column, int row)
    {
        var tile = NBRBoardController.Instance?.Tiles.FirstOrDefault(tile =>
            !tile.TileData.IsRemoved && tile.Location == new GridPosition(column, row));
        if (tile == null || !session.PassUntil(() => session.Eyes.CanTouch(tile.Object), Script.Glance))
            throw new Failure($"There is no tile to be tapped. {session.Eyes.Visible()}");
        Tap(tile);
    }

    /// <summary>Whether a pair can be tapped. That may be in a lesson too, while the clock stands still.</summary>
    bool IsReady() => Level is { CurrentState: NBRGameplayController.State.Playing, HasBegun: true } &&
        NBRBoardController.Instance is { IsLocked: false, ValidPair: var (one, _) } &&
        session.Eyes.CanTouch(one.Object);

    /// <summary>The tool that a tip explains. While the tip is there, the player can use nothing else.</summary>
    NBRHintButton? LitTool() => GameMaskOverlay.Instance?.IsEnabled == true
        ? session.Stage.Scenes.FindAll<NBRHintButton>().FirstOrDefault(tool => session.Eyes.CanTouch(tool.Object))
        : null;

    void Tap(NBRGridTile tile) => session.Touch([session.Eyes.Middle(tile.Object)], 0);

    /// <summary>
    /// The next pair to take: one that carries something, or else the one that is nearest to such a tile.
    /// </summary>
    (NBRGridTile, NBRGridTile)? NextPair()
    {
        var board = NBRBoardController.Instance!;
        var tiles = board.Tiles.Where(tile => !tile.TileData.IsRemoved).ToList();
        var cells = new int[board.Width, board.Height];
        for (var x = 0; x < board.Width; x++)
        {
            for (var y = 0; y < board.Height; y++)
                cells[x, y] = -1;
        }

        foreach (var tile in tiles)
            cells[tile.Location.X, tile.Location.Y] = tile.TileData.SpriteIndex;
        var lines = new NBRPathFinding();
        lines.LoadBoard(cells);

        var wanted = tiles.Where(tile => tile.TileData.Type != NBRTileType.None).ToList();
        var pairs =
            from one in tiles
            from other in tiles
            where one != other && one.IsAMatch(other) && lines.FindLine(one.Location, other.Location).Count > 0
            select (One: one, Other: other);
        var best = pairs.OrderBy(pair => Distance(pair.One)).FirstOrDefault();
        return best.One == null ? null : best;

        int Distance(NBRGridTile tile) => wanted.Count == 0 ? 0 : wanted.Min(goal =>
            Math.Abs(goal.Location.X - tile.Location.X) + Math.Abs(goal.Location.Y - tile.Location.Y));
    }
}
