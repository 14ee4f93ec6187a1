using System.Text.Json.Nodes;

namespace Glyphora.Server.Promotions;

/// <param name="Asset">Its icon, a file below <c>network_games</c>.</param>
/// <param name="Manual">If the first one has this, it is shown before all others instead of being drawn by lot.</param>
sealed record Promo(string PackageName, string Name, string Asset, bool Manual = false);

/// <summary>Which of our other games a player may be shown.</summary>
static class PromotionsFeature
{
    public static void Plug(Backend server)
    {
        var promos = server.Tuning.Section<List<Promo>>("promos");
        server.Routes.MapPost("/api/gotd", (Caller caller, Body body) =>
        {
            caller.OwnOrNew(body.Number("user_id", least: 1));
            var list = new JsonArray([.. promos().Select(Describe)]);
            return Reply.Success(new() { ["promos"] = list, ["status"] = "NON_INSTALLED" });
        });
    }

    static JsonObject Describe(Promo promo) => new()
    {
        ["package_name"] = promo.PackageName,
        ["name"] = promo.Name,
        ["asset"] = promo.Asset,
        ["manual"] = promo.Manual,
    };
}
