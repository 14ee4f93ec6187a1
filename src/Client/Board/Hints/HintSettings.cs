namespace Glyphora.Client;

/// <summary>What the server says of hints. It may come at any time, in a level or before.</summary>
public sealed class HintSettings
{
    public HintSettings() => SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.hints, Take);

    /// <summary>The hint whose place the player picks was switched on or off.</summary>
    public Happening<bool> PickerHintSwitched { get; } = new("picker switched");

    public static HintSettings Current => Stage.One<HintSettings>();

    /// <summary>Hint buttons draw attention when the player seems stuck.</summary>
    public bool PulseAnimationsEnabled { get; private set; }

    void Take(JsonDictionary settings)
    {
        var econ = App.GetGameEcon();
        var hadPicker = econ.HintPickerEnabled;
        Read(settings, "ph_en", key => econ.HintPickerEnabled = settings.GetBool(key));
        Read(settings, "hl_ver", key => econ.HintPickerLogicVer = settings.GetInt(key));
        Read(settings, "hl_s_ver", key => econ.StandardHintLogicVer = settings.GetInt(key));
        Read(settings, "hl_mh_ver", key => econ.MegaHintLogicVer = settings.GetInt(key));
        Read(settings, "h_anim", key => PulseAnimationsEnabled = settings.GetBool(key));

        var struggling = settings.Part("s_h");
        Read(struggling, "hpl", key => econ.SpHintsPerLevel = struggling.GetInt(key));
        Read(struggling, "hc", key => econ.SpHintConstant = struggling.GetFloat(key));
        Read(struggling, "sl", key => econ.SpHintStartLevel = struggling.GetInt(key));
        Read(struggling, "el", key => econ.SpHintEndLevel = struggling.GetInt(key));

        if (hadPicker != econ.HintPickerEnabled)
            PickerHintSwitched.Raise(econ.HintPickerEnabled);
    }

    /// <summary>What the server doesn't mention stays as it is.</summary>
    static void Read(JsonDictionary section, string key, Action<string> take)
    {
        if (section.Contains(key))
            take(key);
    }
}
