using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Library;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>
/// The menu of the lobby and of a paused level. After a popup that was opened from here, the menu opens again.
/// </summary>
public sealed class TZMenuPopup : Popup
{
    Ribbon bannerText = null!;
    TileRows rows = null!;
    MenuTile homeButton = null!, libraryButton = null!, bookRewardsButton = null!, categoriesButton = null!;
    MenuTile difficultyButton = null!, settingsButton = null!, helpButton = null!, storeButton = null!;
    MenuTile removeAdsButton = null!, quitButton = null!;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out bannerText, "menu_upper", "MENU")
        .Close(out _, Close)
        .DailyChallenge(leave: Close)
        .Tiles(out rows, tiles => tiles
            .Tile(out homeButton, "house", "home_upper", "HOME", OnClick_Home)
            .Tile(out settingsButton, "gear", "settings_upper", "SETTINGS", OnClickSettingsButton)
            .Tile(out difficultyButton, "fire", "difficulty_upper", "DIFFICULTY", OnClick_Difficulty)
            .Tile(out libraryButton, "books", "library_upper", "LIBRARY", TheLibraryUI.ShowFromMenu)
            .Tile(out bookRewardsButton, "trophy", "book_rewards_upper", "MY BOOKS", OnClick_BookRewards)
            .Tile(out categoriesButton, "card-index", "categories_upper", "CATEGORIES", OnClick_Categories)
            .Tile(out storeButton, "shopping-bags", "store_upper", "STORE", OnClickStore)
            .Tile(out removeAdsButton, "no-entry", "ads_control_upper", "AD CONTROL", OnClickRemoveAds)
            .Tile(out helpButton, "question", "help_upper", "HELP", OnClickHelpButton)
            .Tile(out quitButton, "door", "quit_upper", "QUIT", OnClick_Quit)));

    protected override void OnEnable()
    {
        var isInGame = SceneDictator.IsInGameScene;
        bannerText.Text = string.Format(App.GetGameEcon().TitleFormat, isInGame
            ? Localization.Localize("paused_upper", "PAUSED")
            : Localization.Localize("menu_upper", "MENU"));
        homeButton.Object.IsOn = isInGame;
        quitButton.Object.IsOn = !isInGame;

        var level = App.Player.Level;
        var econ = App.GetGameEcon();
        libraryButton.Object.IsOn = bookRewardsButton.Object.IsOn = TheLibraryLogic.IsOpen;
        categoriesButton.Object.IsOn = CategoryPacksManager.Instance != null && CategoryPacksManager.FeatureAvailable &&
            CategoryPacksManager.IsUnlocked;
        difficultyButton.Object.IsOn =
            DifficultySettingManager.FeatureEnabled && level >= econ.DifficultySettingPromptLevel;
        removeAdsButton.Object.IsOn = AdsManager.ShowAdsControlMenuItem;
        storeButton.Object.IsOn = PopupActions.Current.Has(TZWindowPool.STORE);
        helpButton.Object.IsOn = PopupActions.Current.Has(TZWindowPool.HELP);
        rows.Fill();
    }

    void OnClick_Home()
    {
        if (SceneDictator.IsInGameScene)
            Meta.OnClickHome();
        Close();
    }

    void OnClick_BookRewards()
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = Where(
            lobby: FeatureAccessPoints.chapters_lobbymenu_chapters_button,
            level: FeatureAccessPoints.chapters_gameplaypause_chapters_button,
            challenge: FeatureAccessPoints.chapters_dcpause_chapters_button);
        Meta.ShowUGUIMonolith<TheLibraryBooksEarnedScreen>()?.DisplayBooksEarned(ComeBack);
        Close();
    }

    void OnClick_Categories()
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = SceneDictator.IsInGameScene
            ? FeatureAccessPoints.categories_pause_categories_button
            : FeatureAccessPoints.categories_settings_categories_button;
        Close();
        CategoryPacksMenuUI.ShowMainScreen(fromLevelComplete: false);
    }

    void OnClick_Difficulty() => Open(TZWindowManager.Instance?.ShowUGUIMonolith<TZDifficultySettingPopup>());

    void OnClickSettingsButton() => Open(TZWindowManager.Instance?.ShowUGUIMonolith<TZSettingsMiniPopup>());

    void OnClickHelpButton() => Open(PopupActions.Current.Open(TZWindowPool.HELP));

    void OnClickStore()
    {
        PurchaseProxy.CurrentPurchasePoint = SceneDictator.IsInGameScene
            ? TrackerPurchasePoints.Pause_Store
            : TrackerPurchasePoints.Settings_Store;
        Open(PopupActions.Current.Open(TZWindowPool.STORE));
    }

    void OnClickRemoveAds()
    {
        TZAdsControlPopup.Open(TZAdsControlPopup.MenuTag);
        Close();
    }

    void OnClick_Quit() => App.Quit();

    static FeatureAccessPoints Where(
        FeatureAccessPoints lobby, FeatureAccessPoints level, FeatureAccessPoints challenge) =>
        LevelContext.Current.IsPlayingDailyChallenge ? challenge : SceneDictator.IsInGameScene ? level : lobby;

    /// <summary>Closes the menu for a popup, and opens it again afterwards.</summary>
    void Open(Component? popup)
    {
        popup?.Get<VLMWindow>()?.ActionOnClose = ComeBack;
        Close();
    }

    static void ComeBack() => Meta.ShowUGUIMonolith<TZMenuPopup>(showNext: true);
}
