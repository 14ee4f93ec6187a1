/*
 * Feeds touches, wheel turns, keys and typed text into a stage on a headless host, and checks what
 * scroll views, toggles, sliders, drop-downs and text fields make of them. Box places a widget,
 * and Tap and Drag are built on Touch, which turns stage units into pixels. The helpers run a
 * frame after each event; where a test adds input itself, the helper called next runs the frame
 * for it.
 */
using System.Numerics;

namespace Glyphora.Engine.Tests;

/// <summary>Works with the widgets as a player does.</summary>
public sealed class WidgetTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly Stage stage;

    public WidgetTests() => stage = new(host);

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_list_follows_the_finger_glides_on_and_lets_its_buttons_be_clicked()
    {
        var list = Box("list", 0, 0, 600, 1000).Add(new ScrollView());
        list.Content.Height = 5000;
        // It hangs 500 below the top of the content, which is the middle of the view of 1000,
        // where the taps go.
        var button = new SceneObject("button", list.Content) { Anchor = new(0.5f, 1), Y = -500, Size = new(400) };
        var clicks = 0;
        button.Add(new Button()).Clicked += () => clicks++;

        Tap(0, 0);
        Assert.Equal((1, 0f), (clicks, list.Offset));

        Touch(InputKind.Down, 0, 0);
        for (var y = 0; y <= 300; y += 30)
            Touch(InputKind.Move, 0, y);
        Assert.Equal(300, list.Offset, 15f); // less what it took to become a drag
        Touch(InputKind.Up, 0, 300);
        Frames(30);
        Assert.Equal(1, clicks);
        Assert.True(list.Offset > 600, $"It glided to {list.Offset}.");

        // A finger stops it, and clicks nothing before it stands.
        button.Height = 9000;
        // The button is now high enough to lie under the finger wherever the list has glided to.
        // The count stays at 1 only because this touch stopped the list.
        Touch(InputKind.Down, 0, 0);
        var held = list.Offset;
        Frames(20);
        Assert.Equal(held, list.Offset);
        Touch(InputKind.Up, 0, 0);
        Assert.Equal(1, clicks);
        Tap(0, 0);
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void A_list_springs_back_from_its_ends()
    {
        var list = Box("list", 0, 0, 600, 1000).Add(new ScrollView());
        list.Content.Height = 1500;

        Touch(InputKind.Down, 0, 0);
        Touch(InputKind.Move, 0, -20);
        Touch(InputKind.Move, 0, -800);
        // The finger pulls 800 past the top, but the content gives way by less.
        Assert.InRange(list.Offset, -500, -100);
        Touch(InputKind.Up, 0, -800);
        Frames(120);
        Assert.Equal(0, list.Offset);

        stage.Input.Add(new(InputKind.Wheel, stage.Screen.ToPixels(default), Amount: -50));
        Frames(120);
        // Content of 1500 in a view of 1000 leaves 500 to scroll, however far the wheel turns.
        Assert.Equal((500, 1), (list.Offset, list.Progress));

        // The row comes to the middle of the view: 700 - 500 = 200.
        list.ScrollTo(new SceneObject("row", list.Content) { Anchor = new(0.5f, 1), Y = -700 }, atOnce: true);
        Assert.Equal(200, list.Offset);
    }

    [Fact]
    public void A_row_of_cards_inside_a_list_takes_only_drags_along_itself()
    {
        var list = Box("list", 0, 0, 600, 1000).Add(new ScrollView());
        list.Content.Height = 3000;
        var shelf = new SceneObject("shelf", list.Content) { Anchor = new(0.5f, 1), Y = -500, Size = new(600, 300) };
        var cards = shelf.Add(new ScrollView { IsHorizontal = true });
        cards.Content.Width = 2000;

        // Both scroll views lie under the finger, and the direction of the drag decides which one
        // takes it. The loser must not move at all.
        Drag(0, 0, -200, 5);
        Assert.True(cards.Offset > 100 && list.Offset == 0, $"{cards.Offset} {list.Offset}");
        var before = cards.Offset;
        Drag(0, 0, 5, 200);
        Assert.True(cards.Offset == before && list.Offset > 100, $"{cards.Offset} {list.Offset}");
    }

    [Fact]
    public void A_long_list_makes_only_the_rows_one_can_see()
    {
        var made = 0;
        var shown = new Dictionary<SceneObject, int>();
        var list = Box("list", 0, 0, 600, 1000).Add(new LongList(
            parent =>
            {
                made++;
                return new("row", parent) { Size = new(280, 90) };
            },
            (row, index) => shown[row] = index)
        {
            RowHeight = 90,
            Spacing = 10,
            Columns = 2,
            ColumnWidth = 300,
        });

        list.Count = 100_000;
        list.ScrollTo(70_001, atOnce: true);
        for (var i = 0; i < 50; i++)
            list.Offset += 333;
        // A line takes 90 + 10, so the view shows 10 or 11 lines of two, which is 20 to 22 rows.
        // The limit of 24 allows one line more; scrolling on must use the same rows again.
        Assert.InRange(made, 20, 24);

        list.ScrollTo(70_001, atOnce: true);
        var row = list.Find(70_001)!;
        Assert.Equal(70_001, shown[row]);
        // An odd index is in the right column, whose middle is half of 300 from the centre. A
        // world unit is 100 stage units.
        Assert.Equal(150, row.WorldPosition.X * 100, 0.1f);
        Assert.Equal(0, row.WorldPosition.Y * 100, 0.5f);

        // The list stands far down, so it has to return to the top by itself. Rows left over are
        // kept, but turned off.
        list.Count = 3;
        Assert.Equal([0, 1, 2], list.Content.Children.Where(child => child.IsOn).Select(child => shown[child]).Order());
    }

    [Fact]
    public void One_toggle_of_a_group_is_on()
    {
        var told = new List<string>();
        var group = new SceneObject("group").Add(new ToggleGroup());
        var toggles = new[] { "red", "green" }.Select((name, i) =>
        {
            var toggle = Box(name, i * 200, 0, 100, 100, group.Object).Add(new Toggle());
            toggle.Toggled += on => told.Add($"{name} {on}");
            return toggle;
        }).ToArray();

        toggles[0].IsOn = true;
        Tap(200, 0);
        Tap(200, 0);
        // Setting IsOn in code told nobody, the new choice is told before the one it replaces, and
        // the second tap on green changed nothing.
        Assert.Equal(["green True", "red False"], told);
        Assert.Equal((toggles[1], WidgetState.Selected), (group.Chosen, toggles[1].State));
    }

    [Fact]
    public void A_slider_follows_the_finger_in_steps()
    {
        var moves = new List<float>();
        var knob = new SceneObject("knob", active: false);
        var slider = Box("slider", 0, 0, 400, 60).Add(new Slider { Most = 10, Step = 5, Knob = knob });
        knob.MoveTo(slider.Object);
        slider.Moved += moves.Add;

        // One move leads from the left end to 300 beyond the right one. Moved still tells of both
        // steps, and the knob stops at the end, half of 400 from the middle.
        Drag(-200, 0, 500, 0);
        Assert.Equal([5, 10], moves);
        Assert.Equal(200, knob.LocalPosition.X);

        var alone = Box("no choice", 0, 0, 400, 60).Add(new Slider { Most = 0 });
        // Dividing 0 by 0 would give NaN, and the comparison would fail.
        Assert.Equal(0, alone.Fraction);
    }

    [Fact]
    public void A_drop_down_closes_when_something_is_chosen_or_touched_elsewhere()
    {
        var home = Box("home", 0, 0, 300, 80);
        var list = new SceneObject("list", home, active: false) { Y = -200, Size = new(300, 300) };
        var dropDown = home.Add(new DropDown { List = list });
        list.Add(new Button()).Clicked += () => dropDown.Choose(1);
        var below = 0;
        // This button lies just where the open list does, and counts touches that fall through it.
        Box("below", 0, -200, 300, 300).Add(new Button()).Clicked += () => below++;

        Tap(0, 0);
        Assert.True(list.IsActive);
        Tap(0, -200);
        Assert.Equal((1, false, 0), (dropDown.Choice, list.IsActive, below));

        Tap(0, 0);
        Tap(0, 600);
        Assert.False(dropDown.IsOpen);

        Tap(0, 0);
        Press(Key.Back);
        Assert.False(dropDown.IsOpen);
        // The list was opened three times and closed in three ways. False means that none of them
        // left anything behind that still waits for Back.
        Assert.False(stage.Input.Back.Press());
    }

    [Fact]
    public void A_text_field_takes_what_it_allows_and_edits_whole_characters()
    {
        var field = Field(limit: 8);
        field.Allows = letter => letter != ' ';
        Type("ignored");
        Assert.Equal("", field.Text);

        Tap(0, 0);
        Assert.NotNull(host.Typing);
        Type("a b👍🏽c");
        Assert.Equal("ab👍🏽c", field.Text);
        Press(Key.Left);
        // The thumb and its skin tone are four UTF-16 units, but one character to the reader, so
        // one Backspace removes them together.
        Press(Key.Backspace);
        Assert.Equal("abc", field.Text);
        // The five digits fill the limit of 8, and the thumb no longer fits.
        Type("12345👍");
        Assert.Equal("ab12345c", field.Text);

        Press(Key.Home);
        Press(Key.Right, shift: true);
        Press(Key.Right, shift: true);
        Press(Key.Cut);
        Press(Key.End);
        Press(Key.Paste);
        Assert.Equal(("12345cab", "ab"), (field.Text, host.Clipboard));

        Press(Key.SelectAll);
        // The field is full, so the selected text must make way before the limit is applied.
        Type("é");
        Assert.Equal("é", field.Text);
    }

    [Fact]
    public void A_text_field_shows_what_is_composed_and_finishes_once()
    {
        var field = Field();
        var finished = 0;
        field.Finished += () => finished++;
        Tap(0, 0);
        Type("山川");
        Press(Key.Left);
        // Text being composed is in Shown at the caret, but not yet in Text. Meanwhile Enter must
        // not finish the field.
        stage.Input.Add(new(InputKind.Composing, Text: "かわ"));
        Press(Key.Enter); // the input method's
        Assert.Equal(("山かわ川", "山川"), (field.Shown, field.Text));
        stage.Input.Add(new(InputKind.Composing, Text: ""));
        Type("河");
        Assert.Equal("山河川", field.Text);

        // A click finds its place among the letters, a drag selects.
        Drag(-200 + 24, 0, -200 + 55, 0);
        // Letters are 20 wide and begin at the left edge, -200. The finger goes to the nearest
        // gap: 24 / 20 = 1.2 gives 1, and 55 / 20 = 2.75 gives 3.
        Assert.Equal((1, 3), field.Selection);

        Press(Key.Enter);
        // Enter has already finished the field, so a tap elsewhere mustn't do it again, and the x
        // goes nowhere.
        Tap(0, 500);
        Type("x");
        Assert.Equal(("山河川", 1), (field.Text, finished));
        Assert.Null(host.Typing);
    }

    TextField Field(int limit = int.MaxValue) =>
        Box("field", 0, 0, 400, 80).Add(new TextField { Limit = limit, Measure = text => text.Length * 20 });

    static SceneObject Box(string name, float x, float y, float width, float height, SceneObject? parent = null) =>
        new(name, parent) { Position = new(x, y), Size = new(width, height) };

    void Tap(float x, float y)
    {
        Touch(InputKind.Down, x, y);
        Touch(InputKind.Up, x, y);
    }

    void Drag(float x, float y, float toX, float toY)
    {
        Touch(InputKind.Down, x, y);
        Touch(InputKind.Move, toX, toY);
        Frames(30); // it rests, so that nothing glides on
        Touch(InputKind.Up, toX, toY);
    }

    void Type(string text)
    {
        stage.Input.Add(new(InputKind.Typed, Text: text));
        Frames(1);
    }

    void Press(Key key, bool shift = false)
    {
        stage.Input.Add(new(InputKind.Key, Key: key, Shift: shift));
        Frames(1);
    }

    /// <summary>
    /// Down, Move and Up share one pointer and get a frame each, so the widgets see them as one
    /// finger over time.
    /// </summary>
    void Touch(InputKind kind, float x, float y)
    {
        stage.Input.Add(new(kind, stage.Screen.ToPixels(new Vector2(x, y)), Pointer: 1));
        Frames(1);
    }

    /// <summary>
    /// 30 frames are half a second, and 120 are two.
    /// </summary>
    void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            stage.Frame(1 / 60.0);
    }
}
