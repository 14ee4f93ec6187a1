namespace Glyphora.Client.Features.DailyBonus;

// A clock that is wrong for a moment costs nothing and pays nothing. A reward from the future says that either date may
// be the wrong one. Which it was shows when the next day comes: until then, all stays as it is.
public sealed partial class TZDailyBonusManager
{
    const string DoubtedOn = "dbc_doubted_on", FormerFirst = "dbc_former_first", FormerLast = "dbc_former_last";
    const string TakenAt = "dbc_taken_at"; // in UTC

    /// <summary>So long after its date has begun in Greenwich, a day is over in the last time zone.</summary>
    static readonly TimeSpan LongestDay = TimeSpan.FromHours(36);

    static DateTime? Read(string key) =>
        VLMDateTime.Parse(CPlayerPrefs.GetString(key), default) is { Ticks: > 0 } date ? date : null;

    static void Write(string key, DateTime date) => CPlayerPrefs.SetString(key, VLMDateTime.SerializeInvariant(date));

    /// <summary>Keeps how things stood before a reward, in case that its date proves wrong.</summary>
    void RememberRow()
    {
        Write(FormerFirst, FirstDBCCollectDT);
        Write(FormerLast, LastDailyRewardCollect);
    }

    /// <summary>
    /// Who flies east over the date line misses a date, but no day. By the clock of the new place, the last chest was
    /// taken a day later.
    /// </summary>
    void FollowZone()
    {
        if (Gap <= 1 || Read(TakenAt) is not { } moment || moment - LastDBCCollectDT > LongestDay)
            return;

        var day = TimeZoneInfo.ConvertTimeFromUtc(moment, Stage.Calendar.LocalTimeZone).Date;
        if ((Today - day).Days is not (0 or 1))
            return;

        var skipped = Gap - 1;
        FirstDBCCollectDT = FirstDBCCollectDT.AddDays(skipped);
        LastDBCCollectDT = LastDBCCollectDT.AddDays(skipped);
    }

    void JudgeClock()
    {
        FollowZone();
        if (LastDailyRewardCollect.Date <= Today)
            CPlayerPrefs.DeleteKey(DoubtedOn);
        else if (Read(DoubtedOn) is not { } day || day > Today)
            Write(DoubtedOn, Today);
        else if (day < Today)
            SetRight(day);
    }

    /// <summary>The clock ran ahead when the last reward was taken.</summary>
    /// <param name="day">The first that had its true date again.</param>
    void SetRight(DateTime day)
    {
        var (first, last) = (Read(FormerFirst) ?? day, Read(FormerLast) ?? day.AddDays(-1));
        var inRow = (LastDBCCollectDT - FirstDBCCollectDT).Days;

        // It was that day's own or, if this had been taken before, the next one's.
        var trueDay = last.Date == day ? day.AddDays(1) : day;
        var isRowKept = last.Date <= day && (trueDay - last.Date).Days <= 1;
        FirstDBCCollectDT = isRowKept ? first : last.Date > day ? trueDay.AddDays(-inRow) : trueDay;
        LastDBCCollectDT = LastDailyRewardCollect = LastCollectTime = trueDay;
        CPlayerPrefs.DeleteKey(DoubtedOn);
    }
}
