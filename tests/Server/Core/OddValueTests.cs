/*
 * Sends sound and odd requests in Eve's name and checks that Ann's game stays as it was.
 * InitializeAsync ties the two players together through a club, a recruit code and a cup, so that
 * what Eve stores can reach Ann's replies. The test turns a list of requests into bodies with
 * Variants, sends them one after another to the same server and, after those that were accepted,
 * compares LookOfAnnsGame with the look taken at the start. What Eve's accepted requests store
 * stays there for the later ones.
 */
using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

/// <summary>Eve is in Ann's club, in her cup and among her friends, and says odd things there.</summary>
public sealed class OddValueTests : IAsyncLifetime
{
    /// <summary>Each stands once for each member of each request.</summary>
    static readonly string[] Odd =
    [
        "\"-1e20\"", "1e400", "2147483647", "null", "[]", "\"9999-12-31T23:59:59Z\"", "\"\\u0000\\u200b\"",
        $"\"{string.Concat(Enumerable.Repeat("😀", 5000))}\"",
        $"[{string.Join(',', Enumerable.Repeat('7', 50_000))}]",
    ];

    /// <summary>
    /// xUnit awaits InitializeAsync before it runs the test, so the null! values are replaced
    /// before anything reads them.
    /// </summary>
    TestServer server = null!;
    Person ann = null!, eve = null!;
    int club, code;

    public async Task InitializeAsync()
    {
        server = await TestServer.Start("{}", "shipped");
        server.Clock.Now = new(2027, 1, 2, 9, 0, 0, default); // during a letter bank
        (ann, eve) = (await Person.Arrive(server, "Ann"), await Person.Arrive(server, "Eve"));
        // The order counts: Eve can join only once the club has its number, and she is named as
        // co-leader by the membership that she has in it.
        club = await ann.Found();
        await eve.Join(club);
        await ann.Ask("POST", $"/clubs/{club}/co_leaders/", new { co_leader_membership_id = eve.Id });
        // Ann's code stands in her own profile. Eve's recruit request on the next line hands it
        // in, which puts her among the invites that LookOfAnnsGame counts.
        code = (int)(await Friends())["profile"]!["m_id"]!;
        await Send(eve, "POST", "/api/recruits", $$"""{ "id": {{eve.PlayerId}}, "amb_code": {{code}} }""");
        // Ann needs scores of her own on the leaderboard and in the cup, because both boards are
        // read back in her look and "total" is part of the text compared.
        await Send(ann, "PUT", $"/api/leaderboards/{ann.PlayerId}", """{ "value": 70 }""");
        await Send(
            ann, "POST", "/api/tournament_events/53/add_score", $$"""{ "user_id": {{ann.PlayerId}}, "score": 70 }""");
    }

    public async Task DisposeAsync() => await server.DisposeAsync();

    [Fact]
    public async Task Nothing_that_a_player_says_can_be_felt_in_anothers_game()
    {
        // The look is taken before Eve's first request and isn't renewed, so a change that slips
        // in at any accepted request shows up in the comparison.
        var (id, sku, before) = (eve.PlayerId, new string('A', 32), await LookOfAnnsGame());
        var (league, mine) = ("/api/league", $"/api/league/clubs/{club}");
        var (cup, ticket) = ("/api/tournament_events", "word_game_golden_ticket_subscription");
        // The runs come from the server itself at the clock set above, and the list below gets one
        // PUT for each of them, with the same body whatever the type of the event.
        var events = (await server.Get("/api/game_events"))["game_events"]!.AsArray();
        (string Method, string Path, object Said)[] requests =
        [
            ("PUT", $"/api/users/{id}", new
            {
                device = eve.Device, hard_reset = true, bucket = "B",
                user = new { level = "5", stars = "9", credits = "1", total_purchase = "0", pb = "{}" },
            }),
            ("POST", "/api/users", new { device = eve.Device, gifts_had = Array.Empty<int>() }),
            ("PUT", $"{league}/memberships/{eve.Id}", new
            {
                name = "Eve", avatar = 3, portrait_id = "a", fbid = "", level = 5, golden_currency = 9, season_paid = 0,
            }),
            ("POST", $"{league}/memberships/{eve.Id}/pro/", new { level = "1" }),
            ("POST", $"{mine}/points/", new { points = 5, post = "a" }),
            ("POST", $"{mine}/coins/", new { coins = "50", bill = "a" }),
            ("POST", $"{mine}/points_multiplier/", new { multiplier = "0.1", bill = "b" }),
            ("POST", $"{mine}/chat/", new { message = "Hi", post = "b" }),
            ("POST", $"{mine}/invites/", new { invited_membership_id = 1 }),
            ("PUT", $"/api/leaderboards/{id}", new { value = 9, post = "c", update_lifetime = "false" }),
            ("PUT", $"/api/tournaments/{id}", new { points = 9, post = "d" }),
            ("POST", $"/api/tournaments/{id}/rewarded", new { rewarded = true, last_id = 1 }),
            ("POST", $"{cup}/53/add_score", new { user_id = id, score = 9, post = "e" }),
            ("POST", $"{cup}/53/rewarded", new { user_id = id }),
            ("PUT", $"{cup}/profile", new { user_id = id, name = "Eve" }),
            ("PUT", $"/api/portrait_collections/{id}", new
            {
                portrait_collections = new Dictionary<string, int[]> { ["0"] = [1] },
            }),
            ("PUT", "/api/word/daily_challenges/1", new
            {
                user_id = id, period = "m", timezone = 0, month = "2027-01", day = 2, stars = 3,
                current_month_tile = "Ant", last_weekly_collected = "01/02/2027",
            }),
            ("POST", $"/api/word/libraries/{id}/skus", new { source = "purchased", skus = new[] { sku }, id = "a" }),
            ("POST", $"/api/word/libraries/{id}/current", new { sku }),
            .. events.Select(run => ("PUT", $"/api/game_events/{run!["id"]}", (object)new
            {
                user_id = id, spins = 3, span = 1, rewarded = true, bank = 3, rewarded_1 = true,
            })),
            ("POST", $"/api/subscriptions/{id}/purchases", new
            {
                package_name = ticket, token = "a", started_at = 0, trial_days = 3, period_days = 7,
            }),
            ("PUT", $"/api/subscriptions/{id}", new { package_name = ticket, collect = true }),
            ("POST", $"/api/subscriptions/{id}/cancellations", new { token = "a", cancelled_at = 0 }),
            ("POST", "/api/links", new { id, question = "a", link = "{}" }),
            ("POST", "/api/recruits", new { id, amb_code = code }),
            ("POST", "/api/gotd", new { user_id = id }),
            ("POST", $"/api/imports/{id}/login", new { email = "eve@example.com" }),
            ("PUT", $"/api/imports/{id}/verification", new { email = "eve@example.com", code = "12345" }),
            ("PUT", $"{league}/resets/{eve.Id}", new { fields = "avatar" }),
            ("POST", $"{league}/clubs/", new { guild = new { name = "Eves", motto = "", avatar = 1, vip_req = 0 } }),
        ];
        foreach (var (method, path, said) in requests)
        {
            // Serializing by the runtime type of `said` gives the anonymous object's members. A
            // body must be a JSON object here, as AsObject throws on anything else.
            foreach (var body in Variants(JsonSerializer.SerializeToNode(said)!.AsObject()))
            {
                var (status, reply) = await Send(eve, method, path, body);
                // A request that is refused, by its status or by "success": false, needs no look.
                // A reply without "success" counts as accepted, since null isn't false.
                if (status == HttpStatusCode.OK && (bool?)reply["success"] != false)
                    Assert.Equal((path, body, before), (path, body, await LookOfAnnsGame()));
            }
        }
    }

    /// <summary>The request as it should be, and then with each odd value in the place of each member.</summary>
    static IEnumerable<string> Variants(JsonObject body)
    {
        // A body with n members, counting those of objects directly inside it, gives 1 + 9n
        // variants, as there are nine odd values. The founding of a club has "guild" and four
        // members in it: 1 + 9 * 5 = 46.
        yield return body.ToJsonString();
        // The body comes first and then the objects directly in it; lists and deeper objects
        // aren't entered. ToList fixes the owners before the loop starts to change the body that
        // they are read from.
        foreach (var owner in body.Select(member => member.Value).OfType<JsonObject>().Prepend(body).ToList())
        {
            // The copy is needed because the loop assigns to the owner while it goes through its
            // members.
            foreach (var (name, value) in owner.ToList())
            {
                foreach (var odd in Odd)
                {
                    // Parsing keeps a number as it was written, so 1e400 goes out as such, though
                    // no double can hold it.
                    owner[name] = JsonNode.Parse(odd);
                    yield return body.ToJsonString();
                }

                // Putting the value back leaves one odd member at a time. It also returns a nested
                // object to the body before its own turn comes; otherwise changes in it wouldn't
                // be in the text sent.
                owner[name] = value;
            }
        }
    }

    /// <summary>What Ann has herself, after a look at all that shows others, too.</summary>
    async Task<string> LookOfAnnsGame()
    {
        var id = ann.PlayerId;
        // The string below picks replies by their index, so this order must stay. The cup's board,
        // at 2, enters only the two checks.
        JsonObject[] replies =
        [
            await Friends(), await ann.View(club),
            await server.Get($"/api/tournament_events/53/leaderboard?user_id={id}", ann.Device),
            await server.Get($"/api/leaderboards/{id}?type=country&interval=lifetime", ann.Device),
        ];
        Assert.All(replies, reply => Assert.True((bool)reply["success"]!, $"{reply}"));
        // A number that Eve sent may turn up in what Ann is shown, and it has to fit an int there.
        // One too large even for a decimal throws in the cast within Numbers, which fails the test
        // as well.
        Assert.All(replies.SelectMany(Numbers), number => Assert.InRange(number, int.MinValue, int.MaxValue));
        return $"{replies[0]["invites"]!.AsArray().Count} {replies[1]["myself"]} {replies[3]["total"]}";
    }

    /// <summary>
    /// Goes down through objects and lists to any depth and gives the numbers it meets. Numbers
    /// sent as strings, booleans and nulls fall to the last arm and are passed over.
    /// </summary>
    static IEnumerable<decimal> Numbers(JsonNode? node) => node switch
    {
        JsonObject members => members.SelectMany(member => Numbers(member.Value)),
        JsonArray list => list.SelectMany(Numbers),
        JsonValue value when value.GetValueKind() == JsonValueKind.Number => [(decimal)value],
        _ => [],
    };

    async Task<JsonObject> Friends() =>
        (await Send(ann, "POST", "/api/word/profiles", $$"""{ "id": {{ann.PlayerId}} }""")).Reply;

    Task<(HttpStatusCode Status, JsonObject Reply)> Send(Person who, string method, string path, string body) =>
        server.Send(method, path, body, who.Device);
}
