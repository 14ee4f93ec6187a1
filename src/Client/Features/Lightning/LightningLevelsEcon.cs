using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Lightning;

/// <summary>The numbers of one run of the event: what the player has to do, and what they get for it.</summary>
public sealed record LightningLevelsEcon
{
    const int InsteadOfUnfitReward = 100;

    /// <summary>The largest number that the server may send. Larger ones couldn't be played.</summary>
    const int Most = 1_000_000;

    public int Reward { get; init; } = 200;

    public GameEventRewardType RewardType => GameEventRewardType.Coins;

    public int RequiredLevels { get; init; } = 10;

    /// <summary>The least number of ordinary levels between two lightning levels.</summary>
    public int IntervalMin { get; init; } = 3;

    public int IntervalMax { get; init; } = 7;

    public int SecondsPerWord { get; init; } = 15;

    /// <summary>Reads the server's numbers. A value that is missing or can't be used keeps its default.</summary>
    public static LightningLevelsEcon ParseEventEcon(Dictionary<string, object?>? data)
    {
        var usual = new LightningLevelsEcon();
        var economy = new JsonDictionary(data).Part("economy");
        var interval = economy.Part("interval");
        return new()
        {
            Reward = economy.GetDictionary("rew") is { } rewards ? Coins(rewards) : usual.Reward,
            RequiredLevels = Read(economy, "req_lvl", least: 1) ?? usual.RequiredLevels,
            IntervalMin = Read(interval, "min", least: 0) ?? usual.IntervalMin,
            IntervalMax = Read(interval, "max", least: 0) ?? usual.IntervalMax,
            SecondsPerWord = Read(economy, "sec_per_wd", least: 1) ?? usual.SecondsPerWord,
        };
    }

    static int Coins(Dictionary<string, object?> rewards)
    {
        var coins = rewards.FirstOrDefault(reward => reward.Key.Trim().ToLowerInvariant() == "coins");
        var amount = Json.As<int>(coins.Value) ?? 0;
        return amount is >= 0 and <= Most ? amount : InsteadOfUnfitReward;
    }

    static int? Read(JsonDictionary part, string name, int least)
    {
        if (part.Data.GetValueOrDefault(name) is not { } value)
            return null;
        if (Json.As<int>(value) is <= Most and var number && number >= least)
            return number;

        Log.Warning($"The lightning levels can't use {value} as \"{name}\".");
        return null;
    }
}
