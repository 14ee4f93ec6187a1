using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

// The bonus that the store promises for larger packages.
public partial class GameplayBehavior
{
    bool hasNewCredits;

    /// <param name="fraction">The bonus as a fraction: 0.5 means 50% more.</param>
    public virtual string StoreBonusAmountText(decimal fraction) =>
        string.Format(Localization.Localize("#_pct_extra_upper", "{0}% EXTRA"), Percent(fraction));

    /// <summary>
    /// How many more coins a package gives for its price than the smallest package does, as a fraction: 0.5 means 50%
    /// more.
    /// </summary>
    public virtual decimal CalculateStoreBonusPercent(PurchaseModel package, int decimals)
    {
        hasNewCredits |= package.Id.Contains("id_new_credits");
        var econ = App.GetGameEcon();
        return package.Id switch
        {
            "id_credits1" or "id_credits2" => 0,
            "id_credits3" => 0.1m,
            "id_credits4" => 0.2m,
            "id_credits5" => 0.3m,
            "id_credits6" => 0.4m,
            "id_credits9" => hasNewCredits ? 2 : 0.5m,
            "id_credits10" => 0.65m,
            "id_new_credits1" => 0,
            "id_new_credits2" => 0.5m,
            "id_new_credits3" => 0.8m,
            "id_new_credits4" => 1,
            "id_new_credits5" => 1.3m,
            "id_new_credits6" => 1.6m,
            "id_new_credits9" or "id_new_credits10" => 2,
            _ => Math.Round(
                CoinsPerPrice(package, econ.Base099CreditPackSize, (decimal)econ.Base099CreditPackCost) - 1, decimals),
        };
    }

    protected static decimal Percent(decimal fraction) => Math.Round(fraction * 100);

    /// <summary>
    /// How many coins a package gives for its price, compared with the smallest one: 2 means twice as many. A package
    /// without a price counts as 1.
    /// </summary>
    protected static decimal CoinsPerPrice(PurchaseModel package, decimal baseCoins, decimal basePrice) =>
        package.SalePrice > 0 && baseCoins > 0 && basePrice > 0
            ? package.Credits / (decimal)package.SalePrice / (baseCoins / basePrice)
            : 1;
}
