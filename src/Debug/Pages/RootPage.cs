/*
 * Gives root pages two guarded ways onward: each asks the current game's MetaGameBehavior whether
 * the feature is supported, then opens its page or tells the tester that it is not.
 */
namespace Glyphora.Debug;

/// <summary>Where the menu begins in a word game.</summary>
public abstract class RootPage<T> : VelmoraSROptionsParent<T> where T : OptionPage, new()
{
    /// <summary>
    /// Looked up at each use, so no page holds on to an old behavior.
    /// </summary>
    protected static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    protected static void OpenGameOfTheDay()
    {
        if (Meta.SupportsGOTDPopup)
            Open<SROptions_GameOfTheDay>();
        else
            Tell("Does not support game of the day.");
    }

    protected static void OpenDailyChallenge()
    {
        if (Meta.DailyChallengeSupported)
            Open<SROptions_DailyChallenge>();
        else
            Tell("Daily Challenge Not Yet Supported");
    }
}
