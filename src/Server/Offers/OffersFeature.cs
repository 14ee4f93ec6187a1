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
    /// <summary>How long before Greenwich the first time zone begins a day, and how long after it the last.</summary>
    const int FirstZoneHours = 14, LastZoneHours = 12;

    public static void Plug(Backend server)
    {
        server.Records.Execute(Runs.Table);
        var sales = server.Tuning.Section<Sales>("sales");
        var (rushes, frames) = (new Runs(server.Records, "coin_rush"), new Runs(server.Records, "bundles"));

        server.SettingsShapers.Add(settings =>
        {
            if (Coming(rushes, sales().CoinRush) is { } run &&
                settings["snake_promo_sale"]?["snake_promo"] is JsonObject rush)
                rush["sch"] = new JsonObject { ["d"] = (int)run.Length.TotalMinutes, ["sd"] = StartOf(run) };
        });

        server.KnobShapers.Add((knobs, _) =>
        {
            if (Coming(frames, sales().Bundles) is not { } run || knobs["word_gameplay"] is not JsonObject gameplay ||
                gameplay["lt_sb_v2"] is not JsonObject bundles)
                return;

            var days = (int)Math.Ceiling(run.Length.TotalDays);
            bundles["sch"] = new JsonArray(new JsonObject { ["d"] = StartOf(run), ["du"] = days });
        });

        // A run has begun as soon as the first time zone reaches its start, and stays until the last reaches its end.
        Run? Coming(Runs runs, Schedule? schedule)
        {
            var worldwide = schedule == null ? null : schedule with { GraceHours = FirstZoneHours + LastZoneHours };
            var now = server.Now.AddHours(FirstZoneHours);
            return runs.At(now, worldwide)?.Run ?? (worldwide == null ? null : runs.Next(now, worldwide));
        }
    }

    /// <summary>The start, written without a time zone: every player has it at that hour of their own day.</summary>
    static string StartOf(Run run) => run.Start.ToString("MM/dd/yyyy HH:mm:ss", CultureInfo.InvariantCulture);
}
