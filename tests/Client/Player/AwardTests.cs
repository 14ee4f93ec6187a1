namespace Glyphora.Client.Tests;

public class AwardTests : GameFixture
{
    [Fact]
    public void Awards_are_shown_one_after_the_other()
    {
        var popups = new SceneObject("Popups");
        popups.Add<TZWindowManager>();
        var awards = popups.Add<AwardController>();
        awards.AddAwards([new("credits", 1500), new("pet_cards", 99), new("a new kind", 1), new("hint_b", 3)]);
        Seconds(1);
        Assert.Contains("You have been gifted\n1,500 coins!", Texts);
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
    public void An_opened_gift_counts_on_from_thing_to_thing()
    {
        var gift = GiftReveal.Open(
            [
                new(GiftRewardType.COINS, 10), new(GiftRewardType.HINTS_A, 2), new(GiftRewardType.PET_COINS, 5),
                new(GiftRewardType.DICE_ROLL), new(GiftRewardType.COINS, 20),
            ],
            GiftRewardSource.Jigsaw);

        Assert.Equal(235, App.Player.Credits);
        Assert.Equal(
            [(200, 210), (0, 2), (210, 215), (215, 235)], gift.Select(step => (step.StartBalance, step.EndBalance)));
    }

    IEnumerable<string> Texts => Stage.Scenes.FindAll<Label>().Select(label => label.Text);

    void Tap(string text)
    {
        Stage.Scenes.FindAll<PushButton>().Single(button => button.Text == text).Click();
        Seconds(4.5); // it flies to its balance first
    }
}
