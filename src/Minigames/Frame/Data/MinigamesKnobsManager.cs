namespace Glyphora.Minigames;

/// <summary>
/// Fetches the tuning of the minigames, which has a section for each bundle. The last good answer is stored.
/// </summary>
public sealed class MinigamesKnobsManager
{
    const string Stored = "mg_knbs";
    const int Timeout = 20;

    bool requestingEconData;

    public static MinigamesKnobsManager Instance => Stage.One<MinigamesKnobsManager>();

    /// <summary>Called with each new answer.</summary>
    public Action<JsonDictionary>? OnKnobsRecieved { get; set; }

    /// <summary>The tuning as it is stored now. This also asks the server for a newer one, which comes later.</summary>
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
        OnKnobsRecieved?.Invoke(KnobsOf(reply));
    }
}
