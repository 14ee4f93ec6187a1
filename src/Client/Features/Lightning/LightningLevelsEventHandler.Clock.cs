namespace Glyphora.Client.Features.Lightning;

// The countdown. It runs towards a moment, or stands still. Stored are only whole seconds.
public partial class LightningLevelsEventHandler
{
    /// <summary>What a pause has left. Many short ones add nothing to it.</summary>
    TimeSpan? leftInPause;

    public bool IsTimerPaused => LevelProgress.LightningEndingTime == null;

    /// <summary>As the clock shows them.</summary>
    public int SecondsLeft => Math.Max((int)GetLightningElapsed().TotalSeconds, 0);

    /// <summary>The time that is left; below zero when it is up, or when there is no countdown.</summary>
    public TimeSpan GetLightningElapsed() =>
        LevelProgress.LightningEndingTime - DateTimeCheat.UtcNow ?? leftInPause ??
        TimeSpan.FromSeconds(LevelProgress.CountdownInSeconds);

    public bool IsPlayingLightningLevel() => IsLightningStrikenLevel &&
        (LevelProgress.GameplayMode == GameplayMode.NormalProgression
            ? !InCategoryPack
            : LevelContext.Current.PackInPlay?.CurrentPackId == LevelProgress.CategoryPackId);

    /// <summary>If the level ended now, it would count.</summary>
    public bool IsLightningValidAndSuccess() =>
        !InExpireInterval && GetLightningElapsed() >= TimeSpan.Zero && IsPlayingLightningLevel();

    /// <summary>
    /// A clock that stands still already stays as it is. After a new start, a begun second is the player's.
    /// </summary>
    public void PauseTimer()
    {
        if (IsTimerPaused)
            return;

        var left = GetLightningElapsed();
        StopAt(left < TimeSpan.Zero ? -1 : (int)left.TotalSeconds + 1);
        leftInPause = left < TimeSpan.Zero ? null : left;
    }

    public void ResumeTimer() => LevelProgress.LightningEndingTime ??= DateTimeCheat.UtcNow + GetLightningElapsed();

    public void ResetTimer() => StopAt(-1);

    /// <summary>One second more, for the first look at the board.</summary>
    void StartTimer(int words)
    {
        StopAt(Econ.SecondsPerWord * words);
        LevelProgress.LightningEndingTime = DateTimeCheat.UtcNow.AddSeconds(LevelProgress.CountdownInSeconds + 1);
    }

    void StopAt(int seconds)
    {
        (LevelProgress.CountdownInSeconds, LevelProgress.LightningEndingTime, leftInPause) = (seconds, null, null);
        LevelProgress.SaveToJSON();
    }
}
