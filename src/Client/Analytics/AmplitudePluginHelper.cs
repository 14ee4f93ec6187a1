namespace Glyphora.Client;

/// <summary>The ways on which players come to features, by the numbers that the analytics know.</summary>
public enum FeatureAccessPoints
{
    none = 0,
    lobby_dcpause_home_button = 2,
    game_lobby_play_button = 4,
    dc_gameplaypause_morningdcready_banner = 6,
    dc_gameplaypause_eveningdcready_banner = 9,
    os_gameplay_free_button = 31,
    os_dc_free_button = 32,
    mg_lobby_mg_button = 35,
    library_lobbymenu_library_button = 53,
    library_gameplaypause_library_button = 54,
    chapters_gameplaypause_chapters_button = 55,
    chapters_dcpause_chapters_button = 56,
    chapters_lobbymenu_chapters_button = 57,
    library_dcpause_library_button = 58,
    categories_settings_categories_button = 62,
    categories_pause_categories_button = 63,
    lobby_gameplay_home_button = 70,
    next_level_lc_button = 113,
}

/// <summary>Remembers the way on which the player came, until the feature at its end reports it.</summary>
public static class AmplitudePluginHelper
{
    sealed class State
    {
        public FeatureAccessPoints Last;
    }

    /// <summary>Told with the next feature that the player enters.</summary>
    public static FeatureAccessPoints LastFeatureAccessPoint
    {
        get => Stage.One<State>().Last;
        set => Stage.One<State>().Last = value;
    }
}
