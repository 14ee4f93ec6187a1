using System.Collections;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// The menu of the lobby, of a paused level and of the window after a level: a list of features, and below it home,
/// settings and help.
/// </summary>
public sealed class TZFeatureMenu : Popup
{
    const float RowGap = 14, AroundRows = 22;

    Ribbon title = null!;
    Flow menuItemParent = null!;
    TileRows tiles = null!;
    MenuTile homeButton = null!, quitButton = null!, helpButton = null!;

    /// <summary>The window that was hidden for the menu, and comes back after it.</summary>
    public LevelCompletePopup? LevelCompletePopup { get; set; }

    /// <summary>Called when the menu closes, unless the player goes home.</summary>
    public Action? OnNonHomeCloseAction { get; set; }

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static TZWindowManager? Windows => TZWindowManager.Instance;

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out title, "menu_upper", "MENU")
        .Close(out _, Close)
        .Column(felt =>
        {
            menuItemParent = felt;
            felt.Layout.Padding = AroundRows;
            felt.Place.Add(new Painting(PaintFelt, margin: 4, state: "menu felt"));
        }, RowGap)
        .Tiles(out tiles, row => row
            .Tile(out homeButton, "house", "home_upper", "HOME", OnClickHome)
            .Tile(out quitButton, "door", "quit_upper", "QUIT", OnClickHome)
            .Tile(out _, "gear", "settings_upper", "SETTINGS", OnClickSettings)
            .Tile(out helpButton, "question", "help_upper", "HELP", OnClickHelp)));

    /// <summary>The row of an item, for a tooltip to point at.</summary>
    public SceneObject? Find(MenuEntry entry) =>
        menuItemParent.Place.Children.FirstOrDefault(item => item.Name == $"{entry}");

    /// <summary>Closes the menu and opens a feature's popup.</summary>
    public W? Open<W>() where W : Popup, new()
    {
        var popup = Windows?.ShowUGUIMonolith<W>(showNext: true);
        Close();
        return popup;
    }

    /// <summary>Whether there is no network. If so, a message is shown in the menu's place.</summary>
    public bool HasNoInternet()
    {
        if (NetworkConnectivityPinger.Connected)
            return false;

        var message = Windows?.ShowUGUIMonolith<TZMessagePopup>(showNext: true);
        message?.SetupInternetRequired();
        ComeBackAfter(message);
        return true;
    }

    /// <summary>Closes the menu for a popup, and opens it again afterwards.</summary>
    public void ComeBackAfter(Component? popup)
    {
        if (popup?.Get<VLMWindow>() is not { } window)
            return;

        var below = LevelCompletePopup;
        var onClose = OnNonHomeCloseAction;
        KeepHidden();
        window.ActionOnClose = () =>
        {
            var menu = Windows?.ShowUGUIMonolith<TZFeatureMenu>(showNext: true);
            menu?.OnNonHomeCloseAction = onClose;
            menu?.LevelCompletePopup = below;
            if (below != null)
                menu?.Get<VLMWindow>()!.ActionOnClose += below.RestoreHiddenSelf;
        };
        base.Close();
    }

    public override void Close()
    {
        if (Get<VLMWindow>() is { IsClosing: true })
            return;

        base.Close();
        OnNonHomeCloseAction?.Invoke();
    }

    protected override void OnEnable()
    {
        var isInLobby = Meta.GetActiveSceneType() == SceneType.Lobby;
        var isPause = !isInLobby && LevelCompletePopup == null;
        title.Text = string.Format(App.GetGameEcon().TitleFormat,
            isPause ? Texts.Say("paused_upper", "PAUSED") : Texts.Say("menu_upper", "MENU"));
        SetupMenuItems();
        homeButton.Object.IsOn = !isInLobby;
        quitButton.Object.IsOn = isInLobby;
        helpButton.Object.IsOn = PopupActions.Current.Has(TZWindowPool.HELP);
        tiles.Fill();
        DeviceKeypressManager.AddBackAction(Close);
    }

    protected override void OnDisable() => DeviceKeypressManager.RemoveBackAction(Close);

    static void PaintFelt(SKCanvas canvas, Look look, SKRect box)
    {
        using var bed = Shapes.Rounded(box, look.Skin.Corners.Row + AroundRows / 2);
        Surfaces.Felt(canvas, look, bed);
    }

    void SetupMenuItems()
    {
        var felt = menuItemParent.Place;
        foreach (var old in felt.Children.ToArray())
            old.DestroyNow();
        foreach (var (entry, config) in FeatureMenu.Items(this))
            menuItemParent.Put($"{entry}", 0, FeatureMenuItem.Height).Add(new FeatureMenuItem(config));
        felt.IsOn = felt.Children.Count > 0;
    }

    void OnClickSettings() => ComeBackAfter(Windows?.ShowUGUIMonolith<TZSettingsMiniPopup>(showNext: true));

    void OnClickHelp() => ComeBackAfter(PopupActions.Current.Open(TZWindowPool.HELP, showNext: true));

    void OnClickHome()
    {
        KeepHidden();
        if (LevelCompletePopup is { } below)
            Stage.Routines.Run(Dismiss(below));
        Meta.OnClickHome();
        base.Close();

        static IEnumerator Dismiss(LevelCompletePopup popup)
        {
            yield return Wait.EndOfFrame;
            popup.Object.Destroy();
            GoldenApplesManager.LeagueInfoAlreadyUpdated = false;
        }
    }

    /// <summary>Keeps the window after the level hidden when this one closes.</summary>
    void KeepHidden()
    {
        if (LevelCompletePopup is { } below)
            Get<VLMWindow>()!.ActionOnClose -= below.RestoreHiddenSelf;
    }
}
