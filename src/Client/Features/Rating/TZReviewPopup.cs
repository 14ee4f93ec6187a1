/*
 * Runs the rating question as one card with several faces, which Show switches between. OnEnable
 * starts at the stars, and OnClick_Submit hands the count to TZReviewManager and picks the next
 * face from the count and AsksInShort. Five stars lead through OnClick_Share to coins and the
 * review; fewer lead to a reason, a suggestion or plain thanks. The field didReview ties this to
 * Close, which reports a dismissal if nothing was submitted. Build has to run before OnEnable,
 * because it creates the controls that OnEnable resets.
 */
using System.Collections;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Features.Support;
using Glyphora.Client.Features.Tickets;
using static Glyphora.Client.Features.Tickets.SubScriptionType;

namespace Glyphora.Client.Features.Rating;

/// <summary>
/// Asks for stars. Five stars lead to a review and a reward. With fewer, the player can say what is wrong, and gets
/// something that helps.
/// </summary>
public sealed class TZReviewPopup : Popup
{
    const float AnswerWidth = 660, YourStarSize = 110;
    const double ThanksDelay = 1;

    readonly List<SceneObject> faces = [];
    /// <summary>
    /// The small rows of stars on the later faces. AddYourStars collects them here so that
    /// OnClick_Submit can set them all to the player's answer.
    /// </summary>
    readonly List<RatingStars> yourStars = [];
    SceneObject reviewSection = null!, shareSection = null!, feedbackTypeSection = null!, suggestionOnly = null!;
    SceneObject gift = null!, siesta = null!, thanksSection = null!, plainThanksSection = null!;
    Ribbon title = null!;
    CloseButton closeButton = null!;
    RatingStars stars = null!;
    PushButton submitButton = null!, lessAdsButton = null!, moreCoinsButton = null!, collectButton = null!;
    Artwork giftPicture = null!;
    Label giftText = null!, siestaText = null!;
    /// <summary>
    /// True from the moment of submitting. Close reads it to tell an answer from a dismissal.
    /// </summary>
    bool didReview;

    static TZReviewManager? Manager => TZReviewManager.Instance;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static decimal RateReward => App.GetGameEcon().RatingReward;

    /// <summary>Whether the product asks for no reason, and offers nothing for it.</summary>
    static bool AsksInShort => App.Game is GameNames.Plimsett or GameNames.Ostrelle or GameNames.Vandremel or
        GameNames.Fallowmere or GameNames.Nimbrel or GameNames.Saffrenook or GameNames.Orrinsby or GameNames.Ushermoor;

    /// <summary>
    /// True only if both tickets still come with a free trial and the annual golden ticket isn't in
    /// use.
    /// </summary>
    static bool IsTrialOpen => WillGetTrial(GOLDEN_TICKET) && WillGetTrial(SILVER_TICKET) &&
        !TZSubscriptionManager.IsSubscriptionUsedActived(GOLDEN_ANNUAL_TICKET);

    public override void Build(Ui ui)
    {
        ui.Offer(card => card
            .Title(out title, "", "")
            .Close(out closeButton, Close, byTapBeside: false)
            .Face(out reviewSection, face =>
            {
                face.Text(out _, "review_question", "How many stars would you give your game?");
                stars = new(face);
                face.Primary(out submitButton, "submit_upper", "SUBMIT", OnClick_Submit);
            })
            .Face(out shareSection, face => AddYourStars(face)
                .Prize(out _, "coin", Goods.Write(RateReward), size: 220)
                .Text(out _, "review_share", "Would you tell others, too? These coins are our thanks.")
                .Primary(out _, "review_rate_upper", "RATE THE GAME", OnClick_Share))
            .Face(out feedbackTypeSection, face => AddYourStars(face)
                .Text(out _, "review_reason",
                    "Could you provide some additional information about your feedback?")
                .Push(out moreCoinsButton, Tone.Quiet, "review_coins", "Not enough Coins", OnClickNotEnoughCoins,
                    AnswerWidth, picture: "coin")
                .Push(out lessAdsButton, Tone.Quiet, "review_ads", "Too Many Ads", OnClickTooManyAds,
                    AnswerWidth, picture: "television")
                .Push(out _, Tone.Quiet, "review_other", "Something else", OnClickOtherSuggestion,
                    AnswerWidth, picture: "owl"))
            .Face(out suggestionOnly, face => AddYourStars(face)
                .Text(out _, "review_suggestion", "Is there something that we could do better?")
                .Answers(answers => answers
                    .Primary(out _, "review_tell_upper", "TELL US", OnClick_Feedback)
                    .Quiet(out _, "review_decline_upper", "NO THANKS", Close)))
            .Face(out gift, face => face
                .Art(out giftPicture, "", height: 320)
                .Text(out giftText)
                .Primary(out _, "review_gift_upper", "HOW NICE", Close))
            .Face(out siesta, face => face
                .Siesta()
                .Text(out siestaText)
                .Primary(out _, "review_gift_upper", "HOW NICE", Close))
            .Face(out thanksSection, face => face
                .Prize(out _, "coin", Goods.Write(RateReward), size: 260)
                .Text(out _, "", Thanks())
                .Primary(out collectButton, "collect_upper", "COLLECT", OnClick_Collect))
            .Face(out plainThanksSection, face => face
                .Art(out _, "rating/bouquet", height: 320)
                .Text(out _, "", Thanks())
                .Primary(out _, "continue_upper", "CONTINUE", Close)));
        // A new face has to be added to this list too, because Show switches faces through it.
        faces.AddRange(
            reviewSection, shareSection, feedbackTypeSection, suggestionOnly, gift, siesta, thanksSection,
            plainThanksSection);
        // The button is off until a star is picked, so at least one star is submitted.
        stars.Picked += () => submitButton.IsInteractable = true;
    }

    /// <summary>Closes the popup. Without an answer, this counts as "not rated".</summary>
    public override void Close()
    {
        // A second call during the closing animation would otherwise report the dismissal again.
        if (Get<VLMWindow>() is { IsClosing: true })
            return;

        // NotRated makes the manager store a decline and ask again after one day. In the product
        // named here, this happens on closing even after an answer, and replaces the rating.
        if (!didReview || App.Game == GameNames.Plimsett)
            Manager?.HandleReviewSelected(TZReviewManager.NotRated);
        base.Close();
    }

    protected override void OnEnable()
    {
        title.Text = Titled(Texts.Say("having_fun_q_upper", "HAVING FUN?"));
        stars.Set(0);
        // The popup can be enabled again, so the earlier answer must not count for this round.
        submitButton.IsInteractable = didReview = false;
        Show(reviewSection);
    }

    static bool WillGetTrial(SubScriptionType ticket) => TZSubscriptionManager.WillGetPackageFreeTrial(ticket);

    static string Titled(string text) => string.Format(App.GetGameEcon().TitleFormat, text);

    static string Thanks() => string.Format(
        Texts.Say("tzreviewpopup_feedback_rating", "Your feedback helps make {0} the best game possible!"),
        Localization.Instance.GameName);

    void OnClick_Submit()
    {
        // Set before anything else, since every path from here ends in Close, which would
        // otherwise report a dismissal.
        didReview = true;
        yourStars.ForEach(shown => shown.Set(stars.Count));
        title.Text = Titled(Texts.Say("thank_you_e_upper", "THANK YOU!"));
        // Products that ask for no reason never reach the calls that report one, so the answer has
        // to be reported now. Elsewhere, fewer than five stars are normally reported with the
        // reason.
        Manager?.HandleReviewSelected(stars.Count, forceTracking: AsksInShort);
        // Five stars go to the share face in every product. In products that ask in short, 1 or 2
        // stars lead to the suggestion and 3 or 4 straight to the thanks.
        if (stars.Count == TZReviewManager.Best)
            Show(shareSection);
        else if (!AsksInShort)
            AskForReason();
        else if (stars.Count <= 2)
            Show(suggestionOnly);
        else
            GiveThanks(plainThanksSection);
    }

    Flow AddYourStars(Flow face)
    {
        yourStars.Add(new(face, YourStarSize, isQuestion: false));
        return face;
    }

    /// <summary>Asks what is wrong. Answers for which the player couldn't get anything are left out.</summary>
    void AskForReason()
    {
        var hasPaid = App.Player.NumPurchase > 0;
        var trial = IsTrialOpen;
        // The coins answer leads to a golden trial, so it needs an open one. The ads answer is
        // only for players who have never bought anything.
        moreCoinsButton.Object.IsOn = trial;
        lessAdsButton.Object.IsOn = !hasPaid;
        // If neither answer is left, or the product has no subscriptions, only the open suggestion
        // is shown. A player who has paid and has no trial open gets there, for example.
        Show(Meta.SupportsSubscriptions && (trial || !hasPaid) ? feedbackTypeSection : suggestionOnly);
    }

    /// <summary>Pays the coins first, and then asks for the review, so that they can't be lost.</summary>
    void OnClick_Share()
    {
        CurrencyController.CreditBeforeShow(RateReward, "Rate Bonus");
        // The thanks are set up first, so that they are there when the player returns from the
        // review.
        GiveThanks(thanksSection);
        TZReviewManager.ShowInAppReview();
    }

    void OnClickNotEnoughCoins()
    {
        var days = TZSubscriptionManager.FreeTrialDaysCount(GOLDEN_TICKET);
        // The text keeps its {0}, which Give fills with the days. The gift face is shown before
        // the trial popup opens, so it is what remains when that popup has gone.
        Give("ticket/gold", days, Texts.Say("review_trial",
            "We’d like to give you {0} days with the Golden Ticket. Enjoy the extra coins!"));
        TZReviewManager.TryGrantFreeTrial();
        Manager?.DoAmpTracking("Not enough Coins");
    }

    void OnClickTooManyAds()
    {
        siestaText.Text = string.Format(
            Texts.Say("review_no_ads", "We’d like to give you {0} days with no ads on us!"),
            TZReviewManager.FreeNoAdsDuration);
        Show(siesta);
        TZReviewManager.GrantNoAdTime();
        Manager?.DoAmpTracking("Too Many Ads");
    }

    void OnClickOtherSuggestion()
    {
        // The reason is reported here and not in OnClick_Feedback, because the TELL US button
        // calls that method too, without a reason.
        Manager?.DoAmpTracking("Other");
        OnClick_Feedback();
    }

    void OnClick_Feedback()
    {
        GiveThanks(plainThanksSection);
        HelpshiftPlugin.Instance.ShowSupport();
    }

    void OnClick_Collect()
    {
        collectButton.IsInteractable = false;
        // Plays the coins that OnClick_Share has already credited, and closes the popup
        // afterwards.
        CoinGrid.Play(Object, RateReward, from: collectButton.Object, then: Close);
    }

    void Give(string picture, int days, string text)
    {
        giftPicture.Name = picture;
        giftText.Text = string.Format(text, days);
        Show(gift);
    }

    void GiveThanks(SceneObject face)
    {
        // With the cross gone, the button on the thanks face is the way out.
        closeButton.Object.IsOn = false;
        Show(face);
        // Hides the whole face until ShowThanks grows it after ThanksDelay. This has to come after
        // Show, whose own animation only touches the first child and so runs unseen.
        face.Scale = default;
        Run(ShowThanks());

        IEnumerator ShowThanks()
        {
            yield return new Spectator().Rest(ThanksDelay);
            face.Grow(1, 0.45f, Ease.OutBack);
        }
    }

    void Show(SceneObject face)
    {
        faces.TurnTo(face);
        // The question appears without this extra growth. Any other face needs at least one child,
        // or Children[0] fails.
        if (face != reviewSection)
            face.Children[0].Grow(1, 0.45f, Ease.OutBack, from: 0.6f);
    }
}
