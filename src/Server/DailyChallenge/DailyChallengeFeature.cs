/*
 * Answers a GET that asks for a player's daily challenge and a PUT that changes it. Both turn the
 * request into a Visit, which holds the player's diary and the dates everything else is reckoned
 * from, and both end in Describe. A PUT first applies what was played or collected, then the test
 * hacks, so its answer shows the new state. Stars, tiles and gifts live in the Diary; the rules
 * come from the tuning at the time of the request.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server.DailyChallenge;

/// <summary>
/// Gives the rules of the daily challenge, and remembers each player's stars, month tiles and gifts. Both routes send
/// the same whole answer, for the month that the request names.
/// </summary>
sealed class DailyChallengeFeature(Backend server)
{
    const string Path = "/api/word/daily_challenges/1";
    /// <summary>
    /// These names serve three times: as members of the request, as keys in the diary and as
    /// members of the answer.
    /// </summary>
    const string WeeklyGift = "last_weekly_collected", MonthlyGift = "last_monthly_collected";

    static readonly string[] MonthTiles =
    [
        "Monkey", "Rabbit", "Ant", "Snake", "Beaver", "Snail", "Flamingo", "Woodpecker", "Horse", "Lizard", "Fox",
        "Moose", "Pig", "Goat", "Rooster", "Bat", "Squirrel", "Rat",
    ];

    /// <summary>
    /// Tell refuses these while hacks are off, so a key that Hack acts on has to be listed here
    /// too. "hack_time" is not among them: Read then ignores it and goes by the clock.
    /// </summary>
    static readonly string[] Hacks =
        ["reset_month_tile", "fill_stars", "reset_progress", "hack_collection", "hack_month_stars", "hack_week_stars"];

    static readonly JsonSerializerOptions Names = new() { PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower };
    static readonly CultureInfo Invariant = CultureInfo.InvariantCulture;

    /// <summary>
    /// A section can be claimed only once, so a second instance on the same tuning would throw.
    /// </summary>
    readonly Func<Economy> economy = server.Tuning.Section<Economy>("daily_challenge");

    /// <param name="Month">The first day of the month that the request names.</param>
    sealed record Visit(Diary Diary, string Period, DateOnly Today, DateOnly Month)
    {
        /// <summary>
        /// Sunday counts as 0, so a Wednesday goes back 3 days and a Sunday stays.
        /// </summary>
        public DateOnly Sunday => Today.AddDays(-(int)Today.DayOfWeek);
        public int DaysOfMonth => DateTime.DaysInMonth(Month.Year, Month.Month);

        /// <summary>
        /// The day, if it isn't still to come. Tomorrow may have begun for the player already, since their time zone is
        /// rounded.
        /// </summary>
        public DateOnly Possible(DateOnly day) =>
            day.DayNumber <= Today.DayNumber + 1 ? day : throw Wrong.Request($"{day:O} is still to come");
    }

    public static void Plug(Backend server)
    {
        var challenges = new DailyChallengeFeature(server);
        server.Records.Execute(Diary.Tables);
        server.Routes.MapGet(Path, (Caller caller, HttpRequest request) => challenges.Ask(caller, request.Query));
        server.Routes.MapPut(Path, (Caller caller, Body body) => challenges.Tell(caller, body));
    }

    /// <summary>
    /// The query is wrapped as a body of texts, so that Read serves both routes.
    /// </summary>
    JsonObject Ask(Caller caller, IQueryCollection query) => server.Records.Transact(() => Reply.Success(Describe(
        Read(caller, new(new(query.Select(asked => KeyValuePair.Create(asked.Key, (JsonNode?)$"{asked.Value}"))))))));

    JsonObject Tell(Caller caller, Body body) => server.Records.Transact(() =>
    {
        var visit = Read(caller, body);
        // Refused before anything is taken, so stars sent along with a forbidden hack aren't
        // stored either.
        if (Hacks.Any(body.Has) && !economy().AllowHacks)
            return Reply.Refusal(Describe(visit));

        Take(body, visit);
        Hack(body, visit);
        return Reply.Success(Describe(visit));
    });

    Visit Read(Caller caller, Body request)
    {
        var diary = new Diary(server.Records, caller.Own(request.Number("user_id")));
        var period = request.Text("period") is ("m" or "e") and var known
            ? known
            : throw Wrong.Request("The period is 'm' or 'e'");
        // At 23:00 UTC, a time zone of 2 makes it the next day already.
        var today = economy().AllowHacks && request.Has("hack_time")
            ? DayOf(request, "hack_time")
            : DateOnly.FromDateTime(server.Now.UtcDateTime.AddHours(request.Number("timezone", -14, 14)));
        var month = new DateOnly(today.Year, today.Month, 1);
        // Without a month in the request, the one of the player's today stays. A parsed month
        // falls on its first day, as Visit needs.
        if (request.Has("month") && !DateOnly.TryParseExact(request.Text("month"), "yyyy-MM", Invariant, 0, out month))
            throw Wrong.Request("The month is written as 2026-12");
        return new(diary, period, today, month);
    }

    static DateOnly DayOf(Body request, string name) =>
        DateTime.TryParse(request.Text(name), Invariant, out var time) && time.Year > 1
            ? DateOnly.FromDateTime(time)
            : throw Wrong.Request($"'{name}' is no date");

    static void Take(Body body, Visit visit)
    {
        if (body.Has("stars") || body.Has("day"))
        {
            // Day 1 is the month itself, hence the 1 taken off.
            var day = visit.Possible(visit.Month.AddDays(body.Number("day", 1, visit.DaysOfMonth) - 1));
            visit.Diary.Add(new(day, visit.Period, body.Number("stars", 0, 3)));
        }

        if (body.Has("current_month_tile"))
        {
            var tile = body.Text("current_month_tile");
            visit.Diary.AddTile(
                MonthTiles.Contains(tile) ? tile : throw Wrong.Request("No month has this tile"),
                visit.Possible(visit.Month));
        }

        foreach (var gift in new[] { WeeklyGift, MonthlyGift }.Where(body.Has))
        {
            // Only checks the date; the diary keeps the text as the game sent it, and Days returns
            // it.
            visit.Possible(DayOf(body, gift));
            visit.Diary.Collect(gift, body.Text(gift));
        }
    }

    /// <summary>
    /// Resets come before fills, so a request with both ends up filled. Days to come aren't turned
    /// down here, unlike in Take.
    /// </summary>
    static void Hack(Body body, Visit visit)
    {
        if (body.Asks("reset_month_tile"))
            visit.Diary.ForgetTileOf(visit.Month);
        if (body.Asks("reset_progress"))
            visit.Diary.ForgetProgress();
        if (body.Has("fill_stars"))
            visit.Diary.Fill(visit.Month, Math.Min(body.Number("fill_stars"), visit.DaysOfMonth));
        if (body.Asks("hack_month_stars"))
            visit.Diary.Fill(visit.Month, visit.DaysOfMonth);
        if (body.Asks("hack_week_stars"))
            visit.Diary.Fill(visit.Sunday, 7);
        foreach (var tile in body.Asks("hack_collection") ? MonthTiles : [])
            visit.Diary.AddTile(tile, visit.Month);
    }

    JsonObject Describe(Visit visit)
    {
        var rules = JsonSerializer.SerializeToNode(economy(), Names)!.AsObject();
        // Names writes AllowHacks in snake case, so this must match that spelling to keep the
        // switch out of the answer.
        rules.Remove("allow_hacks");
        return new()
        {
            ["economy"] = rules,
            ["month"] = visit.Month.ToString("yyyy-MM", Invariant),
            ["week"] = visit.Sunday.ToString("O"),
            ["month_data"] = Days(visit.Diary, visit.Month, visit.DaysOfMonth, day => day.Day, MonthlyGift),
            ["week_data"] = Days(visit.Diary, visit.Sunday, 7, day => (int)day.DayOfWeek, WeeklyGift),
            ["zoo_tile_data"] = new JsonObject { ["collection"] = JsonSerializer.SerializeToNode(visit.Diary.Tiles) },
        };
    }

    /// <summary>
    /// The stars of some days. A period that wasn't played is left out: the game takes even 0 stars for a finished
    /// level.
    /// </summary>
    static JsonObject Days(Diary diary, DateOnly first, int count, Func<DateOnly, int> number, string gift)
    {
        var days = new JsonObject();
        foreach (var result in diary.Results(first, count))
            (days[$"{number(result.Day)}"] ??= new JsonObject())[result.Period] = result.Stars;
        if (diary.Collected(gift) is { } said)
            days[gift] = said;
        return days;
    }
}
