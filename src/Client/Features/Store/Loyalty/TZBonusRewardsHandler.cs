namespace Glyphora.Client.Features.Store;

/// <summary>
/// Loyalty, for the products that have it: every dollar earns points, and every tier that they reach adds coins and
/// gems to later purchases.
/// </summary>
public static class TZBonusRewardsHandler
{
    public static int CurrentRewardPoints => App.Player.BonusRewardPoints;

    public static bool MaxPointsGained => GetNextRewards() == null;

    static IReadOnlyList<BonusRewardsContainer> Tiers => App.GetGameEcon().BonusRewardTiers;

    public static BonusRewardsContainer GetCurrentRewards() => Climb().Tier;

    /// <summary>The next tier; null at the top.</summary>
    public static BonusRewardsContainer? GetNextRewards() =>
        Tiers.FirstOrDefault(tier => tier.Level > GetCurrentRewards().Level);

    /// <summary>How many points the player has beyond those that the current tier took.</summary>
    public static int GetProgressThroughCurrentTier() => Climb().Left;

    public static int GetPointsForPurchase(PurchaseModel purchase) =>
        (int)MathF.Ceiling(purchase.SalePrice) * App.GetGameEcon().BonusRewardPointsPerDollarSpent;

    public static decimal GetBonusCoins(PurchaseModel purchase) =>
        Share(purchase.Credits, GetCurrentRewards().CoinPercent);

    public static decimal GetBonusGems(PurchaseModel purchase) => Share(purchase.Gems, GetCurrentRewards().GemPercent);

    public static decimal GetBonusStars(decimal amount) => Share(amount, GetCurrentRewards().GoldenCurrencyPercent);

    /// <summary>
    /// Gives the player the bonus for a purchase, and then its points. So the bonus is that of the tier before this
    /// purchase.
    /// </summary>
    public static void ProcessPurchase(ref PurchaseModel purchase)
    {
        if (!App.GetBehavior().MetaGameBehavior.SupportsBonusRewards)
            return;

        purchase.VipAddedCredits = GetBonusCoins(purchase);
        purchase.VipAddedGems = GetBonusGems(purchase);
        if (purchase.VipAddedCredits > 0)
            CurrencyController.CreditBeforeShow(purchase.VipAddedCredits, "BonusRewardCredits");
        if (purchase.VipAddedGems > 0)
            App.Player.AddGems(purchase.VipAddedGems.Whole(), "BonusRewardGems");

        purchase.VipApplied = true;
        purchase.VipLevel = GetCurrentRewards().Level;
        purchase.VipContribution = GetPointsForPurchase(purchase);
        App.Player.BonusRewardPoints += purchase.VipContribution;
    }

    static decimal Share(decimal amount, int percent) => Math.Ceiling(amount * percent / 100);

    static (BonusRewardsContainer Tier, int Left) Climb()
    {
        var reached = Tiers[0];
        var left = CurrentRewardPoints;
        foreach (var tier in Tiers.TakeWhile(tier => left >= tier.PointsRequired))
        {
            reached = tier;
            left -= tier.PointsRequired;
        }

        return (reached, left);
    }
}
