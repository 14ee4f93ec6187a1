/*
 * Checks when a Painted component calls its painter again and when it reuses the picture it has.
 * Most tests hand over Paint, which counts its calls in the shared field painted, and let Show
 * pass frames and take screenshots. The count therefore tells whether a change of place, size,
 * angle, scale or key led to new painting. Other tests measure the pixels or bounds that come out.
 */
using SkiaSharp;

namespace Glyphora.Engine.Tests;

public class PaintedTests
{
    readonly HeadlessHost host = new();
    readonly Stage stage;
    int painted;

    /// <summary>
    /// The stage needs the same host that the tests resize and give a canvas, so it can't be made
    /// in a field initializer.
    /// </summary>
    public PaintedTests() => stage = new Stage(host);

    [Fact]
    public void It_is_painted_once_and_again_when_it_changes()
    {
        var thing = new SceneObject("thing") { Size = new(100) };
        var painting = thing.Add(new Painted(Paint));
        Show(times: 3);
        Assert.Equal(1, painted);

        // Moving only places the finished picture elsewhere, while Repaint or a new size makes it
        // be painted again.
        thing.X = 50;
        Show();
        Assert.Equal(1, painted);

        painting.Repaint();
        Show(times: 2);
        Assert.Equal(2, painted);

        thing.Width = 120;
        Show(times: 2);
        Assert.Equal(3, painted);
    }

    [Fact]
    public void At_rest_it_is_painted_for_its_scale_and_angle_but_not_while_it_moves()
    {
        var thing = new SceneObject("thing") { Size = new(100) };
        thing.Add(new Painted(Paint));
        // While the angle changes from frame to frame, the first picture is merely turned.
        for (var i = 1; i < 40; i++)
        {
            thing.Rotation = i;
            Show();
        }

        Assert.Equal(1, painted);
        // 40 frames of 0.02 make 0.8 seconds of rest, within which it is painted just once more,
        // for the final angle.
        Show(times: 40);
        Assert.Equal(2, painted);

        // Half the window size halves the scale, which again costs one painting once things are at
        // rest.
        host.Size = new(540, 960);
        Show(times: 40);
        Assert.Equal(3, painted);
    }

    [Fact]
    public void A_frame_with_a_long_painting_ends_when_it_can_be_seen_and_time_waits_for_it()
    {
        using var surface = SKSurface.Create(new SKImageInfo(1080, 1920));
        // With a canvas to draw on, the painting is real work that can outlast a frame.
        host.Canvas = surface.Canvas;
        new SceneObject("thing") { Size = new(1000) }.Add(new Painted(PaintLong));
        var ended = 0;
        stage.FrameEnded += () => ended++;

        stage.Frame(0.02);
        Assert.True(stage.Screen.IsLate);
        Assert.Equal(0, ended);
        // Further calls go on with the same frame: however many it takes, FrameEnded is raised
        // once and the clock counts one frame.
        while (stage.Screen.IsLate)
            stage.Frame(0.02);

        Assert.Equal((1, 1), (ended, stage.Clock.Frame));
        using var seen = SKBitmap.FromImage(surface.Snapshot());
        Assert.NotEqual(SKColors.Black, seen.GetPixel(540, 960));

        static void PaintLong(SKCanvas canvas, SKRect box)
        {
            // Forty wide blurs over a large area make the painting slow enough to be late.
            using var blur = SKImageFilter.CreateBlur(60, 60);
            using var paint = new SKPaint { Color = SKColors.White, ImageFilter = blur };
            for (var i = 0; i < 40; i++)
                canvas.DrawRect(SKRect.Inflate(box, -200, -200), paint);
        }
    }

    [Fact]
    public void Where_nobody_watches_nothing_is_painted()
    {
        var thing = new SceneObject("thing") { Size = new(100) };
        thing.Add(new Painted(Paint)).Bake();
        thing.Add(new Haze(Paint));
        // Leaves out whatever the first Bake painted, so only the loop is counted.
        painted = 0;
        for (var i = 0; i < 3; i++)
        {
            thing.Width++;
            // Frame is called directly because Show would take a screenshot, and that counts as
            // watching.
            stage.Frame(0.02);
            thing.Get<Painted>()!.Bake();
        }

        Assert.Equal(0, painted);
    }

    [Fact]
    public void What_is_out_of_focus_lies_where_it_would_when_sharp()
    {
        // The pivot lies in the top left corner, so x runs from 50 to 50 + 400 = 450 and y from
        // 100 - 200 = -100 to 100.
        var thing = new SceneObject("thing") { Size = new(400, 200), Position = new(50, 100), Pivot = new(0, 1) };
        var painting = thing.Add(new Painted(Paint) { Sharpness = 0.25f });
        using (var shot = new Shot(stage))
            Check(shot.Bounds);

        // Without this the sharp bounds of the painting would hide an error of the haze.
        painting.Remove();
        thing.Add(new Haze(Paint));
        using (var shot = new Shot(stage))
            Check(shot.Bounds);

        static void Check(SKRect bounds)
        {
            Assert.Equal(50, bounds.Left, 5f);
            Assert.Equal(450, bounds.Right, 5f);
            Assert.Equal(-100, bounds.Top, 5f);
            Assert.Equal(100, bounds.Bottom, 5f);
        }
    }

    [Fact]
    public void Equal_paintings_are_painted_once_for_all()
    {
        for (var i = 0; i < 5; i++)
            new SceneObject("tile") { Size = new(100), X = i * 100 }.Add(new Painted(Paint, key: ("tile", 'A')));
        Show();
        Assert.Equal(1, painted);

        // The same key in another size and the same size under another key need a picture each: 1
        // + 2 = 3.
        new SceneObject("larger") { Size = new(120) }.Add(new Painted(Paint, key: ("tile", 'A')));
        new SceneObject("other") { Size = new(100) }.Add(new Painted(Paint, key: ("tile", 'B')));
        Show();
        Assert.Equal(3, painted);
    }

    [Fact]
    public void What_is_baked_before_it_shows_needs_no_painting_then()
    {
        var popup = new SceneObject("popup", active: false) { Size = new(500) };
        // Bake paints at once, even though the object is off, and the picture is still there when
        // it is switched on.
        popup.Add(new Painted(Paint)).Bake();
        Assert.Equal(1, painted);

        popup.IsOn = true;
        Show();
        Assert.Equal(1, painted);
    }

    [Fact]
    public void Pictures_that_nobody_sees_any_more_make_room()
    {
        var screens = new List<SceneObject>();
        for (var i = 0; i < 30; i++)
        {
            var screen = new SceneObject("screen") { Size = new(1080, 1920) };
            screen.Add(new Painted(Paint));
            screens.Add(screen);
            Show(times: 4);
            screen.IsOn = false;
        }

        painted = 0;
        // The screen shown last still has its picture, while the first of the thirty has lost it
        // and is painted anew.
        screens[^1].IsOn = true;
        Show();
        Assert.Equal(0, painted);

        screens[0].IsOn = true;
        Show();
        Assert.Equal(1, painted);
    }

    [Fact]
    public void Groups_fade_it_and_a_tint_colours_it()
    {
        var thing = new SceneObject("thing") { Size = new(100) };
        var group = thing.Add(new Group { Alpha = 0.5f });
        var painting = thing.Add(new Painted(Paint));
        // White at half strength over black gives about 127.5.
        using (var faded = new Shot(stage))
            Assert.InRange(faded[0, 0].Green, 126, 129);

        group.Alpha = 1;
        // The tint multiplies the white: red is left at 128 / 255 strength and green vanishes.
        painting.Tint = new(255, 0, 0, 128);
        using var tinted = new Shot(stage);
        Assert.InRange(tinted[0, 0].Red, 126, 129);
        Assert.Equal(0, tinted[0, 0].Green);
    }

    [Fact]
    public void A_painter_that_fails_is_told_once_and_hides_nothing_else()
    {
        var told = new List<string>();
        Log.Written += (_, text, _) => told.Add(text);
        new SceneObject("broken") { Size = new(100) }.Add(new Painted((_, _) => throw new InvalidOperationException()));
        new SceneObject("sound") { Size = new(100) }.Add(new Painted(Paint));

        // Three frames and a single message: a painter that has failed isn't tried again each
        // frame.
        Show(times: 3);
        Assert.Contains("broken", Assert.Single(told));
        Assert.Equal(1, painted);
    }

    void Paint(SKCanvas canvas, SKRect box)
    {
        painted++;
        using var paint = new SKPaint { Color = SKColors.White };
        canvas.DrawRect(box, paint);
    }

    /// <summary>
    /// The screenshot after each frame is what makes somebody watch; without it nothing would be
    /// painted. It is taken in the host's size so that its scale matches the window's.
    /// </summary>
    void Show(int times = 1)
    {
        for (var i = 0; i < times; i++)
        {
            stage.Frame(0.02);
            stage.Screen.Shot(host.Size).Dispose();
        }
    }
}
