/*
 * Turns the billing plugin's JSON messages into typed events for the store. GooglePurchasesBridge
 * subscribes to the events in its constructor and hands Receive to the plugin later, in Init, so
 * the first message already finds its listeners. Receive parses the text, picks the event by the
 * message's name and the shape of the JSON, and wraps what was told in GooglePurchase or
 * GoogleSkuInfo. These two keep the parsed dictionary and look a value up at each access.
 */
using static Glyphora.Client.Features.Store.BillingMessages;

namespace Glyphora.Client.Features.Store;

/// <summary>
/// The order is part of the protocol, because State casts the plugin's number straight to this
/// type: 1 is Purchased and 2 is Pending. The cast doesn't check the range, so an unknown number
/// stays a value without a name, which the bridge treats as pending.
/// </summary>
public enum GooglePurchaseState { Unspecified, Purchased, Pending }

/// <summary>A payment as the billing plugin reports it. Any member may be missing.</summary>
public sealed class GooglePurchase(JsonDictionary told)
{
    public string PackageName => told.GetSafeString("packageName");
    public string OrderId => told.GetSafeString("orderId");
    public string Sku => told.GetSafeString("sku");
    public string DeveloperPayload => told.GetSafeString("developerPayload");
    public string? Type => told.Data.GetValueOrDefault("type") as string;
    public long PurchaseTime => told.Find<long>("purchaseTime") ?? 0;
    public GooglePurchaseState State => (GooglePurchaseState)told.GetInt("purchaseState");
    public bool IsAcknowledged => told.GetBool("isAcknowledged");
    public string PurchaseToken => told.GetSafeString("purchaseToken");
    public string Signature => told.GetSafeString("signature");
    public string OriginalJson => told.GetSafeString("originalJson");
}

/// <summary>A product as the billing plugin reports it.</summary>
public sealed class GoogleSkuInfo(JsonDictionary told)
{
    public string? Sku => Text("sku");

    /// <summary>The price as the player reads it.</summary>
    public string? Price => Text("price");

    public string? Title => Text("title");
    public string? Type => Text("type");
    public string? Description => Text("description");
    public string? PriceCurrencyCode => Text("price_currency_code");
    /// <summary>
    /// The price in millionths of the currency's unit, so 4990000 stands for 4.99; 0 if the plugin
    /// doesn't tell it.
    /// </summary>
    public long PriceAmountMicros => told.Find<long>("price_amount_micros") ?? 0;

    /// <summary>
    /// Gives null both for a missing key and for a value that isn't a string; a number isn't
    /// converted to text.
    /// </summary>
    string? Text(string key) => told.Data.GetValueOrDefault(key) as string;
}

/// <summary>Reads the billing plugin's messages. One that isn't the JSON that it should be is dropped.</summary>
public sealed class GoogleIAPManager
{
    public static GoogleIAPManager Instance => Stage.One<GoogleIAPManager>();

    public Happening<string> BillingSupportedEvent { get; } = new("billing supported");
    public Happening<List<GoogleSkuInfo>> QueryInventorySucceededEvent { get; } = new("prices known");
    public Happening<string> QueryInventoryFailedEvent { get; } = new("prices unknown");
    public Happening<GooglePurchase> PurchaseSucceededEvent { get; } = new("payment reported");

    /// <summary>Raised with the error's number when a payment has failed.</summary>
    public Happening<string> PurchaseFailedEvent { get; } = new("payment failed");

    /// <summary>Raised with the plugin's number when a payment was consumed or acknowledged, or couldn't be.</summary>
    public Happening<string> PurchaseFinishedEvent { get; } = new("payment finished");

    public void Receive(string message, string text)
    {
        if (CompanyDevices.Instance.CompanyDevice)
            Log.Note($"GoogleIAPManager {message} "); // without the text, which has tokens in it

        // The name and the JSON's shape have to fit together. There is no default case, so a known
        // name with the wrong shape, such as PurchaseFailed with a list, raises nothing.
        switch (message, Json.Read(text))
        {
            // Passes the raw text on and ignores the parsed value, so this message counts even if
            // its text isn't JSON.
            case (BillingSupported, _):
                BillingSupportedEvent.Raise(text);
                break;
            case (QueryInventorySucceeded, List<object?> products):
                QueryInventorySucceededEvent.Raise(
                    [.. JsonDictionary.Each(products).Select(told => new GoogleSkuInfo(told))]);
                break;
            case (QueryInventoryFailed, _):
                QueryInventoryFailedEvent.Raise(text);
                break;
            case (PurchaseSucceeded, List<object?> payments):
                // Raises one event for each payment, in the plugin's order. The bridge queues
                // them, since it finishes only one at a time.
                foreach (var told in JsonDictionary.Each(payments))
                    PurchaseSucceededEvent.Raise(new(told));
                break;
            case (PurchaseFailed, Dictionary<string, object?> failure):
                // Interpolation turns a number such as 7 into "7", and a missing errorCode into
                // empty text, which ErrorCodeOf maps to Unknown.
                PurchaseFailedEvent.Raise($"{failure.GetValueOrDefault("errorCode")}");
                break;
            case (ConsumePurchaseSucceeded or AcknowledgePurchaseSucceeded, Dictionary<string, object?> answer):
                PurchaseFinishedEvent.Raise($"{answer.GetValueOrDefault("responseCode")}");
                break;
            // Raises the same event as a success, because the bridge waits for either before it
            // takes the next payment from its queue. Without it the bridge would hold on to the
            // current payment, and those behind it would wait.
            case (ConsumePurchaseFailed or AcknowledgePurchaseFailed, Dictionary<string, object?> failure):
                PurchaseFinishedEvent.Raise($"{failure.GetValueOrDefault("errorCode")}");
                break;
        }
    }
}
