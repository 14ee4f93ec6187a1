/*
 * Sets the features, names and starting coins of a second crossword game. Its gameplay class
 * inherits Pellicot's wheel sizes, texts and storage keys, but its meta class derives from the
 * common crossword behaviour, so Pellicot's meta settings don't carry over.
 */
using Glyphora.Client.Features.Styles;

namespace Glyphora.Client;

/// <summary>Ushermoor, which plays like Pellicot.</summary>
public class UMRMetaGameBehavior : CrosswordMetaGameBehavior
{
    // Daily features and prompts
    public override bool SupportsEmailCollectPopup => false;

    // Board, hints and tutorials
    public override bool SupportsWordDefinitions => false;
    public override bool ShowBouncingStrugglingHintTooltip => true;
    public override bool SupportChapterHotSwapper => true;

    // Store, currencies and subscriptions
    public override bool SupportsSubscriptions => false;

    // Ads
    public override float AdsDisplayValueMultiplier => 1.3f;

    /// <summary>
    /// Read from the settings at each call, under the key that StylesFeature defines, so a newly
    /// stored choice counts at once.
    /// </summary>
    public override int GetHotSwapperIndex => Stage.Settings.GetInt(StylesFeature.StoredIndex);

    /// <summary>
    /// Both checks must hold: a scene of another type laid over the level stops ads even while the
    /// level stays active.
    /// </summary>
    public override bool AdsAllowedByScene =>
        GetActiveSceneType() == SceneType.Game && GetOverlayedSceneType() == SceneType.Game;

    public override decimal PlayerInitialCoins => 500;

    public override string GetGoldenAppleNameForGame() => Localization.Localize("radiance", "Radiance");
    public override string GetGoldenAppleNameForGameUpper() => Localization.Localize("radiance_upper", "RADIANCE");
    public override string GetSpecialCurrencyLocalizationKey() => "radiance_meta";
}

public class UMRGameplayBehavior : PCTGameplayBehavior
{
    public override bool SupportAdvancedPlayerPopup => false;
    public override bool ShowStreakBadge => false;
    public override float GetLetterTileContainerScale => 868;
}
