using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Client;

/// <summary>One reward of a gift as it is shown, with the balance that it changes, before and after.</summary>
public sealed record GiftRewardUIParams(GiftReward Reward, decimal StartBalance, decimal EndBalance);

/// <summary>
/// Works out what a popup shows when a gift is opened. The player gets all rewards first. They are then shown one by
/// one, and each balance continues where the reward before it ended.
/// </summary>
public static class GiftReveal
{
    /// <summary>Gives the gift to the player and returns how to show that.</summary>
    public static List<GiftRewardUIParams> Open(IReadOnlyCollection<GiftReward> rewards, GiftRewardSource source)
    {
        KLVGiftRewardManager.CollectRewards(rewards, source, isShown: true);
        return ShowCollected(rewards);
    }

    /// <summary>
    /// Gives the player a gift that they open after the level. Until then, balances leave out its coins.
    /// </summary>
    public static List<GiftRewardUIParams> Wrap(IReadOnlyCollection<GiftReward> rewards, GiftRewardSource source)
    {
        var before = CurrencyController.GetBalance();
        var shown = Open(rewards, source);
        CurrencyController.InUnopenedGift = CurrencyController.GetBalance() - before;
        return shown;
    }

    /// <summary>How to show a gift that the player has already received.</summary>
    public static List<GiftRewardUIParams> ShowCollected(IReadOnlyCollection<GiftReward> rewards)
    {
        var running = rewards.GroupBy(Purse).ToDictionary(
            purse => purse.Key, purse => Balance(purse.First()) - purse.Sum(reward => reward.Amount));

        var shown = new List<GiftRewardUIParams>();
        foreach (var reward in rewards.Where(reward => reward.Amount != 0))
        {
            var start = running[Purse(reward)];
            running[Purse(reward)] += reward.Amount;
            shown.Add(new(reward, Math.Max(0, start), Math.Max(0, start + reward.Amount)));
        }

        return shown;
    }

    /// <summary>The balance that a reward changes. Rewards with the same result change the same one.</summary>
    static (GiftRewardType, object?) Purse(GiftReward reward) =>
        (reward.Type == PET_COINS || reward.CollectionItem is { IsCompleted: true } ? COINS : reward.Type, reward.Pet);

    static decimal Balance(GiftReward reward) => reward.Type switch
    {
        COINS or PET_COINS => CurrencyController.OpenBalance,
        COLLECTION when reward.CollectionItem is { IsCompleted: true } => CurrencyController.OpenBalance,
        PET_FOOD => App.Player.Food,
        GOLDEN_CURRENCY => App.Player.Stars,
        GEMS => App.Player.Gems,
        HINTS_A => App.Player.Hints,
        HINTS_B => App.Player.MegaHints,
        HINTS_C => App.Player.HintPicker,
        COLLECTABLE_CARD => reward.Pet?.Cards ?? 0,
        _ => reward.Amount,
    };
}
