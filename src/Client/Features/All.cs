/*
 * Lists the game's features by creating one object for each, and the position in the list sets the
 * starting order. The list is built anew whenever the property is read, so two reads give
 * different objects; a caller that needs the same features later must keep the result of one read.
 */
namespace Glyphora.Client.Features;

/// <summary>
/// A feature that isn't in this list isn't created here, and moving a line changes what has already
/// started when that feature's turn comes. One area may have several entries, as Clubs does with
/// ClubsFeature and ClubScreensFeature.
/// </summary>
public static class All
{
    /// <summary>One line a feature, in the order in which they start.</summary>
    public static IEnumerable<Feature> Features =>
    [
        new Store.StoreFeature(),
        new Ads.AdsFeature(),
        new HintsFeature(),
        new Pets.PetsFeature(),
        new DailyChest.DailyChestFeature(),
        new ChapterGift.ChapterGiftFeature(),
        new Meanings.MeaningsFeature(),
        new Help.HelpFeature(),
        new SkipAhead.SkipAheadFeature(),
        new Styles.StylesFeature(),
        new GoldenMultiplier.GoldenMultiplierFeature(),
        new LiveEvents.LiveEventsFeature(),
        new DailyChallenge.DailyChallengeFeature(),
        new Alphabet.AlphabetFeature(),
        new Goals.GoalsFeature(),
        new Milestones.MilestonesFeature(),
        new WildWeekend.WildWeekendFeature(),
        new KeyToRiches.KeyToRichesFeature(),
        new WordBingo.WordBingoFeature(),
        new PiggyBank.PiggyBankFeature(),
        new PrizeLadder.PrizeLadderFeature(),
        new LevelChallenge.LevelChallengeFeature(),
        new WordHunt.WordHuntFeature(),
        new SpinKing.SpinKingFeature(),
        new Jigsaw.JigsawFeature(),
        new Tickets.TicketsFeature(),
        new Restore.RestoreFeature(),
        new Library.LibraryFeature(),
        new Offers.OffersFeature(),
        new PuzzleTime.PuzzleTimeFeature(),
        new LoveStories.LoveStoriesFeature(),
        new Lightning.LightningFeature(),
        new CategoryPacks.CategoryPacksFeature(),
        new SpellingBee.SpellingBeeFeature(),
        new DailyVerse.DailyVerseFeature(),
        new MysteryGift.MysteryGiftFeature(),
        new GameOfTheDay.GameOfTheDayFeature(),
        new ExtraChapterRewards.ExtraChapterFeature(),
        new Clubs.ClubsFeature(),
        new Clubs.ClubScreensFeature(),
    ];
}
