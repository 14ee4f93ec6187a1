/*
 * Tests the word definition request and the connectivity ping against a FakeServer on this
 * machine. The constructor points App.NetworkManager at that server, so a test only has to set
 * Answer and act. Replies come over a real connection, so InRealTime runs the game until a
 * callback has left its trace.
 */
namespace Glyphora.Client.Tests;

/// <summary>The word service and the look whether the server is there.</summary>
[Collection(RealTime.Name)]
public sealed class FrontTests : GameFixture
{
    readonly FakeServer server = new();

    public FrontTests() => App.NetworkManager.ServerURL = server.Address;

    protected override FakeServer? Server => server;

    [Theory]
    [InlineData("""{"success": true, "d": 1}""", "told")]
    [InlineData("""{"d": 1}""", "told")]
    [InlineData("""{"success": false, "d": 1}""", "refused")]
    [InlineData("""{"success": true, "data_flush": true}""", "")]
    [InlineData("", "failed")]
    public void A_definition_is_told_or_refused(string reply, string outcome)
    {
        var heard = "";
        server.Answer = _ => (200, reply);
        var front = new SceneObject("Front").Add<TZServerController>();
        var seen = false;
        front.DataFilter = _ => seen = true;

        // The slash, the question mark and the umlaut must be escaped as %2F, %3F and %C3%A4. The
        // bare question mark after them in the expected target begins the query.
        front.GetWordDefinition(
            "a/b?ä", _ => heard += "told", refusal => heard += refusal == null ? "failed" : "refused");
        // The data_flush reply calls neither callback, so there the wait ends when DataFilter has
        // run.
        InRealTime(() => heard != "" || outcome == "" && seen);
        Assert.Equal(outcome, heard);
        Assert.StartsWith("/api/word/definitions/a%2Fb%3F%C3%A4?", server.Requests[0].Target);
    }

    [Fact]
    public void The_server_is_looked_for_once_a_minute_and_when_asked()
    {
        var answers = new List<bool>();
        var pinger = new SceneObject("Pinger").Add(new NetworkConnectivityPinger { OnPingDone = answers.Add });
        InRealTime(() => answers.Count == 1);
        Assert.True(NetworkConnectivityPinger.Connected);

        server.Answer = _ => (404, "");
        // Two calls in a row share one request: with the first look and the one after a minute
        // they make three.
        pinger.Ping();
        pinger.Ping();
        InRealTime(() => answers.Count == 2);
        Assert.False(NetworkConnectivityPinger.Connected);

        // Together with the next step 61 seconds pass, just over the minute.
        Seconds(59);
        Assert.Equal(2, answers.Count);
        Seconds(2);
        InRealTime(() => answers.Count == 3);
        Assert.Equal(3, server.Requests.Count);
    }

    [Fact]
    public void A_look_for_an_earlier_server_makes_way_for_the_next()
    {
        // This server takes the first look and never replies, so the single true can only come
        // from the second look.
        using var silent = new FakeServer { Answer = _ => (0, "") };
        App.NetworkManager.ServerURL = silent.Address;
        var answers = new List<bool>();
        var pinger = new SceneObject("Pinger").Add(new NetworkConnectivityPinger { OnPingDone = answers.Add });
        Frames(1);

        App.NetworkManager.ServerURL = server.Address;
        pinger.Ping();
        InRealTime(() => answers.Count > 0);
        Assert.Equal([true], answers);
    }
}
