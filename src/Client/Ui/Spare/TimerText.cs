/*
 * Keeps a whole number of seconds and writes it to a label, while the routine Tick moves it by one
 * each second. Run starts Tick unless it is still going, and Stop halts it but leaves TimeValue as
 * it is. SetTime and AddTime change that same value, so a running count goes on from there.
 */
using System.Collections;

namespace Glyphora.Client.Spare;

/// <summary>Counts seconds up or down, on the label of the same object.</summary>
public class TimerText : Component
{
    Routine? clock;

    public bool CountUp { get; init; } = true;
    public bool RunOnStart { get; init; }

    // Which parts of the time are written
    public bool ShowHour { get; init; }
    public bool ShowHourZeroes { get; init; } = true;
    public bool ShowMinute { get; init; } = true;
    public bool ShowSecond { get; init; } = true;

    /// <summary>Called a second after the display has reached zero.</summary>
    public Action? OnCountDownComplete { get; set; }

    /// <summary>The time in seconds.</summary>
    public int TimeValue { get; private set; }

    public bool IsRunning => clock is { IsOver: false };

    public void Run()
    {
        if (IsWorking && !IsRunning)
            clock = Run(Tick());
    }

    public void Stop() => clock?.Stop();

    public void SetTime(int seconds)
    {
        // A negative result becomes 0, as with AddTime(-10) at 4.
        TimeValue = Math.Max(seconds, 0);
        UpdateText();
    }

    public void AddTime(int seconds) => SetTime(TimeValue + seconds);

    protected override void OnStart()
    {
        UpdateText();
        if (RunOnStart)
            Run();
    }

    /// <summary>Writes the time, without days.</summary>
    protected virtual void UpdateText()
    {
        // Hours wrap at 24: 90061 seconds, a day and 3661 seconds, read 01:01:01. Without hours,
        // 3700 seconds read 01:40.
        var (hours, minutes, seconds) = (TimeValue / 3600 % 24, TimeValue / 60 % 60, TimeValue % 60);
        var hasHours = ShowHour && ShowMinute && (ShowHourZeroes || hours >= 1);
        Get<Label>()?.Text =
            hasHours && ShowSecond ? $"{hours:D2}:{minutes:D2}:{seconds:D2}" :
            hasHours ? $"{hours:D2}:{minutes:D2}" :
            $"{minutes:D2}:{seconds:D2}";
    }

    IEnumerator Tick()
    {
        while (true)
        {
            UpdateText();
            yield return Wait.Seconds(1);
            // Checked before the step, so that a countdown doesn't pass zero: from 2 it shows 2, 1
            // and 0, then leaves the loop. Counting up has no end here.
            if (!CountUp && TimeValue == 0)
                break;
            TimeValue += CountUp ? 1 : -1;
        }

        OnCountDownComplete?.Invoke();
    }
}
