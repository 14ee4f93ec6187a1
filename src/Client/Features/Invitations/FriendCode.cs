using System.Globalization;

namespace Glyphora.Client.Features.Invitations;

/// <summary>The code by which friends name the player who invited them: that player's member id in base 36.</summary>
public static class FriendCode
{
    public const int Length = 5;

    const int Base = 36;

    const string Digits = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    public static string Write(int memberId)
    {
        var text = "";
        for (var rest = Math.Abs((long)memberId); rest > 0; rest /= Base)
            text = Digits[(int)(rest % Base)] + text;
        return (memberId < 0 ? $"-{text}" : text).PadLeft(Length, '0');
    }

    /// <returns>The member id; null if the text is no code.</returns>
    public static long? Read(string typed)
    {
        var code = typed.Trim().ToUpper(CultureInfo.InvariantCulture);
        var sum = (Int128)0;
        foreach (var letter in code)
        {
            var digit = Digits.IndexOf(letter);
            sum = sum * Base + digit;
            if (digit < 0 || sum > long.MaxValue)
                return null;
        }

        return code == "" ? null : (long)sum;
    }
}
