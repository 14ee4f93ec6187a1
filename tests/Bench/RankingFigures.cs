using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Glyphora.Player;
using Glyphora.Server;

namespace Glyphora.Bench;

/// <summary>The three kinds of ranking, over HTTP.</summary>
static class RankingFigures
{
    public static void Measure(Figures figures)
    {
        using var profile = new Profile(null);
        var world = new World(Options.UsualStart, profile.Folder);
        var server = GameServer.Start(new() { Port = 0, Data = profile.Folder }, world, Console.Error.WriteLine).Result;
        using var http = new HttpClient { BaseAddress = new(server.Address) };
        http.DefaultRequestHeaders.Add("X-Device", "bench");
        var id = $"{Ask("/api/users", new { device = "bench" })["user"]!["id"]}";
        var cup = $"/api/tournament_events/{Ask("/api/tournament_events")["tournament_events"]![0]!["id"]}";
        Ask($"{cup}/add_score", new { user_id = id, score = 100 });
        Ask($"/api/tournaments/{id}");
        world.Pass(TimeSpan.FromDays(1));

        Time("The world's leaderboard", $"/api/leaderboards/{id}?type=global&interval=monthly");
        Time("A cup's group", $"{cup}/leaderboard?user_id={id}");
        Time("A tier's group", $"/api/tournaments/{id}");
        server.DisposeAsync().AsTask().Wait();

        void Time(string name, string path) => figures.Add(name, Figures.Time(() => Ask(path), 40), most: 20, "ms");

        JsonNode Ask(string path, object? body = null)
        {
            using var response = (body == null ? http.GetAsync(path) : http.PostAsJsonAsync(path, body)).Result;
            return JsonNode.Parse(response.EnsureSuccessStatusCode().Content.ReadAsStream())!;
        }
    }
}
