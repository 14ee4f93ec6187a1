using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.LiveEvents;

// What an event is told and asked while the game goes on.
public abstract partial class TZEventHandler
{
    // Scenes.

    /// <summary>The words stand. An event that comes later in the level is told at once.</summary>
    public virtual void OnWordRegionLoaded() { }

    /// <summary>Then the level is ready. An event that comes later is told too; each once.</summary>
    public virtual void OnGameSceneInit() { }

    /// <summary>Its turn among the popups that come by themselves in a level.</summary>
    public virtual void OnGameSceneBegan() { }

    /// <summary>The same, anywhere else.</summary>
    public virtual void OnMenuLoaded() { }

    /// <returns>Whether it has begun a lesson.</returns>
    public virtual bool TryShowFtux() => false;

    public virtual void OnWindowsStateChange(bool anyActiveOrQueuedWindows) { }

    // Levels.

    /// <summary>A level of its own in the place of this one, or null.</summary>
    public virtual GameLevel? GetGameLevel(GameLevel reference) => null;

    public virtual bool ActivelyPlayingGameMode() => false;
    public virtual void OnBeforeLevelComplete(int levelsProgressed) { }

    /// <summary>The time to count and to pay. The player is on the next level already.</summary>
    public virtual void OnLevelComplete(int levelsProgressed) { }

    public virtual void OnLevelCompleteRewarded() { }
    public virtual void OnLevelCompleteRewardAnimFinished() { }
    public virtual void OnCategoryComplete() { }

    // The board.

    public virtual void OnPreprocessPlayerTurn(bool hintUsed, string? word, LineWord? line, Cell? cell) { }

    /// <summary>A word of the board, also one that a hint completes; never an extra word.</summary>
    public virtual void OnValidWordSubmitted(string word) { }

    public virtual void OnExtraWordFound(string word) { }
    public virtual void OnInvalidWordSubmitted() { }
    public virtual void BreakStreak() { }

    /// <summary>May lead a hint to another line.</summary>
    public virtual void OnHintForceMyEventLineWord(IReadOnlyList<LineWord> lines, ref LineWord? line, bool isPicker) { }

    public virtual void OnHintIncompleteWord(string word, Cell cell) { }
    public virtual void OnSubmitWordWithHints(string word) { }
    public virtual void OnAnyHintUsed(bool free) { }

    /// <summary>The line that carries its pickup, so that others leave it alone; -1 for none.</summary>
    public virtual int GetMovingWordIndex() => -1;

    public virtual bool HasMovingObject() => false;

    // The daily challenge.

    public virtual void OnDailyChallengeInit() { }
    public virtual void OnDailyChallengeLevelComplete() { }
    public virtual void OnDailyChallengeRewardGranted() { }
    public virtual void ResetDCProgress() { }

    // The player.

    /// <summary>It wants to hear <see cref="OnAppleAwarded"/>.</summary>
    public virtual bool SupportsGoldenApples() => false;

    public virtual void OnAppleAwarded(int amount) { }
    public virtual void OnProfileUpdated() { }
    public virtual void OnFacebookPluginUpdate() { }
    public virtual void OnLanguageChanged() { }
    public virtual void OnVideoResponse(bool success) { }

    /// <summary>The goods are about to be granted, and may still be changed.</summary>
    public virtual void OnProcessPurchase(ref PurchaseModel purchase) { }

    public virtual void OnPurchaseCompleted(PurchaseModel purchase) { }
    public virtual void OnPurchaseFailure(PurchaseModel purchase) { }

    // Reports to the analytics.

    public virtual void AppendLevelCompleteData(Dictionary<string, object?> report) { }
    public virtual void AppendDailyChallengeCompleteData(Dictionary<string, object?> report) { }
    public virtual void AppendLeaguesRolloverData(Dictionary<string, object?> report) { }
    public virtual void AppendGemSpentTracking(Dictionary<string, object?> report) { }
    public virtual void AppendAmplitudeUserProperties(Dictionary<string, object?> report) { }

    // What only other products have.

    public virtual void OnVozazeComplete(int levelsProgressed) { }
    public virtual void OnNewVozazeShown() { }
    public virtual void OnVozazeUpdated() { }
    public virtual void OnMysteryChestCollected() { }
    public virtual void OnBonusGameGoldCurrencyRewardGranted() { }
    public virtual void OnSpinStarted() { }
    public virtual void OnSpinEnded() { }
    public virtual void OnReelStopped(Notification message) { }
    public virtual void OnAllReelsStopped() { }
    public virtual void OnSpinAmountUpdate() { }
    public virtual void OnSpinBetUpdate() { }
}
