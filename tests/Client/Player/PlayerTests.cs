/*
 * Checks the player's record on its own: what it starts with, what survives a restart, and how
 * balances and discounts behave at their limits. The tests change Me, or plant raw values in
 * Stage.Settings under the stored keys. Where LeaveAndComeBack follows, it saves and restarts, so
 * that the asserts after it read a player loaded from the settings. The later tests also go
 * through CurrencyController, whose listeners hear of changed balances.
 */
namespace Glyphora.Client.Tests;

public class PlayerTests : PlayerFixture
{
    [Fact]
    public void A_new_player_has_something_to_start_with()
    {
        Assert.True(Me.IsNew);
        // Later tests count from these amounts: 200 credits less 50.5 leave 149.5, 14 gems and 6
        // make 20, and 3 food and 5 make 8.
        Assert.Equal((Player.NoId, 1, 200m, 14, 3), (Me.Id, Me.Level, Me.Credits, Me.Gems, Me.Food));
        Assert.Matches("[A-D]", Me.PlayerBucket);
        Assert.Equal("200", Stage.Settings.GetString("player_credits"));
    }

    /// <summary>
    /// Each value is legal for its type but too extreme to use: 60 minutes added to the given
    /// TriggerDT pass DateTime.MaxValue, the duration is int.MinValue, and the discount is
    /// decimal.MaxValue.
    /// </summary>
    [Theory]
    [InlineData("TriggerDT", "12/31/9999 23:59:00")]
    [InlineData("Duration", "-2147483648")]
    [InlineData("Discount", "79228162514264337593543950335")]
    public void A_discount_that_cannot_be_true_is_none(string member, string value)
    {
        // The offer is valid at first, so only the member replaced below can turn the answer to
        // false.
        Me.CreditLimitedTimeHintOffer(TokenHintType.Hint_A, discount: 50, duration: 60, "test");
        Assert.True(Me.GetLimitedTimeHintOffer(TokenHintType.Hint_A));
        Me.LimitedTimeHintDiscount = Me.LimitedTimeHintDiscount.With(member, value);
        Assert.False(Me.GetLimitedTimeHintOffer(TokenHintType.Hint_A));
    }

    [Fact]
    public void Everything_is_there_after_a_restart()
    {
        Me.Id = "77";
        Me.Level = 12;
        Me.AddCredits(-50.5m, "Test", spends: true);
        Me.AddGems(6, "Test");
        Me.CreditHints(2);
        Me.CreditMegaHints(3);
        Me.CreditPickerHints(4);
        Me.AddPetsFood(5);
        Me.Stars = 90;
        Me.LastPurchase = new(2026, 1, 2, 3, 4, 5);
        Me.DictionaryFormedWords = Me.DictionaryFormedWords.With("12", ["CAT"]);
        Me.DailyBonusCalendarCollectedRewards =
            Me.DailyBonusCalendarCollectedRewards.With(2, [new(GiftRewardType.HINTS_A, 1)]);
        Me.Properties.CategoryPacksProgress = Me.Properties.CategoryPacksProgress.With(7, 3);
        Me.Properties.SetLifetimeLargestStreak(9);
        // The lower streak must not replace the 9 set just before.
        Me.Properties.SetLifetimeLargestStreak(4);
        Me.Properties.FbAccessToken = "secret";
        Me.SaveState();
        LeaveAndComeBack();

        Assert.False(Me.IsNew);
        Assert.Equal(("77", 12, 149.5m, 20), (Me.Id, Me.Level, Me.Credits, Me.Gems));
        Assert.Equal((2, 3, 4, 8, 90), (Me.Hints, Me.MegaHints, Me.HintPicker, Me.Food, Me.Stars));
        Assert.Equal(new DateTime(2026, 1, 2, 3, 4, 5), Me.LastPurchase);
        Assert.Equal(["CAT"], Me.DictionaryFormedWords["12"]);
        Assert.Equal(new DBCGiftReward(GiftRewardType.HINTS_A, 1), Me.DailyBonusCalendarCollectedRewards[2].Single());
        Assert.Equal(3, Me.Properties.CategoryPacksProgress[7]);
        Assert.Equal(9, Me.Properties.LifetimeLargestStreak);
        Assert.Equal("secret", Me.Properties.FbAccessToken);
        // The property gives the token back in plain text, while the stored string must not
        // contain it.
        Assert.DoesNotContain("secret", Stage.Settings.GetString("fb_access_token"));
        Assert.Equal(1, Me.LifetimePlays);
    }

    [Fact]
    public void A_readable_key_of_an_earlier_version_is_enciphered()
    {
        // Read only for its effect: the player exists before its stored values are replaced below.
        _ = Me;
        Stage.Settings.SetString("fb_access_token", "secret");
        LeaveAndComeBack();

        Assert.Equal("secret", Me.Properties.FbAccessToken);
        Assert.DoesNotContain("secret", Stage.Settings.GetString("fb_access_token"));
    }

    [Fact]
    public void A_damaged_value_costs_the_player_nothing_else()
    {
        // Touches the player first, so that the values planted below replace its stored ones.
        _ = Me;
        Stage.Settings.SetInt("player_credits", 55);
        Stage.Settings.SetInt("player_gems", -4);
        Stage.Settings.SetString("player_stats", "{broken");
        Stage.Settings.SetInt("player_level", 30);
        Stage.Settings.DeleteKey("player_pet_food");
        Stage.Settings.SetInt("player_lifetime_plays", int.MaxValue - 1);
        LeaveAndComeBack();

        // Credits stored as an int are still read, gems of -4 become 0, and a missing food key
        // gives 10, not the 3 of a new player. The sound level of 30 and the count of plays come
        // through unchanged beside them.
        Assert.Equal((55m, 0, 30, 10, int.MaxValue - 1), (Me.Credits, Me.Gems, Me.Level, Me.Food, Me.LifetimePlays));
        Assert.Empty(Me.PlayerStats);
    }

    [Fact]
    public void Starting_over_keeps_the_id_and_the_tokens()
    {
        (Me.Id, Me.Level) = ("5", 40);
        Me.CreditHints(3);
        Me.Properties.LifetimeHints = 8;
        Me.HardReset();
        Assert.Equal(("5", 1, 3, 0), (Me.Id, Me.Level, Me.Hints, Me.Properties.LifetimeHints));
        // The reset has reached the settings too, without a save being asked for here.
        Assert.Equal(1, Stage.Settings.GetInt("player_level"));
    }

    [Fact]
    public void Paid_coins_are_spent_first_and_nothing_falls_below_zero()
    {
        Me.SetCredits(30);
        Me.Properties.CreditsPurchased = 20;
        // Spending 50 of 30 would leave -20, so the balance stops at 0. The purchased share of 20
        // is used up with it, and PrevBalance holds the 30 from before.
        Me.AddCredits(-50, "Hint", spends: true);
        Assert.Equal((0, 0, 30m), (Me.Credits, Me.Properties.CreditsPurchased, Me.PrevBalance));

        Me.AddGems(-100, "Test", spends: true);
        Assert.Equal(0, Me.Gems);
    }

    [Fact]
    public void A_prize_below_zero_takes_nothing_and_is_named()
    {
        // These are the sources passed to the three calls below, by which the logged errors are
        // recognised.
        ExpectErrors("Bee", "Goals", "Weekend");
        Me.SetCredits(30);
        Me.Stars = 20;
        Me.CreditHints(2);
        CurrencyController.CreditBalance(-50, "Bee");
        Assert.Equal(0, GoldenApplesManager.CreditBalance(-5, "Goals"));
        Me.CreditHints(-1, "Weekend");
        Assert.Equal((30, 20, 2), (Me.Credits, Me.Stars, Me.Hints));
    }

    [Fact]
    public void Balances_stop_growing_before_they_overflow()
    {
        // One round isn't enough for the hints: they start at 0 and land exactly on int.MaxValue,
        // so only the second round would overflow them.
        for (var i = 0; i < 2; i++)
        {
            Me.AddCredits(decimal.MaxValue, "Test");
            Me.AddGems(int.MaxValue, "Test");
            Me.CreditHints(int.MaxValue);
        }

        Assert.Equal((decimal.MaxValue, int.MaxValue, int.MaxValue), (Me.Credits, Me.Gems, Me.Hints));
    }

    [Fact]
    public void One_hint_discount_runs_at_a_time()
    {
        Me.CreditLimitedTimeHintOffer(TokenHintType.Hint_A, 30, 10, "Test");
        // The later offer replaces the running one, although that had 10 minutes to go.
        Me.CreditLimitedTimeHintOffer(TokenHintType.Hint_B, 50, 5, "Test");
        LeaveAndComeBack();
        Assert.False(Me.GetLimitedTimeHintOffer(TokenHintType.Hint_A));
        Assert.True(Me.GetLimitedTimeHintOffer(TokenHintType.Hint_B, out var end, out var discount));
        Assert.Equal(50, discount);
        // The duration counts in minutes, and the equality needs Today.Now to have stood still
        // since the offer was made.
        Assert.Equal(Today.Now.DateTime.AddMinutes(5), end);

        // A duration of 0 is over at once, which ends the running discount.
        Me.CreditLimitedTimeHintOffer(TokenHintType.Hint_B, 50, 0, "Test");
        Assert.False(Me.GetLimitedTimeHintOffer(TokenHintType.Hint_B));
    }

    [Fact]
    public void Prices_are_paid_in_full_or_not_at_all()
    {
        ExpectErrors("the balance of Credits changed");
        var changes = 0;
        // The throwing listener is added before the counting one, so the count also shows that its
        // exception, logged as the expected error, doesn't keep the next listener from being
        // called.
        CurrencyController.AddCurrencyListener(() => throw new NotSupportedException(), CurrencyType.Credits);
        CurrencyController.AddCurrencyListener(() => changes++, CurrencyType.Credits);
        // Half a credit short of the price: nothing is taken and no listener is called.
        Assert.False(CurrencyController.DebitBalance(200.5m, "Test"));
        Assert.Equal((200, 0), (CurrencyController.GetBalance(), changes));
        Assert.Throws<ArgumentOutOfRangeException>(() => CurrencyController.DebitBalance(-5, "Test"));

        Assert.True(CurrencyController.DebitBalance(200, "Test"));
        CurrencyController.CreditBalance(25, "Test");
        CurrencyController.HandleBalanceChanged(CurrencyType.Gems);
        // The debit and the credit make two changes. The refused debits and the news about Gems
        // add none.
        Assert.Equal((25, 2), (CurrencyController.GetBalance(), changes));
    }
}
