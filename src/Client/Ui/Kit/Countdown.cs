namespace Glyphora.Client;

/// <summary>
/// Writes the remaining time on the <see cref="ClockPill"/> or <see cref="Label"/> on the same object. It reads the
/// time in every frame, so it stays correct after a pause or a change of the clock.
/// </summary>
public sealed class Countdown : Component
{
    const long Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    (long Seconds, string Language)? shown;
    bool hasEnded;

    /// <summary>
    /// Raised once when the time is over, or if it was over from the start. It is raised again only after there was
    /// time again.
    /// </summary>
    public event Action? Ended;

    /// <summary>
    /// Returns the remaining time. Setting this starts a new countdown; without it, nothing is counted.
    /// </summary>
    public Func<TimeSpan>? Left
    {
        get;
        set
        {
            field = value;
            shown = null;
            hasEnded = false;
        }
    }

    /// <summary>Writes the time in another form than <see cref="Say"/>. It is asked for once a second.</summary>
    public Func<TimeSpan, string>? Wording
    {
        get;
        set
        {
            field = value;
            shown = null;
        }
    }

    /// <summary>Writes the remaining time as "1d 4h", "3h 20m", and in the last hour "00:45".</summary>
    public static string Say(TimeSpan left) => left switch
    {
        { Days: > 0 } => string.Format(Texts.Say("countdown_days", "{0}d {1}h"), left.Days, left.Hours),
        { Hours: > 0 } => string.Format(Texts.Say("countdown_hours", "{0}h {1}m"), left.Hours, left.Minutes),
        _ => left.ToString(formatted: true),
    };

    /// <summary>Writes the time as "26:03:04". Days are counted as hours.</summary>
    public static string FormatTimeRemaining(TimeSpan left) =>
        $"{(int)left.TotalHours:00}:{left.Minutes:00}:{left.Seconds:00}";

    protected override void OnLateUpdate()
    {
        if (Left == null)
            return;

        var seconds = (long)Math.Ceiling(Math.Max(Left().TotalSeconds, 0));
        Show(Wording == null ? seconds - seconds % LeastSaid(seconds) : seconds);

        var hadEnded = hasEnded;
        hasEnded = seconds == 0;
        if (hasEnded && !hadEnded)
            Ended?.Invoke();
    }

    static long LeastSaid(long seconds) => seconds >= Day ? Hour : seconds >= Hour ? Minute : 1;

    void Show(long seconds)
    {
        var now = (seconds, Localization.Instance.CurrentLanguage);
        if (shown == now)
            return;

        shown = now;
        var text = (Wording ?? Say)(TimeSpan.FromSeconds(seconds));
        Get<Label>()?.Text = text;
        Get<LobbyButton>()?.Note = text;
        if (Get<ClockPill>() is { } pill)
        {
            pill.Text = text;
            pill.IsLate = seconds < Minute;
        }
    }
}
