/*
 * Connects ads to the rest of the game. Register adds the managers and then fills the registries
 * of the level screen, store, lobby, feature menu, automatic popups and cards with callbacks. Most
 * conditions sit inside those callbacks, so they are judged when a callback runs and follow the
 * player's progress; only the choices by game and by product are made once, during registration.
 * The callbacks ask AdsManager for the rules and AdsUIController for permission, open a popup, and
 * give it the tag and event under which it is tracked.
 */
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Ads.HeyZapAdTag;

namespace Glyphora.Client.Features.Ads;

/// <summary>A short video earns coins. Banners and interstitials come only where a tuning asks for them.</summary>
public sealed class AdsFeature : Feature
{
    public override bool IsInProduct => true;

    static AdsManager Rules => AdsManager.Instance;

    /// <summary>
    /// Null as long as there is no controller. Callers therefore use "?." and compare with true, so
    /// that a missing controller counts as "no".
    /// </summary>
    static AdsUIController? Ads => AdsUIController.Instance;

    static GameEcon Econ => App.GetGameEcon();

    protected override void Register()
    {
        AddManager<ApplovinMaxPlugin>(TZManagerLoader.PreserveInMinigames);
        AddManager<BannerAdsCameraController>(TZManagerLoader.PreserveInMinigames);
        AddManager<AdsUIController>(TZManagerLoader.PreserveInMinigames);
        AddManager<TZRewardedVideoManager>();
        AddManager<AdSegmentation>();
        // The controller is looked up when a level ends, not here, where it has only just been
        // registered.
        GameFlow.Current.OnAfterLevel.Add(_ => Ads?.ShowInterstitial(InterstitialContext.OnLevelComplete));
        Reports.Current.OnReportingUser.Add(Report);

        AddVideoOffers();
        AddNoAdsOffer();
        AddCards();

        Facts.Tell("videos", () => Rules.VideosWatchedToday);
        // Comparing with true turns a missing camera controller into "off".
        Facts.Tell("banner", () => BannerAdsCameraController.Instance?.IsShowingBanner == true ? "on" : "off");
    }

    static void AddVideoOffers()
    {
        LevelScreen.Add(LevelEntry.Video, TZRewardedVideoButton.Add);
        LevelScreen.Add<AdsUIController_Gameplay>();
        StoreCells.Add("id_reward_video", () => new TZStoreItem_RewardedVideo());
        AutoPopups.Add(PopupStep.FreeHintVideo, OfferFreeCoinsOnce);
        AutoPopups.Add(
            PopupStep.VideoButtonPrompt, () => TZRewardedVideoManager.Instance?.TryShowButtonPrompt() == true);

        // The step's result is the one OfferWatchToEarnAfterStore returns: true while
        // watch-to-earn is on, even if no popup was opened.
        StoreClosing.Add(StoreCloseStep.RewardedVideo, _ => OfferWatchToEarnAfterStore());
        StoreClosing.Add(StoreCloseStep.VideoPrompt, closed =>
        {
            Ads?.TryShowPromptVideo(PurchaseProxy.CurrentPurchasePoint, showingFreeHintNext: closed.ShowNext);
            // True means only that there is a controller. TryShowPromptVideo may have declined,
            // for example because the cap on videos was reached.
            return Ads != null;
        });

        var actions = PopupActions.Current.ConnectionlessPopupActions;
        actions[TZConnectionlessType.REWARDED_VIDEO_COINS] = () => Meta.ShowUGUIMonolith<TZRewardedVideoPopup>();
        // InitAsLowGems comes second, on a popup that OpenByButton has already given the button's
        // tag and event.
        actions[TZConnectionlessType.FREE_HINT_GEMS] =
            () => OpenByButton<TZFreeHintRewardVideoPopup>()?.InitAsLowGems(false);
        actions[TZConnectionlessType.FREE_HINT] = () =>
        {
            // Set before the popup opens, so that whatever reads the access point during the
            // opening finds the right one.
            AmplitudePluginHelper.LastFeatureAccessPoint = LevelContext.Current.IsPlayingDailyChallenge
                ? FeatureAccessPoints.os_dc_free_button
                : FeatureAccessPoints.os_gameplay_free_button;
            OpenByButton<TZFreeHintPopup>();
        };
    }

    static void AddNoAdsOffer()
    {
        // The callers below name only TZAdsControlPopup. These games register a variant of it
        // here, the others none, so a new look needs no change at the places that open the popup.
        if (App.Game is GameNames.Pellicot or GameNames.Ushermoor)
            Stage.One<Templates>().AddVariant<TZAdsControlPopup, TZAdsControlPopupV2>();
        else if (App.Game is GameNames.Orrinsby or GameNames.Nimbrel)
            Stage.One<Templates>().AddVariant<TZAdsControlPopup, TZAdsControlPopupV3>();

        PackageNames.Add("remove", "no-entry", () => Texts.Say("no_ads_forever_upper", "NO ADS FOREVER!"));
        // Open runs only if the controller agrees, and the step reports true only if a popup
        // really came.
        AutoPopups.Add(PopupStep.AdsControl, () =>
            Ads?.CanShowAdsControlPopup() == true && TZAdsControlPopup.Open(rewarded_ads_control_auto) != null);
        Lobby.Add(LobbyEntry.RemoveAds, AdsControlButtonDisplay.Add);
        Lobby.Add(LobbyEntry.NoAds, AdsControlButtonDisplay.Add);
        // The factory returns null instead of an entry while the rules hide the item.
        FeatureMenu.Add(MenuEntry.AdControl, menu => AdsManager.ShowAdsControlMenuItem
            ? new("hot-beverage", Texts.Say("ads_control_upper", "Ad Control"), () => OpenFrom(menu))
            : null);

        var actions = PopupActions.Current;
        actions.ToggleActions[TZWindowPool.ADS_CONTROL] =
            showNext => TZWindowManager.Instance?.ShowUGUIMonolith<TZAdsControlPopup>(showNext);
        // This action and the next differ only in the form, a monolith or a flyout. Both use the
        // button's tag, so tracking doesn't tell them apart by it.
        actions.ConnectionlessPopupActions[TZConnectionlessType.ADS_CONTROL] =
            () => Meta.ShowUGUIMonolith<TZAdsControlPopup>()?.InitEntryTag(rewarded_ads_control_button);
        actions.ConnectionlessPopupActions[TZConnectionlessType.ADS_CONTROL_FLYOUT] =
            () => Meta.ShowUGUIFlyOut<TZAdsControlPopup>()?.InitEntryTag(rewarded_ads_control_button);

        static void OpenFrom(TZFeatureMenu menu)
        {
            AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.adscontrol_featuremenu_adscontrol_button;
            menu.Open<TZAdsControlPopup>()?.InitEntryTag(TZAdsControlPopup.MenuTag);
            // This is shared state: the VideoPrompt step reads the current purchase point when the
            // store closes, to choose the tag, event and currency of its offer.
            PurchaseProxy.CurrentPurchasePoint = TrackerPurchasePoints.Feature_Menu_Ads_Control;
        }
    }

    /// <summary>Adds the cards about the core of the game. Each feature adds its own.</summary>
    static void AddCards()
    {
        // The last argument is a function, so a card's condition can become true later, when the
        // player reaches the level. A product without words gets this card alone from here.
        AdCards.Add("musical-notes", "card_music", () => true);
        if (!Product.Current.HasWords)
            return;

        AdCards.Add("light-bulb", "card_hint", () => Reached(Meta.HintTutorialLevel));
        AdCards.Add("bullseye", "card_picker", () =>
            App.GetBehavior().GameplayBehavior.SupportsPickerHint && Reached(Meta.PickerHintUnlockLevel));
        AdCards.Add("magic-wand", "card_wand", () => Prefs.SeenMegaHintFTUX);
        AdCards.Add("cards/shuffle", "card_shuffle", () => true);
        AdCards.Add("basket", "card_extra_words", () => true);
        AdCards.Add("fire", "card_streak", () => true);
        AdCards.Add("apple", "card_apples", () => true);
        AdCards.Add("books", "card_chapters", () => Theme.Skin.Scenery == null); // else no chapter changes the light
        AdCards.Add("globe", "card_languages", () => Meta.SupportsLocalization);
        AdCards.Add("cards/mountain", "card_difficulty", () =>
            DifficultySettingManager.FeatureEnabled && Reached(Econ.DifficultySettingPromptLevel));

        // The player's level comes first and the required one second. Both are plain numbers, so
        // the compiler wouldn't notice a swap.
        static bool Reached(int level) => GameEcon.IsEnabledAndLevelMet(Meta.PlayerLevel, level);
    }

    /// <summary>
    /// "Once" rests on the setting that CanShowFreeHintPopup looks for. It is written by
    /// SawFreeHint, not by this method.
    /// </summary>
    static bool OfferFreeCoinsOnce()
    {
        if (Ads?.CanShowFreeHintPopup() != true || !AdsUIController.VideoAdsAllowed)
            return false;

        var windows = TZWindowManager.Instance;
        // Watch-to-earn has its own popup. Exactly one of the two is asked for, and both report
        // the same first-time event.
        if (Rules.W2eVideoConfig.Enabled)
        {
            // The flag is static and outlives a popup, so it is cleared before the new one is
            // shown.
            TZRewardedVideoPopup.DailyCollected = false;
            windows?.ShowUGUIMonolith<TZRewardedVideoPopup>()
                .SetupState(TZRewardedVideoPopup.Ftux, Events.AD_SEEN_REW_VID_FTUX);
        }
        else
        {
            TZFreeHintPopup.DailyCollected = false;
            windows?.ShowUGUIMonolith<TZFreeHintPopup>().InitWithTag(rewarded_popup_auto, Events.AD_SEEN_REW_VID_FTUX);
        }

        return true;
    }

    /// <returns>Whether watch-to-earn is on: then no other video is offered in its place.</returns>
    static bool OfferWatchToEarnAfterStore()
    {
        // Opening the popup and the result depend on different settings. With watch-to-earn
        // enabled but no video available, nothing opens here and the result is still true.
        if (Rules.W2eVideoConfig.ShowW2EOnStoreClosed && TZRewardedVideoManager.RewardVideoAvailable)
        {
            Meta.ShowUGUIMonolith<TZRewardedVideoPopup>()?
                .SetupState(TZRewardedVideoPopup.Ftux, Events.AD_SEEN_REW_VID_OOC);
        }

        return Rules.W2eVideoConfig.Enabled;
    }

    /// <summary>
    /// Opens a free-hint popup, or one derived from it, marked as opened by a button. The result is
    /// null without a window manager, so callers go on with "?.".
    /// </summary>
    static T? OpenByButton<T>() where T : TZFreeHintPopup, new()
    {
        var popup = TZWindowManager.Instance?.ShowUGUIMonolith<T>();
        popup?.InitWithTag(rewarded_popup_button, Events.AD_SEEN_REW_VID_BUTTON);
        return popup;
    }

    /// <summary>
    /// Writes into the dictionary it is given. Assigning by key replaces an existing value, so
    /// repeated reports don't fail.
    /// </summary>
    static void Report(Dictionary<string, object?> user)
    {
        user["Ad Cap Reached"] = Rules.RewardVideoCapReached;
        Rules.InjectAdsControlGlobals(user);
    }
}
