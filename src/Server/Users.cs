using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server;

/// <summary>
/// Keeps a copy of every player in step with the game: takes the record it uploads, and answers with what the server
/// knows of the player, what it has for them, and the knobs.
/// </summary>
static class Users
{
    static readonly string[] KeptBesideTheRecord = ["bucket", "device_properties", "fb_auid", "ua", "user_agent"];

    public static void MapUsers(this IEndpointRouteBuilder routes, Records records, ProductFile product)
    {
        routes.MapPost("/api/users", (Upload upload) =>
            Sync(upload, () => records.FindByDevice(upload.Device) ?? NewPlayer(records, upload.Device)));

        routes.MapPut("/api/users/{id:int:min(1)}", (int id, Upload upload) =>
        {
            if (upload.Record == null)
                throw new BadHttpRequestException("The body needs the object 'user'");

            // A game that was at home on another server brings its id along.
            return Sync(upload, () => records.Find(id) ?? new Player(id, upload.Device, DateTimeOffset.UtcNow));
        });

        JsonObject Sync(Upload upload, Func<Player> find)
        {
            var offer = product.Current;
            return records.Transact(() =>
            {
                var player = find();
                if (player.Device != upload.Device)
                    throw new BadHttpRequestException("This player belongs to another device", 403);

                Take(upload, player);
                var user = Describe(player);

                // Nobody reads the reply to an upload that wants no update: what is sent only once has to wait.
                if (!upload.Asks("no_update"))
                    AddGifts(user, player, offer, records);

                records.Save(player);
                return Reply(user, offer);
            });
        }
    }

    /// <summary>Ids are drawn, not counted, so that players of different servers can meet on one.</summary>
    static Player NewPlayer(Records records, string device)
    {
        var id = 0;
        while (id == 0 || records.Find(id) != null)
            id = RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000);
        return new Player(id, device, DateTimeOffset.UtcNow);
    }

    static void Take(Upload upload, Player player)
    {
        foreach (var name in KeptBesideTheRecord)
        {
            if (upload.Body[name] is { } value)
                player.About[name] = value.DeepClone();
        }

        if (upload.Asks("hard_reset"))
            player.Record = upload.Record ?? [];
        else if (upload.Record != null && !PlayerRecord.IsBehind(upload.Record, player.Record))
            player.Record = upload.Record;

        player.Record.Remove("fb_access_token"); // a key to somebody's account, of no use here
    }

    static JsonObject Describe(Player player)
    {
        var user = PlayerRecord.ForGame(player.Record);
        user["id"] = $"{player.Id}";
        user["support"] = $"{player.Id:000-000-000}";
        user["first_installed_at"] = player.Created.ToUnixTimeSeconds();
        return user;
    }

    static void AddGifts(JsonObject user, Player player, Product offer, Records records)
    {
        var awards = offer.Awards.Where(award => IsDue(award.Player, $"award {award.Id}")).ToList();
        var notices = offer.Notices.Where(notice => IsDue(notice.Player, $"notice {notice.Id}")).ToList();

        foreach (var award in awards)
            PlayerRecord.Follow(award, player.Record);

        if (awards.Count > 0)
            user["awards"] = new JsonArray([.. awards.Select(award => new JsonObject
            {
                ["kind"] = award.Kind,
                ["amount"] = award.Amount ?? 0,
                ["contents"] = award.Contents,
            })]);
        if (notices.Count > 0)
            user["notices"] = new JsonArray([.. notices.Select(notice => new JsonObject
            {
                ["msg"] = notice.Msg,
                ["ack"] = notice.Ack,
                ["loc"] = notice.Loc,
            })]);

        bool IsDue(int? only, string item) => (only ?? player.Id) == player.Id && records.MarkSent(player, item);
    }

    static JsonObject Reply(JsonObject user, Product offer)
    {
        var reply = new JsonObject
        {
            ["meta"] = new JsonObject { ["versions"] = new JsonObject { ["knobs"] = "1" } },
            ["user"] = user,
            ["data"] = new JsonObject { ["knobs"] = JsonSerializer.SerializeToNode(offer.Knobs) },
            ["srv_time"] = DateTimeOffset.UtcNow.ToUnixTimeSeconds(),
        };
        if (offer.NoServerData)
            reply["no_server_data"] = true;
        return reply;
    }
}

/// <summary>What the game sends at a sync.</summary>
sealed record Upload(string Device, JsonObject Body)
{
    static readonly JsonDocumentOptions Strict = new() { AllowDuplicateProperties = false };

    /// <summary>The player's record. A game that is new to the server sends none.</summary>
    public JsonObject? Record => Body["user"] as JsonObject;

    public bool Asks(string flag) => Body[flag]?.GetValueKind() == JsonValueKind.True;

    public static async ValueTask<Upload> BindAsync(HttpContext context)
    {
        // Browsers let no foreign web page send this type, so none can write to a player's server behind their back.
        if (!context.Request.HasJsonContentType())
            throw new BadHttpRequestException("The body must be application/json", 415);

        try
        {
            var body = await JsonNode.ParseAsync(context.Request.Body, null, Strict, context.RequestAborted);
            _ = body?.ToJsonString(); // what can't be written again, such as half a character, is refused here
            return body is JsonObject upload && upload["device"] is JsonValue value &&
                value.TryGetValue(out string? device) && device.Trim() != ""
                ? new Upload(device, upload)
                : throw new BadHttpRequestException("The body needs the text 'device'");
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException)
        {
            throw new BadHttpRequestException(problem.Message);
        }
    }
}
