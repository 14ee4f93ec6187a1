using static Glyphora.Client.Features.Store.BillingMessages;

namespace Glyphora.Client.Features.Store;

/// <summary>The moments at which a tester can make the billing fall silent, as if the game were killed then.</summary>
public enum BillingStep
{
    /// <summary>The player has paid, and the game hasn't heard of it.</summary>
    Paid,

    /// <summary>The player has the goods, and the billing hasn't heard of it.</summary>
    Granted,
}

/// <summary>
/// Our own billing, which takes no money. It behaves as a real one does: it asks the player on a sheet of its own,
/// keeps its own books, and answers every call in a later frame, by a message in JSON.
/// </summary>
public sealed partial class BillingPlugin : MonoSingletonSelfGenerating<BillingPlugin>, ILasting
{
    public const int Cancelled = 1, Offline = 2, Unavailable = 4, Failed = 6, AlreadyOwned = 7, NotOwned = 8;

    readonly Ledger ledger = new();
    readonly Queue<(long Frame, string Message, string Text)> outbox = [];
    Action<string, string>? receiver;
    BillingSheet? sheet;
    long frame;

    /// <summary>Whether the next payment waits for <see cref="HackSettle"/>, instead of being made at once.</summary>
    public bool HackHoldNext { get; set; }

    /// <summary>The error number with which the next payment fails; null if it doesn't.</summary>
    public int? HackFailNext { get; set; }

    public BillingStep? HackStopAt { get; set; }

    /// <summary>Whether the billing has reached <see cref="HackStopAt"/>, and no longer answers.</summary>
    public bool HasStopped { get; private set; }

    public IEnumerable<Payment> Owned => ledger.Owned;

    /// <param name="receive">Called with the name and the text of each message.</param>
    public void Init(Action<string, string> receive)
    {
        receiver = receive;
        Send(BillingSupported, "");
    }

    public void QueryInventory(List<string> products, List<string> subscriptions) => Send(
        QueryInventorySucceeded,
        products.Select(sku => Describe(sku, "inapp")).Concat(subscriptions.Select(sku => Describe(sku, "subs"))));

    public void QueryHistory()
    {
        Report([.. Owned]);
        TellServer();
    }

    public void PurchaseProduct(string sku) => Ask(sku, ticket: null);

    public void ConsumeProduct(string token) => Finish(
        token, payment => ledger.Payments.Remove(payment), ConsumePurchaseSucceeded, ConsumePurchaseFailed);

    public void AcknowledgeProduct(string token) => Finish(
        token, payment => payment.IsAcknowledged = true, AcknowledgePurchaseSucceeded, AcknowledgePurchaseFailed);

    /// <summary>Lets the money of all waiting payments arrive.</summary>
    public void HackSettle()
    {
        foreach (var payment in Owned.Where(payment => payment.IsHeld).ToList())
        {
            payment.IsHeld = false;
            payment.Time = DateTimeCheat.ServerNow;
            ledger.Save();
            Deliver(payment);
        }
    }

    protected override void OnUpdate()
    {
        frame++;
        while (!HasStopped && outbox.TryPeek(out var next) && next.Frame < frame)
        {
            outbox.Dequeue();
            receiver?.Invoke(next.Message, next.Text);
        }
    }

    static PurchaseModel? Package(string sku) =>
        StoreConfig.Current.GetId(sku) is { } id ? PurchaseModel.Of(id) : null;

    static object Describe(string sku, string type)
    {
        var price = Package(sku)?.SalePrice ?? 0;
        return new
        {
            sku,
            type,
            price = PurchaseModel.Dollars(price),
            price_currency_code = "USD",
            price_amount_micros = $"{(long)((decimal)price * 1_000_000)}",
        };
    }

    static object Describe(Payment payment) => new
    {
        packageName = App.Configuration.AppConfig.GetPropertyForPlatform("packageName"),
        sku = payment.Sku,
        type = payment.Ticket == null ? "inapp" : "subs",
        purchaseTime = JsonDictionary.TotalSeconds(payment.Time) * 1000,
        purchaseState = payment is { IsHeld: true } or { Ticket: not null, IsPurchaseTold: false }
            ? GooglePurchaseState.Pending
            : GooglePurchaseState.Purchased,
        isAcknowledged = payment.IsAcknowledged,
        purchaseToken = payment.Token,
    };

    void Ask(string sku, TicketTerms? ticket)
    {
        if (Package(sku) is not { } package)
            Fail(Unavailable, "There is no such product.");
        else if (Owned.Any(payment => payment.Sku == sku))
            Fail(AlreadyOwned, "It is owned already.");
        else
        {
            // An offer may hold more than its package does.
            var offered = InAppPurchasesManager.Instance.CurrentPurchase is { } own && own.Sku == sku ? own : package;
            sheet.Alive()?.Withdraw();
            sheet = AboveAll.Show<BillingSheet>(shown => shown.Setup(offered, ticket, Answered));
        }

        void Answered(bool buys)
        {
            if (buys)
                Pay(new() { Sku = sku, Ticket = ticket, Time = DateTimeCheat.ServerNow, IsHeld = HackHoldNext });
            else
                Fail(Cancelled, "The player cancelled.");
            HackHoldNext = false;
            HackFailNext = null;
        }
    }

    void Pay(Payment payment)
    {
        if (HackFailNext is { } code)
        {
            Fail(code, "A tester made it fail.");
            return;
        }

        ledger.Payments.Add(payment);
        if (!ledger.Save())
        {
            ledger.Payments.Remove(payment);
            Fail(Failed, "The payment can't be written down.");
        }
        else if (!StopsAt(BillingStep.Paid))
            Deliver(payment);
    }

    void Deliver(Payment payment)
    {
        if (payment is { Ticket: not null, IsHeld: false })
            Introduce(payment, reportAnyway: true);
        else
            Report(payment);
    }

    void Finish(string token, Action<Payment> finish, string succeeded, string failed)
    {
        if (StopsAt(BillingStep.Granted))
            return;

        if (ledger.Payments.Find(payment => payment.Token == token && !payment.IsHeld) is not { } paid)
        {
            Send(failed, new { errorCode = NotOwned, message = "There is no such payment." });
            return;
        }

        finish(paid);
        ledger.Save();
        Send(succeeded, new { responseCode = 0, purchaseToken = token });
    }

    bool StopsAt(BillingStep step) => HasStopped |= HackStopAt == step;

    void Report(params Payment[] payments) => Send(PurchaseSucceeded, payments.Select(Describe));

    void Fail(int errorCode, string message) => Send(PurchaseFailed, new { errorCode, message });

    void Send(string message, object content) => outbox.Enqueue((frame, message, Json.Write(content)));
}
