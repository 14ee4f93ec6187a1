using System.Diagnostics;
using Glyphora.Client;
using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Features.Pets;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>The pets' home and the calendar's chest, in 972 x 1728 without a graphics card.</summary>
static class PetFigures
{
    const double Frame = 1000 / 60.0;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        var script = new Script(session, TextWriter.Null);
        session.Give("level", 66);
        session.Start();
        session.Resize(972, 1728);
        ((HeadlessHost)session.Stage.Host).Canvas = surface.Canvas;
        session.Pass(4);
        KLVPetsManager.Instance!.HackUnlockAllPets();
        session.Pass(2);
        Thread.Sleep(1000); // a player looks at the lobby for a moment, while workers paint

        figures.Add("From the tap to the first picture of the pets' home", Open(), most: 250, "ms");
        session.Pass(8);
        TZWindowManager.Instance?.CloseAllWindows(forceKill: true);
        script.Do("tap Feed");
        figures.Add("Seven pets at their meal, each frame", Frames(seconds: 5), most: Frame, "ms");
        figures.Add("Seven pets at rest, each frame", Frames(seconds: 5), most: Frame, "ms");
        KLVPetsScreenUI.Exit();
        session.Pass(1);
        figures.Add("From the tap to the first picture of the pets' home, later", Open(), most: 250, "ms");
        KLVPetsScreenUI.Exit();

        session.Leap(TimeSpan.FromDays(1));
        TZWindowManager.Instance!.CloseAllWindows(forceKill: true);
        TZWindowManager.Instance.ShowUGUIMonolith<TZDailyBonusCalendarPopup>();
        session.Pass(1.5);
        figures.Add("The calendar's chest flies and opens, each frame", Frames(seconds: 3.5), most: Frame, "ms");

        double Open()
        {
            KLVPetsScreenUI.ShowMainScreen();
            var time = 0.0;
            while (KLVPetsScreenUI.Instance?.Get<Group>() is not { Alpha: > 0 })
                time += Math.Max(Pass(), Frame);
            return time;
        }

        // The processor's time, which a busy machine changes little.
        double Frames(double seconds)
        {
            var before = Environment.CpuUsage.TotalTime;
            session.Pass(seconds);
            return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / (seconds * 60);
        }

        double Pass()
        {
            var start = Stopwatch.GetTimestamp();
            session.Pass(Frame / 1000);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
