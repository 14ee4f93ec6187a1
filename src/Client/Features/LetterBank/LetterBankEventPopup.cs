/*
 * Builds the front and the rules of the popup once, and afterwards changes the front in place
 * through RefreshUI. Four messages on the bus, the end of the countdown and the closing of a gift
 * all lead there, and it reads the state anew from the handler and the club data. OnStart takes a
 * due gift out of the handler before the first refresh, because that refresh has to know whether
 * the gift covers the barrel. The controls that Build fills are used without null checks, so Build
 * has to run first.
 */
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.LetterBank.LetterBankEventHandler;

namespace Glyphora.Client.Features.LetterBank;

/// <summary>
/// Shows the club's barrel, the three gifts, and what each member has deposited. Each time it opens, it pays one gift
/// that is due.
/// </summary>
public sealed class LetterBankEventPopup : EventPopup
{
    const float FillSeconds = 1.2f;

    /// <summary>The height that the card and its margins need besides the list.</summary>
    const float AroundList = 1260;

    SceneObject front = null!, infoPopup = null!, bankGroup = null!;
    Barrel barrel = null!;
    Countdown timer = null!;
    LetterBankProgressBar progressBar = null!;
    Label textClubBank = null!, textMinRequirements = null!, textBodyMessage = null!;
    RowList<LetterBankEventPlayer> membersListView = null!;
    PushButton buttonPlay = null!, buttonJoinClub = null!;

    /// <summary>
    /// Whether a gift is being opened above this popup. The barrel fills afterwards, when the player can see it.
    /// </summary>
    bool isCovered;

    /// <summary>
    /// Null if Handler isn't the letter bank's handler. RefreshUI then treats the player as not
    /// eligible.
    /// </summary>
    LetterBankEventHandler? Bank => Handler as LetterBankEventHandler;

    public override void Build(Ui ui) => ui.Card(width: 980, content: card =>
    {
        card.Title(out _, "letter_bank_upper", "LETTER BANK").Close(out _, Close);
        card.Info(() => ShowRules(!infoPopup.IsOn));
        card.Face(out front, BuildFront).Face(out infoPopup, BuildRules);
        infoPopup.IsOn = false;
    });

    /// <summary>Hides the remaining time, so that nobody feels hurried during a level.</summary>
    public void ShowGameplayVersion() => timer.Object.IsOn = false;

    protected override void OnStart()
    {
        Bus.Hear(LeaguesNotifyType.OnMyProfileUpdate, OnMyProfileUpdate);
        Bus.Hear(Notifications.OnFacebookPluginUpdate, OnFacebookPluginUpdate);
        Bus.Hear(LeaguesNotifyType.OnMyGuildUpdate, OnMyGuildUpdate);
        Bus.Hear(LetterBankEventHandler.OnLetterBankEventDataUpdate, OnLetterBankEventDataUpdate);
        // The gift is already paid when GetCollectableRewards returns. CollectedTierReward then
        // marks the lowest unpaid tier, which is still the one just paid. Without it, the next
        // opening would pay the same tier again.
        if (Bank?.GetCollectableRewards() is { } rewards)
        {
            Bank.CollectedTierReward();
            ShowGift(rewards);
        }

        // Comes after ShowGift, so that isCovered is already set when the barrel would start to
        // fill.
        RefreshUI();
    }

    void BuildFront(Flow face)
    {
        face.Row(hero => hero
            .Own("Barrel", Barrel.Size, place => barrel = new(place))
            .Column(width: 460, gap: 14, content: side =>
            {
                side.Face(out bankGroup, bank =>
                {
                    bank.Layout.Spacing = 0;
                    bank.Heading(out _, "letter_bank_club_upper", "CLUB BANK").Number(out textClubBank, size: 110);
                });
                side.Text(out textBodyMessage);
                AddTimer(side, out timer);
                timer.Wording = left =>
                    left > TimeSpan.Zero ? Countdown.FormatTimeRemaining(left) : EventTime.TimesUp;
                timer.Ended += RefreshUI;
            }));
        progressBar = new(face);
        // The list takes the height that the card leaves, within limits: a canvas of 1800 gives
        // 1800 - 1260 = 540, one of 1500 gives 340 instead of 240, and one of 2100 gives 700
        // instead of 840.
        face.Note(out textMinRequirements)
            .List(out membersListView, () => new LetterBankMemberGridItem(), pinned: row => row.IsMe, rowHeight: 104,
                height: Math.Clamp(Stage.Screen.Canvas.Y - AroundList, 340, 700));
        AddPlay(face, out buttonPlay);
        face.Primary(out buttonJoinClub, "letter_bank_join_upper", "JOIN A CLUB", OnJoinClubClicked);
    }

    void BuildRules(Flow face) => face
        .Rule(TilePicture, "letter_bank_rule_words", "Every word on the board puts its letters into your club's bank.")
        .Rule("gift", "letter_bank_rule_gifts", "At each mark on the bar, every member can open a gift.")
        .Rule(ClubArt.Emblem(0), "letter_bank_rule_club", "A club needs enough members who take part to win gifts.")
        .Rule("door", "letter_bank_rule_stay",
            "If you change clubs, your letters stay behind and you are out until next time.")
        .Primary(out _, "ok_upper", "OK", () => ShowRules(false));

    void ShowRules(bool show) => new[] { front, infoPopup }.TurnTo(show ? infoPopup : front);

    void ShowGift(List<GiftReward> rewards)
    {
        // The rewards were paid before this call, so without a gift popup only the show is lost.
        if (Meta.ShowUGUIFlyOut<TZGiftRewardPopup>() is not { } gift)
            return;

        // If this popup is a flyout, the gift opens only after it has closed. So the gift never covers it.
        isCovered = Get<VLMWindow>() is not TZFlyoutWindow;
        gift.Setup(rewards, GiftRewardSource.LetterBank);
        // The flag is cleared first, because RefreshUI fills the barrel only while nothing covers
        // it. This popup may have been closed in the meantime, and then there is nothing to
        // refresh.
        gift.OnPopupClosed += () =>
        {
            isCovered = false;
            if (!IsDestroyed)
                RefreshUI();
        };
    }

    void RefreshUI()
    {
        var hasClub = LeaguesManager.DAO?.IsMember == true;
        var isEligible = Bank is { EligibleForEvent: true };
        // Exactly one of the two buttons is on. Without club data the player counts as having no
        // club, and after the end of the event joining isn't offered.
        buttonJoinClub.Object.IsOn = !hasClub && !IsOver;
        buttonPlay.Object.IsOn = !buttonJoinClub.Object.IsOn;
        bankGroup.IsOn = membersListView.Object.IsOn = isEligible;
        // An eligible player sees either the bar or the requirements that the club must meet.
        // isEligible implies that Bank isn't null, which is what Bank! relies on.
        progressBar.Object.IsOn = isEligible && Bank!.EligibleForRewards;
        textMinRequirements.Object.IsOn = isEligible && !Bank!.EligibleForRewards;
        textBodyMessage.Object.IsOn = !isEligible;
        textBodyMessage.Text = IsOver ? Over
            : hasClub ? Texts.Say("letter_bank_ineligible",
                "YOU ARE NOT ELIGIBLE TO PARTICIPATE IN THIS EVENT. PLEASE SEE EVENT INFO FOR EVENT RULES.")
            : Texts.Say("letter_bank_must_join", "MUST JOIN A CLUB TO PARTICIPATE");
        if (isEligible)
            ShowBank(Bank!);
    }

    void ShowBank(LetterBankEventHandler bank)
    {
        textMinRequirements.Text = string.Format(
            Texts.Say("letter_bank_minimum", "CLUB MUST HAVE AT LEAST {0} MEMBERS AND {1} PARTICIPANTS TO WIN AWARDS."),
            bank.MembersRequirement, bank.ParticipantsRequirement);
        // Without a ranking, the list isn't touched and keeps the rows it has.
        if (bank.EventPlayers is { } players)
            membersListView.Show(players);

        textClubBank.Text = $"{bank.TotalClubBank}";
        // Under a gift, the bar is updated with a time of 0 and the barrel is left alone. The
        // refresh after the gift has closed passes 1.2 seconds to both.
        var seconds = isCovered ? 0 : FillSeconds;
        progressBar.UpdateSlider(bank, seconds);
        if (!isCovered)
            barrel.FillTo(PrizeBar.Part(LetterBankProgressBar.Gifts(bank), bank.CurrentBankValue), seconds);
    }

    void OnJoinClubClicked(bool connected)
    {
        if (!connected)
        {
            TZMessagePopup.TellOffline();
            return;
        }

        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.letter_bank_event_leagues_entry;
        Handler?.OnMyPopupWasClosed_action = null; // otherwise the list of events would open above the clubs
        // In the scene of the clubs, closing this popup is enough.
        if (Meta.GetActiveSceneType() != SceneType.Leagues)
            Meta.ShowUGUIMonolith<TZLeaguesLoadingPopup>(showNext: true);
        Close();
    }

    void OnMyProfileUpdate() => RefreshUI();
    void OnFacebookPluginUpdate() => RefreshUI();
    void OnMyGuildUpdate() => RefreshUI();
    void OnLetterBankEventDataUpdate() => RefreshUI();
}
