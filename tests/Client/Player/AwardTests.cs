using Glyphora.Client.Net;

namespace Glyphora.Client.Tests.Players;

public class AwardTests : PlayerFixture
{
    [Fact]
    public void Awards_are_shown_one_after_the_other()
    {
        var shown = new List<string>();
        var awards = new SceneObject("Awards").Add(new AwardController { Show = award => shown.Add(award.Message) });
        awards.AddAwards([new("credits", 1500), new("pet_cards", 99), new("a new kind", 1), new("hint_b", 3)]);
        Assert.Equal("You have been gifted\n1,500 coins!", shown.Single());
        Assert.Equal(200, Me.Credits);

        Assert.False(awards.OnClickCollect());
        Assert.Equal("You have been gifted\n3 MEGA HINT", shown[1]);
        Assert.True(awards.OnClickCollect());
        Assert.Equal((1700m, 3, 2), (Me.Credits, Me.MegaHints, shown.Count));
        Assert.Equal("pet_cards", ServerHandler.Awards.Single().Kind); // until there are pets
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

        Assert.Equal(235, Me.Credits);
        Assert.Equal(
            [(200, 210), (0, 2), (210, 215), (215, 235)], gift.Select(step => (step.StartBalance, step.EndBalance)));
    }
}
