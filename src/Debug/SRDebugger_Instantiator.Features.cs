/*
 * Gives each feature's debug text as a string, mostly by asking the feature's manager for it. Each
 * method stands alone and reads the manager at the moment of the call. Pets, spelling, puzzles and
 * balloons answer with a sentence when they are missing, while the daily challenge and the window
 * queue answer with an empty text.
 */
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.PrizeBalloon;
using Glyphora.Client.Features.PuzzleTime;
using Glyphora.Client.Features.SpellingBee;

namespace Glyphora.Debug;

// What the features tell about themselves, for the text over the game. What isn't there says so.
public sealed partial class SRDebugger_Instantiator
{
    public static string GetKLVPetsInfo() =>
        KLVPetsManager.Instance?.GetKLVPetsInfo() ?? "KLV Pets Manager Not Present";

    /// <summary>
    /// A negative unlock level counts as unavailable, just like a missing manager: -1 gives the
    /// message, 0 gives the level info.
    /// </summary>
    public static string GetCorrectSpellInfo() => CorrectSpellingManager.Instance is { UnlockLevel: >= 0 } bee
        ? bee.GetNextLevelInfo()
        : "Correct Spell feature is not available!";

    public static string GetPuzzlePoolInfo() => PuzzleCollectionHandler.Instance is { } puzzles
        ? $"""
            <b>Current Puzzle</b>:
            {In("#ffe4e1", puzzles.CurrentPuzzleName)}

            <b>Completed Puzzles</b>:{In("#dda3bc", puzzles.GetCompletedPuzzles())}

            <b>All Puzzles</b>:{In("#AAFFBB", puzzles.GetAllPuzzles())}
            """
        : "Puzzle Collection event is not present.";

    public static string GetDailyChallengeLevelInfo() => TZDailyChallengeManager.Instance?.Hack_GetLevelInfo() ?? "";

    public static string GetDailyChallengeTileInfo() => TZDailyChallengeManager.Instance?.Zoo.Hack_GetTileInfo() ?? "";

    public static string GetPrizeBalloonInfo() =>
        TZPrizeBalloonManager.Instance?.GetEligibilityInfo ?? "Prize Balloon Feature Not Present";

    public static string GetLeaguesTraceString() => Lines(LeaguesTracker.DebugLogicLogs);

    public static string GetQueuedWindowsString() => TZWindowManager.Instance?.DebugQueuedWindows() ?? "";
}
