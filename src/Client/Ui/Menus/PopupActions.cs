namespace Glyphora.Client;

/// <summary>What a button opens that has no code of its own, wherever it stands.</summary>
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
/// What a button opens in the lobby's or the game's own area, perhaps in the place of the popup it stands in.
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
/// What the popup-opening buttons do. A feature adds its own when it comes up; a button whose popup isn't here isn't
/// shown.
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

    /// <summary>Each takes whether the popup comes before all others that wait, and returns it.</summary>
    public Dictionary<TZWindowPool, Func<bool, Component?>> ToggleActions { get; } = new()
    {
        [TZWindowPool.SETTINGS_MINI] = showNext => Windows?.ShowUGUIMonolith<TZSettingsMiniPopup>(showNext),
        [TZWindowPool.LANGUAGE_SELECT] = showNext => Windows?.ShowUGUIMonolith<TZLanguageSelectPopup>(showNext),
        [TZWindowPool.MENU] = _ => Meta.OpenPauseMenu(),
    };

    /// <summary>What the plus on the coins does; null where there is no store.</summary>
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
