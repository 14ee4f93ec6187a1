/*
 * Tells the player how a tournament round ended and hands over the prize. ShowResults fills the
 * labels that Build has made, so Build must run first. A press on the button goes through
 * OnCollectContinueClicked, which reports the collection and starts StartAnimating, and that ends
 * in Close. The button's IsInteractable doubles as the sign that it was pressed, and Close reads
 * it to choose what is left to do.
 */
using System.Collections;
using Glyphora.Client.Features.Clubs;
using static Glyphora.Client.Features.TierTournaments.TournamentsEconomy;

namespace Glyphora.Client.Features.TierTournaments;

/// <summary>
/// Shows the result of a round: the tier, the player's place, whether they rise or fall, and the prize.
/// </summary>
public sealed class TournamentsResultsPopup : Popup
{
    const float SecondsUntilFood = 2;

    TournamentsTierDisplay tierDisplay = null!;
    Label rank = null!;
    Flow verdict = null!, prizes = null!;
    PushButton button = null!;
    SceneObject crest = null!;
    TierPrize prize;
    List<GiftReward> giftRewards = [];

    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out _, "tournament_over_upper", "TOURNAMENT OVER")
        .Close(out _, Close, byTapBeside: false)
        .Own("Tier", new(0, 380), place => tierDisplay = new(
            crest = place.Pin("Crest", new(0, 40), new(320)), place.Pin("Name", new(0, -150), new(640, 84))))
        .Number(out rank, "", 120)
        .Row(row => verdict = row, gap: 16, height: 60)
        .Row(row => prizes = row, gap: 50)
        .Primary(out button, "collect_upper", "COLLECT", OnCollectContinueClicked));

    /// <param name="cards">The pet cards that were paid. Empty if the game was restarted after that.</param>
    /// <param name="place">The player's place, counted from 1.</param>
    public void ShowResults(TierPrize won, List<GiftReward> cards, int place, int lastTournamentTier)
    {
        prize = won;
        giftRewards = cards;
        rank.Text = $"{place}{ClubKit.Suffix(place)}";
        tierDisplay.RefreshDisplay(lastTournamentTier);
        // Rises and Falls are given the place counted from 0, so the winner goes in as 0.
        var (rises, falls) = (Rises(lastTournamentTier, place - 1), Falls(lastTournamentTier, place - 1));
        if (rises || falls)
            verdict.Put(rises ? "Promotion" : "Demotion", 56, 56).Arrow(isUp: rises);
        // A lower number is a higher tier: from tier 3, a rise names tier 2 and a fall names tier
        // 4.
        verdict.Heading(out _, "", string.Format(
            rises ? Texts.Say("tournament_rises", "Up to {0}!")
            : falls ? Texts.Say("tournament_falls", "Down to {0}") : Texts.Say("tournament_stays", "You stay in {0}"),
            GetUpperTierName(lastTournamentTier + (rises ? -1 : falls ? 1 : 0))));

        foreach (var (picture, amount) in prize.Parts)
            prizes.Prize(out _, picture, $"+{amount}", size: 150);
        // The assignment inside the condition also hides the prize row when nothing was won.
        if (!(prizes.Place.IsOn = prize.IsAny))
            button.Text = Texts.Say("continue_upper", "CONTINUE");
    }

    /// <summary>
    /// Closes the popup. If the player has pressed the button, the prize is collected, even if they don't wait for the
    /// coins. A result without a prize doesn't come back either.
    /// </summary>
    public override void Close()
    {
        // StartAnimating calls Close too, so a popup that is already closing must not run the
        // steps below again.
        if (Get<VLMWindow>() is { IsClosing: true })
            return;

        // With nothing to collect, closing counts as collecting. After a press,
        // OnCollectContinueClicked has already reported it.
        if (button.IsInteractable && !prize.IsAny && giftRewards.Count == 0)
            TournamentsManager.Instance?.HandleTournamentResultsCollected();
        if (!button.IsInteractable && giftRewards.Count > 0)
        {
            TZWindowManager.Instance?.ShowUGUIMonolith<TZGiftRewardPopup>(showNext: true)
                .Setup(giftRewards, GiftRewardSource.Tournaments);
        }

        base.Close();
    }

    protected override void OnStart() => crest.Grow(1, 0.5f, Ease.OutBack, from: 0.2f).Then(() =>
    {
        // ShowResults puts this picture in only on a rise, so other results get no sound or
        // sparks.
        if (verdict.Place.FindChild("Promotion") == null)
            return;

        TZAudioController.Play("TournamentOnRankChanged");
        Sparks.Burst(crest, reach: 3);
    });

    void OnCollectContinueClicked()
    {
        // Goes off first: it stops a second press and tells Close that the player has collected.
        button.IsInteractable = false;
        TournamentsManager.Instance?.HandleTournamentResultsCollected();
        Run(StartAnimating());
    }

    IEnumerator StartAnimating()
    {
        // The coins start here but are awaited only at the end, so the other currency is counted
        // up meanwhile.
        var coins = prize.Coins > 0 ? CoinGrid.Play(Object, prize.Coins, from: prizes.Place) : null;
        if (prize.GemsOrPetFood > 0 && SecondCurrency.Balance() is var balance)
        {
            yield return new Spectator().Rest(SecondsUntilFood);
            // With a balance of 120 and a prize of 50, the counter runs from 70 to 120. Math.Max
            // keeps its start from falling below 0.
            yield return CurrencyCollectAnimation.Add(Object, SecondCurrency)
                .Play(Math.Max(0, balance - prize.GemsOrPetFood), balance, originObject: prizes.Place);
        }

        yield return coins;
        Close();
    }
}
