/*
 * Checks how awards that wait at the server reach the player, and how an opened gift is counted
 * and revealed. The award tests queue awards with Await, add an AwardController and let played
 * time pass, since the balance changes and the award leaves the queue only later in the show. The
 * gift tests go without the queue: one looks at the balances that each step reports, the other at
 * the timing and the pages of the reveal.
 */
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client.Tests;

public class AwardTests : GameFixture
{
    [Fact]
    public void Awards_are_shown_one_after_the_other()
    {
        var popups = new SceneObject("Popups");
        popups.Add<TZWindowManager>();
        // The queue is filled before the controller exists. Two of the four kinds can't be shown
        // here: the cards stay in the queue and the unknown kind is dropped without an error.
        Await(("credits", 1500), ("pet_cards", 99), ("a new kind", 1), ("hint_b", 3));
        popups.Add<AwardController>();
        Seconds(1);
        Assert.Contains("You have been gifted\n1,500 coins!", Texts);
        // The message is up, yet the 1,500 are paid only on COLLECT, which makes 1,700.
        Assert.Equal(200, App.Player.Credits);

        Tap("COLLECT");
        Assert.Equal(1700, App.Player.Credits);
        Assert.Contains("You have been gifted\n3 MEGA HINT", Texts);

        Tap("OK");
        Assert.Equal(3, App.Player.MegaHints);
        Assert.Null(Stage.Scenes.Find<TZMessagePopup>());
        Assert.Equal("pet_cards", ServerHandler.Awards.Single().Kind); // until there are pets
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_pet_gets_its_card_when_the_award_is_over_and_not_before()
    {
        var goldie = PetFixture.Pet(KLVPetName.GOLDIE);
        var popups = new SceneObject("Popups");
        popups.Add<TZWindowManager>();
        // The amount of this kind says which pet it is, not how many cards there are. The pet gets
        // one card.
        Await(("pet_cards", (int)KLVPetName.GOLDIE));
        popups.Add<AwardController>();
        Seconds(1);
        Stage.Scenes.Find<PushButton>()!.Click();
        Seconds(1);
        Assert.Equal((0, 1), (goldie.Cards, ServerHandler.Awards.Count)); // a kill now brings the award again

        Seconds(3);
        Assert.Equal((1, 0), (goldie.Cards, ServerHandler.Awards.Count));
    }

    [Fact]
    public void An_opened_gift_counts_on_from_thing_to_thing()
    {
        var gift = GiftReveal.Open(
            [
                new(GiftRewardType.COINS, 10), new(GiftRewardType.HINTS_A, 2), new(GiftRewardType.PET_COINS, 5),
                new(GiftRewardType.DICE_ROLL), new(GiftRewardType.COINS, 20),
            ],
            GiftRewardSource.Jigsaw);

        Assert.Equal(235, App.Player.Credits);
        // Each step starts where the last one of its currency ended: 200 + 10, then 5 pet coins
        // counted as coins, then 20, which makes 235. The dice roll gives no step.
        Assert.Equal(
            [(200, 210), (0, 2), (210, 215), (215, 235)], gift.Select(step => (step.StartBalance, step.EndBalance)));
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 0.7)]
    public void A_gift_comes_out_in_pages_of_four_and_sooner_for_a_tap(bool taps, double secondsEach)
    {
        var gift = new SceneObject("Rewards", new SceneObject("Window").Fill()).Add<GiftRewardUI>();
        var (left, seen) = (new List<int>(), new List<string>());
        // Receives how many things are still to come each time one is revealed.
        gift.Revealing += left.Add;
        GiftRewardType[] kinds =
        [
            GiftRewardType.GEMS, GiftRewardType.PET_FOOD, GiftRewardType.DICE_ROLL, GiftRewardType.HINTS_A,
            GiftRewardType.HINTS_B, GiftRewardType.HINTS_C,
        ];
        // Six kinds go in, but the dice roll is left out, so the loop runs over five things.
        var reveal = gift.Run(gift.Reveal([.. kinds.Select(kind => new GiftRewardUIParams(new(kind, 2), 0, 2))],
            from: default, collectOneByOne: true));

        for (var thing = 1; thing <= 5; thing++)
        {
            var start = Stage.Clock.Now;
            Seconds(0.55);
            // Four things share a page at scale 0.9. The fifth stands alone on a new page at 1.1.
            // The comma is replaced because the format follows the culture.
            seen.Add($"{gift.Object.Children.Count} at {gift.Object.Children[^1].Scale.X:0.0}".Replace(',', '.'));
            if (taps)
                gift.RevealNext();
            // One more entry means that the next thing has begun. Nothing follows the fifth, so it
            // doesn't wait.
            Until(() => left.Count > thing || thing == 5);
            // Of the 0.7 seconds that a tap allows, 0.55 have already passed. Without taps each
            // thing but the last must stay for at least 1 second.
            Assert.InRange(Stage.Clock.Now - start, thing < 5 && !taps ? 1 : 0, secondsEach);
        }

        Until(() => reveal.IsOver);
        Assert.Equal([4, 3, 2, 1, 0], left);
        Assert.Equal(["1 at 0.9", "2 at 0.9", "3 at 0.9", "4 at 0.9", "1 at 1.1"], seen);
    }

    IEnumerable<string> Texts => Stage.Scenes.FindAll<Label>().Select(label => label.Text);

    static void Await(params (string Kind, decimal Amount)[] awards)
    {
        foreach (var (kind, amount) in awards)
            ServerHandler.Instance.AddAward(new(ServerHandler.NewAwardId(), kind, amount));
    }

    void Tap(string text)
    {
        // Single also fails the test when two buttons carry the text, as they would if two awards
        // were shown at once.
        Stage.Scenes.FindAll<PushButton>().Single(button => button.Text == text).Click();
        Seconds(4.5); // it flies to its balance first
    }
}
