using System.Net;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

public sealed class JigsawTests
{
    const string Puzzles = """
        [{ "name": "owl", "image": "owl-1.jpg", "theme": "forest", "across": 5, "lines": 6, "core": [7, 8] },
         { "name": "cow", "image": "cow-1.jpg", "theme": "farm", "across": 6, "lines": 7, "core": [9] }]
        """;

    [Theory]
    [InlineData("2026-01-01", "UPCOMING 2026-01-10")]
    [InlineData("2026-01-12", "RUNNING 2026-01-10, UPCOMING 2026-01-24")]
    [InlineData("2026-01-17 23:59", "ENDED 2026-01-10, UPCOMING 2026-01-24")]
    [InlineData("2026-01-18", "UPCOMING 2026-01-24")]
    public async Task The_list_has_the_running_one_the_next_and_for_a_day_the_last(string now, string listed)
    {
        await using var server = await Start(now);
        var runs = await List(server);
        Assert.Equal(listed, string.Join(", ", runs.Select(run => $"{run["status"]} {run["start_at"]}"))
            .Replace(" 00:00:00 UTC", ""));
        Assert.Distinct(runs.Select(run => (int)run["id"]!));
    }

    [Theory]
    [InlineData("2026-01-12", 99, "owl 5x6 30 1")]
    [InlineData("2026-01-26", 100, "cow 6x7 42 2")]
    [InlineData("2026-02-09", 1000, "owl 5x6 30 5")]
    public async Task The_details_give_a_picture_in_turn_and_the_players_group(string now, int level, string told)
    {
        await using var server = await Start(now);
        var (player, id) = (await server.NewPlayer(), (int)(await List(server))[0]["id"]!);
        await server.Sync("phone", player, new { level = $"{level}" });

        var run = (await server.Get($"/api/events/{id}/?user_id={player}"))["event"]!;
        var (name, pieces) = ($"{run["title"]}"[^3..], run["ppw"]!.AsArray().Sum(count => (int)count!));
        Assert.Equal(told, $"{name} {run["grid"]} {pieces} {run["lvl_grp"]}");
        Assert.Equal($"{id} jigsaw /files/jigsaw/{name}-1.jpg", $"{run["id"]} {run["event_type"]} {run["img"]}");
    }

    [Fact]
    public async Task A_record_finds_its_picture_though_that_was_painted_anew()
    {
        await using var server = await Start("2026-01-12");
        server.Write("files/jigsaw/cow-1.jpg", "a cow");
        Assert.Equal("a cow", await server.GetText("/files/jigsaw/jigsaw-cow-298c9019.jpg"));
        Assert.Equal(HttpStatusCode.NotFound, (await server.Send("GET", "/files/jigsaw/jigsaw-cat-1.jpg")).Status);
    }

    [Fact]
    public async Task The_details_are_of_a_listed_run_and_for_ones_own_player()
    {
        await using var server = await Start("2026-01-12");
        var (player, id) = (await server.NewPlayer(), (int)(await List(server))[0]["id"]!);
        Assert.Equal(HttpStatusCode.NotFound, (await server.Send("GET", $"/api/events/{id + 1}/")).Status);
        Assert.Equal(HttpStatusCode.Forbidden,
            (await server.Send("GET", $"/api/events/{id}/?user_id={player}", device: "thief")).Status);
    }

    static async Task<TestServer> Start(string now)
    {
        var server = await TestServer.Start("{}", "shipped");
        await server.Restart(() => server.Write("files/jigsaw/puzzles.json", Puzzles));
        server.Clock.Now = new(DateTime.Parse(now), TimeSpan.Zero);
        return server;
    }

    static async Task<List<JsonNode>> List(TestServer server) =>
        [.. (await server.Get("/api/events"))["events"]!.AsArray().OfType<JsonNode>()];
}
