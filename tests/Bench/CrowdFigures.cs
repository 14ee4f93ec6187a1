using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>A late level with all that can lie on its board, in 972 x 1728 without a graphics card.</summary>
static class CrowdFigures
{
    const float Frame = 1 / 60f;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        var script = new Script(session, TextWriter.Null);
        session.Offer(Scenarios.File("alphabet/crowded.json"));
        foreach (var line in new[] { "given level 400", "window 972 1728", "play 3", "wait 5", "play 0" })
            script.Do(line);

        var stage = session.Stage;
        ((HeadlessHost)stage.Host).Canvas = surface.Canvas;
        session.Pass(10);
        figures.Add("A crowded level, each frame drawn whole", Figures.Time(Draw), most: 8, "ms");
        figures.Add("Memory allocated by such a frame", DrawingFigures.Allocated(Draw), most: 100, "bytes");

        void Draw()
        {
            stage.Screen.Redraw();
            stage.Frame(Frame);
        }
    }
}
