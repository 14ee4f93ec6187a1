/*
 * Checks boards whose words cross, from reading the layout to crediting words and moving pickups.
 * A test calls Cross, which sets the level, opens it and starts logging credited words in found;
 * sweeps, hints or the wand then open cells, and the test compares Reading, found or the pickups.
 * Coords gives row, column and direction for each word, 0 across and 1 down. In the usual layout
 * the S of CATS starts SAT, and the T of SAT ends ACT.
 */
using Glyphora.Client.Features.ChallengeWords;

namespace Glyphora.Client.Tests;

public sealed class CrosswordBoardTests : BoardFixture
{
    // C A T S
    // . . . A
    // . A C T
    const string Answers = "CATS|SAT|ACT", Coords = "0,0,0|0,3,1|2,1,0";

    /// <summary>
    /// Logs in order of arrival: Cross hooks it to OnWordFound, and the pickup tests add their own
    /// entries to the same list, so its order shows which came first.
    /// </summary>
    readonly List<string> found = [];

    public CrosswordBoardTests() => App.Game = GameNames.Pellicot;

    protected override IEnumerable<Feature> Features => [new HintsFeature()];

    [Fact]
    public void Crossing_words_share_a_cell_and_keep_their_lines_through_a_restart()
    {
        App.GetGameEcon().JumbledWords = true;
        Cross(playerLevel: 12);
        Seconds(0.5); // the board comes with a little swing
        // The two lines hold the same cell object, so a letter opened through one word is open in
        // the other with no copying.
        Assert.Same(Board.Lines[0].Cells[3], Board.Lines[1].Cells[0]);
        var (top, foot) = (Board.Lines[1].Cells[0].Object.ToWorld, Board.Lines[1].Cells[2].Object.ToWorld);
        Assert.Equal(top.Translation.X, foot.Translation.X, 0.1f);
        // Rows lie 1.04 cell sizes apart, and the S and T of SAT are two rows apart.
        Assert.Equal(2 * 1.04f * Board.CellSize, top.Translation.Y - foot.Translation.Y, 0.1f);

        Sweep("ACT");
        // ACT brings the T of SAT with it, as both end in the cell at row 2, column 3.
        Assert.Equal(".... ..T ACT", Reading);
        Open();
        Assert.Equal(".... ..T ACT", Reading);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_hint_on_a_crossing_credits_both_words_the_other_one_first()
    {
        Cross();
        Sweep("CATS");
        // After CATS has opened the S, these hints open the A of SAT and then A, C and T of ACT.
        // The last T completes both words at once; SAT is credited first although the hint was
        // aimed at ACT.
        foreach (var (line, cell) in new[] { (1, 1), (2, 0), (2, 1), (2, 2) })
            Board.HintClick(free: true, Board.Lines[line], Board.Lines[line].Cells[cell], isPickerHint: true);
        Assert.Equal(["CATS", "SAT", "ACT"], found);
    }

    [Fact]
    public void The_wand_credits_a_word_that_it_completes_by_a_crossing()
    {
        Cross();
        Sweep("ACT");
        Board.HintClick(free: true, Board.Lines[1], Board.Lines[1].Cells[1], isPickerHint: true);
        // Only C, A, T and S of CATS are still closed, so a wand of five letters opens them all,
        // and the S completes SAT too. The order of the credits is left open, hence the sorting
        // below.
        TZMegaHintController.Instance!.OnMegaHintPressed(freeHint: true);
        Assert.Equal(["ACT", "CATS", "SAT"], found.Order());
    }

    /// <summary>
    /// The hint opens the A of SAT, CATS brings its S and ACT its T. SAT is then shown in full but
    /// missing from found, and the level must still come to its end.
    /// </summary>
    [Fact]
    public void A_word_that_only_its_crossings_complete_is_shown_and_pays_nothing()
    {
        Cross();
        Board.HintClick(free: true, Board.Lines[1], Board.Lines[1].Cells[1], isPickerHint: true);
        Sweep("CATS");
        Sweep("ACT");
        Assert.Equal(["CATS", "ACT"], found);
        Until(() => Stage.Scenes.Find<LevelCompletePopup>() != null);
    }

    [Fact]
    public void The_wand_opens_five_different_cells()
    {
        Cross("CAST|CATS", "0,0,0|0,0,1", "4|4"); // both begin in one cell
        TZMegaHintController.Instance!.OnMegaHintPressed(freeHint: true);
        // The words have eight letters in seven cells. Without Distinct the shared C would count
        // twice, and four opened cells could pass for five.
        Assert.Equal(5, Board.Lines.SelectMany(line => line.Cells).Distinct().Count(cell => cell.IsShown));
    }

    /// <summary>
    /// The layouts fail in turn: a row that is no number, two rows for a word that needs three, and
    /// an S laid on the T of CATS. The last two cases have no layout, one with stars and a repeated
    /// word, the other with words that share no letter.
    /// </summary>
    [Theory]
    [InlineData(Answers, "0,0,0|x,3,1|2,1,0", "3|4")]
    [InlineData(Answers, Coords, "2|4")]
    [InlineData(Answers, "0,0,0|0,2,1|2,1,0", "3|4")]
    [InlineData("*CATS|SAT|*ACT|SAT", null, null)]
    [InlineData("AT|CS", null, null)]
    public void A_level_without_a_sound_layout_gets_one(string answers, string? coords, string? size)
    {
        var level = new GameLevel { Word = "CATS", Answers = answers, Coords = coords, GridSize = size };
        Assert.Null(CrosswordLayout.Read(level));
        var words = CrosswordLayout.Of(level).Words;
        // Read refused the level before; once Of has run, it must return the same words, in the
        // order of the answers.
        Assert.Equal(words, CrosswordLayout.Read(level)?.Words);
        Assert.Equal(WordText.Split(level.Answers.Replace("*", "")), words.Select(word => word.Word));
    }

    [Fact]
    public void The_grid_fits_its_room_in_both_directions_and_guests_keep_crossing_words_away()
    {
        Cross();
        Board.Object.Size = new(208, 600);
        // Four columns take 4 cells and 3 gaps of 0.04, thus 4.12 cell sizes. With the height of
        // 77 below, three rows take 3.08, and 77 / 3.08 = 25 becomes the tighter limit.
        Assert.Equal(208 / 4.12f, Board.CellSize, 0.01f);
        Board.Object.Height = 77;
        Assert.Equal(25, Board.CellSize, 0.01f);

        GameFlow.Current.Guests.Add(new Guest(Line: 2));
        // The guest holds ACT, and SAT crosses it, so both are closed to others. CATS crosses only
        // SAT and stays available.
        Assert.Equal([2, 1], Board.UnavailableLineIndices);
    }

    [Fact]
    public void The_golden_word_shines_even_where_the_hardest_word_carries_coins()
    {
        new SceneObject("Challenge words").Add<TZChallengeWordsManager>().OnSettings(new(new() { ["ul"] = 1 }));
        Cross("CATS|SAT|*ACT");
        Assert.Equal([false, false, true], Board.Lines.Select(line => line.IsStarred));
    }

    [Fact]
    public void The_lesson_about_the_hardest_word_lights_the_cells_that_it_shares()
    {
        var words = new SceneObject("Challenge words").Add<TZChallengeWordsManager>();
        words.OnSettings(new(new() { ["ul"] = 30 }));
        Cross();
        // Cross creates the level, so the word can only be set afterwards, and OnLevelLoaded is
        // called by hand to let the manager see it.
        Board.GameLevel!.ChallengeWord = "ACT";
        words.OnLevelLoaded(Board, Board.GameLevel);
        new SceneObject("Overlay").Add<GameMaskOverlay>();
        TZWindowManager.Instance!.ShowUGUIMonolith<TZChallengeWordsFTUXPopup>();
        Seconds(0.5);
        Assert.All(words.Word!.Cells, cell => Assert.NotNull(cell.Object.FindAbove<Raised>()));
    }

    [Fact]
    public void No_more_than_ten_words_of_a_streak_are_sold_back()
    {
        SettingsHandler.Instance.OnServerUpdate(Json.ReadObject("""{"streak_improvements": {"str_imp_s": false}}"""));
        App.GetGameEcon().SsEnabled = true;
        Cross();
        // Raising the event directly lets the streak grow past the level's three words; 15 is more
        // than the 10 that may be offered.
        for (var i = 0; i < 15; i++)
            Board.OnValidWordSubmitted.Raise(new("CAT", IsExtra: false));
        Board.OnInvalidWordSubmitted.Raise("TSC");
        Seconds(1);
        Assert.Equal((10, 1.4f), (WordStreak.Instance!.StreakOnOffer, WordStreak.Instance.Saver.Object.Scale.X));
    }

    /// <summary>
    /// The pickup lies on the S that CATS and SAT share. CATS can still carry one of its own, and
    /// finding CATS collects the pickup of SAT because its cell opens.
    /// </summary>
    [Fact]
    public void A_pickup_on_a_crossing_leaves_the_other_word_free_and_goes_with_it()
    {
        Cross();
        var pickup = LinePickup.Lay(Board, lineIndex: 1, cellIndex: 0, new Artwork())!;
        Assert.NotNull(LinePickup.Lay(Board, lineIndex: 0, cellIndex: 0, new Artwork()));
        pickup.Collected += () => found.Add("pickup");
        Board.OnWordFound.Add(pickup.OnValidWordSubmitted);
        Sweep("CATS");
        Assert.Contains("pickup", found);
    }

    [Fact]
    public void A_word_that_its_crossings_fill_takes_its_pickup_along()
    {
        Cross();
        foreach (var cell in new[] { 1, 2 })
            Board.DoFreeHint(Board.Lines[1], Board.Lines[1].Cells[cell]);
        // Only the S of SAT is closed now, so CATS completes SAT. The pickup must be collected,
        // not lost, and before CATS itself is credited, which is why the first entry is compared.
        var pickup = LinePickup.Lay(Board, lineIndex: 1, cellIndex: 0, new Artwork())!;
        pickup.Collected += () => found.Add("pickup");
        pickup.Lost += () => found.Add("nothing");
        Board.OnValidWordSubmitted.Add(turn => pickup.OnValidWordSubmitted(turn.Word));
        Sweep("CATS");
        Assert.Equal("pickup", found[0]);
    }

    [Fact]
    public void Two_pickups_never_share_a_crossing()
    {
        Cross();
        LinePickup.Lay(Board, lineIndex: 0, cellIndex: 3, new Artwork());
        var down = LinePickup.Lay(Board, lineIndex: 1, cellIndex: 0, new Artwork())!;
        // The S is taken by the pickup on CATS, so this one moves on to the A.
        Assert.Equal(1, down.CellIndex);

        var across = LinePickup.Lay(Board, lineIndex: 2, cellIndex: 1, new Artwork())!;
        // The hint pushes this pickup from C to the shared T. The one on SAT then has a pickup on
        // either side, S and T, and must stay on its A instead of leaving the board.
        across.OnHintIncompleteWord(across.Cell);
        down.OnHintIncompleteWord(down.Cell);
        Assert.Equal((2, 1, true), (across.CellIndex, down.CellIndex, down.IsOnBoard));
    }

    [Fact]
    public void A_pickup_passes_over_the_letter_that_a_crossing_word_brings()
    {
        Cross("CATS|ACT", "0,0,0|0,1,1");
        var pickup = LinePickup.Lay(Board, lineIndex: 0, cellIndex: 0, new Artwork())!;
        Board.OnValidWordSubmitted.Add(turn => pickup.OnValidWordSubmitted(turn.Word));
        Sweep("ACT");
        // ACT opens the A of CATS, so the pickup goes from cell 0 past cell 1 to cell 2.
        Assert.Equal((".A.. ACT", 2), (Reading, pickup.CellIndex));
    }

    void Cross(string answers = Answers, string coords = Coords, string size = "3|4", int playerLevel = 30)
    {
        Player.Level = playerLevel;
        PlayingLevel.SetLevel(GameplayMode.NormalProgression, new()
        {
            Word = "CATS", Answers = answers, Coords = coords, GridSize = size, PlayerLevel = playerLevel,
        });
        Open();
        // Comes after Open, since the handler belongs to the board that Open brings.
        Board.OnWordFound.Add(found.Add);
    }

    sealed record Guest(int Line) : IBoardGuest
    {
        public IEnumerable<int> OccupiedLines => [Line];
    }
}
