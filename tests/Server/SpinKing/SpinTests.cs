/*
 * Follows one player's progress in a recurring event, from an empty start through accepted,
 * ignored and refused reports to the next run. The local functions share the player and the id of
 * the first run, and the clock decides which run the server answers for.
 */
using System.Net;

namespace Glyphora.Server.Tests;

public sealed class SpinTests
{
    [Fact]
    public async Task Spins_are_remembered_for_their_run_and_never_go_back()
    {
        await using var server = await TestServer.Start("""
            { "events": { "spins": { "number": 7, "type": "RiroRuzo", "first": "2026-12-25", "days": 3, "every": 7 } } }
            """);
        var player = await server.NewPlayer();
        var (id, newcomer) = await Run();
        Assert.Equal("""{"progress":{}}""", newcomer);

        Assert.Equal(HttpStatusCode.OK, await Put("3", "2"));
        // The reply is OK but nothing is stored: spins rose to 4 while span fell from 2 to 1, and
        // the data below is still 3 and 2, not a mix of 4 and 2.
        Assert.Equal(HttpStatusCode.OK, await Put("4", "1"));
        Assert.Equal(HttpStatusCode.BadRequest, await Put("-1", "9"));
        Assert.Equal(HttpStatusCode.BadRequest, await Put("9", "\"many\""));
        Assert.Equal("""{"progress":{"spins":3,"span":2}}""", (await Run()).Data);

        // From 26 December this leads to 2 January, the second day of the next run, which starts
        // empty.
        server.Clock.Now += TimeSpan.FromDays(7);
        Assert.Equal(newcomer, (await Run()).Data);

        async Task<(int Id, string? Data)> Run()
        {
            var run = (await server.Get($"/api/game_events?user_id={player}"))["game_events"]![0]!;
            return ((int)run["id"]!, (string?)run["data"]);
        }

        async Task<HttpStatusCode> Put(string spins, string span) => (await server.Send("PUT", $"/api/game_events/{id}",
            $$"""{ "user_id": {{player}}, "bucket": "A", "spins": {{spins}}, "span": {{span}} }""")).Status;
    }
}
