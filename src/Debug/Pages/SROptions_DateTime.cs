/*
 * Moves the game's simulated clock by days or seconds and sets the speed of the stage clock. The
 * plus and minus buttons go through AddDays or AddSeconds, which shift DateTimeCheat and then
 * update the time display; ResetDate follows the same order itself. The time scale buttons write
 * straight to the stage clock and don't touch DateTimeCheat.
 */
namespace Glyphora.Debug;

[Page("Date / Time", Note = "This moves the game's own clock. Events, clubs and tickets go by the server's.")]
public sealed class SROptions_DateTime : VelmoraSROptionsParent<SROptions_DateTime>
{
    [Option("Date Day", "Simulated", -1)]
    public DateTime SimulatedDate => DateTimeCheat.GetSimulatedDateTime();

    [Option("Date Day", "+21")]
    public void Add21() => AddDays(21);

    [Option("Date Day", "+14")]
    public void Add14() => AddDays(14);

    [Option("Date Day", "+1")]
    public void Add1() => AddDays(1);

    [Option("Date Day", "-21")]
    public void Sub21() => AddDays(-21);

    [Option("Date Day", "-14")]
    public void Sub14() => AddDays(-14);

    [Option("Date Day", "-1")]
    public void Sub1() => AddDays(-1);

    [Option("Date Day", "Reset Date", 99)]
    public void ResetDate()
    {
        DateTimeCheat.ResetDate();
        VLMDateTimeDisplay.UpdateDateTimeDisplay();
    }

    /// <summary>
    /// Hours and minutes are passed on as seconds, here 60 * 60 = 3600 and further down 10 * 60 =
    /// 600.
    /// </summary>
    [Option("Date Hour", "+1 hour")]
    public void AddSeconds1h() => AddSeconds(3600);

    [Option("Date Hour", "-1 hour")]
    public void SubSeconds1h() => AddSeconds(-3600);

    [Option("Date Min", "+10 min")]
    public void AddSeconds10m() => AddSeconds(600);

    [Option("Date Min", "-10 min")]
    public void SubSeconds10m() => AddSeconds(-600);

    [Option("Date Sec", "+15 sec")]
    public void AddSeconds15() => AddSeconds(15);

    [Option("Date Sec", "-15 sec")]
    public void SubSeconds15() => AddSeconds(-15);

    [Option("TimeScale", "Current")]
    public float CurrentTimeScale => Stage.Current.Clock.Scale;

    /// <summary>
    /// The scale is set outright, not multiplied: .5 pressed after 2 gives 0.5, and 1 brings back
    /// normal speed.
    /// </summary>
    [Option("TimeScale", ".25")]
    public void TimeScale025() => Stage.Current.Clock.Scale = 0.25f;

    [Option("TimeScale", ".5")]
    public void TimeScale05() => Stage.Current.Clock.Scale = 0.5f;

    [Option("TimeScale", ".75")]
    public void TimeScale075() => Stage.Current.Clock.Scale = 0.75f;

    [Option("TimeScale", "1")]
    public void TimeScale1() => Stage.Current.Clock.Scale = 1;

    [Option("TimeScale", "1.5")]
    public void TimeScale15() => Stage.Current.Clock.Scale = 1.5f;

    [Option("TimeScale", "2")]
    public void TimeScale2() => Stage.Current.Clock.Scale = 2;

    /// <summary>
    /// The display is updated after the shift, since an update before it would still show the old
    /// date. A negative count moves the clock back.
    /// </summary>
    static void AddDays(int days)
    {
        DateTimeCheat.AddDays(days, postNotification: true);
        VLMDateTimeDisplay.UpdateDateTimeDisplay();
    }

    static void AddSeconds(int seconds)
    {
        DateTimeCheat.AddSeconds(seconds, postNotification: true);
        VLMDateTimeDisplay.UpdateDateTimeDisplay();
    }
}
