namespace Glyphora.Client;

/// <summary>What a button without its own code can open, wherever it stands.</summary>
public enum TZConnectionlessType
{
    NONE,
    STORE,
    SETTINGS,
    EXTRA,
    FREE_HINT,
    HOW_TO_PLAY,
    ADS_CONTROL,
    HOW_TO_PLAY_2,
    MENU,
    MINIGAMES,
    STARS,
    LEAGUES,
    EVENTS,
    WORD_IQ_MAIN,
    WORD_IQ_INFO,
    SETTINGS_MINI,
    PETS_FOOD_STORE,
    STORE_GEMS,
    FREE_HINT_GEMS,
    STORE_COINS,
    VOZAZE,
    ADS_CONTROL_FLYOUT,
    PUZZLE_TIME_STORE,
    HOW_TO_PLAY_FLYOUT,
    BACK_GENERIC,
    REWARDED_VIDEO_COINS,
}

/// <summary>
/// What a button can open in the popups' area of the lobby or the game, perhaps instead of the popup that contains it.
/// </summary>
public enum TZWindowPool
{
    NONE,
    SETTINGS_MINI,
    HELP,
    STORE,
    ADS_CONTROL,
    LANGUAGE_SELECT,
    HOW_TO_PLAY,
    MENU,
    INVITE,
}

/// <summary>
/// The actions of the buttons that open popups. A feature adds its own when it is registered. A button without an
/// action isn't shown.
/// </summary>
public sealed class PopupActions
{
    public static PopupActions Current => Stage.One<PopupActions>();

    public Dictionary<TZConnectionlessType, Action> ConnectionlessPopupActions { get; } = new()
    {
        [TZConnectionlessType.SETTINGS] = () => Meta.ShowUGUIMonolith<TZSettingsPopup>(),
        [TZConnectionlessType.EXTRA] = TZExtraWordsPopup.ShowTheProducts,
        [TZConnectionlessType.MENU] = () => Meta.OpenPauseMenu(),
        [TZConnectionlessType.SETTINGS_MINI] = () => Meta.ShowUGUIMonolith<TZSettingsMiniPopup>(),
        [TZConnectionlessType.BACK_GENERIC] = () => Meta.NavigateBack(),
    };

    /// <summary>
    /// The actions that open a popup and return it. The parameter says whether it comes before all others that wait.
    /// </summary>
    public Dictionary<TZWindowPool, Func<bool, Component?>> ToggleActions { get; } = new()
    {
        [TZWindowPool.SETTINGS_MINI] = showNext => Windows?.ShowUGUIMonolith<TZSettingsMiniPopup>(showNext),
        [TZWindowPool.LANGUAGE_SELECT] = showNext => Windows?.ShowUGUIMonolith<TZLanguageSelectPopup>(showNext),
        [TZWindowPool.MENU] = _ => Meta.OpenPauseMenu(),
    };

    /// <summary>The action of the plus sign beside the coins; null if there is no store.</summary>
    public Action? Store => ConnectionlessPopupActions.GetValueOrDefault(TZConnectionlessType.STORE);

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static TZWindowManager? Windows => TZWindowManager.Instance;

    public bool Has(TZConnectionlessType type) => ConnectionlessPopupActions.ContainsKey(type);

    public bool Has(TZWindowPool window) => ToggleActions.ContainsKey(window);

    public void Open(TZConnectionlessType type)
    {
        if (type == TZConnectionlessType.NONE)
            Log.Warning("NOT DEFINED");
        ConnectionlessPopupActions.GetValueOrDefault(type)?.Invoke();
    }

    /// <returns>The popup; null when there is none.</returns>
    public Component? Open(TZWindowPool window, bool showNext = false) =>
        ToggleActions.GetValueOrDefault(window)?.Invoke(showNext);
}
