/*
 * Runs the ticket popup as a small state machine with four faces: offer, collect, status and info.
 * Build creates them all once, Init picks one from the player's tickets, and Show switches to it
 * and adapts the shared title and ticket picture. SubPackage is the state that they share, and
 * Init may replace the kind that a caller has set. Collecting leads from DoCollect through the
 * manager's answer to HandOver, which plays the reward and then starts over with Init if another
 * ticket is due.
 */
using System.Collections;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Tickets.SubScriptionType;
using static Glyphora.Client.Features.Tickets.TicketWords;
using static Glyphora.Client.Features.Tickets.TZSubscriptionManager;

namespace Glyphora.Client.Features.Tickets;

/// <summary>
/// The only popup about tickets. Depending on the tickets that the player has, it offers one, gives today's reward, or
/// tells when the next one comes. It also explains the rules.
/// </summary>
public sealed partial class TZSubscriptionPopup : Popup
{
    const float SecondsToCollect = 2.5f;

    /// <summary>
    /// One line for each picture in Build's info face. The two counts must match, as the loop there
    /// uses the picture's index for this array.
    /// </summary>
    readonly Label[] infoLines = new Label[4];
    Ribbon title = null!;
    TicketFigure ticket = null!;
    SceneObject promoObject = null!, collectObject = null!, statusObject = null!, infoObject = null!;
    Prize collectCoinGroup = null!, collectHintGroup = null!;
    PushButton collectButton = null!;
    Label statusText = null!;
    Countdown statusCoinTimer = null!;

    /// <summary>The kind of ticket that the popup is about.</summary>
    public SubScriptionType SubPackage { get; set; }

    /// <summary>Whether to offer the ticket even to a player who has another one.</summary>
    public bool ForcePromo { get; set; }

    /// <summary>Adds an action that is called once, however the popup is closed.</summary>
    public Action OnCloseAction
    {
        // Assigning adds to the actions already set and doesn't replace them. The popup must
        // already have its VLMWindow.
        set => Get<VLMWindow>()!.ActionOnClose += value;
    }

    /// <summary>
    /// May be null, so the methods that buy or collect check it and treat a missing manager like a
    /// missing connection.
    /// </summary>
    static TZSubscriptionManager? Tickets => TZSubscriptionManager.Instance;

    /// <summary>
    /// The order matters: the ticket comes before the offer face, because BuildPromo attaches the
    /// value tag to it.
    /// </summary>
    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out title, "", "")
        .Close(out _, Close)
        .Own("Hero", new(Ticket.Width, 384), place => ticket = new(place))
        .Face(out promoObject, BuildPromo)
        .Face(out collectObject, face => face
            .Heading(out _, "ticket_collect_heading", "Today's reward is here!")
            .Row(row => row.Prize(out collectCoinGroup, size: 150).Prize(out collectHintGroup, "light-bulb", size: 150))
            .Primary(out collectButton, "collect_upper", "COLLECT", DoCollect))
        .Face(out statusObject, face => face
            .Text(out statusText)
            .Countdown(out statusCoinTimer, ended: OnMidnight)
            .Answers(answers => answers
                .Primary(out _, "ok_upper", "OK", Close)
                .Quiet(out _, "ticket_info_upper", "DETAILS", InitInfoPopup)))
        .Face(out infoObject, face =>
        {
            foreach (var (index, picture) in new[] { "spiral-calendar", "coin", "crescent-moon", "gear" }.Index())
            {
                face.Row(row => row.Art(out _, picture, height: 84).Column(width: 660, content: words => words
                    .Write(out infoLines[index], "", "", Theme.Skin.Body with { Size = 34, Anchor = Side.Left })));
            }

            face.Primary(out _, "got_it_upper", "GOT IT", InitStatusPopup);
        }));

    public void Init()
    {
        // This game starts from the golden ticket, whatever kind the caller asked for. The
        // branches below may still switch to another kind that the player owns.
        if (App.Game == GameNames.Ostrelle)
            SubPackage = GOLDEN_TICKET;

        // The offer wins over a waiting reward if it is forced. After that, a reward goes before
        // the status.
        if (ForcePromo || !HasAnySubscription)
            InitPromoPopup();
        else if (Kinds.Any(CanCollectSubscription))
        {
            // Takes the first kind in the order of Kinds that has a reward, even if the caller
            // named another one.
            SubPackage = Kinds.First(CanCollectSubscription);
            InitCollectPopup();
        }
        else
        {
            // Keeps the requested kind if it is active. First throws if nothing matches, so this
            // relies on HasAnySubscription being true only when some kind is active.
            SubPackage = IsSubscriptionActived(SubPackage) ? SubPackage : Kinds.First(IsSubscriptionActived);
            InitStatusPopup();
        }
    }

    protected override void OnStart() => Init();

    /// <summary>
    /// Common start of all faces. SubPackage must be settled before, since title and foil come from
    /// it. The value tag goes off here, and the offer alone turns it on again. The stub is there
    /// while a reward can still be had, and gone on the status and info faces.
    /// </summary>
    void Show(SceneObject face)
    {
        new[] { promoObject, collectObject, statusObject, infoObject }.TurnTo(face);
        title.Text = SubPackage.Title;
        valueTag.Object.IsOn = false;
        ticket.Show(SubPackage.Foil, hasStub: face == promoObject || face == collectObject);
    }

    void InitCollectPopup()
    {
        Show(collectObject);
        var daily = SubPackage.Daily;
        // Silver gets 0, which hides the hint prize below. HandOver later reads that visibility to
        // decide whether hints fly.
        var hints = SubPackage.IsGolden ? GetHintAmount(SubPackage) : 0;
        collectCoinGroup.Picture = daily.Picture;
        collectCoinGroup.Text = daily.Text;
        collectHintGroup.Text = $"{hints}";
        // DoCollect has switched the button off, and the same button serves a second ticket.
        collectButton.IsInteractable = true;
        collectCoinGroup.Object.IsOn = daily.Amount > 0;
        collectHintGroup.Object.IsOn = hints > 0;
    }

    void DoCollect(bool connected)
    {
        // Switched off before anything is sent, so that a second tap can't ask for the same reward
        // again.
        collectButton.IsInteractable = false;
        if (connected && Tickets is { } tickets)
        {
            // Added before the request, so that an immediate answer isn't missed.
            // CollectAttemptResult removes it again.
            tickets.OnCollectAttemptResult.Add(CollectAttemptResult);
            tickets.UITryCollect(SubPackage);
        }
        else
            CollectAttemptResult(CollectResultStatus.no_response);
    }

    /// <summary>
    /// Ends an attempt, also one that was never sent for lack of a connection. Success plays the
    /// reward, no_response shows a message and then closes, and other results close without a word.
    /// </summary>
    void CollectAttemptResult(CollectResultStatus status)
    {
        Tickets?.OnCollectAttemptResult.Remove(CollectAttemptResult);
        if (status == CollectResultStatus.success)
            Run(HandOver());
        else if (status == CollectResultStatus.no_response)
            PurchaseMessage.InternetRequired.Show(then: Close);
        else
            Close();
    }

    /// <summary>
    /// Shows the reward, which the player has already got. If there is a second ticket, its reward follows.
    /// </summary>
    IEnumerator HandOver()
    {
        var counters = new SceneObject("Counters", Object).Fill();
        var currency = PaysGems ? Currency.Gems with { IsShown = true } : Currency.Coins;
        var hints = Currency.Hints;
        // Prepares the counters before the tear, so that the old balances are visible first. The
        // returned actions start the flights later.
        var daily = Fly(currency, SubPackage.Daily.Amount, x: 0);
        var hint = Fly(hints, collectHintGroup.Object.IsOn ? GetHintAmount(SubPackage) : 0, x: -280);
        var end = new Spectator().Rest(SecondsToCollect);
        yield return ticket.Tear();
        daily();
        yield return Wait.Seconds(0.4f);
        hint();
        yield return end;

        // Asked again after the first reward, as a player can hold several tickets. The old
        // counters go first, or the next round would put its own on top of them.
        if (Kinds.Any(CanCollectSubscription))
        {
            counters.Destroy();
            Init();
        }
        else
            Close();

        // The counter appears at once, with the balance from before the reward.
        Action Fly(Currency what, decimal amount, float x)
        {
            // Nothing to show, but the caller still gets an action, so it can call the result
            // without a check.
            if (amount < 1)
                return () => { };

            var place = Currency.Coins.Position with { X = Currency.Coins.Position.X + x };
            var flight = CurrencyCollectAnimation.Add(counters, what, Currency.Coins.Anchor, place);
            // The balance already includes the reward, so it is subtracted: with 1500 coins after
            // a reward of 500, the counter starts at 1000 and the flight takes it to 1500.
            flight.StatView.ArtificalTargetBalance = what.Balance() - amount;
            flight.StatView.UpdateBalance(instantly: true);
            return () => flight.Play(what.Balance() - amount, what.Balance(), originObject: ticket.Spring);
        }
    }

    void InitStatusPopup()
    {
        Show(statusObject);
        statusText.Text = SubPackage.Status;
        // Read once for each showing, while the time left is worked out from server time whenever
        // the countdown asks.
        var midnight = GetNextCollectTime(SubPackage);
        statusCoinTimer.Wording = left => left.ToString(formatted: true);
        statusCoinTimer.Left = () => midnight - DateTimeCheat.ServerNow;
    }

    /// <summary>
    /// Stays with the kind on display instead of going through Init, so the countdown leads to that
    /// ticket's own reward.
    /// </summary>
    void OnMidnight()
    {
        if (CanCollectSubscription(SubPackage))
            InitCollectPopup();
        else
            Close(); // the ticket has run out meanwhile
    }

    /// <summary>
    /// Reached from the status face, to which its button returns. SubPackage stays the same in
    /// between.
    /// </summary>
    void InitInfoPopup()
    {
        Show(infoObject);
        infoLines[0].Text = SubPackage switch
        {
            GOLDEN_TICKET =>
                Say("golden_ticket_info_1", "Golden Ticket is a weekly, automatically renewing subscription"),
            SILVER_TICKET =>
                Say("silver_ticket_info_1", "Silver Ticket is a weekly, automatically renewing subscription"),
            _ => Say("golden_annual_info_1", "Golden Year is a yearly, automatically renewing subscription"),
        };
        infoLines[1].Text = SubPackage.Benefits;
        infoLines[2].Text = MissedDay;
        infoLines[3].Text = Say("golden_ticket_info_4",
            "You may cancel anytime through your cell phone account settings, " +
            "and your benefits continue through the end of your subscription period");
    }
}
