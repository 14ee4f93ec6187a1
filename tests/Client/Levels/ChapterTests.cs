/*
 * Checks how ChapterBookLogic turns a level number into book, chapter and place, and how
 * LevelCurveHelper picks a level curve. Both read the language, player level and server values
 * that WordFixture sets up, so a test sets these before it asks. English and German divide their
 * levels differently. Many checks go both ways, from the level to its place and back to the level.
 */
namespace Glyphora.Client.Tests;

public sealed class ChapterTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each case, so each one gets its own fixture
    /// and disposes of it.
    /// </summary>
    readonly WordFixture game = new();

    public void Dispose() => game.Dispose();

    // level, book, chapter, chapter from the start, first and last level of the chapter
    [Theory]
    [InlineData("en", 1, 1, 1, 1, 1, 4)]
    [InlineData("en", 20, 1, 4, 4, 13, 20)]
    [InlineData("en", 21, 2, 1, 5, 21, 32)]
    [InlineData("en", 80, 2, 4, 8, 65, 80)]
    [InlineData("en", 81, 3, 1, 9, 81, 96)]
    [InlineData("en", 113, 3, 3, 11, 113, 128)]
    [InlineData("en", 12000, 189, 1, 753, 11985, 12000)]
    [InlineData("de", 12, 1, 3, 3, 11, 15)]
    [InlineData("de", 16, 2, 1, 4, 16, 20)]
    [InlineData("de", 30, 2, 3, 6, 26, 35)]
    [InlineData("de", 155, 5, 5, 20, 146, 155)]
    [InlineData("de", 156, 6, 1, 21, 156, 165)]
    [InlineData("de", 205, 6, 5, 25, 196, 205)]
    [InlineData("de", 206, 7, 1, 26, 206, 215)]
    public void A_level_has_its_place(
        string language, int level, int book, int chapter, int fromStart, int first, int last)
    {
        game.Language = language;
        Assert.Equal((book, chapter, fromStart), (ChapterBookLogic.GetCurrentBook(level),
            ChapterBookLogic.GetCurrentChapter(level), ChapterBookLogic.GetCurrentCumulativeChapter(level)));
        Assert.Equal((first, last),
            (ChapterBookLogic.GetFirstLevelOfChapter(level), ChapterBookLogic.GetLastLevelOfChapter(level)));
        // The way back takes an offset that starts at 0: German level 12 is in the chapter from 11
        // to 15, so its offset is 1.
        Assert.Equal(level,
            ChapterBookLogic.GetCumulativeLevelFromBookAndChapter(book, chapter, level - first));

        game.PlayerLevel = level;
        // A level of 0 stands for the player's own level, and so does leaving the argument out in
        // the next check.
        Assert.Equal(fromStart, ChapterBookLogic.GetCurrentCumulativeChapter(0));
        Assert.Equal(level - first + 1, ChapterBookLogic.GetLevelWithinChapter());
    }

    [Fact]
    public void A_new_book_starts_where_the_last_one_is_complete()
    {
        game.Language = "de";
        // Completion is shown on the first level of the following book, not on the last of the
        // finished one: book 1 ends at 15 and 16 is listed. The range covers levels 2 to 206.
        Assert.Equal([16, 36, 66, 106, 156, 206],
            Enumerable.Range(2, 205).Where(ChapterBookLogic.ShowBookComplete));
        Assert.True(ChapterBookLogic.ShowBookIntro(17));
        Assert.Equal((4, 5, 16), (ChapterBookLogic.GetChaptersFromBook(3), ChapterBookLogic.GetChaptersFromBook(9),
            ChapterBookLogic.GetFirstLevelOfSecondBook()));
    }

    [Theory]
    [InlineData(156, 6, 1, 1)]
    [InlineData(205, 6, 5, 10)]
    [InlineData(206, 7, 1, 1)]
    [InlineData(2_000_000_017, 40_000_003, 2, 2)]
    public void A_far_level_has_its_place(int level, int book, int chapter, int within)
    {
        // From level 156 on, a German book has 5 chapters of 10 levels. Level 2,000,000,017 is
        // 1,999,999,861 past 156, which makes 39,999,997 full books and 11 levels: book
        // 40,000,003, chapter 2, second level. The number lies near the limit of an int, so sums
        // on the way must not overflow.
        game.Language = "de";
        Assert.Equal((book, chapter, within), (ChapterBookLogic.GetCurrentBook(level),
            ChapterBookLogic.GetCurrentChapter(level), ChapterBookLogic.GetLevelWithinChapter(level)));
        Assert.Equal(level, ChapterBookLogic.GetCumulativeLevelFromBookAndChapter(book, chapter, within - 1));
        // The formula holds from book 5 on, because the first four German books have 3, 3, 4 and 5
        // chapters, 15 in all.
        Assert.Equal(5 * (book - 2) + chapter, ChapterBookLogic.GetCurrentCumulativeChapter(level));
    }

    [Fact]
    public void The_server_may_reshape_later_books()
    {
        game.Language = "de";
        ChapterBookLogic.LevelsPerChapter = 20;
        // Zero chapters count as one. Book 6 still starts at 156 but now holds a single chapter of
        // 20 levels, so book 7 starts at 176.
        ChapterBookLogic.ChaptersPerBook = 0;
        Assert.Equal((7, 1, 176), (ChapterBookLogic.GetCurrentBook(180), ChapterBookLogic.GetCurrentChapter(180),
            ChapterBookLogic.GetFirstLevelOfBook(180)));
    }

    // raw switch, switch in force, curated at 150, 151, 500 and 501, file
    [Theory]
    [InlineData(-1, LevelCurveSwitch.v1, "", "Flattened_Levels")]
    [InlineData(2, LevelCurveSwitch.v2, "150", "Flattened_Levels_2023")]
    [InlineData(3, LevelCurveSwitch.v3, "150 151 500", "Flattened_Levels_LCS3")]
    [InlineData(4, LevelCurveSwitch.v1, "", "Flattened_Levels")]
    public void The_server_chooses_the_curve_in_English(int raw, LevelCurveSwitch expected, string curated, string file)
    {
        // Values outside the known ones, here -1 and 4, fall back to v1, which has no curated
        // levels and is the only curve with the difficulty setting.
        game.Econ.LevelCurveSwitch = raw;
        Assert.Equal(expected, LevelCurveHelper.GetLCS());
        Assert.Equal(curated,
            string.Join(' ', new[] { 150, 151, 500, 501 }.Where(LevelCurveHelper.IsWithinCuratedLevels)));
        Assert.Equal(file, LevelCurveHelper.GetPredefinedLevelTextAssetFileName());
        Assert.Equal(expected == LevelCurveSwitch.v1, LevelCurveHelper.IsDifficultySettingEnabled());

        // The raw switch stays as it was, but outside English it has no say.
        game.Language = "es";
        Assert.Equal(LevelCurveSwitch.v1, LevelCurveHelper.GetLCS());
    }
}
