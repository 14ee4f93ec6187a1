/*
 * Moves the dates and the hint chance that the daily bonus goes by. The last collect time is
 * edited as a draft: Move changes it here, and ForceUpdateLastCollectTime hands it to the manager.
 * The calendar's first and last day and the hint chance have no draft and change at once. Without
 * a manager the dates can't be written.
 */
using Glyphora.Client.Features.DailyBonus;

namespace Glyphora.Debug;

/// <summary>Both forms of the daily bonus: when it was last collected, and what it may hold.</summary>
[Page("Daily Bonus")]
public sealed class SROptions_DailyBonus : VelmoraSROptionsParent<SROptions_DailyBonus>
{
    const string FirstDay = "Daily Bonus Calendar First Login Day", LastDay = "Daily Bonus Calendar Last Login Day";

    /// <summary>
    /// The draft; null until the first move. From then on it is shown in place of the manager's own
    /// time.
    /// </summary>
    DateTime? edited;

    static TZDailyBonusManager? Bonus => TZDailyBonusManager.Instance;

    static GiftTables Gifts => App.GetGameEcon().Gifts;

    /// <summary>
    /// Midnight of the current UTC day by the cheat's clock, so a simulated date counts here too.
    /// </summary>
    static DateTime Today => DateTimeCheat.UtcNow.Date;

    /// <summary>The date as the buttons below have changed it. It counts only once "Set Value" is pressed.</summary>
    [Option("Daily Bonus", order: -10)]
    public DateTime? LastCollect_LocalTime => edited ?? Bonus?.LastCollectTime;

    [Option("Daily Bonus", "Set Value", -11)]
    public void ForceUpdateLastCollectTime()
    {
        // Without a draft this writes back the time that the manager already has, and with neither
        // it does nothing.
        if (LastCollect_LocalTime is { } time)
            Bonus?.ForceUpdateLastCollectTime(time);
    }

    [Option("Date Day", "+1 day")]
    public void Add1Day() => Move(TimeSpan.FromDays(1));

    [Option("Date Day", "-1 day")]
    public void Sub1Day() => Move(TimeSpan.FromDays(-1));

    [Option("Date Hour", "+1 hour")]
    public void Add1h() => Move(TimeSpan.FromHours(1));

    [Option("Date Hour", "-1 hour")]
    public void SubSeconds1h() => Move(TimeSpan.FromHours(-1));

    [Option("Date Min", "+10 min")]
    public void AddSeconds10m() => Move(TimeSpan.FromMinutes(10));

    [Option("Date Min", "-10 min")]
    public void SubSeconds10m() => Move(TimeSpan.FromMinutes(-10));

    /// <summary>
    /// Read from the gift tables of the game's economy, which the two buttons below change
    /// directly.
    /// </summary>
    [Option("Tokenized Hint", "Hint Chance", 0)]
    public int CurrentHintChance => Gifts.DailyBonusHintChance;

    [Option("Tokenized Hint", "+10%", 1)]
    public void AddHintChance10() => AddHintChance(10);

    [Option("Tokenized Hint", "-10%", 2)]
    public void SubHintChance10() => AddHintChance(-10);

    [Option(FirstDay, "First DBC Login Day", 0)]
    public DateTime? FirstDBCLoginDay => Bonus?.FirstDBCCollectDT;

    /// <summary>
    /// Reset means today, not an empty date.
    /// </summary>
    [Option(FirstDay, "Reset", 1)]
    public void Reset_FirstDBCLoginDay() => SetFirst(Today);

    /// <summary>
    /// Counts from the stored day, or from today if there is none: the first press on an unset date
    /// gives tomorrow.
    /// </summary>
    [Option(FirstDay, "+1 day", 2)]
    public void AddDay_FirstDBCLoginDay() => SetFirst(Known(FirstDBCLoginDay).AddDays(1));

    [Option(FirstDay, "-1 day", 3)]
    public void SubDay_FirstDBCLoginDay() => SetFirst(Known(FirstDBCLoginDay).AddDays(-1));

    [Option(LastDay, "Last DBC Login Day", 0)]
    public DateTime? LastDBCLoginDay => Bonus?.LastDBCCollectDT;

    [Option(LastDay, "Reset", 1)]
    public void Reset_LastDBCLoginDay() => SetLast(Today);

    [Option(LastDay, "+1 day", 2)]
    public void AddDay_LastDBCLoginDay() => SetLast(Known(LastDBCLoginDay).AddDays(1));

    [Option(LastDay, "-1 day", 3)]
    public void SubDay_LastDBCLoginDay() => SetLast(Known(LastDBCLoginDay).AddDays(-1));

    /// <summary>The date, or today if it was never set: the earliest of all dates has no day before it.</summary>
    static DateTime Known(DateTime? time) => time is { Ticks: > 0 } known ? known : Today;

    static void SetFirst(DateTime day) => Bonus?.FirstDBCCollectDT = day;

    /// <summary>
    /// Sets two dates together, so that the calendar's last day and the last daily reward don't
    /// drift apart. Change the day through here, not through one of them alone.
    /// </summary>
    static void SetLast(DateTime day)
    {
        Bonus?.LastDBCCollectDT = day;
        Bonus?.LastDailyRewardCollect = day;
    }

    /// <summary>
    /// Kept within 0 to 100: from 95, "+10%" gives 100, and "-10%" then gives 90, not 95.
    /// </summary>
    static void AddHintChance(int percent) =>
        Gifts.DailyBonusHintChance = Math.Clamp(Gifts.DailyBonusHintChance + percent, 0, 100);

    /// <summary>
    /// Steps add up, since each starts from the draft before it: "+1 day" and then "-1 hour" moves
    /// by 23 hours. If no time was ever set, "-1 hour" starts at today's midnight and gives 23:00
    /// of the day before.
    /// </summary>
    void Move(TimeSpan by) => edited = Known(LastCollect_LocalTime) + by;
}
