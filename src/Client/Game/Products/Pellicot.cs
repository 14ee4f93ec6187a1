namespace Glyphora.Client;

/// <summary>Pellicot, whose board is a crossword.</summary>
public class PCTMetaGameBehavior : MetaGameBehavior
{
    // Live events, offers and goals
    public override bool SupportsEvents => true;
    public override bool SupportsTrifoldSaleOffers => true;
    public override bool SupportsFreeLetterReward => true;
    public override bool SupportsChallengeFLyout => true;

    // Daily features and prompts
    public override bool DailyChallengeSupported => true;
    public override bool SupportsDailyChallengeTutorial => true;
    public override bool StoryModeSupported => true;
    public override bool SupportsFriendInviter => true;
    public override bool SupportsRestoreProgression => true;
    public override bool SupportsNotificationLifecylce => true;

    // Game modes and collections
    public override bool SupportsPets => true;
    public override bool SupportsTournaments => true;

    // Board, hints and tutorials
    public override bool SupportsExtraWordsList => true;
    public override bool SupportsDifficultySetting => true;
    public override bool SupportsTokenizedHints => true;
    public override bool SupportsFreeHints => false;
    public override bool ShowV2HintTutorial => true;
    public override bool ShowV2PickerHintTutorial => true;
    public override bool SkipTutorialEligible => false;

    // Store, currencies and subscriptions
    public override bool UsesModularStore => false;

    // Ads
    public override bool SupportAdsControlV2 => true;

    // Settings and sharing
    public override bool SupportsFeatureMenu => true;
    public override bool SupportsQuickPlayLogic => true;

    public override bool CanAccessLimitedTimeBundles => true;

    public override bool AdsAllowedByScene => GetActiveSceneType() is SceneType.Lobby or SceneType.Game;

    public override decimal PlayerInitialCoins => 200;
    public override int FTUXLevel => 1;
    public override int HintTutorialLevel => App.GetGameEcon().HintTutorialLevelV2;
    public override int PickerHintTutorialLevel => App.GetGameEcon().HintPickerTutorialLevelV2;

    public override string GetGoldenAppleNameForGame() => Localization.Localize("acorns", "Acorns");
    public override string GetGoldenAppleNameForGameUpper() => Localization.Localize("acorns_upper", "ACORNS");
    public override string GetSpecialCurrencyLocalizationKey() => "acorns_meta";
    public override string GetTitleFormat() => StuddedTitle;
    public override string GetUrlSharePrefix() => ShareLink("/word/invite?");
    public override string GetLevelForTracking() => ChallengeStage ?? ChapterAndLevel;
    public override string GetLevelNameForTracking() => ChallengeWord ?? LevelWord;

    public override void TrackStoreAction(string actionName, decimal price = 0, string? storeId = null) { }

    public override string GetSceneNameFromSceneType(SceneType sceneType) => sceneType == SceneType.VozazeFrenzyEvent
        ? "PCT_VozazeFrenzyScene"
        : base.GetSceneNameFromSceneType(sceneType);

    public override void WildWeekedOnContinue() => PlayGame();

    public override void SaveLevelsFromChaptersCurrentGame(IReadOnlyList<object?> chapters, string? language) =>
        KLVDataParser.Instance.SaveLevelsFromChaptersDict(chapters, language);

    public override void SaveAllLevelsForCurrentGame(IReadOnlyList<object?> levels) =>
        KLVDataParser.Instance.SaveWorldData(levels);
}

public class PCTGameplayBehavior : TZGameplayBehavior
{
    const float NarrowWheel = 250, WideWheel = 280;

    public override float LineWordCellGap => 0.04f;

    public override string InfinityText =>
        string.Format(Localization.Localize("level_#", "Level {0}"), "<b><size=37>∞</size></b>");

    public override string GetCurrentLevelPlayerPrefKey => "PP_currPL_pct";
    public override string GetExtraRequiredWordsPrefKey_NormalGameplay => "xtra_req_words_pct";
    public override string GetExtraReqWordsInfo => WordRegion.Debug_GetExtraRequiredWordsInfo();

    public override float GetWordPanRadius(int letters) =>
        MathF.Floor(float.Lerp(NarrowWheel, WideWheel, Math.Clamp((letters - 3) * 0.25f, 0, 1)));

    public override string StoreBonusAmountText(decimal fraction) =>
        string.Format(Localization.Localize("#_pct_free_upper", "{0}% FREE"), Percent(fraction));
}
