namespace Glyphora.Client;

/// <summary>A record that is stored as a single text.</summary>
public abstract class JsonSerializable<T> where T : JsonSerializable<T>
{
    public string Serialize(bool indented = true) => Json.Write(this, indented);

    /// <summary>Reads a record from its text, or null when there is none.</summary>
    public static T? Deserialize(string text) => Json.Read<T>(text);
}
