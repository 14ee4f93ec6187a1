using System.Text.Json;
using System.Text.Json.Nodes;
using Glyphora.Server.Members;

namespace Glyphora.Server.Users;

sealed record Award(string Id, string Kind, decimal? Amount = null, string? Contents = null, int? Player = null);

sealed record Notice(string Id, string Msg, string Ack = "OK", bool Loc = false, int? Player = null);

/// <summary>
/// Goods and messages from the tuning, of which every player gets each once, and messages to a single player.
/// </summary>
sealed class Gifts(Backend server)
{
    const string Queued = "notices";

    readonly Func<List<Award>> offeredAwards = server.Tuning.Section<List<Award>>("awards");
    readonly Func<List<Notice>> offeredNotices = server.Tuning.Section<List<Notice>>("notices");

    /// <summary>The player's next sync brings it. Whoever calls this saves the player.</summary>
    public static void Queue(Player player, Notice notice)
    {
        player.About[Queued] ??= new JsonArray();
        player.About[Queued]!.AsArray().Add(JsonSerializer.SerializeToNode(notice));
    }

    public void AddTo(JsonObject user, Player player)
    {
        var awards = offeredAwards().Where(award => IsDue(award.Player, $"award {award.Id}")).ToList();
        var notices = offeredNotices().Where(notice => IsDue(notice.Player, $"notice {notice.Id}"))
            .Concat(player.About[Queued].Deserialize<Notice[]>() ?? []).ToList();
        player.About.Remove(Queued);

        foreach (var award in awards)
        {
            PlayerRecord.Follow(award, player.Record);
            if (award.Kind == "name_change" && Typed.Name(award.Contents ?? "") is { Length: > 0 } name)
                server.Roster.Save(server.Roster.Of(player) with { Name = name });
        }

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

        bool IsDue(int? only, string item) => (only ?? player.Id) == player.Id && server.Records.Once(player, item);
    }
}
