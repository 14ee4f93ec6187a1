/*
 * Shows the settings, progress and next level of the challenge words, and changes none of them.
 * Everything is read anew from TZChallengeWordsManager at each look, and each option has an answer
 * for when there is no manager: null, false or "Disabled".
 */
using Glyphora.Client.Features.ChallengeWords;

namespace Glyphora.Debug;

[Page("Challenge Words Hacks")]
public sealed class SROptions_ChallengeWords : VelmoraSROptionsParent<SROptions_ChallengeWords>
{
    const string Game = "Game";
    const int Order = 114;

    static TZChallengeWordsManager? Words => TZChallengeWordsManager.Instance;

    [Option(Game, "Words Popularity Index", Order, HasTags = true)]
    public string? WordPopularityPrettyPrint =>
        Words?.HackGetWordPopularityPrettyPrint().Replace("#ffef00", "#b05a00"); // yellow is lost on paper

    [Option(Game, "Settings", Order)]
    public string? settings => Words is { } words
        ? $"Unlock Level: {words.UnlockLevel}\nCooldown: {words.LevelCooldown}\nReward: {Json.Write(words.CoinReward)}"
        : null;

    /// <summary>
    /// The pattern checks for the manager and takes the progress apart in one step, so level and
    /// word index come from the same reading.
    /// </summary>
    [Option(Game, "Progress", Order)]
    public string? progress => Words is { Progress: var (level, wordIndex) }
        ? Json.Write(new Dictionary<string, int> { ["level"] = level, ["wordIndex"] = wordIndex })
        : null;

    [Option(Game, "Is Challenge Level", Order)]
    public bool IsChallengeLevel => Words?.IsChallengeLevel == true;

    /// <summary>
    /// "Disabled" stands for two cases: the feature is still locked, or there is no manager.
    /// </summary>
    [Option(Game, "Next Challenge Level", Order)]
    public string NextChallengeLevel => TZChallengeWordsManager.IsFeatureUnlocked && Words is { } words
        ? $"{words.NextChallengeLevel}"
        : "Disabled";
}
