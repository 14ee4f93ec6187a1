using System.Diagnostics;
using Glyphora.Client.Features.PiggyBank;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>The diamond piggy bank is broken, in 972 x 1728 without a graphics card.</summary>
static class BreakFigures
{
    const double Frame = 1000 / 60.0;

    /// <summary>From the tap until the last coin has fallen.</summary>
    const int Frames = 170;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        session.Give("level", 52);
        session.Start();
        session.Resize(972, 1728);
        ((HeadlessHost)session.Stage.Host).Canvas = surface.Canvas;
        session.Pass(5);

        var bank = TZPiggyBankV4Manager.Instance!;
        bank.SetTier_Hack("diamond");
        bank.SetFullPot_Hack();
        bank.Purchase_Hack();
        session.Pass(3);
        var pig = session.Eyes.Find("Break", isText: false, out _) ??
            throw new Failure($"There is no pig to break. {session.Eyes.Visible()}");
        session.Touch([session.Eyes.Middle(pig)], 0);

        var frames = Enumerable.Range(0, Frames).Select(_ => Pass()).ToList();
        figures.Add("A piggy bank's break, each frame", frames.Average(), most: Frame, "ms");
        figures.Add("A piggy bank's break, the longest frame", frames.Max(), most: 2 * Frame, "ms");

        double Pass()
        {
            var start = Stopwatch.GetTimestamp();
            session.Pass(Frame / 1000);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
