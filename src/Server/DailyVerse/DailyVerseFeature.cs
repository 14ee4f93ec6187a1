using System.Globalization;
using System.Text.Json.Nodes;

namespace Glyphora.Server.DailyVerse;

sealed record Verse(string Reference, string Quote);

/// <summary>A verse for every date, with the orchard in that date's season.</summary>
static class DailyVerseFeature
{
    const string DateFormat = "yyyy-MM-dd";
    const int LeastDays = 30, MostDays = 3653, LeapYear = 2000;

    static readonly string[] Seasons = ["winter", "spring", "summer", "autumn"];
    static readonly string[] Lights = ["golden", "mist", "sunset", "noon", "moonlit", "dawn"];

    public static void Plug(Backend server)
    {
        var year = new Lazy<Verse[]?>(() => Built.Read<Verse[]>("game/features/daily-verse/verses.json"));
        server.Routes.MapGet("/api/qotds/{date}", (string date, string? since, Caller caller) =>
        {
            var last = Read(date) ?? throw Wrong.Request($"A date is written {DateFormat}");
            var oldest = Read(since) ?? last;
            if (year.Value is not { } verses)
                return Reply.Refusal();

            // The game knows only the favourites that are in the reply, so it holds all that the caller was ever sent.
            // In the player's time zone, their first day may have been the one before the server's. On another server
            // it was earlier, which the game says.
            var met = server.Records.FindByDevice(caller.Device)?.Created.UtcDateTime.AddDays(-1);
            var began = Math.Min(last.DayNumber, met is { } day ? DateOnly.FromDateTime(day).DayNumber : int.MaxValue);
            var first = Math.Max(
                Math.Max(Math.Min(began - LeastDays + 1, oldest.DayNumber), last.DayNumber - MostDays + 1), 0);

            var quotes = new JsonObject();
            foreach (var each in Enumerable.Range(first, last.DayNumber - first + 1).Select(DateOnly.FromDayNumber))
                quotes[each.ToString(DateFormat, CultureInfo.InvariantCulture)] = new JsonArray(Describe(each, verses));
            return Reply.Success(new() { ["quotes"] = quotes });
        });
    }

    static DateOnly? Read(string? date) =>
        DateOnly.TryParseExact(date, DateFormat, CultureInfo.InvariantCulture, default, out var day) ? day : null;

    static JsonObject Describe(DateOnly date, Verse[] verses)
    {
        var verse = verses[new DateOnly(LeapYear, date.Month, date.Day).DayOfYear - 1];
        return new()
        {
            ["i"] = $"orchard-{Seasons[date.Month % 12 / 3]}-{Lights[date.DayNumber % Lights.Length]}.jpg",
            ["q"] = verse.Quote,
            ["t"] = verse.Reference,
        };
    }
}
