namespace Glyphora.Client;

/// <summary>
/// The settings that are the player's: all but those of the machine. They travel with the player's record. When the
/// server gives that back, on another machine or after the settings here were lost, they replace those of whoever has
/// played meanwhile, and the game starts over. So no feature has to hear of it.
/// </summary>
public static class PlayersSettings
{
    /// <summary>The member of the player's record that holds the settings.</summary>
    public const string Member = "settings";

    /// <summary>The longest settings in characters.</summary>
    const int Longest = 250_000;

    const string Numbers = "ints", Fractions = "floats", Texts = "texts", Enciphered = "enciphered";

    /// <summary>The settings of the machine, which stay where they are.</summary>
    static readonly HashSet<string> OfTheMachine =
    [
        // The device, and its place at the server
        "player_client_created", "player_id", "player_uuid", "player_support", "player_edition", "player_is_back",
        "player_leaving", "rpm_previous_progression", "rpm_restored", "device_version_code", "facebook_app_user_id",
        "sent_facebook_app_user_id", "fb_access_token", ServerClock.Stored,

        // Messages from the server that wait to be shown
        "missed_messages",

        // How the game came here, and the links that were opened
        "install_channel", "install_referrer", "install_campaign_id", "adxReferral", "attribution_reported",
        "kpp_attr_net", "kpp_attr_ad", "kpp_attr_cam", "kpp_attr_tra", "kpp_attr_tok", "wfi_checkedInstall",
        "links_waiting", "vlm_deeplink_consumed", "vlm_mini_which_dplnk",

        // Consent, language and sound
        "gdpr_ip_request", "player_gdpr_consent", "amplitude", "Language", "settings_override_language",
        "music_enabled", "sound_enabled",

        // The tuning, as it was fetched last
        "update_prompt", "gameplay", "word_gameplay", "halvenor_gameplay", "mirthwell_gameplay", "corvantis_gameplay",
        "minigame_data", "ad_display", "generic_notifications", "sales_logic", "installrecapture",
        "other_knob_sections", "settings_def", "mg_knbs", "c_lgv", "current_game_of_the_day",

        // Files that were fetched or copied, and the words for further boards, which fill a hundred thousand characters
        "PP_SavedDLC", "PP_w4yt_saved", "wlg_crd", "wlg_ula",

        // Payments that aren't settled, or are and mustn't be again
        "iap_unresolved", "iap_unpaid", "iap_granted",

        // Reminders
        "player_notification_1", "queue_up_lpns", "1_hour_engagement_notif", "last_level_answer_time",
        "nextNotifAtDate", "notifPromptAppearances", "LOVE_STORIES_LPN",

        // For testers
        "DebugTimeDateCheat", "debug_experiments", "isDebugBannerShown", "debugbanner",
    ];

    /// <summary>Whether a setting stays with the machine when its player changes.</summary>
    public static bool IsOfTheMachine(string key) => OfTheMachine.Contains(key);

    /// <summary>
    /// The player's settings as one text; empty if that would be too long. What is enciphered here is readable there,
    /// since each machine has its own key.
    /// </summary>
    public static string Pack()
    {
        Stage.One<PrefsSerializationManager>().FindChanges();
        var cipher = Stage.One<PrefsCipher>();
        var packed = new[] { Numbers, Fractions, Texts, Enciphered }
            .ToDictionary(part => part, _ => new Dictionary<string, object>());
        foreach (var (key, value) in Stage.Settings.All.Where(setting => !IsOfTheMachine(setting.Key)))
        {
            if (value is string text)
            {
                var readable = cipher.Decipher(key, text);
                packed[readable == null ? Texts : Enciphered][key] = readable ?? text;
            }
            else
                packed[value is int ? Numbers : Fractions][key] = value;
        }

        if (Json.Write(packed) is { Length: <= Longest } all)
            return all;

        Log.Warning("The player's settings are too long to be sent. Another machine would get earlier ones.");
        return "";
    }

    /// <summary>
    /// Lets the game start over as the player whom a record describes. A kill leaves either the former player or this
    /// one, each with all that is theirs.
    /// </summary>
    /// <returns>False if the record has no settings, as that of an older version of the game.</returns>
    internal static bool Become(JsonDictionary record)
    {
        if (Unpack(record.GetSafeString(Member)) is not { } settings)
            return false;

        foreach (var (key, value) in Stage.Settings.All.Where(setting => IsOfTheMachine(setting.Key)))
            settings[key] = value;
        App.Player.Introduce(record, settings);
        if (PrefsSerializationManager.SaveInstead(settings))
            Stage.Current.StartOver();
        return true;
    }

    /// <summary>
    /// Reads settings that were sent, and enciphers again what was so. What has another type than it should, and what
    /// would change this machine, is left out.
    /// </summary>
    static Dictionary<string, object>? Unpack(string text)
    {
        if (text.Length > Longest || Json.ReadObject(text) is not { } parts)
            return null;

        var packed = new JsonDictionary(parts);
        var cipher = Stage.One<PrefsCipher>();
        var settings = new Dictionary<string, object>();
        Take(Numbers, (_, value) => value is int ? value : null);
        Take(Fractions, (_, value) => Json.As<float>(value) is { } number && float.IsFinite(number) ? number : null);
        Take(Texts, (_, value) => value as string);
        Take(Enciphered, (key, value) => value is string text ? cipher.Encipher(key, text) : null);
        return settings;

        void Take(string part, Func<string, object?, object?> read)
        {
            foreach (var (key, sent) in packed.Part(part).Data)
            {
                if (!IsOfTheMachine(key) && read(key, sent) is { } value)
                    settings[key] = value;
            }
        }
    }
}
