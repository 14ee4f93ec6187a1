using System.Globalization;
using System.Text;

namespace Glyphora.Server.Members;

/// <summary>What a player has typed, made fit for the others' screens.</summary>
static class Typed
{
    public const int LongestName = 20;

    /// <summary>
    /// Characters that are taken out of names. They would pass for markup, for the end of a sender's name, or for a
    /// computer player's sign.
    /// </summary>
    const string NotInNames = $"<>:|{Computers.Sign}";

    public static string Name(string text, int longest = LongestName) =>
        Text(string.Concat(text.Where(sign => !NotInNames.Contains(sign))), longest);

    /// <summary>
    /// Makes one line of a text, and takes out the characters that change the direction of what stands around them.
    /// </summary>
    public static string Text(string text, int longest) =>
        string.Concat(string.Concat(text.EnumerateRunes().Where(IsPlain)).Trim().EnumerateRunes().Take(longest)).Trim();

    static bool IsPlain(Rune sign) =>
        sign.Value is not (0x061C or 0x200E or 0x200F or >= 0x202A and <= 0x202E or >= 0x2066 and <= 0x2069) &&
        Rune.GetUnicodeCategory(sign) is not
            (UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);
}
