namespace Glyphora.Client;

/// <summary>Starts the game in the device's language until the player has chosen another one.</summary>
public sealed class SetLangugeFromOS : Component
{
    public const string PlayersChoice = "settings_override_language";

    string previousLanguage = "";

    /// <summary>
    /// Whether the game keeps the language in which it started, even if the device's language changes.
    /// </summary>
    public bool DisableLanguageSelection { get; init; } = true;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>
    /// Which language exists, not whether: the supported one that fits the device's best, such as "es" for "es-MX".
    /// </summary>
    public static string? CheckIfLanguageExists(string deviceLanguage)
    {
        var languages = Meta.GetSupportedLanguageNames();
        var device = deviceLanguage.ToLowerInvariant();
        return languages.FirstOrDefault(name => name.ToLowerInvariant() == device) ??
            languages.FirstOrDefault(name => device.StartsWith(name.ToLowerInvariant())) ??
            languages.FirstOrDefault(name => name.ToLowerInvariant().StartsWith(device));
    }

    protected override void OnCreate()
    {
        Localization.Instance.GameName = App.Configuration.AppConfig.GameName;
        SetupLanguage();
        Localization.Instance.SetLocalizedCurrency(Meta.GetSpecialCurrencyLocalizationKey());
    }

    protected override void OnPause(bool paused)
    {
        if (paused || DisableLanguageSelection || !SetupLanguage())
            return;

        WordApp.LanguageChanged();
        if (SceneDictator.GetActiveSceneType() != SceneType.Bootstrap)
            CUtils.ReloadScene(fade: false); // the new scene has the new texts
    }

    /// <returns>Whether the device's language has changed.</returns>
    bool SetupLanguage()
    {
        if (Stage.Settings.GetInt(PlayersChoice) > 0)
            return false;

        var language = CheckIfLanguageExists(DeviceProperties.LocaleFromDevice) ?? "en";
        if (language == previousLanguage)
            return false;

        Localization.Instance.CurrentLanguage = previousLanguage = language;
        return true;
    }
}
