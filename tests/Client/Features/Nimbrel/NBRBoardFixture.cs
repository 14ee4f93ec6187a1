using Glyphora.Client.Features.Nimbrel;
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>
/// A board without the rest of its level. It is written as scripts write one, and a tile is named by column and row.
/// </summary>
public abstract class NBRBoardFixture : GameFixture
{
    protected NBRBoardController Board { get; private set; } = null!;

    protected NBRLevel Level => Board.CurrentLevel;

    protected List<string> Happened { get; } = [];

    protected IEnumerable<NBRGridTile> Left => Board.Tiles.Where(tile => !tile.TileData.IsRemoved);

    /// <summary>The pictures that are left.</summary>
    protected string Rows => string.Join('/', Enumerable.Range(1, Board.Height - 2).Select(y =>
        string.Concat(Enumerable.Range(1, Board.Width - 2).Select(x => At(x, y) is { } tile ? Letter(tile) : '.'))));

    protected NBRGridTile? At(int x, int y) =>
        Left.FirstOrDefault(tile => tile.Location == new GridPosition(x, y));

    protected void Tap(string tiles)
    {
        foreach (var tile in tiles.Split(' '))
            At(tile[0] - '0', tile[1] - '0')!.OnClick();
    }

    protected void Open(string rows, string direction = "")
    {
        PictureBoard.Read(rows, direction).SaveToJSON();
        Resume();
    }

    /// <summary>Opens the stored level.</summary>
    protected void Resume()
    {
        var level = PictureBoard.Read("AA");
        level.LoadFromJSON();
        Open(level);
    }

    protected void Open(NBRLevel level)
    {
        Board?.Object.DestroyNow();
        Happened.Clear();
        var place = new SceneObject("Board") { Size = new(1000, 1200) };
        Board = place.Add(new NBRBoardController(place));
        Board.LevelCompleted += () => Happened.Add("completed");
        Board.AddOnValidMatchSubmittedAction(() => Happened.Add("match"));
        Board.LoadLevel(level);
        Seconds(2);
    }

    static char Letter(NBRGridTile tile) => (char)('A' + tile.TileData.SpriteIndex);
}
