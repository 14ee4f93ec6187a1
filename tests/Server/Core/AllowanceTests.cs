/*
 * Counts how many of a device's requests to found a club get through before the server answers
 * TooManyRequests. The local Found registers the device and sends the same request a number of
 * times, while server.Sender sets the address that the requests come from. What earlier calls used
 * up still counts in the later ones, so their order matters.
 */
using System.Net;

namespace Glyphora.Server.Tests;

public sealed class AllowanceTests
{
    /// <summary>Each game founds a club again and again.</summary>
    [Fact]
    public async Task A_flood_ends_at_the_door_and_only_for_the_device_and_the_network_that_it_comes_from()
    {
        await using var server = await TestServer.Start();
        Assert.Equal(40, await Found("own game", 40)); // on the server's machine

        server.Sender = "2001:db8:0:ff00::1";
        Assert.Equal(5, await Found("eve", 40));
        Assert.Equal(5, await Found("neighbour", 5));
        var invented = 0;
        for (var i = 0; i < 10; i++)
            invented += await Found($"eve {i}", 5);
        // Ten more devices ask for 50 clubs but get 20: with the 5 and 5 before them, the network
        // has reached 30.
        Assert.Equal(20, invented);

        server.Sender = "2001:db8:0:ffff::1"; // of the same network
        Assert.Equal(0, await Found("late", 1));
        Assert.Equal(HttpStatusCode.OK, (await server.Send("GET", "/api/league/clubs/open/", device: "eve")).Status);
        // The third group of this address differs, so none of those 30 count against it.
        server.Sender = "2001:db8:1::1";
        Assert.Equal(1, await Found("ann", 1));

        async Task<int> Found(string device, int times)
        {
            await server.NewPlayer(device);
            var founded = 0;
            for (var i = 0; i < times; i++)
            {
                var (status, _) = await server.Send(
                    "POST", "/api/league/clubs/", """{ "guild": { "name": "Pips" } }""", device);
                Assert.Contains(status, new[] { HttpStatusCode.OK, HttpStatusCode.TooManyRequests });
                founded += status == HttpStatusCode.OK ? 1 : 0;
            }

            return founded;
        }
    }
}
