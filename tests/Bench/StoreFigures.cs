using System.Diagnostics;
using Glyphora.Client.Features.Store;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>The store, in 972 x 1728 without a graphics card.</summary>
static class StoreFigures
{
    const double Frame = 1000 / 60.0;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        session.Give("level", 12);
        session.Start();
        session.Resize(972, 1728);
        ((HeadlessHost)session.Stage.Host).Canvas = surface.Canvas;

        figures.Add("From the tap to the store's first picture, first visit", Open(), most: 250, "ms");
        Tap("Back");
        figures.Add("From the tap to the store's first picture, later", Open(), most: 250, "ms");

        Tap("show_more_upper");
        session.Pass(1);
        var shelves = GameStoreManager.Instance.Screen!.Shelves;
        var frames = new List<double>();
        for (shelves.Offset = 0; shelves.Progress < 1; shelves.Offset += 12)
            frames.Add(Pass());
        figures.Add("Scrolling through the whole store, each frame", frames.Average(), most: Frame, "ms");
        figures.Add("Scrolling through the whole store, the longest frame", frames.Max(), most: 2 * Frame, "ms");

        double Open()
        {
            Tap("Credits");
            var time = 0.0;
            while (GameStoreManager.Instance.Screen?.Get<Group>() is not { Alpha: > 0 })
                time += Math.Max(Pass(), Frame);
            return time;
        }

        void Tap(string name)
        {
            session.Pass(2);
            if (!session.PassUntil(() => session.Eyes.Find(name, isText: false, out _) != null, limit: 20))
                throw new Failure($"There is no {name}. {session.Eyes.Visible()}");
            session.Touch([session.Eyes.Middle(session.Eyes.Find(name, isText: false, out _)!)], 0);
        }

        double Pass()
        {
            var start = Stopwatch.GetTimestamp();
            session.Pass(Frame / 1000);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
