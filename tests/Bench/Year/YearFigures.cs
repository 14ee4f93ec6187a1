using System.Diagnostics;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>
/// A bot with a person's habits plays a new profile for so many days with the shipped tuning: two sittings a day, now
/// and then a missed day, and once a week away. It keeps a diary, for a reader.
/// </summary>
static class YearFigures
{
    public const string Argument = "year";

    const int LevelsPerSitting = 10, Seed = 7;

    public static void Play(Figures figures, int days, string? file)
    {
        using var page = file == null ? TextWriter.Null : new StreamWriter(file) { AutoFlush = true };
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null, Seed: Seed), profile.Folder);
        var (diary, chance, time) = (new Diary(session, page), new Random(Seed), Stopwatch.StartNew());
        var person = new Person(session, diary, chance);
        diary.Keep();

        for (var day = 1; day <= days; day++)
        {
            var isAway = chance.Next(15) == 0 || day % 90 is > 40 and <= 47;
            if (!isAway)
            {
                diary.Write($"Day {day}, morning");
                person.Sit(LevelsPerSitting);
                session.Leap(TimeSpan.FromHours(9));
                diary.Write($"Day {day}, evening");
                person.Sit(LevelsPerSitting);
            }

            session.Leap(TimeSpan.FromHours(isAway ? 24 : 15));
        }

        diary.Sum();
        figures.Add("Coins from nowhere", (double)diary.Unexplained, 0);
        figures.Add("Windows that come by themselves as a sitting begins, at most", MostOf(Moment.Beginning), 2);
        figures.Add("Levels followed by more than one window, of a hundred", 100 * diary.Opened[Moment.Between].Average(
            count => count > 1 ? 1 : 0), 25);
        figures.Add("Levels without anything new, up to 60, at most", LongestWait(until: 60), 6);
        figures.Add("A played day", time.Elapsed.TotalSeconds / days, 60, "s");
        session.Errors.Judge();

        int MostOf(Moment moment) => diary.Opened[moment].Max();

        int LongestWait(int until)
        {
            List<int> levels = [.. diary.Firsts.Where(level => level < until), until];
            return levels.Zip(levels.Skip(1), (one, next) => next - one).Max();
        }
    }
}
