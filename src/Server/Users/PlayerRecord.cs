using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Users;

/// <summary>The game uploads every member of its record as text, and wants some of them back in another form.</summary>
static class PlayerRecord
{
    /// <summary>What the server reads of a record: numbers from 0 to these.</summary>
    static readonly Dictionary<string, decimal> Highest = new()
    {
        ["level"] = 1_000_000,
        ["stars"] = int.MaxValue,
        ["credits"] = 1_000_000_000_000_000,
        ["total_purchase"] = 1_000_000_000,
        [Edition] = int.MaxValue,
    };

    /// <summary>
    /// What the game keeps of a player beside the record's other members. It comes only when it has changed, and is
    /// sent only with a record that replaces the game's own.
    /// </summary>
    const string Settings = "settings";

    /// <summary>Counts the records that a game has sent.</summary>
    const string Edition = "edition";

    /// <summary>
    /// How far a restored record is ahead of the player before it. Two copies of one player never drift so far apart.
    /// </summary>
    const int EditionsPerRestore = 10_000;

    /// <summary>
    /// How long a record may be without its settings, in characters. That of a keen player has 14,000, and grows slowly
    /// over the years. Each of their requests reads it while all others wait.
    /// </summary>
    const int Longest = 200_000;

    static readonly HashSet<string> Counters =
    [
        "mg_play_ct", "mg_ads_ct", "mg_hnts_ct",
        "total_hnts", "free_hnts", "str_hints", "dc_hnts", "total_hntpck", "total_mga_hnt", "ch_no_hnts",
        "hnts_used_ch", "total_ivds", "www_ts", "www_prg", "www_col",
        "ab_curr_coll_ind", "ab_tot_coll_com", "ab_next_lvl", "ab_tot_red",
    ];

    static readonly HashSet<string> Objects = ["pb", "treasure_chest"];

    /// <summary>Answers 400 for a record that could never be given back, or that no true one could overtake.</summary>
    public static void Check(JsonObject record)
    {
        foreach (var (name, most) in Highest)
        {
            if (record.ContainsKey(name) && !(Read($"{record[name]}") is >= 0 and var number && number <= most))
                throw Wrong.Request($"A record's '{name}' is a number from 0 to {most}");
        }

        if (Objects.FirstOrDefault(name => $"{record[name]}" is ['{', .., '}'] text && Body.Parse(text) == null)
            is { } unfit)
            throw Wrong.Request($"The object in '{unfit}' can't be read");
        if (SettingsOf(record) is { } settings &&
            (record[Settings]!.GetValueKind() != JsonValueKind.String || Body.Parse(settings) == null))
            throw Wrong.Request("The settings can't be read");
        if (record.Where(member => member.Key != Settings)
            .Sum(member => member.Key.Length + (member.Value?.ToJsonString().Length ?? 0)) > Longest)
            throw Wrong.Request("No player's record is as long");
    }

    /// <summary>The settings as the game has sent them; null for a record that came without any.</summary>
    public static string? SettingsOf(JsonObject record) => $"{record[Settings]}" is not "" and var text ? text : null;

    /// <summary>Whether the game should send its settings again, though they haven't changed.</summary>
    public static bool LacksSettings(JsonObject record) => record[Edition] != null && SettingsOf(record) == null;

    /// <summary>
    /// Gives a new record the settings of the last one. A game leaves them out when they haven't changed or are too
    /// long; an older version, which counts no editions, sends none.
    /// </summary>
    /// <returns>False if they may be those of another copy of the player, which has synced since.</returns>
    public static bool KeepSettings(JsonObject uploaded, JsonObject kept)
    {
        if (uploaded[Edition] == null || uploaded.ContainsKey(Settings))
            return true;

        uploaded[Settings] = kept[Settings]?.DeepClone();
        return Number(uploaded, Edition) == Number(kept, Edition) + 1;
    }

    /// <summary>Makes a restored record newer than all that its game may still send of the player before it.</summary>
    public static void Supersede(JsonObject restored, JsonObject former) =>
        restored[Edition] = $"{Number(former, Edition) + EditionsPerRestore:0}";

    /// <summary>What doesn't fit its form is left out: the game then keeps what it has.</summary>
    public static JsonObject ForGame(JsonObject record)
    {
        var user = new JsonObject();
        var alphabet = new JsonObject();
        foreach (var (name, value) in record.Where(member => member.Key != Settings))
        {
            var form = Counters.Contains(name) ? AsCounter(value)
                : Objects.Contains(name) ? AsObject(value)
                : value?.DeepClone();
            if (form != null)
                (name.StartsWith("ab_") ? alphabet : user)[name] = form;
        }

        if (alphabet.Count > 0)
            user["alphabet_progress"] = alphabet;
        return user;
    }

    /// <summary>
    /// Whether an uploaded record is behind the one that is kept. A game that was killed before it could save, or came
    /// back from an old copy, must not undo what was reached: it is told of the further record, and takes that over.
    /// What was paid for weighs more than levels, and the later of two equal records wins.
    /// </summary>
    public static bool IsBehind(JsonObject uploaded, JsonObject kept)
    {
        var isCounted = uploaded[Edition] != null;
        var later = Compare(Edition);
        if (isCounted && Math.Abs(later) > EditionsPerRestore / 2)
            return later < 0; // one of them is the player before a restore

        return (Compare("total_purchase"), Compare("level")) switch
        {
            (0, 0) => isCounted && later <= 0,
            (0, var levels) => levels < 0,
            var (paid, _) => paid < 0,
        };

        decimal Compare(string name) => Number(uploaded, name) - Number(kept, name);
    }

    /// <summary>Whether somebody has played since another record, and not just opened the game.</summary>
    public static bool IsPlayedOn(JsonObject record, JsonObject former) =>
        Highest.Keys.Any(name => name != Edition && Number(record, name) != Number(former, name));

    /// <summary>An award can also set a player back. The kept record follows, or the next sync would undo it.</summary>
    public static void Follow(Award award, JsonObject record)
    {
        var (name, value) = award.Kind switch
        {
            "level" => ("level", award.Amount),
            "total_purchase" => ("total_purchase", award.Amount / 100), // it counts cents
            _ => ("", null),
        };
        if (value is { } lower && lower < Number(record, name))
            record[name] = lower.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The awards and notices that the game has stored, by name; null where it doesn't say.</summary>
    public static HashSet<string>? GiftsHad(JsonObject said) =>
        Body.Parse($$"""{"had":{{said["gifts_had"]}}}""")?["had"] is JsonArray names
            ? [.. names.Select(name => $"{name}")]
            : null;

    public static decimal Number(JsonObject record, string name) => Number($"{record[name]}", name);

    /// <summary>
    /// What a member of a record says, within its bounds. It may have come here before they were checked.
    /// </summary>
    public static decimal Number(string said, string name) => Math.Clamp(Read(said) ?? 0, 0, Highest[name]);

    static decimal? Read(string said) =>
        decimal.TryParse(said, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;

    static JsonNode? AsCounter(JsonNode? value) => int.TryParse(value?.ToString(), out var number) ? number : null;

    static JsonObject? AsObject(JsonNode? value) => Body.Parse($"{value}");
}
