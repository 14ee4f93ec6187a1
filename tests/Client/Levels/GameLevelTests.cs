/*
 * Checks a single GameLevel apart from any curve: how it is written to JSON and to the compact
 * text and read back, which letters its wheel shows, and how word removal moves answers to the
 * extra words. Most cases fill in a level by hand, call one method and compare the fields. The
 * fixture supplies the running game, from which a level that is read takes its language.
 */
namespace Glyphora.Client.Tests;

public sealed class GameLevelTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no case sees the language or
    /// words set by another.
    /// </summary>
    readonly WordFixture game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_stored_level_comes_back_with_its_progress_in_the_language_of_the_moment()
    {
        game.Language = "fr";
        // The stored language is "en" while the game runs in "fr"; the level read back must say
        // "fr". The progress begins with a copy of the answers, followed by one text for each
        // answer with one digit per letter: "010" for THÉ and "00" for TE. GetLevelProgress gives
        // back the part after the answers.
        var level = new GameLevel
        {
            Word = "T|H|É", Answers = "THÉ|*TE", ExtraWords = "HE", LevelName = "17", PlayerLevel = 1204,
            Language = "en", AvgCompletionTime = 12.5f, ActualWordCount = 2, IsChallengeLevel = true,
            GoldenApplesStreaks = 3, ExtraRequiredWords = "TE|", LevelProgress = ["THÉ|*TE", "010", "00"],
        };

        var read = new GameLevel();
        read.FromJSON(level.ToJSON());

        Assert.Equal(("T|H|É", "THÉ|*TE", "HE", 17), (read.Word, read.Answers, read.ExtraWords, read.LevelIndex));
        Assert.Equal((1204, 12.5f, 2, 3), (read.PlayerLevel, read.AvgCompletionTime, read.ActualWordCount,
            read.TotalApplesEarned));
        Assert.Equal(["010", "00"], read.GetLevelProgress());
        Assert.Equal("fr", read.Language);
        Assert.True(read.IsChallengeLevel);
        Assert.Equal("", read.ExtraRequiredWords);
    }

    [Fact]
    public void Reading_takes_numbers_in_any_form_and_leaves_out_what_is_missing()
    {
        // The fields are filled beforehand so that the test can tell "left alone" from "reset". A
        // null for panLetters and a missing coords keep the old values, and wordsCount does not
        // touch ActualWordCount, which stays 7.
        var level = new GameLevel { PanLetters = "A|B", ActualWordCount = 7, Coords = "0,0,0" };
        level.FromJSON("""{"playerLevel":" 1,204 ","completed":"TRUE","panLetters":null,"wordsCount":3}""");

        Assert.Equal((1204, true, "A|B", 7, "0,0,0"),
            (level.PlayerLevel, level.Completed, level.PanLetters, level.ActualWordCount, level.Coords));
    }

    /// <summary>
    /// A null is refused for the word, though it is passed over for panLetters: a level can't do
    /// without its word.
    /// </summary>
    [Theory]
    [InlineData("[]")]
    [InlineData("""{"word":null}""")]
    [InlineData("""{"completed":"perhaps"}""")]
    [InlineData("""{"highestWordStreak":"many"}""")]
    public void A_text_that_is_no_level_is_refused(string json) =>
        Assert.ThrowsAny<Exception>(() => new GameLevel().FromJSON(json));

    [Fact]
    public void The_compact_form_needs_its_six_leading_fields()
    {
        // Fields are parted by #, and empty ones count. This text has six, the last two empty,
        // which gives a time of 0; "C|A|T#CAT#" has three and yields null instead of an exception.
        var level = GameLevel.Deserialize("C|A|T#CAT|AT#ACT#7##")!;
        Assert.Equal(("CAT|AT", 7, 0f), (level.Answers, level.LevelIndex, level.AvgCompletionTime));
        Assert.Null(level.Language);

        level.AvgCompletionTime = 1.5f;
        Assert.Equal(1.5f, GameLevel.Deserialize(level.Serialize())!.AvgCompletionTime);
        Assert.Null(GameLevel.Deserialize("C|A|T#CAT#"));
        Assert.Null(GameLevel.Deserialize(null));
    }

    [Fact]
    public void The_wheel_has_letters_of_its_own_only_when_the_level_says_so()
    {
        // Blanks count as no letters, so the wheel falls back to the level word.
        var level = new GameLevel { Word = "C|A|T", PanLetters = "  " };
        Assert.Equal("C|A|T", level.GetPanLetters());

        level.PanLetters = "T|A|C";
        Assert.Equal("T|A|C", level.GetPanLetters());
    }

    [Fact]
    public void Short_words_leave_a_full_board_first_and_the_level_word_never()
    {
        var level = new GameLevel
        {
            Word = "T|E|A",
            Answers = "TEA|EAT|ATE|SEAT|EAST|TEAS|STEAM|TEAMS|MATES|STREAM",
            ExtraWords = "ETA",
        };
        // Ten answers with a limit of five mean that five must go. ATE and EAT leave first, as the
        // shortest that may; TEA is just as short but is the level word. Removed words are added
        // behind the extras already there, here ETA.
        level.WordRemoval(maxCount: 5, removePercent: 0, rareWords: null);

        var answers = level.Answers.Split('|');
        Assert.Equal(5, answers.Length);
        Assert.Contains("TEA", answers);
        Assert.StartsWith("ETA|ATE|EAT|", level.ExtraWords);
    }

    [Fact]
    public void Removal_asks_for_its_share_keeps_uncommon_words_at_first_and_drops_rare_ones()
    {
        var level = new GameLevel
        {
            Word = "S|T|O|N|E",
            Answers = "NOTE|TONE|SENT|NEST|STONE|ONES|NOES|EONS|TOES|NOSE",
        };
        // Ten answers are well below the limit of 24, so the share alone decides: 20 percent of 10
        // is 2.
        level.WordRemoval(24, removePercent: 20, rareWords: ["EONS"]);
        Assert.Equal(2, WordText.Count(level.ExtraWords));
        Assert.DoesNotContain("EONS", level.Answers);

        level = new GameLevel { Word = "S|T|O|N|E", Answers = "NOTE|TONE|SENT|STONE" };
        // One of four answers has to go. STONE is the level word, and NOTE and TONE are protected
        // by the uncommon list, which leaves SENT.
        level.WordRemovalWithUncommonWords(3, 0, null, ["NOTE", "TONE"]);
        Assert.Equal(("NOTE|TONE|STONE", "SENT"), (level.Answers, level.ExtraWords));
    }

    [Fact]
    public void Removal_from_nothing_is_nothing()
    {
        var level = new GameLevel();
        level.WordRemoval(-1, 100, null);
        Assert.Equal(("", ""), (level.Answers, level.ExtraWords));
    }
}
