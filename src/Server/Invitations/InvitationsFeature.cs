using System.Globalization;
using System.Text.Json.Nodes;
using Glyphora.Server.Members;
using Glyphora.Server.Users;

namespace Glyphora.Server.Invitations;

sealed class InvitationsTuning
{
    /// <summary>
    /// From this level on, a player gets a computer player as a friend each week; null for no such friends.
    /// </summary>
    public int? ComputersFrom { get; init; }
}

/// <summary>Knows who has invited whom. The game decides whether a friend has come far enough.</summary>
sealed class InvitationsFeature(Backend server, Func<InvitationsTuning> tuning)
{
    const string Tables = """
        CREATE TABLE IF NOT EXISTS member_codes (
            member INTEGER PRIMARY KEY, code INTEGER NOT NULL UNIQUE, computers_since INTEGER);
        CREATE TABLE IF NOT EXISTS invited (code INTEGER PRIMARY KEY, inviter INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS invited_by_inviter ON invited (inviter);
        CREATE TABLE IF NOT EXISTS computer_friends (
            code INTEGER, since INTEGER, PRIMARY KEY (code, since)) WITHOUT ROWID;
        """;

    /// <summary>
    /// An earlier server has given each player a code, and a new one to who went on playing where their progress had
    /// been restored from. The first of them stays, which the last to restore has; those who were invited by another
    /// are friends of the same person.
    /// </summary>
    const string CodesOfPlayers = $"""
        {Roster.Admit}
        INSERT OR IGNORE INTO member_codes SELECT member, code, computers_since
            FROM friend_codes JOIN member_players USING (player) JOIN players ON id = player
            ORDER BY iif(json_valid(about), json_array_length(about, '$.earlier_ids'), 0) DESC;
        UPDATE invited SET inviter = member_codes.code
            FROM friend_codes JOIN member_players USING (player) JOIN member_codes USING (member)
            WHERE inviter = friend_codes.code;
        DROP TABLE friend_codes;
        """;

    const int FirstComputer = 2_120_000_000, IdsRepeatAfter = 20_000_000;
    const int LevelsADay = 3, MostFriends = 200;
    const long Week = 7 * Pace.Day, FirstSunday = 3 * Pace.Day;

    readonly Records records = server.Records;

    sealed record Code(int Number, long? ComputersSince);

    public static void Plug(Backend server)
    {
        server.Records.Execute(Tables);
        server.Records.Convert("friend_codes", CodesOfPlayers);
        server.Roster.Abandoned += member =>
            server.Records.Execute("DELETE FROM member_codes WHERE member = $1", member.Id);
        var invitations = new InvitationsFeature(
            server, server.Tuning.Section<InvitationsTuning>("invitations"));
        server.Routes.MapPost("/api/word/profiles", (Caller caller, Body body) =>
            caller.For(body.Number("id", least: 1), own => invitations.Describe(own, body)));
        server.Routes.MapPost("/api/recruits", (Caller caller, Body body) =>
                caller.For(body.Number("id", least: 1), own => invitations.Join(own, body)))
            .WithMetadata(Allowance.Invitation);

        server.TestRoutes.MapPost("/api/word/resets/{id:int:min(1)}/recruits", (int id, Caller caller) =>
            caller.For(id, invitations.Forget));

        // This route would find an inviter by the machine on which their link was opened. Desktops look alike, so it
        // finds none.
        server.Routes.MapGet("/api/ambassador_queues", (Caller _) => Reply.Refusal());
        server.Routes.MapGet("/word/invite", (HttpRequest request) => Results.Content(
            InvitePage.Write($"{request.Query["a"]}", $"{request.Headers.AcceptLanguage}"),
            "text/html; charset=utf-8"));
    }

    static JsonObject No(string why) => Reply.Refusal(new() { ["error_status"] = why });

    /// <summary>
    /// The player's code and friends. The list is sent even when it is empty, because a game never pays for the friends
    /// in the first list that it gets.
    /// </summary>
    JsonObject Describe(Player player, Body body)
    {
        TakeFormerCode(player, body);
        var code = CodeOf(player);
        return Reply.Success(new()
        {
            ["profile"] = new JsonObject { ["m_id"] = code.Number, ["is_invited"] = InviterOf(code.Number) != null },
            ["invites"] = new JsonArray([.. People(code), .. Computers(code)]),
        });
    }

    /// <summary>
    /// Notes who has invited a player. That is for good; a game that missed the answer may name the same inviter again.
    /// </summary>
    JsonObject Join(Player player, Body body)
    {
        if (!body.Has("amb_code"))
            throw Wrong.Request("The body needs 'amb_code'");

        var own = CodeOf(player).Number;
        if (!int.TryParse($"{body.Json["amb_code"]}", CultureInfo.InvariantCulture, out var inviter) ||
            inviter == own || records.Query("SELECT 1 FROM member_codes WHERE code = $1", _ => true, inviter) is [])
            return No("invalid");

        records.Execute("INSERT OR IGNORE INTO invited VALUES ($1, $2)", own, inviter);
        return InviterOf(own) == inviter ? Reply.Success() : No("exist");
    }

    int? InviterOf(int code) => records
        .Query("SELECT inviter FROM invited WHERE code = $1", row => (int?)row.GetInt32(0), code).SingleOrDefault();

    /// <summary>
    /// Lets a player who was at home on another server, or whom this one has forgotten, keep their code. Their next
    /// computer friend comes after those for whom they were paid.
    /// </summary>
    void TakeFormerCode(Player player, Body body)
    {
        if (!int.TryParse($"{body.Json["m_id"]}", CultureInfo.InvariantCulture, out var code) ||
            !FriendCode.IsDrawn(code))
            return;

        var computers = (body.Json["friends"] as JsonArray ?? []).Take(MostFriends)
            .Count(friend =>
                int.TryParse($"{friend}", CultureInfo.InvariantCulture, out var id) && id >= FirstComputer);
        records.Execute(
            "INSERT OR IGNORE INTO member_codes VALUES ($1, $2, $3)", server.Roster.Of(player).Id, code,
            computers == 0 ? null : server.Now.ToUnixTimeSeconds() - computers * Week);
    }

    /// <summary>For testers: forgets the player's friends and who invited the player.</summary>
    JsonObject Forget(Player player)
    {
        records.Execute("DELETE FROM invited WHERE $1 IN (code, inviter)", CodeOf(player).Number);
        records.Execute("DELETE FROM computer_friends WHERE code = $1", CodeOf(player).Number);
        records.Execute(
            "UPDATE member_codes SET computers_since = NULL WHERE member = $1", server.Roster.Of(player).Id);
        return Reply.Success();
    }

    /// <summary>
    /// The player's code, on all machines to which they have restored their progress. It is drawn when it is first
    /// asked for.
    /// </summary>
    Code CodeOf(Player player)
    {
        var member = server.Roster.Of(player).Id;
        var level = PlayerRecord.Number(player.Record, "level");
        if (Read() is not { } code)
        {
            while (records.Execute(
                "INSERT OR IGNORE INTO member_codes VALUES ($1, $2, NULL)", member, FriendCode.Draw()) == 0)
            {
            }

            code = Read()!;
        }

        if (code.ComputersSince != null || !(level >= tuning().ComputersFrom))
            return code;

        var now = server.Now.ToUnixTimeSeconds();
        records.Execute("UPDATE member_codes SET computers_since = $2 WHERE member = $1", member, now);
        Note(code.Number, now); // from now on, they are noted
        return Read()!;

        Code? Read() => records.Query(
            "SELECT code, computers_since FROM member_codes WHERE member = $1",
            row => new Code(row.GetInt32(0), row.IsDBNull(1) ? null : row.GetInt64(1)), member).SingleOrDefault();
    }

    /// <summary>
    /// Those whom the player has invited, as far as they have come on any machine. Of very many, the last to come to
    /// this server.
    /// </summary>
    IEnumerable<JsonObject> People(Code inviter) => records
        .Query(
            $"SELECT code, member, max(CAST({Records.Level} AS INTEGER)) FROM invited JOIN member_codes USING (code) " +
            "JOIN member_players USING (member) JOIN players INDEXED BY levels ON id = player WHERE inviter = $1 " +
            "GROUP BY code ORDER BY max(created) DESC, code LIMIT $2",
            row => (Code: row.GetInt32(0), Member: row.GetInt32(1), Level: $"{row[2]}"), inviter.Number, MostFriends)
        .Select(friend => Row(
            friend.Code, server.Roster.Seen(friend.Member), (int)PlayerRecord.Number(friend.Level, "level")));

    /// <summary>
    /// Computer players as friends, for a player who knows nobody to invite. One comes each Sunday, and plays on for
    /// ever. By Wednesday it has come far enough to be paid for, and on that day nothing else begins.
    /// </summary>
    IEnumerable<JsonObject> Computers(Code inviter)
    {
        if (inviter.ComputersSince is not { } since || tuning().ComputersFrom == null)
            return [];

        var now = server.Now.ToUnixTimeSeconds();
        var first = FirstComputer + inviter.Number % IdsRepeatAfter;
        return ComputersCame(inviter.Number, since, now).Index().Select(friend => Row(
            first + friend.Index, server.Roster.Seen(first + friend.Index),
            level: 1 + (int)((now - friend.Item) * LevelsADay / Pace.Day)));
    }

    /// <summary>
    /// The Sundays on which the computer players came. After an absence, only the last one counts: a year away, or a
    /// clock that is a year ahead, brings one friend.
    /// </summary>
    List<long> ComputersCame(int code, long since, long now)
    {
        var lastSunday = now - (now - FirstSunday) % Week;
        var areNoted = records.Query("SELECT 1 FROM computer_friends WHERE code = $1 LIMIT 1", _ => true, code) is [_];
        for (var sunday = lastSunday; sunday > since && (sunday == lastSunday || !areNoted); sunday -= Week)
            Note(code, sunday); // an earlier server has noted none, and a friend came on each
        return records.Query(
            "SELECT since FROM computer_friends WHERE code = $1 AND since > $2 AND since <= $3 ORDER BY since",
            row => row.GetInt64(0), code, since, now);
    }

    void Note(int code, long sunday) =>
        records.Execute("INSERT OR IGNORE INTO computer_friends VALUES ($1, $2)", code, sunday);

    static JsonObject Row(int code, Member member, int level)
    {
        var row = member.AsRow(isMe: false);
        row["m_id"] = code;
        row["level"] = level;
        return row;
    }
}
