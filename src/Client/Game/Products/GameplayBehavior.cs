namespace Glyphora.Client;

/// <summary>
/// What can differ between the products inside a level. Each product overrides what it does differently.
/// </summary>
public partial class GameplayBehavior
{
    // Hints
    public virtual bool SupportsHintTutorials => false;
    public virtual bool DemoPopupEnabled => false;
    public virtual bool SupportsHintPopup => true;
    public virtual bool SupportsPickerHint => false;
    public virtual bool SupportsMegaHint => false;
    public virtual bool SupportsCheckHint => false;
    public virtual bool SupportsHintMeter => false;
    public virtual bool IsPickerHintActivated => false;

    // Tutorials and popups
    public virtual bool SupportAdvancedPlayerPopup => true;
    public virtual bool SupportSkipTutorial => true;
    public virtual bool SupportExtraWords => true;
    public virtual bool WaitForGenerationBeforeGamePopups => false;
    public virtual bool ShowCoinCollectOnServerCoinAwardPopup => true;
    public virtual bool ShowAdsControlPopupAutomatically => true;

    /// <summary>Whether levels come from the generator instead of the data files.</summary>
    public virtual bool UseNewLevelGen => false;

    public virtual bool IsPlayingNormalGameplay => false;

    public virtual string GetCurrentLevelPlayerPrefKey => "PP_currPL";

    public virtual string GetExtraRequiredWordsPrefKey_NormalGameplay => "xtra_req_words";

    /// <summary>Tells testers why the level asks for rare words, or why it doesn't.</summary>
    public virtual string GetExtraReqWordsInfo => "Not Applicable to This Game.";

    // What is reported to the analytics with a purchase
    public virtual string GetDifficultyForTracking => "";
    public virtual string GetProgressForTracking => "";
    public virtual string GetProgressTypeForTracking => "";

    /// <summary>The name of a level that never ends.</summary>
    public virtual string InfinityText =>
        string.Format(Localization.Localize("level_#", "Level {0}"), "<b><size=15>∞</size></b>");
}
