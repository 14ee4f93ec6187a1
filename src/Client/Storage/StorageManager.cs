namespace Glyphora.Client;

/// <summary>
/// Manages the remote configuration. The server sends it in named sections. They are saved in the settings, so that the
/// next start has them before the server's first reply.
/// </summary>
public sealed class StorageManager
{
    readonly KnobsModel knobsModel = new();

    /// <summary>
    /// Whether the server has answered in this run. Until then, the sections are those of an earlier run.
    /// </summary>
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
    /// Saves the sections of a reply. A section that isn't in the reply keeps its last value, except for the update
    /// prompt: without it, nobody may be locked out of the game any more.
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
/// Reads the sections of the remote configuration. Features look up their keys there and have their own defaults.
/// </summary>
public sealed class KnobsModel
{
    const string OtherSections = "other_knob_sections", NewVersion = "update_prompt";

    /// <summary>The longest section in characters. It is limited because every save writes all settings.</summary>
    const int LongestKept = 500_000;

    /// <summary>
    /// The sections that are settings with the same name. All other sections share one setting: a server could give
    /// them any name, even that of another setting, such as "player_credits".
    /// </summary>
    static readonly string[] Known =
    [
        NewVersion, "gameplay", "word_gameplay", "halvenor_gameplay", "mirthwell_gameplay", "corvantis_gameplay",
        "minigame_data", "ad_display", "generic_notifications", "sales_logic", "installrecapture",
    ];

    /// <summary>The sections that were asked for, each with the text that it was read from.</summary>
    readonly Dictionary<string, (string Text, Dictionary<string, object?>? Members)> read = [];

    static Dictionary<string, object?> Others => Read(OtherSections) as Dictionary<string, object?> ?? [];

    public JsonDictionary GetUpdatePromptConfiguration() => Section(NewVersion);
    public JsonDictionary GetGameplayKnobs() => Section("gameplay");
    public JsonDictionary GetWordGameplayKnobs() => Section("word_gameplay");
    public JsonDictionary GetHalvenorGameplayKnobs() => Section("halvenor_gameplay");
    public JsonDictionary GetMirthwellGameplayKnobs() => Section("mirthwell_gameplay");
    public JsonDictionary GetMinigameKnobs() => Section("minigame_data");
    public JsonDictionary GetAdDisplay() => Section("ad_display");

    public Dictionary<string, object?>? GetGenericNofications() => Members("generic_notifications");
    public Dictionary<string, object?>? GetSalesLogic() => Members("sales_logic");
    public Dictionary<string, object?>? GetInstallRecapture() => Members("installrecapture");

    /// <summary>The value of any section, or null when the server never sent it.</summary>
    public object? IsDynamicKnob(string knobId) =>
        Known.Contains(knobId) ? Read(knobId) : Others.GetValueOrDefault(knobId);

    /// <summary>Called when a level is over. By then, all features have looked for their numbers.</summary>
    public void TellUnread()
    {
        foreach (var (name, section) in read)
            Unread.Tell($"knobs.{name}", section.Members);
    }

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
            {
                others[name] = section;
                Unread.Tell("knobs", name, Known);
            }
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

    Dictionary<string, object?>? Members(string name)
    {
        var text = Stage.Settings.GetString(name);
        if (read.GetValueOrDefault(name).Text != text)
        {
            var members = Read(name) as Dictionary<string, object?>;
            read[name] = (text, members == null ? null : Unread.Watch($"knobs.{name}", members));
        }

        return read[name].Members;
    }
}
