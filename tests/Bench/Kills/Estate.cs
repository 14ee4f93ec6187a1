using System.Globalization;
using System.Text.Json.Nodes;
using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>What a player owns.</summary>
/// <param name="Paid">Which coins came and went last, for a reader who looks for a fault.</param>
sealed record Estate(Dictionary<string, string> Things, string Paid)
{
    static readonly string[] Names =
    [
        "level", "coins", "apples", "gems", "hints", "picker hints", "mega hints", "food", "cards", "books", "spins",
        "purchases", "owned", "tickets bought", "role", "club fund", "portraits", "portrait keys", "puzzle pieces",
        "jigsaw-collected", "story pieces", "stories", "lifetime stars", "zoo", "milestones", "friends", "collected",
        "collections", "chest rewards",
    ];

    public static Estate Now =>
        new(Names.Where(name => Facts.Ask(name, out _)).ToDictionary(name => name, Read), Credits());

    /// <summary>What differs from both of two estates; empty when this one is like either of them.</summary>
    public string Compare(Estate before, Estate after)
    {
        if (IsLike(before) || IsLike(after))
            return "";

        var strange = Things.Where(thing => thing.Value != before[thing.Key] || thing.Value != after[thing.Key]);
        return string.Join(", ", strange.Select(thing =>
            $"{thing.Key} {thing.Value}, not {before[thing.Key]} or {after[thing.Key]}")) +
            $"\n    paid: {Paid}; else {before.Paid} or {after.Paid}";
    }

    string this[string name] => Things.GetValueOrDefault(name, "");

    bool IsLike(Estate other) => Things.All(thing => thing.Value == other[thing.Key]);

    static string Read(string name)
    {
        Facts.Ask(name, out var value);
        return value is IEnumerable<string> list
            ? string.Join(' ', list)
            : Convert.ToString(value, CultureInfo.InvariantCulture)!.Split(' ')[0]; // the rest tells of a round
    }

    static string Credits()
    {
        var events = File.ReadLines(Path.Combine(Stage.DataFolder, "analytics", "analytics.jsonl"))
            .Where(line => line.Contains("\"Free Coins\"") || line.Contains("\"Coins Spent\"")).TakeLast(6);
        return string.Join(", ", events.Select(line => JsonNode.Parse(line)!["properties"]!)
            .Select(credit => $"{credit["Source"]} {credit["Amount Collected"] ?? credit["Coins Spent"]}"));
    }
}
