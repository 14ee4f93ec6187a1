/*
 * Follows a chest popup from opening to closing and checks that its prizes belong to the player
 * before the show begins. Open shows the popup with four fixed rewards and lets each callback
 * write a word into one list, so the order of collecting, claiming and closing can be compared as
 * a whole. Another test counts the pictures drawn while a chest or a gift waits.
 */
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Client.Tests;

public sealed class ChestRevealTests : WindowFixture
{
    readonly List<string> told = [];

    protected override IHost Host { get; } = new HeadlessHost();

    /// <summary>
    /// Looks for the button anew at each read, so a test that clicks twice has to keep what it
    /// found.
    /// </summary>
    PushButton Claim => Stage.Scenes.Find<PushButton>()!;

    [Fact]
    public void The_prizes_are_saved_before_the_show_and_claimed_once_after_it()
    {
        var popup = Open(chestSize: 99);
        Until(() => popup.Object.IsActive);
        Assert.Equal(["collected"], told);
        Seconds(2);
        Assert.False(Claim.IsInteractable);
        Seconds(0.5);
        // Three prizes come from four rewards: the golden currency is neither shown nor, as the
        // stars at the end tell, paid.
        Assert.Equal(["x150", "x2", "30 mins"], Stage.Scenes.FindAll<Prize>().Select(prize => prize.Text));

        var chest = Stage.Scenes.Find<ChestFigure>()!;
        // Once the prizes are out, each part of the chest must have come to rest upright and at
        // its full height.
        foreach (var part in new[] { chest.Object.Parent!, chest.Bottom, chest.Top, chest.Lock })
            Assert.True(Math.Abs(part.Rotation) < 0.01 && Math.Abs(part.Scale.Y - 1) < 0.01, $"{part} is askew.");

        var claim = Claim;
        claim.Click();
        // The second click must add neither a second "claimed" nor a second "closed".
        claim.Click();
        Assert.Equal(["collected", "claimed", "closed"], told);
        Restart();
        // The restart shows that it was saved: 200 + 150 coins and 2 mega hints.
        Assert.Equal((350, 2, 0), (App.Player.Credits, App.Player.MegaHints, App.Player.Stars));
    }

    [Fact]
    public void Who_closes_early_has_everything_and_has_claimed_nothing()
    {
        Open(chestSize: -1);
        Seconds(Opening);
        Tap(Stage.Scenes.Find<CloseButton>()!);
        Seconds(3);
        Assert.Equal(("", 350), (Shown, App.Player.Credits));
        // Closing early leaves out "claimed" only. The coins were paid with "collected", before
        // the show.
        Assert.Equal(["collected", "closed"], told);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_chest_or_a_gift_that_waits_takes_few_pictures(bool isChest)
    {
        if (isChest)
            Open(chestSize: 4);
        else
            Windows.ShowUGUIMonolith<TZGiftRewardPopup>().Setup(GiftRewardSource.DailyBonusRegular);
        Seconds(12); // the confetti has fallen

        var before = Stage.Screen.Drawn;
        Seconds(5);
        // Over 5 seconds this is 10 to 22 pictures a second: the window still moves, but is not
        // drawn at a full rate.
        Assert.InRange(Stage.Screen.Drawn - before, 50, 110);
    }

    TZChestRevealPopup Open(int chestSize)
    {
        var popup = Windows.ShowUGUIMonolith<TZChestRevealPopup>();
        popup.Init(
            [
                new(COINS, 150), new(HINTS_B, 2), new(GOLDEN_CURRENCY, 9),
                new(LIMITTED_TIME_HINT_OFFER, HintType: TokenHintType.Hint_A, Discount: 50, OfferDuration: 30),
            ],
            GiftRewardSource.Jigsaw, chestSize, revealParameter: new()
            {
                CallbackOnCollect = () => told.Add("collected"),
                CallbackOnClaim = () => told.Add("claimed"),
            });
        popup.OnPopupClosed += () => told.Add("closed");
        return popup;
    }
}
