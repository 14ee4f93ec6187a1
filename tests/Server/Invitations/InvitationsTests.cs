using System.Net;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Glyphora.Server.Tests;

public sealed class InvitationsTests
{
    const string Computers = """
        { "invitations": { "computers_from": 42 }, "daily_challenge": { "allow_hacks": true } }
        """;

    [Fact]
    public async Task A_player_has_one_inviter_who_hears_of_their_level()
    {
        await using var server = await TestServer.Start(Computers);
        var (ann, ben, eve) = (await Meet(server, "ann"), await Meet(server, "ben"), await Meet(server, "eve"));
        Assert.Empty((await Profile(server, ann))["invites"]!.AsArray());

        Assert.Equal("invalid", await Recruit(server, ben, $"{ben.Code}"));
        Assert.Equal("invalid", await Recruit(server, ben, "7"));
        Assert.Equal("invalid", await Recruit(server, ben, "\"friend of 7\""));
        Assert.Equal("", await Recruit(server, ben, $"{ann.Code}"));
        Assert.Equal("", await Recruit(server, ben, $"\"{ann.Code}\"")); // the answer was lost
        Assert.Equal("exist", await Recruit(server, ben, $"{eve.Code}"));

        await server.Sync("ben", ben.Id, new { level = "11" });
        var friend = (await Profile(server, ann))["invites"]!.AsArray().Single()!;
        Assert.Equal((ben.Code, 11, false), ((int)friend["m_id"]!, (int)friend["level"]!, friend["cpu"] != null));
        Assert.Empty((await Profile(server, eve))["invites"]!.AsArray());

        await server.Send("POST", $"/api/word/resets/{ben.Id}/recruits", device: "ben");
        Assert.Empty((await Profile(server, ann))["invites"]!.AsArray());
    }

    [Fact]
    public async Task A_computer_player_joins_each_week_and_gains_three_levels_a_day()
    {
        await using var server = await TestServer.Start(Computers);
        var ann = await Meet(server, "ann");
        server.Clock.Now += TimeSpan.FromDays(30);
        Assert.Empty(await Levels());

        await server.Sync("ann", ann.Id, new { level = "42" });
        Assert.Empty(await Levels());
        for (var week = 1; week <= 9; week++)
        {
            server.Clock.Now += TimeSpan.FromDays(7);
            Assert.Equal(week, (await Levels()).Count);
        }

        var before = await Levels();
        server.Clock.Now += TimeSpan.FromDays(1);
        await server.Restart();
        Assert.Equal(before.Select(friend => (friend.Key, friend.Value + 3)), (await Levels())
            .Where(friend => before.ContainsKey(friend.Key)).Select(friend => (friend.Key, friend.Value)));

        // A clock that is a year ahead for a moment brings one, who is the next to come when it is right again.
        server.Clock.Now += TimeSpan.FromDays(400);
        var ahead = await Levels();
        server.Clock.Now -= TimeSpan.FromDays(400);
        Assert.Equal((10, 9), (ahead.Count, (await Levels()).Count));
        server.Clock.Now += TimeSpan.FromDays(7);
        Assert.Equal(ahead.Keys, (await Levels()).Keys);

        async Task<Dictionary<int, int>> Levels() => (await Profile(server, ann))["invites"]!.AsArray()
            .Where(friend => (bool)friend!["cpu"]!)
            .ToDictionary(friend => (int)friend!["m_id"]!, friend => (int)friend!["level"]!);
    }

    [Fact]
    public async Task One_person_is_one_friend_and_has_one_list_on_all_machines()
    {
        await using var server = await TestServer.Start();
        var (ann, ben, eve) = (await Meet(server, "ann"), await Meet(server, "ben"), await Meet(server, "eve"));
        var desk = await Meet(server, "desk");
        await Recruit(server, ben, $"{ann.Code}");
        await Recruit(server, eve, $"{ben.Code}");
        await RestoreTests.Restore(server, ben.Id, "ben", desk.Id, "desk");
        await server.Sync("ben", ben.Id, new { level = "84" });
        await server.Sync("desk", desk.Id, new { level = "9" });
        await Check();

        // An earlier server had given each machine a code of its own, and the first one to the last machine.
        await server.Restart(() =>
        {
            using var database = new SqliteConnection($"Data Source={server.Folder}/data/players.db;Pooling=false");
            database.Open();
            new SqliteCommand($"""
                CREATE TABLE friend_codes (
                    player INTEGER PRIMARY KEY, code INTEGER NOT NULL UNIQUE, computers_since INTEGER);
                INSERT INTO friend_codes SELECT player, code, NULL FROM members JOIN member_codes ON id = member;
                INSERT INTO friend_codes VALUES ({ben.Id}, 7, NULL);
                UPDATE members SET player = {ben.Id} WHERE player = {desk.Id};
                INSERT INTO invited VALUES (7, {ann.Code});
                UPDATE invited SET inviter = 7 WHERE inviter = {ben.Code};
                DROP TABLE member_codes;
                DELETE FROM members WHERE player = {ann.Id};
                DELETE FROM member_players WHERE player = {ann.Id};
                """, database).ExecuteNonQuery();
        });
        await Check();

        async Task Check()
        {
            var friend = Assert.Single((await Profile(server, ann))["invites"]!.AsArray())!;
            Assert.Equal((ben.Code, 84), ((int)friend["m_id"]!, (int)friend["level"]!));
            foreach (var machine in new[] { ben, desk })
            {
                var profile = await Profile(server, machine);
                Assert.Equal(ben.Code, (int)profile["profile"]!["m_id"]!);
                Assert.Equal(eve.Code, (int)Assert.Single(profile["invites"]!.AsArray())!["m_id"]!);
                Assert.Equal("invalid", await Recruit(server, machine, $"{ben.Code}"));
                Assert.Equal("exist", await Recruit(server, machine, $"{eve.Code}"));
            }
        }
    }

    [Theory]
    [InlineData("/api/word/profiles", """{ "id": ID }""", "eve", HttpStatusCode.Forbidden)]
    [InlineData("/api/recruits", """{ "id": ID, "amb_code": 7 }""", "eve", HttpStatusCode.Forbidden)]
    [InlineData("/api/word/resets/ID/recruits", "{}", "eve", HttpStatusCode.Forbidden)]
    [InlineData("/api/recruits", """{ "id": ID }""", "ann", HttpStatusCode.BadRequest)]
    public async Task Refuses(string path, string body, string device, HttpStatusCode status)
    {
        await using var server = await TestServer.Start();
        var ann = await Meet(server, "ann");
        var answer = await server.Send("POST", path.Replace("ID", ann.Id), body.Replace("ID", ann.Id), device);
        Assert.Equal(status, answer.Status);
    }

    [Fact]
    public async Task The_page_shows_the_code_and_nothing_else_of_a_link()
    {
        await using var server = await TestServer.Start();
        Assert.Contains("<b>0</b><b>0</b><b>0</b><b>1</b><b>0</b>", await server.GetText("/word/invite?a=36&c=00010"));
        Assert.DoesNotContain("script", await server.GetText("/word/invite?a=<script>&c=<script>"));
    }

    static async Task<(string Id, string Device, int Code)> Meet(TestServer server, string device)
    {
        var who = (Id: await server.NewPlayer(device), device, Code: 0);
        who.Code = (int)(await Profile(server, who))["profile"]!["m_id"]!;
        Assert.InRange(who.Code, 36 * 36 * 36 * 36, 36 * 36 * 36 * 36 * 36 - 1);
        return who;
    }

    static async Task<JsonObject> Profile(TestServer server, (string Id, string Device, int) who) =>
        (await server.Send("POST", "/api/word/profiles", $$"""{ "id": {{who.Id}} }""", who.Device)).Reply;

    static async Task<string> Recruit(TestServer server, (string Id, string Device, int) who, string code)
    {
        var (_, reply) = await server.Send(
            "POST", "/api/recruits", $$"""{ "id": {{who.Id}}, "amb_code": {{code}} }""", who.Device);
        Assert.Equal(reply["error_status"] == null, (bool)reply["success"]!);
        return $"{reply["error_status"]}";
    }
}
