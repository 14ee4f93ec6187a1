using System.Text;

namespace Glyphora.Client.Features.Links;

/// <summary>
/// The parts of a link, exactly as it was written. In our own links, the payload stands where others have the host,
/// which <see cref="Uri"/> would turn into small letters.
/// </summary>
/// <param name="AbsolutePath">The path without slashes at both ends.</param>
public sealed record DeeplinkUri(string Scheme, string Host, string AbsolutePath, string Query)
{
    /// <returns>Null if the text isn't a link.</returns>
    public static DeeplinkUri? Parse(string text)
    {
        if (text.Trim().Split("://", 2) is not [{ Length: > 0 } scheme, { Length: > 0 } rest])
            return null;

        var (place, query) = Cut(Cut(rest, '#').Head, '?');
        var (host, path) = Cut(place, '/');
        return new(scheme.ToLowerInvariant(), host, path.Trim('/'), query);
    }

    /// <summary>The first value with a name in the query, still escaped; null if there is none.</summary>
    public string? Find(string name) => Query.Split('&').Select(pair => Cut(pair, '='))
        .Where(pair => pair.Head == name && pair.Tail != "").Select(pair => pair.Tail).FirstOrDefault();

    static (string Head, string Tail) Cut(string text, char at) =>
        text.Split(at, 2) is [var head, var tail] ? (head, tail) : (text, "");
}

/// <summary>How a payload is written in a link: UTF-8 as Base64, escaped for a query.</summary>
public static class LinkCode
{
    public static string Base64ForUrlEncode(string text) =>
        Uri.EscapeDataString(Convert.ToBase64String(Encoding.UTF8.GetBytes(text)));

    /// <returns>An empty text if the code can't be read.</returns>
    public static string Base64ForUrlDecode(string code)
    {
        var plain = Uri.UnescapeDataString(code.Replace('+', ' '));
        var bytes = new byte[plain.Length];
        return Convert.TryFromBase64String(plain, bytes, out var length)
            ? Encoding.UTF8.GetString(bytes, 0, length)
            : "";
    }
}
