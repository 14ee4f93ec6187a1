/*
 * Puts one store layout into the tuning and follows it from the listing, which gives only id and
 * name, to the full layout fetched by that id.
 */
namespace Glyphora.Server.Tests;

public class StoreTests
{
    [Fact]
    public async Task The_layouts_of_the_tuning_are_listed_and_served_by_their_ids()
    {
        await using var server = await TestServer.Start("""
            {
              "modular_stores": {
                "Main": {
                  "id": "4",
                  "collapsed": [],
                  "expanded": [{ "id": "c", "name": "Coins", "skus": [{ "unique_id": "id_credits1", "price": 0.99 }] }],
                },
              },
            }
            """);

        // The name is the key "Main" in the tuning; the layout itself has no name field.
        var listing = await server.Get("/api/modular_stores");
        Assert.Equal("""[{"id":"4","name":"Main"}]""", listing["modular_stores"]!.ToJsonString());

        var layout = await server.Get("/api/modular_stores/4");
        var entry = layout["configuration"]!["expanded"]![0]!["skus"]![0]!;
        Assert.Equal("Main id_credits1 0.99", $"{layout["name"]} {entry["unique_id"]} {entry["price"]}");
        // Get drops the status, so an unknown id is recognised by the success field of the reply
        // alone.
        Assert.False((bool)(await server.Get("/api/modular_stores/5"))["success"]!);
    }
}
