using System.Globalization;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client;

/// <param name="Text">The new name of a "name_change" award.</param>
/// <param name="Gift">The server's id for this award; empty if there is none.</param>
public readonly record struct Award(string Id, string Kind, decimal Amount, string? Text = null, string Gift = "");

/// <summary>The buttons that a notice shows.</summary>
public enum PromptType
{
    OK,
    CLOSE,
    OK_CLOSE,
}

/// <param name="Localize">Whether the message is the key of a text.</param>
public sealed record MessageParams(string Message = "", PromptType Prompt = PromptType.OK, bool Localize = false)
{
    public override string ToString() =>
        $"[MessageParams] Message={Message}, Prompt={Prompt}, Localize={Localize}";
}

// Awards and notices from the server. They wait in stored lists until the player has seen them.
public sealed partial class ServerHandler
{
    const string AwardKey = "awards_available";
    const string MissedMessagesKey = "missed_messages";

    /// <summary>
    /// The most characters of a notice or an award, as the server sends it. No popup could show more.
    /// </summary>
    const int LongestElement = 4000;

    /// <summary>The most notices that wait. Older ones are dropped, since nobody reads so many.</summary>
    const int MostNotices = 20;

    readonly List<Award> currentAwards = [];
    readonly List<MessageParams> parsedMessages = [];

    /// <summary>Raised when new awards wait to be shown.</summary>
    public event Action? OnAwardsArrived;

    /// <summary>The awards that the player hasn't collected yet, in the order in which they are shown.</summary>
    public static IReadOnlyList<Award> Awards => Instance.currentAwards;

    /// <summary>The notices that the player hasn't seen yet.</summary>
    public IReadOnlyList<MessageParams> ParsedMessages => parsedMessages;

    /// <summary>
    /// Takes awards from a reply. Those that needn't be collected are applied at once, and the others wait for the
    /// player.
    /// </summary>
    public void ProcessAwards(Dictionary<string, object?> user)
    {
        if (!user.TryGetValue("awards", out var awards))
            return;

        foreach (var element in Elements(awards))
        {
            var gift = GiftOf(element);
            if (IsHad(gift))
                continue;

            Log.Try(() => Grant(element, gift), $"The award {Json.Write(element)} could not be granted");
            if (!IsHad(gift))
                NoteAsHad(gift); // nothing waits to be collected
        }

        OnAwardsArrived?.Invoke();
    }

    /// <summary>Lets testers grant an award, as if the server had sent it.</summary>
    public void HackAGoddamnAward(Award award) => ProcessAwards(new()
    {
        ["awards"] = new List<object?>
        {
            new Dictionary<string, object?> { ["kind"] = award.Kind, ["amount"] = $"{award.Amount}" },
        },
    });

    public void AddAward(Award award) => currentAwards.Add(award);

    public void DeleteAward(string id)
    {
        var place = currentAwards.FindIndex(award => award.Id == id);
        if (place < 0)
            return;

        NoteAsHad(currentAwards[place].Gift);
        currentAwards.RemoveAt(place);
    }

    /// <summary>
    /// Drops awards that are collected already. There may be some after an earlier progress was restored.
    /// </summary>
    void DropCollectedAwards() => currentAwards.RemoveAll(award => App.Player.GiftsHad.Contains(award.Gift));

    /// <summary>Credits an award that the player collects. Collecting the same one again gives nothing.</summary>
    public void CashOutAward(string id)
    {
        var place = currentAwards.FindIndex(award => award.Id == id);
        if (place < 0)
            return;

        Consumables.RewardPlayer(currentAwards[place].Kind, currentAwards[place].Amount, "Award");
        DeleteAward(id);
    }

    public void ProcessMessages(Dictionary<string, object?> user)
    {
        if (!user.TryGetValue("notices", out var notices))
            return;

        foreach (var element in Elements(notices))
        {
            var gift = GiftOf(element);
            if (!IsHad(gift))
                parsedMessages.AddRange(Messages(new List<object?> { element }));
            NoteAsHad(gift);
        }

        parsedMessages.RemoveRange(0, Math.Max(0, parsedMessages.Count - MostNotices));
    }

    /// <summary>Removes the first notice after it was shown.</summary>
    public void PopFirstMessage()
    {
        if (parsedMessages.Count == 0)
            return;

        parsedMessages.RemoveAt(0);
    }

    /// <summary>Makes an id that no other award has: from the day, the millisecond and a random number.</summary>
    public static string NewAwardId()
    {
        var now = DateTimeCheat.Now;
        return $"{now.Year}-{now:MM}-{now:dd}_{now.Millisecond}-{Stage.Current.Dice.Next(999_999_999)}";
    }

    /// <summary>
    /// The server's id of an award or a notice. The server sends it with every reply until the player's record names
    /// this id.
    /// </summary>
    static string GiftOf(object? element) =>
        new JsonDictionary(element as Dictionary<string, object?>).GetSafeString("id");

    /// <summary>Whether a gift was collected, or waits to be collected.</summary>
    bool IsHad(string gift) =>
        gift != "" && (App.Player.GiftsHad.Contains(gift) || currentAwards.Exists(award => award.Gift == gift));

    static void NoteAsHad(string gift)
    {
        var had = App.Player.GiftsHad;
        if (gift != "" && !had.Contains(gift))
            App.Player.GiftsHad = [.. had, gift];
    }

    void Grant(object? element, string gift)
    {
        var award = new JsonDictionary(element as Dictionary<string, object?>);
        if (award.GetSafeString("kind") is not { Length: > 0 } kind)
            return;

        var amount = award.GetString("amount");
        if (decimal.TryParse(amount, NumberStyles.Any, null, out var sent))
            ArgumentOutOfRangeException.ThrowIfNegative(sent, nameof(amount));
        switch (kind)
        {
            case "level":
                ArgumentOutOfRangeException.ThrowIfGreaterThan(int.Parse(amount), Player.LastLevel, "level");
                App.Player.Level = int.Parse(amount);
                break;
            case "no_ads":
                AdsManager.HandlePurchase();
                AdsUIController.Instance?.HandlePurchase();
                break;
            case "total_purchase":
                // The amount is in cents. There is nothing to collect, so this award doesn't wait with the others.
                App.Player.TotalPurchased = int.Parse(amount) / 100f;
                AdsUIController.Instance?.HandlePurchase();
                Bus.Post(this, Notifications.UpdatePlayerVIPBar);
                return;
            case "name_change":
                var name = award.GetString("contents");
                ArgumentException.ThrowIfNullOrWhiteSpace(name, "contents");
                App.Player.Properties.ProfileName = name;
                LeaguesManager.DAO?.MyProfile.Name = name; // otherwise the next profile that is sent would undo it
                currentAwards.Add(new(NewAwardId(), kind, 0, name, gift));
                return;
            case "zoo_tiles":
                amount = "0";
                break;
        }

        currentAwards.Add(new(NewAwardId(), kind, decimal.Parse(amount, NumberStyles.Any), Gift: gift));
    }

    void LoadAwardsAndMessages()
    {
        foreach (var element in Elements(Json.Read(Stage.Settings.GetString(AwardKey))))
        {
            var award = new JsonDictionary(element as Dictionary<string, object?>);
            if (award.Contains("id"))
            {
                currentAwards.Add(new(
                    award.GetString("id"), award.GetString("kind"), award.GetDecimal("amount", 0),
                    award.Contains("text") ? award.GetString("text") : null, award.GetString("gift")));
            }
        }

        parsedMessages.AddRange(Messages(Json.Read(Stage.Settings.GetString(MissedMessagesKey))));
        DropCollectedAwards();
        SavedRecords.Keep(AwardKey, currentAwards, Save);
        SavedRecords.Keep(MissedMessagesKey, parsedMessages, Save);
    }

    static void Save(List<Award> awards)
    {
        Stage.Settings.SetString(AwardKey, Json.Write(awards.Select(award =>
        {
            var stored = new Dictionary<string, string>
            {
                ["id"] = award.Id, ["amount"] = award.Amount.ToString(), ["kind"] = award.Kind,
            };
            if (award.Text != null)
                stored["text"] = award.Text;
            if (award.Gift != "")
                stored["gift"] = award.Gift;
            return stored;
        })));
    }

    static IEnumerable<object?> Elements(object? list)
    {
        foreach (var element in list as List<object?> ?? [])
        {
            if (Json.Write(element) is { Length: > LongestElement } text)
                Log.Warning($"{text[..80]}… is too long to be shown, and is left out.");
            else
                yield return element;
        }
    }

    /// <summary>
    /// Reads notices, which have the same form in replies and in the settings. Those that can't be read are left out.
    /// </summary>
    static IEnumerable<MessageParams> Messages(object? notices)
    {
        foreach (var element in Elements(notices))
        {
            var notice = new JsonDictionary(element as Dictionary<string, object?>);
            if (notice.Contains("msg") && Enum.TryParse<PromptType>(notice.GetString("ack"), out var prompt) &&
                Enum.IsDefined(prompt))
                yield return new(notice.GetString("msg"), prompt, notice.GetBool("loc"));
            else
                Log.Warning($"The notice {Json.Write(element)} could not be read");
        }
    }

    static void Save(List<MessageParams> notices)
    {
        var stored = notices.Select(notice => new Dictionary<string, object>
        {
            ["msg"] = notice.Message, ["ack"] = notice.Prompt.ToString(), ["loc"] = notice.Localize,
        });
        Stage.Settings.SetString(MissedMessagesKey, Json.Write(stored));
    }
}
