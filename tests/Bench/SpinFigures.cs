using Glyphora.Client.Features.SpinKing;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>
/// The cider press at work, in 972 x 1728, without a graphics card. These are the processor's times; the limit leaves
/// 2 ms a picture for the display.
/// </summary>
static class SpinFigures
{
    /// <summary>During the first of them the symbols are still being painted.</summary>
    const int Spins = 4;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null, Now: new(2026, 1, 30)), profile.Folder);
        var script = new Script(session, TextWriter.Null);
        script.Do("given level 46");
        script.Do("until Events");
        script.Do("play 0");
        session.Resize(972, 1728);
        ((HeadlessHost)session.Stage.Host).Canvas = surface.Canvas;
        session.Arrange(() =>
        {
            RiroRuzoSlotMachine.Instance.HackSpinType = SpinType.Cherry; // the longest spin, and many coins
            RiroRuzoEventHandler.Instance!.ShowSlotPopup();
        });
        session.Pass(2);

        var (rolling, paying) = (0.0, 0.0);
        for (var spin = 1; spin <= Spins; spin++)
        {
            script.Do("tap \"SPIN\"");
            var (drums, coins) = (EachFrame(seconds: 2), EachFrame(seconds: 2));
            (rolling, paying) = spin == 1 ? (0, 0) : (Math.Max(rolling, drums), Math.Max(paying, coins));
            session.Pass(2);
        }

        figures.Add("A spin's drums, each frame", rolling, most: 14, "ms");
        figures.Add("A spin's win, each frame", paying, most: 14, "ms");

        double EachFrame(double seconds)
        {
            var before = Environment.CpuUsage.TotalTime;
            session.Pass(seconds);
            return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / (seconds * 60);
        }
    }
}
