/*
 * Checks how a record from the server is merged into the player's own. Take parses JSON text and
 * hands it to Me.UpdateData, and the asserts read the result from Me. Whether balances are taken
 * depends on which side is further, judged by level, purchases, edition and an override flag,
 * while some keys follow rules of their own. The last test goes the other way too, feeding the
 * output of Me.Encode to a fresh player.
 */
namespace Glyphora.Client.Tests;

public class SyncTests : PlayerFixture
{
    [Fact]
    public void A_record_that_is_behind_changes_no_balance()
    {
        Me.Level = 12;
        // Level 10 is behind the player's 12, so the 999 credits are passed over, but the ids and
        // the install date are still taken.
        Take("""{"id": "77", "support": "12-34", "level": 10, "credits": "999", "first_installed_at": 86400}""");
        Assert.Equal(("77", "12-34", 12, 200m), (Me.Id, Me.Support, Me.Level, Me.Credits));
        Assert.Equal(1970, Me.CreatedAt.Year);
    }

    /// <summary>
    /// Both records are behind. One that says "False" doesn't sign the player out, but one without
    /// the key does.
    /// </summary>
    [Theory]
    [InlineData("""{"level": 10, "verified_email": "False"}""", true)] // a reply from before
    [InlineData("""{"level": 10}""", false)]
    public void Who_is_signed_in_stays_so_until_the_server_has_forgotten_it(string record, bool isSignedIn)
    {
        (Me.Level, Me.Properties.VerifiedEmail) = (12, true);
        Take(record);
        Assert.Equal(isSignedIn, Me.Properties.VerifiedEmail);
    }

    [Theory]
    [InlineData(-8)]
    [InlineData(9)]
    public void The_players_first_day_ends_at_their_own_midnight(int hoursAheadOfUtc)
    {
        Today.AheadOfUtc = TimeSpan.FromHours(hoursAheadOfUtc);
        // Moves the clock so that it is noon where the player is: nine hours ahead of UTC, that is
        // 03:00 UTC. The offset has to be set first, as it is subtracted here.
        var noon = Today.Now -= Today.AheadOfUtc;
        Take($$"""{"first_installed_at": {{noon.ToUnixTimeSeconds()}}}""");
        // Local midnight comes 12 hours after noon and again after 36, so the age steps up between
        // 11.9 and 12.1 and between 35.9 and 36.1.
        Assert.Equal([0, 0, 1, 1, 2], new[] { 0, 11.9, 12.1, 35.9, 36.1 }.Select(AgeAfter));

        int AgeAfter(double hours)
        {
            // Counted from noon each time, so that the steps don't add up on the shared clock.
            Today.Now = noon.AddHours(hours);
            return Me.Age;
        }
    }

    [Fact]
    public void A_reply_from_before_a_purchase_takes_no_time_without_ads_away()
    {
        // 31 days after the epoch is 1 February 1970. The greater value wins on either side: 1
        // March and 5 videos stay, while 9 January and 3 videos give way.
        var sent = Json.Write(new Dictionary<string, object> { ["no_ads_end"] = 86400 * 31, ["total_ivds"] = 4 });
        (Me.Properties.NoAdsEndTime, Me.Properties.IncentivisedVideosWatched) = (new(1970, 3, 1), 5);
        Take(sent);
        Assert.Equal((new(1970, 3, 1), 5), (Me.Properties.NoAdsEndTime, Me.Properties.IncentivisedVideosWatched));

        (Me.Properties.NoAdsEndTime, Me.Properties.IncentivisedVideosWatched) = (new(1970, 1, 9), 3);
        Take(sent);
        Assert.Equal((new(1970, 2, 1), 4), (Me.Properties.NoAdsEndTime, Me.Properties.IncentivisedVideosWatched));
    }

    /// <summary>
    /// The player stands at level 12 with 4.99 spent, and 200 credits mean that the record lost.
    /// With level and purchases equal, an edition of 1 is enough to win. One level behind, 900 is
    /// too little and 10000 is enough. The override flag wins even from level 1.
    /// </summary>
    [Theory]
    [InlineData("""{"level": "13", "credits": "999.5"}""", 999.5)]
    [InlineData("""{"level": 12, "credits": 999, "total_purchase": "5.00"}""", 999)]
    [InlineData("""{"level": 1, "credits": 7, "override_user_data": true}""", 7)]
    [InlineData("""{"level": 12, "credits": "999", "total_purchase": "4.99"}""", 200)]
    [InlineData("""{"level": 12, "credits": "999", "total_purchase": "4.99", "edition": 1}""", 999)]
    [InlineData("""{"level": 11, "credits": "999", "total_purchase": "4.99", "edition": 900}""", 200)]
    [InlineData("""{"level": 11, "credits": "999", "edition": 10000}""", 999)] // restored from elsewhere
    public void A_record_that_is_further_wins(string record, double credits)
    {
        (Me.Level, Me.TotalPurchased) = (12, 4.99f);
        Take(record);
        Assert.Equal((decimal)credits, Me.Credits);
    }

    [Fact]
    public void A_trusted_record_is_taken_key_by_key()
    {
        (Me.Stars, Me.Properties.VerifiedEmail, Me.RemovedAds) = (50, true, true);
        Me.Properties.LifetimeHints = 6;
        Me.Properties.TreasureChest = """{"a":1}""";
        // Level 20 puts the record ahead. Some values are JSON inside a string, and some are of
        // the wrong kind on purpose, to show that one bad key doesn't spoil the others.
        Take("""
            {
                "level": 20, "credits": "-5", "gems": "many", "stars": 10, "pet_food": "9", "no_ads": 1,
                "total_hnts": {"not": "a number"}, "treasure_chest": "{\"a\":2}", "hint_b": 4,
                "pb": "{\"ftux\":true,\"c\":30,\"t\":\"gold\"}", "last_purchase": 86400, "lifetime_plays": 8,
                "alphabet_progress": {"ab_next_lvl": 5, "ab_curr_coll_box": "[\"A\",\"B\"]"},
                "categories": "{\"ctpk_lvls\":{\"12\":3,\"x\":4},\"ctpk_rewtar\":99}"
            }
            """);

        // Credits of -5 become 0, gems that are no number stay at 14, and the player's 50 stars
        // outlast the 10 sent.
        Assert.Equal((20, 0m, 14, 50, 9, 4), (Me.Level, Me.Credits, Me.Gems, Me.Stars, Me.Food, Me.MegaHints));
        Assert.True(Me.RemovedAds);
        Assert.Equal((30, "gold", 9), (Me.PiggyBankV4Coins, Me.PiggyBankV4Tier, Me.LifetimePlays));
        Assert.Equal(new DateTime(1970, 1, 2), Me.LastPurchase);
        Assert.Equal((6, """{"a":2}"""), (Me.Properties.LifetimeHints, Me.Properties.TreasureChest));
        Assert.False(Me.Properties.VerifiedEmail);
        Assert.Equal((5, "AB"), (Me.Properties.AbNextLevel, string.Concat(Me.Properties.AbCurrentCollectionBox)));
        // The entry under "x" is dropped, as its key is no number.
        Assert.Equal([new(12, 3)], Me.Properties.CategoryPacksProgress);
        Assert.Equal(10, Me.Properties.CategoryRewardTargetPacks);
    }

    [Fact]
    public void What_is_sent_comes_back_the_same()
    {
        Me.Level = 33;
        Me.AddCredits(17, "Test");
        Me.Properties.NoAdsEndTime = new(2030, 1, 1);
        Me.Properties.AbCurrentCollectionProgress = ["Q"];
        Me.LimitedTimeHintDiscount = Me.LimitedTimeHintDiscount.With("HintType", "Hint_A");
        var sent = Me.Encode();
        Assert.All(sent.Values, value => Assert.True(value is string or int));

        // Made for its effect on the shared state: Me is then a new player at level 1. Without it,
        // the record would be compared with the player it came from.
        _ = new Stage(seed: 9);
        Take(Json.Write(sent));
        Assert.Equal((33, 217m, "Hint_A"), (Me.Level, Me.Credits, Me.LimitedTimeHintDiscount["HintType"]));
        Assert.Equal(new DateTime(2030, 1, 1), Me.Properties.NoAdsEndTime);
    }

    /// <summary>
    /// The text must hold a JSON object, as the result is passed on without a check for null.
    /// </summary>
    static void Take(string record) => Me.UpdateData(Json.ReadObject(record)!);
}
