using System.Text.Json.Nodes;

namespace Glyphora.Server.Promotions;

/// <summary>Which of our other games a player is shown. This server has none to show.</summary>
static class PromotionsFeature
{
    public static void Plug(Backend server) => server.Routes.MapPost("/api/gotd", (Caller caller, Body body) =>
    {
        caller.OwnOrNew(body.Number("user_id", least: 1));
        return Reply.Success(new() { ["promos"] = new JsonArray(), ["status"] = "NON_INSTALLED" });
    });
}
