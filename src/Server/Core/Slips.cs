using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server;

/// <summary>
/// Finds what is probably wrong in the sections that only the game reads. It compares them with the game's own tunings:
/// a name that is nearly one of theirs is misspelt, and a value is of the same kind as theirs. The game itself knows
/// more, and names the rest.
/// </summary>
/// <param name="ownTunings">The folder of the game's own tunings.</param>
sealed class Slips(string ownTunings)
{
    const int ShortestName = 5;

    /// <summary>Many numbers are switched off by this one.</summary>
    const int Off = -1;

    static readonly string[] OfTheGame = ["settings", "knobs"];

    readonly Lazy<JsonObject> own = new(() => new MergedFiles(
        Directory.GetFiles(ownTunings, "*.json", SearchOption.AllDirectories).Select(file => new[] { file })).Root);

    /// <summary>A sentence for each slip, with file and line.</summary>
    public IEnumerable<string> In(MergedFiles tuning) =>
        from section in OfTheGame
        where tuning.Root[section] is JsonObject && own.Value[section] is JsonObject
        from slip in Compare(tuning.Root[section]!.AsObject(), own.Value[section]!.AsObject(), section)
        select tuning.Fault(slip.Path, slip.Reason).Message;

    static IEnumerable<(string Path, string Reason)> Compare(JsonObject members, JsonObject own, string section)
    {
        foreach (var (name, value) in members)
        {
            var path = $"{section}.{name}";
            if (!own.TryGetPropertyValue(name, out var like))
            {
                if (own.Select(member => member.Key).FirstOrDefault(known => IsSlip(name, known)) is { } meant)
                    yield return (path, $"Is \"{meant}\" meant?");
            }
            else if (value is JsonObject inner && like is JsonObject ownInner)
            {
                foreach (var slip in Compare(inner, ownInner, path))
                    yield return slip;
            }
            else if (value != null && like != null && WhyUnlike(value, like) is { } reason)
                yield return (path, reason);
        }
    }

    static string? WhyUnlike(JsonNode value, JsonNode like)
    {
        if (value is JsonObject != like is JsonObject || value is JsonArray != like is JsonArray)
            return $"{(like is JsonObject ? "A section" : like is JsonArray ? "A list" : "A single value")} belongs here.";
        if (Number(like) is not { } usual || value.GetValueKind() is JsonValueKind.True or JsonValueKind.False)
            return null;

        return Number(value) is not { } number ? "A number belongs here."
            : number < Off && usual >= Off ? "This number can't be below 0."
            : null;
    }

    /// <summary>A number may also come as a text.</summary>
    static decimal? Number(JsonNode value) =>
        decimal.TryParse($"{value}", NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>
    /// Whether one letter is missing, too many or another one, or two have changed places. Digits count things, and make
    /// names of their own.
    /// </summary>
    static bool IsSlip(string name, string known)
    {
        var start = name.AsSpan().CommonPrefixLength(known);
        var (one, other) = (name[start..], known[start..]);
        while (one != "" && other != "" && one[^1] == other[^1])
            (one, other) = (one[..^1], other[..^1]);
        var isOneLetter = one.Length <= 1 && other.Length <= 1;
        var isSwap = one.Length == 2 && other.Length == 2 && one[0] == other[1] && one[1] == other[0];
        return name.Length >= ShortestName && (isOneLetter || isSwap) && !(one + other).Any(char.IsDigit);
    }
}
