/*
 * Builds one block for each expanded category of the layout and pairs it with the collapsed
 * category of the same name, if there is one. CreatePackItems makes the sign, the button and the
 * blocks, and must run before Refresh, which uses them. Each block remembers which view it is in,
 * so the button only has to switch them all once. The layout and the happenings live in Kept,
 * outside the screen, while packages are looked up again for each screen.
 */
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Store;

/// <summary>
/// The store as the layout "Main" describes it: first its short view, and after a tap on "MORE" all of it.
/// </summary>
public sealed class ModularStoreUI : StoreScreen
{
    /// <summary>What is kept from one visit to the next.</summary>
    sealed class Kept
    {
        public readonly Happening<StoreScreen> Creating = new("the store is stocked");
        public readonly Happening<StoreScreen> Refreshed = new("the store was refreshed");
        public readonly Happening<StoreScreen> HandedOver = new("the store's goods have flown");
        /// <summary>
        /// Only a layout that was found is kept; after a null, the next read of the property asks
        /// again.
        /// </summary>
        public ModularStoreConfig? Config;
    }

    /// <summary>
    /// The key is the category's id. If an earlier block has that id, the name is added to the key,
    /// so scrolling by id leads to the earlier one.
    /// </summary>
    readonly Dictionary<string, ModularStoreCategoryDisplay> storeCategories = [];
    PushButton more = null!;
    SceneObject adsRemovalTag = null!;
    Label adsRemovedDays = null!;

    public static Happening<StoreScreen> OnCreatePackItems => Our.Creating;

    public static Happening<StoreScreen> OnRefreshDisplay => Our.Refreshed;

    public static Happening<StoreScreen> OnRewardAnimationsComplete => Our.HandedOver;

    protected override Happening<StoreScreen> RewardAnimationsComplete => Our.HandedOver;

    /// <summary>
    /// The store's layout. The first one that was shown stays, so that the store doesn't change while the game runs.
    /// </summary>
    static ModularStoreConfig? Config => Our.Config ??= ModularStore.GetStoreConfig(ModularStore.Name_MainStore);

    static Kept Our => Stage.One<Kept>();

    public override void Close()
    {
        Meta.TrackStoreAction("Close");
        base.Close();
    }

    public void ScrollToCategory(string categoryId) =>
        ScrollTo(storeCategories.GetValueOrDefault(categoryId), categoryId);

    public void OnExpandOrContractClicked()
    {
        // The button goes for good, as nothing here folds the blocks again. Later refreshes keep
        // the full view, because each block has noted it.
        more.Object.IsOn = false;
        foreach (var block in storeCategories.Values)
            block.ToggleCollapseExpand(collapsed: false, animate: true);
    }

    protected override void OnStart()
    {
        base.OnStart();
        Meta.TrackStoreAction("Open");
    }

    protected override void CreatePackItems()
    {
        // Raised before the layout is checked, so listeners are called even when there is none.
        OnCreatePackItems.Raise(this);
        AddAdsRemovalTag();
        Foot.Space(0).Push(out more, Tone.Quiet, "show_more_upper", "MORE", OnExpandOrContractClicked, width: 440);
        more.Object.IsOn = false;
        if (Config is not { } layout)
            return;

        // Each visit reads the catalogue anew, so that prices and hints are up to date.
        var packs = new Dictionary<string, PurchaseModel>();
        foreach (var entry in layout.ExpandedCategories.Values.SelectMany(category => category.Skus))
        {
            if (PurchaseModel.Of(entry.InternalId) is { } pack)
                packs[entry.InternalId] = pack;
            else
                Log.Warning($"No internal id {entry.InternalId} exists in PackagesManager.GetAllDefinedPackages()");
        }

        // This needs all the packages, so it has to come before Stock, which takes them out of the
        // dictionary.
        PackagesManager.GetBestValuePackPrice(packs.Values);
        foreach (var category in layout.ExpandedCategories.Values)
        {
            var collapsed = layout.CollapsedCategories.GetValueOrDefault(category.Name);
            // One category with more to show is enough to bring up the button: four entries in the
            // short view against six in the full one, or no short view at all.
            more.Object.IsOn |= collapsed == null || collapsed.Skus.Count < category.Skus.Count;
            Stock(category, packs).SetupWithCategory(category, collapsed, layout.IsDefault);
        }
    }

    protected override void Refresh()
    {
        foreach (var block in storeCategories.Values)
            block.Refresh();

        var days = AdsManager.Instance.AdsRemovalDays;
        // The sign goes when less than a day is left. One day reads "01 DAY", twelve read "12
        // DAYS".
        adsRemovalTag.IsOn = days >= 1;
        adsRemovedDays.Text =
            $"{days:00} {(days == 1 ? Texts.Say("day_upper", "DAY") : Texts.Say("days_upper", "DAYS"))}";
        // The blocks have already been refreshed here, so listeners find the cells as the present
        // view shows them.
        OnRefreshDisplay.Raise(this);
    }

    /// <summary>A block's title: in the player's language if the game knows it, otherwise as it came.</summary>
    static string Translate(string header) =>
        $"{header.ToLowerInvariant()}_upper" is var key && Localization.Instance.Has(key)
            ? Texts.Say(key, header)
            : header;

    /// <summary>Adds a sign to the awning that says for how long any purchase removes the ads.</summary>
    void AddAdsRemovalTag()
    {
        adsRemovalTag = new("No ads", Object) { Anchor = new(0, 1), Position = new(180, -182), Size = new(300, 86) };
        // The new sign is the last child, at Count - 1. With five children it moves from 4 to 3,
        // so that one sibling stays above it.
        adsRemovalTag.SiblingIndex = Object.Children.Count - 2; // below the store's popups
        adsRemovalTag.Add(new Painting(Stall.Plaque, margin: 24, state: "plaque"));
        new SceneObject("Sign", adsRemovalTag) { X = -108, Size = new(92) }
            .Add(new Painting(Stall.NoAds, margin: 8, state: "no ads"));
        adsRemovedDays = new SceneObject("Days", adsRemovalTag).Fill(left: 90, right: 22)
            .Add(new Label("", Theme.Skin.OnDark(38)) { Wraps = false });
    }

    ModularStoreCategoryDisplay Stock(ModularStoreCategory category, Dictionary<string, PurchaseModel> packs)
    {
        var block = GameStoreCategory.AddTo<ModularStoreCategoryDisplay>(
            Blocks, $"category {category.Header} ({category.Id})", Translate(category.Header));
        if (!storeCategories.TryAdd(category.Id, block))
            storeCategories[$"{category.Id} {category.Name}"] = block;

        // Sorting comes before numbering, so the index handed to StoreItems follows the prices.
        var entries = category.Name == "Coins" && Meta.StoreCoinCategoryAscendingOrder
            ? [.. category.Skus.OrderBy(entry => entry.PriceDecimal)]
            : category.Skus;
        foreach (var (index, entry) in entries.Index())
        {
            // Remove hands each package out once: if two categories list the same id, the first
            // gets the cell and the second goes without. Skipped entries still count in the index
            // and the total.
            if (StoreCells.Make(entry.InternalId) is not { } cell)
                Log.Note($"Failed to create store item from internal id {entry.InternalId} with sku {entry.Sku}");
            else if (packs.Remove(entry.InternalId, out var pack))
                StoreItems.Add((block.Add(cell, entry.InternalId), pack, index, entries.Count));
        }

        // The block has just been added, so a count of 1 means that it is the first, and the gift
        // ends that block.
        if (storeCategories.Count == 1 && StoreCells.Make(StoreCells.DailyBonus) is { } gift)
            DailyRewardItem = block.Add(gift, "DailyReward");
        return block;
    }
}
