using System.Diagnostics;
using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.DailyVerse;
using Glyphora.Client.Features.SpellingBee;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>The packs' list, the bee and the verses' album, in 972 x 1728 without a graphics card.</summary>
static class SideRoadFigures
{
    const double Frame = 1000 / 60.0;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        var script = new Script(session, TextWriter.Null);
        session.Offer(Scenarios.File("daily-bonus/none.json"));
        Do("given level 151", $"given {CorrectSpellingManager.NextLevelKey} 151", "until SpellingBee", "kill");
        Do("clock +970d", "start", "window 972 1728", "until SpellingBee");
        ((HeadlessHost)session.Stage.Host).Canvas = surface.Canvas;

        figures.Add("From the tap to the packs' first picture", Open<CategoryPackButton>("Categories"), 250, "ms");
        Do("wait 1", "back");
        figures.Add("From the tap to the bee's first picture", Open<TZCorrectSpellingScene>("SpellingBee"), 250, "ms");
        Do("wait 1", "tap play_upper", "wait 1");
        figures.Add("A question of the bee, each frame", Enumerable.Range(0, 120).Average(_ => Pass()), Frame, "ms");

        Do("back", "wait 1", "tap Verse", "wait 2");
        var album = session.Stage.Scenes.Find<DailyBibleVerseCollectionPopup>()!.Object.Find<LongList>()!;
        var frames = new List<double>();
        for (album.Offset = 0; frames.Count < 900; album.Offset += 40)
            frames.Add(Pass());
        figures.Add($"Scrolling an album of {album.Count:N0} verses, each frame", frames.Average(), most: Frame, "ms");

        double Open<T>(string button) where T : Component
        {
            Do("wait 2", $"tap {button}");
            var time = 0.0;
            while (session.Stage.Scenes.Find<T>()?.Object.FindAbove<Group>() is not { Alpha: > 0 })
                time += Math.Max(Pass(), Frame);
            return time + Pass();
        }

        void Do(params string[] lines) => script.Do(lines);

        double Pass()
        {
            var start = Stopwatch.GetTimestamp();
            session.Pass(Frame / 1000);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
