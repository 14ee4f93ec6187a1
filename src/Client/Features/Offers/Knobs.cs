using System.Globalization;

namespace Glyphora.Client.Features.Offers;

/// <summary>How offers read the numbers of their settings, which may come as texts.</summary>
static class Knobs
{
    /// <summary>Null when it is missing, or no such number.</summary>
    public static T? Number<T>(object? value) where T : struct, IParsable<T> =>
        T.TryParse(Convert.ToString(value, CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, out var number)
            ? number
            : null;

    /// <summary>A key that is missing keeps what is known; one that can't be read means 0.</summary>
    public static T NumberOrZero<T>(this JsonDictionary knobs, string key, T known) where T : struct, IParsable<T> =>
        knobs.Contains(key) ? Number<T>(knobs.Data[key]) ?? default : known;
}
