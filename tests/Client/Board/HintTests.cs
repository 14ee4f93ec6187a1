using Glyphora.Client.Board;

namespace Glyphora.Client.Tests.Boards;

public sealed class HintTests : BoardFixture
{
    [Fact]
    public void Tokens_come_before_coins_and_without_either_nothing_is_revealed()
    {
        Player.SetCredits(240);
        Player.CreditHints(1);
        Play("CATSR", "SAT|RAT|CARTS");
        foreach (var (reading, tokens, coins) in new[]
            { ("R.. ... .....", 0, 240m), ("RA. ... .....", 0, 120), ("RAT ... .....", 0, 0), ("RAT ... .....", 0, 0) })
        {
            Board.HintClick();
            Assert.Equal((reading, tokens, coins), (Reading, Player.Hints, Player.Credits));
        }

        Assert.Equal(3, Player.Properties.LifetimeHints);
        Assert.Equal(1, WordStreak.CurrentStreak); // a word that a hint completes counts as found
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_hint_that_reveals_nothing_costs_nothing()
    {
        Play("CATSR", "SAT|CARTS");
        var coins = Player.Credits;
        var (line, cell) = (Board.Lines[0], Board.Lines[0].Cells[1]);
        Board.HintClick(line: line, cell: cell, isPickerHint: true);
        Assert.Equal((".A. .....", coins - 180), (Reading, Player.Credits));
        Board.HintClick(line: line, cell: cell, isPickerHint: true);
        Assert.Equal((".A. .....", coins - 180), (Reading, Player.Credits));
    }

    [Fact]
    public void A_running_discount_is_shown_and_charged()
    {
        Player.CreditLimitedTimeHintOffer(TokenHintType.Hint_A, discount: 25, duration: 5, "Test");
        Play("CATSR", "SAT|CARTS");
        var coins = Player.Credits;
        Assert.Equal(90, HintFeatureManager.Instance!.HintButton!.HintCost);
        Board.HintClick();
        Assert.Equal(coins - 90, Player.Credits);

        Today.Now += TimeSpan.FromMinutes(6);
        Assert.Equal(120, HintFeatureManager.Instance.HintButton.HintCost);
    }

    [Fact]
    public void Features_say_where_a_hint_goes_and_which_lines_are_theirs()
    {
        Play("CATSR", "SAT|RAT|CARTS");
        BoardNeighbours.Current.Guests.Add(new Guest());
        Assert.Equal([0, 1], Board.AvailableLineIndices);
        Board.HintClick(free: true);
        Assert.Equal("... ... C....", Reading);
    }

    sealed class Guest : IBoardGuest
    {
        public IEnumerable<int> OccupiedLines => [2];

        public LineWord ChooseLineForHint(IReadOnlyList<LineWord> lines, LineWord? line, bool isPickerHint) => lines[2];
    }
}
