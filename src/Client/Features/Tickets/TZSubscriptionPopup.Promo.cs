/*
 * Sells a ticket: builds the offer face, fills it for the kind in SubPackage, and runs the
 * purchase. BuildPromo creates the controls, and InitPromoPopup writes their texts anew whenever
 * the offer is shown or its price changes. A tap on the purchase button goes through
 * TryClickPurchase to the ticket manager, whose answer comes back to OnPurchaseAttemptResult. From
 * there Init picks the next face, unless a payment for the ticket is already on record. The chosen
 * price is kept by the subscription handler, not by the popup.
 */
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Tickets.SubScriptionType;
using static Glyphora.Client.Features.Tickets.TicketWords;
using static Glyphora.Client.Features.Tickets.TZSubscriptionManager;

namespace Glyphora.Client.Features.Tickets;

// The offer: what the ticket brings, what it costs, and on which terms.
public sealed partial class TZSubscriptionPopup
{
    Label dailyCoins = null!, appleMulti = null!, dailyHints = null!, headline = null!, terms = null!;
    Artwork dailyPicture = null!;
    SceneObject appleRewardGroup = null!, hintRewardGroup = null!;
    TagSign valueTag = null!;
    PushButton purchaseButton = null!;
    RoundButton hackMinusButton = null!, hackPlusButton = null!;

    static SubscriptionHandler Handler => SubscriptionHandler.Instance;

    static int HackIndex => Handler.GetCurrentSubscriptionHackIndex;

    /// <summary>
    /// Guards the arrows, the width of the headline and the price sent with a purchase, so these
    /// three agree. Kinds other than GOLDEN_TICKET have no choice of price here.
    /// </summary>
    bool StoreHackOn => Handler.AppStoreHackVersion != -1 && SubPackage == GOLDEN_TICKET;

    /// <summary>
    /// Whether the ticket begins with free days. Only a player's first golden and first silver ticket do.
    /// </summary>
    bool OffersTrial => AdvertisedWillGetFreeTrial(SubPackage) &&
        (SubPackage == SILVER_TICKET || GetTotalPurchaseNum(GOLDEN_ANNUAL_TICKET) == 0);

    static void ClickPrivacyPolicy() => SharePlugin.OpenURL(Pages.Privacy);

    static void ClickTermsOfUse() => SharePlugin.OpenURL(Pages.Terms);

    /// <summary>
    /// Returns the whole place, so that the caller can hide picture and label together. The coin
    /// benefit stays visible for all kinds, which is why its place is dropped.
    /// </summary>
    static SceneObject Benefit(Flow row, string picture, out Artwork art, out Label label)
    {
        var benefit = new Flow(row.Put("Benefit", 252, 232), isColumn: true, gap: 10);
        benefit.Layout.Alignment = new(0.5f, 1);
        benefit.Art(out art, picture, height: 116).Write(out label, "", "", Theme.Skin.Heading with { Size = 34 });
        return benefit.Place;
    }

    void BuildPromo(Flow face)
    {
        face.Layout.Spacing = 18;
        face.Row(gap: 6, content: row =>
            {
                Benefit(row, "coin", out dailyPicture, out dailyCoins);
                appleRewardGroup = Benefit(row, "apple", out _, out appleMulti);
                hintRewardGroup = Benefit(row, "light-bulb", out _, out dailyHints);
            })
            .Row(gap: 12, content: row => row
                .Arrow(out hackMinusButton, "Cheaper", LineIcon.Back, () => SwitchPrice(-1))
                .Column(words => words.Heading(out headline), width: 520)
                .Arrow(out hackPlusButton, "Dearer", LineIcon.Next, () => SwitchPrice(1)))
            .Note(out terms)
            .Space(1)
            .Primary(out purchaseButton, "", "", TryClickPurchase)
            .Row(row =>
            {
                Link(row, "privacy_policy_upper", "PRIVACY POLICY", ClickPrivacyPolicy);
                Link(row, "terms_of_use_upper", "TERMS OF USE", ClickTermsOfUse);
            });
        purchaseButton.Object.Name = "Subscribe";
        purchaseButton.TextSize = 52;
        // The tag hangs on the ticket's own object, so Build has to create the ticket before this
        // face.
        valueTag = ticket.Object.Tag("", x: -190);

        // The key serves twice, as the name of the place and as the key of the text.
        static void Link(Flow row, string key, string text, Action click)
        {
            var link = row.Put(key, 370, 60);
            link.Add(new Label(Texts.Say(key, text), Theme.Skin.Note with { Size = 30, Color = Theme.Skin.Info.Lip })
            {
                Wraps = false, IsTouchable = true,
            });
            link.Add(new Engine.Button()).Clicked += click;
            link.Add<TZButtonSound>();
        }
    }

    void InitPromoPopup()
    {
        // Has to come first, because Show hides the value tag that is switched on again further
        // down.
        Show(promoObject);
        var kind = SubPackage;
        var hasTrial = OffersTrial;
        Log.Note($"Can we show free trial UI: {hasTrial}");

        dailyPicture.Name = kind.Daily.Picture;
        // In games that pay gems, SayDaily ignores the key and text given here, so both branches
        // then read the same.
        dailyCoins.Text = kind.IsGolden
            ? kind.SayDaily("gt_popup_benefits_coins", "{0} Coins Every Day")
            : kind.SayDaily("golden_ticket_benefits_1", "{0} Daily Coins");
        appleMulti.Text = kind.Multiplier;
        dailyHints.Text = Say("gt_popup_benefits_hint", "{0} Daily Hint", GetHintAmount(kind));
        // Silver tickets bring neither apples nor hints, so the texts written above stay hidden
        // for them.
        appleRewardGroup.IsOn = hintRewardGroup.IsOn = kind.IsGolden;
        valueTag.Text = Say("ticket_value", "{0} VALUE", kind.IsGolden ? "$50" : "$13");
        valueTag.Object.IsOn = !hasTrial && kind != GOLDEN_ANNUAL_TICKET; // the value is that of a week

        hackMinusButton.Object.IsOn = hackPlusButton.Object.IsOn = StoreHackOn;
        // The arrows stop at the ends of the price list: with three prices, minus is off at index
        // 0 and plus is off at index 2.
        hackMinusButton.IsInteractable = HackIndex > 0;
        hackPlusButton.IsInteractable = HackIndex < StoreHackSubData.All.Count - 1;
        // Without the arrows, the headline's column takes the wider 780.
        headline.Object.Parent!.Width = StoreHackOn ? 520 : 780;
        WriteTerms(hasTrial);
    }

    /// <summary>
    /// Writes headline, terms and button from one price and one trial flag, so that they can't
    /// contradict each other. A weekly golden ticket at $7.99 without a trial gets the headline
    /// "$7.99 / WEEK" and a button with the price. With a trial, the headline names the free days
    /// and the price moves to the terms.
    /// </summary>
    void WriteTerms(bool hasTrial)
    {
        var kind = SubPackage;
        var price = GetPromoCostForPackage(SubPackage);
        var trial = Say("ticket_promo_popup1", "Start your {0} day free trial", FreeTrialDaysCount(kind));
        headline.Text = !hasTrial ? kind.Rate : kind.IsGolden ? trial.ToUpperInvariant() : trial;

        // The long silver text promises a game without ads and speaks of coins, so it is used only
        // if ads control is enabled and tickets don't pay gems. Otherwise silver falls through to
        // the plain weekly text.
        var renewal = kind switch
        {
            GOLDEN_ANNUAL_TICKET => Say("ticket_renews_yearly", "Renews every year until you cancel."),
            SILVER_TICKET when AdsManager.Instance.AdsControlEnabled && !PaysGems => Say(
                "silver_ticket_promo_popup_text",
                "With the Silver Ticket, get {0} free coins every day and remove Ads from the game. " +
                "Automatically renews each week for {1}", kind.Daily.Text, price),
            _ => Say("ticket_renews_weekly", "Renews every week until you cancel."),
        };
        terms.Text = hasTrial ? $"{Say("ticket_promo_popup2", "Then {0} per week", price)}\n{renewal}" : renewal;

        purchaseButton.Text = hasTrial ? Say("free_trial_upper", "SUBSCRIBE NOW")
            : kind == GOLDEN_ANNUAL_TICKET ? Say("subscribe_for_#_year", "Subscribe for {0}/year", price)
            : Say("subscribe_for_#_week", "Subscribe for {0}/week", price);
    }

    /// <summary>
    /// Stores the neighbouring price in the handler, then fills the face again, which reads the
    /// index back from there. Clamping keeps a step beyond either end on the last valid entry:
    /// index 0 with -1 stays 0. The list must not be empty, since Math.Clamp throws if the maximum
    /// is below the minimum.
    /// </summary>
    void SwitchPrice(int by)
    {
        var prices = StoreHackSubData.All;
        Handler.UpdateCurrentSubDataWithHack(prices[Math.Clamp(HackIndex + by, 0, prices.Count - 1)]);
        InitPromoPopup();
    }

    void TryClickPurchase(bool connected)
    {
        if (!connected || Tickets is not { } tickets)
        {
            PurchaseMessage.InternetRequired.Show();
            return;
        }

        purchaseButton.Get<UGUINetworkedButton>()!.WaitingStatus(true);
        // Listening starts before the purchase does, so that even an immediate answer is heard.
        tickets.PurchaseResult.Add(OnPurchaseAttemptResult);
        // A price of 0 goes along when the player had no choice of price.
        tickets.TryPurchase(SubPackage, StoreHackOn ? StoreHackSubData.All[HackIndex].Price : 0);
    }

    void OnPurchaseAttemptResult(bool result)
    {
        // Each attempt adds the handler again, so it is removed here. Otherwise a second attempt
        // would be answered twice.
        Tickets?.PurchaseResult.Remove(OnPurchaseAttemptResult);
        purchaseButton.Get<UGUINetworkedButton>()!.WaitingStatus(false);
        if (!result)
        {
            // What is paid already isn't offered again, even if the money is still on its way.
            var sku = Handler.GetSubscriptionData(SubPackage)!.Sku;
            var isPaid = BillingPlugin.Instance.Owned.Any(payment => payment.Sku == sku);
            Handler.Setback!.Show(then: isPaid ? Close : Init);
            return;
        }

        ServerHandler.Instance.RequestDataFlush();
        // Must be off before Init, which would otherwise show the offer again instead of the
        // reward or the status.
        ForcePromo = false;
        Init();
        Sound.Play("TicketStamp");
        // Shrinks the ticket from 1.35 times its size to 1, like a stamp coming down, on the face
        // that Init has just chosen.
        ticket.Object.Grow(1, 0.45f, Ease.OutBack, from: 1.35f);
    }
}
