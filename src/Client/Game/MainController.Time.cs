using Glyphora.Client.Features.LevelChallenge;
using Glyphora.Client.Features.PuzzleTime;

namespace Glyphora.Client;

/// <summary>The kinds of play for which the analytics count times and levels separately.</summary>
public enum GameModeForTracking
{
    NormalProgression = 1,
    DailyChallenge = 2,
    SpeedChallenge = 3,
    PuzzleChallenge = 4,
    LevelChallenge = 5,
}

// Counts how long the player has played the level. Time under a popup or with the game in the background doesn't count.
public partial class MainController
{
    DateTime levelStartTimestamp;
    bool isPopupVisible, isCovered;

    public virtual GameModeForTracking CurrentGameModeForTracking =>
        IsPlayingDailyChallenge ? GameModeForTracking.DailyChallenge
        : PuzzleCollectionHandler.Instance?.PlayingChallenge == true ? GameModeForTracking.PuzzleChallenge
        : LevelChallengeHandler.Instance != null && SceneDictator.IsInGameScene ? GameModeForTracking.LevelChallenge
        : GameModeForTracking.NormalProgression;

    static IReadOnlyDictionary<string, double> Elapsed
    {
        get => App.Player.LevelStartElapsed;
        set => App.Player.LevelStartElapsed = value;
    }

    protected virtual void OnMonolithWindowOpened(bool isExclusive)
    {
        UpdateTime();
        isPopupVisible = true;
    }

    protected virtual void OnMonolithWindowClosed()
    {
        isPopupVisible = false;
        RestartTime();
    }

    protected virtual void OnPaused(bool isPaused)
    {
        if (isPaused)
            UpdateTime();
        else
            RestartTime();
    }

    protected override void OnUpdate()
    {
        if (isCovered != Sight.IsClear)
            return;

        UpdateTime();
        isCovered = !isCovered;
    }

    void WatchTime()
    {
        Bus.Hear(Notifications.OnInterstitialResponse, OnInterstitialResponse);
        Stage.Paused += OnPaused;
        if (TZWindowManager.Instance is not { } windows)
            return;

        windows.OnWindowOpened += OnMonolithWindowOpened;
        windows.OnWindowClosed += OnMonolithWindowClosed;
    }

    void StopWatchingTime()
    {
        Stage.Paused -= OnPaused;
        if (TZWindowManager.Instance is not { } windows)
            return;

        windows.OnWindowOpened -= OnMonolithWindowOpened;
        windows.OnWindowClosed -= OnMonolithWindowClosed;
    }

    /// <summary>An advertisement begins, or is over.</summary>
    void OnInterstitialResponse(Notification notification)
    {
        if (notification.Data?["displayed"] is true)
            UpdateTime();
        else
            RestartTime();
    }

    void RestartTime() => levelStartTimestamp = DateTimeCheat.UtcNow;

    void UpdateTime()
    {
        if (levelStartTimestamp == default || isPopupVisible || isCovered)
            RestartTime();
        var mode = $"{CurrentGameModeForTracking}";
        var since = (DateTimeCheat.UtcNow - levelStartTimestamp).TotalSeconds;
        Elapsed = Elapsed.With(mode, Elapsed.GetValueOrDefault(mode) + since);
        RestartTime();
    }

    /// <summary>
    /// Returns the seconds that the level took, and starts to count anew. An event that began or ended meanwhile has
    /// changed the kind of play, so all kinds except the daily challenge are added up.
    /// </summary>
    double TakeTime()
    {
        UpdateTime();
        var counted = Elapsed.Where(part => part.Key != $"{GameModeForTracking.DailyChallenge}").ToList();
        Elapsed = Elapsed.Without(counted.Select(part => part.Key));
        return counted.Sum(part => part.Value);
    }
}
