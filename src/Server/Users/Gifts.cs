using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Glyphora.Server.Members;

namespace Glyphora.Server.Users;

sealed record Award(string Id, string Kind, decimal? Amount = null, string? Contents = null, int? Player = null)
    : IJsonOnDeserialized
{
    static readonly string[] Kinds =
    [
        "credits", "golden_currency", "gems", "hint_a", "hint_b", "hint_c", "pets_food", "no_ads", "name_change",
        "total_purchase", "pet_cards", "zoo_tiles", "level",
    ];

    public void OnDeserialized()
    {
        if (!Kinds.Contains(Kind))
            throw new JsonException($"There is no award \"{Kind}\". Known are: {string.Join(", ", Kinds)}.");
    }
}

sealed record Notice(string Id, string Msg, string Ack = "OK", bool Loc = false, int? Player = null);

/// <summary>
/// Goods and messages from the tuning, of which every player gets each once, and messages to a single player. They come
/// with every sync until the game says that it has them. A game that never says so is sent each of them once.
/// </summary>
sealed class Gifts(Backend server)
{
    const string Queued = "notices";

    readonly Func<List<Award>> offeredAwards = server.Tuning.Section<List<Award>>("awards");
    readonly Func<List<Notice>> offeredNotices = server.Tuning.Section<List<Notice>>("notices");

    /// <summary>Adds a message to the player's next sync. The caller has to save the player.</summary>
    public static void Queue(Player player, string message)
    {
        player.About[Queued] ??= new JsonArray();
        player.About[Queued]!.AsArray().Add(JsonSerializer.SerializeToNode(new Notice($"{Guid.NewGuid():N}", message)));
    }

    /// <summary>Gives a player the messages that wait for another, in place of their own.</summary>
    public static void HandOn(Player from, Player to) => to.About[Queued] = from.About[Queued]?.DeepClone();

    /// <param name="had">The gifts that the game says it has; null if it never says so.</param>
    public void AddTo(JsonObject user, Player player, HashSet<string>? had)
    {
        var awards = offeredAwards()
            .Where(award => !SetsBack(award, player) && IsDue(award.Player, Name(award))).ToList();
        var queued = (player.About[Queued].Deserialize<Notice[]>() ?? [])
            .Where(notice => had?.Contains(Name(notice)) != true).ToList();
        var notices = offeredNotices().Where(notice => IsDue(notice.Player, Name(notice))).Concat(queued).ToList();
        player.About.Remove(Queued);
        if (had != null && queued.Count > 0)
            player.About[Queued] = JsonSerializer.SerializeToNode(queued);

        foreach (var award in awards)
        {
            PlayerRecord.Follow(award, player.Record);
            if (award.Kind == "name_change" && Typed.Name(award.Contents ?? "") is { Length: > 0 } name)
                server.Roster.Save(server.Roster.Of(player) with { Name = name });
        }

        if (awards.Count > 0)
            user["awards"] = new JsonArray([.. awards.Select(award => new JsonObject
            {
                ["id"] = Name(award),
                ["kind"] = award.Kind,
                ["amount"] = award.Amount ?? 0,
                ["contents"] = award.Contents,
            })]);
        if (notices.Count > 0)
            user["notices"] = new JsonArray([.. notices.Select(notice => new JsonObject
            {
                ["id"] = Name(notice),
                ["msg"] = notice.Msg,
                ["ack"] = notice.Ack,
                ["loc"] = notice.Loc,
            })]);

        bool IsDue(int? only, string gift) => IsFor(player, only) && (had == null
            ? server.Records.Once(player, gift)
            : !had.Contains(gift) && !server.Records.WasSent(player, gift));
    }

    /// <summary>
    /// Whether a level is awarded to everybody, and this player has come further already, or has yet to say how far.
    /// Only who is named can be set back.
    /// </summary>
    static bool SetsBack(Award award, Player player) => award is { Kind: "level", Player: null } &&
        PlayerRecord.Number(player.Record, "level") is var reached && (reached == 0 || reached > award.Amount);

    /// <summary>What is meant for one player follows them to the device on which they go on.</summary>
    static bool IsFor(Player player, int? only) =>
        only is not { } id || id == player.Id || player.EarlierIds.Contains(id);

    static string Name(Award award) => $"award {award.Id}";

    static string Name(Notice notice) => $"notice {notice.Id}";
}
