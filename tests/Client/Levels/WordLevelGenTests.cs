/*
 * Checks the WordLevelGen generator: which lists supply answers, how a full board is trimmed, how
 * daily seeds are drawn, which letters the wheel gets and when challenge levels come round.
 * WordFixture writes the RWD lists and supplies level, coins and language, while the
 * "word_gameplay" setting plays the part of server tuning. Tests write lists and settings before
 * calling the generator, and compare sorted words where the order is not part of the rule.
 */
namespace Glyphora.Client.Tests;

public sealed class WordLevelGenTests : IDisposable
{
    readonly WordFixture game = new();

    static WordLevelGen Generator => WordLevelGen.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Words_of_unlocked_lists_are_answers_and_the_others_extras()
    {
        // ART is in both the base list and RWDExp1 but must count once. RWDExp1 opens at level
        // 151, giving STAR, RAT, ART, TSAR and RATS: five answers. TARS waits in a list that is
        // still locked.
        game.Words("RWDBase", "STAR RAT ART").Words("RWDExp1", "TSAR RATS ART").Words("RWDExp4", "TARS");
        game.PlayerLevel = 150;
        var level = Generator.BuildLevelBasedOnWord("STAR");
        Assert.Equal(["ART", "RAT", "STAR"], Sorted(level.Answers));
        Assert.Equal(["RATS", "TARS", "TSAR"], Sorted(level.ExtraWords));
        Assert.StartsWith("STAR|", level.Answers);

        game.PlayerLevel = 151;
        Assert.Equal(5, Generator.BuildLevelBasedOnWord("STAR").ActualWordCount);
        Assert.Contains("TSAR", Sorted(Generator.BuildLevelBasedOnWord("STAR").Answers));
    }

    [Fact]
    public void Short_words_leave_a_full_board_but_never_the_seed_or_the_word_to_keep()
    {
        game.Words("RWDBase", "STREAM RAT ART TAR MAT TEA STAR MARE TEAM SEAT EAST");
        // Eleven words compete for eight places. STREAM, the five four-letter words and the kept
        // RAT take seven, one more three-letter word fits, and the other three become extras.
        var level = Generator.BuildLevelBasedOnWord("STREAM", maxWordCount: 8, keepWord: "RAT");
        Assert.StartsWith("STREAM|RAT|", level.Answers);
        Assert.Equal(8, level.ActualWordCount);
        Assert.Equal(5, Sorted(level.Answers).Count(word => word.Length == 4));
        Assert.Equal(3, WordText.Count(level.ExtraWords));
    }

    [Fact]
    public void Seeds_are_drawn_once_and_the_rest_survives_a_restart()
    {
        game.Words("RWDBase", "CAT DOG SUN");
        var words = new List<string> { Daily(), Daily() };
        // Restarting saves the settings and builds a new stage, so the third draw can only avoid
        // the first two if the drawn seeds were stored. The fourth finds none left and repeats
        // one.
        game.Start();
        words.Add(Daily());
        Assert.Equal(["CAT", "DOG", "SUN"], words.Order());
        Assert.Contains(Daily(), words);

        string Daily() => Generator.GetDynamicDailyChallengeLevel(3, 1, 10).LevelName;
    }

    [Fact]
    public void The_daily_challenge_goes_on_with_longer_words_where_short_ones_give_too_little()
    {
        game.Words("RWDBase", "CAT DOG STAR RAT ART TAR");
        // RAT, ART and TAR give three words each, one short of the four asked for; STAR gives
        // exactly four. Starting from length 5, where there are no words, also ends at STAR, even
        // though it has just been served.
        Assert.Equal("STAR", Generator.GetDynamicDailyChallengeLevel(3, 4, 10).LevelName);
        Assert.Equal("STAR", Generator.GetDynamicDailyChallengeLevel(5, 4, 10).LevelName);
    }

    /// <summary>
    /// Each letter appears as often as the single most demanding answer needs it, not as the sum
    /// over all answers. TOO needs two Os and OTTER two Ts, so the wheel has two of each.
    /// </summary>
    [Theory]
    [InlineData("CAT ACT TAC", "C|A|T")]
    [InlineData("LETTER", "L|E|E|T|T|R")]
    [InlineData("TOO OTTER", "T|T|O|O|E|R")]
    public void The_wheel_has_what_the_answers_need(string answers, string letters) =>
        Assert.Equal(letters, WordLevelGen.GetLettersForPan(answers.Split(' ')));

    // level, coins: active now, at its interval, next level is one
    [Theory]
    [InlineData(50, 500, true, true, false)]
    [InlineData(55, 500, true, false, false)]
    [InlineData(49, 500, false, false, true)]
    [InlineData(60, 499, false, true, false)]
    public void Challenge_levels_come_round(int level, int coins, bool isActive, bool isInterval, bool isNext)
    {
        Stage.Settings.SetString("word_gameplay", """{"c_l":{"li":0,"cb":-1}}""");
        game.PlayerLevel = level;
        game.Credits = coins;
        Assert.Equal((isActive, isInterval, isNext), (WordLevelGen.CLFIsFeatureActive, WordLevelGen.CLFIsLevelInterval,
            WordLevelGen.CLFIsNextLevelChallenge));
        game.Language = "fr";
        Assert.False(WordLevelGen.CLFIsFeatureEnabled);
    }

    [Fact]
    public void The_server_may_unlock_lists_earlier_or_never()
    {
        // Unlock levels may arrive as strings or as numbers. "3" opens the first list early, while
        // -1 keeps the second shut even at level 5000, so TAC is no answer. Without a "c_l"
        // section the challenge feature is off.
        Stage.Settings.SetString("word_gameplay", """{"rwd":{"e1_lu":"3","e2_lu":-1}}""");
        game.Words("RWDBase", "CAT").Words("RWDExp1", "ACT").Words("RWDExp2", "TAC");
        game.PlayerLevel = 5000;
        Assert.Equal("CAT|ACT", Generator.BuildLevelBasedOnWord("CAT").Answers);
        Assert.False(WordLevelGen.CLFIsFeatureEnabled);
    }

    static string[] Sorted(string words) => [.. WordText.Split(words).Order()];
}
