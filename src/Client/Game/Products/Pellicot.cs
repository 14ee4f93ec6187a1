/*
 * Sets the features, currency names and board measures of a crossword game. The meta class builds
 * on the crossword behaviour, while the gameplay class is itself the base of Ushermoor's, so a
 * change to the latter reaches that game too unless it overrides the member.
 */
namespace Glyphora.Client;

/// <summary>Pellicot, whose board is a crossword.</summary>
public class PCTMetaGameBehavior : CrosswordMetaGameBehavior
{
    // Live events, offers and goals
    public override bool SupportsFreeLetterReward => true;

    // Daily features and prompts
    public override bool DailyChallengeSupported => true;
    public override bool SupportsDailyChallengeTutorial => true;
    public override bool StoryModeSupported => true;
    public override bool SupportsFriendInviter => true;

    // Game modes and collections
    public override bool SupportsPets => true;
    public override bool SupportsTournaments => true;

    // Store, currencies and subscriptions
    public override bool UsesModularStore => false;

    // Settings and sharing
    public override bool SupportsQuickPlayLogic => true;

    /// <summary>
    /// Unlike in Orrinsby, the lobby may show ads as well as the level.
    /// </summary>
    public override bool AdsAllowedByScene => GetActiveSceneType() is SceneType.Lobby or SceneType.Game;

    public override decimal PlayerInitialCoins => 200;

    public override string GetGoldenAppleNameForGame() => Localization.Localize("acorns", "Acorns");
    public override string GetGoldenAppleNameForGameUpper() => Localization.Localize("acorns_upper", "ACORNS");
    public override string GetSpecialCurrencyLocalizationKey() => "acorns_meta";

    /// <summary>
    /// The empty body drops store actions that are reported through this method.
    /// </summary>
    public override void TrackStoreAction(string actionName, decimal price = 0, string? storeId = null) { }
}

public class PCTGameplayBehavior : TZGameplayBehavior
{
    const float NarrowWheel = 250, WideWheel = 280;

    public override float LineWordCellGap => 0.04f;

    /// <summary>
    /// Puts an enlarged infinity sign where the level number would stand, so translations must keep
    /// the {0}.
    /// </summary>
    public override string InfinityText =>
        string.Format(Localization.Localize("level_#", "Level {0}"), "<b><size=37>∞</size></b>");

    /// <summary>
    /// Saved values are found by these names, so renaming a key leaves what was stored under the
    /// old one unread.
    /// </summary>
    public override string GetCurrentLevelPlayerPrefKey => "PP_currPL_pct";
    public override string GetExtraRequiredWordsPrefKey_NormalGameplay => "xtra_req_words_pct";
    public override string GetExtraReqWordsInfo => WordRegion.Debug_GetExtraRequiredWordsInfo();

    /// <summary>
    /// Grows the wheel by a quarter of the range for each letter above three, and rounds down.
    /// Three letters or fewer give 250, four give 257 (from 257.5), five give 265, and seven or
    /// more stay at 280.
    /// </summary>
    public override float GetWordPanRadius(int letters) =>
        MathF.Floor(float.Lerp(NarrowWheel, WideWheel, Math.Clamp((letters - 3) * 0.25f, 0, 1)));

    public override string StoreBonusAmountText(decimal fraction) =>
        string.Format(Localization.Localize("#_pct_free_upper", "{0}% FREE"), Percent(fraction));
}
