using System.Numerics;
using Glyphora.Client.Features.Nimbrel;
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>What two taps do. Boards are written as scripts write them, and tiles named by column and row.</summary>
public sealed class NBRBoardTests : GameFixture
{
    readonly List<string> happened = [];
    NBRBoardController board = null!;

    NBRLevel Level => board.CurrentLevel;

    IEnumerable<NBRGridTile> Left => board.Tiles.Where(tile => !tile.TileData.IsRemoved);

    /// <summary>The board as it is written.</summary>
    string Rows => string.Join('/', Enumerable.Range(1, board.Height - 2).Select(y =>
        string.Concat(Enumerable.Range(1, board.Width - 2).Select(x => At(x, y) is { } tile ? Letter(tile) : '.'))));

    [Theory]
    [InlineData("ABBA/CDDC", "21 31", 2, "A..A/CDDC")]
    [InlineData("ABBA/CDDC", "11 41", 6, ".BB./CDDC")] // over the ring
    [InlineData("A.B./B.../BB.A", "11 43", 8, "..B./B.../BB..")] // a line that the search for hints overlooks
    [InlineData("ABBA/CDDC", "11 11", 0, "ABBA/CDDC")]
    [InlineData("ABBA/CDDC", "11 21", 0, "ABBA/CDDC")]
    [InlineData("BBBB/BACB/BCAB/BBBB", "22 33", 0, "BBBB/BACB/BCAB/BBBB")] // no way out
    public void Two_equal_pictures_vanish_when_a_line_can_join_them(string rows, string tiles, int points, string left)
    {
        Open(rows);
        Tap(tiles);
        Assert.Equal((left, points), (Rows, Level.Points));
        Seconds(1);
        Assert.Equal(points > 0 ? ["match"] : [], happened);

        Resume();
        Assert.Equal((left, points), (Rows, Level.Points));
    }

    [Fact]
    public void The_next_pair_needn_t_wait_for_the_last()
    {
        Open("AABB/CCDD/EEFF");
        Tap("11 21 31 41 12 22 32 42");
        Assert.Equal("..../..../EEFF", Rows);
        Tap("13 23 33 43");
        Assert.Equal(["last pair"], happened);
        Seconds(2);
        Assert.Equal(["last pair", .. Enumerable.Repeat("match", 6), "completed"], happened);
    }

    [Fact]
    public void Tiles_slide_after_each_match_and_can_t_be_tapped_meanwhile()
    {
        Open("ABCD/EEFF/ABCD/GHHG", "around");
        (string Tiles, string After)[] matches =
        [
            ("32 42", "ABCD/..EE/ABCD/GHHG"), // to the right, then on with the clock
            ("32 42", "..../ABCD/ABCD/GHHG"),
            ("24 34", "..../ABCD/ABCD/GG.."),
            ("14 24", "ABCD/ABCD/..../...."),
        ];
        foreach (var (tiles, after) in matches)
        {
            Tap(tiles);
            foreach (var tile in board.Tiles)
                tile.OnClick();
            Assert.Equal(after, Rows);
            Seconds(2);
            Assert.All(Left, tile => Assert.True(IsInPlace(tile)));
        }

        Assert.Equal(4, happened.Count);
        Open("ABBA/CCDD", "up");
        Tap("12 22"); // nothing lies below
        Tap("32 42");
        Assert.Equal("ABBA/....", Rows);
    }

    [Fact]
    public void A_match_that_slides_waits_for_no_other()
    {
        Open("AABB/CDDC/EFFE", "down");
        Tap("11 21");
        Seconds(0.5);
        Tap("23 33");
        var faller = At(2, 3)!;
        Seconds(0.7); // the first match is over
        Assert.Equal(["match"], happened);
        Assert.False(IsInPlace(faller));
        Seconds(1);
        Assert.True(IsInPlace(faller));
        Assert.Equal(["match", "match"], happened);
    }

    [Fact]
    public void Without_a_pair_the_tiles_are_shuffled()
    {
        Open("ABCD/DCBA/EE..");
        Tap("13 23");
        Assert.True(board.IsLocked);
        Seconds(2);
        Assert.Empty(happened);
        Assert.False(board.IsLocked);
        Assert.NotNull(board.ValidPair);
        Assert.Equal("AABBCCDD", string.Concat(Rows[..9].Replace("/", "").Order()));
        Assert.All(Left, tile => Assert.True(IsInPlace(tile)));
    }

    [Fact]
    public void A_game_that_ends_right_after_the_last_pair_has_won_the_level()
    {
        Open("AA");
        Tap("11 21");
        Resume();
        Assert.Equal(["completed"], happened);
    }

    [Fact]
    public void A_hint_marks_a_pair_until_something_is_matched()
    {
        Open("ABBA/CDDC");
        board.ShowHint(isFtux: true);
        Assert.Equal(2, board.Tiles.Count(tile => tile.IsAHint));
        Assert.True(board.Tiles.First(tile => tile.IsAHint).IsAMatch(board.Tiles.Last(tile => tile.IsAHint)));
        board.Hack_GrantMatch();
        Assert.False(board.IsHintShown);
        Assert.Equal(6, Left.Count());
    }

    bool IsInPlace(NBRGridTile tile) =>
        Vector2.Distance(board.GetWordPosition(tile), board.GetPathPositions([tile.Location])[0]) < 1;

    NBRGridTile? At(int x, int y) => Left.FirstOrDefault(tile => tile.Location == new GridPosition(x, y));

    static char Letter(NBRGridTile tile) => (char)('A' + tile.TileData.SpriteIndex);

    void Tap(string tiles)
    {
        foreach (var tile in tiles.Split(' '))
            At(tile[0] - '0', tile[1] - '0')!.OnClick();
    }

    void Open(string rows, string direction = "")
    {
        PictureBoard.Read(rows, direction).SaveToJSON();
        Resume();
    }

    /// <summary>Opens the stored level.</summary>
    void Resume()
    {
        board?.Object.DestroyNow();
        happened.Clear();
        var level = PictureBoard.Read("AA");
        level.LoadFromJSON();
        var place = new SceneObject("Board") { Size = new(1000, 1200) };
        board = place.Add(new NBRBoardController(place));
        board.LastPairTaken += () => happened.Add("last pair");
        board.LevelCompleted += () => happened.Add("completed");
        board.AddOnValidMatchSubmittedAction(() => happened.Add("match"));
        board.LoadLevel(level);
        Seconds(2);
    }
}
