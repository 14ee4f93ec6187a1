namespace Glyphora.Client.Features.Store;

public enum NativePurchaseErrorCode
{
    Not_An_Error, Error_Base, No_Internet, User_Cancelled, Remote_Exception, Verification_Failed, Unknown, iOS_error,
    Not_Initialized, Billing_Unavailable, Developer_error, Fatal_error, Feature_not_supported, Item_already_owned,
    Item_not_owned, Item_unavailable, Service_disconnected, Service_timeout, Service_unavailable,
}

/// <summary>A payment or its failure, whichever billing it comes from.</summary>
public sealed class NativePurchase
{
    readonly ProductDetails? product;

    public NativePurchase(string? sku)
    {
        Sku = sku;
        product = StoreConfig.Current.GetProductBySku(sku);
    }

    public NativePurchase(NativePurchaseErrorCode errorCode, string? rawError)
    {
        ErrorCode = errorCode;
        RawError = rawError;
    }

    public NativePurchaseErrorCode ErrorCode { get; }
    public string? RawError { get; }
    public string? Sku { get; }
    public string? PackageName { get; init; }
    public string? Signature { get; init; }
    public string? OriginalJson { get; init; }

    /// <summary>Tells this payment from all others. It is never logged.</summary>
    public string Token { get; init; } = "";

    /// <summary>Whether the money is still to come. When it has come, the payment is reported again.</summary>
    public bool IsPending { get; init; }

    /// <summary>
    /// Whether the payment was finished earlier. It is reported again because the player still owns what was bought.
    /// </summary>
    public bool IsAcknowledged { get; init; }

    /// <summary>The id of the package that was bought; null for a product that this game doesn't know.</summary>
    public string? InternalId => product?.InternalId;

    public string? PurchaseId => Sku;
    /// <summary>The token under another name. It isn't about an error, and must not be logged either.</summary>
    public string ErrorString => Token;
    public string Platform => "android";
    public bool IsSubscription => product?.Type == ProductDetails.ProductType.Subscription;
    public bool IsConsumable => product?.Type == ProductDetails.ProductType.Consumable;
}
