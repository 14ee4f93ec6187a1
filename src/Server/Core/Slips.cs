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
    /// <summary>In shorter names, one letter makes too many others. Initials, such as "c_l", need more.</summary>
    const int ShortestName = 3, ShortestInitials = 5;

    /// <summary>Many numbers are switched off by this one.</summary>
    const int Off = -1;

    static readonly string[] OfTheGame =
        ["settings", "knobs", "tickets", "minigames", "experiments", "links", "events"];

    /// <summary>What the game reads of a link that brings a gift. None is shipped.</summary>
    static readonly string[] OfALink = ["onetimekey", "credits", "hint", "no_ads", "no_ads_end", "expires"];

    /// <summary>
    /// The game's own tunings, each file by itself: whatever it has in any of them is known. A list has one element,
    /// which is like all of them.
    /// </summary>
    readonly Lazy<JsonObject> own = new(() => Join(
        Directory.GetFiles(ownTunings, "*.json", SearchOption.AllDirectories)
            .Select(file => new MergedFiles([[file]]).Root))!.AsObject());

    /// <summary>A sentence for each slip, with file and line.</summary>
    public IEnumerable<string> In(MergedFiles tuning)
    {
        var known = Like(tuning.Root);
        var slips =
            from section in OfTheGame
            where tuning.Root[section] != null && known[section] != null
            from slip in Compare(tuning.Root[section]!, known[section]!, section)
            select slip;
        return slips.Concat(UnknownTypes(tuning.Root)).Select(slip => tuning.Fault(slip.Path, slip.Reason).Message);
    }

    IEnumerable<(string Path, string Reason)> UnknownTypes(JsonObject tuning)
    {
        var known = Events(own.Value).Select(entry => $"{entry.Value?["type"]}").ToList();
        return
            from entry in Events(tuning)
            let type = $"{entry.Value?["type"]}"
            where !known.Contains(type)
            let meant = known.Find(other => IsSlip(type, other))
            where meant != null
            select ($"events.{entry.Key}.type", $"Is \"{meant}\" meant?");
    }

    static JsonObject Events(JsonObject tuning) => tuning["events"] as JsonObject ?? [];

    /// <summary>
    /// The game's own tunings, with what can stand in an operator's. A game of the fair can have what any of them has,
    /// and an event what the others of its type have.
    /// </summary>
    JsonObject Like(JsonObject tuning)
    {
        var like = own.Value.DeepClone().AsObject();
        if (like["minigames"] is JsonObject games && Join(games.Select(game => game.Value)) is var any)
            like["minigames"] = new JsonObject(games.Select(game => KeyValuePair.Create(game.Key, any?.DeepClone())));
        like["experiments"] = new JsonArray(new JsonObject { ["settings"] = like["settings"]?.DeepClone() });
        like["links"] = new JsonArray(new JsonObject(OfALink.Select(name => KeyValuePair.Create(name, (JsonNode?)""))));

        var events = Events(own.Value).Select(entry => entry.Value).ToList();
        like["events"] = new JsonObject(Events(tuning).Select(entry => KeyValuePair.Create(
            entry.Key, Join(events.Where(other => $"{other?["type"]}" == $"{entry.Value?["type"]}")))));
        return like;
    }

    /// <summary>One value with all members that any of these has.</summary>
    static JsonNode? Join(IEnumerable<JsonNode?> alike) => alike.OfType<JsonNode>().ToList() switch
    {
        [JsonObject, ..] all => new JsonObject(all.OfType<JsonObject>().SelectMany(each => each)
            .GroupBy(member => member.Key)
            .Select(same => KeyValuePair.Create(same.Key, Join(same.Select(member => member.Value))))),
        [JsonArray, ..] all => new JsonArray(Join(all.OfType<JsonArray>().SelectMany(each => each))),
        [var first, ..] => first.DeepClone(),
        _ => null,
    };

    static IEnumerable<(string Path, string Reason)> Compare(JsonNode value, JsonNode like, string path) =>
        (value, like) switch
        {
            (JsonObject members, JsonObject known) => Compare(members, known, path),
            (JsonArray list, JsonArray known) => known is not [JsonObject element] ? [] : list.Index()
                .Where(each => each.Item is JsonObject)
                .SelectMany(each => Compare(each.Item!, element, $"{path}[{each.Index}]")),
            _ when WhyUnlike(value, like) is { } reason => [(path, reason)],
            _ => [],
        };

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
            else if (value != null && like != null)
            {
                foreach (var slip in Compare(value, like, path))
                    yield return slip;
            }
        }
    }

    static string? WhyUnlike(JsonNode value, JsonNode like)
    {
        if (value is JsonObject != like is JsonObject || value is JsonArray != like is JsonArray)
        {
            var kind = like is JsonObject ? "A section" : like is JsonArray ? "A list" : "A single value";
            return $"{kind} belongs here.";
        }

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
    /// Whether one letter is missing, too many or another one, or two have changed places. Digits count things, and
    /// make names of their own.
    /// </summary>
    static bool IsSlip(string name, string known)
    {
        var start = name.AsSpan().CommonPrefixLength(known);
        var (one, other) = (name[start..], known[start..]);
        while (one != "" && other != "" && one[^1] == other[^1])
            (one, other) = (one[..^1], other[..^1]);
        var isOneLetter = one.Length <= 1 && other.Length <= 1;
        var isSwap = one.Length == 2 && other.Length == 2 && one[0] == other[1] && one[1] == other[0];
        return name.Length >= (name.Contains('_') ? ShortestInitials : ShortestName) &&
            (isOneLetter || isSwap) && !(one + other).Any(char.IsDigit);
    }
}
