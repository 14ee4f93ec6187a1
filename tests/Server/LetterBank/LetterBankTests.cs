using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

/// <summary>The shipped run from Friday, 1 January 2027.</summary>
public sealed class LetterBankTests : IAsyncLifetime
{
    static readonly DateTimeOffset Start = new(2027, 1, 1, 0, 0, 0, default);

    TestServer server = null!;
    Person ann = null!;

    public async Task InitializeAsync()
    {
        server = await TestServer.Start("{}", "shipped");
        ann = await Arrive("Ann");
    }

    public async Task DisposeAsync() => await server.DisposeAsync();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Computer_players_alone_reach_the_second_tier_in_time_and_never_the_third(bool isFounded)
    {
        await ann.Join(isFounded ? await ann.Found() : await ann.FindClub());
        var totals = new List<int>();
        for (server.Clock.Now = Start; server.Clock.Now < Start.AddDays(3); server.Clock.Now += TimeSpan.FromHours(7))
            totals.Add((int)(await Told(ann))["club_total"]!);

        var data = await Told(ann, at: Start.AddHours(64));
        Assert.Equal(totals.Order(), totals);
        Assert.Equal(0, totals[0]);
        Assert.InRange(
            (int)data["club_total"]!, (int)data["reward_req"]!["tier_2"]!, (int)data["reward_req"]!["tier_2"]! * 1.15);
        Assert.True((bool)data["reward_req"]!["eligible"]!);
        Assert.Equal("Ann", $"{Assert.Single(data["rankings"]!.AsArray(), row => (bool)row!["is_me"]!)!["name"]}");
    }

    [Fact]
    public async Task A_deposit_never_falls_a_gift_stays_taken_and_both_stay_with_the_club()
    {
        server.Clock.Now = Start;
        var bob = await Arrive("Bob");
        Assert.False((bool)(await Told(ann))["eligible"]!);
        var club = await ann.Found();
        await bob.Join(club);

        Assert.Equal(HttpStatusCode.BadRequest, await Put(ann, new { bank = -1 }));
        await Put(ann, new { bank = 40, rewarded_2 = true });
        await Put(ann, new { bank = 30, rewarded_2 = false });
        await Put(bob, new { bank = 2 });
        var data = await Told(ann);
        Assert.Equal("""{"rewarded_1":false,"rewarded_2":true,"rewarded_3":false}""", data["progress"]!.ToJsonString());
        Assert.Equal((42, false), ((int)data["club_total"]!, (bool)data["reward_req"]!["eligible"]!));

        await ann.Join(await ann.FindClub());
        await Put(ann, new { bank = 900 });
        Assert.False((bool)(await Told(ann))["eligible"]!);
        Assert.Equal(42, (int)(await Told(bob))["club_total"]!);

        data = await Told(ann, at: Start.AddDays(14));
        Assert.Equal((0, false), ((int)data["club_total"]!, (bool)data["progress"]!["rewarded_2"]!));
        await ann.Ask("PUT", "/memberships/-1", new { level = 76 });
        Assert.False((bool)(await Told(ann))["eligible"]!);
    }

    async Task<Person> Arrive(string name)
    {
        var person = await Person.Arrive(server, name);
        await person.Ask("PUT", "/memberships/-1", new { level = 77 });
        return person;
    }

    async Task<JsonNode> Run(Person person) =>
        (await server.Get($"/api/game_events?user_id={person.PlayerId}", person.Device))["game_events"]!.AsArray()
        .Single(run => $"{run!["type"]}" == "LetterBank")!;

    async Task<JsonNode> Told(Person person, DateTimeOffset? at = null)
    {
        server.Clock.Now = at ?? server.Clock.Now;
        return JsonNode.Parse($"{(await Run(person))["data"]}")!;
    }

    async Task<HttpStatusCode> Put(Person person, object said)
    {
        var body = JsonSerializer.SerializeToNode(said)!;
        body["user_id"] = person.PlayerId;
        return (await server.Send("PUT", $"/api/game_events/{(await Run(person))["id"]}", $"{body}", person.Device))
            .Status;
    }
}
