using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Glyphora.Server.CategoryPacks;

/// <summary>The days of every year in which a pack can be unlocked.</summary>
sealed record Season(int Pack, int Month, int Day, int Days) : IJsonOnDeserialized
{
    /// <summary>When the running season began or, outside of it, when the next one begins.</summary>
    public DateTime StartAround(DateTime now) => Enumerable.Range(now.Year - 1, 3)
        .Select(year => new DateTime(year, Month, Day)).First(start => now <= start.AddDays(Days));

    public void OnDeserialized()
    {
        const int commonYear = 2001;
        if (Month is < 1 or > 12 || Day < 1 || Day > DateTime.DaysInMonth(commonYear, Month) || Days is < 1 or > 365)
            throw new JsonException("A season begins on a day that every year has, and lasts from 1 to 365 days.");
    }
}

/// <summary>Tells the game with its knobs when the seasonal packs are there. The game knows only whole dates.</summary>
static class CategoryPacksFeature
{
    public static void Plug(Backend server)
    {
        var seasons = server.Tuning.Section<Dictionary<string, Season>>("seasonal_packs");
        server.KnobShapers.Add((knobs, _) =>
        {
            if (seasons().Count > 0 && knobs["word_gameplay"] is JsonObject game && game["cat"] is JsonObject packs &&
                packs["ltc"] is null or JsonArray { Count: 0 })
                packs["ltc"] = new JsonArray([.. seasons().Values.Select(Describe)]);
        });

        JsonObject Describe(Season season) => new()
        {
            ["id"] = season.Pack,
            ["start_date"] = season.StartAround(server.Now.UtcDateTime).ToString("s"),
            ["duration"] = season.Days,
        };
    }
}
