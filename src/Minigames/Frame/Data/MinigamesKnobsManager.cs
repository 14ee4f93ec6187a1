namespace Glyphora.Minigames;

/// <summary>The minigames' own tuning, a section for each bundle. The last good answer is kept.</summary>
public sealed class MinigamesKnobsManager
{
    const string Stored = "mg_knbs";
    const int Timeout = 20;

    bool requestingEconData;

    public static MinigamesKnobsManager Instance => Stage.One<MinigamesKnobsManager>();

    /// <summary>Hears each fresh answer.</summary>
    public Action<JsonDictionary>? OnKnobsRecieved { get; set; }

    /// <summary>What is known now. It asks the server anew, which answers later.</summary>
    public JsonDictionary GetKnobs()
    {
        RequestEconData();
        return KnobsOf(Json.ReadObject(Stage.Settings.GetString(Stored, "{}")));
    }

    static JsonDictionary KnobsOf(Dictionary<string, object?>? document) =>
        new JsonDictionary(document).GetJsonDictionary("data")?.GetJsonDictionary("knobs") ?? new();

    void RequestEconData()
    {
        if (requestingEconData)
            return;

        requestingEconData = true;
        var asked = new Dictionary<string, object?> { ["p"] = "a", ["bucket"] = App.Player.PlayerBucket };
        App.NetworkManager.DoGet("/api/mini/knobs", OnEconDataRequestComplete, asked, Timeout);
    }

    void OnEconDataRequestComplete(string path, Dictionary<string, object?>? reply)
    {
        requestingEconData = false;
        if (reply == null || !new JsonDictionary(reply).GetBool("success"))
            return;

        Stage.Settings.SetString(Stored, Json.Write(reply));
        PrefsSerializationManager.SavePlayerPrefs();
        OnKnobsRecieved?.Invoke(KnobsOf(reply));
    }
}
