/*
 * Checks what the player sees of currencies: the numbers in the balances, things that fly to them,
 * and the glow and the praise for a streak. Most tests put one view on an empty screen, change a
 * balance through a controller, a manager or the player itself, and read the label after some
 * played time. How the change was made matters, since some paths tell the view at once and others
 * leave it to find out. The glow and the praise are driven by raised events and posted
 * notifications.
 */
namespace Glyphora.Client.Tests;

public sealed class DisplayTests : GameFixture
{
    readonly SceneObject screen;

    public DisplayTests() => screen = new SceneObject("Screen").Fill();

    [Fact]
    public void A_balance_counts_up_when_coins_come_and_jumps_when_asked_to()
    {
        var view = CurrencyStatView.Add(screen, Currency.Coins);
        Assert.Equal("200", Text(view));

        CurrencyController.CreditBalance(1000, "Test");
        Seconds(0.25);
        // After a quarter of a second the number is between 200 and 1,200, so it counts and
        // doesn't jump.
        Assert.InRange(view.Text.CurrentTextValue, 500, 900);
        Seconds(0.3);
        Assert.Equal("1,200", Text(view));

        Assert.True(CurrencyController.DebitBalance(200, "Test", animated: false));
        // No time has passed since the debit, so without animation the label must change at once.
        Assert.Equal("1,000", Text(view));

        Localization.Instance.CurrentLanguage = "de";
        CurrencyController.CreditBalance(1, "Test", animated: false);
        // German groups thousands with a dot, and the view takes up the new language with its next
        // number.
        Assert.Equal("1.001", Text(view));
    }

    [Fact]
    public void A_balance_that_nobody_has_told_looks_for_itself()
    {
        var coins = CurrencyStatView.Add(screen, Currency.Coins);
        var food = CurrencyStatView.Add(screen, Currency.PetFood);
        // Read before the change, so the test doesn't depend on how much food a player starts
        // with.
        var owned = App.Player.Food;
        // These go past CurrencyController, so no view is told. The old numbers stay for at least
        // 2 seconds and are put right by 3.5.
        App.Player.AddCredits(50, "Test");
        App.Player.SetPetsFood(owned + 3);
        Seconds(2); // coins may still be on their way
        Assert.Equal(("200", $"{owned}"), (Text(coins), Text(food)));
        Seconds(1.5);
        Assert.Equal(("250", $"{owned + 3}"), (Text(coins), Text(food)));
    }

    [Fact]
    public void Coins_wait_for_the_window_that_shows_them_and_are_counted_once_it_has_gone()
    {
        var view = CurrencyStatView.Add(screen, Currency.Coins);
        var window = new SceneObject("Popups").Add<TZWindowManager>().ShowUGUIMonolith<TZMessagePopup>();
        var notice = new SceneObject("Notices").Add<TZFlyoutManager>().ShowUGUIMonolith<TZGoldenApplesInfoPopup>();
        Seconds(1);
        CurrencyController.CreditBeforeShow(50, "Test");
        // A notice belongs to the flyout manager. Closing it must not release the coins that wait
        // for a window.
        notice.Close();
        Seconds(1);
        Assert.Equal("200", Text(view));
        window.Close();
        Seconds(1);
        Assert.Equal("250", Text(view));
    }

    [Fact]
    public void A_balance_that_was_hidden_for_a_while_still_follows()
    {
        var view = CurrencyStatView.Add(screen, Currency.Gems);
        // Switched off and on again, the view must still hear of changes: 14 + 6 gems are
        // expected.
        view.Object.IsOn = false;
        view.Object.IsOn = true;
        App.Player.AddGems(6, "Test");
        CurrencyController.HandleBalanceChanged(CurrencyType.Gems);
        Seconds(0.6);
        Assert.Equal("20", Text(view));
    }

    [Fact]
    public void What_is_collected_flies_to_the_balance()
    {
        var animation = CurrencyCollectAnimation.Add(screen, Currency.GoldenApples, new(0.5f, 1), new(0, -60));
        var ends = new List<double>();
        animation.OnCompleteCallback = () => ends.Add(Stage.Clock.Now);
        // Both credits are owned before the show, 40 in all, yet the first show has to stop at 30.
        GoldenApplesManager.CreditBalance(30, "Test");
        GoldenApplesManager.CreditBalance(10, "Test"); // it is shown later

        animation.Play(fromValue: 0, toValue: 30);
        Seconds(0.6);
        Assert.Equal("0", Text(animation.StatView));
        Seconds(0.6);
        Assert.Equal("30", Text(animation.StatView));
        Assert.Empty(ends);
        Seconds(0.2);
        // These are readings of the clock, and no time was played before the show began, so they
        // also tell how long it took.
        Assert.InRange(Assert.Single(ends), 1.2, 1.35);

        animation.Play(fromValue: 30, toValue: 35);
        Seconds(0.7);
        // Starts while the show before it is still running. The two together report one end, which
        // makes 2 with the first show.
        animation.Play(fromValue: 35, toValue: 40);
        Seconds(3);
        Assert.Equal(("40", 2), (Text(animation.StatView), ends.Count));
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_currency_that_is_not_shown_holds_nobody_up()
    {
        var animation = CurrencyCollectAnimation.Add(screen, Currency.Gems, default, default);
        var hasEnded = false;
        animation.OnCompleteCallback = () => hasEnded = true;
        // There is no balance on the screen to fly to, but whoever waits for the end must still be
        // called.
        animation.Play(fromValue: 14, toValue: 20);
        Seconds(0.3);
        Assert.True(hasEnded);
    }

    [Fact]
    public void A_streak_makes_the_board_glow()
    {
        var board = new SceneObject("Board", screen) { Size = new(1000, 760) };
        var glow = board.Add<GoldenApplesEffectController>();
        // The step is 0 for a streak of 1, equals the streak from 2 on and stops at 11. Falling
        // back to 0 is tried twice, both times from the top.
        foreach (var (streak, step) in new[] { (1, 0), (2, 2), (11, 11), (12, 11), (0, 0), (14, 11), (0, 0) })
        {
            glow.PlayEffects(streak);
            Assert.Equal(step, glow.Step);
            Seconds(1);
        }

        glow.PlayEffects(5);
        // The glow has to be on for this. Its particles go while the store is loaded and come back
        // once it is unloaded.
        SceneDictator.Instance.OnSceneLoaded.Raise(SceneType.Store);
        Assert.Null(board.Find<Particles>());
        SceneDictator.Instance.OnSceneUnloaded.Raise(SceneType.Store);
        Assert.NotNull(board.Find<Particles>());

        var after = new SceneObject("After the level", screen, active: false);
        // Has to be set before the level-up is raised, because that is when the board moves below
        // it.
        glow.LevelCompletionEffectParent = new("Glow", after);
        GameFlow.Current.OnPlayerLevelUp.Raise(2);
        // The new parent was made inactive, and the board must be active there all the same.
        Assert.True(board.IsBelow(after) && board.IsActive);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Praise_holds_the_level_until_its_apples_have_arrived()
    {
        App.Player.Level = 20;
        var view = CurrencyStatView.Add(screen, Currency.GoldenApples);
        var praise = GoldenApplesFeedbackWord.Add(screen);
        // Gets true when apples set off and false when they arrive or are given up. A level waits
        // in between, so each true needs its false.
        var holds = new List<bool>();
        praise.OnAppleFly += holds.Add;
        var words = new List<string>();
        for (var streak = 1; streak <= 9; streak++)
        {
            GoldenApplesManager.CreditBalance(streak, "Gameplay");
            praise.OnWordStreakUpdated(streak, streak, isExtra: false);
            // The ninth word has nowhere to send its apples, so there are 8 pairs of holds for 9
            // words. The balance still reaches 1 + 2 + ... + 9 = 45.
            praise.Destination = streak < 9 ? view.CurrencyIcon : null;
            // The praise is prepared by the streak and appears only when the fade-out begins.
            Post(Notifications.OnFadeOutBegin);
            Seconds(0.3);
            words.Add(praise.Object.Find<Label>()!.Text);
            Seconds(1.5);
        }

        Assert.Equal(
            ["", "NICE", "GREAT", "AWESOME", "FANTASTIC", "AMAZING", "SPECTACULAR", "INCREDIBLE", "AMAZING"], words);
        Assert.Equal(Enumerable.Repeat(new[] { true, false }, 8).SelectMany(hold => hold), holds);
        Assert.Equal("45", Text(view));

        praise.Destination = view.CurrencyIcon;
        praise.OnWordStreakUpdated(2, 2, isExtra: false);
        Post(Notifications.OnFadeOutBegin);
        Seconds(0.1);
        // Hidden in mid-flight, the praise must let go of the level, or the level would wait for
        // apples that never arrive.
        praise.Object.IsOn = false;
        Assert.False(holds[^1]);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Praise_that_is_due_comes_above_the_next_word_and_a_further_swipe_hides_it()
    {
        App.Player.Level = 20;
        var praise = GoldenApplesFeedbackWord.Add(screen);
        // The player counts as spelling throughout, so the praise appears while the next word is
        // being swiped.
        praise.IsSpelling = () => true;
        praise.OnWordStreakUpdated(3, 3, isExtra: false);
        Post(Notifications.OnFadeOutBegin);
        Seconds(0.1);
        Post(Notifications.OnFadeInBegin);
        // This swipe begins with the praise just out and must not hide it. The next one, a second
        // later, must.
        Post(Notifications.OnDragBegin);
        Seconds(1);
        Post(Notifications.OnFadeInBegin); // with each further letter
        var word = praise.Object.Find<Label>()!.Object;
        Assert.True(word.Scale.X > 0);

        Post(Notifications.OnDragBegin);
        Assert.Equal(0, word.Scale.X);
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "STREAK")]
    public void Nothing_is_praised_that_pays_nothing(int apples, string word)
    {
        App.Game = GameNames.Orrinsby; // which praises from the first word on
        // The settings are in place before the praise is added and the streak is reported.
        SettingsHandler.Instance.OnServerUpdate(Json.ReadObject("""{"streak_improvements": {"str_imp_s": false}}"""));
        App.Player.Level = 20;
        var praise = GoldenApplesFeedbackWord.Add(screen);
        praise.OnWordStreakUpdated(1, apples, isExtra: false);
        Post(Notifications.OnFadeOutBegin);
        Seconds(0.5);
        Assert.Equal(word, praise.Object.Find<Label>()!.Text);
    }

    [Fact]
    public void A_tap_on_the_apples_explains_them()
    {
        // The explanation opens as a window, so there has to be a manager to show it.
        new SceneObject("Popups").Add<TZWindowManager>();
        CurrencyStatView.Add(screen, Currency.ApplesOfLevel).Object.Get<Button>()!.Click();
        Seconds(1);
        Assert.Contains(Stage.Scenes.FindAll<Label>(), label => label.Text.StartsWith("Find words in a row"));
        Assert.Empty(Errors);
    }

    static void Post(string name) => NotificationCenter.DefaultCenter.PostNotification(null, name);

    /// <summary>
    /// Reads the text as the player sees it, with its grouping. CurrentTextValue gives the bare
    /// number, also in mid-count.
    /// </summary>
    static string Text(CurrencyStatView view) => view.Object.Find<Label>()!.Text;
}
