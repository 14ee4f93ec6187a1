/*
 * Plays a six-word board with pickups lying on it and checks what pushes, collects or loses them.
 * A helper lays a pickup on the first cell of a line and ties it to the board's turns, found words
 * and hints. Its events add words to one shared list, which the tests compare, so the order of
 * events counts too.
 */
namespace Glyphora.Client.Tests;

public sealed class PickupTests : BoardFixture
{
    readonly List<string> told = [];

    /// <summary>
    /// Tests address lines by their place in this list: 0 is ACT, 4 is CART, 5 is CARTS.
    /// </summary>
    public PickupTests() => Play("CATSR", "ACT|CAT|RAT|SAT|CART|CARTS", extra: "ART");

    [Theory]
    [InlineData(false, "2 3 lost")]
    [InlineData(true, "1 2 3 lost")]
    public void Other_answers_push_it_along_its_word_and_off_the_end(bool stepsOnLetters, string way)
    {
        Board.DoFreeHint(Board.Lines[4], Board.Lines[4].Cells[1]);
        Lay(line: 4).StepsOnLetters = stepsOnLetters;
        // ACT, CAT, RAT and SAT are enough for the four steps 1, 2, 3 and lost; when the hinted
        // cell 1 is skipped, three do. CART comes after the loss, so no "collected" may follow.
        foreach (var word in new[] { "ART", "ACT", "ACT", "CAT", "RAT", "SAT", "CART" })
            Board.CheckAnswer(word);

        Seconds(1);
        Assert.Equal(way, string.Join(' ', told));
        Assert.Empty(Stage.Scenes.FindAll<GenericMovingObject>());
    }

    [Fact]
    public void Its_word_takes_it_along_and_moves_no_other()
    {
        Lay(line: 0);
        Lay(line: 4);
        // The pickup on ACT would add a number to the list if this answer pushed it.
        Board.CheckAnswer("CART");
        Assert.Equal(["collected"], told);

        Seconds(1.6);
        Assert.Equal(["collected", "arrived"], told);
    }

    [Fact]
    public void Only_a_hint_on_its_own_cell_pushes_it_and_it_keeps_clear_of_a_letter()
    {
        var pickup = Lay(line: 4);
        pickup.StepsOnLetters = true;
        Board.DoFreeHint(pickup.Line, pickup.Line.Cells[1]);
        Assert.Empty(told);

        Board.DoFreeHint(pickup.Line, pickup.Cell);
        Seconds(2);
        Assert.Equal(["1"], told);
        Assert.False(pickup.Figure.Object.Covers(pickup.Cell.Object.ToWorld.Translation));
        Assert.Same(pickup.Figure.Object, pickup.Cell.Object.Children[^1]);
    }

    [Fact]
    public void It_lies_only_on_a_free_place_that_is_still_to_be_found()
    {
        Board.CheckAnswer("ACT");
        Lay(line: 1);
        // In turn: a found word, a line that has its pickup, a cell past the end of RAT, one
        // before its start, a line after the last, and neither line nor cell.
        foreach (var (line, cell) in new[] { (0, 0), (1, 2), (2, 3), (2, -1), (6, 0), (-1, -1) })
            Assert.Null(LinePickup.Lay(Board, line, cell, new Artwork()));

        Board.DoFreeHint(Board.Lines[5], Board.Lines[5].Cells[0]);
        Assert.Null(LinePickup.LayAnywhere(Board, new Artwork(), line => line.Answer is "ACT" or "CAT"));
        var laid = LinePickup.LayAnywhere(Board, new Artwork(), line => line.Answer is "ACT" or "CAT" or "CARTS")!;
        Assert.Equal((5, 1), (laid.LineIndex, laid.CellIndex));
    }

    LinePickup Lay(int line)
    {
        var pickup = LinePickup.Lay(Board, line, 0, new Artwork { Name = "coin" })!;
        pickup.Moved += () => told.Add($"{pickup.CellIndex}");
        pickup.Lost += () => told.Add("lost");
        pickup.Collected += () => told.Add("collected");
        pickup.Arrived += () => told.Add("arrived");
        GameFlow.Current.Guests.Add(new Owner(pickup));
        Board.OnPreprocessPlayerTurn.Add(turn => pickup.OnPreprocessPlayerTurn(turn.Word));
        Board.OnWordFound.Add(pickup.OnValidWordSubmitted);
        return pickup;
    }

    /// <summary>
    /// Being a guest of the board is what makes the line count as occupied and brings hints to the
    /// pickup.
    /// </summary>
    sealed class Owner(LinePickup pickup) : IBoardGuest
    {
        public IEnumerable<int> OccupiedLines => [pickup.LineIndex];

        public void OnHintRevealedLetter(string word, Cell cell) => pickup.OnHintIncompleteWord(cell);
    }
}
