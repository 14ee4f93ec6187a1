using System.Security.Cryptography;

namespace Glyphora.Server.Invitations;

/// <summary>
/// What a player is called in invitations: a number that is written in base 36, as five digits. It tells nothing else
/// about the player.
/// </summary>
static class FriendCode
{
    const int Base = 36, Length = 5;

    const string Digits = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>
    /// The digits of which codes are made. Without vowels they spell no word, and none looks like another.
    /// </summary>
    const string Drawn = "23456789BCDFGHJKLMNPQRSTVWXZ";

    public static int Draw() =>
        RandomNumberGenerator.GetString(Drawn, Length).Aggregate(0, (sum, digit) => sum * Base + Digits.IndexOf(digit));

    public static bool IsDrawn(int code) =>
        code > 0 && Write(code) is { Length: Length } text && text.All(Drawn.Contains);

    public static string Write(int code)
    {
        var text = "";
        for (; code > 0 || text.Length < Length; code /= Base)
            text = Digits[code % Base] + text;
        return text;
    }
}
