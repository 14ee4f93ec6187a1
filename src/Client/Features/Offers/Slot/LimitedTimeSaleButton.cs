using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>An offer that can wait in the medal beside the play sign.</summary>
public abstract class LimitedTimeSaleFeatureButton
{
    public abstract string Picture { get; }

    public abstract bool IsAvailable { get; }

    public abstract TimeSpan GetOfferTimeLeft();

    /// <summary>Writes the remaining time on the medal's tag.</summary>
    public virtual string TimerText(TimeSpan left) => OfferWords.DaysHoursMinutes(left);

    /// <param name="spot">The medal's place. Popups that it opens let the window after a level come back.</param>
    public abstract void OnClick(LobbySpot spot);

    /// <summary>Shows the offer, and notes from where it was opened.</summary>
    protected static void Open<W>(LobbySpot spot, TrackerPurchasePoints home, TrackerPurchasePoints afterLevel)
        where W : OfferPopup, new()
    {
        PurchaseProxy.CurrentPurchasePoint = spot.IsLevelComplete ? afterLevel : home;
        spot.Open<W>();
    }
}

/// <summary>
/// The medal beside the play sign, and in the corner of the window after a level. It shows the offer that ends first,
/// and opens it on a tap.
/// </summary>
public sealed class LimitedTimeSaleButton : Component
{
    readonly LimitedTimeSaleFeatureButton[] featureSaleButtons;
    readonly LobbyButton medal;

    /// <param name="offers">Of two offers that end at the same time, the first in this list is shown.</param>
    public LimitedTimeSaleButton(LobbySpot spot, params LimitedTimeSaleFeatureButton[] offers)
    {
        featureSaleButtons = offers;
        spot.Object.Name = "Sale";
        medal = spot.Button("", () => GetFirstPriorityFeatureButton()?.OnClick(spot));
        medal.CountDown(() => SelectedOfferButton?.GetOfferTimeLeft() ?? TimeSpan.Zero).Wording =
            left => SelectedOfferButton?.TimerText(left) ?? "";
        spot.Object.IsOn = false; // there is no picture to paint before there is an offer
        spot.ShowWhile(Refresh);
    }

    public LimitedTimeSaleFeatureButton? SelectedOfferButton { get; private set; }

    public bool AreOffersActive => SelectedOfferButton != null;

    public LimitedTimeSaleFeatureButton? GetFirstPriorityFeatureButton() => featureSaleButtons
        .Where(offer => offer.IsAvailable && offer.GetOfferTimeLeft() > TimeSpan.Zero)
        .MinBy(offer => Math.Ceiling(offer.GetOfferTimeLeft().TotalSeconds)); // each offer reads the clock anew

    bool Refresh()
    {
        SelectedOfferButton = GetFirstPriorityFeatureButton();
        medal.Picture = SelectedOfferButton?.Picture ?? "";
        return AreOffersActive;
    }
}
