using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

/// <summary>A player with a device of their own, who speaks to the clubs' routes as a game does.</summary>
sealed class Person(TestServer server, string device)
{
    public string Device => device;

    public int PlayerId { get; private set; }

    /// <summary>Their membership.</summary>
    public int Id { get; private set; }

    public static async Task<Person> Arrive(TestServer server, string name)
    {
        var device = $"device-{Guid.NewGuid()}";
        var person = new Person(server, device) { PlayerId = int.Parse(await server.NewPlayer(device)) };
        person.Id = (int)(await person.Ask("PUT", "/memberships/-1", new { name }))["myself"]!["id"]!;
        return person;
    }

    /// <summary>What is said goes into the query or the body, as the method has it.</summary>
    public Task<(HttpStatusCode Status, JsonObject Reply)> Send(string method, string path, object? said = null)
    {
        var body = JsonSerializer.SerializeToNode(said ?? new { })!.AsObject();
        var query = string.Join('&', body.Select(each => $"{each.Key}={Uri.EscapeDataString($"{each.Value}")}"));
        return method is "GET" or "DELETE"
            ? server.Send(method, $"/api/league{path}?{query}", device: device)
            : server.Send(method, $"/api/league{path}", body.ToJsonString(), device);
    }

    /// <summary>It must succeed.</summary>
    public async Task<JsonObject> Ask(string method, string path, object? said = null)
    {
        var (_, reply) = await Send(method, path, said);
        Assert.True((bool)reply["success"]!, $"{method} {path}: {reply}");
        return reply;
    }

    /// <summary>"ok", the words of the refusal, or the status if that isn't 200.</summary>
    public async Task<string> Try(string method, string path, object? said = null)
    {
        var (status, reply) = await Send(method, path, said);
        return status != HttpStatusCode.OK ? $"{(int)status}"
            : (bool)reply["success"]! ? "ok" : $"{reply["errors"]?[0]}";
    }

    /// <param name="part">Or what else every reply says.</param>
    public async Task<JsonNode> Myself(string part = "myself") => (await Ask("GET", "/clubs/"))[part]!;

    public async Task<int> Found(string name = "Pips", bool isPrivate = false) =>
        (int)(await Ask("POST", "/clubs/", new { guild = new { name, @private = isPrivate } }))["guild"]!["id"]!;

    public Task<JsonObject> Join(int club) => Ask("POST", $"/clubs/{club}/join/");

    public Task<JsonObject> View(int club) => Ask("GET", $"/clubs/{club}");

    public Task<JsonObject> Score(int points, string? post = null) =>
        Ask("POST", "/clubs/non_club_points", new { points, post });

    public async Task<List<JsonNode>> List(string path, string key = "guilds", object? said = null) =>
        [.. (await Ask("GET", path, said))[key]!.AsArray().Select(each => each!)];

    public async Task<List<string>> Chat(int club) =>
        (await List($"/clubs/{club}/chat/", "chat")).ConvertAll(line => $"{line}");

    /// <summary>One of the server's clubs that anybody may join, or ask.</summary>
    public async Task<int> FindClub(bool isPrivate = false, int skip = 0) => (int)(await List("/clubs/open/"))
        .Where(club => club["cpu"] != null && (bool)club["private"]! == isPrivate).ElementAt(skip)["id"]!;
}
