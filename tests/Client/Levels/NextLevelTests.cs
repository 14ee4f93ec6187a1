/*
 * Follows a player from level to level: KLVChapterManager picks the next level from a curve, an
 * event or the word lists, LevelMemory keeps the words already met, and PlayingLevel holds the
 * level in play until it is solved. Tests lay down small curves through the fixture, then ask for
 * levels with Next and pass time with Play. Asking for a level with Next already counts its words
 * as played, so the order of the calls matters. A second game.Start acts as a restart and shows
 * what was really stored.
 */
namespace Glyphora.Client.Tests;

/// <summary>Which level comes next, and which one is still being played.</summary>
public sealed class NextLevelTests : IDisposable
{
    readonly WordFixture game = new();

    static KLVChapterManager Chapters => KLVChapterManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_first_level_is_served_as_prepared_and_later_English_ones_are_rebuilt()
    {
        // A curve entry reads letters, answers and, if given, the average time, parted by colons.
        game.Curve("en/Flattened_Levels", "CAT:AT|CAT", "BED:BE:30")
            .Curve("es/Flattened_Levels", "SOL:LO|SOL", "UNA:UNA")
            .Words("CommonWords", "AT BE CAT BED DEB").Words("UncommonWords", "ACT");
        Assert.Equal("AT|CAT", Next(1).Answers);

        // The curve offers only BE, but the rebuilt level has all common words that BED can spell.
        // Its time of 30 still comes from the curve.
        var second = Next(2);
        Assert.Equal(("BE|BED|DEB", "2", 30f), (second.Answers, second.LevelName, second.AvgCompletionTime));

        game.Language = "es";
        Assert.Equal("UNA", Next(2).Answers);
    }

    [Fact]
    public void Beyond_the_curve_no_word_comes_twice_until_all_were_played()
    {
        game.Curve("en/Flattened_Levels", "CAT:AT|CAT")
            .Words("CommonWords", "STREAM MASTER ORANGE ONE RAN EAR AGE OAR RAG TEA EAT SEA TEAM MEAT RATE STAR ARE");

        // A master is a stream in another order, so it counts as played with it.
        var played = Enumerable.Range(2, 4).Select(level => WordText.Plain(Next(level).Word)).ToArray();
        // Three long words make two different wheels, as STREAM and MASTER share their letters. So
        // levels 2 and 3 use up both, one of them being ORANGE, and levels 4 and 5 do so again in
        // either order.
        Assert.Equal(played[0] == "ORANGE", played[1] != "ORANGE");
        Assert.Equal(played[2] == "ORANGE", played[3] != "ORANGE");
        Assert.Equal("7", Next(7).LevelName);
    }

    [Fact]
    public void What_was_played_is_remembered_and_looking_at_a_level_is_not_playing_it()
    {
        game.Curve("en/Flattened_Levels", "CAT:CAT|ACT", "BED:BED");
        Next(1);
        // The index counts from 0, so 1 is the second level, and an index past the end gives null.
        // BED must not turn up among the played words below.
        Assert.Equal("BED", Chapters.GetGameLevel(1)!.Answers);
        Assert.Null(Chapters.GetGameLevel(2));
        Chapters.LevelWasCompleted();

        game.Start();
        Assert.Equal(["CAT", "ACT"], Stage.One<LevelMemory>().PlayedWords);
    }

    [Fact]
    public void Of_too_many_words_the_latest_are_remembered()
    {
        var memory = Stage.One<LevelMemory>();
        // 4500 words less the two forgotten, plus LATE and LATEST, make 4500 again. w0001 is known
        // already, so it is put in upper case and moves to the end instead of counting twice. The
        // newest 4000 stay; the 500 that go are W0000 and W0002 to W0500, which makes W0501 the
        // first.
        memory.Remember(Enumerable.Range(0, 4500).Select(number => $"W{number:0000}"));
        memory.Forget(["W4400", "W4401"]);
        memory.Remember(["LATE", "w0001", "LATEST"]);
        memory.StorePlayedWords();

        game.Start();
        string[] remembered = [.. Stage.One<LevelMemory>().PlayedWords];
        Assert.Equal(4000, remembered.Length);
        Assert.Equal(["W4499", "LATE", "W0001", "LATEST"], remembered[^4..]);
        Assert.Equal("W0501", remembered[0]);
    }

    [Fact]
    public void A_word_with_a_star_counts_as_played_too()
    {
        game.Curve("en/Flattened_Levels", "CAT:CAT");
        // CAT is remembered without its star, and AT is not remembered at all.
        game.EventLevel = new GameLevel { Word = "C|A|T", Answers = "AT|*CAT" };
        Next(1);
        Assert.Equal(["CAT"], Stage.One<LevelMemory>().PlayedWords);
    }

    [Fact]
    public void A_finished_book_brings_one_for_the_library()
    {
        // PlayerLevel is set by hand, since the grant depends on its value at the moment of the
        // call: none at 20, one at 21.
        game.PlayerLevel = 20;
        Chapters.LevelWasCompleted();
        Assert.Equal(0, game.BooksGranted);
        game.PlayerLevel = 21;
        Chapters.LevelWasCompleted();
        Assert.Equal(1, game.BooksGranted);
    }

    [Theory]
    [InlineData(2, "en/Flattened_Levels_2023", 4)]
    [InlineData(3, "en/Flattened_Levels_LCS3", 3)]
    public void A_curated_level_keeps_its_answers_but_not_too_many_of_them(int curve, string file, int answers)
    {
        // The switch chooses the file. With curve 2 all four curated answers stay in spite of the
        // limit of 3; with curve 3 the limit holds and one answer moves to the extras.
        game.Econ.LevelCurveSwitch = curve;
        game.Econ.RemLevelWordMax = 3;
        game.Curve(file, "CAT:CAT", "STAR:STAR|RATS|ARTS|TSAR").Words("CommonWords", "STAR RATS ART TAR RAT")
            .Words("UncommonWords", "TARS");
        // An event level without a word must not take the place of the one from the curve.
        game.EventLevel = new GameLevel();

        var level = Next(2);
        Assert.Equal(answers, WordText.Count(level.Answers));
        Assert.Contains("STAR", level.Answers);
        Assert.Contains(level.ChallengeWord, WordText.Split(level.Answers));

        // Whatever else can be spelled is accepted, and the level counts as played like any other.
        Assert.Equal(["ART", "ARTS", "RAT", "RATS", "STAR", "TAR", "TARS", "TSAR"],
            WordText.Split(level.Answers).Concat(WordText.Split(level.ExtraWords)).Order());
        Assert.Contains("STAR", Stage.One<LevelMemory>().PlayedWords);
    }

    [Fact]
    public void Quick_players_leave_out_the_quickest_level()
    {
        LetQuickPlayersSkip();

        // Level 6 is the first that comes from the curve for quick players.
        Assert.Equal("SF", WordOf(Next(6)));
        // 40 seconds against an average of 60 is quick enough to earn a skip. The level left out
        // is SH, which has the lowest average, and the time that earned it is kept in
        // milliseconds: 40 seconds are 40000.
        Play(seconds: 40, average: 60);
        Assert.Equal("SG", WordOf(Next(7)));
        Assert.Equal((1, "S|H", 40000), (App.Player.LevelsRemoved, Chapters.LevelsToSkip[0].Word,
            Chapters.LevelsToSkip[0].SkipTriggerCompletionTime));

        // The same level again until it is solved, even after a restart; then the skipped one is passed over.
        game.Start();
        game.Econ.LevelSkipEnabled = true;
        Assert.Equal("SG", WordOf(Next(7)));
        Play(seconds: 90, average: 60);
        Assert.Equal("SI", WordOf(Next(8)));

        // Beyond its end the normal curve goes on.
        for (var level = 9; level <= 11; level++)
        {
            Play(seconds: 90, average: 60);
            Next(level);
        }

        Play(seconds: 90, average: 60);
        Assert.StartsWith("N", WordOf(Next(12)));
    }

    [Fact]
    public void No_board_comes_twice_whether_players_may_skip_or_no_longer()
    {
        // Both curves hold the same words, so a player who changes between them would meet a board
        // again if the game went by position alone. 304 levels played and 3 skipped need 307 of
        // the 310 words.
        string[] levels = [.. Enumerable.Range(0, 310)
            .Select(i => $"S{(char)('A' + i / 26)}{(char)('A' + i % 26)}").Select(word => $"{word}:{word}:60")];
        game.Curve("en/Flattened_Levels", levels).Curve("en_E/Flattened_Levels", levels);
        var played = new List<string>();
        for (var level = 1; level <= 304; level++)
        {
            // Skipping is off from level 20 to 24 and then on again, which makes the player change
            // curves twice.
            game.Econ.LevelSkipEnabled = level is < 20 or > 24;
            played.Add(WordOf(Next(level)));
            // An average of 0 can't be beaten, so just levels 10, 15 and 40 earn a skip.
            Play(seconds: 1, average: level is 10 or 15 or 40 ? 60 : 0); // three of them quickly
        }

        Assert.Equal(3, Chapters.LevelsToSkip.Count);
        Assert.Empty(played.GroupBy(word => word).Where(word => word.Count() > 1).Select(word => word.Key));
        Assert.Empty(played.Intersect(Chapters.LevelsToSkip.Select(level => WordText.Plain(level.Word))));
    }

    [Fact]
    public void The_curve_that_the_server_has_chosen_outlasts_a_restart()
    {
        game.Econ.LevelCurveSwitch = 3;
        // Nothing sets the switch again after this start, so v3 has to come from what was kept.
        game.Start();
        Assert.Equal(LevelCurveSwitch.v3, LevelCurveHelper.GetLCS());
    }

    [Fact]
    public void The_level_in_play_stays_until_it_is_solved_or_the_language_changes()
    {
        game.Curve("en/Flattened_Levels", "CAT:AT|CAT").Curve("es/Flattened_Levels", "SOL:LO|SOL");
        var level = PlayingLevel.GetLevelForPlayerLevel(checkLevelSkip: true);
        level.LevelProgress = ["AT|CAT", "01", "000"];
        PlayingLevel.Save();

        game.Start();
        level = PlayingLevel.GetLevelForPlayerLevel(checkLevelSkip: true);
        Assert.Equal(["01", "000"], level.GetLevelProgress());

        // Saving something else in the new language doesn't make the old level one of it.
        game.Language = "es";
        PlayingLevel.SetLevel(GameplayMode.DailyChallenges, new GameLevel { Word = "D" });
        Assert.Equal("LO|SOL", PlayingLevel.GetLevelForPlayerLevel(checkLevelSkip: true).Answers);

        PlayingLevel.CompleteLevel(GameplayMode.NormalProgression);
        // The two are compared as objects because the player level hasn't moved and the new level
        // may have the same words. The left one is fetched first, before a new level is made.
        Assert.NotSame(PlayingLevel.GetLevel(GameplayMode.NormalProgression),
            PlayingLevel.GetLevelForPlayerLevel(checkLevelSkip: true));
    }

    [Theory]
    [InlineData("AT|*TAT")]
    [InlineData("")]
    public void A_stored_level_that_cannot_be_solved_makes_room_for_a_new_one(string answers)
    {
        game.Curve("en/Flattened_Levels", "CAT:AT|CAT");
        // TAT needs two Ts and the wheel C|A|T has one; with no answers at all there is nothing to
        // solve. Either way the stored level is dropped and the curve's own is served again.
        PlayingLevel.GetLevelForPlayerLevel(checkLevelSkip: true).Answers = answers;
        PlayingLevel.Save();

        game.Start();
        Assert.Equal("AT|CAT", PlayingLevel.GetLevelForPlayerLevel(checkLevelSkip: true).Answers);
    }

    [Theory]
    [InlineData("{", false)]
    [InlineData("""
        {"NormalProgression":"{","MissedDailyChallenges":7,"Oddities":"{}",
        "DailyChallenges":"{\"word\":\"D\",\"answers\":\"D\"}"}
        """, true)]
    public void A_damaged_level_is_left_out_and_the_others_stay(string stored, bool hasDailyLevel)
    {
        // The first text is broken as a whole. In the second, one level is broken, one is a number
        // where a text belongs, and one has an unknown name; the daily level must survive all
        // three.
        Stage.Settings.SetString("PP_currPL", stored);
        Assert.Null(PlayingLevel.GetLevel(GameplayMode.NormalProgression));
        Assert.Equal(hasDailyLevel, PlayingLevel.GetCurrentDailyChallengeLevel() != null);
    }

    /// <summary>The eighth level of their curve takes players the least time.</summary>
    void LetQuickPlayersSkip()
    {
        game.Econ.LevelSkipEnabled = true;
        // The first letter of a word tells which curve it came from: N for the normal one, S for
        // the one for quick players.
        game.Curve("en/Flattened_Levels", Levels("N"))
            .Curve("en_E/Flattened_Levels",
                [.. Levels("S", 12).Select((level, i) => $"{level}:{level}:{(i == 7 ? 20 : 60)}")]);
    }

    GameLevel Next(int playerLevel)
    {
        game.PlayerLevel = playerLevel;
        return Chapters.GetGameLevelForPlayerLevelFromChapter(-1, checkLevelSkip: true);
    }

    void Play(int seconds, float average)
    {
        // Time passes only through the frames between start and completion, four to a second, so
        // 40 seconds are 160 frames of 0.25 and no real waiting.
        Chapters.TrackLevelSkipLevelStart();
        for (var i = 0; i < seconds * 4; i++)
            game.Stage.Frame(0.25);
        Chapters.TrackLevelSkipLevelComplete(average);
    }

    static string WordOf(GameLevel level) => WordText.Plain(level.Word);

    static string[] Levels(string start, int count = 20) =>
        [.. Enumerable.Range(0, count).Select(i => start + (char)('A' + i))];
}
