/*
 * Starts a real server in a temporary profile and times one guest's syncs while fifty others keep
 * it busy over HTTP. Arrive registers the guests, then Flood runs once for each kind of request,
 * one kind after the other, and adds the slowest sync to the figures. All guests share one
 * HttpClient and differ only by the headers that Guest puts on each request. The club has to be
 * founded before the chat flood, which needs its id.
 */
using System.Diagnostics;
using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Glyphora.Player;
using Glyphora.Server;

namespace Glyphora.Bench;

/// <summary>How long a player's sync takes while a stranger floods the server with requests of one kind.</summary>
static class FloodFigures
{
    /// <summary>How many requests the stranger has on their way at any time, each from a device of its own.</summary>
    const int AtOnce = 50;

    /// <summary>
    /// With a pause of 0.1 seconds before each of the 30 syncs, a flood lasts at least 3 seconds,
    /// and the eight kinds at least 24.
    /// </summary>
    const int Syncs = 30, LongList = 130_000;

    static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.1);

    /// <summary>
    /// Blocks until all is measured. GetResult throws a failure as it is, where Wait would wrap it
    /// in an AggregateException.
    /// </summary>
    public static void Measure(Figures figures) => MeasureAsync(figures).GetAwaiter().GetResult();

    static async Task MeasureAsync(Figures figures)
    {
        using var profile = new Profile(null);
        // The address is read from the running server, as port 0 leaves the choice of a free one
        // to the system. Disposal goes backwards, so the server stops before its data folder's
        // profile is disposed.
        await using var server = await GameServer.Start(
            new() { Port = 0, Data = profile.Folder }, TimeProvider.System, Console.Error.WriteLine);
        using var http = new HttpClient { BaseAddress = new(server.Address) };
        var ann = await Arrive("ann", "198.51.100.1");
        var eves = await Task.WhenAll(Enumerable.Range(0, AtOnce).Select(i => Arrive($"eve {i}", "203.0.113.1")));
        var club = (await Read(eves[0].Post("/api/league/clubs/", Guild(0))))["guild"]!["id"];
        var list = Enumerable.Repeat(7, LongList).ToArray(); // a longer one is refused

        // The baseline: each loop only waits, so the number in this figure's name counts waits and
        // not requests.
        await Flood("nothing", (_, _) => Task.Delay(Pause));
        await Flood("syncs", (eve, _) => eve.Sync());
        await Flood("new players", (eve, i) => eve.Post("/api/users", new { device = $"{eve.Device} {i}" }));
        await Flood("clubs that are founded", (eve, i) => eve.Post("/api/league/clubs/", Guild(i)));
        await Flood("lines in a chat",
            (eve, i) => eve.Post($"/api/league/clubs/{club}/chat/", new { message = $"Hi {i}", post = $"{i}" }));
        await Flood("invitations", (eve, i) => eve.Post("/api/recruits", new { id = eve.Id, amb_code = i }));
        await Flood("codes that are asked for",
            (eve, i) => eve.Post($"/api/imports/{eve.Id}/login", new { email = $"ann{i}@example.com" }));
        await Flood("lists of portraits", (eve, _) => eve.Put(
            $"/api/portrait_collections/{eve.Id}",
            new { portrait_collections = new Dictionary<string, int[]> { ["0"] = list } }));

        // The id is known only from the server's reply, so the guest first posts without one and
        // is then copied with it. Parsing the text of the node accepts an id sent as a number or
        // as a string.
        async Task<Guest> Arrive(string device, string network)
        {
            var guest = new Guest(http, device, network);
            var welcome = await Read(guest.Post("/api/users", new { device }));
            return guest with { Id = int.Parse($"{welcome["user"]!["id"]}") };
        }

        async Task Flood(string kind, Func<Guest, int, Task> ask)
        {
            using var end = new CancellationTokenSource();
            var sent = 0;
            // ToList starts the loops now. Select alone is lazy, and they would start only in
            // WhenAll, after the syncs had been timed.
            var flood = eves.Select(eve => Task.Run(async () =>
            {
                // The shared counter gives each request in a flood its own number from 1 on, so
                // names and messages don't repeat among the loops. Replies aren't checked here, so
                // a refusal doesn't end the flood.
                while (!end.IsCancellationRequested)
                    await ask(eve, Interlocked.Increment(ref sent));
            })).ToList();
            var slowest = TimeSpan.Zero;
            for (var sync = 0; sync < Syncs; sync++)
            {
                await Task.Delay(Pause);
                var start = Stopwatch.GetTimestamp();
                (await ann.Sync()).EnsureSuccessStatusCode();
                slowest = new[] { slowest, Stopwatch.GetElapsedTime(start) }.Max();
            }

            // Cancelling only ends the loops after their current request. Waiting for them keeps
            // one flood out of the next and makes the count final before it is printed.
            await end.CancelAsync();
            await Task.WhenAll(flood);
            figures.Add($"The slowest sync beside {sent} {kind}", slowest.TotalMilliseconds, most: 500, "ms");
        }
    }

    static object Guild(int number) => new { guild = new { name = $"Club {number}" } };

    static async Task<JsonNode> Read(Task<HttpResponseMessage> reply) =>
        (await (await reply).EnsureSuccessStatusCode().Content.ReadFromJsonAsync<JsonNode>())!;

    /// <summary>A player on a machine of their own, somewhere else than the server's.</summary>
    sealed record Guest(HttpClient Http, string Device, string Network)
    {
        /// <summary>
        /// Stays 0 until Arrive sets it. Sync puts it into its path, so it must come after.
        /// </summary>
        public int Id { get; init; }

        public Task<HttpResponseMessage> Post(string path, object said) => Send(HttpMethod.Post, path, said);

        public Task<HttpResponseMessage> Put(string path, object said) => Send(HttpMethod.Put, path, said);

        public Task<HttpResponseMessage> Sync() =>
            Put($"/api/users/{Id}", new { device = Device, bucket = "B", user = new { level = "5" } });

        async Task<HttpResponseMessage> Send(HttpMethod method, string path, object said)
        {
            using var request = new HttpRequestMessage(method, path) { Content = JsonContent.Create(said) };
            request.Headers.Add("X-Device", Device);
            request.Headers.Add("X-Forwarded-For", Network);
            return await Http.SendAsync(request);
        }
    }
}
