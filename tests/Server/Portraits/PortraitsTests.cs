using System.Net;

namespace Glyphora.Server.Tests;

public sealed class PortraitsTests
{
    const string Path = "/api/portrait_collections";

    [Fact]
    public async Task Uploads_add_up_and_a_bad_or_foreign_one_changes_nothing()
    {
        await using var server = await TestServer.Start();
        var id = await server.NewPlayer();
        Assert.Equal("{}", await Kept());

        await Upload("""{ "0": [0, 1], "1": [] }""");
        await Upload("""{ "0": [2], "3": [0] }""");
        Assert.Equal(HttpStatusCode.BadRequest, await Upload("""{ "0": [5, -1] }"""));
        Assert.Equal(HttpStatusCode.Forbidden, await Upload("""{ "0": [6] }""", "other"));

        Assert.Equal("""{"0":[0,1,2],"3":[0]}""", await Kept());
        Assert.Equal(HttpStatusCode.Forbidden, (await server.Send("GET", $"{Path}?id={id}", device: "other")).Status);

        async Task<string> Kept() =>
            (await server.Get($"{Path}?id={id}?user_agent=game"))["portrait_collections"]!.ToJsonString();

        async Task<HttpStatusCode> Upload(string collections, string device = "phone") =>
            (await server.Send("PUT", $"{Path}/{id}", $$"""{ "portrait_collections": {{collections}} }""", device))
                .Status;
    }
}
