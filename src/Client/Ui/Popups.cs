namespace Glyphora.Client;

/// <summary>
/// Every popup of the game, named once. Its folder is that of the area that shows it; what several areas show belongs
/// to <see cref="Windows"/>, where all of them look.
/// </summary>
public static class Popups
{
    public const string Windows = "Windows", Flyouts = "Flyouts";

    /// <summary>In alphabetical order.</summary>
    public static void Register(Templates templates)
    {
        templates.Add<FTUXDemoWindow>(Windows);
        templates.Add<FTUXFeatureWindow>(Windows);
        templates.Add<LevelCompletePopup>(Windows);
        templates.Add<TZChallengeLevelFlyout>(Windows);
        templates.Add<TZDailyChestPopup>(Flyouts);
        templates.Add<TZDailyChestRewardPopup>(Flyouts);
        templates.Add<TZDifficultySettingPopup>(Windows);
        templates.Add<TZExtraWordsFoundPopup>(Windows);
        templates.Add<TZExtraWordsInfoPopup>(Windows);
        templates.Add<TZGiftRewardPopup>(Windows);
        templates.Add<TZGoldenApplesInfoPopup>(Windows);
        templates.Add<TZLanguageSelectPopup>(Windows);
        templates.Add<TZMenuPopup>(Windows);
        templates.Add<TZMessageFlyout>(Flyouts);
        templates.Add<TZMessageFlyoutAlt>(Flyouts);
        templates.Add<TZMessagePopup>(Windows);
        templates.Add<TZSettingsMiniPopup>(Windows);
        templates.Add<TZSettingsPopup>(Windows);
        templates.Add<TZUpdatePromptPopup>(Windows);
        templates.Add<UGUIClickableMask>(Windows);
        UGUIDynamicPlacementManager.Register(templates);
    }
}
