namespace Glyphora.Server.Testers;

/// <summary>What testers have the server do to their own player.</summary>
static class TestersFeature
{
    public static void Plug(Backend server) =>
        server.TestRoutes.MapPost("/api/hacks/remote_notifications", (Caller caller, Body body) =>
            server.Records.Transact(() =>
            {
                var player = caller.Own(body.Has("support") ? IdOf(body.Text("support")) : body.Number("user_id"));
                Users.Gifts.Queue(player, "A test notification has arrived.");
                server.Records.Save(player);
                return Reply.Success();
            }));

    /// <summary>A support id is the player's own, in groups of three.</summary>
    static int IdOf(string support) => int.TryParse(support.Replace("-", ""), out var id)
        ? id
        : throw Wrong.Request("No such support id");
}
