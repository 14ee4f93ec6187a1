using System.Globalization;
using System.Numerics;

namespace Glyphora.Client;

public static partial class CUtils
{
    /// <summary>The pieces of a text between the separators, empty ones left out.</summary>
    public static List<T> BuildListFromString<T>(string? values, char split) where T : IParsable<T> =>
        (values ?? "").Split(split, StringSplitOptions.RemoveEmptyEntries)
        .Select(piece => T.Parse(piece, CultureInfo.InvariantCulture))
        .ToList();

    /// <summary>
    /// The control point of an arc between two points: their middle, moved sideways. A positive distance moves it to
    /// the left of the way.
    /// </summary>
    public static Vector3 GetMiddlePoint(Vector3 begin, Vector3 end, float delta)
    {
        var way = end - begin;
        var aside = new Vector3(-way.Y, way.X, 0);
        return (begin + end) / 2 + (aside == default ? default : Vector3.Normalize(aside) * delta);
    }
}
