using System.Data;
using Microsoft.Data.Sqlite;

namespace Glyphora.Server.Tests;

/// <summary>A private club: a leader, two co-leaders, a member. One stranger has asked it, one is invited.</summary>
public sealed class RefusalTests : IAsyncLifetime
{
    const string NoMember = "Invalid Club Action", Forbidden = "Forbidden";

    TestServer server = null!;
    Person leader = null!, deputy = null!, otherDeputy = null!, member = null!, asker = null!, guest = null!;
    int club;

    string Club => $"/clubs/{club}";

    public async Task InitializeAsync()
    {
        server = await TestServer.Start();
        (leader, deputy, otherDeputy) = (await Arrive("Lea"), await Arrive("Dora"), await Arrive("Otto"));
        (member, asker, guest) = (await Arrive("Max"), await Arrive("Asa"), await Arrive("Gus"));
        club = await leader.Found(isPrivate: true);
        foreach (var person in new[] { deputy, otherDeputy, member, asker })
        {
            await person.Ask("POST", "/invites/", new { guild_id = club });
            if (person != asker)
                await leader.Ask("POST", $"/invites/{person.Id}/accept/");
        }

        foreach (var person in new[] { deputy, otherDeputy })
            await leader.Ask("POST", $"{Club}/co_leaders/", new { co_leader_membership_id = person.Id });
        await deputy.Ask("POST", $"{Club}/invites/", new { invited_membership_id = guest.Id });
    }

    public async Task DisposeAsync() => await server.DisposeAsync();

    [Fact]
    public async Task Every_route_refuses_a_device_that_names_another_player()
    {
        var (before, mine) = (Stored(), $"/memberships/{leader.Id}");
        (string Method, string Path)[] routes =
        [
            ("GET", "/clubs/"), ("POST", "/clubs/"), ("GET", "/clubs/open/"), ("GET", "/clubs/search/"),
            ("GET", "/clubs//ranks/"), ("POST", "/clubs/non_club_points"), ("POST", "/invites/"),
            ("GET", Club), ("PUT", Club), ("GET", $"{Club}/ranks/"), ("POST", $"{Club}/join/"),
            ("POST", $"{Club}/points/"), ("POST", $"{Club}/coins/"), ("POST", $"{Club}/points_multiplier/"),
            ("POST", $"{Club}/co_leaders/"), ("DELETE", $"{Club}/co_leaders/"), ("DELETE", $"{Club}/members/"),
            ("POST", $"{Club}/invites/"), ("GET", $"{Club}/chat/"), ("POST", $"{Club}/chat/"), ("GET", $"{Club}/log/"),
            ("POST", $"/invites/{asker.Id}/accept/"), ("POST", $"/invites/{asker.Id}/reject/"),
        ];
        foreach (var (method, path) in routes)
        {
            Assert.Equal((path, "403"), (path, await member.Try(method, path, new { user_id = leader.PlayerId })));
            Assert.Equal((path, "403"), (path, await member.Try(method, path, new { membership_id = leader.Id })));
        }

        foreach (var (method, path) in new[]
        {
            ("PUT", mine), ("GET", $"{mine}/invites/"), ("POST", $"{mine}/invites/accept"), ("POST", $"{mine}/pro/"),
            ("POST", $"{mine}/invites/reject"), ("POST", $"{mine}/pro/collect"), ("PUT", $"/resets/{leader.Id}"),
        })
            Assert.Equal((path, "403"), (path, await member.Try(method, path, new { user_id = member.PlayerId })));

        Assert.Equal(before, Stored());
    }

    [Fact]
    public async Task Every_route_refuses_a_lower_role()
    {
        var before = Stored();
        Person[] strangers = [asker, guest], belowDeputy = [asker, guest, member];
        Person[] belowLeader = [guest, member, deputy];
        (Person[] Who, string Method, string Path, object? Said, string Hears)[] cases =
        [
            (strangers, "POST", $"{Club}/points/", new { points = 5 }, NoMember),
            (strangers, "POST", $"{Club}/coins/", new { coins = "50" }, NoMember),
            (strangers, "POST", $"{Club}/points_multiplier/", new { multiplier = "0.1" }, NoMember),
            (strangers, "GET", $"{Club}/chat/", null, NoMember),
            (strangers, "POST", $"{Club}/chat/", new { message = "Hi" }, NoMember),
            (strangers, "GET", $"{Club}/log/", null, NoMember),
            ([guest], "DELETE", $"{Club}/members/", new { membership_id_to_remove = guest.Id }, NoMember),
            (strangers, "POST", $"{Club}/join/", null, "Private club"),
            (belowDeputy, "POST", $"/invites/{asker.Id}/accept/", null, Forbidden),
            (belowDeputy, "POST", $"/invites/{asker.Id}/reject/", null, Forbidden),
            (belowDeputy, "POST", $"{Club}/invites/", new { invited_membership_id = asker.Id }, Forbidden),
            (strangers, "DELETE", $"{Club}/members/", new { membership_id_to_remove = member.Id }, Forbidden),
            (belowLeader, "DELETE", $"{Club}/members/", new { membership_id_to_remove = otherDeputy.Id }, Forbidden),
            (belowLeader, "DELETE", $"{Club}/members/", new { membership_id_to_remove = leader.Id }, Forbidden),
            (belowLeader, "POST", $"{Club}/co_leaders/", new { co_leader_membership_id = member.Id }, Forbidden),
            (belowLeader, "DELETE", $"{Club}/co_leaders/", new { co_leader_membership_id = deputy.Id }, Forbidden),
            ([leader], "DELETE", $"{Club}/co_leaders/", new { co_leader_membership_id = leader.Id }, Forbidden),
            (belowLeader, "PUT", Club, new { guild = new { name = "Mine" } }, Forbidden),
            ([asker], "POST", "/memberships/-1/invites/accept", new { guild_id = club }, Forbidden),
            ([leader], "POST", $"/invites/{guest.Id}/accept/", null, "No such request"),
        ];
        foreach (var (who, method, path, said, hears) in cases)
        {
            foreach (var person in who)
                Assert.Equal((path, person.Id, hears), (path, person.Id, await person.Try(method, path, said)));
        }

        Assert.Equal(before, Stored());
    }

    [Fact]
    public async Task What_is_malformed_or_not_offered_changes_nothing()
    {
        var before = Stored();
        (string Method, string Path, object? Said, string Hears)[] cases =
        [
            ("POST", $"{Club}/points/", new { points = 0 }, "400"),
            ("POST", $"{Club}/points/", new { points = 100_001 }, "400"),
            ("POST", $"{Club}/points/", new { points = 5, post = 7 }, "400"),
            ("POST", $"{Club}/coins/", new { coins = "many" }, "400"),
            ("POST", $"{Club}/coins/", new { coins = "-50" }, "Invalid amount"),
            ("POST", $"{Club}/points_multiplier/", new { multiplier = "7" }, "Invalid amount"),
            ("POST", $"{Club}/chat/", null, "400"),
            ("PUT", "/memberships/-1", new { name = "Lee", level = "high" }, "400"),
            ("PUT", "/resets/-1", new { fields = "name,contributed_at" }, "400"),
            ("PUT", Club, new { guild = new { name = " <|> ", motto = "New" } }, "Name required"),
            ("POST", "/clubs/", new { guild = new { name = "" } }, "Name required"),
            ("GET", "/clubs/", new { user_id = "me" }, "400"),
            ("GET", "/clubs//ranks/", new { tier = 16 }, "400"),
            ("GET", "/clubs/other", null, "404"),
            ("GET", "/clubs/77", null, "No such club"),
            ("POST", "/clubs/1500/join/", null, "Club is full"),
            ("POST", "/clubs/1205/join/", null, "Vip level required"),
            ("POST", "/memberships/-1/pro/collect", null, "Nothing to collect"),
        ];
        foreach (var (method, path, said, hears) in cases)
            Assert.Equal((path, hears), (path, await leader.Try(method, path, said)));

        Assert.Equal(before, Stored());
    }

    [Fact]
    public async Task A_request_is_answered_only_by_the_club_that_it_was_sent_to()
    {
        await guest.Found("Others");
        Assert.Equal(Forbidden, await guest.Try("POST", $"/invites/{asker.Id}/accept/"));

        await deputy.Ask("POST", $"/invites/{asker.Id}/reject/");
        Assert.Equal((-1, 0), await asker.Myself() is var me ? ((int)me["guild_id"]!, (int)me["pending"]!) : default);
        Assert.Empty((await leader.View(club))["invites"]!.AsArray());
    }

    [Fact]
    public async Task Who_was_removed_stays_out_for_a_day_unless_invited()
    {
        await leader.Ask("PUT", Club, new { guild = new { @private = false } });
        await leader.Ask("DELETE", $"{Club}/members/", new { membership_id_to_remove = member.Id });
        Assert.Equal("Removed", await member.Try("POST", $"{Club}/join/"));
        await leader.Ask("POST", $"{Club}/invites/", new { invited_membership_id = member.Id });
        Assert.Equal("ok", await member.Try("POST", "/memberships/-1/invites/accept", new { guild_id = club }));

        await leader.Ask("DELETE", $"{Club}/members/", new { membership_id_to_remove = member.Id });
        server.Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal("ok", await member.Try("POST", $"{Club}/join/"));
    }

    [Fact]
    public async Task Only_leaders_see_requests_and_nobody_sees_anothers_player()
    {
        Assert.Equal(club, (int)(await asker.Myself())["pending"]!);
        Assert.Null((await member.View(club))["invites"]);

        var seen = await deputy.View(club);
        Assert.Equal("Asa", $"{seen["invites"]![0]!["membership"]!["name"]}");
        Assert.Equal(deputy.PlayerId, (int)seen["myself"]!["u_id"]!);
        foreach (var secret in new[] { "device", $"{leader.PlayerId}", $"{asker.PlayerId}" })
            Assert.DoesNotContain(secret, $"{seen}");
        Assert.Single(seen["memberships"]!.AsArray(), each => each!["fbid"] != null);
    }

    [Fact]
    public async Task The_oldest_co_leader_follows_the_leader_and_the_club_ends_with_its_last_person()
    {
        await deputy.Ask("DELETE", $"{Club}/members/", new { membership_id_to_remove = member.Id });
        Assert.Equal(-1, (int)(await member.Myself())["guild_id"]!);
        await guest.Ask("POST", "/memberships/-1/invites/accept", new { guild_id = club });

        foreach (var (leaving, heir) in new[] { (leader, deputy), (deputy, otherDeputy), (otherDeputy, guest) })
        {
            await leaving.Ask("DELETE", $"{Club}/members/", new { membership_id_to_remove = leaving.Id });
            Assert.True((bool)(await heir.Myself())["leader"]!);
        }

        await guest.Join(await guest.FindClub());
        Assert.Equal("No such club", await asker.Try("GET", Club));
        Assert.Equal(0, (int)(await asker.Myself())["pending"]!);
        Assert.NotEqual(club, await asker.Found());
    }

    Task<Person> Arrive(string name) => Person.Arrive(server, name);

    /// <summary>Every row of every table.</summary>
    List<string> Stored()
    {
        using var database = new SqliteConnection($"Data Source={server.Folder}/data/players.db;Pooling=false");
        database.Open();
        var tables = Rows("SELECT name FROM sqlite_master WHERE type = 'table'");
        return [.. tables.SelectMany(name => Rows($"SELECT * FROM {name}"))];

        List<string> Rows(string query)
        {
            using var command = new SqliteCommand(query, database);
            using var rows = command.ExecuteReader();
            var columns = Enumerable.Range(0, rows.FieldCount);
            return [.. rows.Cast<IDataRecord>().Select(row => string.Join(' ', columns.Select(row.GetValue)))];
        }
    }
}
