/*
 * Checks how the server reads its tuning files: how they merge, which mistakes it names and what
 * stays in force after a mistake. Most tests start a TestServer with a tuning, write another file
 * into its folder, make a request and then look at the reply and at server.Complaints. One test
 * builds a Tuning by hand to give it a section type of its own. Tests that expect the server to
 * complain clear the list before it is disposed of.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Glyphora.Server.Tests;

public class TuningTests
{
    /// <summary>
    /// The last row of A_wrong_line_is_named_once_and_changes_nothing sets the same q_p again, so
    /// the two belong together.
    /// </summary>
    const string Quick = """{ "settings": { "quick_play": { "q_p": true } } }""";

    /// <summary>
    /// The reply is compared as text, so the order of members matters to the tests that spell it
    /// out.
    /// </summary>
    static async Task<string> Settings(TestServer server) => (await server.Get("/api/settings/7")).ToJsonString();

    [Fact]
    public async Task Files_merge_and_an_edit_is_seen_at_once()
    {
        await using var server = await TestServer.Start("""{ "settings": { "a": { "x": 1 } } }""");
        // The comment after the closing brace is part of the file, so this also shows that a
        // tuning may hold comments.
        server.Write("tuning/more.json", """{ "settings": { "a": { "y": 2 } } } // a new feature""");
        Assert.Equal("""{"a":{"y":2,"x":1}}""", await Settings(server));

        // This takes the place of the text given to Start: x goes from 1 to 10, while y still
        // comes from more.json until that is deleted.
        server.Write("tuning/test.json", """{ "settings": { "a": { "x": 10 } } }""");
        Assert.Equal("""{"a":{"y":2,"x":10}}""", await Settings(server));

        File.Delete(Path.Combine(server.Folder, "tuning/more.json"));
        Assert.Equal("""{"a":{"x":10}}""", await Settings(server));
    }

    [Fact]
    public async Task A_tuning_is_laid_over_another()
    {
        await using var server = await TestServer.Start(
            """{ "settings": { "a": { "x": 1, "y": [1, 2], "z": 3 }, "b": { "x": 4 } } }""");
        // Objects merge member by member: x becomes 5 and z stays 3. The list [6] replaces [1, 2]
        // as a whole, and null takes "b" out. The file lies outside the tuning folder, so it
        // counts only once Offer names it.
        server.Write("over.json", """{ "settings": { "a": { "x": 5, "y": [6] }, "b": null } }""");
        server.Offer("over.json");
        Assert.Equal("""{"a":{"x":5,"y":[6],"z":3}}""", await Settings(server));
    }

    [Theory]
    [InlineData("{\n broken", "line 2")]
    [InlineData("", "line 1")]
    [InlineData("\n[]", "line 2")]
    [InlineData("{}\n{}", "line 2")]
    [InlineData("{\n \"setings\": {} }", "line 2: setings")]
    [InlineData("{ \"settings\": {\n \"hints\": true } }", "line 2: settings.hints")]
    [InlineData("{ \"awards\": [\n\n { \"kind\": \"credits\" }] }", "line 3: awards[0]")]
    [InlineData("{ \"awards\": [\n { \"id\": \"1\", \"kind\": \"gems\", \"amount\": -5 }] }", "line 2: awards[0]")]
    [InlineData("{ \"awards\": [\n { \"id\": \"1\", \"kind\": \"hint_d\" }] }", "line 2: awards[0]: There is no award")]
    [InlineData("{ \"league\": { \"economy\": {\n \"cost_of_club\": -5 } } }", "line 2: league.economy.cost")]
    [InlineData("{ \"league\": {\n \"economy\": { \"season_rewards\": { \"Gold I\": { \"1_3\": 5 } } } } }",
        "line 2: league.economy: There are no places")]
    [InlineData("{ \"cup\": {\n \"rewards\": { \"foods\": [5] } } }", "line 1: cup: There is no prize")]
    [InlineData(
        "{ \"cup\": {\n \"schedule\": { \"first\": \"2026-01-01\", \"days\": 1, \"every\": 7, \"hour\": 24 } } }",
        "line 2: cup.schedule: A cup begins in one")]
    [InlineData("{ \"awards\": [{ \"id\": \"1\",\n \"knid\": 5 }] }", "line 2: awards[0].knid: Nobody")]
    [InlineData("{ \"notices\": [{ \"id\": \"1\",\n \"msg\": 5 }] }", "line 2: notices[0].msg")]
    [InlineData("{ \"knobs\": { \"a\": 1,\n \"a\": 1 } }", "line 2: knobs.a: It is set already")]
    [InlineData("{ \"settings\": { \"quick_play\": {\n \"q_p\": false } } }", "line 2: settings.quick_play.q_p: It is")]
    public async Task A_wrong_line_is_named_once_and_changes_nothing(string text, string place)
    {
        await using var server = await TestServer.Start(Quick);
        var before = await Settings(server);

        server.Write("tuning/wrong.json", text);
        // The server is asked twice so that Assert.Single can show that the same mistake isn't
        // reported again at the next request.
        Assert.Equal(before, await Settings(server));
        Assert.Equal(before, await Settings(server));
        Assert.Contains($"wrong.json, {place}", Assert.Single(server.Complaints));
        server.Complaints.Clear();
    }

    /// <summary>Only the game reads these sections. The server knows them from the game's own tunings.</summary>
    [Theory]
    [InlineData("\"hint_csot\": 60", "hint_csot: Is \"hint_cost\" meant?")]
    [InlineData("\"hint_cost\": -60", "hint_cost: This number can't be below 0.")]
    [InlineData("\"hint_cost\": \"dear\"", "hint_cost: A number belongs here.")]
    [InlineData("\"hint_cost\": \"60\", \"something_new\": -60", null)]
    public async Task A_line_that_the_game_wont_understand_is_named_and_the_others_are_in_force(
        string line, string? why)
    {
        await using var server = await TestServer.Start("{}", "shipped");
        server.Write("tuning/more.json", $$"""
            { "settings": { "word_gameplay": {
                {{line}} } }, "knobs": { "a": { "x": 1 } } }
            """);
        Assert.Equal("""{"x":1}""", (await server.Sync("phone"))["data"]!["knobs"]!["a"]!.ToJsonString());
        // A null `why` expects silence: a number may be sent as a string, and a name that
        // resembles no known one isn't complained about, even with a negative value.
        Assert.Equal(why == null ? 0 : 1, server.Complaints.Count);
        Assert.All(
            server.Complaints, said => Assert.EndsWith($"more.json, line 2: settings.word_gameplay.{why}", said));
        server.Complaints.Clear();
    }

    [Theory]
    [InlineData("'tickets': { 'golden': {\n 'cions': 5 } }", "golden.cions: Is \"coins\" meant?")]
    [InlineData("'tickets': { 'golden': {\n 'lvll': 5 } }", "golden.lvll: Is \"lvl\" meant?")]
    [InlineData("'knobs': { 'word_gameplay': {\n 'ac_l': 5, 'lu': 5 } }", null)]
    [InlineData("'minigames': { 'whack': { 'econ': {\n 'cn_rdw': 9 } } }", "econ.cn_rdw: Is \"cn_rwd\" meant?")]
    [InlineData("'links': [{ 'onetimekey': 'a',\n 'credts': 9 }]", "links[0].credts: Is \"credits\" meant?")]
    [InlineData(
        "'experiments': [{ 'id': '1', 'name': 'x', 'buckets': [], 'settings': {\n 'word_gmeplay': {} } }]",
        "experiments[0].settings.word_gmeplay: Is \"word_gameplay\" meant?")]
    [InlineData("'events': { 'mine': {\n 'type': 'LightningLevel', # } }", "type: Is \"LightningLevels\" meant?")]
    [InlineData(
        "'events': { 'mine': { 'type': 'LetterBank', #, 'data': [{ 'economy': {\n 'ptcps_rq': 1 } }] } }",
        "events.mine.data[0].economy.ptcps_rq: Is \"ptcps_req\" meant?")]
    [InlineData("'events': { 'mine': { 'type': 'Mine', #, 'data': [{\n 'economy': { 'coin': 1 } }] } }", null)]
    public async Task What_only_the_game_reads_is_compared_with_its_own_tunings(string section, string? why)
    {
        await using var server = await TestServer.Start("{}", "shipped");
        var run = "'number': 999, 'first': '2099-01-01', 'days': 1, 'every': 7";
        // # must be replaced before the quotes, because the text put in its place has single
        // quotes of its own that must become double ones.
        server.Write("tuning/more.json", $"{{ {section.Replace("#", run).Replace('\'', '"')} }}");
        // The reply doesn't matter. The request gives the server occasion to take up the new file
        // before its complaints are counted.
        await Settings(server);
        Assert.Equal(why == null ? 0 : 1, server.Complaints.Count);
        Assert.All(server.Complaints, said => Assert.Contains("more.json, line 2: ", said));
        // With a null `why` the list is empty by now, so the lambda doesn't run and the null isn't
        // used.
        Assert.All(server.Complaints, said => Assert.EndsWith(why!, said));
        server.Complaints.Clear();
    }

    [Fact]
    public async Task The_last_good_tuning_outlives_a_restart()
    {
        await using var server = await TestServer.Start(Quick);
        var before = await Settings(server);
        // The broken file is written as part of the restart, after a request has shown the good
        // tuning at work. The restarted server can only know that one from what was stored.
        await server.Restart(() => server.Write("tuning/wrong.json", "{ broken"));
        Assert.Equal(before, await Settings(server));
        Assert.Contains("the last good one stays in force", Assert.Single(server.Complaints));
        server.Complaints.Clear();
    }

    [Fact]
    public async Task A_server_that_knows_no_good_tuning_yet_goes_by_the_shipped_one()
    {
        // The very first tuning is broken, so there is no earlier good one. More than five
        // settings in the reply can only come from the shipped one.
        await using var server = await TestServer.Start("{ broken", "shipped");
        Assert.True((await server.Get("/api/settings/7")).Count > 5);
        Assert.Contains("only the shipped one is in force", Assert.Single(server.Complaints));
        server.Complaints.Clear();
    }

    [Fact]
    public async Task A_section_has_rules_of_its_own_and_a_file_must_be_there()
    {
        await using var server = await TestServer.Start();
        server.Write("fair.json", "{ \"fairs\": {\n \"spring\": { \"days\": 3 },\n \"autumn\": { \"days\": 0 } } }");

        var complaints = new List<string>();
        var tuning = new Tuning(
            [Path.Combine(server.Folder, "fair.json")], Path.Combine(server.Folder, "last.json"),
            new Complaints(complaints.Add));
        // Section ties the name "fairs" to a type before Refresh reads the file, so the rule in
        // Fair applies to its entries. It returns a function, which is called after the reading to
        // get the current value.
        var fairs = tuning.Section<Dictionary<string, Fair>>("fairs");
        tuning.Refresh();
        tuning.Lay("nowhere.json");

        // The sound "spring" is missing too: one wrong entry keeps the whole section out.
        // Collection below also fixes the number of complaints and their order.
        Assert.Empty(fairs());
        Assert.Collection(
            complaints,
            first => Assert.EndsWith("fair.json, line 3: fairs.autumn: A fair lasts a day or more.", first),
            second => Assert.Contains("nowhere.json", second));
    }

    [Theory]
    [InlineData("shipped")]
    [InlineData("shipped", "everything")]
    public async Task The_games_own_tunings_are_whole(params string[] tunings)
    {
        // A row may name several tunings, and "everything" has to go with "shipped" without a
        // clash.
        await using var server = await TestServer.Start("{}", tunings);
        Assert.Empty(server.Complaints);
        Assert.NotEmpty(await server.Get("/api/settings/7"));
        var knobs = (await server.Sync("phone"))["data"]!["knobs"]!;
        Assert.True(knobs["word_gameplay"]!.AsObject().Count > 1); // the game reads no section with less
    }

    /// <summary>
    /// System.Text.Json calls OnDeserialized once the members are set, so the rule sees the final
    /// Days. The message of the exception ends up behind the path in the complaint: 3 days pass, 0
    /// are refused.
    /// </summary>
    sealed record Fair(int Days) : IJsonOnDeserialized
    {
        public void OnDeserialized()
        {
            if (Days < 1)
                throw new JsonException("A fair lasts a day or more.");
        }
    }
}
