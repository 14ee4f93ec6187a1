/*
 * Checks how KLVDataParser turns word lists and curve files into levels. Each test first writes
 * small lists or a curve through the fixture, then builds a level from one word or reads a curve,
 * and compares answers, extra words and order. The files must be written before the parser is
 * first asked, because it reads a language's words once and keeps them. Language and bucket decide
 * which files it looks for.
 */
namespace Glyphora.Client.Tests;

public sealed class LevelBuildingTests : IDisposable
{
    readonly WordFixture game = new();

    static KLVDataParser Levels => KLVDataParser.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Common_words_make_the_board_and_the_others_are_extras()
    {
        // ATTIC needs three letters that CATS has not got to spare, STOP has an O and a P too
        // many, and CASTS needs a second S. Uncommon words come before rare ones among the extras.
        game.Words("CommonWords", "AT CAT ACT CATS CAST SCAT ATTIC STOP")
            .Words("UncommonWords", "SAC")
            .Words("RareWords", "TAC CAS CASTS");

        var level = Build("cats".ToUpperInvariant());
        Assert.Equal("C|A|T|S", level.Word);
        Assert.Equal("AT|CAT|ACT|CATS|CAST|SCAT", level.Answers);
        Assert.Equal("SAC|TAC|CAS", level.ExtraWords);
        Assert.Equal(6, level.ActualWordCount);

        // Words of two letters are for small wheels only, and no letter serves twice.
        Assert.Equal("CAT|ACT|CATS|CAST|SCAT", Build("CAST|X").Answers);
    }

    [Fact]
    public void A_word_inside_another_is_a_word_of_its_own()
    {
        game.Words("CommonWords", "STONE").Words("UncommonWords", "TONE ONE").Words("RareWords", "TON");

        // ONE stands before TONE although the list was given the other way round: shorter words
        // come first within a class, and the rare TON follows the uncommon ones. With the flag
        // set, the uncommon words move to the answers and TON does not.
        Assert.Equal("ONE|TONE|TON", Build("STONE").ExtraWords);
        Assert.Equal("STONE|ONE|TONE", Levels.BuildLevelBasedOnWord(new BuildLevelBasedOnWordParams
        {
            LevelWord = "STONE",
            IncludeUncommonAsRequiredWords = true,
        })!.Answers);
    }

    /// <summary>
    /// STAR has four answers. Four is more than 3, so words are removed even with RunWordRemoval
    /// off; four is not more than 4, so nothing happens even with it on. AmountRequired then sets
    /// how many stay.
    /// </summary>
    [Theory]
    [InlineData(false, 3, true)]
    [InlineData(true, 4, false)]
    public void A_threshold_decides_alone_whether_words_are_removed(bool runWordRemoval, int threshold, bool removes)
    {
        game.Words("CommonWords", "STAR RATS ARTS TSAR");
        var level = Levels.BuildLevelBasedOnWord(new BuildLevelBasedOnWordParams
        {
            LevelWord = "STAR",
            RunWordRemoval = runWordRemoval,
            RunWordRemovalOnlyIfMoreThanWordAmt = threshold,
            AmountRequired = 2,
        })!;
        Assert.Equal(removes ? 2 : 4, level.ActualWordCount);
    }

    [Fact]
    public void Compulsory_words_push_all_others_off_the_board()
    {
        // RATS is a common word and would be an answer by itself; the compulsory list sends it to
        // the extras, where it is still accepted.
        game.Words("CommonWords", "STAR RATS ARTS");
        var level = Levels.BuildLevelBasedOnWord(new BuildLevelBasedOnWordParams
        {
            LevelWord = "STAR",
            CompulsoryRequiredWords = "STAR|ARTS",
        })!;
        Assert.Equal(("STAR|ARTS", "RATS"), (level.Answers, level.ExtraWords));
    }

    [Fact]
    public void The_least_familiar_answer_is_the_challenge_word()
    {
        // The numbers belong to the words of the same length by position: SEAT 1000, EAST 12.5,
        // TEAS -1, and TEA 1 in the list of three. The lookup takes lower case as well.
        game.Words("CommonWords", "TEA SEAT EAST TEAS")
            .Write("WordGroups/A/CommonWordsPopIndex/4_pi", "[1000, 12.5, -1]")
            .Write("WordGroups/A/CommonWordsPopIndex/3_pi", "[1]");
        Assert.Equal("EAST", Build("SEAT").ChallengeWord);
        Assert.Equal((12.5, -1), (Levels.GetPopularityIndexForWord("east"), Levels.GetPopularityIndexForWord("TEAS")));
    }

    [Fact]
    public void Each_language_reads_its_own_words_once()
    {
        var read = 0;
        game.Words("CommonWords", "CAT").Write("WordGroups/A/es/CommonWords/3", """["sol", "uña"]""");
        // The handler must be in place before the first lookup. That lookup and ReInitialize
        // together may raise the event just once.
        Levels.OnKLVDataParseInit += () => read++;
        Assert.True(Levels.IsWordFound("C|AT"));
        Levels.ReInitialize();
        Assert.Equal(1, read);

        game.Language = "es";
        Assert.Equal((true, true, false),
            (Levels.IsWordFound("SOL"), Levels.IsWordFound("UÑA"), Levels.IsWordFound("CAT")));
    }

    [Fact]
    public void Curves_are_ordered_by_number_and_missing_ones_fall_back()
    {
        // The entries are out of order on purpose. The one without a number comes first and is
        // named after its word, then 1 and 3. Extras are "e" and "d" joined, an empty "m" gives
        // null coordinates, and a missing "c_t" gives -1. Bucket C has no file of its own here and
        // gets the plain curve.
        game.Write("Levels/android/es/Flattened_Levels", """
            {"levels":[{"l":"S|O|L","r":"LO|SOL","e":"OS","d":"LOS","n":3,"m":"","g":"2|2","c_t":"20.5"},
            {"l":"U|N|A","r":"UNA","n":""},{"l":"P|A|N","r":"PAN","n":"1","m":"0,0,0","g":"1|3"}]}
            """);
        game.Language = "es";
        game.Bucket = "C";

        var levels = Levels.CurrentLevelCurveGameLevels!;
        Assert.Equal(["UNA", "1", "3"], levels.Select(level => level.LevelName));
        var third = levels[2];
        Assert.Equal(("OS|LOS", "OS|LOS", 20.5f), (third.ExtraWords, third.AvailExtraReq, third.AvgCompletionTime));
        Assert.Equal((null, "1|3", -1f), (third.Coords, levels[1].GridSize, levels[1].AvgCompletionTime));
        Assert.Null(Levels.GetLevels("en", "B"));
    }

    static GameLevel Build(string word) =>
        Levels.BuildLevelBasedOnWord(new BuildLevelBasedOnWordParams { LevelWord = word })!;
}
