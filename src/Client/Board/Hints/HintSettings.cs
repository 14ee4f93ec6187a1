using Glyphora.Client.Storage;

namespace Glyphora.Client.Board;

/// <summary>What the server says of hints. It may come at any time, in a level or before.</summary>
public sealed class HintSettings
{
    public HintSettings() => SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.hints, Take);

    /// <summary>The hint whose place the player picks was switched on or off.</summary>
    public event Action? PickerHintSwitched;

    public static HintSettings Current => Stage.One<HintSettings>();

    /// <summary>Hint buttons draw attention when the player seems stuck.</summary>
    public bool PulseAnimationsEnabled { get; private set; }

    void Take(JsonDictionary settings)
    {
        var econ = App.GetGameEcon();
        var hadPicker = econ.HintPickerEnabled;
        if (settings.Contains("ph_en"))
            econ.HintPickerEnabled = settings.GetBool("ph_en");
        if (settings.Contains("hl_ver"))
            econ.HintPickerLogicVer = settings.GetInt("hl_ver");
        if (settings.Contains("hl_s_ver"))
            econ.StandardHintLogicVer = settings.GetInt("hl_s_ver");
        if (settings.Contains("hl_mh_ver"))
            econ.MegaHintLogicVer = settings.GetInt("hl_mh_ver");
        if (settings.Contains("h_anim"))
            PulseAnimationsEnabled = settings.GetBool("h_anim");

        if (settings.GetJsonDictionary("s_h") is { } struggling)
        {
            if (struggling.Contains("hpl"))
                econ.SpHintsPerLevel = struggling.GetInt("hpl");
            if (struggling.Contains("hc"))
                econ.SpHintConstant = struggling.GetFloat("hc");
            if (struggling.Contains("sl"))
                econ.SpHintStartLevel = struggling.GetInt("sl");
            if (struggling.Contains("el"))
                econ.SpHintEndLevel = struggling.GetInt("el");
        }

        if (hadPicker != econ.HintPickerEnabled)
            PickerHintSwitched?.Invoke();
    }
}
