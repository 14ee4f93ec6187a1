/*
 * Tests JsonApiRequester over real HTTP against a FakeServer. Most tests set the server's Answer,
 * send a request with Take as its handler and run frames until Take has filled the answer field. A
 * filled answer with a null Reply means that the request ended without a usable object, while a
 * null answer means that the handler has not been called. Tests that send more than once set
 * answer back to null, or the next wait would end at once.
 */
using System.Net;

namespace Glyphora.Client.Tests;

[Collection(RealTime.Name)]
public sealed class JsonApiRequesterTests : GameFixture
{
    readonly FakeServer server = new();
    readonly JsonApiRequester requester;
    (string Url, Dictionary<string, object?>? Reply)? answer;

    public JsonApiRequesterTests() => requester = new(server.Address);

    protected override FakeServer? Server => server;

    void Take(string url, Dictionary<string, object?>? reply) => answer = (url, reply);

    [Fact]
    public void Values_cannot_break_a_query()
    {
        var parameters = new Dictionary<string, object?>
        {
            ["text"] = "a b&c=d#e+f%g/ä", ["flag"] = true, ["ids"] = new[] { 1, 2 }, ["ids[]"] = new[] { 1, 2 },
        };
        // The array under "ids" stays one value, [1,2], while the name ending in brackets is
        // repeated for each element. The slash and the percent sign show that escaping is
        // selective: "/" stays and "%" becomes %25.
        Assert.Equal(
            "text=a+b%26c%3Dd%23e%2Bf%25g/%C3%A4&flag=True&ids=[1,2]&ids[]=1&ids[]=2",
            JsonApiRequester.ToGetParams(parameters, processParamNamedArrays: true));
    }

    [Fact]
    public void A_request_carries_its_data_and_brings_back_the_reply()
    {
        server.Answer = _ => (200, """{"success": true}""");
        // A user_agent in the caller's parameters reaches the query unchanged. The bodies of POST
        // and PUT below get one without asking.
        requester.DoGet("/api/a", Take, new Dictionary<string, object?> { ["q"] = "1", ["user_agent"] = "me" });
        Assert.Null(answer); // never within the call
        InRealTime(() => answer != null);
        Assert.Equal($"{server.Address}/api/a?q=1&user_agent=me", answer!.Value.Url);
        Assert.Equal(true, answer.Value.Reply!["success"]);

        foreach (var (method, send) in new (string, Action)[]
        {
            ("POST", () => requester.DoPost("/api/b", new Dictionary<string, object?> { ["n"] = 1 }, Take)),
            ("PUT", () => requester.DoPut("/api/b", new Dictionary<string, object?> { ["n"] = 1 }, Take)),
        })
        {
            answer = null;
            send();
            InRealTime(() => answer != null);
            Assert.Equal(method, server.Last("/api/b").Method);
            Assert.Equal(1, server.Last("/api/b").Body!["n"]);
            Assert.StartsWith("Opalwind/", (string)server.Last("/api/b").Body!["user_agent"]!);
        }

        answer = null;
        requester.DoDelete("/api/c", Take);
        InRealTime(() => answer != null);
        Assert.Equal("/api/c", server.Last("/api/c").Target);
    }

    [Theory]
    [InlineData(500, """{"a": 1}""")]
    [InlineData(404, "")]
    [InlineData(200, "")]
    [InlineData(200, "<html>")]
    [InlineData(200, "[1]")]
    public void Anything_but_an_object_is_no_reply(int status, string body)
    {
        server.Answer = _ => (status, body);
        requester.DoGet("/api/a", Take);
        InRealTime(() => answer != null);
        Assert.Null(answer!.Value.Reply);
        // A body that can't be read as an object under status 200 logs nothing. Status 500 yields
        // no reply even though its body is a proper object.
        Assert.Equal(status == 200 ? 0 : 1, Errors.Count); // a refusal is somebody's mistake
    }

    [Fact]
    public void A_server_that_is_silent_or_gone_is_no_reply()
    {
        server.Answer = _ => (0, "");
        // The time-out of one second is measured by Today.Uptime, which the test moves itself.
        // Five frames alone don't end the request; one frame after the step does.
        requester.DoGet("/api/a", Take, timeout: 1);
        Frames(5);
        Assert.Null(answer);
        Today.Uptime += TimeSpan.FromSeconds(1);
        Frames(1);
        Assert.Null(answer!.Value.Reply);

        answer = null;
        // With the listener closed the connection itself fails, which is a different path from the
        // time-out above but must end in the same null reply.
        server.Dispose();
        requester.DoGet("/api/a", Take);
        InRealTime(() => answer != null);
        Assert.Null(answer!.Value.Reply);
        Assert.Empty(Errors); // to be offline is normal
    }

    [Fact]
    public void A_request_leaves_when_its_frame_is_saved()
    {
        _ = App.Player;
        Frames(1);
        var (coins, name) = (0, "");
        var file = Path.Combine(Stage.DataFolder, "settings.json");
        // This runs when the request arrives and reads the file through a store of its own, so it
        // sees only what was on the disk by then, not what the game holds in memory.
        server.Answer = _ =>
        {
            var saved = new SettingsStore(file);
            (coins, name) = (saved.GetInt("coins"), saved.GetString("player_profile_name"));
            return (200, "{}");
        };

        // Nobody asks for a save, and the request isn't the last that happens in its frame.
        requester.DoGet("/api/a", Take);
        // Both values change after DoGet in the same frame. They can be in the file only if the
        // request is held until that frame's save is done.
        Stage.Settings.SetInt("coins", 5);
        App.Player.Properties.ProfileName = "Ada";
        InRealTime(() => answer != null);
        Assert.Equal((5, "Ada"), (coins, name));
    }

    [Fact]
    public void A_disk_that_refuses_holds_no_request_back()
    {
        RefuseSaves();
        Stage.Settings.SetInt("coins", 5);
        requester.DoGet("/api/a", Take, timeout: 2);
        // The failed save must be logged and the reply must still come, in either order, so the
        // wait needs both.
        InRealTime(() => answer != null && Errors.Count > 0);
        Assert.NotNull(answer!.Value.Reply);
    }

    [Fact]
    public void Testers_can_slow_the_network_down()
    {
        var isAnswered = false;
        // The flag counts at the moment of the call: the first request is slowed although the flag
        // is cleared right after it, and the second, sent later, is answered first.
        requester.HackThrottle = true;
        requester.DoGet("/api/a", Take);
        requester.HackThrottle = false;
        requester.DoGet("/api/b", (_, _) => isAnswered = true);
        InRealTime(() => isAnswered);
        Assert.Null(answer);
    }

    [Fact]
    public void A_proxy_does_not_stand_before_a_server_on_this_machine()
    {
        var proxy = HttpClient.DefaultProxy;
        try
        {
            // DefaultProxy belongs to the whole process, so the finally block must put it back, or
            // later requests of other tests would use this one.
            HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:9");
            requester.DoGet("/api/a", Take);
            InRealTime(() => answer != null);
            Assert.NotNull(answer!.Value.Reply);
        }
        finally
        {
            HttpClient.DefaultProxy = proxy;
        }
    }

    [Fact]
    public void A_handler_that_fails_leaves_the_others_alone()
    {
        // The exception has to end up in the log as an expected error, and the second request must
        // still reach its handler.
        ExpectErrors("on purpose");
        requester.DoGet("/api/a", (_, _) => throw new InvalidOperationException("on purpose"));
        requester.DoGet("/api/b", Take);
        InRealTime(() => answer != null && Errors.Count > 0);
    }

    [Fact]
    public void A_request_can_end_with_its_scene()
    {
        Stage.Scenes.Add("Shop", _ => { });
        var stays = false;
        // Holds the server inside Answer until the scene has changed. The event stays set once it
        // is set, so one Set lets both requests through.
        var release = new ManualResetEventSlim();
        server.Answer = _ =>
        {
            release.Wait();
            return (200, "{}");
        };
        // Only this request is bound to the scene. The one to /api/b has no such flag and must
        // outlive the change, which also gives the test something to wait for.
        requester.DoGet("/api/a", Take, destroy: true);
        requester.DoGet("/api/b", (_, _) => stays = true);

        Stage.Scenes.Load("Shop", single: true);
        Frames(5);
        release.Set();
        InRealTime(() => stays);
        Assert.Null(answer);
    }
}
