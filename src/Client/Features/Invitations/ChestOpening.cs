/*
 * Runs the prize animation for one chest as a coroutine in an existing window. The constructor
 * builds the hidden celebration and two empty places. Play fills these with a chest and its coins,
 * waits for one movement after another and at last calls End, which empties them for the next run.
 * The animation pays nothing out, so cutting it short costs the player no coins.
 */
using System.Collections;

namespace Glyphora.Client.Features.Invitations;

/// <summary>Shows how a chest leaps from the path to the middle of the screen and bursts open.</summary>
sealed class ChestOpening
{
    const float HeartY = -180;

    readonly SceneObject window, celebration, chestPlace, rewards;

    public ChestOpening(SceneObject window)
    {
        this.window = window;
        celebration = new SceneObject("Opened", window, active: false).Fill();
        celebration.Add(new Sheet(default) { IsTouchable = true });
        new SceneObject("Celebration", celebration).Add(new Celebration { HeartY = HeartY });
        new SceneObject("Title", celebration) { Anchor = new(0.5f, 1), Y = -250, Size = new(760, 130) }
            .Add(new Ribbon { Text = Texts.Say("your_prize_upper", "YOUR PRIZE!"), Tone = Tone.Alert });
        chestPlace = new("Chest place", window);
        rewards = new("Rewards", window);
        window.Add(new Shaped(shape => TZChestRevealPopup.Arrange(shape, chestPlace, rewards)));
    }

    /// <summary>
    /// Read from the chest's place and not from a flag: Play adds the chest there and End destroys
    /// it.
    /// </summary>
    public bool IsPlaying => chestPlace.Children.Count > 0;

    /// <param name="small">The chest on the path, which this one replaces.</param>
    /// <param name="coins">The coins in the chest. The player has already got them.</param>
    public IEnumerator Play(SceneObject small, int tier, int coins)
    {
        // Tiers count from 0 here, while PrizeChest is given them from 1.
        var chest = PrizeChest.Add(chestPlace, tier + 1, Product.Current.Chests[tier]);
        var prize = TZChestRevealGiftRewardUI.Add(rewards, new(GiftRewardType.COINS, coins));
        chest.Fill([prize.Reward]);
        chest.Object.Scale = new(1);
        // Hidden only once the large chest exists and before the first wait, so no frame falls
        // between the two.
        small.IsOn = false;
        Sound.Play("InviteChestLeaps");
        yield return chest.FlyFrom(small, seconds: 1);

        celebration.IsOn = true;
        celebration.Fade(1, 0.15f, from: 0);
        yield return chest.BounceBack();
        yield return chest.Shake();
        yield return chest.Jump();

        TZAudioController.Play("TournamentOnChestClicked");
        TZChestRevealGiftRewardUI.LetFly([prize], from: chest.Mouth);
        yield return chest.BurstOpen();
        GridCoinCollectAnimationInstantiator.On(window).DisableWhenComplete = true;
        yield return CoinGrid.Play(window, coins, from: prize.Object);

        celebration.Fade(0, 0.3f);
        prize.Object.Fade(0, 0.3f);
        yield return chest.Object.Grow(0, 0.3f, Ease.InBack);
        End();
    }

    public void End()
    {
        celebration.IsOn = false;
        // ToList copies the children first, as destroying them can change the lists being read.
        foreach (var thing in chestPlace.Children.Concat(rewards.Children).ToList())
            thing.Destroy();
    }
}
