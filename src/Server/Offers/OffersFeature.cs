using System.Globalization;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Offers;

/// <summary>
/// When those sales take place for which the game needs fixed dates. For a sale without a schedule it is told none.
/// </summary>
sealed record Sales
{
    public Schedule? CoinRush { get; init; }

    public Schedule? Bundles { get; init; }
}

/// <summary>Writes the running or the next run of each scheduled sale into what the games are told.</summary>
static class OffersFeature
{
    /// <summary>From the end of a day in Greenwich to its end in the last time zone.</summary>
    const int LastZoneHours = 12;

    public static void Plug(Backend server)
    {
        var sales = server.Tuning.Section<Sales>("sales");

        server.SettingsShapers.Add(settings =>
        {
            if (Coming(sales().CoinRush) is { } run && settings["snake_promo_sale"]?["snake_promo"] is JsonObject rush)
                rush["sch"] = new JsonObject { ["d"] = (int)(run.End - run.Start).TotalMinutes, ["sd"] = StartOf(run) };
        });

        server.KnobShapers.Add((knobs, _) =>
        {
            if (Coming(sales().Bundles) is not { } run || knobs["word_gameplay"] is not JsonObject gameplay ||
                gameplay["lt_sb_v2"] is not JsonObject bundles)
                return;

            var days = (int)Math.Ceiling((run.End - run.Start).TotalDays);
            bundles["sch"] = new JsonArray(new JsonObject { ["d"] = StartOf(run), ["du"] = days });
        });

        Run? Coming(Schedule? schedule)
        {
            var now = server.Now.AddHours(-LastZoneHours);
            return schedule?.Latest(now) is not { } latest ? schedule?.RunOf(0)
                : now < latest.End ? latest
                : schedule.RunOf(latest.Index + 1);
        }
    }

    /// <summary>The start, written without a time zone: every player has it at that hour of their own day.</summary>
    static string StartOf(Run run) => run.Start.ToString("MM/dd/yyyy HH:mm:ss", CultureInfo.InvariantCulture);
}
