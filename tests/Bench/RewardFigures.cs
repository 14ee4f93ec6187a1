using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>
/// The window after a level, which stands for all rewards here. It is drawn in 972 x 1728, without a graphics card.
/// These are the processor's times, which a busy machine changes little. The limits leave 2 ms a picture for the
/// display.
/// </summary>
static class RewardFigures
{
    /// <summary>
    /// How many levels are played, and how many of them only warm up: the compiler is still at work then. The last
    /// level opens a chest.
    /// </summary>
    const int Levels = 5, WarmUp = 2;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        session.Start();
        session.Resize(972, 1728);
        var host = (HeadlessHost)session.Stage.Host;

        var confetti = double.MaxValue;
        var waiting = 0.0;
        for (var level = 1; level <= Levels; level++)
        {
            new Solver(session).Play(levels: 1, goesOn: false);
            host.Canvas = surface.Canvas;
            if (!session.PassUntil(IsCelebrating, limit: 20))
                throw new Failure($"Level {level} has brought no reward. {session.Eyes.Visible()}");

            confetti = Math.Min(confetti, Share(seconds: 2));
            host.Canvas = null;
            session.Pass(10);
            host.Canvas = surface.Canvas;
            session.Pass(1);
            var share = Share(seconds: 3);
            waiting = level > WarmUp ? Math.Max(waiting, share) : 0;
            host.Canvas = null;
        }

        figures.Add("A reward's confetti, each frame", confetti * 1000 / 60, most: 14, "ms");
        figures.Add("A reward that waits, of one core (the dearest)", waiting * 100, most: 20, "%");
        session.Errors.Judge();

        bool IsCelebrating() => session.Stage.Scenes.Active.Ground.FindAll<Celebration>().Any();

        double Share(double seconds)
        {
            var before = Environment.CpuUsage.TotalTime;
            session.Pass(seconds);
            return (Environment.CpuUsage.TotalTime - before).TotalSeconds / seconds;
        }
    }
}
