/*
 * Checks what MetaGameBehavior answers and reports: per-game settings, coin spends, first-day
 * spending milestones, the steps after the store closes, and store actions. The constructor starts
 * TrackedEvents before a test body runs, so the reporting tests can call a method on Meta and then
 * read the caught event by its name. The store-closing test instead replaces the steps with
 * recorders and compares the order in which they were asked.
 */
using static Glyphora.Client.StoreCloseStep;

namespace Glyphora.Client.Tests;

/// <summary>What shared features ask of the product: about spending, and around the store.</summary>
public sealed class ProductHookTests : GameFixture
{
    readonly TrackedEvents tracked;

    public ProductHookTests() => tracked = TrackedEvents.Listen();

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    [Theory]
    [InlineData(GameNames.Thistlewane, 200, "es", 2, "/files/Glyphora/")]
    [InlineData(GameNames.Pellicot, 200, "en", 2, "/files/")]
    [InlineData(GameNames.Ushermoor, 500, "en", 2, "/files/")]
    [InlineData(GameNames.Orrinsby, 300, "en", 1, "/files/Orrinsby/")]
    [InlineData(GameNames.Nimbrel, 500, "en", 2, "/files/")]
    public void Each_sibling_has_its_own_answers(GameNames game, int coins, string language, int streak, string files)
    {
        // Built straight from the given game, so the answers come from this object while App.Game
        // stays as it was.
        var meta = new GameBehavior(game).MetaGameBehavior;
        // Spanish is set for all five cases, but only Thistlewane answers with it; the others
        // report en.
        Localization.Instance.CurrentLanguage = "es";
        SettingsHandler.Instance.OnServerUpdate(Json.ReadObject("""{"streak_improvements": {"str_imp_s": false}}"""));
        Assert.Equal((coins, language, streak, files),
            (meta.PlayerInitialCoins, meta.GetCurrentLanguage(), meta.WordStreakStartCount, meta.RemoteAssetsURL));
    }

    [Theory]
    [InlineData(GameNames.Glyphora, "Source")]
    [InlineData(GameNames.Orrinsby, "Sink")]
    public void A_spend_is_told_with_what_features_know_even_if_one_fails(GameNames product, string sourceKey)
    {
        App.Game = product;
        // This handler is added first and throws, so the value set by the second one proves that a
        // failure doesn't stop the rest.
        GameFlow.Current.OnReportingCoinsSpent.Add(_ => throw new InvalidOperationException("on purpose"));
        // The caller passes 0 under the same key, and the event must carry true: handlers write
        // over the caller's properties, while untouched ones such as More pass through.
        GameFlow.Current.OnReportingCoinsSpent.Add(spend => spend.Properties["Key Level"] = spend.Source == "Hint");
        ExpectErrors("on purpose");
        Meta.TrackCreditsSpent(60, "Hint", 260, new Dictionary<string, object?> { ["Key Level"] = 0, ["More"] = 1 });

        var told = tracked.Last("Coins Spent");
        Assert.Equal<object?>(
            ["Hint", 260m, "1", true, 1],
            new[] { sourceKey, "Previous Balance", "Current Lvl", "Key Level", "More" }.Select(key => told[key]));
    }

    [Theory]
    [InlineData(new[] { 300, 300, 250 }, "coin_spent500 coin_spent750")]
    [InlineData(new[] { 499 }, "")]
    [InlineData(new[] { 1200, 600 }, "coin_spent500 coin_spent750 coin_spent1000")]
    public void Milestones_of_the_first_day_are_told_once(int[] spends, string told)
    {
        // A NotTracked spend stays out of the sum; if these 5000 counted, the 499 case would
        // report milestones too.
        Meta.TrackCreditsSpent(5000, Client.Player.NotTracked, App.Player.Credits, null);
        // The running sum decides, not the single amount: 300, 600, 850 passes 500 at the second
        // spend and 750 at the third, while 1200 passes all three at once and the following 600
        // adds nothing.
        foreach (var amount in spends)
            Meta.TrackCreditsSpent(amount, "Hint", 0, null);
        // On the next day even 5000 reports no milestone, so the expected names stay as they were.
        Today.Now += TimeSpan.FromDays(1);
        Meta.TrackCreditsSpent(5000, "Hint", 0, null);
        Assert.Equal(told, string.Join(' ', tracked.Names.Where(name => name.StartsWith("coin_spent"))));
    }

    /// <summary>
    /// A purchase asks no step at all. UpstreamSale is asked only when ooc is true, and once it
    /// acts the later steps are asked with ShowNext false. A step that acts also ends its own
    /// group: LimitedPack skips the other offers, and LoveStories skips the remaining ways to
    /// coins.
    /// </summary>
    [Theory]
    [InlineData(true, true, new StoreCloseStep[0], "")]
    [InlineData(false, false, new[] { VideoPrompt },
        "LimitedPack AppreciationPack LoveStories PuzzlePiece RewardedVideo VideoPrompt")]
    [InlineData(false, true, new[] { LimitedPack, LoveStories }, "LimitedPack LoveStories")]
    [InlineData(false, true, new[] { UpstreamSale, RewardedVideo },
        "LimitedPack AppreciationPack UpstreamSale LoveStories,behind PuzzlePiece,behind RewardedVideo,behind")]
    public void After_the_store_come_one_offer_and_one_way_to_coins(
        bool purchased, bool ooc, StoreCloseStep[] acting, string expected)
    {
        var asked = new List<string>();
        foreach (var step in Enum.GetValues<StoreCloseStep>())
        {
            StoreClosing.Replace(step, closed =>
            {
                asked.Add(closed.ShowNext ? $"{step}" : $"{step},behind");
                return acting.Contains(step);
            });
        }

        Meta.DoStoreCloseVideoLogic(purchased, ooc);
        Assert.Equal(expected, string.Join(' ', asked));
    }

    /// <summary>
    /// A given id replaces the action in the report; without one the action is told unchanged, even
    /// with its spaces. The price is left out for the plain Open action.
    /// </summary>
    [Theory]
    [InlineData(" Open ", null, " Open ", false)]
    [InlineData("id_credits1", "coins.small", "coins.small", true)]
    [InlineData("id_unknown", null, "id_unknown", true)]
    public void A_store_action_names_its_package_as_the_store_does(string action, string? id, string told, bool priced)
    {
        Meta.TrackStoreAction(action, 2.99m, id);
        var properties = tracked.Last("Store Action");
        Assert.Equal((told, priced), (properties["Action"], properties.ContainsKey("Price")));
    }
}
