/*
 * Runs the game's server in this process and times requests that go to it over HTTP. Measure first
 * registers the people, each of whom founds a club, and then alternates Play, which earns points
 * for everybody and moves the world's clock on, with timed requests. Every request goes through
 * Ask, which names the person in a header.
 */
using System.Diagnostics;
using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Glyphora.Player;
using Glyphora.Server;

namespace Glyphora.Bench;

/// <summary>The clubs' server over HTTP, with a full group of clubs that people have founded.</summary>
static class LeagueFigures
{
    const int People = 15;

    public static void Measure(Figures figures)
    {
        using var profile = new Profile(null);
        var world = new World(Options.UsualStart, profile.Folder);
        // Port 0 lets the system pick a free port, so the client has to take its address from the
        // server that has started.
        var server = GameServer.Start(new() { Port = 0, Data = profile.Folder }, world, Console.Error.WriteLine).Result;
        using var http = new HttpClient { BaseAddress = new(server.Address) };
        var ranks = "";
        for (var person = 0; person < People; person++)
        {
            Ask(person, "/api/users", new { device = $"{person}" });
            var club = Ask(person, "/api/league/clubs/", new { guild = new { name = $"Club {person}" } })["guild"]!;
            // Each turn overwrites the path, so the ranks asked for later are those of the club
            // founded last.
            ranks = $"/api/league/clubs/{club["id"]}/ranks/";
        }

        Play(days: 7); // the first season's end warms up, too
        Play(days: 3);
        figures.Add("A group's ranks", Figures.Time(() => Ask(0, ranks)), most: 20, "ms");
        figures.Add("The clubs to join", Figures.Time(() => Ask(0, "/api/league/clubs/open/"), 40), most: 50, "ms");

        // Nothing runs here yet: the query is lazy, and Min below plays its five years. It must be
        // read once only, and before the server is disposed of.
        var afterAYear = Enumerable.Range(0, 5).Select(_ =>
        {
            Play(days: 365);
            var start = Stopwatch.GetTimestamp();
            Ask(0, ranks);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });
        figures.Add("The ranks after a year away, closing the season", afterAYear.Min(), most: 20, "ms");
        server.DisposeAsync().AsTask().Wait();

        void Play(int days)
        {
            // The points run from 100 to 114, so no two people earn the same.
            for (var person = 0; person < People; person++)
                Ask(person, "/api/league/clubs/non_club_points", new { points = 100 + person });
            world.Pass(TimeSpan.FromDays(days));
        }

        // Without a body it is a GET, with one a POST. A status that tells of failure throws, so a
        // failed request can't pass for a quick one.
        JsonNode Ask(int person, string path, object? body = null)
        {
            using var request = new HttpRequestMessage(body == null ? HttpMethod.Get : HttpMethod.Post, path);
            request.Headers.Add("X-Device", $"{person}");
            request.Content = body == null ? null : JsonContent.Create(body);
            using var response = http.Send(request);
            return JsonNode.Parse(response.EnsureSuccessStatusCode().Content.ReadAsStream())!;
        }
    }
}
