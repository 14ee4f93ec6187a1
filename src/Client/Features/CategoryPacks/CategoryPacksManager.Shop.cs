using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.CategoryPacks;

// Sells packs, and counts finished packs towards a goal.
public sealed partial class CategoryPacksManager
{
    const decimal UnknownPackCost = 2000;

    /// <summary>Raised after an attempt to buy a pack, with whether the player could pay and the pack's id.</summary>
    public event Action<bool, int>? OnPackPurchaseComplete;

    /// <summary>The pack that was bought last; -1 if the last attempt failed.</summary>
    public int PackNewlyPurchased { get; private set; } = NoPack;

    public bool HasNewlyDiscoveredPacks => PackData.PackList.Any(pack => IsPackNewlyDiscovered(pack.PackId));

    /// <summary>How many packs the player has to finish for the next gift.</summary>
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

    /// <summary>The packs that the player has seen in the list, as one bit for each.</summary>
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

    /// <summary>
    /// Buys a pack, unless the player owns it. The caller has to know whether a seasonal pack is for sale now.
    /// </summary>
    public void PurchasePack(int packToPurchase)
    {
        if (IsPackOwned(packToPurchase))
            return;

        PackNewlyPurchased = packToPurchase; // so that the report about the spent coins can name the pack
        var isPaid = CurrencyController.DebitBalance(
            GetPackUnlockCost(packToPurchase), EVENT_PROPERTY_CATEGORY_PACK, animated: false);
        if (isPaid)
            SetPackOwned(packToPurchase);
        else
            PackNewlyPurchased = NoPack;

        OnPackPurchaseComplete?.Invoke(isPaid, packToPurchase);
    }

    /// <summary>Counts the finished pack towards the goal. The caller credits the gift.</summary>
    /// <returns>The gift, if the goal is reached; otherwise null.</returns>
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
            CurrencyController.CreditBeforeShow(coins, EVENT_PACK_COMPLETE);
        if (chosenReward.Rewards.TryGetValue(GameEventRewardType.GoldenCurrency, out var golden))
            GoldenApplesManager.CreditBalance((int)golden, EVENT_PACK_COMPLETE, ignoreSubscriptionBonus: true);
    }
}
