/*
 * Connects the offers to the lobby, the level screen, the store and the queue of popups, mostly by
 * handing over callbacks that run later. Register goes through the groups in turn, and each group
 * adds its managers, then the places and popup steps that ask them. The callbacks look their
 * manager up at each call, and the popup steps take a missing one as false, that is, nothing was
 * shown. The lambdas given to Facts.Tell report the state at the time they are called.
 */
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// All offers: the help that is sold in a hard level, and every sale. The tuning says which of them come.
/// </summary>
public sealed class OffersFeature : Feature
{
    /// <summary>
    /// Looked up anew at each use, so the callbacks below never hold on to an old manager. It may
    /// be null.
    /// </summary>
    static TZSnakePromoSaleManager? Rush => TZSnakePromoSaleManager.Instance;

    static LimitedTimeBundlesManager? Bundles => LimitedTimeBundlesManager.Instance;

    protected override void Register()
    {
        OfferArt.Register();
        StockStore();
        RegisterInLevel();
        RegisterSlot();
        RegisterChain();
        RegisterProgressive();
        RegisterBundles();
    }

    /// <summary>Registers the two offers that stand in the store as well, with what their packages hold.</summary>
    public static void StockStore()
    {
        StoreCells.Add("_token_starter", () => new TZStoreItem_TokenizedStarterPack(),
            PackageDefinitions.Hints("word_game_token_starter1", 0.99f, coins: 420, regular: 1, mega: 1, picker: 1),
            PackageDefinitions.Hints("word_game_token_starter2", 1.99f, coins: 660, regular: 1, mega: 1, picker: 2),
            PackageDefinitions.Hints("word_game_token_starter3", 2.99f, coins: 950, regular: 3, mega: 1, picker: 3),
            PackageDefinitions.Hints("word_game_token_starter4", 4.99f, coins: 1500, regular: 5, mega: 2, picker: 5));
        StoreCells.Add("_trifold", () => new TZStoreItem_TrifoldOffer(),
            PackageDefinitions.Hints("word_game_trifold1", 2.99f, coins: 240, regular: 2, mega: 1, picker: 1),
            PackageDefinitions.Hints("word_game_trifold2", 6.99f, coins: 960, regular: 5, mega: 2, picker: 2),
            PackageDefinitions.Hints("word_game_trifold3", 14.99f, coins: 2150, regular: 10, mega: 8, picker: 8));
    }

    static void RegisterInLevel()
    {
        AddManager<TZFastFinishOfferManager>();
        LevelScreen.Add(LevelEntry.FastFinish, TZFastFinishOfferUIController.Build);
        Facts.Tell("clean levels", () => TZFastFinishOfferManager.LevelsNeededTilOffer);

        AddManager<TZTopUpQuickBuyManager>();
        LevelScreen.Add(LevelEntry.TopUpTag, TZTopUpQuickBuyTooltipUI.Build);

        Facts.Tell("offer", () => Stage.Current.Scenes.Find<OfferPopup>()?.GetType().Name ?? "none");
        Facts.Tell("offers shown", () => OfferPopup.Shown);
        // The entry must be the exact, case-sensitive name of a LevelEntry, or Enum.Parse throws.
        // Without a level screen the name isn't even parsed, and the answer is false.
        Facts.Tell("stands", entry => LevelScreen.Instance?.Find(Enum.Parse<LevelEntry>(entry)) != null);
    }

    /// <summary>Registers the offers that wait in the medal beside the play sign.</summary>
    static void RegisterSlot()
    {
        // Three offers share this one place. SelectedOfferButton, which the next fact reads, tells
        // which of them has it.
        Lobby.Add(LobbyEntry.Offer, spot => spot.Object.Add(new LimitedTimeSaleButton(
            spot, new TZSnakePromoSaleButton(), new TokenizedStarterPackSaleButton(),
            new TrifoldSaleOffersSaleButton())));
        Facts.Tell("slot", () =>
            Stage.Current.Scenes.Find<LimitedTimeSaleButton>()?.SelectedOfferButton?.GetType().Name ?? "none");

        AddManager<TZSnakePromoSaleManager>();
        AutoPopups.Add(PopupStep.SnakeSale, () => Rush?.ShowIfDue() == true);
        Facts.Tell("rush", () => Rush is { Available: true } ? Rush.UnlockedIndex : null);
        Facts.Tell("rush banner", () => Rush?.PopupBanner.Name);

        AddManager<TokenizedStarterPackFeature>();
        TavroEventsController.Add<TokenizedStarterPackHandler>(TokenizedStarterPackHandler.EventName);
        AddManager<TrifoldSaleOffersFeature>();
    }

    /// <summary>Registers the offers that open by themselves, and wait until others are over.</summary>
    static void RegisterChain()
    {
        AddManager<TZStarterPackController>();
        AutoPopups.Add(PopupStep.StarterPack, () => TZStarterPackController.Instance?.TryShowPopup() == true);
        LevelScreen.Add(LevelEntry.StarterPack, TZStarterPackButton.Build);

        AddManager<FOMOPackEventFeature>();
        TavroEventsController.Add<FOMOPackEventHandler>(FOMOPackEventHandler.FOMO_PACK_EVENT_ID);
        // ShowIfDue also asks for enough levels since the last showing, and notes the level when
        // the popup opens. With an interval of 5 and a last showing at level 20, it refuses at 22
        // and may open at 25.
        AutoPopups.Add(PopupStep.LimitedPack, FOMOPackEventHandler.ShowIfDue);
        // Calls TryShowPopup directly, so the level interval doesn't count here and the level
        // isn't noted. An active starter pack still blocks it.
        StoreClosing.Add(StoreCloseStep.LimitedPack, _ => FOMOPackEventHandler.Instance?.TryShowPopup() == true);

        AddManager<TZSalesUpstreamManager>();
        // The manager is called even when the sale has expired, but with dontShowPopup set. The
        // expiry is read at each turn, not at registration.
        AutoPopups.Add(PopupStep.UpstreamSale, () => TZSalesUpstreamManager.Instance?
            .TryShowPopup(ooc: false, dontShowPopup: TZSalesUpstreamManager.IsCurrentSaleExpired) == true);
        StoreClosing.Add(
            StoreCloseStep.UpstreamSale, _ => TZSalesUpstreamManager.Instance?.TryShowPopup(ooc: true) == true);
        Facts.Tell("upstream", () => TZSalesUpstreamManager.OfferEnded ? "over" : TZSalesUpstreamManager.CurrentTier);

        AddManager<TZAppreciationPackManager>();
        AutoPopups.Add(PopupStep.AppreciationPack, () => Appreciate(oocFlow: false));
        StoreClosing.Add(StoreCloseStep.AppreciationPack, _ => Appreciate(oocFlow: true));

        AddManager<TZWaterfallSaleManager>();
        AutoPopups.Add(PopupStep.WaterfallSale, () => TZWaterfallSaleManager.Instance?.ShowIfDue() == true);

        static bool Appreciate(bool oocFlow) => TZAppreciationPackManager.Instance?.CheckAndShowPopup(oocFlow) == true;
    }

    static void RegisterProgressive()
    {
        AddManager<ProgressiveIAPSpawner>();
        // Read once, at registration: a later change of the setting doesn't add the handler.
        // EVENT_ID is also the key of the stored progress, so another value would lose sight of
        // running sales.
        if (Meta.SupportsProgressiveSaleEvent)
            TavroEventsController.Add<TZProgressiveIAPHandler>(OSLProgressiveIAPHandler.EVENT_ID);
        // If the tiers take 3, 5 and 7 levels, a progress of 8 gives "2 8". Tier 0 has no package,
        // which the base handler treats as hidden, so a progress of 2 gives "none".
        Facts.Tell("progressive", () => OSLProgressiveIAPHandler.Instance is { } sale && !sale.IsEventHidden()
            ? $"{sale.Tier} {sale.PlayerProgress}"
            : "none");
    }

    static void RegisterBundles()
    {
        AddManager<LimitedTimeBundlesManager>();
        AutoPopups.Add(PopupStep.Bundles, () => Bundles?.ShowIfDue() == true);
        // Comparing with true writes false, not null, into the report when there is no manager.
        Reports.Current.OnReportingUser.Add(
            user => user["EA Limited Time Bundle Sale"] = Bundles?.HaveBundlesToShow == true);
        Facts.Tell("bundles bought", () => Bundles?.GetCurrentCountOfBundlePurchase(LimitedTimeBundlesManager.MEDIUM));
    }
}
