using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.CategoryPacks;

// Packs are discovered and bought, and finishing some of them reaches a goal.
public sealed partial class CategoryPacksManager
{
    const decimal UnknownPackCost = 2000;

    /// <summary>Whether the player could pay, and for which pack.</summary>
    public event Action<bool, int>? OnPackPurchaseComplete;

    /// <summary>The pack of the last purchase; -1 when that failed.</summary>
    public int PackNewlyPurchased { get; private set; } = NoPack;

    public bool HasNewlyDiscoveredPacks => PackData.PackList.Any(pack => IsPackNewlyDiscovered(pack.PackId));

    /// <summary>How many packs are to be finished for the next gift.</summary>
    public int RewardTargetPacks
    {
        get => App.Player.Properties.CategoryRewardTargetPacks;
        set => App.Player.Properties.CategoryRewardTargetPacks = value;
    }

    public int RewardCurrentPacks
    {
        get => App.Player.Properties.CategoryRewardCurrentPacks;
        set => App.Player.Properties.CategoryRewardCurrentPacks = value;
    }

    /// <summary>A bit for each pack that the player has seen on the list.</summary>
    static int PacksDiscovered
    {
        get => Stage.Settings.GetInt(PREFKEY_DISCOVEREDPACKS);
        set => Stage.Settings.SetInt(PREFKEY_DISCOVEREDPACKS, value);
    }

    public bool IsPackNewlyDiscovered(int packId)
    {
        if (IsPackOwned(packId))
            SetPackDiscovered(packId);
        return GetPackInfo(packId) is { IsAvailable: true } && (PacksDiscovered & 1 << packId) == 0;
    }

    public void SetPackDiscovered(int packId) => PacksDiscovered |= 1 << packId;

    public decimal GetPackUnlockCost(int packId) => GetPackInfo(packId)?.Cost ?? UnknownPackCost;

    public void SetPackOwned(int packId) =>
        PackLevelProgress = PackLevelProgress.With(packId, Math.Max(GetPackProgress(packId), 0));

    /// <summary>A pack is sold once. Whether it is in season is for the list to know.</summary>
    public void PurchasePack(int packToPurchase)
    {
        if (IsPackOwned(packToPurchase))
            return;

        PackNewlyPurchased = packToPurchase; // the report of the spent coins names it
        var isPaid = CurrencyController.DebitBalance(
            GetPackUnlockCost(packToPurchase), EVENT_PROPERTY_CATEGORY_PACK, animated: false);
        if (isPaid)
        {
            SetPackOwned(packToPurchase);
            App.Player.SaveState();
        }
        else
            PackNewlyPurchased = NoPack;

        OnPackPurchaseComplete?.Invoke(isPaid, packToPurchase);
    }

    /// <summary>Counts the finished pack towards the goal. The caller credits the gift, and saves.</summary>
    /// <returns>The gift, when that has reached the goal.</returns>
    public CategoryCompletionReward? ResolveNewlyCompletedPack()
    {
        if (!IsPackNewlyCompleted)
            return null;

        PackNewlyCompleted = NoPack;
        if (++RewardCurrentPacks < RewardTargetPacks)
            return null;

        RewardCurrentPacks = 0;
        RewardTargetPacks =
            Math.Min(RewardTargetPacks + Econ.CategoryCompletionCountIncrease, Econ.CategoryCompletionGoalMax);
        return CategoryPackData.RewardBundleEcon[Stage.Dice.Next(CategoryPackData.RewardBundleEcon.Count)];
    }

    public void CreditGoalReward(CategoryCompletionReward chosenReward)
    {
        if (chosenReward.Rewards.TryGetValue(GameEventRewardType.Coins, out var coins))
            App.Player.AddCredits(coins, EVENT_PACK_COMPLETE);
        if (chosenReward.Rewards.TryGetValue(GameEventRewardType.GoldenCurrency, out var golden))
            GoldenApplesManager.CreditBalance((int)golden, EVENT_PACK_COMPLETE, ignoreSubscriptionBonus: true);
    }
}
