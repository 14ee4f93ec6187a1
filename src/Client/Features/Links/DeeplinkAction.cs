namespace Glyphora.Client.Features.Links;

/// <summary>Where a link came from. The analytics use the name.</summary>
public enum DeeplinkSource
{
    RPNs,
    LPNs,
    EmailBlast,
    PlainDeeplink,
    Facebook,
    Adjust,
}

/// <summary>A link on which the game hasn't acted yet.</summary>
/// <param name="Identifier">The id of the link.</param>
/// <param name="EncodedAction">The payload as it came.</param>
/// <param name="DecodedAction">The payload as JSON; empty when it can't be read.</param>
/// <param name="Parameters">Other values that came along with the payload.</param>
/// <param name="IsOurs">
/// Whether the link comes from the game's own reminders or from a tester. Anybody can write a link from outside.
/// </param>
public sealed record DeeplinkAction(
    string Identifier, DeeplinkSource Source, string EncodedAction, string DecodedAction,
    IReadOnlyDictionary<string, object?> Parameters, bool IsOurs = false)
{
    static readonly Extras NoParameters = new Dictionary<string, object?>();

    /// <param name="text">
    /// Either a payload or a JSON object. The object has the payload as "action", or as "g" or "c" in its "parameters".
    /// </param>
    public static DeeplinkAction Of(string identifier, DeeplinkSource source, string text)
    {
        if (Json.ReadObject(text) is not { } envelope)
            return new(identifier, source, text, LinkCode.Base64ForUrlDecode(text), NoParameters);

        var payload = $"{envelope.GetValueOrDefault("action")}";
        var parameters = envelope.GetValueOrDefault("parameters") as Dictionary<string, object?> ?? [];
        var code = parameters.GetValueOrDefault("g") ?? parameters.GetValueOrDefault("c") ?? payload;
        return new(identifier, source, payload, LinkCode.Base64ForUrlDecode($"{code}"), parameters);
    }

    /// <summary>Makes an action of a payload that is already JSON.</summary>
    public static DeeplinkAction OfJson(string identifier, DeeplinkSource source, string json) =>
        new(identifier, source, "", json, NoParameters);
}
