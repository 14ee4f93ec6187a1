using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>An offer as the slot knows it.</summary>
public abstract class LimitedTimeSaleFeatureButton
{
    public abstract string Picture { get; }

    public abstract bool IsAvailable { get; }

    public abstract TimeSpan GetOfferTimeLeft();

    /// <param name="spot">The slot. It opens popups so that the window after a level comes back.</param>
    public abstract void OnClick(LobbySpot spot);

    /// <summary>Says where the purchase comes from, and shows the offer.</summary>
    protected static void Open<W>(LobbySpot spot, TrackerPurchasePoints home, TrackerPurchasePoints afterLevel)
        where W : OfferPopup, new()
    {
        PurchaseProxy.CurrentPurchasePoint = spot.IsLevelComplete ? afterLevel : home;
        spot.Open<W>();
    }
}

/// <summary>
/// The medal beside the play sign and in the corner of the window after a level. It holds the offer that ends first,
/// and waits to be asked.
/// </summary>
public sealed class LimitedTimeSaleButton : Component
{
    readonly LimitedTimeSaleFeatureButton[] featureSaleButtons;
    readonly LobbyButton medal;

    /// <param name="offers">Of two that end together, the earlier one is shown.</param>
    public LimitedTimeSaleButton(LobbySpot spot, params LimitedTimeSaleFeatureButton[] offers)
    {
        (featureSaleButtons, spot.Object.Name) = (offers, "Sale");
        medal = spot.Button("", () => GetFirstPriorityFeatureButton()?.OnClick(spot));
        medal.CountDown(() => SelectedOfferButton?.GetOfferTimeLeft() ?? TimeSpan.Zero);
        spot.Object.IsOn = false; // it has no picture to paint before it has an offer
        spot.ShowWhile(Refresh);
    }

    public LimitedTimeSaleFeatureButton? SelectedOfferButton { get; private set; }

    public bool AreOffersActive => SelectedOfferButton != null;

    public LimitedTimeSaleFeatureButton? GetFirstPriorityFeatureButton() => featureSaleButtons
        .Where(offer => offer.IsAvailable && offer.GetOfferTimeLeft() > TimeSpan.Zero)
        .MinBy(offer => Math.Ceiling(offer.GetOfferTimeLeft().TotalSeconds)); // each reads the clock a little later

    bool Refresh()
    {
        SelectedOfferButton = GetFirstPriorityFeatureButton();
        medal.Picture = SelectedOfferButton?.Picture ?? "";
        return AreOffersActive;
    }
}
