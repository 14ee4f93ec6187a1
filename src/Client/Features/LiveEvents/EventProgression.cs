namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// A player's progress in something, such as an event, stored as JSON under one key. The progress of an event names the
/// run that it belongs to, and the event's handler starts it anew with another run.
/// </summary>
/// <param name="key">The setting that stores it.</param>
public class EventProgression(string key = "")
{
    /// <summary>
    /// From now on, whatever changes in the progress is saved with the frame that changes it, until it is deleted.
    /// </summary>
    public void Keep() => SavedRecords.Keep(key, this, _ => SaveToJSON());

    protected string Setting => key;

    public virtual void LoadFromJSON() { }

    public virtual void SaveToJSON() { }

    public virtual void Delete() { }

    public static void DeleteKey(string key) => Stage.Settings.DeleteKey(key);

    /// <summary>The stored record; null if there is none, or if it can't be read.</summary>
    protected static T? Read<T>(string key) where T : class
    {
        var text = Stage.Settings.GetString(key);
        var stored = Json.Read<T>(text);
        if (stored == null && text != "")
            Log.Warning($"The progress under {key} can't be read, and starts over.");
        return stored;
    }

    protected static void Write(string key, object record) => Stage.Settings.SetString(key, Json.Write(record));
}
