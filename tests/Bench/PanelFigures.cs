/*
 * Times two uses of the tester's panel in a session that a script has brought into a level. First
 * the page with the most options is opened again and again, then the panel is hidden and frames
 * are drawn below the player's text. Both share one canvas, and the session's errors are judged at
 * the end.
 */
using Glyphora.Debug;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>The tester's panel: its largest page, and a level that is played below a long text.</summary>
static class PanelFigures
{
    public static void Measure(Figures figures)
    {
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        var script = new Script(session, TextWriter.Null);
        script.Do("given company", "given level 120", "play 0");
        using var surface = SKSurface.Create(new SKImageInfo(1080, 1920));
        ((HeadlessHost)session.Stage.Host).Canvas = surface.Canvas;

        var panel = DebugPanel.Instance!;
        var largest = OptionPages.All.MaxBy(page => page.Options.Count)!;
        panel.Open();
        // Another page is shown between the runs, so that each run has to switch to the largest
        // one. The frame belongs to the measured time, since showing a page is done only when it
        // has been drawn.
        figures.Add($"The largest page opens, of {largest.Options.Count} options", Figures.Time(() =>
        {
            panel.Show(largest);
            session.Stage.Frame(Session.FrameLength);
        }, runs: 40, between: () => panel.Show(SROptions_Sampling.Instance)), most: 50, "ms");
        panel.Hide();

        VLMHUDWindow.SetupHUD("Player", SRDebugger_Instantiator.GetPlayerAllInfoString);
        session.Pass(1);
        var frames = Enumerable.Range(0, 240).Select(_ => Figures.Time(Frame, runs: 1)).Order().ToList();
        // Of 240 sorted times, index 228 has 228 before it and 11 after it, which is 95 in a
        // hundred.
        figures.Add("A frame below the player's text, nineteen times in twenty", frames[228], most: 1000 / 60.0, "ms");
        session.Errors.Judge();

        void Frame()
        {
            // Asking for a redraw makes the whole screen count in each frame, even where nothing
            // has changed.
            session.Stage.Screen.Redraw();
            session.Stage.Frame(Session.FrameLength);
        }
    }
}
