using Glyphora.Client;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>What the analytics cost in time, and on the disk.</summary>
static class AnalyticsFigures
{
    /// <summary>When the first scene comes if only the splash holds it back, in the game's seconds.</summary>
    const double Splash = 185 / 60.0;

    public static void Measure(Figures figures)
    {
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        session.Start();
        session.PassUntil(() => session.Stage.Scenes.Active.Name == "LaunchScene", limit: 30);
        figures.Add("The first scene comes later than without trackers",
            (session.Stage.Clock.RealNow - Splash) * 1000, most: 50, "ms");

        // A real level's events, told again and again by a player whose properties change.
        new Solver(session).Play(3);
        var level = Routes.Analytics
            .SelectMany(name => Analytics.Read("analytics", "event", name).TakeLast(1).Select(data => (name, data)))
            .ToList();
        var report = level.Find(told => told.name == Events.TZ_LEVEL_COMPLETE).data;
        figures.Add("An event with all user properties", Figures.Time(() => Tell(Events.TZ_LEVEL_COMPLETE, report)),
            most: 0.5, "ms");

        for (var i = 0; i < 1000; i++)
            level.ForEach(told => Tell(told.name, told.data));
        var bytes = new DirectoryInfo(AnalyticsFile.Folder).GetFiles().Sum(file => file.Length);
        figures.Add("The analytics' files after the events of 1,000 levels", bytes / 1e6, most: 12, "MB");
    }

    static void Tell(string name, Dictionary<string, object?> data)
    {
        App.Player.SetCredits(App.Player.Credits + 1);
        TrackerManager.Instance.Track(name, data);
    }
}
