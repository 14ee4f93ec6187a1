namespace Glyphora.Client.Features.DailyBonus;

// Keeps a clock that is wrong for a while from breaking the row of days. If the last reward lies in the future, either
// its date or today's is wrong. If it still does when a new day comes, the reward's date is corrected.
public sealed partial class TZDailyBonusManager
{
    const string DoubtedOn = "dbc_doubted_on", FormerFirst = "dbc_former_first", FormerLast = "dbc_former_last";
    const string TakenAt = "dbc_taken_at"; // in UTC
    const string OffOn = "dbc_off_on";

    /// <summary>A date is over in every time zone this long after it began in Greenwich.</summary>
    static readonly TimeSpan LongestDay = TimeSpan.FromHours(36);

    static DateTime? Read(string key) =>
        VLMDateTime.Parse(CPlayerPrefs.GetString(key), default) is { Ticks: > 0 } date ? date : null;

    static void Write(string key, DateTime date) => CPlayerPrefs.SetString(key, VLMDateTime.SerializeInvariant(date));

    /// <summary>Stores the dates from before a reward, in case the reward's own date proves wrong.</summary>
    void RememberRow()
    {
        Write(FormerFirst, FirstDBCCollectDT);
        Write(FormerLast, LastDailyRewardCollect);
    }

    void MoveRow(double days)
    {
        FirstDBCCollectDT = FirstDBCCollectDT.AddDays(days);
        LastDBCCollectDT = LastDBCCollectDT.AddDays(days);
    }

    /// <summary>A day on which the player was here, but the calendar was switched off, isn't a missed day.</summary>
    void PassOffDay()
    {
        if (Read(OffOn) is { } day && day < Today)
        {
            if ((day - LastDBCCollectDT.Date).Days == 1)
                MoveRow(1);
            CPlayerPrefs.DeleteKey(OffOn);
        }

        if (isTuned && !IsDBCAvailable)
            Write(OffOn, Today);
    }

    /// <summary>
    /// A player who flies to another time zone may skip a date without missing a day. The row's dates then move on, so
    /// that the row goes on.
    /// </summary>
    void FollowZone()
    {
        if (Gap <= 1 || Read(TakenAt) is not { } moment || moment - LastDBCCollectDT > LongestDay)
            return;

        var day = TimeZoneInfo.ConvertTimeFromUtc(moment, Stage.Calendar.LocalTimeZone).Date;
        if ((Today - day).Days is not (0 or 1))
            return;

        MoveRow(Gap - 1);
    }

    void JudgeClock()
    {
        PassOffDay();
        FollowZone();
        if (LastDailyRewardCollect.Date <= Today)
            CPlayerPrefs.DeleteKey(DoubtedOn);
        else if (Read(DoubtedOn) is not { } day || day > Today)
            Write(DoubtedOn, Today);
        else if (day < Today)
            SetRight(day);
    }

    /// <summary>Corrects the date of a reward that was taken while the clock ran ahead.</summary>
    /// <param name="day">The first day on which the clock was right again.</param>
    void SetRight(DateTime day)
    {
        var (first, last) = (Read(FormerFirst) ?? day, Read(FormerLast) ?? day.AddDays(-1));
        var inRow = (LastDBCCollectDT - FirstDBCCollectDT).Days;

        // The reward belongs to that day or, if the player already had that day's reward, to the next one.
        var trueDay = last.Date == day ? day.AddDays(1) : day;
        var isRowKept = last.Date <= day && (trueDay - last.Date).Days <= 1;
        FirstDBCCollectDT = isRowKept ? first : last.Date > day ? trueDay.AddDays(-inRow) : trueDay;
        LastDBCCollectDT = LastDailyRewardCollect = LastCollectTime = trueDay;
        CPlayerPrefs.DeleteKey(DoubtedOn);
    }
}
