using Glyphora.Client.Features.Store;
using Glyphora.Client.Features.Tickets;

namespace Glyphora.Client;

/// <summary>A short list of settings, which a menu opens. The menu decides where the player goes afterwards.</summary>
public sealed class TZSettingsMiniPopup : Popup
{
    const float Wide = 660;

    PushButton languageButton = null!, manageSubscriptions = null!;
    bool pnEnabled;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "settings_upper", "SETTINGS").Close(out _, Close);
        if (Meta.SupportsMiniSettingsPopupSoundButtons)
            card.SoundSwitches();
        card.SocialNetwork(TellNoInternet)
            .Push(out languageButton, Tone.Quiet, "language_upper", "LANGUAGE",
                OnClick_Languages, Wide, picture: "globe")
            .Push(out manageSubscriptions, Tone.Quiet, "manage_subscriptions_upper", "SUBSCRIPTIONS",
                TZSubscriptionManager.OpenManageLink, Wide);
    });

    protected override void OnCreate()
    {
        Bus.Hear(Notifications.OnRestoreTransactionsSuccess, OnRestoreTransactionsSuccess);
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);
    }

    protected override void OnEnable()
    {
        languageButton.Object.IsOn = Meta.SupportsLocalization;
        manageSubscriptions.Object.IsOn = TZSubscriptionManager.HasAnySubscription;
        pnEnabled = LocalNotificationsPlugin.AllOn;
    }

    protected override void OnDisable()
    {
        if (pnEnabled != LocalNotificationsPlugin.AllOn)
            ServerHandler.Instance.RequestDataFlush();
    }

    void OnClick_Languages() => Open(TZWindowManager.Instance?.ShowUGUIMonolith<TZLanguageSelectPopup>());

    void TellNoInternet()
    {
        var message = TZWindowManager.Instance?.ShowUGUIMonolith<TZMessagePopup>(showNext: true);
        message?.SetupInternetRequired();
        Open(message);
    }

    /// <summary>
    /// Closes this popup for another one, and opens it again afterwards. From here, the player then returns to where
    /// they came from.
    /// </summary>
    void Open(Component? popup)
    {
        var window = Get<VLMWindow>();
        var next = window?.ActionOnClose;
        window?.ActionOnClose = null;
        popup?.Get<VLMWindow>()?.ActionOnClose = () =>
            TZWindowManager.Instance?.ShowUGUIMonolith<TZSettingsMiniPopup>()?.Get<VLMWindow>()?.ActionOnClose = next;
        Close();
    }

    void OnPurchaseCompleted(PurchaseModel purchase)
    {
        if (!PackagesManager.IsNonConsumable(purchase))
            return;

        App.Player.RemovedAds = true;
        OnRestoreTransactionsSuccess();
    }

    /// <summary>Comes, too, when earlier purchases are back.</summary>
    void OnRestoreTransactionsSuccess()
    {
        App.Player.RemovedAds |= Meta.PurchasesAlwaysRemoveAds;
        App.Player.RestoredTransactions = true;
        Close();
    }
}
