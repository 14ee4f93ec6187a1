/*
 * Initialize subscribes one handler for each settings section, and each handler copies values from
 * its section into the player's properties, the economy or the relaunch time. Properties and
 * Economy are looked up at each use, so a handler writes to whichever player and economy are
 * current when it runs.
 */
using System.Globalization;

namespace Glyphora.Client;

/// <summary>
/// Takes the feature settings that the application itself uses. What is missing or unreadable changes nothing.
/// </summary>
public static class WordGeneralFeatureSettings
{
    /// <summary>Players beyond this level keep their level curve.</summary>
    const int LastLevelForNewCurve = 450;

    static PlayerProperties Properties => App.Player.Properties;
    static GameEcon Economy => App.GetGameEcon();

    public static void Initialize()
    {
        var handler = SettingsHandler.Instance;
        handler.SubscribeFeature(FeatureSettingsIds.quick_play, section =>
            Properties.QuickPlayEnabled = Read(section, "q_p", Properties.QuickPlayEnabled));
        handler.SubscribeFeature(FeatureSettingsIds.word_gameplay, section =>
        {
            Economy.HintCost = section.Amount("hint_cost", Economy.HintCost);
            Economy.HintMEGACost = section.Amount("mh_c", Economy.HintMEGACost);
        });
        handler.SubscribeFeature(FeatureSettingsIds.level_curve, section =>
        {
            // Only curve 3 depends on the level: at level 450 it is taken, at 451 the present
            // curve stays. Other curves apply at any level.
            var curve = Read(section, "lcs", Economy.LevelCurveSwitch);
            if (curve != 3 || App.Player.Level <= LastLevelForNewCurve)
                Economy.LevelCurveSwitch = curve;
        });
        handler.SubscribeFeature(FeatureSettingsIds.app_background, section =>
            App.AppRelaunchTimeMins = section.Find<int>("kill_min") ?? App.AppRelaunchTimeMins);
        handler.SubscribeFeature(FeatureSettingsIds.d0ux, section =>
            Properties.D0UxSwitch = Read(section, "en", Properties.D0UxSwitch));
    }

    /// <summary>
    /// The invariant culture makes numbers read alike whatever language the device uses.
    /// </summary>
    static T Read<T>(JsonDictionary section, string key, T current) where T : IParsable<T> =>
        T.TryParse(section.GetSafeString(key), CultureInfo.InvariantCulture, out var value) ? value : current;
}
