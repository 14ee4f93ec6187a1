using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;
using Glyphora.Server.Restore;
using Microsoft.AspNetCore.Mvc;

namespace Glyphora.Server.Users;

/// <summary>
/// Keeps a copy of every player in step with the game: takes the record it uploads, and answers with what the server
/// knows of the player, what it has for them, and the knobs.
/// </summary>
sealed class UsersFeature(Backend server)
{
    static readonly string[] KeptBesideTheRecord = ["bucket", "device_properties", "fb_auid", "ua", "user_agent"];

    /// <summary>
    /// The longest upload in characters, and the longest text beside the record. A record has a few thousand, its
    /// settings some 20,000, and the texts beside it less than 200.
    /// </summary>
    const int LongestUpload = 600_000, LongestBeside = 4000;

    const int LargestUpload = 1 << 20;

    readonly Records records = server.Records;
    readonly Newcomers newcomers = new(server.Records);
    readonly Gifts gifts = new(server);
    readonly Func<Dictionary<string, JsonElement>> knobs =
        server.Tuning.Section<Dictionary<string, JsonElement>>("knobs");
    readonly Func<bool> noServerData = server.Tuning.Section<bool>("no_server_data");

    public static void Plug(Backend server)
    {
        server.Records.Execute(Newcomers.Table);
        var users = new UsersFeature(server);
        server.Routes.MapPost("/api/users", (Caller caller, Body upload) => users.Welcome(caller, upload));
        server.Routes.MapPut(
                "/api/users/{id:int:min(1)}", (int id, Caller caller, Body upload) => users.Update(id, caller, upload))
            .WithMetadata(new RequestSizeLimitAttribute(LargestUpload));
    }

    public static string SupportId(Player player) => $"{player.Id:000-000-000}";

    /// <summary>
    /// An id for a new player. Ids are drawn, not counted, so that players of different servers can meet on one.
    /// </summary>
    public static int DrawId(Records records)
    {
        var id = 0;
        while (id == 0 || records.Find(id) != null)
            id = RandomNumberGenerator.GetInt32(100_000_000, 1_000_000_000);
        return id;
    }

    /// <summary>When the player last reached or spent something, in seconds since 1970.</summary>
    public static long LastPlayed(Player player) =>
        (long?)player.About["last_played"] ?? player.Created.ToUnixTimeSeconds();

    /// <summary>The player as the game reads them.</summary>
    /// <param name="whole">Whether the game may need the settings, too, since its own record wasn't taken.</param>
    public static JsonObject Describe(Player player, bool whole)
    {
        var user = PlayerRecord.ForGame(player.Record);
        user["id"] = $"{player.Id}";
        user["support"] = SupportId(player);
        user["first_installed_at"] = player.Created.ToUnixTimeSeconds();
        if (whole && PlayerRecord.SettingsOf(player.Record) is { } settings)
            user["settings"] = settings;
        if (PlayerRecord.LacksSettings(player.Record))
            user["lacks_settings"] = true;
        return user;
    }

    /// <summary>A game that is new to the server sends no record.</summary>
    JsonObject Welcome(Caller caller, Body upload) => Sync(
        caller, upload, upload.Json["user"] as JsonObject,
        () => records.FindByDevice(caller.Device) ?? Admit(DrawId(records), caller));

    /// <summary>
    /// A game that was at home on another server brings its id along. If somebody here has the same one, or has taken
    /// it, the game is told 404, and asks for a new id.
    /// </summary>
    JsonObject Update(int id, Caller caller, Body upload) => Sync(caller, upload, upload.Object("user").Json, () =>
        (records.Find(id) ?? Admit(id, caller)) is var player && player.Device == caller.Device
            ? player
            : throw Wrong.Unknown("This id belongs to another device"));

    Player Admit(int id, Caller caller)
    {
        var player = new Player(id, caller.Device, server.Now);
        newcomers.Admit(player, caller.Sender);
        return player;
    }

    /// <summary>All that is wrong with an upload is found before it takes its turn at the records.</summary>
    JsonObject Sync(Caller caller, Body upload, JsonObject? record, Func<Player> find)
    {
        caller.MustBe(upload.Text("device"));
        if (upload.Json.ToJsonString().Length > LongestUpload)
            throw Wrong.Request("No player's record is as long");
        PlayerRecord.Check(record ?? []);
        foreach (var name in KeptBesideTheRecord)
        {
            if (upload.Json[name]?.ToJsonString().Length > LongestBeside)
                throw Wrong.Request($"No game's '{name}' is as long");
        }

        return records.Transact(() => Sync(upload, record, find()));
    }

    JsonObject Sync(Body upload, JsonObject? record, Player player)
    {
        var former = player.Record;
        var isTaken = Take(upload, record, player, out var hasOwnSettings);
        if (PlayerRecord.IsPlayedOn(player.Record, former))
            player.About["last_played"] = server.Now.ToUnixTimeSeconds();
        var user = Describe(player, whole: !isTaken);
        if (!hasOwnSettings)
            user["lacks_settings"] = true;
        if ($"{user["verified_email"]}" == "True" && !RestoreFeature.IsSignedIn(records, player))
            user.Remove("verified_email"); // after a loss of records, they have to sign in again

        // Nobody reads the reply to an upload that wants no update. An upload without a record says beside it which
        // gifts the game has.
        if (!upload.Asks("no_update"))
            gifts.AddTo(user, player, PlayerRecord.GiftsHad(player.Record) ?? PlayerRecord.GiftsHad(upload.Json));

        records.Save(player);
        return Answer(user);
    }

    /// <param name="hasOwnSettings">Whether the settings in the player's record belong to the rest of it.</param>
    /// <returns>Whether the player's record is the uploaded one now.</returns>
    static bool Take(Body upload, JsonObject? record, Player player, out bool hasOwnSettings)
    {
        hasOwnSettings = true;
        foreach (var name in KeptBesideTheRecord)
        {
            if (upload.Json[name] is { } value)
                player.About[name] = value.DeepClone();
        }

        var isTaken = upload.Asks("hard_reset") || record != null && !PlayerRecord.IsBehind(record, player.Record);
        if (isTaken)
        {
            record ??= [];
            hasOwnSettings = PlayerRecord.KeepSettings(record, player.Record);
            player.Record = record;
        }

        player.Record.Remove("fb_access_token"); // a key to somebody's account, of no use here
        return isTaken;
    }

    JsonObject Answer(JsonObject user)
    {
        var own = JsonSerializer.SerializeToNode(knobs())!.AsObject();
        var level = int.TryParse($"{user["level"]}", out var reached) ? reached : 1;
        server.KnobShapers.ForEach(shape => shape(own, level));

        var reply = new JsonObject
        {
            ["meta"] = new JsonObject { ["versions"] = new JsonObject { ["knobs"] = "1" } },
            ["user"] = user,
            ["data"] = new JsonObject { ["knobs"] = own },
            ["srv_time"] = server.Now.ToUnixTimeSeconds(),
        };
        if (noServerData())
            reply["no_server_data"] = true;
        return reply;
    }
}
