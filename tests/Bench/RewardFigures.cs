using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>
/// The window after a level, as it stands for all rewards: in 972 x 1728, without a graphics card. These are the
/// processor's times, which a busy machine changes little. The display's copy of each picture comes on top.
/// </summary>
static class RewardFigures
{
    public const string Argument = "reward";

    const int Levels = 3;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        session.Start();
        session.Resize(972, 1728);
        var host = (HeadlessHost)session.Stage.Host;

        var (confetti, waiting) = (double.MaxValue, double.MaxValue);
        for (var level = 1; level <= Levels; level++)
        {
            session.PassUntil(() => Marathon.GoOn(session) > level, limit: 60);
            host.Canvas = surface.Canvas;
            if (!session.PassUntil(IsCelebrating, limit: 20))
                throw new Failure($"Level {level} has ended without a reward.");

            confetti = Math.Min(confetti, Share(seconds: 2));
            session.Pass(5);
            waiting = Math.Min(waiting, Share(seconds: 3));
            host.Canvas = null;
        }

        figures.Add("A reward's confetti, each frame", confetti * 1000 / 60, most: 12, "ms");
        figures.Add("A reward that waits, of one core", waiting * 100, most: 20, "%");

        bool IsCelebrating() => session.Stage.Scenes.Active.Ground.FindAll<Celebration>().Any();

        double Share(double seconds)
        {
            var before = Environment.CpuUsage.TotalTime;
            session.Pass(seconds);
            return (Environment.CpuUsage.TotalTime - before).TotalSeconds / seconds;
        }
    }
}
