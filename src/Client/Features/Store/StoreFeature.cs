using Glyphora.Client.Features.DailyBonus;

namespace Glyphora.Client.Features.Store;

/// <summary>The store, and the billing for every purchase.</summary>
public sealed class StoreFeature : Feature
{
    public override bool IsInProduct => true;

    /// <summary>
    /// Whether the lobby has a button for the store. The tuning may hide it from new players, or from all.
    /// </summary>
    static bool HasButton => GameEcon.IsEnabledAndLevelMet(Meta.PlayerLevel, App.GetGameEcon().StoreButtonDisplayLevel);

    protected override void Register()
    {
        AddManager<ModularStore>();
        GameFlow.Current.OnLeavingScene.Add(_ => TZStoreController.StoreInstance?.ForceClose());
        PurchasesHandler.Current.OnProcessPurchase.Add(TZBonusRewardsHandler.ProcessPurchase);
        FeaturedOfferManager.Instance.Attach();
        HintSettings.Current.PickerHintSwitched.Add(_ => PackagesManager.PackagesReset());

        Lobby.Add(LobbyEntry.Store, spot =>
        {
            spot.Button("shopping-bags", () => Open(), "store_upper", "STORE");
            spot.Name("store_upper", "STORE");
            spot.ShowWhile(() => HasButton);
            TZDailyBonusStatViewPopup.Add(spot.Object, anchor: new(1), position: new(-12));
        });
        var actions = PopupActions.Current.ConnectionlessPopupActions;
        actions[TZConnectionlessType.STORE] = () => Open();
        actions[TZConnectionlessType.STORE_COINS] = () => Open(Meta.GetCoinStoreBannerText());
        actions[TZConnectionlessType.STORE_GEMS] = () => Open(Texts.Say("gems_upper", "GEMS"));
        PopupActions.Current.ToggleActions[TZWindowPool.STORE] =
            showNext => TZWindowManager.Instance?.ShowUGUIMonolith<TZStoreProxy>(showNext);

        Facts.Tell("store", () => TZStoreController.StoreInstance?.GetType().Name);
        Facts.Tell("purchases", () => App.Player.NumPurchase);
        Facts.Tell("spent", () => $"{App.Player.TotalPurchased:0.00}");
        Facts.Tell("owned", () => BillingPlugin.Instance.Owned.Count());
        Facts.Tell("purchase point", () => PurchaseProxy.CurrentPurchasePoint);
    }

    static void Open(string focus = "")
    {
        GameStoreManager.Instance.StoreCategoryFocus = focus;
        TZStoreProxy.Open(
            SceneDictator.IsInGameScene ? TrackerPurchasePoints.Game_Store : TrackerPurchasePoints.Lobby_Store);
    }
}
