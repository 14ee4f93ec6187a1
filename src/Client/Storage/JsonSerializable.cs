namespace Glyphora.Client;

/// <summary>A record that is stored whole, as one text.</summary>
public abstract class JsonSerializable<T> where T : JsonSerializable<T>
{
    public string Serialize(bool indented = true) => Json.Write(this, indented);

    /// <summary>The record in such a text, or null when there is none.</summary>
    public static T? Deserialize(string text) => Json.Read<T>(text);
}
