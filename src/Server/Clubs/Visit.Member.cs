using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Glyphora.Server.Members;

namespace Glyphora.Server.Clubs;

// What the members of a club may do there.
sealed partial class Visit
{
    const decimal HighestMultiplier = 999;

    static readonly decimal[] UsualMultiplierSteps = [0.1m, 0.2m, 0.5m, 1.0m];

    /// <summary>These words make the game believe that it has left its club: only a stranger hears them.</summary>
    Club OwnClub => NamedClub is var club && club == MyClub ? club : throw new Refusal("Invalid Club Action");

    /// <summary>What the knobs offer the game, by the game's own rule.</summary>
    decimal[] MultiplierSteps =>
        server.Tuning.Current<Dictionary<string, JsonElement>>("knobs").TryGetValue("gameplay", out var knobs) &&
        JsonSerializer.SerializeToNode(knobs) is JsonObject gameplay && gameplay["c_m"] is JsonObject multiplier &&
        multiplier["m_io"] is JsonArray { Count: > 0 } offered && offered.All(step => Amount(step) > 0)
            ? [.. offered.Select(step => Amount(step)!.Value)]
            : UsualMultiplierSteps;

    /// <summary>A member's points always count for their club: a game posts before it knows of that.</summary>
    public JsonObject Score()
    {
        var (points, standing) = (Posts.Points(server.Records, player, said, least: 1), Standing);
        standing.TotalPoints += points;
        if (MyClub?.SeatOf(me.Id) is not { } seat)
        {
            standing.PointsAlone = points + (standing.SeasonAlone == league.Season.Id ? standing.PointsAlone : 0);
            standing.SeasonAlone = league.Season.Id;
            return [];
        }

        if (points > 0)
        {
            seat.Days += seat.Days == 0 || seat.Scored / Pace.Day != league.Now / Pace.Day ? 1 : 0;
            (seat.Points, seat.Scored) = (seat.Points + points, league.Now);
        }

        return [];
    }

    public JsonObject ScoreForClub()
    {
        _ = OwnClub;
        return Score();
    }

    public JsonObject GiveCoins()
    {
        var (coins, club, offered) = (Amount("coins"), OwnClub, league.Economy.ContributionOpts);
        if (IsRepeated)
            return About(club);
        if (!offered.Definition.Any(amount => amount == coins))
            throw new Refusal("Invalid amount");
        if (Math.Abs(league.Now - Standing.Contributed) < offered.CooldownMin * 60L) // the clock may have been ahead
            throw new Refusal("Too soon");
        if (club.Level >= league.Economy.TopLevel)
            throw new Refusal("Maximum reached");

        GrantBill();
        club.SeatOf(me.Id)!.Coins += (long)coins;
        Standing.Contributed = league.Now;
        league.Talk.Tell(club, News.Gave, me.Id, $"{(long)coins}");
        return About(league.CatchUp(club));
    }

    /// <summary>The request names the increase, the reply the new total.</summary>
    public JsonObject Multiply()
    {
        var (step, club) = (Amount("multiplier"), OwnClub);
        if (!IsRepeated)
            Raise(club, step);
        return new() { ["points_multiplier"] = club.Multiplier, ["guild"] = league.Describe(club) };
    }

    /// <summary>All of it, however many lines the game says that it has.</summary>
    public JsonObject ReadChat() => new() { ["chat"] = Texts(league.Talk.Chat(OwnClub, language)) };

    public JsonObject Say()
    {
        var (club, message) = (OwnClub, said.Text("message"));
        if (Posts.IsNew(server.Records, player, said))
            league.Talk.Say(club, me, message);
        return ReadChat();
    }

    public JsonObject ReadLog() => new() { ["log"] = Texts(league.Talk.Log(OwnClub, language)) };

    void Raise(Club club, decimal step)
    {
        if (!MultiplierSteps.Contains(step))
            throw new Refusal("Invalid amount");
        if (club.Multiplier + step > HighestMultiplier)
            throw new Refusal("Maximum reached");

        GrantBill();
        club.Multiplier += step;
        league.Reckon();
        league.Talk.Tell(club, News.Multiplied, me.Id, club.Multiplier.ToString("0.0#", CultureInfo.InvariantCulture));
    }

    static JsonArray Texts(IEnumerable<string> lines) => [.. lines.Select(line => JsonValue.Create(line))];

    static decimal? Amount(JsonNode? text) =>
        decimal.TryParse($"{text}", NumberStyles.Float, CultureInfo.InvariantCulture, out var amount) ? amount : null;

    decimal Amount(string name) =>
        Amount(said.Json[name]) ?? throw Wrong.Request($"The body needs the number '{name}'");
}
