namespace Glyphora.Client.Features.Lightning;

// The countdown. It runs towards a moment, or stands still on whole seconds; only those are stored.
public partial class LightningLevelsEventHandler
{
    public bool IsTimerPaused => LevelProgress.LightningEndingTime == null;

    /// <summary>As the clock shows them.</summary>
    public int SecondsLeft => Math.Max((int)GetLightningElapsed().TotalSeconds, 0);

    /// <summary>The time that is left; below zero when it is up, or when there is no countdown.</summary>
    public TimeSpan GetLightningElapsed() =>
        LevelProgress.LightningEndingTime - DateTimeCheat.UtcNow ??
        TimeSpan.FromSeconds(LevelProgress.CountdownInSeconds);

    public bool IsPlayingLightningLevel() => IsLightningStrikenLevel &&
        (LevelProgress.GameplayMode == GameplayMode.NormalProgression
            ? !InCategoryPack
            : LevelContext.Current.PackInPlay?.CurrentPackId == LevelProgress.CategoryPackId);

    /// <summary>If the level ended now, it would count.</summary>
    public bool IsLightningValidAndSuccess() =>
        !InExpireInterval && GetLightningElapsed() >= TimeSpan.Zero && IsPlayingLightningLevel();

    /// <summary>A begun second is the player's. A clock that stands still already stays as it is.</summary>
    public void PauseTimer()
    {
        if (IsTimerPaused)
            return;

        var left = GetLightningElapsed();
        StopAt(left < TimeSpan.Zero ? -1 : (int)left.TotalSeconds + 1);
    }

    public void ResumeTimer() =>
        LevelProgress.LightningEndingTime ??= DateTimeCheat.UtcNow.AddSeconds(LevelProgress.CountdownInSeconds);

    public void ResetTimer() => StopAt(-1);

    /// <summary>One second more, for the first look at the board.</summary>
    void StartTimer(int words)
    {
        StopAt(Econ.SecondsPerWord * words);
        LevelProgress.LightningEndingTime = DateTimeCheat.UtcNow.AddSeconds(LevelProgress.CountdownInSeconds + 1);
    }

    void StopAt(int seconds)
    {
        (LevelProgress.CountdownInSeconds, LevelProgress.LightningEndingTime) = (seconds, null);
        LevelProgress.SaveToJSON();
    }
}
