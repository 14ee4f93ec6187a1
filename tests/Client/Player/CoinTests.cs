/*
 * Checks the shows that bring coins to a balance, where the player's real balance has usually
 * changed before the first coin moves. Pay credits the coins and then plays the grid of coins in a
 * window, while a second balance outside that window has to keep in step. Other tests play the two
 * kinds of stream, or credit coins that wait for a later show. The count of ends tells whether a
 * show has reported its end, and whether it did so just once.
 */
using Glyphora.Client.Spare;

namespace Glyphora.Client.Tests;

/// <summary>The ways in which coins that the player has already come to their balance.</summary>
public sealed class CoinTests : GameFixture
{
    readonly SceneObject window;
    /// <summary>
    /// Stands outside the window, so it outlives it and shows what is left when a show is cut
    /// short.
    /// </summary>
    readonly CurrencyStatView other;
    int ends;

    public CoinTests()
    {
        other = CurrencyStatView.AddOnTop(new SceneObject("Scene").Fill(), Currency.Coins);
        window = new SceneObject("Window").Fill();
    }

    /// <summary>
    /// Asking again gives the grid that is already on the window, so handlers set here still hold
    /// when Pay plays it.
    /// </summary>
    GridCoinCollectAnimationInstantiator Grid => GridCoinCollectAnimationInstantiator.On(window);

    (decimal, decimal) Shown => (Grid.StatView.Text.CurrentTextValue, other.Text.CurrentTextValue);

    [Theory]
    [InlineData(3, 3)]
    [InlineData(25, 10)]
    public void All_balances_count_from_the_first_coin_on(int amount, int coins)
    {
        var landed = 0;
        Grid.Anim.Deposited += _ => landed++;
        // The start lies at 500, yet the coins must spread within 475 to either side of the
        // middle.
        Pay(amount, from: new SceneObject("At the edge", window) { X = 500 });
        Seconds(0.7);
        Assert.Equal((200, 200), Shown);
        var spread = Grid.Anim.Object.FindAll<Artwork>().Select(coin => Layouts.Box(coin.Object)).ToList();
        // No two coins may lie on the same spot. An amount of 25 is carried by 10 coins, an amount
        // of 3 by one coin each.
        Assert.Equal(coins, spread.DistinctBy(box => (box.MidX, box.MidY)).Count());
        Assert.All(spread, box => Assert.InRange(box.MidX, -475, 475));

        Until(() => landed > 0);
        Seconds(2.1);
        Assert.Equal((200 + amount, 200 + amount), Shown);
        // All coins have landed and the numbers are right, but the end is reported a little later,
        // within the next quarter of a second.
        Assert.Equal((coins, amount, 0), (landed, Grid.PlayerCoinAddedBalance.ShowingValue, ends));
        Seconds(0.25);
        Assert.Equal(1, ends);
        Seconds(3.5);
        Assert.False(Grid.PlayerCoinAddedBalance.IsShowing);
    }

    [Fact]
    public void A_window_that_closes_early_leaves_the_true_balance()
    {
        Pay(500);
        Until(() => other.Text.CurrentTextValue > 200);
        // The count has to be under way here, between 200 and 700, or closing the window would
        // prove nothing.
        Assert.InRange(other.Text.CurrentTextValue, 201, 699);
        window.Destroy();
        Seconds(3);
        // The balance outside goes on to the true 700, but the show that was cut off never reports
        // its end.
        Assert.Equal((700, 0), (other.Text.CurrentTextValue, ends));
    }

    [Fact]
    public void A_balance_that_goes_when_its_show_ends_has_nothing_more_to_say()
    {
        var warnings = new List<string>();
        Log.Written += (level, text, _) =>
        {
            if (level == LogLevel.Warning)
                warnings.Add(text);
        };
        Pay(500);
        // This takes the place of the callback that Pay has set, so the window goes at the very
        // moment the show ends.
        Grid.OnCompleteCallback = window.Destroy;
        Seconds(5);
        Assert.Equal((true, 700), (window.IsDestroyed, other.Text.CurrentTextValue));
        Assert.Empty(warnings);
    }

    [Fact]
    public void Coins_that_come_from_elsewhere_after_the_show_are_counted_too()
    {
        Pay(500);
        Until(() => ends == 1);
        // This credit waits for a show, and none follows. Both balances must still reach 200 + 500
        // + 50.
        CurrencyController.CreditBeforeShow(50, "Test");
        Seconds(4);
        Assert.Equal((750, 750), Shown);
    }

    /// <summary>Each thing in a chest may wait for a tap.</summary>
    [Fact]
    public void Coins_that_a_window_shows_later_wait_for_that()
    {
        var popup = new SceneObject("Popups").Add<TZWindowManager>().ShowUGUIMonolith<TZMessagePopup>().Object;
        Seconds(1);
        CurrencyController.CreditBeforeShow(150, "Test");
        var grid = GridCoinCollectAnimationInstantiator.On(popup);
        // The player owns 350 by now, but this show brings only the first 100. The balance must
        // rest at 300, even after 9 seconds, until the second show brings the rest.
        grid.Play(200, 300);
        Seconds(9);
        Assert.Equal(300, grid.StatView.Text.CurrentTextValue);
        grid.Play(300, 350);
        Seconds(4);
        Assert.Equal(350, grid.StatView.Text.CurrentTextValue);
        // From here on the balance follows the player again: 350 - 50.
        CurrencyController.DebitBalance(50, "Test");
        Seconds(1);
        Assert.Equal(300, grid.StatView.Text.CurrentTextValue);
    }

    [Fact]
    public void No_coin_flies_to_a_balance_that_has_gone()
    {
        Pay(500);
        Seconds(0.7);
        // The coins are taken before the balance is hidden, so that the same ones are looked at
        // afterwards.
        var coins = Grid.Anim.Object.FindAll<Artwork>();
        Assert.Contains(coins, coin => coin.Object.Scale.X > 0);
        Grid.HideBalance();
        Assert.All(coins, coin => Assert.Equal(0, coin.Object.Scale.X));
    }

    [Fact]
    public void Nothing_to_pay_holds_nobody_up()
    {
        Pay(0);
        Until(() => ends == 1);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(40)]
    [InlineData(5000)]
    public void A_stream_of_coins_is_counted_as_it_arrives(int amount)
    {
        var stream = window.Add(new UGUIGenericCoinsGainedAnim(other) { OnClosedCallback = () => ends++ });
        // Nothing is credited here. The numbers come from the stream alone.
        stream.Play(200, 200 + amount, startPoint: new SceneObject("Balloon", window) { X = -300 });
        Seconds(0.2);
        Assert.Equal((200, 0), (other.Text.CurrentTextValue, ends));
        Until(() => other.Text.CurrentTextValue > 200);
        // The first coins may bring half at most: 2,500 of 5,000. For an amount of 1 the half is
        // 0, so Max lets the single coin count.
        Assert.InRange(other.Text.CurrentTextValue, 201, 200 + Math.Max(1, amount / 2));
        Seconds(2.5);
        Assert.Equal((200 + amount, 1), (other.Text.CurrentTextValue, ends));
    }

    [Fact]
    public void Who_pays_while_coins_stream_in_sees_what_is_left()
    {
        CurrencyController.CreditBalance(10, "Test");
        window.Add(new UGUIGenericCoinsGainedAnim(other)).Play(200, 210);
        Seconds(0.4);
        CurrencyController.DebitBalance(120, "Test");
        Seconds(2.2);
        // The player has 200 + 10 - 120. The stream was told to end at 210 and must not put that
        // over the 90.
        Assert.Equal(90, other.Text.CurrentTextValue);
    }

    [Fact]
    public void A_stream_with_its_own_balance_counts_by_the_clock()
    {
        var stream = UGUIGenericCoinsGainedParticleAnim.Add(window);
        stream.OnClosedCallback = () => ends++;
        stream.Play(200, 600);
        var balance = window.Find<CurrencyStatView>()!;
        Seconds(3);
        // A quarter of the 400 has been counted after 3 seconds, and by 6.2 seconds it is all
        // there and the balance is switched off.
        Assert.InRange(balance.Text.CurrentTextValue, 295, 305);
        Seconds(3.2);
        Assert.Equal((600, 1, false), (balance.Text.CurrentTextValue, ends, balance.Object.IsOn));
    }

    /// <summary>
    /// Credits first and shows second: the grid only shows coins that the player owns already.
    /// </summary>
    void Pay(int amount, SceneObject? from = null)
    {
        CurrencyController.CreditBalance(amount, "Test");
        CoinGrid.Play(window, amount, from, then: () => ends++);
    }
}
