using System.Collections;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// The base of all offers: a card with a showcase and a clock, buttons that sell, and a show of what was bought.
/// Messages about a purchase lie over the popup, so the offer is still there afterwards. The offer's manager books the
/// purchase, because that may arrive when the popup has gone.
/// </summary>
public abstract class OfferPopup : Popup
{
    readonly List<BuyButton> buyButtons = [];
    SceneObject? payout;

    sealed class History : List<string>;

    /// <summary>
    /// The offers that have opened since the game started, each with the purchase point of that moment.
    /// </summary>
    public static IReadOnlyList<string> Shown => Stage.One<History>();

    protected static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    protected Showcase Showcase { get; private set; } = null!;

    /// <summary>Whether the player has bought something here.</summary>
    protected bool MadePurchase { get; private set; }

    /// <summary>
    /// Whether the player is paying, or watching the goods arrive. Nothing closes the popup meanwhile.
    /// </summary>
    protected bool IsBusy => payout != null || buyButtons.Exists(static button => button.IsBuying);

    protected abstract TimeSpan TimeLeft { get; }

    /// <summary>Whether there is nothing more to offer. Then the popup closes.</summary>
    protected virtual bool IsOver => TimeLeft <= TimeSpan.Zero;

    /// <summary>How long each kind of goods has, if the player has bought several.</summary>
    protected virtual float SecondsForEach => StoreCounters.SecondsForEach;

    /// <summary>How much longer the popup stays when all is counted, unless the player has clicked.</summary>
    protected virtual float Afterglow => 0;

    /// <summary>
    /// The point to which a purchase is ascribed; <c>Unknown</c> if whoever opened the popup has set it.
    /// </summary>
    protected virtual TrackerPurchasePoints PurchasePoint => TrackerPurchasePoints.Unknown;

    /// <summary>Writes the offer on the card, when the popup appears.</summary>
    protected abstract void Setup();

    protected virtual string TimerText(TimeSpan left) => left.ToString(formatted: true);

    /// <summary>Adds the ribbon with the title, and the close button.</summary>
    protected Card Head(Card card, string key, string text) =>
        card.Title(out _, key, text, Tone.Alert).Close(out _, Close, byTapBeside: false);

    /// <summary>Adds the showcase with the offer's main picture, the hero. A clock lies on its lower edge.</summary>
    protected T AddShowcase<T>(T flow, Sky sky, string hero = "", float height = Showcase.Height) where T : Flow
    {
        Showcase = Showcase.AddTo(flow, sky, hero, height);
        Showcase.AddClock(() => TimeLeft, TimerText);
        return flow.Space(4);
    }

    /// <param name="from">Where the goods start to fly; null for the hero.</param>
    protected BuyButton AddBuy(Flow flow, SceneObject? from = null)
    {
        flow.Buy(out var button, TrackerPurchasePoints.Unknown, purchase => OnBought(purchase, from));
        button.Button.Clicked += () => button.PurchasePoint = PurchasePoint;
        button.Failed += OnPurchaseFailed;
        buyButtons.Add(button);
        return button;
    }

    /// <summary>Called when a purchase has failed. The player is told why.</summary>
    protected virtual void OnPurchaseFailed()
    {
    }

    /// <summary>Called when the bought goods have reached their counters.</summary>
    protected virtual void OnGoodsArrived() => base.Close();

    protected override void OnEnable()
    {
        Stage.One<History>().Add($"{GetType().Name} {PurchaseProxy.CurrentPurchasePoint}");
        Setup();
    }

    protected override void OnUpdate()
    {
        if (!IsBusy && IsOver && Get<VLMWindow>() is { IsClosing: false })
            Close();
    }

    /// <summary>Called when the player has got the goods. Lets them fly into their counters.</summary>
    protected virtual void OnBought(PurchaseModel purchase, SceneObject? from)
    {
        if (!IsWorking || payout != null)
            return;

        MadePurchase = true;
        buyButtons.ForEach(button => button.Button.IsInteractable = false);
        payout = new SceneObject("Payout", Object).Fill();
        Run(HandOver(purchase, from ?? Showcase.Hero));
    }

    IEnumerator HandOver(PurchaseModel purchase, SceneObject from)
    {
        var spectator = new Spectator();
        Showcase.Cheer(from);
        yield return Payout.Play(payout!, purchase, from, SecondsForEach);
        yield return spectator.Rest(Afterglow);
        OnGoodsArrived();
    }
}

/// <summary>An offer of one package of coins: the amount, perhaps the usual price, and the price now.</summary>
public abstract class CoinOfferPopup : OfferPopup
{
    const float WithWordScale = 0.8f;

    Label amount = null!;
    OldPrice oldPrice = null!;

    protected BuyButton BuyButton { get; private set; } = null!;

    /// <summary>Adds what stands below the showcase.</summary>
    /// <param name="pitch">Adds more, between the amount and the price.</param>
    protected void AddDeal(Flow flow, Action<Flow>? pitch = null)
    {
        flow.Coins(out amount);
        pitch?.Invoke(flow);
        oldPrice = flow.Put("Old price", 0, OldPrice.Height).Add(new OldPrice());
        BuyButton = AddBuy(flow);
    }

    /// <param name="coins">The amount as a text; null for that of the package.</param>
    /// <param name="was">The price that is struck out; empty for none.</param>
    protected void Show(PurchaseModel? package, string was = "", string? coins = null)
    {
        BuyButton.Package = package;
        amount.Text = coins ?? Goods.Write(package?.Credits ?? 0);
        if (amount.Text.Any(char.IsLetter))
            amount.Style = amount.Style.Scaled(WithWordScale);
        oldPrice.Text = was;
        oldPrice.Object.IsOn = was != "";
    }
}
