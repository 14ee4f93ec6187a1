using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>Makes a button take coins. A player who has too few keeps them, and is led to the store.</summary>
public sealed class SpendButton(PushButton button) : Component
{
    /// <summary>Raised when the coins were taken. The listener gives the player what they have paid for.</summary>
    public event Action? Paid;

    public PushButton Button => button;

    /// <summary>What the coins were spent on, for the analytics.</summary>
    public required string Source { get; set; }

    /// <summary>Tells the store where the player came from.</summary>
    public TrackerPurchasePoints PurchasePoint { get; set; }

    public decimal Price
    {
        get;
        set
        {
            field = value;
            (button.Text, button.Picture) = value > 0
                ? (value.ToString(App.GetGameEcon().NumberFormatInt, Localization.Numbers), "coin")
                : (Texts.Say("free_upper", "FREE"), null);
        }
    }

    protected override void OnCreate() => button.Clicked += Spend;

    void Spend()
    {
        if (Price <= 0 || CurrencyController.DebitBalance(Price, Source))
            Paid?.Invoke();
        else
            TZStoreProxy.Open(PurchasePoint, outOfCredits: true);
    }
}
