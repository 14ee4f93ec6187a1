using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Glyphora.Server.Members;

/// <summary>What a player has typed, made fit for the others' screens.</summary>
static partial class Typed
{
    public const int LongestName = 20;

    /// <summary>
    /// Characters that are taken out of names. They would pass for markup, for the end of a sender's name, or for a
    /// computer player's sign.
    /// </summary>
    const string NotInNames = $"<>:|{Computers.Sign}";

    /// <summary>Joins several emoji to one.</summary>
    const int Joiner = 0x200D;

    /// <summary>Letters and signs that are drawn as nothing.</summary>
    static readonly int[] Blanks = [0x115F, 0x1160, 0x2800, 0x3164, 0xFFA0];

    public static string Name(string text, int longest = LongestName) =>
        Text(string.Concat(text.Where(sign => !NotInNames.Contains(sign))), longest);

    /// <summary>
    /// Makes one line of a text, and takes out the characters that can't be seen, or change the direction of what
    /// stands around them. Nothing is left of a text without any others.
    /// </summary>
    public static string Text(string text, int longest)
    {
        var plain = Piled().Replace(string.Concat(text.EnumerateRunes().Where(IsPlain)), "$1").Trim();
        var line = string.Concat(plain.EnumerateRunes().Take(longest)).Trim();
        return line.EnumerateRunes().Any(IsSeen) ? line : "";
    }

    static bool IsPlain(Rune sign) => sign.Value == Joiner || !Blanks.Contains(sign.Value) &&
        Rune.GetUnicodeCategory(sign) is not (UnicodeCategory.Control or UnicodeCategory.Format or
            UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);

    /// <summary>More accents on one letter than any language has. They would cover the lines around it.</summary>
    [GeneratedRegex(@"(\p{M}{3})\p{M}+")]
    private static partial Regex Piled();

    /// <summary>Whether a character shows by itself, and not only on or between others.</summary>
    static bool IsSeen(Rune sign) => sign.Value != Joiner && !Rune.IsWhiteSpace(sign) &&
        Rune.GetUnicodeCategory(sign) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark);
}
