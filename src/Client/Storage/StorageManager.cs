namespace Glyphora.Client;

/// <summary>
/// The remote configuration. The server sends it in named sections; they are kept in the settings, so that the next
/// start has them before the first reply.
/// </summary>
public sealed class StorageManager
{
    readonly KnobsModel knobsModel = new();

    /// <summary>The server has answered in this run; until then the sections are those of earlier runs.</summary>
    public bool HasUpdatedFromServer { get; private set; }

    /// <summary>What a request for the player's record says about the client's data.</summary>
    public static Dictionary<string, object?> EncodeInitialVersions() => new() { ["knobs"] = "1" };

    public KnobsModel GetKnobs()
    {
        if (!HasUpdatedFromServer)
            Log.Note("StorageManager:getKnobs() being called before knobs have been downloaded.");
        return knobsModel;
    }

    /// <summary>
    /// Takes the sections out of a reply. A section that isn't in it keeps its last value, except for the update
    /// prompt: one that was taken back must lock nobody out.
    /// </summary>
    public void OnDataUpdate(Dictionary<string, object?> response)
    {
        var reply = new JsonDictionary(response);
        if (reply.GetJsonDictionary("meta")?.Contains("versions") == true &&
            reply.GetJsonDictionary("data")?.GetDictionary("knobs") is { } sections)
            KnobsModel.Keep(sections);

        HasUpdatedFromServer = true;
    }

    /// <summary>The word game's section as the debug pages show it.</summary>
    public string GetRawKnobsResponse() => PrettyPrint.PrintJSON(
        new SortedDictionary<string, object?>(knobsModel.GetWordGameplayKnobs().Data, StringComparer.Ordinal));
}

/// <summary>
/// The sections of the remote configuration. Features read their keys there, with their own defaults.
/// </summary>
public sealed class KnobsModel
{
    const string OtherSections = "other_knob_sections", NewVersion = "update_prompt";

    /// <summary>In characters. The settings are written whole at every save.</summary>
    const int LongestKept = 500_000;

    /// <summary>
    /// These are settings of their own names. All others share one, since a server could call them anything, such as
    /// "player_credits".
    /// </summary>
    static readonly string[] Known =
    [
        NewVersion, "gameplay", "word_gameplay", "halvenor_gameplay", "mirthwell_gameplay", "corvantis_gameplay",
        "minigame_data", "ad_display", "generic_notifications", "sales_logic", "installrecapture",
    ];

    static Dictionary<string, object?> Others => Read(OtherSections) as Dictionary<string, object?> ?? [];

    public JsonDictionary GetUpdatePromptConfiguration() => Section(NewVersion);
    public JsonDictionary GetGameplayKnobs() => Section("gameplay");
    public JsonDictionary GetWordGameplayKnobs() => Section("word_gameplay");
    public JsonDictionary GetHalvenorGameplayKnobs() => Section("halvenor_gameplay");
    public JsonDictionary GetMirthwellGameplayKnobs() => Section("mirthwell_gameplay");
    public JsonDictionary GetMinigameKnobs() => Section("minigame_data");

    public Dictionary<string, object?>? GetGenericNofications() => Members("generic_notifications");
    public Dictionary<string, object?>? GetSalesLogic() => Members("sales_logic");
    public Dictionary<string, object?>? GetInstallRecapture() => Members("installrecapture");

    /// <summary>The value of any section, or null when the server never sent it.</summary>
    public object? IsDynamicKnob(string knobId) =>
        Known.Contains(knobId) ? Read(knobId) : Others.GetValueOrDefault(knobId);

    internal static void Keep(Dictionary<string, object?> sections)
    {
        if (!sections.ContainsKey(NewVersion))
            Stage.Settings.DeleteKey(NewVersion);

        var others = Others;
        foreach (var (name, section) in sections)
        {
            if (Known.Contains(name))
                Write(name, section);
            else
                others[name] = section;
        }

        Write(OtherSections, others);
    }

    static object? Read(string key) =>
        Stage.Settings.GetString(key) is { Length: <= LongestKept } text ? Json.Read(text) : null;

    static void Write(string key, object? value)
    {
        if (Json.Write(value) is { Length: <= LongestKept } text)
            Stage.Settings.SetString(key, text);
        else
            Log.Warning($"The remote configuration's {key} is too long to be kept: the last one still counts.");
    }

    JsonDictionary Section(string name) => new(Members(name));

    Dictionary<string, object?>? Members(string name) => IsDynamicKnob(name) as Dictionary<string, object?>;
}
