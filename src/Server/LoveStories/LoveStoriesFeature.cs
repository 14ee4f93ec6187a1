using System.Globalization;
using System.Text.Json.Nodes;

namespace Glyphora.Server.LoveStories;

/// <summary>
/// The game runs this event by itself. It only needs to know when the next run is, and reads that from its knobs.
/// </summary>
static class LoveStoriesFeature
{
    public static void Plug(Backend server) => server.KnobShapers.Add((knobs, level) =>
    {
        var run = server.Rota.At(server.Now).Concat(server.Rota.Next(server.Now))
            .Where(coming => coming.Entry.Type == "LoveStories" && level >= coming.Entry.UnlockLevel)
            .Select(coming => coming.Run).MinBy(coming => (coming.IsTakenOut, coming.Start));
        if (run == null || knobs["word_gameplay"] is not JsonObject gameplay ||
            (gameplay["l_s_e"] ??= new JsonObject()) is not JsonObject section)
            return;

        section["sch"] = new JsonObject
        {
            ["d"] = run.Start.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
            ["du"] = (int)Math.Ceiling(run.Length.TotalDays),
        };
    });
}
