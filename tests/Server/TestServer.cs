using System.Collections.Concurrent;
using System.Net;
using System.Net.Http.Json;
using System.Text;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

/// <summary>The real server on a free port, with a folder of its own, and what a game would say to it.</summary>
public sealed class TestServer : IAsyncDisposable
{
    readonly HttpClient client = new();
    readonly string[] below;
    GameServer? server;

    TestServer(string[] below) => this.below = below;

    public string Folder { get; } = Directory.CreateTempSubdirectory("glyphora-server-").FullName;

    /// <summary>It stands still, on a Saturday, unless a test moves it.</summary>
    public TestClock Clock { get; } = new();

    /// <summary>What the server logged. Any that a test leaves here fail it.</summary>
    public ConcurrentQueue<string> Complaints { get; } = [];

    /// <summary>The network that requests come from; null for this machine.</summary>
    public string? Sender { get; set; }

    /// <param name="tuning">The file "tuning/test.json".</param>
    /// <param name="below">The game's own tunings that it is laid over, as "shipped".</param>
    public static async Task<TestServer> Start(string tuning = "{}", params string[] below)
    {
        var test = new TestServer(below);
        test.Write("tuning/test.json", tuning);
        await test.Restart();
        return test;
    }

    public void Offer(string name) => server!.Offer(Path.Combine(Folder, name));

    public void Write(string name, string text)
    {
        var path = Path.Combine(Folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    public async Task Restart(Action? meanwhile = null)
    {
        if (server != null)
            await server.DisposeAsync();
        meanwhile?.Invoke();
        var arguments = new Arguments
        {
            Port = 0,
            Data = Path.Combine(Folder, "data"),
            Tunings = [.. below.Select(Arguments.FindTuning), Path.Combine(Folder, "tuning")],
            Files = Path.Combine(Folder, "files"),
            Definitions = Path.Combine(Folder, "words.txt"),
        };
        server = await GameServer.Start(arguments, Clock, Complaints.Enqueue);
    }

    public async Task<(HttpStatusCode Status, JsonObject Reply)> Send(
        string method, string path, string? body = null, string? device = "phone", string language = "en")
    {
        var request = new HttpRequestMessage(new HttpMethod(method), server!.Address + path);
        request.Headers.Add("Accept-Language", language);
        if (Sender != null)
            request.Headers.Add("X-Forwarded-For", Sender);
        if (device != null)
            request.Headers.Add("X-Device", device);
        if (body != null)
            request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        using var response = await client.SendAsync(request);
        return (response.StatusCode, (await response.Content.ReadFromJsonAsync<JsonObject>())!);
    }

    public async Task<JsonObject> Get(string path, string device = "phone") =>
        (await Send("GET", path, device: device)).Reply;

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
            ? Send("POST", "/api/users", upload.ToJsonString(), device)
            : Send("PUT", $"/api/users/{id}", upload.ToJsonString(), device));
        Assert.Equal(HttpStatusCode.OK, status);
        return reply;
    }

    public async Task<string> NewPlayer(string device = "phone") => $"{(await Sync(device))["user"]!["id"]}";

    public async ValueTask DisposeAsync()
    {
        await server!.DisposeAsync();
        client.Dispose();
        Directory.Delete(Folder, recursive: true);
        Assert.Empty(Complaints);
    }
}

public sealed class TestClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2026, 12, 26, 9, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;
}
