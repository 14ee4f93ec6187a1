namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>The best results in the two challenges of a day.</summary>
public sealed class DailyChallenge_DayProgress
{
    int? morning, evening;

    public int StarsM => morning ?? 0;
    public int StarsE => evening ?? 0;
    public bool IsPerfect => StarsM + StarsE >= 2 * TZDailyChallengeManager.REQUIRED_STARS;

    /// <summary>The stars of one of the challenges; null if it was never finished.</summary>
    public int? Of(bool isMorning) => isMorning ? morning : evening;

    /// <summary>Enters a result, unless a better one is known.</summary>
    public void Raise(bool isMorning, int stars) =>
        (isMorning ? ref morning : ref evening) = Math.Max(Of(isMorning) ?? 0, stars);
}

/// <summary>The results of several days, by the number of the day.</summary>
public abstract class DailyChallenge_History
{
    public Dictionary<int, DailyChallenge_DayProgress> Progress { get; } = [];

    public int Stars => Progress.Values.Sum(day => day.StarsM + day.StarsE);

    /// <summary>The results of a day, which are empty if nothing was played.</summary>
    public DailyChallenge_DayProgress this[int day] => Progress.GetValueOrDefault(day) ?? new();

    public void Raise(int day, bool isMorning, int stars) => (Progress[day] = this[day]).Raise(isMorning, stars);

    /// <summary>Takes the results that the server has sent. What can't be read is skipped.</summary>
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

/// <summary>The results of a month, by the day of the month.</summary>
public sealed class DailyChallenge_MonthHistory : DailyChallenge_History
{
    /// <summary>The name of the tile that this month's stars earn; "" for none.</summary>
    public string Tile { get; set; } = "";

    /// <summary>
    /// The last day on which a star is missing, as a number of days from today: -1 is yesterday. 0 if there is no such
    /// day.
    /// </summary>
    public int GetMatchingDayDistance(int today) =>
        Enumerable.Range(1, today - 1).LastOrDefault(day => !this[day].IsPerfect, today) - today;
}

/// <summary>The results of a week, by the day of the week. Sunday is 0.</summary>
public sealed class DailyChallenge_WeekHistory : DailyChallenge_History;
