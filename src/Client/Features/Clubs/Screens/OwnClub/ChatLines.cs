using System.Text.RegularExpressions;
using static Glyphora.Engine.Markup;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Colours the lines of the chat and the log: dark for what players wrote, light for the club's own notices. What
/// players wrote is never read as markup.
/// </summary>
public static partial class ChatLines
{
    const string Tag = "0F6A70", Text = "3A2616", Notice = "BFE8DC", Failed = "3A261680";

    public static bool IsNotice(string entry) => entry.Contains('|');

    /// <summary>
    /// Colours a line of the chat: "Ann:Hello", or a notice of the club such as "12|Ann joined the club".
    /// </summary>
    public static string Chat(string entry) =>
        entry.Split('|', 2) is [_, var notice] ? $"<color=#{Notice}><i><b>{Escape(notice.Trim())}</b></i></color>"
        : entry.Split(':', 2) is [var sender, var words] ? Said($"{sender}: ", words.TrimStart(), Text)
        : Said("", entry, Text);

    /// <summary>Colours a line of the player's own that the server hasn't confirmed yet.</summary>
    public static string Unsent(string sender, string message, bool hasFailed) =>
        Said($"{sender}: ", message, hasFailed ? Failed : Text);

    public static string Log(string entry) => entry.Split('|', 2) is [var head, var words]
        ? Said($"{head.TrimEnd()}  ", words.TrimStart(), Text)
        : Said("", entry, Text);

    public static string WithoutTags(string typed) => Tags().Replace(typed, "");

    static string Said(string head, string words, string color) =>
        $"<color=#{Tag}>{Escape(head)}</color><color=#{color}>{Escape(words)}</color>";

    [GeneratedRegex("<.*>")]
    private static partial Regex Tags();
}
