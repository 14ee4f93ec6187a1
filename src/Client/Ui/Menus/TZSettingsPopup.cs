using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Support;

namespace Glyphora.Client;

/// <summary>The settings in the lobby. They are also shown in a paused level if there is no menu.</summary>
public sealed class TZSettingsPopup : Popup
{
    Ribbon titleText = null!;
    Label version_info = null!;
    SceneObject adsIndicator = null!;
    TileRows rows = null!;
    MenuTile Button_Home = null!, Button_Languages = null!, Button_HowToPlay = null!;
    MenuTile Button_NoAds = null!, Button_Quit = null!;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out titleText, "settings_upper", "SETTINGS")
        .Close(out _, Close)
        .DailyChallenge(leave: Close)
        .SoundSwitches()
        .Line(out adsIndicator, "no-entry", "ads", "Ads")
        .SocialNetwork(TellNoInternet)
        .Tiles(out rows, tiles => tiles
            .Tile(out Button_Home, "house", "home_upper", "HOME", OnClick_Home)
            .Tile(out Button_Languages, "globe", "language_upper", "LANGUAGE", OnClick_Languages)
            .Tile(out Button_HowToPlay, "light-bulb", "how_to_play_upper", "HOW TO PLAY", OnClick_HowToPlay)
            .Tile(out _, "question", "help_upper", "HELP", () => HelpshiftPlugin.Instance.ShowFAQs())
            .Tile(out Button_NoAds, "no-entry", "ads_control_upper", "AD CONTROL", OnClick_NoAds)
            .Tile(out Button_Quit, "door", "quit_upper", "QUIT", App.Quit))
        .Note(out version_info));

    protected override void OnEnable()
    {
        var isInGame = SceneDictator.IsInGameScene;
        titleText.Text = string.Format(App.GetGameEcon().TitleFormat, isInGame
            ? Localization.Localize("paused_upper", "PAUSED")
            : Localization.Localize("settings_upper", "SETTINGS"));
        version_info.Text = $"{DeviceIdPlugin.GetClientVersion()}  ·  {App.Player.Support}";

        var ads = adsIndicator.Get<Line>()!;
        var areOff = AdsManager.IsInPurchaseCooldown || AdsManager.IsInVideoCooldown;
        (ads.Picture, ads.Note) = areOff
            ? ("no-entry", Localization.Localize("off", "Off"))
            : ("television", Localization.Localize("on", "On"));

        Button_Home.Object.IsOn = isInGame;
        Button_Quit.Object.IsOn = !isInGame;
        Button_Languages.Object.IsOn = Meta.SupportsLocalization;
        Button_HowToPlay.Object.IsOn = PopupActions.Current.Has(TZWindowPool.HOW_TO_PLAY);
        Button_NoAds.Object.IsOn = AdsManager.ShowAdsControlButtons(fromSettings: false);
        rows.Fill();
    }

    void OnClick_Home()
    {
        Meta.OnClickHome();
        Close();
    }

    void OnClick_Languages() => Open(TZWindowManager.Instance?.ShowUGUIMonolith<TZLanguageSelectPopup>());

    void OnClick_HowToPlay()
    {
        PopupActions.Current.Open(TZWindowPool.HOW_TO_PLAY);
        Close();
    }

    void OnClick_NoAds() => Open(TZAdsControlPopup.Open(TZAdsControlPopup.MenuTag));

    void TellNoInternet()
    {
        var message = TZWindowManager.Instance?.ShowUGUIMonolith<TZMessagePopup>();
        message?.SetupInternetRequired();
        Open(message);
    }

    /// <summary>Closes the settings for a popup, and opens them again afterwards.</summary>
    void Open(Component? popup)
    {
        popup?.Get<VLMWindow>()?.ActionOnClose = () => TZWindowManager.Instance?.ShowUGUIMonolith<TZSettingsPopup>();
        Close();
    }
}
