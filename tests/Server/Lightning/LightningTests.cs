using System.Net;

namespace Glyphora.Server.Tests;

public sealed class LightningTests
{
    [Fact]
    public async Task A_reward_is_remembered_for_its_run_and_never_taken_back()
    {
        await using var server = await TestServer.Start("""
            { "events": { "lightning":
                { "number": 1, "type": "LightningLevels", "first": "2026-12-25", "days": 4, "every": 7 } } }
            """);
        var player = await server.NewPlayer();
        var (id, data) = await Run();
        Assert.Equal("""{"rewarded":false}""", data);

        Assert.Equal(HttpStatusCode.BadRequest, await Put("7"));
        Assert.Equal([HttpStatusCode.OK, HttpStatusCode.OK], [await Put("true"), await Put("false")]);
        Assert.Equal("""{"rewarded":true}""", (await Run()).Data);

        server.Clock.Now += TimeSpan.FromDays(7);
        Assert.Equal("""{"rewarded":false}""", (await Run()).Data);

        async Task<(int Id, string Data)> Run()
        {
            var run = (await server.Get($"/api/game_events?user_id={player}"))["game_events"]![0]!;
            return ((int)run["id"]!, $"{run["data"]}");
        }

        async Task<HttpStatusCode> Put(string rewarded) => (await server.Send(
            "PUT", $"/api/game_events/{id}", $$"""{ "user_id": {{player}}, "rewarded": {{rewarded}} }""")).Status;
    }
}
