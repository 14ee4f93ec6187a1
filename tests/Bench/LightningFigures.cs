using System.Diagnostics;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>A lightning level, in 972 x 1728 without a graphics card.</summary>
static class LightningFigures
{
    const double Frame = 1000 / 60.0;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        var script = new Script(session, TextWriter.Null);
        string[] toTheBolts =
        [
            "given level 18", "clock +6d", "window 972 1728", "until \"EVENTS (1)\"", "tap Play",
            "until \"CONTINUE\"", "wait 1", "tap \"CONTINUE\"", "until \"LET'S GO!\"", "wait 1", "tap \"LET'S GO!\"",
        ];
        foreach (var line in toTheBolts)
            script.Do(line);
        ((HeadlessHost)session.Stage.Host).Canvas = surface.Canvas;
        session.Pass(3);

        var frames = Enumerable.Range(0, 600).Select(_ => Pass()).Order().ToList();
        script.Do("expect lightning-seconds > 0");
        figures.Add("Under the bolts, each frame drawn whole", frames.Average(), most: Frame, "ms");
        figures.Add("Under the bolts, 99 frames of 100", frames[^(frames.Count / 100)], most: Frame, "ms");

        double Pass()
        {
            session.Stage.Screen.Redraw(); // as during a sweep
            var start = Stopwatch.GetTimestamp();
            session.Pass(Frame / 1000);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
