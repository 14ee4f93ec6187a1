/*
 * Feeds made-up input events to a stage and compares what its objects write into a diary. Send
 * turns design units into window pixels, adds the event and runs a frame of 0.02 seconds to handle
 * it; Tap is two of those, so it takes 0.04. Expect compares the whole diary and then empties it,
 * so a test must account for everything since the last Expect. The tests on repeated clicks depend
 * on time: stage.Frame sets the gap between a click and the next.
 */
using System.Numerics;

namespace Glyphora.Engine.Tests;

/// <summary>Touches real objects, from window pixels to the receivers.</summary>
public class TouchTests
{
    readonly Stage stage = new();
    readonly List<string> diary = [];

    sealed class Witness(string name, List<string> diary) : Component, IPress, IDrag, IHover
    {
        public int Steps;

        public void OnPress(Pointer pointer) => diary.Add($"{name} pressed");

        public void OnRelease(Pointer pointer) => diary.Add($"{name} {(pointer.IsCancelled ? "let go" : "released")}");

        public void OnDragBegin(Pointer pointer) => diary.Add($"{name} drag begins");

        public void OnDrag(Pointer pointer) => Steps++;

        public void OnDragEnd(Pointer pointer) =>
            diary.Add($"{name} drag {(pointer.IsCancelled ? "given up" : "ends")}");

        public void OnEnter(Pointer pointer) => diary.Add($"{name} entered");

        public void OnExit(Pointer pointer) => diary.Add($"{name} left");
    }

    [Fact]
    public void A_drag_is_told_in_order_and_goes_on_outside_the_window()
    {
        var wheel = Box("wheel", 0, 0, 400).Add(new Witness("wheel", diary));
        Send(InputKind.Down, 0, 0);
        // 9 units are not yet a drag, 12 are.
        Send(InputKind.Move, 9, 0);
        Expect("wheel entered", "wheel pressed");

        Send(InputKind.Move, 12, 0);
        Expect("wheel drag begins");
        Send(InputKind.Move, 5000, 0);
        Expect("wheel left");
        // A jump of 4988 units comes in more than 400 steps, so a step is under 12.5 long on
        // average.
        Assert.True(wheel.Steps > 400, $"{wheel.Steps} steps");
        Send(InputKind.Up, 5000, 0);
        Expect("wheel released", "wheel drag ends");
    }

    [Fact]
    public void A_fast_sweep_enters_everything_on_its_way()
    {
        for (var i = 0; i < 5; i++)
            Box($"{i}", i * 60 - 120, 0, 20).Add(new Witness($"{i}", diary));

        Send(InputKind.Down, -300, 0);
        // A single jump over all five: the boxes are 20 wide and 60 apart, and neither end of the
        // jump is on one.
        Send(InputKind.Move, 300, 0);
        Send(InputKind.Up, 300, 0);
        Assert.Equal("01234", string.Concat(diary.Where(entry => entry.EndsWith("entered")).Select(entry => entry[0])));
    }

    [Fact]
    public void A_lost_focus_or_window_clicks_nothing_and_a_drag_learns_that_it_decides_nothing()
    {
        var button = Box("button", 0, 0, 100).Add(new Button());
        button.Clicked += () => diary.Add("clicked");
        Box("wheel", 300, 0, 100).Add(new Witness("wheel", diary));

        Send(InputKind.Down, 0, 0);
        Send(InputKind.Cancel);
        // After the cancel the Up on the button has no press to belong to, so it clicks nothing.
        Send(InputKind.Up, 0, 0);
        Expect();

        Send(InputKind.Down, 300, 0);
        Send(InputKind.Move, 330, 0);
        Send(InputKind.Cancel);
        Send(InputKind.Up, 330, 0);
        Expect("wheel entered", "wheel pressed", "wheel drag begins", "wheel let go", "wheel drag given up");

        Send(InputKind.Down, 330, 0); // a release that is never reported tells nothing either
        Send(InputKind.Down, 330, 0);
        Send(InputKind.Up, 330, 0);
        // The second Down first ends the press that was open, as let go. Nothing is entered,
        // because the mouse has not left the wheel.
        Expect("wheel pressed", "wheel let go", "wheel pressed", "wheel released");

        Send(InputKind.Down, 330, 0);
        stage.Pause(true); // minimised, with nothing told of the mouse
        stage.Pause(false);
        Expect("wheel pressed", "wheel let go");
        // Pointer 0 still hovers after its release, but pointer 1 leaves with it, as a finger
        // does.
        Send(InputKind.Down, 330, 0, pointer: 1);
        Send(InputKind.Up, 330, 0, pointer: 1);
        Expect("wheel pressed", "wheel released", "wheel left");
    }

    [Fact]
    public void A_second_finger_changes_nothing()
    {
        Box("wheel", 0, 0, 100).Add(new Witness("wheel", diary));
        Send(InputKind.Down, 0, 0, pointer: 1);
        Send(InputKind.Down, 300, 0, pointer: 2);
        Send(InputKind.Up, 300, 0, pointer: 2);
        Send(InputKind.Cancel, pointer: 2);
        Expect("wheel entered", "wheel pressed");
        Send(InputKind.Up, 0, 0, pointer: 1);
        Expect("wheel released", "wheel left");
    }

    [Fact]
    public void A_mouse_that_rests_meets_what_moves_under_it_but_only_once_there_is_a_mouse()
    {
        using var window = new HeadlessHost();
        var seen = new Stage(window);
        // Box names no stage. The object belongs to the stage made last, which is seen.
        var button = Box("button", 0, 0, 100).Add(new Button());
        seen.Frame(0.02);
        seen.Frame(0.02);
        Assert.Equal(WidgetState.Normal, button.State);

        seen.Input.Add(new(InputKind.Move, seen.Screen.ToPixels(new Vector2(200, 0))));
        seen.Frame(0.02);
        button.Object.X = 200;
        seen.Frame(0.02);
        seen.Frame(0.02);
        Assert.Equal(WidgetState.Hovered, button.State);
    }

    [Fact]
    public void A_click_needs_both_ends_on_the_button()
    {
        var button = Box("button", 0, 0, 100).Add(new Button());
        button.StateChanged += state => diary.Add($"{state}");
        button.Clicked += () => diary.Add("clicked");

        Tap(0, 0);
        Expect("Hovered", "Pressed", "Hovered", "clicked");

        Send(InputKind.Down, 0, 0);
        Send(InputKind.Move, 200, 0);
        Expect("Pressed", "Normal");
        Send(InputKind.Up, 200, 0);
        Expect();
    }

    [Fact]
    public void What_comes_between_the_finger_and_the_button_keeps_the_click()
    {
        Box("button", 0, 0, 100).Add(new Button()).Clicked += () => diary.Add("clicked");
        Send(InputKind.Down, 0, 0);
        // Made later, so it lies on top, and the release falls on it and not on the button.
        Box("popup", 0, 0, 600).Add(new Button());
        Send(InputKind.Up, 0, 0);
        Expect();
    }

    [Fact]
    public void A_tap_on_a_disabled_button_reaches_its_parent()
    {
        var row = Box("row", 0, 0, 400).Add(new Button());
        var inner = Box("inner", 0, 0, 100, row.Object).Add(new Button());
        row.Clicked += () => diary.Add("row");
        inner.Clicked += () => diary.Add("inner");

        Tap(0, 0);
        inner.IsInteractable = false;
        // Long enough that the next tap isn't taken for the second half of a double click.
        stage.Frame(1);
        Tap(0, 0);
        Expect("inner", "row");

        var group = row.Object.Add(new Group { IsInteractable = false });
        Assert.Equal(WidgetState.Disabled, row.State);
        Tap(0, 0);
        Expect();

        group.IsInteractable = true;
        Assert.NotEqual(WidgetState.Disabled, row.State);
    }

    [Fact]
    public void The_second_half_of_a_double_click_reaches_only_what_the_first_has_clicked()
    {
        var field = Box("field", 0, 0, 100).Add(new TextField());
        Button("below");
        var above = Button("above");
        Button("beside", x: 60);
        // Handlers run in the order they were added: Button's own has written the name before the
        // object is destroyed, and new appears last, at a place where there was no button.
        above.Clicked += above.Object.Destroy;
        above.Clicked += field.Focus;
        above.Clicked += () => Button("new", x: -60);

        stage.Frame(0.1);
        Tap(0, 0);
        Tap(0, 0);
        Tap(-60, 0); // nobody can have aimed at that
        Expect("above");
        Assert.True(field.IsFocused); // nothing was told that the player has gone on
        Assert.False(stage.Input.Pointer.IsDown);

        Tap(60, 0);
        Tap(60, 0);
        Tap(0, 0);
        Expect("beside", "beside", "below");
    }

    [Fact]
    public void Who_clicks_again_since_nothing_seems_to_happen_hits_nothing_that_has_come_there()
    {
        var send = Button("send");
        send.Clicked += () => send.IsInteractable = false; // until there is a reply
        for (var clicks = 0; clicks < 4; clicks++)
        {
            Tap(0, 0);
            stage.Frame(0.6);
        }

        var reply = Button("reply");
        reply.Clicked += reply.Object.Destroy;
        // 0.4 seconds after reply has come, a tap in the same place is still ignored; about 0.15
        // later one is heard.
        stage.Frame(0.4);
        Assert.True(stage.Input.IsDeafAt(default));
        Tap(0, 0);
        Expect("send");
        stage.Frame(0.1);
        Tap(0, 0);
        Expect("reply");

        send.IsInteractable = true; // it was there all the while, but covered
        Button("key", x: 38).Object.Size = new(20);
        stage.Frame(0.7);
        // Even after 0.7 seconds send hears nothing, though key beside it does. A tap 0.4 later
        // gets through.
        Tap(0, 0);
        Expect();
        Tap(38, 0); // a neighbour of what was clicked
        Expect("key");

        stage.Frame(0.4);
        Tap(0, 0);
        Expect("send");
        stage.Frame(5); // of a show
        Button("prize");
        Tap(0, 0);
        Expect("prize");

        stage.Frame(5); // until there is a reply
        Button("question");
        // HearOnce makes the place deaf again in spite of the 5 seconds; without it question would
        // hear at once, as prize did.
        stage.Input.HearOnce();
        Tap(0, 0);
        Expect();
        stage.Frame(0.8);
        Tap(0, 0);
        Expect("question");

        Button("next").Object.Size = new(100);
        stage.Frame(0.4);
        // A tap in the middle would be too early, as it was for reply. 45 is still on the button,
        // which reaches 50.
        Tap(45, 0); // who has moved the hand has aimed
        Expect("next");
    }

    [Fact]
    public void What_slides_to_the_place_of_its_like_or_is_brought_there_by_the_wheel_can_be_clicked()
    {
        var list = Box("list", 0, 0, 400).Add(new ScrollView()).Object;
        var (tile, next, row) = (Button("tile", 0, list), Button("tile", 100, list), Button("row", 200, list));
        tile.Clicked += tile.Object.Destroy; // as a bubble that bursts
        Tap(0, 0);
        // next has the same name and takes the place of the burst tile. It hears after 0.35
        // seconds, while reply in the test above was still deaf after 0.4.
        next.Object.X = 0;
        stage.Frame(0.35);
        Tap(0, 0);
        Expect("tile", "tile");

        // After a turn of the wheel no wait is needed: row is clicked by the very next tap.
        Send(new InputEvent(InputKind.Wheel, stage.Screen.ToPixels(default(Vector2)), Amount: -1));
        (next.Object.X, row.Object.X) = (200, 0);
        Tap(0, 0);
        Expect("row");
    }

    [Fact]
    public void A_row_that_shows_the_next_item_is_another_thing_and_a_new_key_is_like_the_last()
    {
        var row = Box("row", 0, 0, 400);
        var accept = Button("accept", parent: row);
        // Reuse says that the row now stands for something else. Without it accept would be the
        // same button and hear both taps, as beside does in an earlier test.
        accept.Clicked += () => stage.Input.Reuse(row);
        Tap(0, 0);
        Tap(0, 0);
        stage.Frame(0.5);
        Tap(0, 0); // since it looks as if nothing had happened
        Expect("accept");
        stage.Frame(0.3);
        Tap(0, 0);
        Expect("accept");

        var key = Box("key A", 100, 0, 50).Add(new LetterKey());
        key.Clicked += key.Object.Destroy;
        Tap(100, 0);
        stage.Frame(0.5);
        // It differs from key A in name and parent, but both are LetterKey, and so IKey. key A
        // writes nothing, since Destroy is its one handler.
        Box("key B", 100, 0, 50, parent: row).Add(new LetterKey()).Clicked += () => diary.Add("key B");
        Tap(100, 0);
        Expect("key B");
    }

    [Fact]
    public void Who_goes_on_clicking_gets_through_all_that_comes()
    {
        for (var i = 0; i < 5; i++)
        {
            var cover = Button($"{i}");
            cover.Clicked += cover.Object.Destroy;
        }

        // 40 taps at 0.1 seconds make 4 seconds in all. The five covers must be gone within that
        // time, so taps that are ignored may not keep a cover deaf for ever.
        for (var clicks = 0; clicks < 40; clicks++)
        {
            Tap(0, 0);
            stage.Frame(0.06); // a click each tenth of a second
        }

        Expect("4", "3", "2", "1", "0");
    }

    [Fact]
    public void A_press_that_is_passed_on_is_still_the_same()
    {
        Button("below");
        var mask = Box("mask", 0, 0, 400).Add(new Mask());
        Tap(0, 0);
        Expect("below");
        Assert.True(mask.IsDestroyed);
    }

    [Fact]
    public void The_thing_drawn_last_is_hit_through_turned_parents_masks_and_groups()
    {
        var below = Box("below", 0, 0, 600);
        below.Add(new Button());
        // Turned by 90 degrees and doubled, the child at (100, 0) lands at (0, 200), 40 wide. The
        // big box lies under both points asked for.
        var turned = new SceneObject("turned") { Rotation = 90, Scale = new(2) };
        var thing = Box("thing", 100, 0, 20, turned);
        thing.Add(new Button());
        Assert.Equal("thing", Find(0, 200));
        Assert.Equal("below", Find(200, 0));

        var group = turned.Add(new Group { ReceivesTouches = false, IsInteractable = false });
        Assert.Equal("below", Find(0, 200));

        // Raised above a blocked screen it is live again.
        var raised = thing.Add(new Raised());
        Assert.Equal("thing", Find(0, 200));
        Assert.True(thing.Get<Button>()!.IsUsable);
        raised.Remove();
        group.Remove();

        turned.Add(new Window());
        // In its own units the window reaches 50 to the right, and thing lies between 90 and 110.
        // At a width of 220 it reaches 110 and holds it.
        turned.Size = new(100, 100);
        Assert.Equal("below", Find(0, 200));
        turned.Size = new(220, 100);
        Assert.Equal("thing", Find(0, 200));
    }

    [Fact]
    public void A_camera_sees_only_its_layers_and_from_where_it_stands()
    {
        var flower = Box("flower", 1000, 0, 100);
        flower.Add(new Button());
        var sign = Box("sign", 0, 0, 100);
        sign.Layer = 5;
        sign.Add(new Button());

        // Layers is a bit mask: 1 is layer 0, where flower is, and 1 << 5 is layer 5. Both things
        // lie in the middle of what their camera sees, and the greater Depth wins.
        new SceneObject("garden camera") { Position = new(1000, 0) }.Add(new Camera { Layers = 1 });
        Assert.Equal("flower", Find(0, 0));
        new SceneObject("sign camera").Add(new Camera { Layers = 1 << 5, Depth = 1 });
        Assert.Equal("sign", Find(0, 0));
    }

    [Fact]
    public void The_back_key_does_the_newest_thing_that_can_be_done()
    {
        var open = new List<string> { "window", "card" };
        // Remove gives true once for an entry, so the handler does its work and after that gives
        // false, which sends the key to the next older one.
        Func<bool> leave = () => open.Remove("window") && Write("leave");
        stage.Input.Back.Add(() => Write("quit"));
        stage.Input.Back.Add(leave);
        stage.Input.Back.Add(() => open.Remove("card") && Write("close"));

        for (var i = 0; i < 3; i++)
            Send(new InputEvent(InputKind.Key, Key: Key.Back));
        Expect("close", "leave", "quit");

        open.Add("window");
        // window is open again, so leave would act if it were still there. Remove needs the same
        // delegate, hence the variable.
        stage.Input.Back.Remove(leave);
        Send(new InputEvent(InputKind.Key, Key: Key.Back));
        Expect("quit");
    }

    [Fact]
    public void A_key_that_is_kept_reaches_nobody_else()
    {
        stage.Input.Back.Add(() => Write("leave"));
        stage.Input.KeyPressed += key => diary.Add($"{key}");
        // True keeps the key: Back stops here, and F12 goes on to KeyPressed.
        stage.Input.Preview = key => key != Key.F12;
        Send(new InputEvent(InputKind.Key, Key: Key.Back));
        Send(new InputEvent(InputKind.Key, Key: Key.F12));
        Expect("F12");
    }

    bool Write(string what)
    {
        diary.Add(what);
        return true;
    }

    sealed class LetterKey : Button, IKey;

    sealed class Mask : Component, IPress
    {
        public void OnPress(Pointer pointer)
        {
            // Destroyed and switched off before PassOn, which hands the same press to what lies
            // below. The click then counts although the button was covered when the press came.
            Object.Destroy();
            Object.IsOn = false;
            Stage.Input.PassOn();
        }
    }

    sealed class Window : Clip
    {
        public override void Begin(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect box) => canvas.ClipRect(box);
    }

    static SceneObject Box(string name, float x, float y, float size, SceneObject? parent = null) =>
        new(name, parent) { Position = new(x, y), Size = new(size) };

    /// <summary>
    /// Writes its name in a first handler, so the entry is there even if a test adds Destroy after
    /// it. It is 50 wide, 25 to each side of x.
    /// </summary>
    Button Button(string name, float x = 0, SceneObject? parent = null)
    {
        var button = Box(name, x, 0, 50, parent).Add(new Button());
        button.Clicked += () => diary.Add(name);
        return button;
    }

    string? Find(float x, float y) => stage.Input.Find(new Vector2(x, y))?.Name;

    void Tap(float x, float y)
    {
        Send(InputKind.Down, x, y);
        Send(InputKind.Up, x, y);
    }

    void Send(InputKind kind, float x = 0, float y = 0, int pointer = 0) =>
        Send(new InputEvent(kind, stage.Screen.ToPixels(new(x, y)), pointer));

    void Send(InputEvent happened)
    {
        stage.Input.Add(happened);
        stage.Frame(0.02);
    }

    void Expect(params string[] entries)
    {
        Assert.Equal(entries, diary);
        diary.Clear();
    }
}
