namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Counts each second of a play once. What lies over the board and the game in the background don't count, a tester's
/// leap does.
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

    /// <summary>The seconds since they were last taken.</summary>
    public int Take()
    {
        var until = sessionLoseFocusStartTime ?? Now;
        var leap = Math.Max(0, DateTimeCheat.Seconds - timerBeginCheatSeconds);
        var seconds = until - challengeStartTime - sessionLoseFocusTime + leap;
        (challengeStartTime, timerBeginCheatSeconds, sessionLoseFocusTime) = (until, DateTimeCheat.Seconds, 0);
        return seconds;
    }
}
