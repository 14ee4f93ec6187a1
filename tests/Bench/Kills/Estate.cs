using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Glyphora.Client.Features.KeyToRiches;
using Glyphora.Client.Features.LetterBank;
using Glyphora.Client.Features.LevelChallenge;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.LoveStories;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.PuzzleTime;
using Glyphora.Client.Features.WordBingo;
using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>What a player owns.</summary>
/// <param name="Paid">Which coins came and went last, for a reader who looks for a fault.</param>
/// <param name="Chests">How many chests they have opened with keys, on this machine.</param>
/// <param name="Cups">How many cups have ended for them here.</param>
sealed partial record Estate(Dictionary<string, string> Things, string Paid, int Chests, int Cups)
{
    static readonly string[] Names =
    [
        "level", "coins", "apples", "gems", "hints", "picker hints", "mega hints", "food", "cards", "books", "spins",
        "keys", "purchases", "owned", "tickets bought", "rush", "progressive", "bundles bought", "banked", "old bank",
        "role", "club fund", "friends", "favorites", "portraits", "portrait keys", "puzzles",
        "jigsaw-collected", "stories", "lifetime stars", "month stars", "zoo", "milestones",
        "collected", "collections", "chest rewards", "cup score", "tier score", "bank gifts",
        .. Enum.GetNames<KLVPetName>().Select(pet => $"pet:{pet}"),
    ];

    static readonly string[] OfRuns = ["jigsaw-collected", "cup score", "tier score"];

    public static Estate Now
    {
        get
        {
            var things = Names.Where(name => Facts.Ask(name, out _)).ToDictionary(name => name, Read);
            foreach (var run in TavroEventsController.Instance?.CurrentEventHandlers ?? [])
                things[run.GetType().Name] = ProgressIn(run);
            return new(things, Credits(), Count("Key to Riches Event Reward"), Count("Tournament End"))
            {
                Payments = Tracked.Where(line => line.Contains("\"Free Coins\""))
                    .Select(line => JsonNode.Parse(line)!["properties"]!)
                    .ToLookup(credit => $"{credit["Source"]}", credit => (decimal)credit["Amount Collected"]!),
            };

            static int Count(string said) => Tracked.Count(line => line.Contains($"\"{said}\""));
        }
    }

    /// <summary>The coins that each source has paid them.</summary>
    public ILookup<string, decimal> Payments { get; init; } = Array.Empty<decimal>().ToLookup(_ => "");

    /// <summary>The windows that have come to them by themselves, as far as somebody has watched.</summary>
    public IReadOnlySet<string> Seen { get; init; } = new HashSet<string>();

    /// <summary>What they had after each line of a script.</summary>
    public IReadOnlyDictionary<string, Estate> Diary { get; init; } = new Dictionary<string, Estate>();

    public string this[string name] => Things.GetValueOrDefault(name, "");

    /// <summary>What stays when all events are over.</summary>
    public Estate WithoutRuns() => this with
    {
        Things = Names.Except(OfRuns).Where(Things.ContainsKey).ToDictionary(name => name, name => Things[name]),
    };

    public Estate Without(params string[] names) => this with
    {
        Things = Things.Where(thing => !names.Contains(thing.Key)).ToDictionary(),
    };

    /// <summary>What differs from both of two estates; empty when this one is like either of them.</summary>
    /// <param name="apart">What may differ.</param>
    public string Compare(Estate before, Estate after, string[] apart)
    {
        var names = Things.Keys.Union(before.Things.Keys).Union(after.Things.Keys).Except(apart).ToList();
        return names.All(name => this[name] == before[name]) || names.All(name => this[name] == after[name])
            ? ""
            : Tell(names.Where(name => this[name] != before[name] || this[name] != after[name]), before, after);
    }

    /// <summary>What is less than in another estate; empty when nothing is.</summary>
    public string Misses(Estate other) => Tell(
        other.Things.Keys.Where(name => IsLess(this[name], other[name]))
            .Where(name => name != "keys" || Chests <= other.Chests) // or else they have opened some
            .Where(name => name != "cup score" || Cups <= other.Cups), // whoever has the result plays in the next one
        other);

    /// <summary>
    /// What has paid this player a whole payment more than another one; empty when nothing has. One prize may come in
    /// several payments, and some are drawn by lot.
    /// </summary>
    public string HasTwice(Estate other) => string.Join("; ",
        from payments in Payments
        let usual = other.Payments[payments.Key]
        where payments.Sum() - usual.Sum() >= Math.Max(1, payments.Min())
        select $"{payments.Key} has paid {string.Join(" + ", payments)}, not {string.Join(" + ", usual)}");

    /// <summary>Which windows have come to another player, and not to this one; empty when there are none.</summary>
    public string HasNotSeen(Estate other) => other.Seen.Except(Seen).Order().ToList() is [_, ..] missed
        ? $"never came: {string.Join(", ", missed)}"
        : "";

    string Tell(IEnumerable<string> wrong, params Estate[] others)
    {
        var things = wrong.Select(name =>
            $"{name} {this[name]}, not {string.Join(" or ", others.Select(other => other[name]).Distinct())}").ToList();
        return things.Count == 0 ? "" : $"{string.Join("; ", things)}\n    paid: {Paid}; else " +
            string.Join(" or ", others.Select(other => other.Paid).Distinct());
    }

    /// <summary>Whether a number is smaller, or something is missing in a list.</summary>
    static bool IsLess(string text, string other) => Number().Match(other) is { Success: true } had
        ? !(Number().Match(text) is { Success: true } number && decimal.Parse(number.Value) >= decimal.Parse(had.Value))
        : other.Split(' ', StringSplitOptions.RemoveEmptyEntries).Except(text.Split(' ')).Any();

    [GeneratedRegex(@"-?\d+")]
    private static partial Regex Number();

    static string ProgressIn(TZEventHandler run) => run switch
    {
        LetterBankEventHandler => "", // it tells when each reply came
        KeyToRichesEventHandler => "", // the keys are counted above, and the rest is where the next one lies
        BingoEventHandler { Progression: var bingo } => // balls are called by and by, and a full card goes
            $"{bingo.BingoCalls * BingoCard.AvailableBalls + bingo.Balls.Count + bingo.BallsCollected} balls",
        PuzzleCollectionHandler puzzle =>
            PiecesOf(PuzzleCollectionHandler.LifetimePuzzlesCompleted, puzzle.CollectedPiecesCount),
        LoveStoriesEventHandler { Story: var story } stories =>
            PiecesOf(stories.GetRewarededPuzzlesCount(), story?.FinishedPieces.Count ?? 0),
        LevelChallengeHandler => run.GetGameButtonText(), // the rest are prizes, which go by and by
        _ => run.GetHackPanelEventData(),
    };

    /// <summary>The pieces of all pictures, since a finished one gives way to the next when it is paid.</summary>
    static string PiecesOf(int finished, int pieces) => $"{finished * PuzzleCollectionHandler.Pieces + pieces} pieces";

    static string Read(string name)
    {
        Facts.Ask(name, out var value);
        return value is IEnumerable<string> list ? string.Join(' ', list)
            : name.StartsWith("pet:") ? $"{value}"
            : Convert.ToString(value, CultureInfo.InvariantCulture)!.Split(' ')[0]; // the rest tells of a round
    }

    static IEnumerable<string> Tracked
    {
        get
        {
            var file = Path.Combine(Stage.DataFolder, "analytics", "analytics.jsonl");
            return File.Exists(file) ? File.ReadLines(file) : [];
        }
    }

    static string Credits()
    {
        var events = Tracked.Where(line => line.Contains("\"Free Coins\"") || line.Contains("\"Coins Spent\""))
            .TakeLast(6);
        return string.Join(", ", events.Select(line => JsonNode.Parse(line)!["properties"]!)
            .Select(credit => $"{credit["Source"]} {credit["Amount Collected"] ?? credit["Coins Spent"]}"));
    }
}
