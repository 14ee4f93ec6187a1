namespace Glyphora.Client;

/// <summary>
/// Counts how long the player has played the level, separately for each kind of play. Time under a popup, or with the
/// game in the background, doesn't count. The counts outlast a restart.
/// </summary>
public sealed class LevelClock(Func<GameModeForTracking> mode)
{
    DateTime since;
    bool isPopupVisible, isCovered;

    static IReadOnlyDictionary<string, double> Elapsed
    {
        get => App.Player.LevelStartElapsed;
        set => App.Player.LevelStartElapsed = value;
    }

    /// <summary>Counts from now on. What has passed since the last call of <see cref="Count"/> is dropped.</summary>
    public void Restart() => since = DateTimeCheat.UtcNow;

    /// <summary>Adds the time that has passed, and goes on.</summary>
    public void Count()
    {
        if (since == default || isPopupVisible || isCovered)
            Restart();
        var played = $"{mode()}";
        var seconds = (DateTimeCheat.UtcNow - since).TotalSeconds;
        Elapsed = Elapsed.With(played, Elapsed.GetValueOrDefault(played) + seconds);
        Restart();
    }

    public void OnPopupOpened()
    {
        Count();
        isPopupVisible = true;
    }

    public void OnPopupClosed()
    {
        isPopupVisible = false;
        Restart();
    }

    /// <summary>Stands still while something else than a popup covers the board. Call this in every frame.</summary>
    public void Watch()
    {
        if (isCovered != Sight.IsClear)
            return;

        Count();
        isCovered = !isCovered;
    }

    /// <summary>
    /// Returns the seconds that the level took, and starts to count anew. An event that began or ended meanwhile has
    /// changed the kind of play, so all kinds except the daily challenge are added up.
    /// </summary>
    public double Take()
    {
        Count();
        var counted = Elapsed.Where(part => part.Key != $"{GameModeForTracking.DailyChallenge}").ToList();
        Elapsed = Elapsed.Without(counted.Select(part => part.Key));
        return counted.Sum(part => part.Value);
    }
}
