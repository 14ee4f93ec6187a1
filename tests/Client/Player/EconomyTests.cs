/*
 * Checks how the game's economy is read from the server's settings and how gifts, rewards and
 * packages change what a player owns. Send stores a JSON text and has Econ read it at once, so
 * each call works on top of what earlier calls have left. The other tests roll, collect or credit
 * through the managers and compare the balances of Me. A new player has 200 credits and 14 gems,
 * which the expected sums start from.
 */
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.Tickets;

namespace Glyphora.Client.Tests;

public class EconomyTests : PlayerFixture
{
    static GameEcon Econ => App.GetGameEcon();

    [Fact]
    public void The_server_has_the_last_word()
    {
        // Good values are mixed with numbers in strings, text where a number belongs, empty lists
        // and lists inside strings. Each must be read or passed over without harm to its
        // neighbours.
        Send("""
            {
                "hint_tutorial_level": "7", "ios_na_am": 300, "android_na_am": 500, "initial_gems": "abc",
                "erw_v2": {"qpl": 3, "hpc": {"rb": 12}}, "lws": true, "s_p": {"t": 12, "wd": "x"},
                "bgw": {"c": [10, "20"], "gc": []}, "wiq": {"b_iq": "no", "m_t": ["-1", "5"]}, "h_d_l": [8, "9"],
                "level_generation": {"plv_rwd": "[1.5, -2.0]", "plv_nwl": "[9]"},
                "pets": {"f_dur_v2": 0}, "tl": {"lvl_p_ch": 0, "bp": {"c": "x"}}, "caf": 3, "tri": {"sd": "3/5/2026"},
                "plop_segment": {"d": {"ow": {"rv": 0.25}}}, "plop": {"ow": {"rv": 1}}, "go_mu": {"mult_inc": 0.2},
                "ags": {"lvl": 9}, "l_s_e": {"rc": 12, "sch": {"d": "", "du": ""}}, "dly_bn_v2": {"rv": [8]}
            }
            """);

        // The "7" in a string is read and serves both tutorial levels. The starter pack takes the
        // Android amount, 500, and not the 300 for iOS. Gems of "abc" come out as 0.
        Assert.Equal((7, 7, 500, 0), (Econ.HintTutorialLevel, Econ.HintTutorialLevelV2,
            Econ.NoAdsStarterPackCoinAmount, Econ.InitialPlayerGems));
        Assert.Equal((3, 12), (Econ.ExtraReqQuantityPerLevel, Econ.ExtraReqHintsPerChBuyRepeat));
        Assert.True(Econ.LevelSkipEnabled);
        // The 12 hours are the server's. The delay can't be read from "x" and is 24.
        Assert.Equal((12, 24), (Econ.StarterPackTimeSpan.TotalHours, Econ.StarterPackWaterfalDelay.TotalHours));
        // The largest of 10 and "20" counts, while an empty list leaves 1,000.
        Assert.Equal((20, 1000), (Econ.MaxBonusGameWheelAwardCoins, Econ.MaxBonusGameWheelAwardGoldenCurrency));
        // A base of "no" leaves 100, and the milestone of -1 is dropped, so that only 5 remains.
        Assert.Equal((100, 5), (Econ.WIQBaseIQ, Econ.WIQMilestones.Single()));
        Assert.Equal([8, 9], Econ.KLVHardLevels);
        // The server sent two numbers. They replace the first two, and the third keeps its own
        // value.
        Assert.Equal([1.5f, -2, -0.75f], Econ.PlvReqWordDeviations[..3]);
        // One number was sent and replaces the first, but the length stays 20.
        Assert.Equal((20, 9), (Econ.PlvNumWordLengths.Length, Econ.PlvNumWordLengths[0]));
        // Zero hours, a cost of "x" and a plain 3 where an object belongs are all passed over.
        Assert.Equal((48, 100, 50m), (Econ.PetsFedDurationHours, Econ.CommonBookCost, Econ.CafRewardCoins));
        // The date is read with the month before the day, and the frequency of the segment, 0.25,
        // goes before the general 1.
        Assert.Equal((new DateTime(2026, 3, 5), 0.25f, 0.2f),
            (Econ.TrifoldSalesOfferStartDate, Econ.PostLevelRewardedVideoFreq, Econ.GmMultiplierIncrement));
        // The redraw cost is taken. The empty start and duration give ten days before today and a
        // length of 5.
        Assert.Equal((12, 5, DateTimeCheat.Today.AddDays(-10)), (Econ.LsRedrawCost, Econ.LsDuration, Econ.LsTimeStart));

        Assert.Equal((1, 1), (Econ.GoalsHashes?.Count, Econ.DailyBonusVideoRewards.Length));
        Send("""{"ags": "none", "dly_bn_v2": {"rv": []}}""");
        // Text in place of an object takes the hashes away, whereas an empty list of videos is
        // taken as it is.
        Assert.Null(Econ.GoalsHashes);
        Assert.Empty(Econ.DailyBonusVideoRewards);

        Send("""{"r_w_j": {"en": true}, "tsp": {"ul": 95}}""");
        Assert.Equal((true, 95), (Econ.JumbledWords, Econ.TokenizedStarterPackUnlockLevel));
        // The second key is needed for this to count as a configuration. The members of r_w_j and
        // tsp fall back when they are missing, but the tutorial level keeps the 7 from the first
        // call.
        Send("""{"r_w_j": {}, "rating_reward": 1}""");
        Assert.Equal((false, -1, 7),
            (Econ.JumbledWords, Econ.TokenizedStarterPackUnlockLevel, Econ.HintTutorialLevel));
        Send("""{"hint_tutorial_level": 9}""");
        Assert.Equal(7, Econ.HintTutorialLevel); // a single key is no configuration
    }

    [Fact]
    public void Features_open_at_a_level_or_never()
    {
        Assert.True(GameEcon.IsEnabledAndLevelMet(5, 5));
        // As an opening level -1 means never. As a last level, in the next line, it means that
        // there is no end.
        Assert.False(GameEcon.IsEnabledAndLevelMet(5, -1));
        Assert.True(GameEcon.IsEnabledAndLevelNotExeeded(500, -1));
        Assert.False(GameEcon.IsEnabledAndLevelNotExeeded(6, 5));
        Assert.Equal(60, Econ.HintCostDiscounted);
        Assert.Equal(10, Econ.ExtraWordsTarget);
    }

    [Fact]
    public void A_price_that_makes_no_sense_changes_nothing()
    {
        Send("""{"hnt_def": {"cost": -120, "lvl": -1}, "hp_c": 1e12, "mo_ga": {"rew": "9"}, "ac_om": "150"}""");
        // The negative cost and the one that is too large leave 120 and 180. A level of -1 is
        // accepted, since it means never, and numbers in strings are read.
        Assert.Equal((120, -1, 180, 9, 150), (
            Econ.RevealDefinitionCost, Econ.RevealDefinitionUnlockLevel, Econ.HintPickerCost, Econ.MoreGamesReward,
            Econ.AlphabetOneMoreCost));
    }

    [Theory]
    [InlineData(0, 100, 120)]
    [InlineData(45, 70, 90)]
    [InlineData(60, 40, 50)]
    [InlineData(5000, 10, 15)]
    public void Who_owns_much_gets_less(int balance, int least, int most)
    {
        Me.SetCredits(balance);
        // The reward is random, so it is rolled 20 times against its range.
        for (var i = 0; i < 20; i++)
            Assert.InRange(KLVGiftRewardManager.GetCoinReward(GiftRewardSource.DailyBonusRegular), least, most);
    }

    [Fact]
    public void The_server_can_change_the_daily_bonus()
    {
        Send("""{"dly_bn_v2": {"cbt": [{"cb": "100", "cr": [7]}, {"cb": "200", "cr": [0]}, {"cr": []}]}, "eul": 6}""");
        // Each row starts at its balance: 50 is below the first and gets nothing, 100 gets that
        // row's 7, and 200 has reached the row that pays 0.
        foreach (var (balance, coins) in new[] { (50, 0), (100, 7), (200, 0) })
        {
            Me.SetCredits(balance);
            Assert.Equal(coins, KLVGiftRewardManager.GetCoinReward(GiftRewardSource.DailyBonusRegular));
        }

        Me.SetCredits(0);
        // The gift for a chapter has a table of its own, which the daily bonus doesn't touch.
        Assert.InRange(KLVGiftRewardManager.GetCoinReward(GiftRewardSource.ChapterReward), 30, 40);
    }

    [Fact]
    public void Gifts_are_rolled_by_their_tables()
    {
        PetFixture.GiveFed(KLVPetName.HUSKY);
        Econ.ChapterClearedRewardMulitplier = 1.5f;
        Me.SetCredits(0);
        var food = 0;
        for (var i = 0; i < 1000; i++)
        {
            var gift = KLVGiftRewardManager.GetRewards(GiftRewardSource.ChapterReward);
            // The coins are 30, 35 or 40 times 1.5. The 52.5 in the middle is cut to 52.
            Assert.Contains(gift[0].Amount, new[] { 45m, 52, 60 });
            var cards = gift.FindAll(reward => reward.Type == GiftRewardType.COLLECTABLE_CARD);
            // Up to three cards may come in a gift, and those for one pet have to be added up in a
            // single reward.
            Assert.Distinct(cards.Select(card => card.Pet));
            Assert.InRange(cards.Sum(card => card.Amount), 1, 3);
            Assert.InRange(Assert.Single(gift, reward => reward.Type == GiftRewardType.PET_COINS).Amount, 5, 15);
            food += gift.Count(reward => reward.Type == GiftRewardType.PET_FOOD);
        }

        // Food is expected in about 5 of 100 gifts. The range is wide enough for chance over 1,000
        // rolls.
        Assert.InRange(food, 25, 75);
        // The daily chests are left out, and every other source must give only rewards of more
        // than nothing.
        foreach (var source in Enum.GetValues<GiftRewardSource>().Where(one => !$"{one}".StartsWith("DailyChest")))
            Assert.All(KLVGiftRewardManager.GetRewards(source), reward => Assert.True(reward.Amount > 0));
        Assert.Equal([new(GiftRewardType.COINS, 50)], KLVGiftRewardManager.GetRewards(GiftRewardSource.DailyBonusFTUX));
    }

    [Fact]
    public void A_gift_is_collected_whole()
    {
        var simon = PetFixture.Give(KLVPetName.SIMON);
        KLVGiftRewardManager.CollectRewards(
            [
                new(GiftRewardType.COINS, 30), new(GiftRewardType.COINS, 40), new(GiftRewardType.PET_COINS, 5),
                new(GiftRewardType.COLLECTABLE_CARD, 2, simon), new(GiftRewardType.PET_FOOD, 2),
                new(GiftRewardType.GOLDEN_CURRENCY, 6), new(GiftRewardType.GEMS, 1), new(GiftRewardType.HINTS_C, 3),
                new(GiftRewardType.DICE_ROLL, 9),
            ],
            GiftRewardSource.Jigsaw);
        // The balances are read only after this, so they must have been saved.
        LeaveAndComeBack();

        // Coins and pet coins go to one balance: 200 + 30 + 40 + 5.
        Assert.Equal((275m, 5, 6, 15, 3), (Me.Credits, Me.Food, Me.Stars, Me.Gems, Me.HintPicker));
        // The pet is fetched again, because the one from before the return may no longer be the
        // current one.
        Assert.Equal(2, PetFixture.Pet(KLVPetName.SIMON).Cards);
    }

    [Theory]
    [InlineData("coins", """{"amount": 5}""", GiftRewardType.COINS, 5)]
    [InlineData("hint_b", """{"amount": "2"}""", GiftRewardType.HINTS_B, 2)]
    [InlineData("hint_b", """{"amount": 2, "offerDuration": 24}""", GiftRewardType.LIMITTED_TIME_HINT_OFFER, 2)]
    [InlineData("gems", """{"amount": 5}""", GiftRewardType.COINS, 0)]
    public void Rewards_are_read_by_name(string name, string members, GiftRewardType type, int amount)
    {
        var reward = GiftReward.Read(name, Json.ReadObject(members));
        // An offerDuration turns the same hint into an offer for a limited time. Gems are not read
        // by name here and come out as 0 coins.
        Assert.Equal((type, amount), (reward.Type, reward.Amount));
    }

    [Fact]
    public void Golden_tickets_add_to_what_is_earned()
    {
        TicketFixture.Give(SubScriptionType.GOLDEN_TICKET, multiplier: 1.5f);
        TicketFixture.Give(SubScriptionType.GOLDEN_ANNUAL_TICKET, multiplier: 1.5f);
        var awarded = 0;
        GoldenApplesManager.OnAppleAwarded.Add(amount => awarded += amount);
        // The second ticket adds to the sum with the first: half of 10 is 5, and half of 15 is
        // 7.5, cut to 7.
        GoldenApplesManager.CreditBalance(10, "Test"); // 10 + 5 + 7
        GoldenApplesManager.CreditBalance(10, "", ignoreSubscriptionBonus: true);
        Assert.Equal((32, 32), (Me.Stars, awarded));

        // A debit that can't be met takes nothing, so the 32 are still there for the next one.
        Assert.False(GoldenApplesManager.DebitBalance(33, "Test"));
        Assert.True(GoldenApplesManager.DebitBalance(32, "Test"));
        Assert.Equal(0, Me.Stars);
    }

    [Theory]
    [InlineData("credits", 2.5, "202.5 14 0 0")]
    [InlineData("gems", 2.9, "200 16 0 0")]
    [InlineData("golden_currency", 1e12, "200 14 2147483647 0")]
    [InlineData("hint_a", 2, "200 14 0 2")]
    [InlineData("Credits", 10, "200 14 0 0")]
    public void Goods_have_the_same_name_everywhere(string key, double amount, string balances)
    {
        // Part of a gem is cut off, a golden amount beyond the range of an int stops at its top,
        // and credits keep their fraction. Names are matched by case, so "Credits" gives nothing.
        Consumables.RewardPlayer(key, (decimal)amount, "Award");
        Assert.Equal(balances, $"{Me.Credits:0.#} {Me.Gems} {Me.Stars} {Me.Hints}");
    }

    [Fact]
    public void A_package_gives_what_is_in_it()
    {
        Consumables.RewardPlayerPurchase(new()
        {
            Id = "id_remove_ads", Rewards = { ["credits"] = 400, ["gems"] = 3, ["hint_b"] = 2, ["spins"] = 4 },
        });
        // The rewards are added to 200 credits and 14 gems. That ads are removed doesn't come from
        // them but from the package's Id.
        Assert.Equal((600m, 17, 2, true), (Me.Credits, Me.Gems, Me.MegaHints, Me.RemovedAds));
    }

    /// <summary>
    /// Replaces the whole stored text and then reads it. What an earlier text has set in Econ can
    /// outlast it.
    /// </summary>
    static void Send(string knobs)
    {
        Stage.Settings.SetString("word_gameplay", knobs);
        Econ.ReadFromKnobs();
    }
}
