namespace Glyphora.Client;

/// <summary>The server's settings for hints. They may arrive at any time, even during a level.</summary>
public sealed class HintSettings
{
    public HintSettings() => SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.hints, Take);

    /// <summary>Raised when the server switches the picker on or off.</summary>
    public Happening<bool> PickerHintSwitched { get; } = new("picker switched");

    public static HintSettings Current => Stage.One<HintSettings>();

    /// <summary>Whether hint buttons draw attention when the player seems stuck.</summary>
    public bool PulseAnimationsEnabled { get; private set; }

    /// <summary>Takes the server's settings. What they don't mention stays as it is.</summary>
    void Take(JsonDictionary settings)
    {
        var econ = App.GetGameEcon();
        var hadPicker = econ.HintPickerEnabled;
        econ.HintPickerEnabled = settings.GetBool("ph_en", econ.HintPickerEnabled);
        econ.HintPickerLogicVer = settings.Setting("hl_ver", econ.HintPickerLogicVer);
        econ.StandardHintLogicVer = settings.Setting("hl_s_ver", econ.StandardHintLogicVer);
        econ.MegaHintLogicVer = settings.Setting("hl_mh_ver", econ.MegaHintLogicVer);
        PulseAnimationsEnabled = settings.GetBool("h_anim", PulseAnimationsEnabled);

        var struggling = settings.Part("s_h");
        econ.SpHintsPerLevel = struggling.Setting("hpl", econ.SpHintsPerLevel);
        econ.SpHintConstant = struggling.Setting("hc", econ.SpHintConstant);
        econ.SpHintStartLevel = struggling.Setting("sl", econ.SpHintStartLevel);
        econ.SpHintEndLevel = struggling.Setting("el", econ.SpHintEndLevel);

        if (hadPicker != econ.HintPickerEnabled)
            PickerHintSwitched.Raise(econ.HintPickerEnabled);
    }
}
