/*
 * Fills the store's blocks from the catalogue: CreatePackItems asks the controller and
 * PackagesManager for packages of each kind, and Stock turns them into cells inside blocks that
 * GetOrCreateCategory makes on demand. Stock also records each cell with its package in
 * StoreItems, which is how ShowOrHidePackItem finds it later. Refresh then settles what is listed,
 * lets listeners change that, shows the result and scrolls to the block that was asked for.
 * Features join in through the static happenings, which can be reached without a screen.
 */
namespace Glyphora.Client.Features.Store;

/// <summary>The classic store: all that the product sells, in blocks to which features can add.</summary>
public sealed class GameStoreUI : StoreScreen
{
    /// <summary>The order of the blocks. These numbers are compared as texts, so 10 comes before 2.</summary>
    public const int StarterOrder = 1, TrifoldOrder = 2, NADS_CAT_INDEX = 10, HINTS_CAT_INDEX = 20,
        BUNLDES_CAT_INDEX = 20, SPINS_CAT_INDEX = 20, COINS_CAT_INDEX = 30, FOOD_CAT_INDEX = 40, GEMS_CAT_INDEX = 50;

    sealed class Listeners
    {
        public readonly Happening<GameStoreUI> Creating = new("the classic store is stocked");
        public readonly Happening<GameStoreUI> Refreshed = new("the classic store was refreshed");
        public readonly Happening<StoreScreen> HandedOver = new("the classic store's goods have flown");
    }

    /// <summary>
    /// The key is the title even where it isn't shown, so callers that pass the same title share
    /// one block.
    /// </summary>
    readonly Dictionary<string, (int Order, GameStoreCategory Block)> storeCategories = [];
    /// <summary>
    /// CreatePackItems replaces this list before its listeners run, so they can already ask for the
    /// count and for a package's place.
    /// </summary>
    List<PurchaseModel> coinPacks = [];

    /// <summary>Raised when the store is filled, so that features can add their cells.</summary>
    public static Happening<GameStoreUI> OnCreatePackItems => Stage.One<Listeners>().Creating;

    public static Happening<GameStoreUI> OnRefreshDisplay => Stage.One<Listeners>().Refreshed;

    public static Happening<StoreScreen> OnRewardAnimationsComplete => Stage.One<Listeners>().HandedOver;

    public int CoinPackItemsCount => coinPacks.Count;

    /// <summary>
    /// Reading this makes the block if there is none yet, with the banner text as its key.
    /// </summary>
    public GameStoreCategory Coins => GetOrCreateCategory(Meta.GetCoinStoreBannerText(), HasTitles, COINS_CAT_INDEX);

    protected override Happening<StoreScreen> RewardAnimationsComplete => OnRewardAnimationsComplete;

    static TZStoreController Controller => TZStoreController.Instance;

    static bool HasTitles => App.Game is not (GameNames.Mirthwell or GameNames.Plimsett);

    /// <summary>The ticket that stands beside the silver one, or alone among the gems.</summary>
    static string GoldenTicket => App.Game is GameNames.Glyphora or GameNames.Pellicot or GameNames.Ushermoor
        ? "id_golden_annual_subscription"
        : "id_golden_ticket_subscription";

    /// <summary>The block with this title. The other arguments count only if the block has to be made.</summary>
    public GameStoreCategory GetOrCreateCategory(string categoryTitle, bool showTitle, int siblingIndex)
    {
        if (storeCategories.TryGetValue(categoryTitle, out var known))
            return known.Block;

        var block = GameStoreCategory.AddTo<GameStoreCategory>(
            Blocks, $"{siblingIndex}_{categoryTitle}", showTitle ? categoryTitle : "");
        storeCategories[categoryTitle] = (siblingIndex, block);
        // The number is followed by a space, which sorts before any digit, so the order is 1, 10,
        // 2, 20, 30. Equal numbers fall back to the object's name: "20_Hints" stands before
        // "20_SPINS". Sending each block to the end in this order leaves them all sorted, in
        // whatever order they were made.
        foreach (var (_, other) in storeCategories.Values
            .OrderBy(one => $"{one.Order} {one.Block.Object.Name}", StringComparer.Ordinal))
        {
            other.Object.SiblingIndex = int.MaxValue;
        }

        return block;
    }

    /// <summary>A package's place among the coin cells; 0 if it has none.</summary>
    public int GetStoreItemIndex(string packId) => Math.Max(0, coinPacks.FindIndex(pack => pack.Id == packId));

    /// <summary>
    /// If no cell has this package, Find gives an empty entry and nothing happens. Only the listing
    /// changes here; the cell appears or goes at the next ShowWhatMay.
    /// </summary>
    public void ShowOrHidePackItem(string packId, bool show) =>
        StoreItems.Find(item => item.Pack.Id == packId).Cell?.IsListed = show;

    public void ScrollToCategory(string categoryName)
    {
        if (categoryName != "")
            ScrollTo(storeCategories.GetValueOrDefault(categoryName).Block, categoryName);
    }

    protected override void CreatePackItems()
    {
        coinPacks = Controller.RetrievePurchasePacks();
        // Listeners come before the store's own stock, so cells that they append to a block stand
        // ahead of those added below.
        OnCreatePackItems.Raise(this);
        if (Controller.RetrieveSpinPurchasePacks() is { } spins)
            Stock(GetOrCreateCategory("SPINS", HasTitles, SPINS_CAT_INDEX), StoreCells.Spins, spins);

        StockOffers("Tokenized Starter Pack", StarterOrder, "_token_starter");
        if (Meta.SupportsTrifoldSaleOffers)
            StockOffers("Trifold", TrifoldOrder, "_trifold");

        // The gems are fetched even while they are locked, because the package without ads may be
        // among them. One among the coins is taken first.
        var gems = Controller.RetrieveGemPurchasePacks();
        if (Meta.SupportAdsControlV2 && coinPacks.Concat(gems).FirstOrDefault(TZStoreItem.IsTheNoAdsPack) is { } noAds)
            Stock(GetOrCreateCategory("NoAds", showTitle: false, NADS_CAT_INDEX), StoreCells.NoAds, [noAds]);
        if (Controller.RetrieveHintPurchasePacks() is { } hints)
            Stock(GetOrCreateCategory("Hints", showTitle: false, HINTS_CAT_INDEX), StoreCells.Hints, hints);

        StockCoins();
        if (Meta.SupportsPets)
        {
            var food = GetOrCreateCategory(Texts.Say("food_upper", "FOOD"), HasTitles, FOOD_CAT_INDEX);
            Stock(food, StoreCells.PetFood, Controller.RetrievePetsFoodPurchasePacks());
        }

        if (Meta.GemsUnlocked)
            StockGems(gems);
    }

    protected override void Refresh()
    {
        // The smallest package is for those who have hardly bought yet.
        if (App.Game != GameNames.Fallowmere)
            ShowOrHidePackItem("id_credits1", App.Player.TotalPurchased < App.GetGameEcon().Lifetime099SpendLimit);
        // Listeners run before ShowWhatMay, so what they list or unlist takes effect in this same
        // refresh.
        OnRefreshDisplay.Raise(this);
        foreach (var (_, block) in storeCategories.Values)
            block.ShowWhatMay();
        ScrollToCategory(GameStoreManager.Instance.StoreCategoryFocus);
    }

    void StockCoins()
    {
        var adPacks = PackagesManager.GetAdPackageCount(PackagesManager.CREDITS);
        // With adPacks at 2 and six packages, packages 0 and 1 come first, then the tickets and
        // the gift, then packages 2 to 5. Min keeps both ranges inside a shorter list, where the
        // second one is empty.
        Stock(Coins, StoreCells.Coins, coinPacks, ..Math.Min(adPacks, coinPacks.Count));
        if (Meta is { CanShowGoldenTicketStoreItem: true, SubscriptionGrantsGems: false })
        {
            if (Meta.SupportsSilverTicketDisplay)
                StockTicket(Coins, "id_silver_ticket_subscription");
            StockTicket(Coins, GoldenTicket);
        }

        // The gift has no package, so it is kept in DailyRewardItem and not in StoreItems.
        if (StoreCells.Make(StoreCells.DailyBonus) is { } gift)
            DailyRewardItem = Coins.Add(gift, "DailyReward");
        Stock(Coins, StoreCells.Coins, coinPacks, Math.Min(adPacks, coinPacks.Count)..);
    }

    void StockGems(List<PurchaseModel> gems)
    {
        var block = GetOrCreateCategory(Texts.Say("gems_upper", "GEMS"), HasTitles, GEMS_CAT_INDEX);
        var adPacks = PackagesManager.GetAdPackageCount(PackagesManager.GEMS);
        Stock(block, StoreCells.Gems, gems, ..adPacks);
        // StockCoins asks for the opposite of SubscriptionGrantsGems, so at most one of the two
        // blocks gets the golden ticket.
        if (Meta is { CanShowGoldenTicketStoreItem: true, SubscriptionGrantsGems: true })
            StockTicket(block, GoldenTicket);
        Stock(block, StoreCells.Gems, gems, adPacks..);
    }

    /// <summary>
    /// Adds a cell for every package of an offer. The cell knows by itself whether the package is on sale.
    /// </summary>
    void StockOffers(string title, int order, string kind) => Stock(
        GetOrCreateCategory(title, showTitle: false, order), kind,
        [
            .. PackagesManager.GetAllDefinedPackages().Where(package => package.Key.Contains(kind))
                .Select(package => new PurchaseModel(package.Value)),
        ]);

    void StockTicket(GameStoreCategory block, string id)
    {
        if (PurchaseModel.Of(id) is { } ticket)
            Stock(block, id, [ticket]);
    }

    /// <summary>Adds cells for packages. A package that the billing doesn't sell gets none.</summary>
    void Stock(GameStoreCategory block, string kind, List<PurchaseModel> packs, Range? part = null)
    {
        // Numbering before taking the part keeps each index a place in the whole list: the part
        // 2.. of six packages gets 2 to 5, not 0 to 3.
        foreach (var (index, pack) in packs.Index().Take(part ?? ..))
        {
            if (StoreConfig.Current.GetSku(pack.Id) != null && StoreCells.Make(kind) is { } cell)
                StoreItems.Add((block.Add(cell, pack.Id), pack, index, packs.Count));
        }
    }
}
