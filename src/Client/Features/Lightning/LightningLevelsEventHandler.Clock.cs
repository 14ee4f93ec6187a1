namespace Glyphora.Client.Features.Lightning;

// The clock of a lightning level. While it runs, it has a time at which it ends; while it stands still, it has a time
// that is left. Only whole seconds are stored.
public partial class LightningLevelsEventHandler
{
    /// <summary>
    /// The exact time that was left when the clock was paused, so that many short pauses don't add up to extra seconds.
    /// </summary>
    TimeSpan? leftInPause;

    public bool IsTimerPaused => LevelProgress.LightningEndingTime == null;

    /// <summary>The seconds that are left, as the clock shows them.</summary>
    public int SecondsLeft => Math.Max((int)GetLightningElapsed().TotalSeconds, 0);

    /// <summary>The time that is left. It is below zero when the time is up, or when there is no clock.</summary>
    public TimeSpan GetLightningElapsed() =>
        LevelProgress.LightningEndingTime - DateTimeCheat.ServerNow ?? leftInPause ??
        TimeSpan.FromSeconds(LevelProgress.CountdownInSeconds);

    public bool IsPlayingLightningLevel() => IsLightningStrikenLevel &&
        (LevelProgress.GameplayMode == GameplayMode.NormalProgression
            ? !InCategoryPack
            : LevelContext.Current.PackId == LevelProgress.CategoryPackId);

    /// <summary>Whether the level would count if it ended now.</summary>
    public bool IsLightningValidAndSuccess() =>
        !InExpireInterval && GetLightningElapsed() >= TimeSpan.Zero && IsPlayingLightningLevel();

    /// <summary>
    /// Stops the clock if it is running. The stored time is rounded up to whole seconds, in case the game is closed.
    /// </summary>
    public void PauseTimer()
    {
        if (IsTimerPaused)
            return;

        var left = GetLightningElapsed();
        StopAt(left < TimeSpan.Zero ? -1 : (int)left.TotalSeconds + 1);
        leftInPause = left < TimeSpan.Zero ? null : left;
    }

    public void ResumeTimer() => LevelProgress.LightningEndingTime ??= DateTimeCheat.ServerNow + GetLightningElapsed();

    public void ResetTimer() => StopAt(-1);

    /// <summary>Starts the clock, with one additional second for a first look at the board.</summary>
    void StartTimer(int words)
    {
        StopAt(Econ.SecondsPerWord * words);
        LevelProgress.LightningEndingTime = DateTimeCheat.ServerNow.AddSeconds(LevelProgress.CountdownInSeconds + 1);
    }

    void StopAt(int seconds)
    {
        LevelProgress.CountdownInSeconds = seconds;
        LevelProgress.LightningEndingTime = null;
        leftInPause = null;
    }
}
