using System.Diagnostics;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>
/// A bot plays a new profile for so many days: two sittings a day, now and then a missed day, and once a season a week
/// away. It keeps a diary, for a reader.
/// </summary>
static class YearFigures
{
    /// <summary>Somebody with good habits plays with the shipped tuning.</summary>
    public const string Argument = "year";

    /// <summary>Somebody without any plays with everything switched on.</summary>
    public const string WildArgument = "wild-year";

    const int Levels = 10, WildLevels = 4, Seed = 7;

    public static void Play(Figures figures, int days, string? file, bool isWild)
    {
        using var page = file == null ? TextWriter.Null : new StreamWriter(file) { AutoFlush = true };
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null, Seed: Seed), profile.Folder);
        if (isWild)
            session.Offer("everything");
        var (diary, chance, time) = (new Diary(session, page), new Random(Seed), Stopwatch.StartNew());
        var (person, rascal) = (new Person(session, diary, chance), new Rascal(session, diary, chance));
        diary.Keep();

        for (var day = 1; day <= days; day++)
        {
            var isAway = chance.Next(15) == 0 || day % 90 is > 40 and <= 47;
            if (!isAway)
            {
                Sit($"Day {day}, morning");
                session.Leap(TimeSpan.FromHours(9));
                Sit($"Day {day}, evening");
            }

            session.Leap(TimeSpan.FromHours(isAway ? 24 : 15));
        }

        diary.Sum();
        figures.Add("Coins from nowhere", (double)diary.Unexplained, 0);
        if (!isWild)
            AddCalm(figures, diary);
        figures.Add("A day", time.Elapsed.TotalSeconds / days, 60, "s");
        session.Errors.Judge();

        void Sit(string when)
        {
            session.Errors.Where = when;
            diary.Write(when);
            try
            {
                if (isWild)
                    rascal.Sit(WildLevels);
                else
                    person.Sit(Levels);
            }
            catch (Failure) when (file != null && session.IsRunning)
            {
                new Script(session, TextWriter.Null).Do($"shot \"{Path.ChangeExtension(file, "png")}\"");
                throw;
            }
        }
    }

    static void AddCalm(Figures figures, Diary diary)
    {
        const int settled = 60; // by this level there has been something new every now and then
        List<int> news = [.. diary.Firsts.Where(level => level < settled), settled];
        figures.Add("Most windows by themselves as a sitting begins", diary.Opened[Moment.Beginning].Max(), 2);
        figures.Add("Levels of a hundred with more than one window after them",
            100 * diary.Opened[Moment.Between].Average(count => count > 1 ? 1 : 0), 25);
        figures.Add("Most levels without a new window or button, up to 60",
            news.Zip(news.Skip(1), (one, next) => next - one).Max(), 10);
    }
}
