using System.Globalization;

namespace Glyphora.Client;

static class Amounts
{
    /// <summary>Reads an amount from a text; 0 if it isn't a number.</summary>
    public static decimal Read(string? text) =>
        decimal.TryParse(text, CultureInfo.InvariantCulture, out var amount) ? amount : 0;

    /// <summary>The amount without its fraction, limited to what a whole number can hold.</summary>
    public static int Whole(this decimal amount) =>
        decimal.ToInt32(Math.Clamp(decimal.Truncate(amount), int.MinValue, int.MaxValue));
}
