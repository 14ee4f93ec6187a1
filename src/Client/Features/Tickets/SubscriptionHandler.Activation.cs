using System.Globalization;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Tickets;

// Activates paid tickets. A ticket runs once the server has confirmed it. Until then its payment is stored, so that a
// killed game doesn't lose it.
public sealed partial class SubscriptionHandler
{
    const string PendingKey = "pending_subscription";

    /// <param name="Purchase">The record of the purchase; null if the payment came without one.</param>
    sealed record Paid(string? Sku, PurchaseModel? Purchase);

    bool isActivating;

    /// <summary>Raised when a purchase is over, with whether its ticket runs.</summary>
    public Happening<bool> OnSubscriptionPurchaseComplete { get; } = new("ticket purchase over");

    /// <summary>Whether a paid ticket waits for the server.</summary>
    public bool PendingSubscription => Pending.Count > 0;

    /// <summary>
    /// What to tell the player if the last purchase has brought no ticket, or none yet. Null if the ticket runs.
    /// </summary>
    public PurchaseMessage? Setback { get; private set; }

    /// <summary>The paid tickets that wait for the server, in the order in which they were paid.</summary>
    static List<Paid> Pending
    {
        get => Json.Read<List<Paid>>(Stage.Settings.GetString(PendingKey)) ?? [];
        set => Stage.Settings.SetString(PendingKey, Json.Write(value));
    }

    static PurchaseMessage ServerIsSilent => new(
        Texts.Say("ticket_pending_upper", "ALMOST THERE"),
        Texts.Say("ticket_pending_explanation",
            "Your ticket is paid, but the server doesn't answer.\n\nIt will start by itself as soon as it does."));

    public void ProcessPurchase(NativePurchase payment)
    {
        var billing = InAppPurchasesManager.Instance;
        if (payment.IsPending)
        {
            if (billing.KeepUntilPaid(payment) is not { } unpaid)
                return;

            unpaid.IsAwaitingPayment = true;
            Report(PurchaseMessage.For(unpaid));
        }
        else if (!payment.IsAcknowledged && GrantedPayments.Add(payment.Token))
        {
            DoLog($"ProcessPurchase: {payment.Sku}", PurchaseColour);
            var purchase = billing.TakeRecord(payment);
            purchase?.PrePurchaseUserInfo.TotalPurchase = App.Player.TotalPurchased;
            Pending = [.. Pending, new(payment.Sku, purchase)];
            Activate();
        }
    }

    public void PurchaseFailed(NativePurchase? payment) => Report(PurchaseMessage.For(new()
    {
        IsCancelled = payment?.ErrorCode == NativePurchaseErrorCode.User_Cancelled,
    }));

    static void Book(PurchaseModel purchase, string? sku)
    {
        var byPrice = purchase.SalePrice.ToString(CultureInfo.InvariantCulture).Replace(".", "");
        TrackerManager.Instance.Track(Events.SUBSCRIPTION_PURCHASE);
        TrackerManager.Instance.Track(byPrice);
        VLMDebug.Log($"Tracking Subscription event(s): {Events.SUBSCRIPTION_PURCHASE} {byPrice}");

        // Other purchases remove the ads for good, but a ticket does so only while it runs.
        var hadNoAds = App.Player.RemovedAds;
        PurchasesHandler.RegisterPurchase(purchase);
        App.Player.RemovedAds = hadNoAds;
        App.Player.Properties.LevelsPlayedPostPurchase = 0;
        TrackingHandler.TrackSubscriptionPurchase(purchase, new(sku));
    }

    void Activate()
    {
        if (isActivating || Pending is not [var paid, ..])
            return;

        isActivating = CanAsk;
        if (isActivating)
            Fetch(reply => Activate(paid, reply));
        else
            Report(ServerIsSilent);
    }

    void Activate(Paid paid, JsonDictionary reply)
    {
        isActivating = false;
        lastUpdated = DateTimeCheat.ServerNow;
        if (!reply.GetBool("success"))
        {
            Report(ServerIsSilent);
            return;
        }

        Pending = Pending[1..];
        Attach(paid, reply);
        Activate();
    }

    void Attach(Paid paid, JsonDictionary reply)
    {
        foreach (var (kind, key, section) in Sections(reply))
        {
            if (section.GetJsonDictionary("active") is not { } record || record.GetString("package_name") != paid.Sku)
                continue;

            UpdateSubscriptionModel(record);
            var isTrial = record.GetBool("trial");
            Begin(kind, key, isTrial);
            TakeCounts(kind, key, section); // a sync may have counted this ticket already
            Log.Note(isTrial ? $"num trial subs: {kind.NumTrials(key)}" : $"num subs: {kind.NumPurchases(key)}");
            if (paid.Purchase != null && !isTrial)
                Book(paid.Purchase, paid.Sku);
            else if (isTrial && App.Game == GameNames.Ostrelle)
            {
                TrackerManager.Instance.Track(
                    Events.SUBSCRIPTION_TRIAL_START, "Entry Point", $"{PurchaseProxy.CurrentPurchasePoint}");
            }

            Report(setback: null);
            return;
        }

        PurchaseFailed(null);
    }

    static void Begin(SubscriptionData kind, SubscriptionServerDataKey key, bool isTrial)
    {
        kind.HasActiveSubscription = kind.HasSubscribed = true;
        if (isTrial)
            kind.UpdateNumTrialByServerKey(key, kind.NumTrials(key) + 1);
        else
            kind.UpdateNumPurchasesByServerKey(key, kind.NumPurchases(key) + 1);
        AdsManager.Instance.AdsWatchedCooldownEnd += TimeSpan.FromDays(kind.FreeTrialDays);
        LocalNotificationsPlugin.KillNotification(NotificationType.GT_FREE_TRIAL);
    }

    void Report(PurchaseMessage? setback)
    {
        Setback = setback;
        OnSubscriptionPurchaseComplete.Raise(setback == null);
    }
}
