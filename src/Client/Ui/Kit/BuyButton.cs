using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>
/// Makes a button sell a package. It shows the price, checks for a network, waits while the player pays, and says so if
/// the purchase fails. The player gets the goods even if the button no longer exists.
/// </summary>
public sealed class BuyButton(PushButton button) : Component
{
    /// <summary>
    /// Raised when the player has the goods, to show them. What has to be stored goes to the purchases' handler.
    /// </summary>
    public event Action<PurchaseModel>? Bought;

    /// <summary>Raised when nothing was bought. The player is told why.</summary>
    public event Action? Failed;

    public PushButton Button => button;

    public TrackerPurchasePoints PurchasePoint { get; set; }

    public PurchaseModel? Package
    {
        get;
        set
        {
            field = value;
            button.Text = value?.LocalPrice ?? "";
        }
    }

    /// <summary>Whether the player is paying.</summary>
    public bool IsBuying
    {
        get;
        private set
        {
            field = value;
            Get<UGUINetworkedButton>()?.WaitingStatus(value);
        }
    }

    /// <param name="isOnline">Whether there is a network.</param>
    public void Buy(bool isOnline)
    {
        if (Package == null || IsBuying)
            return;

        if (PurchasePoint != TrackerPurchasePoints.Unknown)
            PurchaseProxy.CurrentPurchasePoint = Package.TrackerPurchasePoint = PurchasePoint;
        if (isOnline && PurchaseProxy.Purchase(Package))
            IsBuying = true;
        else
            Fail(PurchaseMessage.InternetRequired);
    }

    protected override void OnCreate()
    {
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);
        PurchasesHandler.Current.OnPurchaseFailure.Add(OnPurchaseFailure);
    }

    void OnPurchaseCompleted(PurchaseModel purchase)
    {
        if (purchase.Id != Package?.Id)
            return;

        IsBuying = false;
        Bought?.Invoke(purchase);
    }

    void OnPurchaseFailure(PurchaseModel purchase)
    {
        if (IsBuying && purchase.Id == Package?.Id)
            Fail(PurchaseMessage.For(purchase));
    }

    void Fail(PurchaseMessage message)
    {
        IsBuying = false;
        message.Show();
        Failed?.Invoke();
    }
}
