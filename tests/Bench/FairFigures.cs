using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Minigames;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>The bot plays each game of the fair up to its last rank, in each language.</summary>
static class FairFigures
{
    public const string Argument = "fair";

    const int AllLevels = 600;
    const double Frame = 16;

    static readonly string[] Languages = ["en", "es", "fr", "de"];

    /// <param name="choice">In any order: a number of levels, games' ids, languages. Left out, all of them.</param>
    public static void Measure(Figures figures, string[] choice)
    {
        var levels = choice.Select(word => int.TryParse(word, out var count) ? count : 0).FirstOrDefault(n => n > 0);
        var languages = choice.Intersect(Languages).ToArray();
        var games = choice.Except(languages).Where(word => !int.TryParse(word, out _)).ToArray();
        foreach (var game in games.Length > 0 ? games : Enabled())
        {
            foreach (var language in languages.Length > 0 ? languages : Languages)
                Play(figures, game, language, levels > 0 ? levels : AllLevels);
        }
    }

    static string[] Enabled()
    {
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        session.Start();
        return [.. MinigamesConfig.Current.Enabled.Select(game => game.Id)];
    }

    static void Play(Figures figures, string game, string language, int levels)
    {
        var name = $"{game}, {language}";
        var won = 0;
        var errors = 0;
        var memory = 0d;
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null, Language: language), profile.Folder);
        var bot = new Bot(session);
        session.Give("level", 400);
        session.Give("coins", 10_000_000); // for continues
        session.Start();
        Log.Written += (level, _, _) => errors += level == LogLevel.Error ? 1 : 0;
        try
        {
            bot.Enter(game);
            for (; won < levels; won++)
            {
                if (won == levels / 2) // by then the windows and most letters have been needed once
                    memory = Memory();
                bot.Win(1);
            }

            figures.Add($"{name}: objects, to those after half the levels", Memory() / memory, 1.15);
            figures.Add($"{name}: a new level", NewLevel(session), Frame, "ms");
        }
        catch (Failure stall)
        {
            Console.WriteLine(stall.Message);
        }

        figures.Add($"{name}: levels not won, and errors", levels - won + errors, 0);
    }

    /// <summary>
    /// How long a new level takes with its first frame, which is drawn at 972 x 1728 without a graphics card.
    /// </summary>
    static double NewLevel(Session session)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        session.Resize(972, 1728);
        var host = (HeadlessHost)session.Stage.Host;
        session.Pass(1); // the last level may have a window on its way
        host.Canvas = surface.Canvas;
        MinigamesWindowManager.Instance!.CurrentWindow?.Get<Popup>()?.Close();
        session.Pass(1);
        var time = Figures.Time(LayOut, runs: 24, between: () =>
        {
            session.Pass(0.1);
            Thread.Sleep(60); // a player takes far longer, and meanwhile workers finish the next level's pictures
        });
        host.Canvas = null;
        return time;

        void LayOut()
        {
            var fair = MinigameManager.Instance!;
            if (fair.CurrentMinigameId == "ImageQuiz") // its restart lays out nothing before pictures have come
                fair.HandleGameContinue();
            else
                fair.HandleGameRestart();
            session.Stage.Frame(Frame / 1000);
        }
    }

    static double Memory()
    {
        if (Facts.Ask("heard", out var heard))
            (heard as List<string>)?.Clear(); // kept for tests, and none of the game's memory
        return GC.GetTotalMemory(forceFullCollection: true);
    }
}
