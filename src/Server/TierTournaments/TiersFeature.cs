using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Glyphora.Server.Members;

namespace Glyphora.Server.TierTournaments;

sealed class TiersTuning
{
    /// <summary>The computer players' pace in the lowest tier. Without it there are no rounds.</summary>
    public PaceByLevel Pace { get; init; } = [];

    /// <summary>The part of that pace which each higher tier adds.</summary>
    public double Stiffening { get; init; }
}

/// <summary>
/// Twenty tiers, climbed in rounds of two days. A player's next round begins when they come back. The result of the
/// last round is shown after their next level, because enough other news comes at the start of the game.
/// </summary>
sealed class TiersFeature(Backend server, Func<TiersTuning> tuning)
{
    const string Own = "/api/tournaments/{id:int:min(1)}";
    const int Highest = 1, Lowest = 20, Players = 50, Rising = 10, Falling = 20;
    const long Round = 48 * Pace.Hour;

    readonly Heats heats = new(server, "tier");

    /// <summary>
    /// Whether there are rounds. An operator may take out their pace, or the level from which they come.
    /// </summary>
    bool IsOn => tuning().Pace.Count > 0 &&
        server.Tuning.Current<Dictionary<string, JsonElement>>("knobs").GetValueOrDefault("word_gameplay") is
        { ValueKind: JsonValueKind.Object } gameplay &&
        gameplay.TryGetProperty("t_u_l", out var level) && $"{level}" != "-1";

    public static void Plug(Backend server)
    {
        server.Records.Execute(Heats.Tables);
        var tiers = new TiersFeature(server, server.Tuning.Section<TiersTuning>("tiers"));
        server.Routes.MapGet(Own, (int id, Caller caller) => caller.For(id, own => tiers.Play(own, 0)));
        server.Routes.MapPut(Own, (int id, Caller caller, Body body) =>
            caller.For(id, own => tiers.Play(own, Posts.Points(server.Records, own, body))));
        server.Routes.MapPost(Own + "/rewarded", (int id, Caller caller, Body body) =>
            caller.For(id, own => tiers.Reward(own, body)));
    }

    JsonObject Play(Player player, int points)
    {
        var me = server.Roster.Of(player);
        var isOn = IsOn;
        if ((isOn ? PresentRound(me, player) : EndedRound(me)) is not { } heat)
            return Reply.Success(new() { ["enabled"] = false, ["active"] = false });

        if (isOn)
            heats.Score(me, heat, points);
        var reply = Reply.Success(new()
        {
            ["enabled"] = isOn,
            ["active"] = isOn,
            ["tier_priority"] = heat.Number,
            ["ends_at"] = DateTime.UnixEpoch.AddSeconds(heat.End).ToString("s", CultureInfo.InvariantCulture),
            ["rankings"] = new JsonArray([.. heats.Standings(heat).Select(one =>
            {
                var row = one.Member.AsRow(isMe: one.Member.Id == me.Id);
                row["score"] = one.Score;
                row["use_fb_pic"] = false;
                return row;
            })]),
        });
        var hasPlayed = heats.Of(me).Exists(seating => seating.Heat.Id == heat.Id && seating.Score > 0);
        if (hasPlayed && Unpaid(me) is { } last)
        {
            reply["last_id"] = last.Heat.Id;
            reply["last_tier_priority"] = last.Heat.Number;
            reply["last_rank"] = RankOf(me, last.Heat);
            reply["last_score"] = last.Score;
        }

        return reply;
    }

    /// <summary>
    /// Notes that the last round's prize was paid. A post that names its round marks no other one, however often it
    /// comes.
    /// </summary>
    JsonObject Reward(Player player, Body body)
    {
        var me = server.Roster.Of(player);
        var named = body.Has("last_id") ? body.Number("last_id") : (int?)null;
        if (body.Flag("rewarded") && Unpaid(me) is { } last && (named ?? last.Heat.Id) == last.Heat.Id)
            heats.Reward(me, last.Heat);
        return Play(player, points: 0);
    }

    Heat PresentRound(Member me, Player player)
    {
        // A round that ends later than this began while the clock was ahead, and is passed over.
        var last = heats.Of(me).FindLast(seating => seating.Heat.End <= heats.Now + Round);
        if (heats.Now < last?.Heat.End)
            return last.Heat;

        var step = last is not { Score: > 0 } ? 0 : RankOf(me, last.Heat) switch
        {
            <= Rising => -1,
            > Players - Falling => 1,
            _ => 0,
        };
        var tier = Math.Clamp((last?.Heat.Number ?? Lowest) + step, Highest, Lowest);
        var daily = tuning().Pace.Of(me, player) * (1 + Math.Max(0, tuning().Stiffening) * (Lowest - tier));
        return heats.Join(me, tier, heats.Now + Round, daily, Players).Heat;
    }

    /// <summary>
    /// The round whose result is still to be paid after the tiers were taken out. One that was on is over then, and its
    /// result stands.
    /// </summary>
    Heat? EndedRound(Member me)
    {
        if (heats.Of(me) is [.., { Heat: var last }])
            heats.End(last.Number);
        return Unpaid(me)?.Heat;
    }

    Seating? Unpaid(Member me) =>
        heats.Of(me).Find(seating => seating is { Score: > 0, Rewarded: 0 } && seating.Heat.End <= heats.Now);

    int RankOf(Member me, Heat heat) => heats.Standings(heat).FindIndex(one => one.Member.Id == me.Id) + 1;
}
