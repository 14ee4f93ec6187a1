using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Glyphora.Server.LiveEvents;
using Glyphora.Server.Users;

namespace Glyphora.Server.Jigsaw;

/// <summary>A picture as the asset build lists it. Its name leads to its words in the game's texts.</summary>
sealed record Puzzle(string Name, string Image, string Theme, int Across, int Lines, int[] Core)
{
    public string Grid => $"{Across}x{Lines}";
}

/// <summary>
/// How the pieces of a grid are handed out. Each window of levels has a least number of levels, and a number of pieces.
/// </summary>
sealed record Windows(int[] WinMin, int[] Ppw);

sealed record JigsawTuning : IJsonOnDeserialized
{
    /// <summary>How the pieces of each grid are handed out.</summary>
    public Dictionary<string, Windows> Windows { get; init; } = [];

    /// <summary>At each of these levels, a player rises into the next group.</summary>
    public int[] GroupLevels { get; init; } = [];

    public void OnDeserialized()
    {
        foreach (var (grid, (levels, pieces)) in Windows)
        {
            var total = grid switch { "5x6" => 30, "6x7" => 42, _ => throw new JsonException($"{grid} is no grid.") };
            var isFull = pieces.Sum(piece => (long)piece) == total;
            if (levels.Length != pieces.Length || !isFull || levels.Concat(pieces).Min() < 1)
                throw new JsonException($"Each window of {grid} needs levels and pieces, and {total} pieces in all.");
        }
    }
}

/// <summary>
/// Gives each run of the jigsaw its picture. The pictures take turns, in an order that follows the seasons.
/// </summary>
sealed class JigsawFeature(Backend server) : EventKind
{
    const string Type = "jigsaw", Folder = "jigsaw";

    readonly Func<JigsawTuning> tuning = server.Tuning.Section<JigsawTuning>("jigsaw");
    readonly Puzzle[] puzzles = ReadPuzzles(Path.Combine(server.Arguments.Files, Folder, "puzzles.json"));

    public override bool IsAnnounced => true;

    public static void Plug(Backend server)
    {
        var jigsaw = new JigsawFeature(server);
        server.Rota.Add(Type, jigsaw);
        server.Routes.MapGet("/api/events/{id:int}/", jigsaw.Detail);
        server.Routes.MapGet($"/files/{Folder}/{{image}}", jigsaw.PaintedAnew);
    }

    public override void Shape(JsonObject data, Attendance player)
    {
        var run = player.Event.Run;
        var now = server.Now;
        (data["start_at"], data["end_at"]) = (Date(run.Start), Date(run.End));
        data["status"] = now < run.Start ? "UPCOMING" : now < run.End ? "RUNNING" : "ENDED";
        if (run.InTurn(puzzles) is { } puzzle)
            data["theme"] = $"jigsaw_theme_{puzzle.Theme}";

        static string Date(DateTimeOffset time) =>
            time.UtcDateTime.ToString("yyyy-MM-dd HH:mm:ss 'UTC'", CultureInfo.InvariantCulture);
    }

    static Puzzle[] ReadPuzzles(string file) =>
        File.Exists(file) ? JsonSerializer.Deserialize<Puzzle[]>(File.ReadAllText(file), JsonSerializerOptions.Web)!
            : [];

    /// <summary>
    /// A picture that is painted anew gets another name, but a player's record may still have the old one.
    /// </summary>
    IResult PaintedAnew(string image) =>
        server.Picture(puzzles.FirstOrDefault(puzzle => image.StartsWith($"jigsaw-{puzzle.Name}-")) is { } puzzle
            ? $"{Folder}/{puzzle.Image}"
            : null);

    JsonObject Detail(Caller caller, int id, int? user_id) => server.Records.Transact(() =>
    {
        var player = user_id is { } user ? caller.OwnOrNew(user) : null;
        var run = server.Rota.Announced(server.Now).FirstOrDefault(run => run.Id == id && run.Entry.Type == Type) ??
            throw Wrong.Unknown("No such event");
        var data = run.NewData();
        Shape(data, new(run, player, []));
        data["id"] = id;
        data["event_type"] = Type;

        var rules = tuning();
        var level = player == null ? 0 : PlayerRecord.Number(player.Record, "level");
        data["lvl_grp"] = 1 + rules.GroupLevels.Count(step => level >= step);
        if (run.Run.InTurn(puzzles) is { } puzzle && rules.Windows.TryGetValue(puzzle.Grid, out var windows))
        {
            data["title"] = $"jigsaw_title_{puzzle.Name}";
            data["fun_facts"] = $"jigsaw_fact_{puzzle.Name}";
            data["grid"] = puzzle.Grid;
            data["img"] = $"/files/{Folder}/{puzzle.Image}";
            data["win_min"] = List(windows.WinMin);
            data["ppw"] = List(windows.Ppw);
            data["core_pieces"] = List(puzzle.Core);
        }

        return Reply.Success(new() { ["event"] = data });

        static JsonArray List(int[] numbers) => [.. numbers.Select(number => JsonValue.Create(number))];
    });
}
