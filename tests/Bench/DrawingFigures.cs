/*
 * Builds one stage with one GameScreen and takes every figure but the counter's from them, in an
 * order that matters. The frame is recorded before the ratio is taken, the still frames need the
 * landscape off, and play needs it on again. The local functions are the actions that Figures
 * times, and Allocated counts bytes for them and for CrowdFigures.
 */
using Glyphora.Engine;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>What a picture costs, in a window of 972 x 1728 without a graphics card.</summary>
static class DrawingFigures
{
    const float Frame = 1 / 60f;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        var host = new HeadlessHost(972, 1728) { Canvas = surface.Canvas };
        var stage = new Stage(host);
        var screen = new GameScreen();
        while (stage.Screen.Drawn < 100) // a frame doesn't count while workers still paint what is new in it
            Draw();

        using var recorder = new SKPictureRecorder();
        // The recorder's canvas stands in for one frame only and keeps its draw commands.
        // Afterwards both sides of the ratio draw on the same surface.
        host.Canvas = recorder.BeginRecording(SKRect.Create(972, 1728));
        Draw();
        using var recorded = recorder.EndRecording();
        host.Canvas = surface.Canvas;

        var ratio = Figures.Ratio(Draw, () => host.Show(Replay));
        figures.Add("Drawing a full game screen, against replaying it in Skia", ratio, most: 1.25, "times");
        figures.Add("Memory allocated in a steady frame", Allocated(Draw), most: 0, "bytes");

        // The landscape moves by itself, so it must be off here. The extra Draw shows this change
        // before the count is read, or its frame would be counted too.
        screen.Landscape.IsOn = false;
        Draw();
        var drawn = stage.Screen.Drawn;
        for (var i = 0; i < 60; i++)
            stage.Frame(Frame);
        figures.Add("Frames drawn while nothing changes", stage.Screen.Drawn - drawn, most: 0);

        screen.Landscape.IsOn = true;
        var seconds = 0f;
        figures.Add("A level in play, each frame", Figures.Time(Play), most: 1000 / 60.0, "ms");

        var counter = new SceneObject("counter") { Size = new(300, 80) }.Add(
            new Label("0", new(60, SKColors.White) { Edge = SKColors.Black, EdgeWidth = 4, Drop = 4 }));
        var number = 0;
        figures.Add("A number that counts, each time", Figures.Time(Count), most: 0.2, "ms");

        bool Replay(SKCanvas canvas)
        {
            canvas.DrawPicture(recorded);
            return true;
        }

        void Draw()
        {
            stage.Screen.Redraw();
            stage.Frame(Frame);
        }

        void Play()
        {
            screen.Move(seconds += Frame);
            stage.Frame(Frame);
        }

        void Count()
        {
            counter.Text = $"{number++:N0}";
            counter.Draw(surface.Canvas, counter.Object.PaintBox, opacity: 1);
        }
    }

    public static double Allocated(Action action)
    {
        const int frames = 100;
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < frames; i++)
            action();
        // Counts the calling thread's bytes only. Dividing by a double keeps fractions: 50 bytes
        // in 100 runs give 0.5, which exceeds a limit of 0.
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames;
    }
}
