/*
 * Sets the features, tutorial levels, scene names and tracking names that two products share
 * outside a level. Callers reach these members through App.GetBehavior().MetaGameBehavior, and
 * whatever is not overridden here keeps the answer of MetaGameBehavior. The class is abstract, so
 * GameBehavior creates a product's own class instead. Level data handed to the two save methods
 * goes on to KLVDataParser, which MainController initializes when it is created.
 */
using Glyphora.Client.Features.Leaderboard;
using Glyphora.Client.Features.Milestones;
using Glyphora.Client.Features.Offers;

namespace Glyphora.Client;

/// <summary>What Pellicot and Ushermoor have in common.</summary>
public abstract class CrosswordMetaGameBehavior : MetaGameBehavior
{
    // Live events, offers and goals
    public override bool SupportsEvents => true;
    public override bool SupportsTrifoldSaleOffers => true;
    public override bool SupportsProgressiveSaleEvent => true;
    public override bool SupportsChallengeFLyout => true;

    // Daily features and prompts
    public override bool SupportsRestoreProgression => true;
    public override bool SupportsNotificationLifecylce => true;

    // Board, hints and tutorials
    public override bool SupportsExtraWordsList => true;
    /// <summary>
    /// MetaGameBehavior already answers true. Because of this override, a change of that default
    /// would not reach these products; the same holds for FTUXLevel below.
    /// </summary>
    public override bool SupportsDifficultySetting => true;
    public override bool SupportsTokenizedHints => true;
    public override bool SupportsFreeHints => false;
    public override bool ShowV2HintTutorial => true;
    public override bool ShowV2PickerHintTutorial => true;
    public override bool SkipTutorialEligible => false;

    // Ads
    public override bool SupportAdsControlV2 => true;

    // Settings and sharing
    public override bool SupportsFeatureMenu => true;

    public override string FirstTip => "Where two words cross, they share a letter.";

    public override bool CanAccessLimitedTimeBundles => true;

    public override int FTUXLevel => 1;
    public override int HintTutorialLevel => App.GetGameEcon().HintTutorialLevelV2;
    public override int PickerHintTutorialLevel => App.GetGameEcon().HintPickerTutorialLevelV2;

    public override string GetTitleFormat() => StuddedTitle;
    public override string GetUrlSharePrefix() => ShareLink("/word/invite?");
    /// <summary>
    /// The first value that isn't null wins: a minigame's rank, then the challenge stage, then
    /// chapter and level. MainController sends the result as the current level outside category
    /// packs.
    /// </summary>
    public override string GetLevelForTracking() => Minigame?.RankForTracking ?? ChallengeStage ?? ChapterAndLevel;
    public override string GetLevelNameForTracking() => Minigame?.CurrentMinigameName ?? ChallengeWord ?? LevelWord;

    public override string GetSceneNameFromSceneType(SceneType sceneType) => sceneType == SceneType.VozazeFrenzyEvent
        ? "PCT_VozazeFrenzyScene"
        : base.GetSceneNameFromSceneType(sceneType);

    public override void WildWeekedOnContinue() => PlayGame();

    /// <summary>
    /// Fills the caller's dictionary in place. Each manager is skipped when it has no instance, but
    /// the welcome gift entry is written regardless.
    /// </summary>
    public override void InjectGameSpecificGlobals(Dictionary<string, object?> globals)
    {
        TZLeaderboardManager.Instance?.AppendGlobals(globals);
        globals["Welcome Gift Awarded"] = TZWelcomeGiftManager.HasWelcomeGiftAwarded;
        NewUserMilestonesManager.Instance?.AppendGlobals(globals);
    }

    public override void SaveLevelsFromChaptersCurrentGame(IReadOnlyList<object?> chapters, string? language) =>
        KLVDataParser.Instance.SaveLevelsFromChaptersDict(chapters, language);

    public override void SaveAllLevelsForCurrentGame(IReadOnlyList<object?> levels) =>
        KLVDataParser.Instance.SaveWorldData(levels);
}
