namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>The best of a day's two challenges.</summary>
public sealed class DailyChallenge_DayProgress
{
    int? morning, evening;

    public int StarsM => morning ?? 0;
    public int StarsE => evening ?? 0;
    public bool IsPerfect => StarsM + StarsE >= 2 * TZDailyChallengeManager.REQUIRED_STARS;

    /// <summary>Null for one that was never finished.</summary>
    public int? Of(bool isMorning) => isMorning ? morning : evening;

    /// <summary>A worse result changes nothing.</summary>
    public void Raise(bool isMorning, int stars) =>
        (isMorning ? ref morning : ref evening) = Math.Max(Of(isMorning) ?? 0, stars);
}

/// <summary>Days by their numbers.</summary>
public abstract class DailyChallenge_History
{
    public Dictionary<int, DailyChallenge_DayProgress> Progress { get; } = [];

    public int Stars => Progress.Values.Sum(day => day.StarsM + day.StarsE);

    /// <summary>An empty one for a day on which nothing was played.</summary>
    public DailyChallenge_DayProgress this[int day] => Progress.GetValueOrDefault(day) ?? new();

    public void Raise(int day, bool isMorning, int stars) => (Progress[day] = this[day]).Raise(isMorning, stars);

    /// <summary>Takes the server's days. What is no day is skipped.</summary>
    public void Parse(JsonDictionary days)
    {
        foreach (var key in days.Keys)
        {
            if (!int.TryParse(key, out var day) || days.GetDictionary(key) is not { } periods)
                continue;

            foreach (var (period, told) in periods)
            {
                if (period is "m" or "e" && Json.As<int>(told) is >= 0 and var stars)
                    Raise(day, period == "m", Math.Min(stars, TZDailyChallengeManager.REQUIRED_STARS));
            }
        }
    }
}

/// <summary>By the day of the month.</summary>
public sealed class DailyChallenge_MonthHistory : DailyChallenge_History
{
    /// <summary>The name of the tile that this month's stars earn; "" for none.</summary>
    public string Tile { get; set; } = "";

    /// <summary>How far back the last day lies that lacks a star, as a negative number; 0 when none does.</summary>
    public int GetMatchingDayDistance(int today) =>
        Enumerable.Range(1, today - 1).LastOrDefault(day => !this[day].IsPerfect, today) - today;
}

/// <summary>By the day of the week; Sunday is 0.</summary>
public sealed class DailyChallenge_WeekHistory : DailyChallenge_History;
