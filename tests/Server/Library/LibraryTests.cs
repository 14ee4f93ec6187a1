using System.Net;

namespace Glyphora.Server.Tests;

public sealed class LibraryTests
{
    const string A = "6BC460A2C24A2E1FE7B56092B7208446", B = "7E46BE65620D0C1CB6C91C992308070B";
    const string Empty = """{"completed":[],"purchased":{},"current":""}""";

    [Fact]
    public async Task A_library_is_kept_and_takes_each_post_once()
    {
        await using var server = await TestServer.Start();
        var route = $"/api/word/libraries/{await server.NewPlayer()}";
        Assert.Equal(Empty, await Library());

        var (_, chosen) = await server.Send("POST", $"{route}/current", $$"""{ "sku": "{{A}}" }""");
        Assert.Equal(A, (string?)chosen["library"]!["current"]);
        foreach (var id in (string[])["first", "first", "second"])
            await server.Send("POST", $"{route}/skus", $$"""{"id":"{{id}}","source":"purchased","sku":"{{B}}"}""");
        Assert.Equal($$"""{"completed":[],"purchased":{"{{B}}":2},"current":"{{A}}"}""", await Library());

        await server.Send("POST", $"{route}/skus", $$"""{ "source": "completed", "skus": ["{{B}}", "{{A}}"] }""");
        await server.Restart();
        Assert.Equal($$"""{"completed":["{{B}}","{{A}}"],"purchased":{"{{B}}":2},"current":""}""", await Library());

        async Task<string> Library() => (await server.Get(route))["library"]!.ToJsonString();
    }

    [Fact]
    public async Task What_is_unfit_or_another_players_changes_nothing()
    {
        await using var server = await TestServer.Start();
        var route = $"/api/word/libraries/{await server.NewPlayer()}";
        (string Path, string Body)[] unfit =
        [
            ("skus", $$"""{ "source": "stolen", "sku": "{{A}}" }"""),
            ("skus", """{ "source": "purchased", "sku": "6BC460" }"""),
            ("skus", $$"""{ "source": "completed", "skus": ["{{A}}", 7] }"""),
            ("current", $$"""{ "sku": "{{A[1..]}}G" }"""),
        ];
        foreach (var (path, body) in unfit)
            Assert.Equal(HttpStatusCode.BadRequest, (await server.Send("POST", $"{route}/{path}", body)).Status);

        Assert.Equal(HttpStatusCode.Forbidden, (await server.Send("GET", route, device: "stranger")).Status);
        Assert.Equal(HttpStatusCode.NotFound, (await server.Send("GET", "/api/word/libraries/7")).Status);
        Assert.Equal(Empty, (await server.Get(route))["library"]!.ToJsonString());
    }
}
