using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server;

/// <summary>
/// The JSON object of a request. Asking for a member that is missing or unfit ends the request with 400.
/// </summary>
sealed class Body(JsonObject json)
{
    /// <summary>The largest body in bytes. Only a player's record may be larger.</summary>
    public const int Largest = 1 << 18;

    /// <summary>
    /// The deepest nesting of a body is half of what can be written. A part of the body may be stored, and be sent
    /// later deep inside another answer.
    /// </summary>
    static readonly JsonDocumentOptions Strict = new() { AllowDuplicateProperties = false, MaxDepth = 32 };

    public JsonObject Json => json;

    public bool Has(string name) => json[name] != null;

    /// <summary>Whether the member is there and true.</summary>
    public bool Asks(string flag) => json[flag]?.GetValueKind() == JsonValueKind.True;

    public string Text(string name) => json[name] is JsonValue value && value.TryGetValue(out string? text)
        ? text
        : throw Wrong.Request($"The body needs the text '{name}'");

    /// <summary>A whole number. It may be written as a text, as the game does with some.</summary>
    public int Number(string name, int least = 0, int most = int.MaxValue) =>
        int.TryParse($"{json[name]}", CultureInfo.InvariantCulture, out var number) && number >= least && number <= most
            ? number
            : throw Wrong.Request($"The body needs the whole number '{name}', from {least} to {most}");

    public bool Flag(string name) => json[name] is JsonValue value && value.TryGetValue(out bool flag)
        ? flag
        : throw Wrong.Request($"The body needs '{name}' to be true or false");

    public Body Object(string name) =>
        json[name] is JsonObject inner ? new(inner) : throw Wrong.Request($"The body needs the object '{name}'");

    /// <summary>
    /// Makes a body of a query or of a path's values, so that they can be read in the same way. All members are texts.
    /// </summary>
    public static Body Of<T>(IEnumerable<KeyValuePair<string, T>> values) =>
        new(new(values.Select(value => KeyValuePair.Create(value.Key, (JsonNode?)$"{value.Value}"))));

    public static async ValueTask<Body> BindAsync(HttpContext context)
    {
        // Browsers don't let a foreign web page send this type. So no web page can secretly write to a player's server.
        if (!context.Request.HasJsonContentType())
            throw new BadHttpRequestException("The body must be application/json", 415);

        try
        {
            var body = await JsonNode.ParseAsync(context.Request.Body, null, Strict, context.RequestAborted);
            return new Body(Writable(body) ?? throw Wrong.Request("The body must be an object"));
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException)
        {
            throw Wrong.Request(problem.Message);
        }
    }

    /// <summary>The object in a text, or null when it would be refused as a body.</summary>
    public static JsonObject? Parse(string text)
    {
        try
        {
            return Writable(JsonNode.Parse(text, null, Strict));
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    /// <summary>Throws for what can't be written again, such as half a character.</summary>
    static JsonObject? Writable(JsonNode? json)
    {
        _ = json?.ToJsonString();
        return json as JsonObject;
    }
}
