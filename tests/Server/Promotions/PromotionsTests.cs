using System.Net;

namespace Glyphora.Server.Tests;

public class PromotionsTests
{
    [Fact]
    public async Task A_player_is_told_that_there_are_no_promotions_and_a_stranger_nothing()
    {
        await using var server = await TestServer.Start();
        var body = $$"""{"user_id":"{{await server.NewPlayer()}}"}""";

        var (_, reply) = await server.Send("POST", "/api/gotd", body);

        Assert.Equal("""{"success":true,"promos":[],"status":"NON_INSTALLED"}""", reply.ToJsonString());
        Assert.Equal(HttpStatusCode.BadRequest, (await server.Send("POST", "/api/gotd", "{}")).Status);
        Assert.Equal(
            HttpStatusCode.Forbidden, (await server.Send("POST", "/api/gotd", body, device: "other")).Status);
    }
}
