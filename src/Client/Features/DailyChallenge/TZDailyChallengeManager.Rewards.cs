using Glyphora.Client.Features.Cup;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>What the player gets for finishing a challenge.</summary>
public sealed record ChallengeReward(int Coins, int Apples);

// What stars bring: the reward of a finish, and the gifts of a week and of a month.
public sealed partial class TZDailyChallengeManager
{
    const string FREE_COINS_SOURCE = "Daily Challenge";
    const string RewardKey = "dc_unpaid_reward";

    DateTime lastWeekRewardCollected, lastMonthRewardCollected;

    public ChallengeZoo Zoo { get; }

    public bool IsWeekRewardAvailable => Status.ThisWeek > lastWeekRewardCollected;
    public bool IsMonthRewardAvailable => Status.ThisMonth > lastMonthRewardCollected;

    public int GetGoldenAppleReward() =>
        Econ!.ChallengeDefinition.GoldenRewards[Math.Clamp(CurrentLevel.Stars, 0, REQUIRED_STARS)];

    /// <summary>Pays the reward for the last finished challenge, once.</summary>
    /// <returns>What was paid; null if there was no reward.</returns>
    public ChallengeReward? CollectReward()
    {
        if (Json.Read<ChallengeReward>(CPlayerPrefs.GetString(RewardKey)) is not { } reward)
            return null;

        ForgetReward();
        if (reward.Apples > 0)
            Tournaments2Manager.Instance?.OnLevelComplete(reward.Apples);
        CurrencyController.CreditBeforeShow(reward.Coins, FREE_COINS_SOURCE,
            new Dictionary<string, object?> { ["Base Reward"] = reward.Coins });
        GoldenApplesManager.CreditBalance(reward.Apples, FREE_COINS_SOURCE, ignoreSubscriptionBonus: true,
            additionalParams: new Dictionary<string, object?>
            {
                ["Base Reward"] = reward.Apples,
                ["Daily Challenge"] = true,
            });
        return reward;
    }

    public void CollectWeeklyReward() => CollectGift(
        IsWeekRewardAvailable, "Weekly", GiftRewardSource.DailyChallenge_WeeklyReward, ChallengeUpdate.WeeklyGift);

    public void CollectMonthlyReward() => CollectGift(
        IsMonthRewardAvailable, "Monthly", GiftRewardSource.DailyChallenge_MonthlyReward, ChallengeUpdate.MonthlyGift);

    static void ForgetReward() => CPlayerPrefs.DeleteKey(RewardKey);

    /// <summary>Stores the reward until the player collects it, or gives it up for another try.</summary>
    void PromiseReward()
    {
        if (Econ!.ChallengeDefinition.CoinReward is > 0 and var coins)
            CPlayerPrefs.SetString(RewardKey, Json.Write(new ChallengeReward(coins, GetGoldenAppleReward())));
    }

    /// <summary>
    /// Gives the gift of a week or a month. The gift and its date are saved together, before the player opens the box.
    /// </summary>
    void CollectGift(bool isAvailable, string kind, GiftRewardSource source, string gift)
    {
        if (!isAvailable)
        {
            VLMDebug.Log(
                $"Error: trying to collect Daily Challenge {kind} Reward before it's ready. Aborting.", isError: true);
            return;
        }

        if (Meta.ShowUGUIFlyOut<TZGiftRewardPopup>() is not { } box)
            return;

        // If the player has left the result on the screen past midnight, the gift still counts for the day before.
        var now = IsDayRollover ? Status.Today.AddDays(1).AddSeconds(-1) : DateTimeCheat.Now;
        var update = new ChallengeUpdate(now, Status.PlayingDayMorning, Gift: gift);
        box.Setup(source);
        Apply(update);
        talk.Send(update);
    }
}
