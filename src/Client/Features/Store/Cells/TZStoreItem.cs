using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.Store;

/// <summary>In which view of a server's layout a cell was shown last.</summary>
public enum StoreItemViewState { Default, Expanded, Collapsed }

/// <summary>
/// A cell of the store, which sells one package by a tap anywhere on it. By itself it is a row of coins. Derived cells
/// choose another face (<see cref="Build"/>), what it shows of the package, when the cell may show, and what a tap
/// does.
/// </summary>
public class TZStoreItem : Component
{
    const float ItemFadeDuration = 0.1f, SoldOutAlpha = 0.4f;

    /// <summary>A bonus above this is shown as "200%".</summary>
    const decimal GreatBonus = 1.6m;

    CellFace face = null!;
    Sequence? folding;

    /// <summary>
    /// Whether the cell may show, by its own rule. This is asked at every refresh, after the cell has got its package.
    /// </summary>
    public virtual bool ItemCanShow => !IsNoAds || IsTheNoAdsPack(Pack) && !Meta.SupportAdsControlV2 && HasAds;

    /// <summary>Whether the cell shows even if the layout doesn't name it.</summary>
    public virtual bool OverrideModularStore => false;

    /// <summary>Whether the screen points down to this cell, because a reward waits in it.</summary>
    public virtual bool CallsAttention => false;

    /// <summary>The picture for the cell's kind, beside the title of its block.</summary>
    public virtual string Picture => "coin";

    public PurchaseModel Pack { get; private set; } = new();

    public string PackID => Pack.Id;

    public StoreItemViewState ViewState { get; set; }

    /// <summary>Whether the store's present view lists this cell.</summary>
    public bool IsListed { get; set; } = true;

    internal bool IsWanted => IsListed && ItemCanShow;

    /// <summary>Whether the cell is for sale, and shown or just unfolding.</summary>
    internal bool IsShown { get; private set; }

    protected static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    protected static bool HasAds => !AdsManager.Instance.RemovedAds;

    protected IStoreUI? StoreUI { get; private set; }

    /// <summary>The face of a cell that hasn't built another one.</summary>
    protected PackageFace Row { get; private set; } = null!;

    protected bool IsNoAds => PackID.Contains(PackagesManager.REMOVEADS);

    /// <summary>Whether this package without ads is the one whose price the economy has chosen.</summary>
    public static bool IsTheNoAdsPack(PurchaseModel pack) =>
        pack.Id.Contains(PackagesManager.REMOVEADS) && pack.SalePrice == App.GetGameEcon().NoAdsPackagePriceToUse;

    /// <summary>
    /// Adds the cell to an object, and builds its face there. A block of the store does this, or a popup that shows a
    /// cell of its own.
    /// </summary>
    public void Furnish(SceneObject place)
    {
        place.Add(this);
        place.Add(new LayoutItem { Fills = true });
        face = Build(place);
        face.Tapped += () => HandleConnectionClick(true); // a missing network shows as a refused purchase
        place.Height = face.Room;
    }

    /// <param name="packIndex">The cell's place among all cells of its kind.</param>
    public void UpdateUI(PurchaseModel pack, int packIndex, int totalPackItems, IStoreUI? storeUI)
    {
        Pack = Sold(pack);
        StoreUI = storeUI;
        face.Price.Text = Pack.LocalPrice;
        Fill(Pack, new(packIndex, totalPackItems));
    }

    /// <summary>Called on a tap, which buys the package unless a derived cell does something else.</summary>
    /// <param name="result">Whether there is a network.</param>
    public virtual void HandleConnectionClick(bool result)
    {
        if (!result)
            StoreUI?.ShowConnectionRequired();
        else if (StoreUI != null)
        {
            Meta.TrackStoreAction(PackID, (decimal)Pack.SalePrice, StoreConfig.Current.GetSku(PackID));
            Pack.AddTrackingInfo("store view", (int)ViewState);
            StoreUI.PurchaseItemModel(Pack, face.Hero);
        }
    }

    internal void Show(bool isShown)
    {
        folding?.Stop();
        IsShown = isShown;
        Object.IsOn = isShown;
        Object.Height = face.Room;
        var group = Object.GetOrAdd<Group>();
        (group.Alpha, group.ReceivesTouches) = (1, true);
    }

    /// <summary>
    /// Turns the cell grey until the store is opened again. If it left the shelf at once, another would come under the
    /// pointer.
    /// </summary>
    internal void SellOut()
    {
        Show(true);
        IsShown = false;
        var group = Object.Get<Group>()!;
        (group.Alpha, group.ReceivesTouches) = (SoldOutAlpha, false);
    }

    /// <param name="numToToggle">How many other cells move before this one.</param>
    internal void AnimateExpand(int numToToggle)
    {
        Show(true);
        Object.Height = 0;
        Object.Get<Group>()!.Alpha = 0;
        folding = Object.Sequence().Wait(ItemFadeDuration * numToToggle)
            .Append(Object.ResizeY(face.Room, ItemFadeDuration, Ease.Linear))
            .Append(Object.Fade(1, ItemFadeDuration));
    }

    /// <inheritdoc cref="AnimateExpand"/>
    internal void AnimateCollapse(int numToToggle)
    {
        Show(true);
        IsShown = false;
        folding = Object.Sequence().Wait(ItemFadeDuration * numToToggle)
            .Append(Object.Fade(0, ItemFadeDuration))
            .Append(Object.ResizeY(0, ItemFadeDuration, Ease.Linear))
            .Call(() => Object.IsOn = false);
    }

    /// <summary>
    /// Builds the cell's face: a <see cref="PackageFace"/>, an <see cref="OfferFace"/>, or one of the feature's own.
    /// </summary>
    protected virtual CellFace Build(SceneObject place) => Row = new(place);

    /// <summary>The package that a tap buys, if it isn't the one that the layout lists.</summary>
    protected virtual PurchaseModel Sold(PurchaseModel listed) => listed;

    /// <summary>Writes the package on the face. The price is there already.</summary>
    protected virtual void Fill(PurchaseModel pack, Rank rank)
    {
        var gameplay = App.GetBehavior().GameplayBehavior;
        var fraction = IsNoAds ? 0 : gameplay.CalculateStoreBonusPercent(pack, Decimals(pack));
        Row.ShowCoins(rank.Among(Painters.CoinPile.Steps));
        ShowAmount(pack.Credits, TZBonusRewardsHandler.GetBonusCoins(pack), fraction > GreatBonus ? 2 : fraction);
        Praise(pack.MostPopular);
    }

    /// <summary>To how many decimals a bonus is rounded.</summary>
    protected static int Decimals(PurchaseModel pack) => pack.SalePrice > 99.99f ? 2 : 1;

    /// <summary>
    /// Shows the amount, and below it what comes on top: no ads, the points of loyalty, or the bonus.
    /// </summary>
    protected void ShowAmount(decimal amount, decimal forLoyalty, decimal bonusFraction)
    {
        var isLoyal = Meta.SupportsBonusRewards;
        Row.Amount = Goods.Write(amount + (isLoyal ? forLoyalty : 0));
        Row.Bonus = IsNoAds ? Texts.Say("no_ads_forever_upper", "NO ADS FOREVER!")
            : isLoyal ? TZBonusRewardsStoreDisplay.PointsFor(Pack)
            : bonusFraction > 0 ? App.GetBehavior().GameplayBehavior.StoreBonusAmountText(bonusFraction)
            : "";
        if (IsNoAds)
            Row.ShowHero("no ads", Painters.Stall.NoAds);
    }

    protected void Praise(bool isMostPopular) => Row.Praise =
        Pack.SalePrice == PackagesManager.GetBestValuePackPrice() ? Texts.Say("best_value_upper", "BEST VALUE")
        : isMostPopular ? Texts.Say("most_popular_upper", "MOST POPULAR")
        : "";

    /// <summary>A cell's place among those of its kind.</summary>
    protected readonly record struct Rank(int Index, int Count)
    {
        /// <summary>Which of a number of pictures the cell gets. The last cell always gets the richest.</summary>
        public int Among(int pictures) => Math.Clamp(Count < 1 ? Index : Index + pictures - Count, 0, pictures - 1);
    }
}
