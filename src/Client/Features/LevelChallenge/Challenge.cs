using System.Globalization;

namespace Glyphora.Client.Features.LevelChallenge;

/// <summary>
/// The stored state of the level challenge. Only this device counts how many prizes are left, which get fewer as time
/// goes by.
/// </summary>
public static class Challenge
{
    const string Prefix = "LevelChallenge_";
    const string StampKey = "LevelChallengeEventEndTime", ShownKey = "LevelChallengePopupShown";
    const string StartKey = Prefix + "WinsRemainingCounterStartTime";

    static readonly Dictionary<string, int> Defaults = new()
    {
        ["NumWinners"] = 100,
        ["RequiredLevels"] = 100,
        ["Reward"] = 225,
        ["Reward_GoldCurrency"] = 50,
        ["WinsRemaining"] = 97,
        ["CompletedLevels"] = 0,
        ["WinsRemainingCounterInterval"] = 0,
        ["WinsRemainingCounterIntervalMin"] = 90,
        ["WinsRemainingCounterIntervalMax"] = 240,
        ["ChallengeCompleted"] = 0,
        ["Won"] = 0,
        ["LastProgressTimestamp"] = 0,
    };

    public static int NumWinners => Get("NumWinners");

    public static int RequiredLevels => Get("RequiredLevels");

    public static int Reward => Get("Reward");

    public static int RewardGoldenCurrency => Get("Reward_GoldCurrency");

    /// <summary>The prizes that were left when <see cref="GetWinsRemaining"/> last counted them.</summary>
    public static int WinsRemaining => Get("WinsRemaining");

    public static int CompletedLevels { get => Get("CompletedLevels"); set => Set("CompletedLevels", value); }

    /// <summary>Whether the player has reached the goal while there were prizes. This is never taken back.</summary>
    public static bool IsWon { get => Get("Won") == 1; set => Set("Won", value ? 1 : 0); }

    /// <summary>Whether the challenge is over: lost, or won and paid.</summary>
    public static bool ChallengeCompleted
    {
        get => Get("ChallengeCompleted") == 1;
        set => Set("ChallengeCompleted", value ? 1 : 0);
    }

    public static bool IsPrizeWaiting => IsWon && !ChallengeCompleted;

    public static bool LevelChallengePopupShown
    {
        get => Stage.Settings.GetInt(ShownKey) == 1;
        set => Stage.Settings.SetInt(ShownKey, value ? 1 : 0);
    }

    public static int LastProgressTimestampPref
    {
        get => Get("LastProgressTimestamp");
        set => Set("LastProgressTimestamp", value);
    }

    /// <summary>The run of the event to which the stored state belongs.</summary>
    public static string LevelChallengEventTimeStamp => Stage.Settings.GetString(StampKey);

    /// <summary>Begins a new run, with the server's numbers for the player's bucket.</summary>
    public static void Begin(string stamp, JsonDictionary economy)
    {
        DeletePlayerPrefs();
        Stage.Settings.SetString(StampKey, stamp);
        var bucket = economy.GetJsonDictionary("buckets")?.GetJsonDictionary(App.Player.PlayerBucket) ?? new();
        Take(economy, "num_winners", name: "NumWinners");
        Take(bucket, "levels_required", name: "RequiredLevels");
        Take(bucket, "reward", name: "Reward");
        Take(bucket, "golden_currency_reward", name: "Reward_GoldCurrency");
        Take(bucket, "num_prizes_remaining", name: "WinsRemaining", shift: Stage.Current.Dice.Next(-3, 3));
        Take(bucket, "cd_min", name: "WinsRemainingCounterIntervalMin");
        Take(bucket, "cd_max", name: "WinsRemainingCounterIntervalMax");

        static void Take(JsonDictionary data, string member, string name, int shift = 0)
        {
            if (data.Amount(member, -1) is >= 0 and var value)
                Set(name, Math.Max(value + shift, 0));
        }
    }

    /// <summary>
    /// Counts the prizes that are left. One goes for each interval that has passed, even while the game was closed.
    /// </summary>
    public static int GetWinsRemaining()
    {
        if (IsWon)
            return WinsRemaining;

        var now = DateTimeCheat.ServerNow;
        var stored = Stage.Settings.GetString(StartKey);
        if (!DateTime.TryParse(stored, CultureInfo.InvariantCulture, out var start))
            StartInterval(start = now);
        while (WinsRemaining > 0 && start.AddSeconds(Get("WinsRemainingCounterInterval")) is var end && end <= now)
        {
            Set("WinsRemaining", WinsRemaining - 1);
            StartInterval(start = end);
        }

        return WinsRemaining;
    }

    /// <summary>Pays the prize of a won challenge and marks the challenge as over, in one save.</summary>
    /// <returns>Whether there was a prize to pay.</returns>
    public static bool Collect()
    {
        if (!IsPrizeWaiting)
            return false;

        ChallengeCompleted = true;
        CurrencyController.CreditBeforeShow(Reward, "Level_Challenge");
        GoldenApplesManager.CreditBalance(RewardGoldenCurrency, "Level Challenge", ignoreSubscriptionBonus: true);
        return true;
    }

    /// <summary>Deletes the stored state. A prize that still waits is paid first.</summary>
    public static void DeletePlayerPrefs()
    {
        Collect();
        foreach (var key in Defaults.Keys.Select(name => Prefix + name).Concat([StampKey, ShownKey, StartKey]))
            Stage.Settings.DeleteKey(key);
    }

    static void StartInterval(DateTime start)
    {
        var least = Math.Max(Get("WinsRemainingCounterIntervalMin"), 1);
        var bound = Math.Max(Get("WinsRemainingCounterIntervalMax"), least);
        Stage.Settings.SetString(StartKey, VLMDateTime.SerializeInvariant(start));
        Set("WinsRemainingCounterInterval", Stage.Current.Dice.Next(least, bound));
    }

    static int Get(string name) => Stage.Settings.GetInt(Prefix + name, Defaults[name]);

    static void Set(string name, int value) => Stage.Settings.SetInt(Prefix + name, value);
}
