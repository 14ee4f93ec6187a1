using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Glyphora.Server.Members;

namespace Glyphora.Server.Cup;

sealed record CupSchedule : Schedule
{
    /// <summary>At which hour of its first day the cup begins, in UTC.</summary>
    public int Hour { get; init; }

    /// <summary>How many minutes before the end players can join for the last time.</summary>
    public int EntryCooldown { get; init; }

    protected override long Begin => base.Begin + Hour * Members.Pace.Hour;

    public override void OnDeserialized()
    {
        base.OnDeserialized();
        if (Hour >= 24)
            throw new JsonException("A cup begins in one of the hours from 0 to 23.");
        if (EntryCooldown >= Days * 24 * 60)
            throw new JsonException("Nobody could join a cup whose entry cooldown is as long as it.");
    }
}

sealed class CupTuning : IJsonOnDeserialized
{
    static readonly string[] Prizes = ["coins", "food", "cards", "mh_d"];

    /// <summary>When the cups take place. Null for a server without a cup.</summary>
    public CupSchedule? Schedule { get; init; }

    /// <summary>For each of the <see cref="Prizes"/>, how much each place gets.</summary>
    public Dictionary<string, int[]> Rewards { get; init; } = [];

    public PaceByLevel Pace { get; init; } = [];

    public void OnDeserialized()
    {
        if (Rewards.Keys.Except(Prizes).FirstOrDefault() is { } name)
            throw new JsonException($"There is no prize \"{name}\". Known are: {string.Join(", ", Prizes)}.");
    }
}

/// <summary>The weekly cup. A player joins a group with their first score.</summary>
sealed class CupFeature(Backend server, Func<CupTuning> tuning)
{
    const string Table = "CREATE TABLE IF NOT EXISTS cup_nicknames (member INTEGER PRIMARY KEY)";
    const string Root = "/api/tournament_events", TooLate = "0", BadParameter = "2", NoSuchCup = "3", Off = "5";
    const int GroupSize = 30;

    static readonly string[] Reminders = ["strt", "pod", "n_pod", "def_1", "def_2", "rtc", "end"];

    readonly Heats heats = new(server, "cup");
    readonly Runs runs = new(server.Records, "cup");

    /// <summary>The last cup that has begun, over or not; null before the first.</summary>
    Run? Latest => runs.Latest(server.Now, tuning().Schedule, tuning().Rewards);

    public static void Plug(Backend server)
    {
        server.Records.Execute(Heats.Tables + Runs.Table + Table);
        var cup = new CupFeature(server, server.Tuning.Section<CupTuning>("cup"));
        var routes = server.Routes;
        routes.MapGet(Root, (Caller caller) => cup.Answer(() => cup.List(caller)));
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

    static int NumberOf(Run cup) => cup.Index + 1;

    static KeyValuePair<string, JsonNode?> Reminder(string slot) =>
        new(slot, new JsonObject { ["en"] = true, ["c"] = $"cup/{slot}.png", ["e"] = $"cup/{slot}.png" });

    Member MemberOf(Caller caller, Body body) => server.Roster.Of(PlayerOf(caller, body));

    JsonObject Answer(Func<JsonObject> work)
    {
        try
        {
            return Reply.Success(server.Records.Transact(work));
        }
        catch (Exception problem) when (problem is Refused or BadHttpRequestException { StatusCode: 400 })
        {
            var code = problem is Refused ? problem.Message : BadParameter;
            return Reply.Refusal(new() { ["error"] = new JsonObject { ["code"] = code } });
        }
    }

    int Find(string id)
    {
        Present();
        return Latest is { } latest && int.TryParse(id, out var cup) && cup >= 1 && cup <= NumberOf(latest)
            ? cup
            : throw new Refused(tuning().Schedule != null ? NoSuchCup : Off);
    }

    /// <summary>
    /// The cup that is on, or was until an operator took it out. Its groups end with it, and go on if it is put back,
    /// whatever a game asks first.
    /// </summary>
    Run? Present()
    {
        var cup = runs.At(server.Now, tuning().Schedule, tuning().Rewards)?.Run;
        if (cup?.IsTakenOut == true)
            heats.End(NumberOf(cup));
        else if (cup != null)
            heats.GoOn(NumberOf(cup), cup.End);
        return cup;
    }

    Seating? SeatOf(Member member, int cup) => heats.Of(member).Find(seating => seating.Heat.Number == cup);

    /// <summary>The prizes that a cup began with.</summary>
    JsonNode RewardsOf(int cup) => runs.EntryOf(cup - 1) is { } kept
        ? JsonNode.Parse(kept)!
        : JsonSerializer.SerializeToNode(tuning().Rewards)!;

    JsonObject List(Caller caller)
    {
        var schedule = tuning().Schedule;
        var cup = Present();
        if (cup == null && schedule == null && !IsOwed(caller))
            throw new Refused(Off);

        if (server.Now < cup?.End && HasTaken(caller, NumberOf(cup)))
            cup = null; // it was taken out, paid and put back: they play again in the next one

        return new()
        {
            ["tournament_events"] = cup == null ? [] : new JsonArray(new JsonObject
            {
                ["event_type"] = "rezid_ivurar",
                ["id"] = NumberOf(cup),
                ["start_at"] = Date(cup.Start),
                ["end_at"] = Date(cup.End),
                ["entry_cooldown"] = schedule?.EntryCooldown ?? 0,
                ["notifications"] = new JsonObject(Reminders.Select(Reminder)),
            }),
        };
    }

    /// <summary>
    /// Whether a player hasn't taken the result of a cup. Their game asks for it only while cups are on.
    /// </summary>
    bool IsOwed(Caller caller) => SeatsOf(caller).Exists(seating => seating.Rewarded == 0);

    bool HasTaken(Caller caller, int cup) =>
        SeatsOf(caller).Exists(seating => seating.Heat.Number == cup && seating.Rewarded > 0);

    List<Seating> SeatsOf(Caller caller) =>
        server.Records.FindByDevice(caller.Device) is { } player ? heats.Of(server.Roster.Of(player)) : [];

    JsonObject Prizes(string id) => new() { ["rewards"] = RewardsOf(Find(id)) };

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
            ["rewards"] = RewardsOf(cup),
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
        var end = Latest is { } latest && NumberOf(latest) == cup ? latest.End : default;
        var points = Posts.Points(server.Records, player, body, "score");
        if (seat != null && points < body.Number("score"))
            return Board(me, cup); // this score was counted before, and only the answer was lost
        var lastEntry = end.ToUnixTimeSeconds() - 60 * (tuning().Schedule?.EntryCooldown ?? 0);
        if (seat?.Rewarded > 0 || heats.Now >= (seat?.Heat.End ?? lastEntry))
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
