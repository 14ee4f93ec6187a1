using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Glyphora.Server.LiveEvents;

/// <summary>
/// Which events run when. Each has an entry in the section "events" of its own feature's tuning, and each run keeps the
/// entry with which it began.
/// </summary>
sealed class Rota(Tuning tuning, Records records)
{
    readonly Func<Entries> entries = tuning.Section<Entries>("events");
    readonly Runs runs = new(records, "event");
    readonly Dictionary<string, EventKind> kinds = [];

    sealed class Entries : Dictionary<string, RotaEntry>, IJsonOnDeserialized
    {
        public void OnDeserialized()
        {
            foreach (var (index, (name, entry)) in this.Index())
            {
                foreach (var (earlierName, earlier) in this.Take(index))
                {
                    if (earlier.Number == entry.Number)
                        throw Clash($"{name}.number", $"{earlierName} has the same number.");
                    if (earlier.Type == entry.Type && earlier.Overlaps(entry))
                        throw Clash($"{name}.first", $"{earlierName} is of the same type, and would overlap.");
                }
            }
        }

        /// <param name="path">Which member of the section is wrong. Its file is named, and not that of the
        /// others.</param>
        static JsonException Clash(string path, string reason) => new(reason, $"$.{path}", null, null);
    }

    /// <summary>Adds what the server does for a type of event, if that is more than its entry says.</summary>
    public void Add(string type, EventKind kind) => kinds.Add(type, kind);

    public EventKind KindOf(string type) => kinds.GetValueOrDefault(type) ?? new();

    /// <summary>The runs that have begun and not expired. Of one type, the next waits until the last is over.</summary>
    public List<EventRun> At(DateTimeOffset now)
    {
        var tuned = entries().ToDictionary(named => named.Value.Number);
        var begun = tuned.Keys.Union(runs.Present(now)).Order().Select(Begun).OfType<EventRun>().ToList();
        return begun.FindAll(run => !begun.Exists(other =>
            other.Entry.Type == run.Entry.Type && other.Run.Start < run.Run.Start && now < other.Run.End));

        EventRun? Begun(int number)
        {
            var (name, entry) = tuned.GetValueOrDefault(number);
            return runs.At(now, entry, entry, number) is { } kept && kept.As<RotaEntry>() is var first
                ? new(name ?? first.Type, first, kept.Run) { Tuned = entry }
                : null;
        }
    }

    /// <summary>The next run of each event.</summary>
    public IEnumerable<EventRun> Next(DateTimeOffset now) => entries()
        .Select(named => new EventRun(named.Key, named.Value, runs.Next(now, named.Value, named.Value.Number)));

    /// <summary>The runs of <see cref="At"/>, and the next run of each event that is announced.</summary>
    public IEnumerable<EventRun> Announced(DateTimeOffset now) =>
        At(now).Concat(Next(now).Where(run => KindOf(run.Entry.Type).IsAnnounced));
}

sealed record RotaEntry : Schedule
{
    public const string MainFeed = "game_events", SecondFeed = "events", NoFeed = "none";

    /// <summary>
    /// No other event has the same number. The ids of the event's runs are made of it, so no change to another entry
    /// changes them.
    /// </summary>
    public required int Number { get; init; }

    /// <summary>The name under which the game registers the event's handler, by TavroEventsController.Add.</summary>
    public required string Type { get; init; }

    public int UnlockLevel { get; init; }

    /// <summary>The route below /api that lists it.</summary>
    public string Feed { get; init; } = MainFeed;

    /// <summary>What the game is told of a run. The runs take these in turn.</summary>
    public JsonElement[] Data { get; init; } = [];

    public override void OnDeserialized()
    {
        base.OnDeserialized();
        if (Number is < 1 or > 2000)
            throw new JsonException("An event's number is from 1 to 2000.");
        if (Feed is not (MainFeed or SecondFeed or NoFeed))
            throw new JsonException($"The feed is \"{MainFeed}\", \"{SecondFeed}\" or \"{NoFeed}\".");
        if (Data.Any(data => data.ValueKind != JsonValueKind.Object))
            throw new JsonException("An event's data is a list of objects.");
    }
}

sealed record EventRun(string Name, RotaEntry Entry, Run Run)
{
    const int Million = 1_000_000;

    /// <summary>The entry as the tuning has it now; null if it was taken out.</summary>
    public RotaEntry? Tuned { get; init; }

    /// <summary>The run's id is made of the entry's number and the hour in which the run began.</summary>
    public int Id => Entry.Number * Million + Timestamp / 60 % Million;

    /// <summary>When the run began, in minutes since 1970: seconds would outgrow the game's 32 bits in 2038.</summary>
    public int Timestamp => (int)(Run.Start.ToUnixTimeSeconds() / 60);

    /// <summary>What the tuning says now in place of the run's data, if an operator has changed that.</summary>
    public string? ChangedData => Tuned != null && (this with { Entry = Tuned }).NewData().ToJsonString() is var text &&
        text != NewData().ToJsonString() ? text : null;

    /// <summary>A copy of the run's data, which may be changed.</summary>
    public JsonObject NewData() => Entry.Data.Length > 0 ? JsonObject.Create(Run.InTurn(Entry.Data))! : [];
}
