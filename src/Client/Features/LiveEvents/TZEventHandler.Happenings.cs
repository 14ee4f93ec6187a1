using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.LiveEvents;

// What a handler is told and asked while the game goes on.
public abstract partial class TZEventHandler
{
    // Scenes.

    /// <summary>
    /// Called when the words are on the board. A handler that comes later in the level is called at once.
    /// </summary>
    public virtual void OnWordRegionLoaded() { }

    /// <summary>Called when the level is ready. A handler that comes later in the level is called at once.</summary>
    public virtual void OnGameSceneInit() { }

    /// <summary>Called in a level when the event may open a popup by itself.</summary>
    public virtual void OnGameSceneBegan() { }

    /// <summary>Called in any other scene when the event may open a popup by itself.</summary>
    public virtual void OnMenuLoaded() { }

    /// <returns>Whether the event has begun a lesson.</returns>
    public virtual bool TryShowFtux() => false;

    public virtual void OnWindowsStateChange(bool anyActiveOrQueuedWindows) { }

    // Levels.

    /// <summary>A level of the event's own, to be played instead of the given one; null for none.</summary>
    public virtual GameLevel? GetGameLevel(GameLevel reference) => null;

    public virtual bool ActivelyPlayingGameMode() => false;

    /// <summary>What the time in the present level counts as, if the event has a kind of its own.</summary>
    public virtual GameModeForTracking? ModeForTracking => null;

    public virtual void OnBeforeLevelComplete(int levelsProgressed) { }

    /// <summary>
    /// Called when the event has to count the level and to pay its prizes. The player's level is already the next one.
    /// </summary>
    public virtual void OnLevelComplete(int levelsProgressed) { }

    public virtual void OnLevelCompleteRewarded() { }

    /// <summary>
    /// Called after <see cref="OnLevelComplete"/>, when the solved board has left the screen. Popups that come before
    /// the window after the level are asked for now.
    /// </summary>
    public virtual void OnBoardLeft() { }
    public virtual void OnLevelCompleteRewardAnimFinished() { }
    public virtual void OnCategoryComplete() { }

    // The board.

    public virtual void OnPreprocessPlayerTurn(bool hintUsed, string? word, LineWord? line, Cell? cell) { }

    /// <summary>
    /// Called for each found word of the board, even if a hint has completed it, but not for extra words.
    /// </summary>
    public virtual void OnValidWordSubmitted(string word) { }

    public virtual void OnExtraWordFound(string word) { }
    public virtual void OnInvalidWordSubmitted() { }
    public virtual void BreakStreak() { }

    /// <summary>Can lead a hint to another line.</summary>
    public virtual void OnHintForceMyEventLineWord(IReadOnlyList<LineWord> lines, ref LineWord? line, bool isPicker) { }

    public virtual void OnHintIncompleteWord(string word, Cell cell) { }
    public virtual void OnSubmitWordWithHints(string word) { }
    public virtual void OnAnyHintUsed(bool free) { }

    /// <summary>The line on which the event's pickup lies, so that other events leave it alone; -1 for none.</summary>
    public virtual int GetMovingWordIndex() => -1;

    public virtual bool HasMovingObject() => false;

    // The daily challenge.

    public virtual void OnDailyChallengeInit() { }
    public virtual void OnDailyChallengeLevelComplete() { }
    public virtual void OnDailyChallengeRewardGranted() { }
    public virtual void ResetDCProgress() { }

    // The player.

    /// <summary>Whether <see cref="OnAppleAwarded"/> is to be called.</summary>
    public virtual bool SupportsGoldenApples() => false;

    public virtual void OnAppleAwarded(int amount) { }
    public virtual void OnProfileUpdated() { }
    public virtual void OnFacebookPluginUpdate() { }
    public virtual void OnLanguageChanged() { }
    public virtual void OnVideoResponse(bool success) { }

    /// <summary>Called before the goods are granted. They may still be changed.</summary>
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
