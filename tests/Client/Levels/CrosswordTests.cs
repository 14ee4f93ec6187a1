/*
 * Checks how crossword grids are built, first by CrosswordGenerator directly and then through
 * KLVDataParser, which writes the layout into a GameLevel as text. The generator is random and may
 * fail, so its test runs many attempts and inspects each finished grid. Cell and Runs read a grid
 * back independently of the generator: Cell places a single letter, Runs collects what can be read
 * in one direction.
 */
namespace Glyphora.Client.Tests;

public sealed class CrosswordTests : IDisposable
{
    readonly WordFixture game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Words_cross_at_shared_letters_and_touch_nowhere_else()
    {
        string[] words = ["STREAM", "MASTER", "STEAM", "TEARS", "MEAT", "STAR", "EAST"];
        var grids = 0;
        for (var i = 0; i < 200; i++)
        {
            // An attempt that can't place all the words gives null; it is skipped here and counted
            // against the minimum at the end.
            if (CrosswordGenerator.Generate(words, 12, 12, Stage.Current.Dice) is not { } grid)
                continue;

            grids++;
            Assert.True(grid.Height <= grid.Width && grid.Width <= 12);
            var letters = new Dictionary<(int, int), char>();
            foreach (var word in grid.Words)
            {
                for (var letter = 0; letter < word.Word.Length; letter++)
                {
                    // The first word to reach a cell writes its letter, and a later one must find
                    // the same letter there, as the T shared by STAR and EAST.
                    Assert.Equal(word.Word[letter], letters[Cell(word, letter)] =
                        letters.GetValueOrDefault(Cell(word, letter), word.Word[letter]));
                }
            }

            // Whatever can be read across or down is one of the words.
            Assert.Equal(words.Order(), Runs(letters, down: false).Concat(Runs(letters, down: true)).Order());
            Assert.All(letters.Keys, cell => Assert.True(cell is ( >= 0, >= 0) && cell.Item1 < grid.Width &&
                cell.Item2 < grid.Height));
        }

        // Without a minimum the test would pass even if no attempt ever gave a grid.
        Assert.True(grids > 20, $"Only {grids} of 200 attempts placed every word.");
    }

    [Fact]
    public void One_word_lies_flat_and_a_starred_one_stands_beside_it()
    {
        var level = new GameLevel { Word = "C|A|T", Answers = "CAT|*ACTING" };
        Assert.True(KLVDataParser.GenerateNewGrid(level, 10));
        // Each entry is row, column and direction, with 1 for down, and the size is rows, then
        // columns. CAT fills columns 0 to 2, column 3 stays empty, and ACTING runs down six rows
        // in column 4.
        Assert.Equal(("0,0,0|0,4,1", "6|5"), (level.Coords, level.GridSize));
    }

    [Fact]
    public void A_word_that_fits_nowhere_becomes_an_extra()
    {
        var level = new GameLevel { Word = "C|A|T", Answers = "CAT|DOG" };
        Assert.True(KLVDataParser.GenerateNewGrid(level, 10));
        // DOG shares no letter with CAT, so it moves to the extra words and the grid shrinks to
        // one row of three.
        Assert.Equal(("CAT", "DOG", "1|3"), (level.Answers, level.ExtraWords, level.GridSize));
    }

    [Fact]
    public void Words_that_can_neither_fit_nor_leave_end_the_search()
    {
        // Words of eight letters and more are never removed but from the top of the board.
        var level = new GameLevel { Word = "A|B|S|O|L|U|T|E", Answers = "ABSOLUTE|GRINDING" };
        Assert.False(KLVDataParser.GenerateNewGrid(level, 3));
    }

    [Fact]
    public void The_crossword_products_get_a_grid_for_every_answer()
    {
        game.Product = GameNames.Pellicot;
        game.Write("CommonWords/4", """["STAR","RATS","ARTS"]""").Write("CommonWords/3", """["RAT","ART","SAT"]""");
        var level = KLVDataParser.Instance.BuildLevelBasedOnWord(new() { LevelWord = "STAR" })!;
        // Coords has one entry per placed word, so a missing entry would mean an answer without a
        // place on the board.
        Assert.Equal(level.ActualWordCount, WordText.Count(level.Coords));
    }

    static (int X, int Y) Cell(PlacedWord word, int letter) =>
        word.Down ? (word.X, word.Y + letter) : (word.X + letter, word.Y);

    static IEnumerable<string> Runs(Dictionary<(int X, int Y), char> letters, bool down)
    {
        var (stepX, stepY) = down ? (0, 1) : (1, 0);
        // A run starts only where no letter stands before it; otherwise STAR would also be found
        // as TAR and AR.
        foreach (var (x, y) in letters.Keys.Where(cell => !letters.ContainsKey((cell.X - stepX, cell.Y - stepY))))
        {
            var run = "";
            for (var i = 0; letters.TryGetValue((x + i * stepX, y + i * stepY), out var letter); i++)
                run += letter;
            // A single letter is just a cell of a word that runs the other way.
            if (run.Length > 1)
                yield return run;
        }
    }
}
