using System.Diagnostics;
using Glyphora.Client;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>
/// A bot plays a new profile for so many days: two sittings a day, now and then a missed day, and twice a year a week
/// away. It keeps a diary, for a reader.
/// </summary>
static class YearFigures
{
    /// <summary>Somebody with good habits plays with the shipped tuning.</summary>
    public const string Argument = "year";

    /// <summary>Somebody without any plays with everything switched on.</summary>
    public const string WildArgument = "wild-year";

    const int Levels = 10, WildLevels = 4, Seed = 7;

    /// <param name="levels">How many levels to play in a sitting, if not the usual number.</param>
    public static void Play(Figures figures, int days, string? file, int? levels, bool isWild)
    {
        using var page = file == null ? TextWriter.Null : new StreamWriter(file) { AutoFlush = true };
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null, Seed: Seed), profile.Folder);
        session.Offer("shipped"); // with all live events
        if (isWild)
            session.Offer("everything");
        var diary = new Diary(session, page);
        var chance = new Random(Seed);
        var time = Stopwatch.StartNew();
        var person = new Person(session, diary, chance);
        var rascal = new Rascal(session, diary, chance);
        diary.Keep();

        var early = Sizes.Of(profile.Folder);
        var settled = days * 2 / 3;
        for (var day = 1; day <= days; day++)
        {
            if (day == settled)
                early = Sizes.Of(profile.Folder); // by now most things have been there once
            var isAway = chance.Next(15) == 0 || day % 180 is > 100 and <= 107;
            if (!isAway)
            {
                WaitUntil(day, hour: 9);
                Sit($"Day {day}, morning", isEvening: false);
                WaitUntil(day, hour: 18);
                Sit($"Day {day}, evening", isEvening: true);
            }
        }

        WaitUntil(days + 1, hour: 9);
        diary.Sum();
        AddGrowth(figures, early, Sizes.Of(profile.Folder), days - settled);
        figures.Add("A save of everything", SaveTime(session), 10, "ms");
        figures.Add("Coins from nowhere", (double)diary.Unexplained, 0);
        figures.Add("Apples, tokens and food from nowhere", diary.UnexplainedThings, 0);
        if (!isWild)
            AddCalm(figures, diary, person, levels);
        figures.Add("A day", time.Elapsed.TotalSeconds / days, 60, "s");
        session.Errors.Judge();

        void WaitUntil(int day, int hour) => session.Leap(Options.UsualStart.Date.AddDays(day - 1).AddHours(hour) -
            session.Time.UtcDateTime);

        void Sit(string when, bool isEvening)
        {
            session.Errors.Where = when;
            diary.Write(when);
            try
            {
                if (isWild)
                    rascal.Sit(levels ?? WildLevels);
                else
                    person.Sit(levels ?? Levels, isEvening);
            }
            catch (Failure) when (file != null && session.IsRunning)
            {
                new Script(session, TextWriter.Null).Do($"shot \"{Path.ChangeExtension(file, "png")}\"");
                File.WriteAllText(Path.ChangeExtension(file, "tree"), session.Eyes.Tree());
                throw;
            }
        }
    }

    /// <summary>Words that were played, verses and books stay for ever. Nothing else may pile up.</summary>
    static void AddGrowth(Figures figures, Sizes early, Sizes late, int days)
    {
        const int settled = 50;
        figures.Add("Objects at the end, to those after two thirds of the time", late.Objects / early.Objects, 1.2);
        figures.Add("Stored settings", late.Settings, 1000, "KB");
        figures.Add("The server's file", late.Server, 1500, "KB");
        if (days < settled)
            return;

        figures.Add("Stored settings grow by, a day", (late.Settings - early.Settings) / days, 2, "KB");
        figures.Add("The server's file grows by, a day", (late.Server - early.Server) / days, 2, "KB");
    }

    /// <summary>How long a save takes with the whole profile in memory, until it is on the disk.</summary>
    static double SaveTime(Session session)
    {
        session.Start();
        session.Pass(seconds: 10);
        var time = Figures.Time(() => PrefsSerializationManager.SaveNow());
        session.Dispose();
        return time;
    }

    /// <summary>What the game has in memory and on the disk while it is off, in kilobytes.</summary>
    sealed record Sizes(double Objects, double Settings, double Server)
    {
        public static Sizes Of(string profile) => new(
            GC.GetTotalMemory(forceFullCollection: true) / 1024.0, SizeOf(profile, "settings.json"),
            SizeOf(profile, "server", "players.db"));

        static double SizeOf(params string[] path) =>
            new FileInfo(Path.Combine(path)) is { Exists: true } file ? file.Length / 1024.0 : 0;
    }

    static void AddCalm(Figures figures, Diary diary, Person person, int? levels)
    {
        var slack = levels < Levels ? 1.5 : 1; // events go by the clock: who plays less meets more of them a level
        const int settled = 60; // by this level there has been something new every now and then
        const int enough = 6; // hints, to tell a lean stretch from bad luck
        List<int> news = [.. diary.Firsts.Where(level => level < settled), settled];
        figures.Add("Levels for each hint that it could have",
            (double)diary.Opened[Moment.Between].Count / person.Hints.Count(hint => hint.Had), 6);
        foreach (var stretch in person.Hints.GroupBy(hint => Ledger.StretchOf(hint.Level)).OrderBy(one => one.Key))
        {
            if (stretch.Count() >= enough)
            {
                figures.Add($"Hints of a hundred that were too dear, from level {Ledger.Stretches[stretch.Key]} on",
                    100 * stretch.Average(hint => hint.Had ? 0 : 1), 40);
            }
        }

        figures.Add("Evenings of a hundred with hungry pets",
            100.0 * (person.Pets.Seen - person.Pets.Fed) / Math.Max(1, person.Pets.Seen), 20);
        figures.Add("Sittings of a hundred that begin with more than two windows",
            100 * diary.Opened[Moment.Beginning].Average(count => count > 2 ? 1 : 0), 10);
        figures.Add("Levels of a hundred with more than one window after them",
            100 * diary.Opened[Moment.Between].Average(count => count > 1 ? 1 : 0), 35 * slack);
        // Each sitting has something new, though balloons and offers come by chance.
        figures.Add("Most levels without a new window or button, up to 60",
            news.Zip(news.Skip(1), (one, next) => next - one).Max(), Levels * slack);
    }
}
