using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.Tickets;

namespace Glyphora.Client.Features.GoldenMultiplier;

/// <summary>
/// Sells the steps of the multiplier. When a level is over, it pays what the streaks have earned, times the multiplier.
/// Subscriptions and challenging levels pay nothing by themselves here, but raise the multiplier.
/// </summary>
public sealed class GoldenMultiplierManager
{
    /// <summary>The message on the bus that the multiplier may have changed.</summary>
    public const string MULTI_UPDATED = "OnGoldenMultiplierUpdate";

    /// <summary>
    /// Players who earn this much in one level, and have never bought a higher multiplier, are told about it.
    /// </summary>
    const int STREAK_TOOLIP = 50;

    readonly MultiplierCosts costs = new();
    bool hasShownTooltipThisLevel;

    public static bool IsAvailable => Meta.SupportsGoldenMultiplierManager && Econ.GmEnabled;

    /// <summary>The manager, or null where there is no multiplier.</summary>
    public static GoldenMultiplierManager? Available => IsAvailable ? Stage.One<GoldenMultiplierManager>() : null;

    /// <summary>The multiplier with all bonuses.</summary>
    public decimal GetCurrentGoldenMultiplier => Math.Round(GetCurrentBaseMultiplier +
        Math.Max(GetCurrentBonusFromSubs - 1, 0) + Math.Max(GetCurrentBonusFromDifficulty - 1, 0), 1);

    /// <summary>The multiplier that the player has bought, without bonuses.</summary>
    public decimal GetCurrentBaseMultiplier => MultiplierCosts.Tidy(
        App.Player.Properties.GoldenMultiplier is >= 0 and var bought ? bought : Econ.GmDefaultMultiplier);

    /// <summary>The factor of an active golden ticket; 0 without one.</summary>
    public decimal GetCurrentBonusFromSubs => (decimal)TZSubscriptionManager.ActiveMultiplier;

    public decimal GetCurrentBonusFromDifficulty => (decimal)DifficultySettingManager.GetCurrentPointMultiplier();

    /// <summary>The golden currency that the last level has paid.</summary>
    public int GetCurrentLevelCompleteBonus { get; private set; }

    /// <summary>How much of that the multiplier has added.</summary>
    public int AddedToLevel { get; private set; }

    public decimal GetMultiplierIncrement => (decimal)Econ.GmMultiplierIncrement;

    public int GetNextCost => costs.GetNextCost(GetCurrentBaseMultiplier);

    public bool IsMaxGoldedMultiplier => GetCurrentBaseMultiplier >= (decimal)Econ.GmMaxGoldenMultiplier;

    /// <summary>The multiplier with all bonuses as a text, such as "1.5X".</summary>
    public string TotalText => $"{GetCurrentGoldenMultiplier.ToString("##.#", Localization.Numbers)}X";

    static GameEcon Econ => App.GetGameEcon();

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <returns>False if the player can't pay.</returns>
    public bool PurchaseMultiplier()
    {
        var next = Math.Round(GetCurrentBaseMultiplier + GetMultiplierIncrement, 1);
        var bought = new Dictionary<string, object?>
        {
            ["Multiplier Purchased"] = FormattableString.Invariant($"multiplier {next:0.#}"),
        };
        if (!GoldenApplesManager.DebitBalance(GetNextCost, "Golden Multiplier", bought))
            return false;

        App.Player.Properties.GoldenMultiplier = (float)next;
        Bus.Post(null, MULTI_UPDATED);
        Bus.Post(null, Notifications.OnStarsUpdated);
        LeaguesManager.DAO?.UpdateMyProfileInfo();
        return true;
    }

    /// <param name="apples">What the level's streaks have earned so far.</param>
    public void CurrentLevelWordStreaked(int apples)
    {
        if (apples < STREAK_TOOLIP || hasShownTooltipThisLevel ||
            GetCurrentBaseMultiplier != MultiplierCosts.Tidy(Econ.GmDefaultMultiplier))
            return;

        hasShownTooltipThisLevel = true;
        Meta.ShowUGUIFlyOut<TZGoldenMultiplierFlyout>();
    }

    internal void OnLevelLoaded()
    {
        hasShownTooltipThisLevel = false;
        Bus.Post(null, MULTI_UPDATED);
    }

    /// <summary>
    /// Pays for the words that weren't paid at once. Those may be only some, since the server can switch the multiplier
    /// in the midst of a level.
    /// </summary>
    internal void OnLevelComplete(GameLevel level)
    {
        var earned = level.GoldenApplesStreaks - level.GoldenApplesPaid;
        var paid = GetCurrentLevelCompleteBonus = Math.Round(GetCurrentGoldenMultiplier * earned).Whole();
        AddedToLevel = paid - earned;
        if (earned == 0 && !IsAvailable)
            return;

        var parts = new Dictionary<string, object?>
        {
            ["Base Award"] = earned,
            ["Golden Multiplier Bonus"] = AddedToLevel,
        };
        if (GetCurrentBonusFromDifficulty is > 0 and var difficulty)
            parts["Challenge Bonus"] = (float)((difficulty - 1) * earned);
        if (GetCurrentBonusFromSubs is > 0 and var ticket)
            parts["Golden Ticket Bonus"] = (float)((ticket - 1) * earned);
        GoldenApplesManager.CreditBalance(
            paid, "Gameplay", ignoreSubscriptionBonus: true, subSource: "Golden Multiplier", additionalParams: parts);
    }
}
