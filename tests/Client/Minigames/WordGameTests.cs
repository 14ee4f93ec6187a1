/*
 * Tests the four word games, some rules on their level and parser classes alone and the rest in a
 * running game. Fair.Enter starts the game, and where a test needs a known word, InitializeLevel
 * replaces the one that was drawn. Spell and Tap then act as the player, and game.Pass lets
 * verdicts and moves run their course. Dispose fails a test that has left any fault behind.
 */
using Glyphora.Minigames;
using Glyphora.Minigames.WordChain;
using Glyphora.Minigames.WordJumble;
using Glyphora.Minigames.WordLadder;
using Glyphora.Minigames.WordQuiz;

namespace Glyphora.Client.Tests;

/// <summary>The rules of the word quiz, the chain, the jumble and the ladder.</summary>
public sealed class WordGameTests : IDisposable
{
    readonly SortedSet<string> faults = [];
    readonly SampleLevel game;

    public WordGameTests() => game = new(faults, size: 0.1f);

    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(faults);
    }

    /// <summary>
    /// The steps include their upper end: level 25 still has 8 keys and 26 has 10, level 400 has 18
    /// and 401 has 21. A long word raises the count, so the nine letters of CROCODILE get nine keys
    /// even at level 5.
    /// </summary>
    [Theory]
    [InlineData(0, 25, "CAT", 8)]
    [InlineData(0, 26, "CAT", 10)]
    [InlineData(4, 0, "CAT", 18)]
    [InlineData(4, 1, "CAT", 21)]
    [InlineData(0, 5, "CROCODILE", 9)]
    public void The_quiz_has_more_keys_as_the_player_climbs(int rank, int checkpoint, string word, int keys) =>
        Assert.Equal(keys, Quiz(word, rank, checkpoint).Easel.Keyboard.Keys.Count);

    [Fact]
    public void A_tap_on_the_answer_gives_back_from_there_and_a_hint_all_but_its_own()
    {
        var easel = Quiz("PLANET").Easel;
        Spell(easel.Keyboard, "TEN");
        // Tapping the second cell returns E and N, but leaves the T before it.
        Tap(easel.Tray.Cells[1]);
        Assert.Equal("T_____", easel.Tray.Text);

        Hint(easel.Hint);
        var given = Assert.Single(easel.Tray.Cells, cell => cell.Letter != null);
        // The hint has cleared the player's T and set a letter in its right place. Tapping that
        // letter changes nothing, and the others can be spelled around it.
        Tap(given);
        Assert.Equal(("PLANET"[given.Index], 1), (given.Letter, easel.Keyboard.Keys.Count(key => key.IsUsed)));
        Spell(easel.Keyboard, "PLANET".Remove(given.Index, 1));
        Assert.Equal("PLANET", easel.Tray.Text);
    }

    [Fact]
    public void Hints_alone_solve_a_word_once_and_taps_during_the_verdict_do_nothing()
    {
        // EEL has a doubled letter, so the hints must use two separate E keys.
        var quiz = Quiz("EEL");
        var (easel, hints) = (quiz.Easel, App.Player.Properties.MGHintsCount);
        for (var i = 0; i < 3; i++)
            Hint(easel.Hint);

        // The coins for a fourth hint are there and the balance is read after they came, so a
        // press that still counted during the verdict would show in both the balance and the hint
        // count.
        App.Player.AddCredits(500, "Test");
        var coins = CurrencyController.GetBalance();
        easel.Hint.Press();
        Tap(easel.Keyboard.Keys.First(key => !key.IsUsed));
        Tap(easel.Tray.Cells[0]);
        game.Pass(2);
        Assert.Equal((1, 0, hints + 3, coins),
            (quiz.Wins, quiz.Losses, App.Player.Properties.MGHintsCount, CurrencyController.GetBalance()));
    }

    /// <summary>
    /// The right word is shown after one second while the loss is not yet counted; that follows
    /// within the next.
    /// </summary>
    [Fact]
    public void A_wrong_answer_is_put_right_before_the_run_ends()
    {
        var quiz = Quiz("CAT");
        Spell(quiz.Easel.Keyboard, "ACT");
        game.Pass(1);
        Assert.Equal(("CAT", 0), (quiz.Easel.Tray.Text, quiz.Losses));
        game.Pass(1);
        Assert.Equal(1, quiz.Losses);
    }

    [Fact]
    public void The_next_words_keys_are_heard_at_once_where_the_last_letter_was_tapped()
    {
        var quiz = Quiz("CAT");
        Spell(quiz.Easel.Keyboard, "CA");
        // The place is noted before the tap, because that tap solves the word and the keys are
        // then replaced. Real input at a pixel is used instead of Click, so that whatever key lies
        // there is hit: first the T, then a key of the next word.
        var last = Stage.Current.Screen.ToPixels(quiz.Easel.Keyboard.Free('T')!.Object.ToWorld.Translation);
        for (var taps = 0; taps < 2; taps++)
        {
            Stage.Current.Input.Add(new(InputKind.Down, last));
            Stage.Current.Input.Add(new(InputKind.Up, last));
            game.Pass(0.6);
        }

        Assert.Equal((1, 1), (quiz.Wins, quiz.Easel.Tray.Cells.Count(cell => cell.Letter != null)));
    }

    [Fact]
    public void The_quiz_asks_for_every_word_before_it_repeats_one()
    {
        var host = Fair.Enter("WordQuiz", checkpoint: 5);
        var quiz = (WordQuizManager)host.Game;
        HashSet<string> asked = [];
        // The count of "Word: " in the report is the number of words to go through.
        // HandleGameContinue moves on to another word without solving the current one.
        for (var left = quiz.ReturnWordPool().Split("Word: ").Length - 1; left > 0; left--)
        {
            Assert.True(asked.Add(quiz.ReturnCurrentAnswer()));
            host.HandleGameContinue();
        }

        // After the whole round the next word has to be an old one, and the report ends at the
        // heading of the graveyard, so nothing is listed below it.
        Assert.Contains(quiz.ReturnCurrentAnswer(), asked);
        Assert.EndsWith("WORD GRAVEYARD", quiz.ReturnWordPool().TrimEnd());
    }

    [Fact]
    public void The_chains_lesson_lets_only_the_next_letter_be_tapped_even_after_one_is_taken_back()
    {
        // Entered without a checkpoint, the chain starts with its lesson, in which the word to
        // spell here is FLOWER. Tapping the second cell takes back L and O, so the lesson has to
        // step back too and open the L instead of the W.
        var chain = (WordChainManager)Fair.Enter("WordChain").Game;
        chain.InitializeLevel(WordChainLevel.Parse("""[["sun","flower","pot"]]""")[0]);
        Spell(chain.Easel.Keyboard, "FLO");
        Tap(chain.Easel.Tray.Cells[1]);
        Assert.Equal('L', Assert.Single(chain.Easel.Keyboard.Keys, key => key.IsUsable).Letter);
    }

    /// <summary>
    /// Quotes that enclose the whole definition are dropped, while those around "pet" stay. Line
    /// ends and tabs vanish without leaving a blank, so "and", a tab and "sly" become "andsly". The
    /// 0 and the empty text add nothing.
    /// </summary>
    [Theory]
    [InlineData("""[["cat", 0, " a \"pet\"\n"]]""", "a \"pet\"")]
    [InlineData("""[["cat", "", "\"soft", " and\tsly\""]]""", "soft, andsly")]
    public void A_definition_is_joined_and_cleaned(string data, string definition) =>
        Assert.Equal([new("CAT", definition)], WordQuizLevel.Parse(data));

    [Fact]
    public void A_jumbled_word_stays_while_it_is_wrong_and_cannot_be_taken_apart_once_it_is_right()
    {
        Fair.Enter("WordJumble");
        var area = new WordJumbleWordArea(new("Test"), "PEAR", "EPRA");
        Spell(area.InputArea, "REAP");
        // A full but wrong word is neither cleared nor completed. The hint then clears it down to
        // one given letter, even though the E and A of REAP stood in their right places.
        Assert.Equal(("REAP", false), (area.AnswerArea.Text, area.IsCompleted));

        area.Hint();
        Assert.Equal(3, area.AnswerArea.Text.Count('_'));
        // Except works on sets, which suits PEAR because none of its letters comes twice.
        Spell(area.InputArea, string.Concat("PEAR".Except(area.AnswerArea.Text)));
        Tap(area.AnswerArea.Cells[0]);
        Assert.Equal(("PEAR", true), (area.AnswerArea.Text, area.IsCompleted));
    }

    [Theory]
    [InlineData("PEAR", "RAPE")]
    [InlineData("CARP", "CRAP")]
    public void A_jumbled_word_never_comes_out_as_itself_or_as_a_foul_one(string word, string foul)
    {
        var mixer = new Mixer(Json.Read<string[]>(MinigameFiles.Read("WordJumble", "refused"))!);
        // Four different letters have 24 orders; without the word itself and the foul one, 22 are
        // left. In 400 draws practically all allowed orders turn up, and the lower bound leaves
        // room for further refused ones.
        var orders = Enumerable.Range(0, 400).Select(_ => mixer.Mix(word)).ToHashSet();
        Assert.Empty(orders.Intersect([word, foul]));
        Assert.InRange(orders.Count, 18, 22);
    }

    [Fact]
    public void The_jumbles_guided_word_keeps_its_letters()
    {
        // Level 1 is still guided. Unlike in the chain's lesson, a tap on the answer takes nothing
        // back here, so the third letter remains the next one to tap.
        var area = ((WordJumbleGameplayController)Fair.Enter("WordJumble", checkpoint: 1).Game).WordAreas[0];
        var word = area.AnswerArea.Answer;
        Spell(area.InputArea, word[..2]);
        Tap(area.AnswerArea.Cells[0]);
        Assert.StartsWith(word[..2], area.AnswerArea.Text);
        Assert.Equal(word[2], Assert.Single(area.InputArea.Keys, key => key.IsUsable).Letter);
    }

    [Fact]
    public void The_jumble_takes_its_lengths_in_order_and_its_last_level_beyond_the_end()
    {
        // "4-3" asks for a word of four letters and then one of three, and that order is kept.
        // Level 700 does not exist, so the last one, "1", is played.
        var parser = new WordJumbleDataParser(
            """{"Pets": {"3": "CAT", "4": "FISH"}}""", """{"0": {"WordLength": "3"}, "1": {"WordLength": "4-3"}}""");
        Assert.Equal(["CAT"], parser.GetLevel(0).LevelWords);
        Assert.Equal(["FISH", "CAT"], parser.GetLevel(700).LevelWords);
    }

    [Fact]
    public void The_ladder_offers_known_words_but_not_the_last_five()
    {
        HashSet<string> words = ["COLD", "BOLD", "FOLD", "GOLD", "HOLD", "MOLD", "SOLD", "CORD"];
        var level = new WordLadderLevel("COLD", "CORD", words);
        // The offered letters are those that make another known word at that place, in
        // alphabetical order. C is missing as it is the present word, and no word here differs
        // from COLD in its second letter alone.
        Assert.Equal("BFGHMS", string.Concat(level.GenerateLettersForTappedLetter(0)));
        Assert.Empty(level.GenerateLettersForTappedLetter(1));

        foreach (var letter in "BFGHM")
            level.SubmitLetter(0, letter);
        // At MOLD the five words before it are COLD, BOLD, FOLD, GOLD and HOLD, so S alone is
        // left. One step later COLD has dropped out of the five and C is offered again.
        Assert.Equal(['S'], level.GenerateLettersForTappedLetter(0));
        level.SubmitLetter(0, 'S');
        Assert.Equal(['C'], level.GenerateLettersForTappedLetter(0));
    }

    [Fact]
    public void A_climbed_ladder_shows_its_last_word_and_takes_no_more_taps()
    {
        var ladder = (WordLadderController)Fair.Enter("WordLadder").Game;
        var (level, tray) = (ladder.CurrentLevel, ladder.Object.Find<AnswerTray>()!);
        // NextStep gives the next word on the way up, or null at the top. It differs from the
        // present word in one letter, whose place is the length of their common beginning. The
        // keyboard is looked up after the tap on that cell, since it is not there at all times.
        while (level.NextStep() is { } next)
        {
            var index = next.AsSpan().CommonPrefixLength(level.ChosenWord);
            Tap(tray.Cells[index]);
            Spell(ladder.Object.Find<Keyboard>()!, next[index..(index + 1)]);
            game.Pass(0.3);
        }

        // Tap demands that a cell is usable, so these taps do arrive and the ladder itself has to
        // ignore them.
        tray.Cells.ToList().ForEach(Tap);
        Assert.Equal((level.RequiredWord, null), (tray.Text, ladder.Object.Find<Keyboard>()));
        game.Pass(3);
        Assert.Equal((1, 0), (ladder.Wins, ladder.Losses));
    }

    [Theory]
    [InlineData("WordQuiz")]
    [InlineData("WordChain")]
    [InlineData("WordJumble")]
    [InlineData("WordLadder")]
    public void The_last_letter_counts_at_once_and_nobody_leaves_before_its_show_is_over(string id)
    {
        var host = Fair.Enter(id, checkpoint: 5);
        new SceneObject("Bootstrapper").Add<Bootstrapper>(); // the way home
        // NextTouch names the place to touch next on the way to a win, and the loop ends when it
        // gives none. The usable button nearest to that place is tapped.
        while (host.Game.NextTouch(toWin: true).ToList() is [var place])
        {
            Tap(Stage.Current.Scenes.FindAll<Engine.Button>().Where(button => button.IsUsable)
                .MinBy(button => (button.Object.ToWorld.Translation - place).Length())!);
            game.Pass(0.25);
        }

        MinigamesCheckpointSlider.Instance!.OnPauseButton();
        // The level has already gone from 5 to 6 with the last letter, but the pause button has
        // neither paused the game nor started to load a scene. Two seconds later it does one or
        // the other.
        Assert.Equal((6, false), (host.CurrentPlayerLevel, host.IsWaiting || Bootstrapper.IsLoadingScene));
        game.Pass(2);
        MinigamesCheckpointSlider.Instance.OnPauseButton();
        Assert.Equal((1, true), (host.Game.Wins, host.IsWaiting || Bootstrapper.IsLoadingScene));
    }

    static WordQuizManager Quiz(string word, int rank = 0, int checkpoint = 5)
    {
        var quiz = (WordQuizManager)Fair.Enter("WordQuiz", rank, checkpoint).Game;
        quiz.InitializeLevel(new(word, "A clue"));
        return quiz;
    }

    static void Hint(HintButton button)
    {
        // The exact price is added first, so the hint can be paid and the balance ends where it
        // began.
        App.Player.AddCredits(MinigameManager.Instance!.GetCurrentHintCost, "Test");
        button.Press();
    }

    static void Spell(Keyboard keyboard, string letters)
    {
        foreach (var letter in letters)
            Tap(keyboard.Free(letter)!);
    }

    static void Tap(Engine.Button button)
    {
        // Without this check, a tap on a disabled button could pass for one that the game chose to
        // ignore.
        Assert.True(button.IsUsable);
        button.Click();
    }
}
