/*
 * Sends one report when a level starts or goes on, and one when it ends for good. A loss that the
 * player pays to undo therefore gives a second start report, but no completion report.
 */
namespace Glyphora.Client.Features.Nimbrel;

// Reports a level to the analytics.
public sealed partial class NBRGameplayController
{
    /// <param name="continuation">What had ended the level, if it goes on after that.</param>
    void TrackLevelStart(string? continuation = null)
    {
        var report = new Dictionary<string, object?>
        {
            ["Current Lvl"] = Meta.GetLevelForTracking(),
            ["Coin Balance"] = CurrencyController.GetBalance(),
            ["Chest Present"] = CurrentLevel.ChestReward > 0,
            ["Collection Piece Present"] = CurrentLevel.CollectionItems > 0,
        };
        // The key is left out for a fresh start; a continued level carries "Bomb" or "Time".
        if (continuation != null)
            report["Continued Level"] = continuation;
        TrackerManager.Instance.Track("Level Start", report);
    }

    /// <summary>
    /// Must run before LeaveLevel, which deletes the level and raises the player's level, and after
    /// the state is set, since the outcome is read from it.
    /// </summary>
    void TrackLevelComplete()
    {
        var level = CurrentLevel;
        var report = new Dictionary<string, object?>
        {
            ["Current Lvl"] = Meta.GetLevelForTracking(),
            ["Hint Powerups Used"] = level.HintsUsed,
            ["Free Hints Used"] = level.FreeHintsUsed,
            ["Stop Time Powerups Used"] = level.NoTimer,
            ["Defuse Bomb Powerups Used"] = level.DefuseBombUsed > 0,
            ["Chest Present"] = level.ChestReward > 0,
            ["Chest Collected"] = level.CollectedChestRewards > 0,
            ["Collection Piece Present"] = level.CollectionItems > 0,
            ["Collection Piece Collected"] = level.CollectedCollectionItems > 0,
        };
        // A level still being played gets neither key. After Completed and TimeOut, only
        // BombExploded is left for "Bomb".
        if (CurrentState == State.Completed)
            report["Level Success"] = true;
        else if (CurrentState != State.Playing)
            report["Level Failed"] = CurrentState == State.TimeOut ? "Out of Time" : "Bomb";
        TrackerManager.Instance.Track("Level Complete", report);
    }
}
