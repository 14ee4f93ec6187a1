using System.Globalization;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client;

/// <param name="Text">The new name of a "name_change" award.</param>
/// <param name="Gift">The server's name for it; empty when it has none, or when it isn't the server's.</param>
public readonly record struct Award(string Id, string Kind, decimal Amount, string? Text = null, string Gift = "");

/// <summary>The buttons that a notice asks for.</summary>
public enum PromptType
{
    OK,
    CLOSE,
    OK_CLOSE,
}

/// <param name="Localize">The message is the key of a text.</param>
public sealed record MessageParams(string Message = "", PromptType Prompt = PromptType.OK, bool Localize = false)
{
    public override string ToString() =>
        $"[MessageParams] Message={Message}, Prompt={Prompt}, Localize={Localize}";
}

// What the server grants the player and tells them. Both wait in lists that survive a restart until they were shown.
public sealed partial class ServerHandler
{
    const string AwardKey = "awards_available";
    const string MissedMessagesKey = "missed_messages";

    /// <summary>In characters, of a notice or an award as it is sent. No popup could show more.</summary>
    const int LongestElement = 4000;

    /// <summary>Nobody reads more; the newest count.</summary>
    const int MostNotices = 20;

    readonly List<Award> currentAwards = [];
    readonly List<MessageParams> parsedMessages = [];

    /// <summary>New awards wait to be shown.</summary>
    public event Action? OnAwardsArrived;

    /// <summary>The awards that the player hasn't collected yet, in the order in which they are shown.</summary>
    public static IReadOnlyList<Award> Awards => Instance.currentAwards;

    /// <summary>The notices that the player hasn't seen yet.</summary>
    public IReadOnlyList<MessageParams> ParsedMessages => parsedMessages;

    /// <summary>Applies at once what needs no collecting, and lets the rest wait for the player.</summary>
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
                TellHad(gift); // there is nothing to collect
        }

        SaveCurrent();
        OnAwardsArrived?.Invoke();
    }

    /// <summary>For testers: grants an award as if the server had sent it.</summary>
    public void HackAGoddamnAward(Award award) => ProcessAwards(new()
    {
        ["awards"] = new List<object?>
        {
            new Dictionary<string, object?> { ["kind"] = award.Kind, ["amount"] = $"{award.Amount}" },
        },
    });

    public void AddAward(Award award)
    {
        currentAwards.Add(award);
        SaveCurrent();
    }

    public void DeleteAward(string id)
    {
        var place = currentAwards.FindIndex(award => award.Id == id);
        if (place < 0)
            return;

        TellHad(currentAwards[place].Gift);
        currentAwards.RemoveAt(place);
        SaveCurrent();
    }

    /// <summary>The player has become another, who may have collected what still waits here.</summary>
    public void DropCollectedAwards()
    {
        if (currentAwards.RemoveAll(award => App.Player.GiftsHad.Contains(award.Gift)) > 0)
            SaveCurrent();
    }

    /// <summary>Credits what the player collects. Collecting the same award again gives nothing.</summary>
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
            TellHad(gift);
        }

        parsedMessages.RemoveRange(0, Math.Max(0, parsedMessages.Count - MostNotices));
        SaveMessages();
    }

    /// <summary>For whoever has shown the first notice.</summary>
    public void PopFirstMessage()
    {
        if (parsedMessages.Count == 0)
            return;

        parsedMessages.RemoveAt(0);
        SaveMessages();
    }

    /// <summary>An id that no other award has: the day and millisecond, and a number drawn for it.</summary>
    public static string NewAwardId()
    {
        var now = Stage.Current.Calendar.GetLocalNow();
        return $"{now.Year}-{now:MM}-{now:dd}_{now.Millisecond}-{Stage.Current.Dice.Next(999_999_999)}";
    }

    /// <summary>What the server gives comes with every reply until the player's record names it.</summary>
    static string GiftOf(object? element) =>
        new JsonDictionary(element as Dictionary<string, object?>).GetSafeString("id");

    /// <summary>It was collected, or waits for that.</summary>
    bool IsHad(string gift) =>
        gift != "" && (App.Player.GiftsHad.Contains(gift) || currentAwards.Exists(award => award.Gift == gift));

    static void TellHad(string gift)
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
                // In cents. There is nothing to collect, so it doesn't wait with the others.
                App.Player.TotalPurchased = int.Parse(amount) / 100f;
                AdsUIController.Instance?.HandlePurchase();
                Bus.Post(this, Notifications.UpdatePlayerVIPBar);
                return;
            case "name_change":
                var name = award.GetString("contents");
                ArgumentException.ThrowIfNullOrWhiteSpace(name, "contents");
                App.Player.Properties.ProfileName = name;
                LeaguesManager.DAO?.MyProfile.Name = name; // or the next profile that is sent would undo it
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
    }

    void SaveCurrent()
    {
        Stage.Settings.SetString(AwardKey, Json.Write(currentAwards.Select(award =>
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
        PrefsSerializationManager.SavePlayerPrefs();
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

    /// <summary>The wire and the settings hold notices in the same form. What isn't one is left out.</summary>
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

    void SaveMessages()
    {
        var stored = parsedMessages.Select(notice => new Dictionary<string, object>
        {
            ["msg"] = notice.Message, ["ack"] = notice.Prompt.ToString(), ["loc"] = notice.Localize,
        });
        Stage.Settings.SetString(MissedMessagesKey, Json.Write(stored));
        PrefsSerializationManager.SavePlayerPrefs();
    }
}
