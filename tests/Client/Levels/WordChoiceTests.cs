/*
 * Checks how KLVDataParser picks the seed word of a level, which spellable words become answers,
 * and when extra words are starred with '*' and required. Each test writes a tiny vocabulary
 * through WordFixture, sets the player and tuning values, and then asks the parser for a level.
 * LevelMemory holds the words already played, which the parser consults and may empty. The lists
 * are small enough to work out expected boards by hand, so adding a word to one can change which
 * seed qualifies.
 */
namespace Glyphora.Client.Tests;

/// <summary>Which word a level is built around, and what it asks for beyond its board.</summary>
public sealed class WordChoiceTests : IDisposable
{
    /// <summary>
    /// Ten of these can be spelled from ORANGE and nine from STREAM, but none from JIGSAW. That is
    /// what makes the first two worthwhile seeds and JIGSAW a useless one.
    /// </summary>
    const string SmallWords = "ONE RAN EAR AGE OAR RAG TEA EAT SEA TEAM MEAT RATE STAR ARE ORE ROE NOR";

    /// <summary>
    /// xUnit makes a new instance of the class for each test, so each gets its own stage and
    /// temporary folder, which Dispose deletes.
    /// </summary>
    readonly WordFixture game = new();

    static KLVDataParser Levels => KLVDataParser.Instance;
    static LevelMemory Memory => Stage.One<LevelMemory>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Words_run_out_pool_by_pool()
    {
        game.Words("CommonWords", SmallWords + " STREAM JIGSAW").Words("UncommonWords", "ORANGE");
        Memory.Remember(["STREAM"]);

        // The only unplayed common word makes no board worth playing, so an uncommon one has to serve.
        Assert.Equal("ORANGE", Dynamic(6));
        // With ORANGE played too, no pool has a usable unplayed word. The parser then empties the
        // memory and serves STREAM again. The memory is still empty afterwards, so building a
        // level does not itself record its word; that is why the test calls Remember.
        Memory.Remember(["ORANGE"]);
        Assert.Equal("STREAM", Dynamic(6));
        Assert.Empty(Memory.PlayedWords);
    }

    [Fact]
    public void Where_every_board_is_small_the_largest_is_served()
    {
        game.Words("CommonWords", "AT CAT ACT DOG TACKED");
        // CAT and ACT give three words each (AT, CAT, ACT), while DOG gives only itself. Size wins
        // here even over being unplayed.
        Memory.Remember(["CAT", "ACT"]);
        Assert.Matches("CAT|ACT", Dynamic(3));
        // No word has five letters, and the six-letter TACKED is not taken instead.
        Assert.Null(Levels.BuildDynamicLevel(new DynamicLevelBuildParams { LevelWordLength = 5 }));
    }

    [Fact]
    public void A_level_of_a_length_uses_no_word_twice_and_never_the_first()
    {
        game.Words("CommonWords", "STAR RATS ARTS");
        // STAR stands first in its list and is never used, so only two seeds remain and the third
        // request gets null. The names are sorted because the order of drawing is not part of the
        // rule.
        var words = new[] { Levels.BuildLevelOfWordLength(4), Levels.BuildLevelOfWordLength(4) }
            .Select(level => level!.LevelName).Order();
        Assert.Equal(["ARTS", "RATS"], words);
        Assert.Null(Levels.BuildLevelOfWordLength(4));
        Assert.Null(Levels.BuildLevelOfWordLength(5));
    }

    [Fact]
    public void A_level_can_be_made_to_hold_a_word()
    {
        game.Words("CommonWords", "TEA TEAM STEAM STREAM RATE TEARS").Words("RareWords", "MATES");
        // The length must match exactly, which rules out TEAM and STREAM. The letters need not be
        // adjacent: MATES holds T, E and A scattered. Common words come before rare ones.
        Assert.Equal(["STEAM", "TEARS", "MATES"], Levels.FindLargerWordContainingWord("TEA", 5));

        GameLevel? With(int answers, int flexibility) =>
            Levels.BuildLevelContainingWordOfLength("TEA", 5, answers, runWordRemoval: false, flexibility);
        // STEAM spells three common words: TEA, TEAM and STEAM. Six answers are beyond any
        // five-letter seed here, so a flexibility of 1 lets the search go on to STREAM, which
        // spells all six common words.
        Assert.Equal("STEAM", With(answers: 3, flexibility: 1)!.LevelName);
        Assert.Equal("STREAM", With(answers: 6, flexibility: 1)!.LevelName);
        // A negative flexibility gives no level at all, although STEAM would satisfy three
        // answers.
        Assert.Null(With(answers: 3, flexibility: -1));
    }

    [Fact]
    public void A_challenging_level_has_uncommon_words_and_a_starred_one()
    {
        game.Words("CommonWords", SmallWords).Words("UncommonWords", "STREAM MASTER MARE SEAM");
        var level = Levels.BuildChallengingLevelForNormalProgression(retries: 0)!;
        Assert.True(level.IsChallengingLevel);
        Assert.Equal(1, level.ExtraWordsNeeded);
        // The star marks the word that the level requires, so its count has to agree with
        // ExtraWordsNeeded.
        Assert.Single(WordText.Split(level.Answers), answer => answer.StartsWith('*'));
    }

    [Fact]
    public void Chosen_levels_of_later_chapters_ask_for_extra_words()
    {
        game.Words("CommonWords", "STAR RATS").Words("UncommonWords", "TARS TSAR");
        // These are positions within a chapter, not level numbers. Level 2 has a listed position
        // but lies in too early a chapter; level 98 qualifies on both counts; level 99 is third in
        // its chapter and is not listed.
        game.Around.ExtraWordLevels = [2, 5];
        game.Econ.ExtraReqQuantityPerLevel = 1;
        Assert.Equal("STAR|RATS", Build(at: 2).Answers);

        // Level 98 is the second of the tenth chapter.
        var level = Build(at: 98);
        Assert.Equal(1, level.ExtraWordsNeeded);
        // ExtraRequiredWords ends with a separator, which must go before the word can be compared.
        // Either TARS or TSAR may be chosen, so the expected answers are built from whichever it
        // was.
        var chosen = level.ExtraRequiredWords.TrimEnd('|');
        Assert.Equal($"STAR|RATS|*{chosen}", level.Answers);
        Assert.DoesNotContain(chosen, level.ExtraWords);
        Assert.Equal(0, Build(at: 99).ExtraWordsNeeded);

        // Levels played after a purchase raise the demand from one word to two, which uses up both
        // uncommon words.
        App.Player.Properties.LevelsPlayedPostPurchase = 2;
        Assert.Equal(2, Build(at: 98).ExtraWordsNeeded);
        Assert.True(game.Around.ExtraRequiredWordsPostPurchase);

        // The switch drops the requirement and leaves the added words off the board, yet a star
        // still appears on one of the ordinary answers.
        Levels.QAHACK_NoExtraRequired = true;
        level = Build(at: 98);
        Assert.Equal((0, "STAR|RATS"), (level.ExtraWordsNeeded, level.Answers.Replace("*", "")));
        Assert.Contains('*', level.Answers);
    }

    [Fact]
    public void Extra_words_take_the_place_of_others_on_a_full_board()
    {
        game.Words("CommonWords", "STAR RATS ARTS").Words("UncommonWords", "TARS TSAR");
        game.Around.ExtraWordLevels = [2];
        // The board holds three words, and the seed STAR keeps its place. Two required words take
        // the other two, so RATS and ARTS move to the extras instead of being lost.
        game.Econ.RemLevelWordMax = 3;
        var level = Build(at: 98);
        Assert.Matches(@"^STAR\|\*TARS\|\*TSAR$|^STAR\|\*TSAR\|\*TARS$", level.Answers);
        Assert.Equal(3, level.ActualWordCount);
        Assert.Equal(["ARTS", "RATS"], WordText.Split(level.ExtraWords).Order());
    }

    [Fact]
    public void Without_a_candidate_one_of_the_answers_is_starred()
    {
        // RATS and STAR are the whole vocabulary, so there is no further word to require and the
        // star has to go to one of them.
        game.Words("CommonWords", "STAR RATS");
        game.Around.ExtraWordLevels = [2];
        Assert.Single(WordText.Split(Build(at: 98).Answers), answer => answer.StartsWith('*'));
    }

    [Fact]
    public void The_tutorial_traces_the_first_answers_on_whatever_wheel()
    {
        game.Curve("en/Flattened_Levels", "CAT:AT|CAT");
        // Called for its effect: it makes the prepared level the one being played, whose answers
        // the index lookup below relies on.
        PlayingLevel.GetLevelForPlayerLevel(checkLevelSkip: false);
        string[] wheel = ["C", "T", "A"];
        var places = Levels.GetIndexesForTutorialLevel(1, 3, wheel);
        // AT comes first, so A (place 2) and T (place 1) lead, and CAT then adds only C (place 0).
        // A wheel without these letters gets its places in plain order.
        Assert.Equal([2, 1, 0], places);
        Assert.Equal([0, 1, 2], Levels.GetIndexesForTutorialLevel(1, 3, ["X", "Y", "Z"]));
        Assert.Equal([true, true, true], Levels.GetAllowedLetters(1, 3, wheel, places));

        game.Around.IsTutorialHoldingTheWheel = true;
        Assert.Equal([true, true, false], Levels.GetAllowedLetters(1, 3, wheel, places));
        Assert.Equal([true, true, true], Levels.GetAllowedLetters(3, 3, wheel, places));
    }

    /// <summary>
    /// Level 1000 is the last prepared one and translates to (0, 0). Chapters after it have twenty
    /// levels: 1001 to 1020 make up chapter 104, and 1021 opens chapter 105.
    /// </summary>
    [Theory]
    [InlineData(1000, 0, 0)]
    [InlineData(1001, 104, 1)]
    [InlineData(1021, 105, 1)]
    public void A_level_beyond_the_prepared_ones_has_a_chapter(int level, int chapter, int position) =>
        Assert.Equal((chapter, position),
            (Levels.TranslateLevel(level).Chapter, Levels.TranslateLevel(level).ChapterLevel));

    GameLevel Build(int at)
    {
        // The level must be set before building, because the parser decides from it whether extra
        // words are required.
        game.PlayerLevel = at;
        return Levels.BuildLevelBasedOnWord(new BuildLevelBasedOnWordParams { LevelWord = "STAR" })!;
    }

    static string Dynamic(int length) =>
        Levels.BuildDynamicLevel(new DynamicLevelBuildParams { LevelWordLength = length })!.LevelName;
}
