namespace Glyphora.Client;

/// <summary>
/// The remote configuration. The server sends it in named sections; they are kept as settings of the same names, so
/// that the next start has them before the first reply.
/// </summary>
public sealed class StorageManager
{
    const string ReceivedSections = "knob_sections";

    readonly KnobsModel knobsModel = new();
    readonly HashSet<string> received = [.. PlayerPrefsExtension.GetStringArray(ReceivedSections)];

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

    /// <summary>Takes the sections out of a reply. A section that isn't in it keeps its last value.</summary>
    public void OnDataUpdate(Dictionary<string, object?> response)
    {
        var reply = new JsonDictionary(response);
        if (reply.GetJsonDictionary("meta")?.Contains("versions") == true &&
            reply.GetJsonDictionary("data")?.GetDictionary("knobs") is { } sections)
        {
            foreach (var (name, section) in sections)
                Keep(name, section);
            PlayerPrefsExtension.SetStringArray(ReceivedSections, received);
        }

        HasUpdatedFromServer = true;
    }

    /// <summary>The word game's section as the debug pages show it.</summary>
    public string GetRawKnobsResponse() => PrettyPrint.PrintJSON(
        new SortedDictionary<string, object?>(knobsModel.GetWordGameplayKnobs().Data, StringComparer.Ordinal));

    void Keep(string name, object? section)
    {
        // Among the settings are the player's balances, which no server may write by the name of a section.
        if (Stage.Settings.HasKey(name) && !received.Contains(name))
        {
            Log.Warning($"The remote configuration has a section {name}, which is a setting of the game's own.");
            return;
        }

        received.Add(name);
        Stage.Settings.SetString(name, Json.Write(section));
    }
}

/// <summary>
/// The sections of the remote configuration. Features read their keys there, with their own defaults.
/// </summary>
public sealed class KnobsModel
{
    public JsonDictionary GetUpdatePromptConfiguration() => Section("update_prompt");
    public JsonDictionary GetGameplayKnobs() => Section("gameplay");
    public JsonDictionary GetWordGameplayKnobs() => Section("word_gameplay");
    public JsonDictionary GetHalvenorGameplayKnobs() => Section("halvenor_gameplay");
    public JsonDictionary GetMirthwellGameplayKnobs() => Section("mirthwell_gameplay");
    public JsonDictionary GetMinigameKnobs() => Section("minigame_data");

    public Dictionary<string, object?>? GetGenericNofications() => Members("generic_notifications");
    public Dictionary<string, object?>? GetSalesLogic() => Members("sales_logic");
    public Dictionary<string, object?>? GetInstallRecapture() => Members("installrecapture");

    /// <summary>The value of any section, or null when the server never sent it.</summary>
    public object? IsDynamicKnob(string knobId) => Json.Read(Stage.Settings.GetString(knobId));

    JsonDictionary Section(string name) => new(Members(name));

    Dictionary<string, object?>? Members(string name) => IsDynamicKnob(name) as Dictionary<string, object?>;
}
