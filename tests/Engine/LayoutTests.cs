/*
 * Checks the sizes and positions that layouts give to the children of an object. A test builds a
 * small tree, lets a frame arrange it or calls ArrangeNow, and compares numbers that can be added
 * up by hand. Positions are measured from the parent's pivot to the middle of a box, with y
 * pointing up, so whatever hangs from an upper edge has negative values. Later steps change one
 * thing and look again, because a layout has to notice the change by itself.
 */
using System.Numerics;

namespace Glyphora.Engine.Tests;

public class LayoutTests
{
    readonly Stage stage = new();

    static SceneObject Box(SceneObject parent, float width, float height) =>
        new("box", parent) { Size = new(width, height) };

    [Fact]
    public void A_row_stands_in_the_middle_and_closes_gaps()
    {
        var row = new SceneObject("row") { Size = new(500, 100) };
        var layout = row.Add(new RowLayout { Spacing = 10 });
        SceneObject[] boxes = [Box(row, 50, 20), Box(row, 100, 20), Box(row, 30, 20)];
        stage.Frame(0.1);
        // 50, 100 and 30 with two gaps of 10 make 200, so the row starts at -100 and the first
        // middle is at -75.
        Assert.Equal([-75, 10, 85], boxes.Select(box => box.LocalPosition.X));

        boxes[1].IsOn = false;
        stage.Frame(0.1);
        // A box that is off takes its gap with it: 50 + 10 + 30 is 90, starting at -45.
        Assert.Equal(-20, boxes[0].LocalPosition.X);
        Assert.Equal(30, boxes[2].LocalPosition.X);

        layout.Spacing = -20; // overlapping
        stage.Frame(0.1);
        // 50 - 20 + 30 is 60, starting at -30, so the second box begins at 0, before the first one
        // ends at 20.
        Assert.Equal(-5, boxes[0].LocalPosition.X);
        Assert.Equal(15, boxes[2].LocalPosition.X);

        boxes[0].DestroyNow();
        stage.Frame(0.1);
        Assert.Equal(0, boxes[2].LocalPosition.X);
    }

    [Fact]
    public void What_is_left_goes_to_the_flexible()
    {
        var row = new SceneObject("row") { Size = new(500, 100), Pivot = default };
        // The padding counts left, top, right, bottom, as the expected places show.
        row.Add(new RowLayout { Padding = new(20, 10, 30, 0), Spacing = 10 });
        var icon = Box(row, 80, 80);
        var name = Box(row, 1, 1);
        name.Add(new LayoutItem { Flexible = 3, Fills = true });
        var price = Box(row, 1, 40);
        price.Add(new LayoutItem { Flexible = 1 });
        Box(row, 7, 7).Add(new LayoutItem { IsIgnored = true });
        stage.Frame(0.1);

        // 500 less 50 of padding, two gaps of 10 and the icon's 80 leaves 350, shared 3 to 1. The
        // ignored box takes neither room nor a gap. Fills stretches the name to the 90 that the
        // padding leaves in height.
        Assert.Equal(new Vector2(350 * 3 / 4f, 90), name.Size);
        Assert.Equal(new Vector2(350 / 4f, 40), price.Size);
        Assert.Equal(new Vector2(20 + 40, 45), icon.LocalPosition);
        Assert.Equal(470, price.LocalPosition.X + price.Width / 2);
    }

    [Fact]
    public void A_full_row_is_followed_by_another()
    {
        var page = new SceneObject("page") { Size = new(300, 0), Pivot = new(0, 1) };
        page.Add(new WrapLayout { Spacing = new(10), Padding = 20, Alignment = new(0, 1) });
        page.Add(new Fit { Width = false });
        SceneObject[] boxes =
            [Box(page, 100, 40), Box(page, 150, 20), Box(page, 60, 20), Box(page, 400, 30), Box(page, 50, 20)];
        stage.Frame(0.1);

        // Padding leaves 260, which 100 + 10 + 150 fills exactly. The box of 60 starts a new row,
        // and the one of 400 fits nowhere and gets a row to itself.
        Assert.Equal([20, 130, 20, 20, 20], boxes.Select(box => box.LocalPosition.X - box.Width / 2));
        Assert.Equal([-40, -40, -80, -115, -150], boxes.Select(box => box.LocalPosition.Y));
        // Rows of 40, 20, 30 and 20 with three gaps of 10 and 20 of padding at both ends make 180.
        Assert.Equal(180, page.Height);
    }

    [Fact]
    public void Each_block_takes_the_shortest_column_and_stays_there()
    {
        var page = new SceneObject("page") { Size = new(430, 0), Pivot = new(0, 1) };
        var shelves = page.Add(new ShelvesLayout { Spacing = 30 });
        page.Add(new Fit { Width = false });
        SceneObject[] blocks = [Box(page, 1, 50), Box(page, 1, 120), Box(page, 1, 40), Box(page, 1, 60)];
        // With one column the blocks are stacked without gaps, because Spacing only separates
        // columns.
        Assert.Equal(["0 0", "0 50", "0 170", "0 210"], Places());
        Assert.Equal((430, 270), (blocks[0].Width, page.Height));

        shelves.Columns = 2;
        // Two columns are (430 - 30) / 2 = 200 wide, the second starting at 230. The third block
        // goes below the 50, and the fourth too, since 90 is still less than 120.
        Assert.Equal(["0 0", "230 0", "0 50", "0 90"], Places());
        Assert.Equal((200, 150), (blocks[0].Width, page.Height));

        blocks[0].Height = 200; // it unfolds
        // The left column is now the longer one, yet its blocks stay in it and only move down.
        // Otherwise they would jump aside when a block unfolds.
        Assert.Equal(["0 0", "230 0", "0 200", "0 240"], Places());
        Assert.Equal(300, page.Height);

        blocks[1].Height = 0; // the only column that is left stands in the middle
        // (430 - 200) / 2 is 115.
        Assert.Equal("115 200", Places()[2]);

        List<string> Places()
        {
            // Runs a frame first, so the places are those after the latest change. They are given
            // as left edge and distance from the top.
            stage.Frame(0.1);
            return [.. blocks.Select(block => $"{block.LocalPosition.X - block.Width / 2} " +
                $"{-block.LocalPosition.Y - block.Height / 2}")];
        }
    }

    [Fact]
    public void A_change_deep_inside_reaches_the_outside_within_a_frame()
    {
        var list = new SceneObject("list") { Size = new(300, 0) };
        list.Add(new ColumnLayout { Padding = 5, Spacing = 1 });
        list.Add(new Fit { Width = false });
        var row = new SceneObject("row", list);
        row.Add(new RowLayout());
        row.Add<Fit>();
        var below = Box(list, 10, 10);
        var deep = Box(row, 40, 30);
        stage.Frame(0.1);
        // 30 and 10 for the two rows, 1 between them and 5 of padding at both ends.
        Assert.Equal(new Vector2(300, 51), list.Size);

        deep.Size = new(60, 100);
        stage.Frame(0.1);
        // The inner Fit changes the row, which in turn changes the list, and both have to settle
        // within the one frame.
        Assert.Equal(new Vector2(60, 100), row.Size);
        Assert.Equal(new Vector2(300, 121), list.Size);
        Assert.Equal(-50.5f, below.LocalPosition.Y);

        deep.Height = 30;
        // Gives the result at once, without a frame.
        stage.Layouts.ArrangeNow(list);
        Assert.Equal(51, list.Height);
    }

    /// <summary>Grows taller in a narrow place, like a text.</summary>
    sealed class Prose : Component, IPreferredSize
    {
        /// <summary>
        /// A width of 500 gives a height of 20, while the width of 1 that the box starts with would
        /// give 10000. A height measured before the width is set would show clearly.
        /// </summary>
        public Vector2 PreferredSize(float width) => new(Math.Min(width, 1000), 1000 / Math.Min(width, 1000) * 10);
    }

    [Fact]
    public void Text_follows_the_width_that_it_is_given()
    {
        var column = new SceneObject("column") { Size = new(500, 500) };
        column.Add(new ColumnLayout { Alignment = new(0.5f, 1) });
        var text = Box(column, 1, 1);
        text.Add(new LayoutItem { Fills = true });
        text.Add<Prose>();
        text.Add(new Fit { Width = false });
        var below = Box(column, 10, 10);
        stage.Frame(0.1);
        Assert.Equal(new Vector2(500, 20), text.Size);
        Assert.Equal(250 - 25, below.LocalPosition.Y);
    }

    [Fact]
    public void A_grid_fills_its_rows_from_the_upper_left()
    {
        var grid = new SceneObject("grid") { Size = new(330, 400) };
        var layout = grid.Add(new GridLayout { Cell = new(100, 50), Spacing = new(10, 20) });
        var cells = Enumerable.Range(0, 5).Select(_ => Box(grid, 1, 1)).ToArray();
        stage.Frame(0.1);
        // Three cells of 100 with gaps of 10 need 320 of the 330, so five cells make two rows. The
        // block is centred, but the last row fills from the left, which puts the fifth cell in the
        // middle column.
        Assert.Equal(new Vector2(-110, 35), cells[0].LocalPosition);
        Assert.Equal(new Vector2(110, 35), cells[2].LocalPosition);
        Assert.Equal(new Vector2(0, -35), cells[4].LocalPosition);

        layout.Columns = 2;
        stage.Frame(0.1);
        // Two columns need three rows, 190 high in all, so the last one has its middle at -95 +
        // 25.
        Assert.Equal(new Vector2(-55, -70), cells[4].LocalPosition);

        var late = new SceneObject("late", grid);
        stage.Frame(0.1);
        Assert.Equal(new Vector2(100, 50), late.Size);

        // Switched off, it lets go.
        layout.Enabled = false;
        cells[4].Position = new(7);
        // The new size is what would set an enabled layout to work, as a new position alone
        // doesn't.
        cells[3].Size = new(1);
        stage.Frame(0.1);
        Assert.Equal(new Vector2(7), cells[4].Position);
    }

    [Fact]
    public void Layouts_that_undo_each_other_are_told_and_stop_nothing()
    {
        var told = new List<string>();
        Log.Written += (_, text, _) => told.Add(text);
        var grid = new SceneObject("grid") { Size = new(400) };
        // The grid sets the size of the cell and the cell's Fit sets it back to its content, so
        // the two never agree. ArrangeNow has to give up, return, and name the grid in one
        // message.
        grid.Add(new GridLayout());
        var cell = new SceneObject("cell", grid);
        cell.Add(new RowLayout());
        cell.Add(new Fit());
        Box(cell, 30, 30);

        stage.Layouts.ArrangeNow(grid);
        Assert.Contains("grid", Assert.Single(told));
        stage.Frame(0.1);
    }

    [Fact]
    public void Nothing_is_arranged_that_has_not_changed()
    {
        var row = new SceneObject("row") { Size = new(500, 100) };
        row.Add(new RowLayout());
        var box = Box(row, 50, 20);
        stage.Frame(0.1);
        // Moving a child isn't a change that makes its layout work again, so the box may stay
        // where it was put, for example by an animation.
        box.Position = new(3);
        stage.Frame(0.1);
        Assert.Equal(new Vector2(3), box.Position);
    }

    /// <summary>
    /// 379 is halfway between 318 and 440, and 470 halfway between 440 and 500, so values in
    /// between are mixed evenly. The outermost heights give the first and the last value.
    /// </summary>
    [Theory]
    [InlineData(1200, 318)]
    [InlineData(1680, 379)]
    [InlineData(2160, 470)]
    [InlineData(3000, 500)]
    public void Places_follow_the_shape_of_the_window(float height, float expected) =>
        Assert.Equal(expected, new Shape(height).Pick(318, 440, 500), 0.001f);
}
