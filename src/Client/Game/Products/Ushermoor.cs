using Glyphora.Client.Features.Styles;

namespace Glyphora.Client;

/// <summary>Ushermoor, which plays like Pellicot.</summary>
public class UMRMetaGameBehavior : MetaGameBehavior
{
    // Live events, offers and goals
    public override bool SupportsEvents => true;
    public override bool SupportsTrifoldSaleOffers => true;
    public override bool SupportsChallengeFLyout => true;

    // Daily features and prompts
    public override bool SupportsEmailCollectPopup => false;
    public override bool SupportsRestoreProgression => true;
    public override bool SupportsNotificationLifecylce => true;

    // Board, hints and tutorials
    public override bool SupportsExtraWordsList => true;
    public override bool SupportsWordDefinitions => false;
    public override bool SupportsDifficultySetting => true;
    public override bool SupportsTokenizedHints => true;
    public override bool SupportsFreeHints => false;
    public override bool ShowV2HintTutorial => true;
    public override bool ShowV2PickerHintTutorial => true;
    public override bool SkipTutorialEligible => false;
    public override bool ShowBouncingStrugglingHintTooltip => true;
    public override bool SupportChapterHotSwapper => true;

    // Store, currencies and subscriptions
    public override bool SupportsSubscriptions => false;

    // Ads
    public override bool SupportAdsControlV2 => true;
    public override float AdsDisplayValueMultiplier => 1.3f;

    // Settings and sharing
    public override bool SupportsFeatureMenu => true;
    public override bool HideMiniSettingVerticalPanel => true;

    public override int GetHotSwapperIndex => Stage.Settings.GetInt(StylesFeature.StoredIndex);

    public override bool CanAccessLimitedTimeBundles => true;

    public override bool AdsAllowedByScene =>
        GetActiveSceneType() == SceneType.Game && GetOverlayedSceneType() == SceneType.Game;

    public override decimal PlayerInitialCoins => 500;
    public override int FTUXLevel => 1;
    public override int HintTutorialLevel => App.GetGameEcon().HintTutorialLevelV2;
    public override int PickerHintTutorialLevel => App.GetGameEcon().HintPickerTutorialLevelV2;

    public override string GetGoldenAppleNameForGame() => Localization.Localize("radiance", "Radiance");
    public override string GetGoldenAppleNameForGameUpper() => Localization.Localize("radiance_upper", "RADIANCE");
    public override string GetSpecialCurrencyLocalizationKey() => "radiance_meta";
    public override string GetTitleFormat() => StuddedTitle;
    public override string GetUrlSharePrefix() => ShareLink("/word/invite?");
    public override string GetLevelForTracking() => ChallengeStage ?? ChapterAndLevel;
    public override string GetLevelNameForTracking() => ChallengeWord ?? LevelWord;

    public override string GetSceneNameFromSceneType(SceneType sceneType) => sceneType == SceneType.VozazeFrenzyEvent
        ? "PCT_VozazeFrenzyScene"
        : base.GetSceneNameFromSceneType(sceneType);

    public override void WildWeekedOnContinue() => PlayGame();

    public override void SaveLevelsFromChaptersCurrentGame(IReadOnlyList<object?> chapters, string? language) =>
        KLVDataParser.Instance.SaveLevelsFromChaptersDict(chapters, language);

    public override void SaveAllLevelsForCurrentGame(IReadOnlyList<object?> levels) =>
        KLVDataParser.Instance.SaveWorldData(levels);
}

public class UMRGameplayBehavior : PCTGameplayBehavior
{
    public override bool SupportAdvancedPlayerPopup => false;
    public override bool ShowStreakBadge => false;
    public override float GetLetterTileContainerScale => 868;
}
