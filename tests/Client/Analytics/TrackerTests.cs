/*
 * Checks what TrackerManager passes on to its back-ends and what it holds back. An event has to
 * get past the state of the device and the server's answer, and then match something the back-end
 * registered for. The tests set up one of these hurdles, track a few events and look at a
 * TrackedEvents or at the stash.
 */
using System.Text.RegularExpressions;

namespace Glyphora.Client.Tests;

public class TrackerTests : GameFixture
{
    static TrackerManager Manager => TrackerManager.Instance;

    [Fact]
    public void A_back_end_takes_what_it_listens_to_in_the_form_it_asked_for()
    {
        // A company device holds its events back until SwitchDevice is called, so both calls are
        // needed before anything arrives.
        CompanyDevices.Instance.CompanyDevice = true;
        CompanyDevices.SwitchDevice();
        var tracked = new TrackedEvents();
        tracked.AddEvent("whole");
        tracked.AddEvent("whole", "a"); // the first registration holds
        tracked.AddEvent("one", "a");
        tracked.AddEvent("lacking", "c");
        tracked.AddEvent(new Regex("^level_"), "b");
        Manager.AddTracker(tracked);
        // Adding the same tracker again must not double its events.
        Manager.AddTracker(tracked);

        foreach (var name in new[] { "whole", "one", "lacking", "level_2", "level_3", "unheard" })
            Manager.Track(name, new Dictionary<string, object?> { ["a"] = 1, ["b"] = 2 });

        // Without a property name the data arrives whole and its numbers stay numbers. With one,
        // that property comes alone and as text. "lacking" asks for "c", which the data doesn't
        // have, so nothing is sent and Find doesn't know it.
        Assert.Equal(
            ["""whole {"a":1,"b":2}""", """one {"a":"1"}""", """level_2 {"b":"2"}""", """level_3 {"b":"2"}"""],
            tracked.All.Select(one => $"{one.Name} {Json.Write(one.Data)}"));
        // Events that match a pattern are counted under the pattern, here level_2 and level_3
        // together.
        Assert.Equal(2, tracked.EventCounter["^level_"]);
        Assert.Equal([true, false, false], new[] { "one", "lacking", "unheard" }.Select(Manager.Find));
        tracked.ClearCounters();
        Assert.False(Manager.Find("one"));
    }

    [Fact]
    public void A_company_device_stashes_its_last_events_until_a_tester_allows_tracking()
    {
        CompanyDevices.Instance.CompanyDevice = true;
        var tracked = TrackedEvents.Listen();
        // With two back-ends, 11 events make 22 entries in the stash.
        TrackedEvents.Listen();

        for (var i = 1; i <= 11; i++)
            Manager.Track("Hint", new Dictionary<string, object?> { ["n"] = i, ["text"] = "a,b" });
        Manager.TrackCharge("4.99", new Dictionary<string, object?>());

        var stash = LogStash.GetStash("Tracker")!;
        // The newest 20 of the 22 remain, from 22 down to 3. Entry 22 is still a Hint, so the
        // charge was not stashed, and it reached no back-end either.
        Assert.Equal(Enumerable.Range(3, 20).Reverse(), stash.Select(one => one.Index));
        Assert.Equal("""22) Hint with: {"n":11, "text":"a,b"}""", $"{stash[0]}");
        Assert.Empty(tracked.All);
        Assert.Empty(tracked.Properties);

        CompanyDevices.SwitchDevice();
        Manager.TrackOnce("Hint");
        Manager.TrackOnce("Hint");
        // The stashed hints are not sent afterwards, and they don't use up the one time of
        // TrackOnce.
        Assert.Equal(["Hint"], tracked.Names);
    }

    [Fact]
    public void Without_the_server_only_properties_get_through()
    {
        var tracked = TrackedEvents.Listen();
        using var server = new FakeServer { Answer = _ => (200, """{"no_server_data":true}""") };
        App.NetworkManager.ServerURL = server.Address;
        ServerHandler.Instance.RequestDataFlush();
        // The answer comes over a real connection, so the test waits by the real clock until the
        // server's refusal has been taken in.
        InRealTime(() => !ServerHandler.Instance.AllowServerConnection);

        Manager.Track("Hint");
        Manager.SuperProperty("Current Level", "3");

        Assert.Empty(tracked.All);
        Assert.Equal("3", tracked.Properties["Current Level"]);
    }

    [Fact]
    public void What_comes_too_early_is_tracked_once_the_back_ends_are_there()
    {
        // No back-end is there yet, so the event has to wait until FinishInitializing hands it
        // over with its data intact.
        Manager.Track("Free Coins", "Amount", 5);
        var tracked = TrackedEvents.Listen();

        TrackingComponent.FinishInitializing();

        Assert.Equal(5, Assert.Single(tracked.All, one => one.Name == "Free Coins").Data["Amount"]);
    }
}
