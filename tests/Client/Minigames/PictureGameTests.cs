/*
 * Tests the three picture games, partly on their data classes and partly by playing them in a
 * scene. In play, a test enters a game, taps keys, answer cells and the hint button, lets time run
 * with game.Pass and then reads the tray, the coins or the count of wins. Time matters because
 * letters travel and verdicts are shown before the next step is open. Faults gather in one set
 * that Dispose expects to be empty, so a test that provokes some must take them out itself.
 */
using System.Numerics;
using Glyphora.Minigames;
using Glyphora.Minigames.EmojiMatch;
using Glyphora.Minigames.ImageQuiz;
using Glyphora.Minigames.Just2Emojis;
using SkiaSharp;

namespace Glyphora.Client.Tests;

/// <summary>The rules of the picture quiz, Two Pictures and Match Up.</summary>
public sealed class PictureGameTests : IDisposable
{
    readonly SortedSet<string> faults = [];
    readonly SampleLevel game;

    public PictureGameTests() => game = new(faults, size: 0.1f);

    /// <summary>
    /// This and the lookups below search anew at each use, so they follow the game when Fair.Enter
    /// starts another one or a new level replaces its keys.
    /// </summary>
    static Minigame Game => MinigameManager.Instance!.Game;

    static AnswerTray Tray => Game.Object.Find<AnswerTray>()!;

    static Keyboard Keys => Game.Object.Find<Keyboard>()!;

    static HintButton Hint => Game.Object.Find<HintButton>()!;

    static string WordList => Path.Combine(Stage.DataFolder, "image_quiz_data");

    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(faults);
    }

    /// <summary>
    /// The parser skips the header, ignores the blank before a quote and does not split at the
    /// comma inside "x,y". A row needs three columns: "short,row" is dropped, while "dog,," passes
    /// because its empty columns count. Once the file is deleted, loading gives the shipped words
    /// and puts the file back.
    /// </summary>
    [Fact]
    public void The_quiz_keeps_its_first_word_list_and_copies_one_that_is_lost()
    {
        var shipped = ImageQuizDataParser.LoadData();
        File.WriteAllText(WordList, "word,a,b\r\n \"cat\",\"x,y\",z\r\nshort,row\r\ndog,,\r\n");
        Assert.Equal(["cat", "dog"], ImageQuizDataParser.LoadData());

        File.Delete(WordList);
        Assert.Equal(shipped, ImageQuizDataParser.LoadData());
        Assert.True(File.Exists(WordList));
    }

    [Theory]
    [InlineData("AQIAAAAAAQAA", new[] { 2, 256 })]
    [InlineData("no list!", new int[0])]
    [InlineData("AgIAAAA=", new int[0])]
    public void Played_rows_are_stored_as_bytes(string stored, int[] rows)
    {
        Stage.Settings.SetString("IMAGEQUIZ:usedLevels", stored);
        var data = QuizUserData.Load();
        Assert.Equal(rows, data.UsedLevels);
        Assert.Equal(rows.Length > 0 ? stored : "AQ==", Stage.Settings.GetString("IMAGEQUIZ:usedLevels"));
        // RemoveWhere returns how many faults it took out, so this both checks that an unreadable
        // setting is reported once and leaves the set empty for Dispose.
        Assert.Equal(rows.Length > 0 ? 0 : 1, faults.RemoveWhere(fault => fault.Contains("Corrupt preference file")));
    }

    /// <summary>
    /// Play starts at level 25, so the first five words are levels 25 to 29 with 8 keys, and the
    /// sixth, at level 30, has 10. Seven of the twelve words are played, and none may repeat.
    /// </summary>
    [Fact]
    public void No_picture_comes_twice_before_most_were_played_and_the_keys_grow_with_the_count()
    {
        var quiz = Quiz(checkpoint: 25, [.. "ABCDEFGHIJKL".Select(letter => $"WORD{letter}")]);
        var levels = new List<(string Word, int Keys)>();
        for (var i = 0; i < 7; i++)
        {
            // The word and its keys are noted before it is solved, since the pause that follows
            // brings the next word into the tray.
            levels.Add((Tray.Answer, Keys.Keys.Count));
            Spell(Tray.Answer);
            game.Pass(1.5);
        }

        Assert.Equal(7, quiz.Wins);
        Assert.Distinct(levels.Select(level => level.Word));
        Assert.Equal([8, 8, 8, 8, 8, 10, 10], levels.Select(level => level.Keys));
    }

    [Fact]
    public void In_the_quiz_a_hint_is_paid_only_when_it_gives_a_letter()
    {
        var quiz = Quiz(checkpoint: 5, [.. "ABCDEFGH".Select(letter => $"CA{letter}")]);
        // With plenty of coins, an unchanged balance shows that the hint was not given, rather
        // than that it could not be paid.
        App.Player.AddCredits(1000, "Test");
        var coins = CurrencyController.GetBalance();
        Spell("AC");
        // This takes back the C. Until it has arrived, neither the hint nor a tap on a C does
        // anything, so the A stays alone in the tray and no coin is spent.
        Tray.Cells[1].Click();
        Hint.Press();
        Spell("C");
        Assert.Equal(("A__", coins), (Tray.Text, CurrencyController.GetBalance()));

        // The words start with C, so the A in the first cell is wrong and the first hint clears
        // it. From then on each press adds one letter and uses one key: 1, 2, 3.
        for (var given = 1; given <= 3; given++)
        {
            game.Pass(0.6);
            Hint.Press();
            Assert.Equal((given, given), (Tray.Text.Count(char.IsLetter), Keys.Keys.Count(key => key.IsUsed)));
        }

        game.Pass(0.6);
        // The third hint has completed the word, so this press finds nothing to give, and the bill
        // stays at three hints.
        Hint.Press();
        game.Pass(0.6);
        Assert.Equal((1, coins - 3 * MinigameManager.Instance!.GetCurrentHintCost),
            (quiz.Wins, CurrencyController.GetBalance()));
    }

    /// <summary>
    /// The picture is scaled until its longer side fills the square of 400: 800 by 400 is halved,
    /// and 100 by 200 is doubled, so small pictures grow too.
    /// </summary>
    [Theory]
    [InlineData(800, 400, 400, 200)]
    [InlineData(100, 200, 200, 400)]
    public void A_picture_keeps_its_proportions(int width, int height, float shownWidth, float shownHeight) =>
        Assert.Equal(new(shownWidth, shownHeight),
            CluePicture.Fitted(SKRect.Create(400, 400), new(width, height)).Size);

    /// <summary>
    /// Ten characters with the space, as in "sea turtle", stay on one line and eleven are broken,
    /// but a single word is not cut. The first line takes two words if they come to 11 characters
    /// ("aaaaa bbbbb"), but one if they would come to 12. Tiles are counted from the letters
    /// without spaces and rounded up: 9 letters get 10 tiles, 13 get 14 and 19 get 21.
    /// </summary>
    [Theory]
    [InlineData("cheeseburger", "CHEESEBURGER", 12)]
    [InlineData("sea turtle", "SEA TURTLE", 10)]
    [InlineData("carrot cake", "CARROT/CAKE", 10)]
    [InlineData("aaaaaa bbbbb ccc", "AAAAAA/BBBBB CCC", 14)]
    [InlineData("aaaaa bbbbb ccc", "AAAAA BBBBB/CCC", 14)]
    [InlineData("aaaaa bbbbb ccccc dddd", "AAAAA BBBBB/CCCCC DDDD", 21)]
    public void A_long_phrase_takes_two_lines(string answer, string lines, int tiles)
    {
        var level = new J2ELevel(0, answer, ["sun", "flower"]);
        Assert.Equal((lines, tiles),
            (string.Join('/', level.Lines), J2ELevel.GetNumberOfTilesForLetters(level.LettersSet.Count)));
    }

    [Fact]
    public void Riddles_are_not_drawn_twice_until_few_are_left_and_a_long_one_is_the_last_resort()
    {
        // Each answer is padded to 12 letters and so exceeds the limit of 8 asked for below. The
        // pool has to hand out long ones all the same, and 31 of them without a repeat. Its report
        // then names all 40 levels, 30 of them as used.
        var pool = new J2ELevelPool(Json.Write(Enumerable.Range(0, 40).Select(i => new Dictionary<string, object>
        {
            ["answer"] = $"{i}".PadRight(12, 'x'), ["emojis"] = new[] { "a", "b" },
        })));
        Assert.Distinct(Enumerable.Range(0, 31).Select(_ => pool.Draw(mostLetters: 8).Answer).ToList());

        var report = pool.ReturnWordPool().Split('\n');
        Assert.Equal((40, 30), (report.Count(line => line.StartsWith("Level: ")),
            report.Count(line => line.StartsWith("Used level: "))));
    }

    [Fact]
    public void In_two_pictures_a_hint_waits_for_letters_that_are_going_back_and_no_tile_is_lost()
    {
        Fair.Enter("Just2Emojis", checkpoint: 5);
        App.Player.AddCredits(1000, "Test");
        Spell(Tray.Answer[..^1]);
        // The tap sends letters back to their keys, and the hint pressed right after it has to
        // wait for them. Once a second has passed, the given letter stands alone and a single key
        // is used, so the other tiles are all back.
        Tray.Cells[0].Click();
        Hint.Press();
        Assert.DoesNotContain(Tray.Cells, cell => cell.IsGiven);

        game.Pass(1);
        Assert.True(Assert.Single(Tray.Cells, cell => cell.Letter != null).IsGiven);
        Assert.Single(Keys.Keys, key => key.IsUsed);
        // The given letter keeps its cell, so the rest of the answer is spelled around it.
        Spell(string.Concat(Tray.Answer.Where((_, i) => !Tray.Cells[i].IsGiven)));
        game.Pass(1);
        Assert.Equal(1, Game.Wins);
    }

    /// <summary>
    /// Case and surrounding blanks do not matter in a key, and the file may have another name than
    /// the key. An unknown key gives null and leaves two different fault texts, which are removed
    /// here.
    /// </summary>
    [Fact]
    public void A_key_is_found_however_it_is_written_and_an_unknown_one_is_told()
    {
        var emojis = new EmojiManagerMinigames();
        Assert.EndsWith("blossom.webp", emojis.GetEmojiPrefab(" Flower "));
        Assert.Null(emojis.GetEmojiPrefab("nothing"));
        Assert.Equal(2, faults.RemoveWhere(fault => fault.Contains("nothing")));
    }

    [Fact]
    public void No_board_comes_again_within_99_draws()
    {
        // Pairs is 1, so the second picture and phrase of each board must be ignored, which
        // Assert.Single checks in each draw. With 100 boards and the last 99 barred, draw 101 can
        // only be the first board again.
        var boards = new MatchBoards(Json.Write(Enumerable.Range(0, 100).Select(i => new Dictionary<string, object>
        {
            ["Pairs"] = 1, ["Emoji1"] = "a,b", ["Phrase1"] = $"{i}", ["Emoji2"] = "c", ["Phrase2"] = "left over",
        })));
        var drawn = Enumerable.Range(0, 101).Select(_ => Assert.Single(boards.GetLevel()).Phrase).ToList();
        Assert.Distinct(drawn[..100]);
        Assert.Equal(drawn[0], drawn[100]);
    }

    [Theory]
    [InlineData(2, 5)]
    [InlineData(100, 4.175)]
    [InlineData(600, 1.664)]
    public void Boards_grow_quicker(int level, double seconds) =>
        Assert.Equal(seconds, EmojiMatchController.GetLevelDuration(level)!.Value, tolerance: 0.002);

    /// <summary>
    /// At 0.45 of the card's height off its middle, the drag still crosses the other card, whose
    /// edge is at 0.5, but keeps its own picture and ties the pair. At 0 it picks up the other
    /// picture, and letting go on the phrase is a wrong match.
    /// </summary>
    [Theory]
    [InlineData(0.45f, InputKind.Up, true, false)]
    [InlineData(0, InputKind.Up, false, true)]
    [InlineData(0, InputKind.Cancel, false, false)] // the window has lost the focus: nothing is tied
    public void A_drag_keeps_its_picture_unless_it_goes_through_the_middle_of_another(
        float offMiddle, InputKind end, bool isTied, bool isWrong)
    {
        Fair.Enter("EmojiMatch", checkpoint: 5);
        game.Pass(0.5);
        var table = Game.Object.Find<MatchTable>()!;
        var (card, phrase) = table.FirstPair;
        var other = card.Place.Parent!.Children
            .First(paper => paper != card.Place && paper.Get<EmojiMatchCardDisplay>() != null);
        var (start, across) = (card.Place.ToWorld.Translation, other.ToWorld.Translation);
        // Normalizing leaves 1 or -1 in Y, so the shift points towards the phrases whichever way
        // the axis runs.
        var lower = Vector2.Normalize(new(0, phrase.Place.ToWorld.Translation.Y - start.Y)) * other.Height * offMiddle;

        Send(InputKind.Down, start + lower);
        Send(InputKind.Move, across + lower);
        // The drag first leaves the other card straight towards the row of phrases and then
        // follows that row, so it crosses no further card on the way.
        Send(InputKind.Move, across with { Y = phrase.Place.ToWorld.Translation.Y });
        Send(InputKind.Move, phrase.Place.ToWorld.Translation);
        Send(end, phrase.Place.ToWorld.Translation);
        game.Pass(0.1);
        Assert.Equal((isTied, isWrong), (card.Completed, table.BlockInput));

        static void Send(InputKind kind, Vector2 at) =>
            Stage.Current.Input.Add(new(kind, Stage.Current.Screen.ToPixels(at)));
    }

    [Theory]
    [InlineData("ImageQuiz")]
    [InlineData("Just2Emojis")]
    public void A_full_row_is_judged_before_the_player_can_pause(string id)
    {
        Open(id);
        Spell(Tray.Answer);
        // Pausing is tried at each tenth of a second between the last letter and the counted win.
        // If it worked there, a player could leave before the verdict.
        for (; Game.Wins == 0; game.Pass(0.1))
        {
            MinigameManager.Instance!.HandlePauseClicked();
            Assert.False(MinigameManager.Instance.IsWaiting);
        }

        game.Pass(0.5);
        MinigameManager.Instance!.HandlePauseClicked();
        Assert.True(MinigameManager.Instance.IsWaiting);
    }

    [Theory]
    [InlineData("ImageQuiz")]
    [InlineData("Just2Emojis")]
    public void However_wildly_one_taps_each_letter_is_in_one_place(string id)
    {
        Open(id);
        App.Player.AddCredits(100_000, "Test");

        // The dice choose the kind of tap and the pause after it: one in ten is a hint, two in ten
        // a cell, the rest a key, which is skipped if already used. Pauses run from 0 to 0.08
        // seconds, so many taps land while letters are still moving.
        var dice = new Random(1);
        for (var tap = 0; tap < 600; tap++)
        {
            // The host waits once a window is open, for instance after a lost round or at a
            // checkpoint, so a new game is entered to keep the taps going.
            if (MinigameManager.Instance!.IsWaiting)
            {
                Fair.Enter(id, checkpoint: 5);
                game.Pass(1);
            }

            var choice = dice.Next(10);
            if (choice == 0)
                Hint.Press();
            else if (choice < 3)
                Tray.Cells.Draw().Click();
            else if (Keys.Keys.Draw() is { IsUsed: false } key)
                key.Click();
            game.Pass(0.02 * dice.Next(5));
            // The rule under test: at each moment the letters in the tray are exactly those of the
            // used keys, doubles included.
            Assert.Equal(Tray.Cells.Select(cell => cell.Letter).OfType<char>().Order(),
                Keys.Keys.Where(each => each.IsUsed).Select(each => each.Letter).Order());
        }
    }

    static void Spell(string letters)
    {
        // Each letter needs a key of its own that is still free; a doubled letter takes two keys.
        foreach (var letter in letters)
            Keys.Free(letter)!.Click();
    }

    void Open(string id)
    {
        // The quiz gets words with repeated letters, so that keys with the same letter can be
        // mixed up if the bookkeeping slips.
        if (id == "ImageQuiz")
            Quiz(checkpoint: 5, [.. "ABCDEFGHIJKL".Select(letter => $"BANANA{letter}")]);
        else
            Fair.Enter(id, checkpoint: 5);
    }

    /// <summary>With these words alone, whose pictures were fetched before.</summary>
    Minigame Quiz(int checkpoint, string[] words)
    {
        // The shipped list is loaded first and then overwritten, so that the game reads these
        // words when it starts.
        ImageQuizDataParser.LoadData();
        // "word" becomes the header row that the parser skips, and the two commas give each row
        // its three columns.
        File.WriteAllLines(WordList, words.Prepend("word").Select(word => $"{word},,"));
        var cache = Directory.CreateDirectory(ImageQuizDataManager.LocalImageStoragePath).FullName;
        // The cache is looked up by the word in lower case without an extension. One picture
        // serves for all words, as just its presence counts.
        foreach (var word in words)
            File.Copy(Assets.Find("content/Glyphora/bee-cat")!, Path.Combine(cache, word.ToLowerInvariant()));

        Fair.Enter("ImageQuiz", checkpoint: checkpoint);
        game.Pass(1);
        return Game;
    }
}
