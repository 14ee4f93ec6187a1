using System.Collections;
using Glyphora.Client.Features.Offers;

namespace Glyphora.Client.Features.Store;

/// <summary>
/// Stands for the store among the popups: it can't be seen, but other popups wait for it. It remembers why the store
/// was opened, and what follows when it closes.
/// </summary>
public sealed class TZStoreProxy : Popup
{
    /// <summary>The name on the message bus for the end of every visit.</summary>
    public const string OnTZStoreClosed = nameof(OnTZStoreClosed);

    bool oocFlow, hasBegun, isOver;
    Action? onClose;

    /// <summary>
    /// Whether the close action follows even when the player has bought a sale instead of visiting the store, because
    /// the opener can't go on without it.
    /// </summary>
    public bool IsAwaited { get; set; }

    /// <summary>The present visit to the store, whether or not its window has had its turn.</summary>
    sealed class Visit
    {
        public TZStoreProxy? Proxy;
    }

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>Opens the store now. A popup that is shown stays below it, and is there again afterwards.</summary>
    /// <param name="outOfCredits">Whether the player couldn't pay for something.</param>
    /// <param name="onClose">Called when the player leaves the store, but not when another scene closes it.</param>
    public static TZStoreProxy? Open(TrackerPurchasePoints point, bool outOfCredits = false, Action? onClose = null)
    {
        PurchaseProxy.CurrentPurchasePoint = point;
        var proxy = Stage.One<Visit>().Proxy.Alive() is { isOver: false } open ? open
            : Stage.Current.Scenes.FindAll<VLMWindow>().Any(IsInTheWay) ? OutOfTurn()
            : Meta.ShowUGUIMonolith<TZStoreProxy>(showNext: true);
        proxy?.Init(outOfCredits, onClose ?? proxy.onClose); // a quick second tap may have none
        proxy?.ShowContent(); // the window's turn comes a moment later, and a player shouldn't wait for that
        return proxy;

        static bool IsInTheWay(VLMWindow window) =>
            window is { IsClosing: false } and not (TZFlyoutWindow or LeaguesFlyoutWindow);
    }

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting
        {
            BackgroundType = TZWindowBackgroundType.Invisible, BackButtonCanClose = false,
        });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None, Fade = false });
        ui.Window.Add(new Sheet(default) { IsTouchable = true });
    }

    public void Init(bool outOfCredits, Action? onCloseAction = null)
    {
        oocFlow = outOfCredits;
        onClose = onCloseAction;
    }

    public void ShowContent()
    {
        if (hasBegun)
            return;

        hasBegun = true;
        Stage.One<Visit>().Proxy = this;
        var originalEntryPoint = PurchaseProxy.CurrentPurchasePoint;
        if (oocFlow && TZWaterfallSaleManager.Instance is { } sale && sale.CanDisplayWaterfallSale(oocFlow: true))
            sale.ShowPopup(oocFlow: true, GoOn);
        else
            GoOn(hasBoughtSale: false);

        void GoOn(bool hasBoughtSale)
        {
            if (hasBoughtSale)
            {
                OnCloseCallback(purchased: true, forcedClose: !IsAwaited);
                return;
            }

            PurchaseProxy.CurrentPurchasePoint = originalEntryPoint;
            GameStoreManager.Instance.ShowStore("", OnCloseCallback);
        }
    }

    public void OnCloseCallback(bool purchased, bool forcedClose)
    {
        var then = onClose;
        onClose = null;
        isOver = true;
        Close();
        Bus.Post(this, OnTZStoreClosed);
        if (forcedClose)
            return;

        Meta.DoStoreCloseVideoLogic(purchased, oocFlow);
        then?.Invoke();
    }

    protected override void OnEnable() => Run(WaitForInit());

    protected override void OnDestroy() => GameStoreManager.Instance.Forget(OnCloseCallback);

    static TZStoreProxy OutOfTurn()
    {
        var window = Stage.One<Templates>().ForPopup<TZStoreProxy>().Instantiate(active: false);
        window.Add<VLMWindow>();
        window.IsOn = true;
        return window.Get<TZStoreProxy>()!;
    }

    IEnumerator WaitForInit()
    {
        yield return Wait.EndOfFrame;
        if (isOver)
            Close(); // the visit was over before the window had its turn
        else
            ShowContent();
    }
}
