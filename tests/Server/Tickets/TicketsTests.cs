/*
 * Tests a subscription with a trial of 3 days and paid periods of 7, all in Unix seconds. The
 * server works out the state from the start, the cancellation and its clock, so the tests buy
 * once, move the clock and read the result. Collecting the daily reward is tested in one long
 * sequence, where each step depends on the clock and the stored time left by the step before.
 */
using System.Net;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

public sealed class TicketsTests
{
    const string Golden = "word_game_golden_ticket_subscription";
    const string Collect = $$"""{"collect": true, "package_name": "{{Golden}}"}""";
    const int Day = 86_400;

    /// <summary>
    /// A period counts from its first moment: day 3 is already paid and ends on day 10. Day 18 lies
    /// in the third paid period, as 3 + 7 + 7 = 17, and ends on 24. A cancellation lets the current
    /// period run out: cancelled on day 4, the ticket is still active on day 9 and gone on day 10.
    /// </summary>
    [Theory]
    [InlineData(0, null, 3, 0)]
    [InlineData(3, null, 10, 1)]
    [InlineData(18, null, 24, 3)]
    [InlineData(3, 1, null, 0)]
    [InlineData(9, 4, 10, 1)]
    [InlineData(10, 4, null, 1)]
    public async Task Periods_follow_from_start_and_cancellation(int day, int? cancelled, int? ends, int paid)
    {
        await using var server = await TestServer.Start();
        var (id, start) = (await server.NewPlayer(), server.Clock.Now.ToUnixTimeSeconds());
        await Buy(server, id);
        server.Clock.Now += TimeSpan.FromDays(day);
        // This purchase carries a later started_at, yet neither the start nor the trial count may
        // change.
        await Buy(server, id); // the same token again
        if (cancelled != null)
        {
            await server.Send("POST", $"/api/subscriptions/{id}/cancellations",
                $$"""{"token": "t", "cancelled_at": {{start + cancelled * Day}} }""");
        }

        var golden = (await server.Get($"/api/subscriptions/{id}"))["subscriptions"]!["golden"]!;
        Assert.Equal((1, paid), ((int)golden["trial_count"]!, (int)golden["non_trial_count"]!));
        // When ends is null the sum is null too, which matches a reply without an active period.
        Assert.Equal(start + ends * Day, (long?)golden["active"]?["expire_at"]);
    }

    [Fact]
    public async Task A_day_is_collected_once_and_only_by_the_owner_of_a_running_ticket()
    {
        await using var server = await TestServer.Start();
        var id = await server.NewPlayer();
        var path = $"/api/subscriptions/{id}";
        Assert.False((bool)(await server.Send("PUT", path, Collect)).Reply["success"]!);
        await Buy(server, id);
        Assert.Equal(HttpStatusCode.Forbidden, (await server.Send("PUT", path, Collect, "other")).Status);
        Assert.Equal(HttpStatusCode.BadRequest, (await server.Send("PUT", path, "{}")).Status);

        var first = await CollectedAfter(hours: 0);
        // The clock goes from 9:00 to 23:00, still the same day, so the first time of collection
        // is returned unchanged.
        Assert.Equal(first, await CollectedAfter(hours: 14));
        Assert.Equal(first + 15 * 3600, await CollectedAfter(hours: 1)); // midnight
        await CollectedAfter(hours: 9000); // by a clock that is then set right
        // A stored time that now lies ahead must not block collecting, or the player would wait
        // 375 days.
        Assert.Equal(first + 15 * 3600, await CollectedAfter(hours: -9000));

        // The cancellation is dated at the purchase, so the ticket ends with its trial, 3 days
        // after first. The clock then stands 15 hours past that end.
        await server.Send("POST", $"{path}/cancellations", $$"""{"token": "t", "cancelled_at": {{first}} }""");
        server.Clock.Now += TimeSpan.FromDays(3);
        Assert.Equal(first + 15 * 3600, (long?)(await server.Get(path))["subscriptions"]!["golden"]!["collected_at"]);

        // The player may have had the last day's reward before them when the ticket ran out.
        Assert.Equal(first + 3 * Day - 1, await CollectedAfter(hours: 0));
        // Now 25 hours have passed since the end, and collecting fails.
        server.Clock.Now += TimeSpan.FromHours(10);
        Assert.False((bool)(await server.Send("PUT", path, Collect)).Reply["success"]!);

        // Moves add up from call to call, so the order of the calls matters. A refused collection
        // has no time to read and makes this throw.
        async Task<long> CollectedAfter(int hours)
        {
            server.Clock.Now += TimeSpan.FromHours(hours);
            return (long)(await server.Send("PUT", path, Collect)).Reply["subscription"]!["collected_at"]!;
        }
    }

    internal static Task Buy(TestServer server, string id, string device = "phone") =>
        server.Send("POST", $"/api/subscriptions/{id}/purchases", new JsonObject
        {
            ["token"] = "t", ["package_name"] = Golden, ["trial_days"] = 3, ["period_days"] = 7,
            ["started_at"] = server.Clock.Now.ToUnixTimeSeconds(),
        }.ToJsonString(), device);
}
