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

    /// <summary>
    /// The club that the request names, if it is the player's own. Otherwise the player is told so in words that make
    /// the game believe that it has left its club.
    /// </summary>
    Club OwnClub => NamedClub is var club && club == MyClub ? club : throw new Refusal("Invalid Club Action");

    /// <summary>
    /// By how much a multiplier can be raised. The game reads this from the knobs too, and by the same rule.
    /// </summary>
    decimal[] MultiplierSteps =>
        server.Tuning.Current<Dictionary<string, JsonElement>>("knobs").TryGetValue("gameplay", out var knobs) &&
        JsonSerializer.SerializeToNode(knobs) is JsonObject gameplay && gameplay["c_m"] is JsonObject multiplier &&
        multiplier["m_io"] is JsonArray { Count: > 0 } offered && offered.All(step => Amount(step) > 0)
            ? [.. offered.Select(step => Amount(step)!.Value)]
            : UsualMultiplierSteps;

    /// <summary>
    /// Adds a player's points. Those of a member count for the club, even if their game doesn't know yet that it has
    /// one.
    /// </summary>
    public JsonObject Score()
    {
        var points = Posts.Points(server.Records, player, said, least: 1);
        var standing = Standing;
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
            seat.Points += points;
            seat.Scored = league.Now;
        }

        return [];
    }

    public JsonObject ScoreForClub()
    {
        _ = OwnClub; // refuses a player who names another club
        return Score();
    }

    public JsonObject GiveCoins()
    {
        var coins = Amount("coins");
        var club = OwnClub;
        var offered = league.Economy.ContributionOpts;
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

    /// <summary>Raises the club's multiplier. The request names the increase, the reply the new total.</summary>
    public JsonObject Multiply()
    {
        var step = Amount("multiplier");
        var club = OwnClub;
        if (!IsRepeated)
            Raise(club, step);
        return new() { ["points_multiplier"] = club.Multiplier, ["guild"] = league.Describe(club) };
    }

    /// <summary>Sends the whole chat, however many lines the game says that it has.</summary>
    public JsonObject ReadChat()
    {
        var lines = league.Talk.Chat(OwnClub, language).ToList();
        return new()
        {
            ["chat"] = Texts(lines.Select(line => line.Text)),
            ["writers"] = new JsonArray([.. lines.Select(line => (JsonNode)line.Writer)]),
        };
    }

    public JsonObject Say()
    {
        var club = OwnClub;
        var message = said.Text("message");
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
        league.ForgetRaces();
        league.Talk.Tell(club, News.Multiplied, me.Id, club.Multiplier.ToString("0.0#", CultureInfo.InvariantCulture));
    }

    static JsonArray Texts(IEnumerable<string> lines) => [.. lines.Select(line => JsonValue.Create(line))];

    static decimal? Amount(JsonNode? text) =>
        decimal.TryParse($"{text}", NumberStyles.Float, CultureInfo.InvariantCulture, out var amount) ? amount : null;

    decimal Amount(string name) =>
        Amount(said.Json[name]) ?? throw Wrong.Request($"The body needs the number '{name}'");
}
