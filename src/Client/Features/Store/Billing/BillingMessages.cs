namespace Glyphora.Client.Features.Store;

/// <summary>
/// The names of the messages that <see cref="BillingPlugin"/> sends and <see cref="GoogleIAPManager"/> reads.
/// </summary>
static class BillingMessages
{
    public const string BillingSupported = nameof(BillingSupported);
    public const string QueryInventorySucceeded = nameof(QueryInventorySucceeded);
    public const string QueryInventoryFailed = "queryInventoryFailed"; // our own billing never fails here
    public const string PurchaseSucceeded = nameof(PurchaseSucceeded);
    public const string PurchaseFailed = nameof(PurchaseFailed);
    public const string ConsumePurchaseSucceeded = nameof(ConsumePurchaseSucceeded);
    public const string ConsumePurchaseFailed = nameof(ConsumePurchaseFailed);
    public const string AcknowledgePurchaseSucceeded = nameof(AcknowledgePurchaseSucceeded);
    public const string AcknowledgePurchaseFailed = nameof(AcknowledgePurchaseFailed);
}
