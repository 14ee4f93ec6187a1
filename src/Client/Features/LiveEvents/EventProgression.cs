namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// A player's progress, as JSON under one key. It names the run that it belongs to, and its owner starts it over when
/// another comes.
/// </summary>
public class EventProgression
{
    public virtual void LoadFromJSON() { }

    public virtual void SaveToJSON() { }

    public virtual void Delete() { }

    public static void DeleteKey(string key)
    {
        Stage.Settings.DeleteKey(key);
        PrefsSerializationManager.SavePlayerPrefs();
    }

    /// <summary>What is stored; null when there is nothing, or nothing that can be read.</summary>
    protected static T? Read<T>(string key) where T : class
    {
        var text = Stage.Settings.GetString(key);
        var stored = Json.Read<T>(text);
        if (stored == null && text != "")
            Log.Warning($"The progress under {key} can't be read, and starts over.");
        return stored;
    }

    protected static void Write(string key, object record)
    {
        Stage.Settings.SetString(key, Json.Write(record));
        PrefsSerializationManager.SavePlayerPrefs();
    }
}

/// <summary>What the events of a sibling product all keep.</summary>
public class OSLEventProgression : EventProgression
{
    public const string KEY_TIMESTAMP = "timestamp", KEY_LAST_PROG_TIMESTAMP = "last_prog_timestamp";
    public const string KEY_EVENT_SHOWN = "isEventShown", KEY_EVENT_ID = "eventID";

    public int Timestamp { get; set; }

    public int LastProgressTimestamp { get; set; }

    public bool IsEventShown { get; set; }

    protected virtual string? PREF_EVENT_PROG => null;
}
