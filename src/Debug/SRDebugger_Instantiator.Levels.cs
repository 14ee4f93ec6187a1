/*
 * Collects texts about the current level, the player's use of hints and words on it, and the
 * levels that will be skipped. The level text is delegated to the behaviour of the running
 * product, and the word requirements to the game's own behaviour. The other two are put together
 * here from live managers.
 */
using System.Text;

namespace Glyphora.Debug;

// What the game knows about the level and about those that come.
public sealed partial class SRDebugger_Instantiator
{
    public static string GetGameLevelInfo()
    {
        var text = new StringBuilder();
        HackBehavior.Current.AppendGameLevelInfo(text);
        return $"{text}";
    }

    /// <summary>
    /// The pattern with its three games is tested as a whole before the controller is looked up.
    /// Another game, or no controller, gives an empty text.
    /// </summary>
    public static string GetGameLevelTrackingInfo() =>
        App.Game is GameNames.Glyphora or GameNames.Pellicot or GameNames.Ushermoor &&
        MainController.Instance is { } level
            ? $"""
                Hints Used: {Green(level.HintsUsed)}
                Hints Used Picker: {Green(level.HintsUsedPicker)}
                Hints Used Mega: {Green(level.HintsUsedMega)}
                Extra Found: {In("#F2240D", level.ExtraWordsFound)}
                Words Found: {In("#D5CF01", level.WordsCompleted)}
                Shuffles Used: {In("#77BB66", level.ShufflesUsed)}
                Hint Tokens Used: {Green(level.HintTokensUsed)}
                Picker Tokens Used: {Green(level.PickerTokensUsed)}
                Mega Tokens Used: {Green(level.MegaTokensUsed)}

                """
            : "";

    public static string GetLevelsSkippedInfo()
    {
        var chapters = KLVChapterManager.Instance;
        // Each spread adds one line per entry. Join puts breaks only between items, so the empty
        // last item makes the text end with a line break.
        return string.Join('\n',
        [
            "Level Skip Checks:",
            $"Player Level: {App.Player.Level}",
            chapters.DebugFetchFromLevelSkipStatus,
            "- - - - - - - - - -",
            "Skip Level Debug Info:",
            $"Number of Levels To Skip: {chapters.LevelsToSkip.Count}",
            .. chapters.CurrentLevelSkipStatus.Select(status => $"{status.Key}: {status.Value}"),
            "- - - - - - - - - -",
            "",
            "Levels to Skip:",
            .. chapters.LevelsToSkip.Select(level => level.ToDebugString()),
            "",
        ]);
    }

    public static string GetWordsInfo() => App.GetBehavior().GameplayBehavior.GetExtraReqWordsInfo;
}
