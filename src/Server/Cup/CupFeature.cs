using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Glyphora.Server.Members;

namespace Glyphora.Server.Cup;

sealed record CupSchedule : Schedule
{
    /// <summary>At which hour of its first day the cup begins, in UTC.</summary>
    public int Hour { get; init; }

    /// <summary>How many minutes before the end players can join for the last time.</summary>
    public int EntryCooldown { get; init; }
}

sealed class CupTuning
{
    /// <summary>When the cups take place. Null for a server without a cup.</summary>
    public CupSchedule? Schedule { get; init; }

    /// <summary>For each kind of prize, how much each place gets.</summary>
    public Dictionary<string, int[]> Rewards { get; init; } = [];

    public PaceByLevel Pace { get; init; } = [];
}

/// <summary>The weekly cup. A player joins a group with their first score.</summary>
sealed class CupFeature(Backend server, Func<CupTuning> tuning)
{
    const string Table = "CREATE TABLE IF NOT EXISTS cup_nicknames (member INTEGER PRIMARY KEY)";
    const string Root = "/api/tournament_events", TooLate = "0", BadParameter = "2", NoSuchCup = "3", Off = "5";
    const int GroupSize = 30;

    static readonly string[] Reminders = ["strt", "pod", "n_pod", "def_1", "def_2", "rtc", "end"];

    readonly Heats heats = new(server, "cup");

    CupSchedule Schedule => tuning().Schedule ?? throw new Refused(Off);

    /// <summary>The number of the last cup that has begun; 0 before the first.</summary>
    int Latest => Schedule.Latest(server.Now.AddHours(-Schedule.Hour))?.Index + 1 ?? 0;

    public static void Plug(Backend server)
    {
        server.Records.Execute(Heats.Tables + Table);
        var cup = new CupFeature(server, server.Tuning.Section<CupTuning>("cup"));
        var routes = server.Routes;
        routes.MapGet(Root, () => cup.Answer(cup.List));
        routes.MapGet(Root + "/{id}/rewards", (string id) => cup.Answer(() => cup.Prizes(id)));
        routes.MapGet(Root + "/{id}/leaderboard", (string id, Caller caller, HttpRequest request) =>
            cup.Answer(() => cup.Board(cup.MemberOf(caller, Body.Of(request.Query)), cup.Find(id))));
        routes.MapPost(Root + "/{id}/add_score", (string id, Caller caller, Body body) =>
            cup.Answer(() => cup.AddScore(PlayerOf(caller, body), cup.Find(id), body)));
        routes.MapPost(Root + "/{id}/rewarded", (string id, Caller caller, Body body) =>
            cup.Answer(() => cup.Reward(cup.MemberOf(caller, body), cup.Find(id))));
        routes.MapPut(Root + "/profile", (Caller caller, Body body) =>
            cup.Answer(() => cup.Name(cup.MemberOf(caller, body), Typed.Name(body.Text("name")))));
    }

    static Player PlayerOf(Caller caller, Body body) => caller.Own(body.Number("user_id", least: 1));

    static string Date(DateTimeOffset time) => time.ToString("yyyy-MM-dd HH:mm:ss 'UTC'", CultureInfo.InvariantCulture);

    static KeyValuePair<string, JsonNode?> Reminder(string slot) =>
        new(slot, new JsonObject { ["en"] = true, ["c"] = $"cup/{slot}.png", ["e"] = $"cup/{slot}.png" });

    Member MemberOf(Caller caller, Body body) => server.Roster.Of(PlayerOf(caller, body));

    JsonObject Answer(Func<JsonObject> work)
    {
        try
        {
            return tuning().Schedule != null ? Reply.Success(server.Records.Transact(work)) : throw new Refused(Off);
        }
        catch (Exception problem) when (problem is Refused or BadHttpRequestException { StatusCode: 400 })
        {
            var code = problem is Refused ? problem.Message : BadParameter;
            return Reply.Refusal(new() { ["error"] = new JsonObject { ["code"] = code } });
        }
    }

    int Find(string id) =>
        int.TryParse(id, out var cup) && cup >= 1 && cup <= Latest ? cup : throw new Refused(NoSuchCup);

    (DateTimeOffset Start, DateTimeOffset End) TimesOf(int cup)
    {
        var run = Schedule.RunOf(cup - 1);
        return (run.Start.AddHours(Schedule.Hour), run.End.AddHours(Schedule.Hour));
    }

    Seating? SeatOf(Member member, int cup) => heats.Of(member).Find(seating => seating.Heat.Number == cup);

    JsonNode Rewards() => JsonSerializer.SerializeToNode(tuning().Rewards)!;

    JsonObject List() => new()
    {
        ["tournament_events"] = Latest is > 0 and var cup && TimesOf(cup) is var (start, end) && server.Now < end
            ? new JsonArray(new JsonObject
            {
                ["event_type"] = "rezid_ivurar",
                ["id"] = cup,
                ["start_at"] = Date(start),
                ["end_at"] = Date(end),
                ["entry_cooldown"] = Schedule.EntryCooldown,
                ["notifications"] = new JsonObject(Reminders.Select(Reminder)),
            })
            : [],
    };

    JsonObject Prizes(string id)
    {
        Find(id);
        return new() { ["rewards"] = Rewards() };
    }

    JsonObject Board(Member me, int cup)
    {
        var seat = SeatOf(me, cup);
        var isFinal = heats.Now >= seat?.Heat.End; // asked before the standings are, since time goes on meanwhile
        var hasNickname =
            server.Records.Query("SELECT 1 FROM cup_nicknames WHERE member = $1", _ => true, me.Id) is [_];
        return new()
        {
            ["tournament_user_id"] = me.Id,
            ["leaderboard_group"] = seat?.Heat.Id ?? 1,
            ["leaderboard"] = new JsonArray([.. (seat == null ? [] : heats.Standings(seat.Heat)).Select(Describe)]),
            ["rewards"] = Rewards(),
            ["final"] = isFinal,
            ["rewarded_at"] = seat?.Rewarded > 0 ? Date(DateTimeOffset.FromUnixTimeSeconds(seat.Rewarded)) : null,
        };

        JsonObject Describe((Member Member, int Score) one, int index)
        {
            var row = one.Member.AsRow(isMe: one.Member.Id == me.Id);
            row["id"] = one.Member.Id;
            row["score"] = one.Score;
            row["global_rank"] = index + 1;
            if (one.Member.Id == me.Id && !hasNickname)
                row["name"] = ""; // the game asks for one then
            return row;
        }
    }

    JsonObject AddScore(Player player, int cup, Body body)
    {
        var me = server.Roster.Of(player);
        var seat = SeatOf(me, cup);
        var end = TimesOf(cup).End;
        var points = Posts.Points(server.Records, player, body, "score");
        if (seat != null && points < body.Number("score"))
            return Board(me, cup); // this score was counted before, and only the answer was lost
        if (heats.Now >= (seat?.Heat.End ?? end.AddMinutes(-Schedule.EntryCooldown).ToUnixTimeSeconds()))
            throw new Refused(TooLate);

        seat ??= heats.Join(me, cup, end.ToUnixTimeSeconds(), tuning().Pace.Of(me, player), GroupSize);
        heats.Score(me, seat.Heat, points);
        return Board(me, cup);
    }

    JsonObject Reward(Member me, int cup)
    {
        if (SeatOf(me, cup) is not { } seat || heats.Now < seat.Heat.End)
            throw new Refused(BadParameter);

        heats.Reward(me, seat.Heat);
        return [];
    }

    JsonObject Name(Member me, string nickname)
    {
        if (nickname == "")
            server.Records.Execute("DELETE FROM cup_nicknames WHERE member = $1", me.Id);
        else
        {
            server.Records.Execute("INSERT OR IGNORE INTO cup_nicknames VALUES ($1)", me.Id);
            server.Roster.Save(me with { Name = nickname });
        }

        return [];
    }

    sealed class Refused(string code) : Exception(code);
}
