namespace Glyphora.Client.Features.Links;

/// <summary>Where a link came from. Told by name.</summary>
public enum DeeplinkSource
{
    RPNs,
    LPNs,
    EmailBlast,
    PlainDeeplink,
    Facebook,
    Adjust,
}

/// <summary>A link that waits to be acted on.</summary>
/// <param name="Identifier">No other link has it.</param>
/// <param name="EncodedAction">The payload as it came.</param>
/// <param name="DecodedAction">The payload as JSON; empty when it can't be read.</param>
/// <param name="Parameters">What stood beside the payload.</param>
/// <param name="IsOurs">
/// It comes from our own reminders or from a tester, and not from outside, where anybody can write one.
/// </param>
public sealed record DeeplinkAction(
    string Identifier, DeeplinkSource Source, string EncodedAction, string DecodedAction,
    IReadOnlyDictionary<string, object?> Parameters, bool IsOurs = false)
{
    static readonly Extras NoParameters = new Dictionary<string, object?>();

    /// <param name="text">
    /// A payload, or a JSON object with a payload as "action" and with "parameters", of which "g" or "c" may be the
    /// payload too.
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

    /// <summary>For a payload that is JSON already.</summary>
    public static DeeplinkAction OfJson(string identifier, DeeplinkSource source, string json) =>
        new(identifier, source, "", json, NoParameters);
}
