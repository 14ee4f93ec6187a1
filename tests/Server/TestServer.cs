using System.Net;
using System.Net.Http.Json;
using System.Text;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

/// <summary>The real server on a free port, with a folder of its own, and what a game would say to it.</summary>
public sealed class TestServer : IAsyncDisposable
{
    readonly HttpClient client = new();
    GameServer? server;

    public string Folder { get; } = Directory.CreateTempSubdirectory("glyphora-server-").FullName;

    public static async Task<TestServer> Start(string product = "{}")
    {
        var test = new TestServer();
        test.Write("product.json", product);
        await test.Restart();
        return test;
    }

    public void Write(string name, string text)
    {
        var path = Path.Combine(Folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    public async Task Restart()
    {
        if (server != null)
            await server.DisposeAsync();
        server = await GameServer.Start(new Arguments
        {
            Port = 0,
            Data = Path.Combine(Folder, "data"),
            Knobs = Path.Combine(Folder, "product.json"),
            Files = Path.Combine(Folder, "files"),
            Definitions = Path.Combine(Folder, "words.txt"),
        });
    }

    public async Task<(HttpStatusCode Status, JsonObject Reply)> Send(string method, string path, string? body = null)
    {
        var request = new HttpRequestMessage(new HttpMethod(method), server!.Address + path);
        if (body != null)
            request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        using var response = await client.SendAsync(request);
        return (response.StatusCode, (await response.Content.ReadFromJsonAsync<JsonObject>())!);
    }

    public async Task<JsonObject> Get(string path) => (await Send("GET", path)).Reply;

    public Task<string> GetText(string path) => client.GetStringAsync(server!.Address + path);

    /// <summary>A sync as the game sends it: a player without an id is new to it and has no record to show.</summary>
    public async Task<JsonObject> Sync(string device, string? id = null, object? record = null, string? flag = null)
    {
        var upload = new JsonObject { ["device"] = device, ["bucket"] = "B" };
        if (flag != null)
            upload[flag] = true;
        if (id != null)
            upload["user"] = System.Text.Json.JsonSerializer.SerializeToNode(record ?? new { level = "1" });

        var (status, reply) = await (id == null
            ? Send("POST", "/api/users", upload.ToJsonString())
            : Send("PUT", $"/api/users/{id}", upload.ToJsonString()));
        Assert.Equal(HttpStatusCode.OK, status);
        return reply;
    }

    public async Task<string> NewPlayer(string device = "phone") => $"{(await Sync(device))["user"]!["id"]}";

    public async ValueTask DisposeAsync()
    {
        await server!.DisposeAsync();
        client.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}
