using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>Where the tiles lie, and how they get there.</summary>
public sealed partial class NBRBoardController
{
    const float TileSize = 120, LargestScale = 1.4f;

    /// <summary>
    /// The part of the empty ring around the tiles that lies within the tray. It leaves room for a line.
    /// </summary>
    const float RingShown = 0.7f;

    const float Rim = 13;

    const float TILES_SPEED = 5, SHUFFLE_DELAY = 0.4f, InitialAnimDuration = 0.3f, DelayDelta = 0.05f;

    /// <summary>How long a line is seen, and then how long its tiles take to go.</summary>
    const float LineSeconds = 0.4f, PopSeconds = 0.5f;

    readonly SceneObject tray, root;
    readonly Particles sparks;
    readonly Blast blast;

    /// <param name="place">The board fills this place.</param>
    public NBRBoardController(SceneObject place)
    {
        tray = new SceneObject("Tray", place);
        tray.Add(new Painting(Tray.Paint, margin: 70, state: "pictures' tray"));
        root = new SceneObject("Tiles", place);
        sparks = new SceneObject("Sparks", place).Add(new Particles
        {
            Speed = (120, 640), Life = (0.3f, 0.65f), Size = (7, 22), Sizes = [0.6f, 1, 0], Drag = 4,
            Tints = [Palette.Glow, SKColors.White, Theme.Skin.Price.Light],
        });
        blast = new(place);
    }

    /// <summary>The side of a cell, in design units.</summary>
    public float CellSize { get; private set; }

    /// <summary>The middle of a tile, on the canvas.</summary>
    public Vector2 GetWordPosition(NBRGridTile tile) => tile.Object.ToWorld.Translation;

    /// <summary>The middles of these cells, on the canvas.</summary>
    public Vector2[] GetPathPositions(IEnumerable<GridPosition> path) =>
        [.. path.Select(cell => root.AtWorld(PositionOf(cell)))];

    /// <summary>Puts a lesson's frame around a tile, or around the whole board.</summary>
    /// <param name="kind">What the framed tile carries; None for the whole board.</param>
    /// <returns>False when no tile carries it.</returns>
    public bool SetBoardMask(SceneObject mask, NBRTileType kind)
    {
        var tile = tiles.Find(tile => tile.TileData.Type == kind && kind != NBRTileType.None);
        if (tile == null && kind != NBRTileType.None)
            return false;

        var framed = tile?.Object ?? tray;
        mask.MoveTo(root, stay: false);
        mask.KeepBeside(framed, at => (mask.Position, mask.Size) = (at, framed.Size));
        return true;
    }

    /// <summary>Shuffles the tiles that are left, because the player has used that tool.</summary>
    public void ShufflePowerUp()
    {
        shuffleUpdate = true;
        ShuffleBoard();
        LoadPathFindingAndValidateBoard();
        Run(ShuffleTiles());
    }

    protected override void OnSizeChanged()
    {
        if (CurrentLevel == null)
            return;

        Measure();
        foreach (var tile in tiles)
        {
            tile.Object.StopTweens(finish: true);
            tile.Object.Size = new(CellSize);
            tile.Object.Position = PositionOf(tile.Location);
        }
    }

    void Measure()
    {
        var cells = new Vector2(Width, Height) - new Vector2(2 - 2 * RingShown);
        var room = (Object.Size - new Vector2(2 * Rim)) / cells;
        CellSize = Math.Min(Math.Min(room.X, room.Y), TileSize * LargestScale);
        tray.Size = cells * CellSize + new Vector2(2 * Rim);
    }

    Vector2 PositionOf(GridPosition cell) =>
        new((cell.X - (Width - 1) / 2f) * CellSize, ((Height - 1) / 2f - cell.Y) * CellSize);

    IEnumerator LoadTiles()
    {
        yield return Wait.EndOfFrame; // so that what shows at once is painted first
        foreach (var tile in tiles.Where(tile => !tile.TileData.IsRemoved))
        {
            tile.Object.Position = PositionOf(tile.Location);
            tile.Bake();
        }

        shuffleUpdate = false; // no animation is needed: the player hasn't seen the tiles yet

        yield return Wait.Seconds(InitialAnimDuration);
        var longest = 0f;
        foreach (var tile in tiles.Where(tile => !tile.TileData.IsRemoved))
        {
            var delay = DelayDelta * new Vector2(tile.Location.X, tile.Location.Y).Length();
            longest = Math.Max(longest, delay);
            tile.Object.Grow(1, InitialAnimDuration, Ease.OutBack, from: 0.01f).After(delay)
                .AtStart(() => tile.Object.IsOn = true);
        }

        yield return Wait.Seconds(longest + InitialAnimDuration);
        StartTilesTimer();
        BoardWasLoaded?.Invoke();
        if (IsLevelCompleted)
            LevelCompleted?.Invoke();
    }

    /// <summary>Shows a match and what follows from it. Several matches may be shown at the same time.</summary>
    IEnumerator StartRemovingTiles(Match match)
    {
        TZAudioController.Instance?.Sound.PlayGameSpecificSound("match", randomIndex: true, vol: 0.25f);
        var line = new SceneObject("Line", root).Add(new NBRLineDrawer(CellSize));
        line.DrawPath([.. match.Path.Select(PositionOf)]);
        LineDrawn?.Invoke(GetPathPositions(match.Path));
        match.A.Cheer();
        match.B.Cheer();

        yield return Wait.Seconds(LineSeconds);
        line.ClearPath();
        Pop(match.A);
        Pop(match.B);

        yield return Wait.Seconds(PopSeconds);
        var shuffles = match.Shuffles;
        var isSliding = CurrentLevel.MovementMechanic != NBRMovementMechanic.NO_MOVEMENT;
        if (isSliding)
            yield return Wait.While(() => needsMovementUpdate || shuffleUpdate); // an earlier match still moves tiles
        var isHintShown = IsHintShown; // it may have been bought since the match
        if (isSliding && !IsLevelCompleted)
        {
            needsMovementUpdate = PerformMovementMechanic();
            if (needsMovementUpdate)
                yield return MoveTiles();

            needsMovementUpdate = false;
            shuffles = LoadPathFindingAndValidateBoard();
        }

        if (shuffles)
            yield return ShuffleTiles();
        if (isHintShown && !IsHintShown)
            ShowHint(isFtux: false);
        if (shuffles)
            yield break;

        foreach (var action in onValidMatchSubmitted.ToArray())
            action();
        if (match.IsLast)
            LevelCompleted?.Invoke();
    }

    void Pop(NBRGridTile tile)
    {
        const float swelling = 0.3f; // how long the tile swells before it bursts
        tile.Hide();
        tile.Object.Sequence().Wait(swelling)
            .Call(() => sparks.Emit(14, at: tile.Object.Position));
    }

    IEnumerator MoveTiles()
    {
        var longest = 0f;
        ForEachTile((tile, cell) =>
        {
            var distance = Vector2.Distance(tile.Object.Position, PositionOf(cell)) / CellSize;
            if (distance == 0)
                return;

            var seconds = MathF.Sqrt(distance) / TILES_SPEED;
            longest = Math.Max(longest, seconds);
            var way = Vector2.Normalize(PositionOf(cell) - tile.Object.Position);
            tile.Object.Move(PositionOf(cell), seconds, Ease.InExpo).Then(() => tile.Bump(way));
        });
        yield return Wait.Seconds(longest);
    }

    IEnumerator ShuffleTiles()
    {
        ForEachTile((tile, _) => tile.ShuffleAnimation());
        yield return Wait.Seconds(SHUFFLE_DELAY);
        TZAudioController.Play(GeneralClip.ShuffleWords);
        ForEachTile((tile, cell) => tile.Object.Position = PositionOf(cell));
        shuffleUpdate = false;
    }
}
