/*
 * Checks the routes meant for testers, both when the tuning opens them and when they must refuse.
 * Notices are observed through a later sync of the same device, which finds the same player again
 * although it sends no id.
 */
using System.Net;

namespace Glyphora.Server.Tests;

public class TestersTests
{
    [Fact]
    public async Task A_notice_that_a_tester_asks_for_comes_with_the_next_sync_once()
    {
        // The later name is laid over the earlier, so "testers" adds to "shipped".
        await using var server = await TestServer.Start("{}", "shipped", "testers");
        var id = await server.NewPlayer("phone");
        var support = $"{(await server.Sync("phone"))["user"]!["support"]}";
        // A player can be named by id or by support code; one notice is asked for each way, hence
        // the two below.
        foreach (var body in new[] { $$"""{ "user_id": {{id}} }""", $$"""{ "support": "{{support}}" }""" })
        {
            var (status, _) = await server.Send("POST", "/api/hacks/remote_notifications", body, "phone");
            Assert.Equal(HttpStatusCode.OK, status);
        }

        Assert.Equal(2, (await server.Sync("phone"))["user"]!["notices"]!.AsArray().Count);
        Assert.Null((await server.Sync("phone"))["user"]!["notices"]);
    }

    /// <summary>
    /// The first case has the right device but a closed tuning; the others have an open tuning but
    /// another device or no device header.
    /// </summary>
    [Theory]
    [InlineData("shipped", "phone")] // as it is for everybody
    [InlineData("testers", "tablet")]
    [InlineData("testers", null)]
    public async Task It_serves_testers_only_and_only_for_their_own_player(string tuning, string? caller)
    {
        await using var server = await TestServer.Start("{}", tuning);
        var id = await server.NewPlayer("phone");
        foreach (var (method, path) in new[]
        {
            ("POST", "/api/hacks/remote_notifications"), ("GET", $"/api/hacks/experiments/{id}"),
        })
        {
            var (status, _) = await server.Send(method, path, $$"""{ "user_id": {{id}} }""", caller);
            Assert.Equal(HttpStatusCode.Forbidden, status);
        }

        // A refusal must also leave nothing behind for the player's next sync.
        Assert.Null((await server.Sync("phone"))["user"]!["notices"]);
    }
}
