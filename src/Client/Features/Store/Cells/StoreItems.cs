/*
 * Fills the store's cells for gems, spins, hint bundles, the pack without ads and a featured
 * offer. Gems and spins write into the row of the base class. The others derive from OfferCell,
 * whose Build makes an offer card instead and whose Fill lays out the goods; they call that Fill
 * first, then set the title and hero on the same card.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Store;

public sealed class TZStoreItem_gems : TZStoreItem
{
    public override string Picture => "gem-stone";

    protected override void Fill(PurchaseModel pack, Rank rank)
    {
        Row.ShowHeap(Picture, rank.Among(CoinPile.HeapSteps));
        ShowAmount(pack.Gems, TZBonusRewardsHandler.GetBonusGems(pack), Bonus(pack));
        // An exact comparison, so the praise appears just at the configured price, which is 19.99
        // unless the config sets another.
        Praise(pack.SalePrice == StoreConfig.Current.MostPopularPackPrice);
    }

    /// <summary>
    /// How much more a package gives for its price than the smallest one, as a fraction: 0.5 means 50% more. Only two
    /// of our games show this, and only if the catalogue has the smallest package.
    /// </summary>
    static decimal Bonus(PurchaseModel pack)
    {
        // Leaving at a price of zero also keeps the division below from failing.
        if (App.Game is not (GameNames.Ostrelle or GameNames.Embergast) || pack.SalePrice <= 0 ||
            PackagesManager.GetPackages(PackagesManager.GEMS)?.Exists(IsSmallest) != true)
            return 0;

        var usualPerDollar = App.GetGameEcon().Base099GemPackSize / 0.99m;
        // If the smallest package holds 100 gems, a dollar usually buys about 101.01. A package of
        // 600 for 4.99 gives about 120.24 per dollar, a ratio of 1.19 at two decimals, and so a
        // bonus of 0.19.
        return Math.Round(pack.Gems / (decimal)pack.SalePrice / usualPerDollar, Decimals(pack)) - 1;

        static bool IsSmallest(JsonDictionary package) => package.GetFloat("sale_price") == 0.99f;
    }
}

public sealed class TZStoreItem_spins : TZStoreItem
{
    public override string Picture => "store/spin";

    protected override void Fill(PurchaseModel pack, Rank rank)
    {
        Row.ShowPicture(Picture);
        ShowAmount(pack.Spins, forLoyalty: 0, bonusFraction: 0);
    }
}

/// <summary>
/// A cell that shows all the goods of its package on the card of an offer: bundles, offers, the piggy bank.
/// </summary>
public abstract class OfferCell : TZStoreItem
{
    public override string Picture => "gift";

    protected OfferFace Card { get; private set; } = null!;

    /// <summary>
    /// Keeps the face under its own type, since Fill needs members that CellFace lacks. Card is
    /// null until this has run.
    /// </summary>
    protected override CellFace Build(SceneObject place) => Card = new(place);

    protected override void Fill(PurchaseModel pack, Rank rank) => Card.Show(Goods.In(pack));
}

public sealed class TZStoreItem_hints : OfferCell
{
    protected override void Fill(PurchaseModel pack, Rank rank)
    {
        base.Fill(pack, rank);
        // A scale other than 2 or 3 gets the wooden chest.
        var (title, chest) = pack.PurchaseScale switch
        {
            3 => (Texts.Say("epic_bundle", "EPIC BUNDLE"), Chest.Gold),
            2 => (Texts.Say("super_bundle", "SUPER BUNDLE"), Chest.Silver),
            _ => (Texts.Say("big_bundle", "BIG BUNDLE"), Chest.Wooden),
        };
        Card.Title.Text = title;
        Card.ShowHero(chest, (canvas, look, box) =>
            chest.Paint(canvas, look, box.At(0.5f, 0.96f), box.Width * 0.94f, open: 1));
    }
}

public sealed class TZStoreItem_NoAds : OfferCell
{
    public override bool ItemCanShow => IsTheNoAdsPack(Pack) && HasAds;

    protected override void Fill(PurchaseModel pack, Rank rank)
    {
        base.Fill(pack, rank);
        Card.Title.Text = Texts.Say("no_ads_forever_upper", "NO ADS FOREVER!");
        Card.ShowHero("no ads", Stall.NoAds);
    }
}

public sealed class FeaturedOfferStoreItem : OfferCell
{
    public override string Picture => "coin";

    protected override void Fill(PurchaseModel pack, Rank rank)
    {
        base.Fill(pack, rank);
        var step = rank.Among(CoinPile.Steps);
        Card.Title.Text = Texts.Say("featured_offer_upper", "JUST FOR YOU");
        // The value is a fraction: 0.4 shows as 40%.
        Card.Tag = $"{FeaturedOfferManager.BonusCoinPercentage * 100:0}% {Texts.Say("bonus_upper", "BONUS")}";
        // The step goes in as the state too, because the painted pile depends on it.
        Card.ShowHero(step, (canvas, look, box) =>
            CoinPile.Paint(canvas, look, box.At(0.5f, 0.9f), box.Width * 0.8f, step));
    }
}
