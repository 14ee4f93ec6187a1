using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Glyphora.Client;

/// <summary>
/// Reads and writes JSON. Objects are read as dictionaries and arrays as lists. A number with a decimal point becomes a
/// float, any other an int, or a decimal when it is too large for an int.
/// </summary>
public static class Json
{
    /// <summary>How files are read that people write.</summary>
    public static readonly JsonDocumentOptions WithComments = new()
    {
        CommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    static readonly JsonSerializerOptions Compact = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        PropertyNameCaseInsensitive = true,
    };

    static readonly JsonSerializerOptions Indented = new(Compact) { WriteIndented = true };

    /// <summary>The value in the text, or null when the text isn't JSON.</summary>
    public static object? Read(string? text, JsonDocumentOptions options = default)
    {
        if (string.IsNullOrWhiteSpace(text))
            return null;

        try
        {
            using var document = JsonDocument.Parse(text, options);
            return Value(document.RootElement);
        }
        catch (Exception e) when (e is JsonException or OverflowException or InvalidOperationException)
        {
            return null;
        }
    }

    public static Dictionary<string, object?>? ReadObject(string? text, JsonDocumentOptions options = default) =>
        Read(text, options) as Dictionary<string, object?>;

    public static List<object?>? ReadList(string? text) => Read(text) as List<object?>;

    /// <summary>Reads a record from the text, or null when the text doesn't fit it.</summary>
    public static T? Read<T>(string? text) where T : class => (T?)Read(text, typeof(T));

    public static object? Read(string? text, Type type)
    {
        if (string.IsNullOrWhiteSpace(text))
            return null;

        try
        {
            return JsonSerializer.Deserialize(text, type, Compact);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>A value as a number or a bool, even if it came as a text; null if it is neither.</summary>
    public static T? As<T>(object? value) where T : struct, IParsable<T> =>
        T.TryParse(Convert.ToString(value, CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, out var read)
            ? read
            : null;

    /// <summary>The text of a dictionary, a list, a plain value or a record.</summary>
    public static string Write(object? value, bool indented = false) =>
        JsonSerializer.Serialize(value, indented ? Indented : Compact);

    static object? Value(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => Members(element),
        JsonValueKind.Array => element.EnumerateArray().Select(Value).ToList(),
        JsonValueKind.String => element.GetString(),
        JsonValueKind.Number => Number(element.GetRawText()),
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => null,
    };

    static Dictionary<string, object?> Members(JsonElement element)
    {
        var members = new Dictionary<string, object?>();
        foreach (var member in element.EnumerateObject())
            members[member.Name] = Value(member.Value);
        return members;
    }

    static object Number(string text)
    {
        if (text.Contains('.'))
            return float.Parse(text);
        if (int.TryParse(text, out var whole))
            return whole;
        return decimal.Parse(text, NumberStyles.Float);
    }
}
