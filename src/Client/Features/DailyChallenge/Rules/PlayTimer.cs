namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Measures how long a player plays a challenge. Time in the background, or with something over the board, doesn't
/// count. Time that a tester skips does.
/// </summary>
public sealed class PlayTimer
{
    int challengeStartTime = Now, timerBeginCheatSeconds = DateTimeCheat.Seconds;
    int? sessionLoseFocusStartTime;
    int sessionLoseFocusTime;

    static int Now => (int)Math.Round(Stage.Current.Clock.RealNow);

    public void PauseTimer() => sessionLoseFocusStartTime ??= Now;

    public void ResumeTimer()
    {
        sessionLoseFocusTime += Now - (sessionLoseFocusStartTime ?? Now);
        sessionLoseFocusStartTime = null;
    }

    /// <summary>The seconds since this was last called.</summary>
    public int Take()
    {
        var until = sessionLoseFocusStartTime ?? Now;
        var leap = Math.Max(0, DateTimeCheat.Seconds - timerBeginCheatSeconds);
        var seconds = until - challengeStartTime - sessionLoseFocusTime + leap;
        challengeStartTime = until;
        timerBeginCheatSeconds = DateTimeCheat.Seconds;
        sessionLoseFocusTime = 0;
        return seconds;
    }
}
