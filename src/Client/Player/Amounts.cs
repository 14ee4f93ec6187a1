namespace Glyphora.Client;

static class Amounts
{
    /// <summary>The amount without its fraction, or as much of it as a whole number can hold.</summary>
    public static int Whole(this decimal amount) =>
        decimal.ToInt32(Math.Clamp(decimal.Truncate(amount), int.MinValue, int.MaxValue));
}
