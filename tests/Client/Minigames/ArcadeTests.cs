/*
 * Plays four arcade minigames through simulated frames and checks timing, collision and data rules
 * at their exact limits. A test usually enters a game through Fair, places objects or queues input
 * on the current stage, lets time pass with SampleLevel and then reads lives, wins or positions.
 * Durations sit just before or after a threshold, so a change in a game's timing will show up
 * here. Faults reported while a game runs gather in one set, which must be empty when the test
 * ends.
 */
using System.Numerics;
using Glyphora.Minigames;
using Glyphora.Minigames.SnackBlock;
using Glyphora.Minigames.TwistyArrow;
using Glyphora.Minigames.Whack;
using Glyphora.Minigames.WordDrop;
using static Glyphora.Minigames.SnackBlock.SnakeGridSpaceType;

namespace Glyphora.Client.Tests;

/// <summary>Whack, arrows, snake and drop: the rules that their scripts can't aim at.</summary>
public sealed class ArcadeTests : IDisposable
{
    /// <summary>
    /// Handed to SampleLevel, which adds to it while the test runs. A test that provokes a fault on
    /// purpose has to remove it again, or Dispose fails.
    /// </summary>
    readonly SortedSet<string> faults = [];
    readonly SampleLevel game;

    public ArcadeTests() => game = new(faults, size: 0.1f);

    public void Dispose()
    {
        // The game is taken down before the check, so faults raised during its teardown count as
        // well.
        game.Dispose();
        Assert.Empty(faults);
    }

    [Fact]
    public void Whack_deals_every_level_once_before_any_comes_again()
    {
        // One more than the thousand levels there are: the last deal shows that the parser starts
        // over instead of running dry. In the data the odd word comes first, as the pattern of
        // flags asserts.
        var dealt = Enumerable.Range(0, 1001).Select(_ => WhackDataParser.Instance.GetWhackLevel()).ToList();
        Assert.Equal(1000, dealt.Take(1000).DistinctBy(level => level.LevelIndex).Count());
        Assert.All(dealt, level =>
            Assert.Equal([true, false, false, false, false], level.WhackWords.Select(word => word.Incorrect)));
    }

    [Fact]
    public void A_tester_holds_the_melons_clock_for_fifteen_seconds()
    {
        var whack = Enter<WhackGameManager>("Whack");
        var board = whack.Get<WhackUIController>()!;
        whack.ItemClicked(board.Items.Single(item => item.IsOdd));
        // Lets the round just won give way to the next, so that the hold applies to a fresh clock.
        game.Pass(2.2);
        board.PauseHack();
        // The life must go between 19 and 20.2 seconds after the hold begins: the fifteen held
        // seconds plus the melons' own time.
        game.Pass(19);
        Assert.Equal(3, whack.PlayerLife);
        game.Pass(1.2);
        Assert.Equal(2, whack.PlayerLife);
    }

    [Fact]
    public void The_mallet_falls_as_the_button_goes_down()
    {
        var whack = Enter<WhackGameManager>("Whack");
        game.Pass(0.5); // a click that comes at once still belongs to the one that opened the game
        var stage = Stage.Current;
        // No Up event follows, so the hit can only come from the press itself.
        stage.Input.Add(new(InputKind.Down, stage.Screen.ToPixels(whack.NextTouch(toWin: true).Single())));
        game.Pass(0.1);
        MinigameManager.Instance!.HandlePauseClicked(); // who quits now would lose the level
        game.Pass(2.1);
        Assert.Equal(1, whack.Wins);
    }

    /// <summary>
    /// Five regions of 72 degrees, each centred on a multiple of 72. Region 0 runs from -36 up to
    /// but not including 36, so 36 already belongs to region 1, and -36.1 wraps round to region 4.
    /// </summary>
    [Theory]
    [InlineData(35.9f, 0)]
    [InlineData(36, 1)]
    [InlineData(180, 3)]
    [InlineData(-36, 0)]
    [InlineData(-36.1f, 4)]
    public void An_arrow_hits_the_region_at_the_lowest_point(float angle, int region) =>
        Assert.Equal(region, TwistyWheel.RegionAt(angle));

    [Theory]
    [InlineData(0.1, 3)]
    [InlineData(1.5, 2)]
    public void A_stuck_arrow_is_in_the_way_after_a_second_and_a_broken_one_counts_nothing(double later, int hearts)
    {
        var arrows = Enter<TwistyGameManager>("TwistyArrow");
        // The wheel stands still at 72 degrees, the middle of region 1, so both arrows fly to the
        // same spot. A second shot after 0.1 seconds sticks beside the first; after 1.5 seconds it
        // breaks on it, costs a heart and adds no arrow.
        var logic = arrows.Object.Find<TwistyArrowLogic>()!;
        (logic.Wheel.Angle, logic.Wheel.IsSpinning) = (72, false);
        logic.FireArrow();
        game.Pass(later);
        logic.FireArrow();
        game.Pass(0.5);
        Assert.Equal((hearts, hearts - 1, 1.25f),
            (arrows.Hearts, logic.Wheel.StuckArrowsContainer.Children.Count, logic.Wheel.SpeedMultiplier));
    }

    [Fact]
    public void The_wheel_remembers_a_hundred_sets_and_gives_up_on_a_broken_list()
    {
        var arrows = Enter<TwistyGameManager>("TwistyArrow");
        // Only the latest hundred draws are kept, in the order they were drawn, so the first fifty
        // of these 150 must have dropped out of the setting.
        var drawn = Enumerable.Range(0, 150).Select(_ => arrows.GetRandomLevel()).TakeLast(100).ToList();
        Assert.Equal(Json.Write(drawn.Distinct()), Stage.Settings.GetString("twisty_arrow_used_levels"));

        // Every loaded level now has too few words, and so does the second line of the list to
        // reload from. The game can't recover, so it shows the message and reports the faulty line
        // with its index, 1.
        Array.Fill(arrows.Levels, "A,B");
        arrows.WordLevelList = () => "A,B,C,D,E\r\nA,B,C,D";
        MinigameManager.Instance!.HandleGameContinue();
        game.Pass(1);
        Assert.Contains("Failed to load new level.", Stage.Current.Scenes.FindAll<IText>().Select(text => text.Text));
        Assert.Contains(faults, fault => fault.Contains("1 : A,B,C,D"));
        // This fault was provoked, so it is removed before Dispose insists on an empty set. Others
        // stay and still fail the test.
        faults.RemoveWhere(fault => fault.Contains("BrokenLevels"));
    }

    [Fact]
    public void A_path_always_has_a_way_through_and_its_words_come_in_turn()
    {
        // Three sets of one word each make turns easy to see: any three gates in a row, taken from
        // the start, must show A, B and C in some order.
        var level = new LevelData([["A"], ["B"], ["C"]]);
        level.GenerateLevelData(sections: 300, isTutorial: false);
        var rows = level.Rows;
        var gates = Enumerable.Range(0, rows.Count).Where(level.IsWordRow).ToList();

        Assert.Equal(300, gates.Count);
        // Gates lie 8 to 15 rows apart.
        Assert.All(gates.Zip(gates.Skip(1)), pair => Assert.InRange(pair.Second - pair.First, 8, 15));
        Assert.All(gates.Chunk(3), three =>
            Assert.Distinct(three.Select(row => level.GetWordForRowColumnIndex(row, 0))));
        // The row before a gate is wholly blank, leaving room to move across to the one valid
        // word.
        Assert.All(gates, row => Assert.Equal([Blank, Blank, Blank, Blank], rows[row - 1]));
        Assert.All(gates, row => Assert.Single(rows[row], WordBlockadeValid));
        foreach (var (before, row) in rows.Zip(rows.Skip(1)).Where(pair => pair.Second.Contains(Obstacle)))
        {
            // A row with an obstacle holds nothing but obstacles and blanks, and at least one of
            // each, so it never closes the path or mixes with a gate.
            Assert.Equal([Blank, Obstacle], row.Distinct().Order());
            // Where two obstacle rows follow each other, a column that was blank in the first must
            // not be blocked in the second. A snake that chose a gap is therefore not trapped one
            // row later.
            Assert.False(before.Contains(Obstacle) && before.Zip(row).Contains((Blank, Obstacle)));
        }
    }

    [Fact]
    public void The_next_words_hang_from_the_hedge_while_a_low_window_hides_their_gates()
    {
        var (snake, gate) = Before(WordBlockadeValid);
        var signs = snake.Object.FindChild("Signs")!;
        bool ShownFrom(float rows)
        {
            // The path runs towards larger Y, so subtracting puts the head that many rows short of
            // the gate. The short pass lets the signs update before they are read.
            snake.MySnake.Head = gate.At - new Vector2(0, rows);
            game.Pass(0.04);
            return signs.IsOn;
        }

        Assert.False(ShownFrom(6));
        // Shrinks the field to what the squattest screen leaves. The signs then show at 6 rows,
        // but not at 7, where the gate is too far off, nor at 3.5, where it is close enough to be
        // seen itself.
        snake.Object.Fill(top: MinigamesCheckpointSlider.Height + 1920 - Screen.SquattestHeight);
        Assert.Equal([false, true, false], [ShownFrom(7), ShownFrom(6), ShownFrom(3.5f)]);
        // The last position hid the signs, so inactive labels have to be included in the search.
        Assert.Equal(snake.Streamer.Blocks.Where(block => block.Row == gate.Row).Select(block => block.Word),
            signs.FindAll<Label>(evenInactive: true).Select(label => label.Text));
    }

    [Fact]
    public void A_rank_without_a_further_checkpoint_still_has_a_gate()
    {
        // Checkpoint 999 lies beyond the last one of the rank. A valid gate must exist all the
        // same, and passing it moves the player to the next rank.
        var snake = (SnakeBlockManager)Fair.Enter("SnakeBlock", checkpoint: 999).Game;
        var gate = snake.Streamer.Blocks.Single(block => block.MyType == WordBlockadeValid);
        snake.MySnake.Head = gate.At - Vector2.UnitY;
        game.Pass(0.5);
        Assert.Equal(1, MinigameManager.Instance!.CurrentPlayerData.RankIndex);
    }

    [Theory]
    [InlineData(1, 1, 0, 0)]
    [InlineData(0, 0, 1, 1)]
    public void A_wrong_word_is_eaten_through_only_with_a_segment_to_spare(int spare, int wins, int losses, int letters)
    {
        var (snake, gate) = Before(WordBlockadeInvalid);
        var cost = gate.Word.Length;
        // The snake starts with three lives, so this leaves it with the word's length plus the
        // spare. For a five-letter word and one spare it adds three, making six.
        snake.MySnake.AddTail(cost + spare - 3);
        game.Pass(0.2);
        Assert.Equal(1, snake.MySnake.LivesUsed);
        // The first letter goes within the 0.2 seconds above, and each further one takes 0.34.
        // With no spare segment the snake dies with one letter still standing.
        game.Pass((cost - 1) * 0.34);
        Assert.Equal((wins, losses, letters, spare), (snake.Wins, snake.Losses, gate.Word.Length, snake.LivesLeft));
    }

    [Fact]
    public void The_head_slides_along_an_obstacle_for_nothing_and_breaks_on_its_front()
    {
        var (snake, stone) = Before(Obstacle);
        var beside = new[] { -1, 1 }.Select(side => (Side: side, At: stone.At + new Vector2(side * 1.5f, -0.3f)));
        // With the other blocks hidden, whatever stops or hurts the head must be the stone.
        foreach (var other in snake.Streamer.Blocks.Where(block => block != stone))
            other.Hide();
        // Takes the side nearer the middle, so that the head starts on the path even if the stone
        // stands at its edge.
        var (side, at) = beside.MinBy(place => Math.Abs(place.At.X));
        snake.MySnake.Head = at;
        snake.MySnake.HandleHorizInput(-side);
        game.Pass(0.1);
        // Pushed towards the stone, the head stops 1.05 from its centre and then passes it without
        // losing a life.
        Assert.Equal(stone.At.X + side * 1.05, snake.MySnake.Head.X, tolerance: 0.01);
        game.Pass(1);
        Assert.Equal(3, snake.LivesLeft);

        snake.MySnake.Head = stone.At - Vector2.UnitY;
        game.Pass(1);
        Assert.Equal((1, true), (snake.Losses, stone.IsGone));
    }

    [Fact]
    public void The_steps_of_a_quick_drag_add_up_and_the_fixed_step_is_given_back()
    {
        var snake = Enter<SnakeBlockManager>("SnakeBlock");
        game.Pass(0.5);
        // The drag covers 270 units, which must move the head by a quarter of the world's width
        // even though press, move and release arrive in a single frame.
        Drag(from: -100, to: 170);
        Assert.Equal(SnakeBlockController.WorldWidth / 4, snake.MySnake.Head.X, tolerance: 0.01);
        // Snake runs physics at a finer step than the default. Entering another game must restore
        // 0.02, or that game would inherit the snake's setting.
        Assert.Equal(0.01f, Stage.Current.Clock.FixedStep);

        var stub = Fair.Enter("Snake").Game;
        Assert.Equal(0.02f, Stage.Current.Clock.FixedStep);
        3.Times(stub.Object.FindChild("Objective")!.Get<Button>()!.Click);
        Assert.Equal(["Lvl 1", "0/4"], stub.Object.FindAll<Label>().Take(2).Select(label => label.Text));
    }

    [Fact]
    public void The_cone_catches_what_it_is_swept_through_and_a_broken_stack_leaves_nothing_behind()
    {
        var drop = Enter<WordDropManager>("WordDrop");
        var cone = drop.IceCreamController;
        game.Pass(5.2);
        // The cone waits on the side away from the falling scoop, so that no catch can happen
        // before the sweep.
        var side = drop.WordDropController.Falling.Single().At.X > 0 ? -1 : 1;
        Drag(from: 0, to: side * 1000);
        game.Pass(3.5);
        Assert.Equal(0, drop.PlayerScoops);
        // The sweep crosses the scoop's path within one frame, so the catch depends on the way
        // covered and not only on where the cone ends. The target of 1000 is cut off at the
        // field's edge, 540.
        Drag(from: side * 530, to: side * -1000);
        Assert.Equal(1, drop.PlayerScoops);
        Assert.Equal(-side * 540, cone.Object.AtWorld(cone.At * IceCream.Unit).X, tolerance: 0.1);

        Stage.Current.Input.Add(new(InputKind.Key, Key: Key.T));
        game.Pass(0.1);
        Assert.Equal(1, cone.Count);

        // These scoops go straight onto the cone and don't count as caught. After the failure the
        // stack and its labels are gone and a life is lost, but the one scoop really caught stays
        // in the score.
        99.Times(() => cone.AddTail("FIG", flavour: 0));
        drop.HandleFail();
        game.Pass(2.8);
        Assert.Equal((0, 1, 2), (cone.Count, drop.PlayerScoops, drop.LivesLeft));
        Assert.Empty(cone.Object.FindAll<Label>());
    }

    [Theory]
    [InlineData("WordFill", InputKind.Key)]
    [InlineData("WordFill", InputKind.Cancel)]
    [InlineData("WordBalloons", InputKind.Key)]
    [InlineData("WordBalloons", InputKind.Cancel)]
    public void A_trace_that_a_pause_or_another_window_interrupts_is_dropped(string id, InputKind interruption)
    {
        var traced = Fair.Enter(id, checkpoint: 5).Game;
        game.Pass(2);
        // Copied to a list so that the final check compares against the touch as it was before the
        // interruption.
        var word = traced.NextTouch(toWin: true).ToList();
        var way = word.ConvertAll(Stage.Current.Screen.ToPixels);
        void Send(InputEvent happened)
        {
            Stage.Current.Input.Add(happened);
            game.Pass(0.04);
        }

        Send(new(InputKind.Down, way[0]));
        way.ForEach(at => Send(new(InputKind.Move, at)));
        // The interruption falls after the whole word is traced but before the release. If the
        // trace survived, the Up event would complete the word.
        Send(new(interruption, Key: Key.Back));
        Send(new(InputKind.Up, way[^1]));
        game.Pass(1);
        // The Back key opened the pause, so a second press closes it; a cancelled touch opens
        // nothing.
        if (interruption == InputKind.Key)
            Send(new(InputKind.Key, Key: Key.Back));
        game.Pass(2);
        Assert.Equal(word, traced.NextTouch(toWin: true));
    }

    [Theory]
    [InlineData("Whack", "whack", "levels")]
    [InlineData("TwistyArrow", "twistyarrow", "word_level_list")]
    [InlineData("SnakeBlock", "snakeblock", "word_data")]
    [InlineData("WordDrop", "worddrop", "word_data")]
    public void Every_word_fits_its_place(string id, string folder, string file)
    {
        var field = Fair.Enter(id, checkpoint: 5).Game.Object;
        // WordDrop has no word label until its first scoop falls.
        game.Pass(id == "WordDrop" ? 5.2 : 0);
        var label = field.FindAll<Label>().First(label => label.Object.Name == "Word");
        var lists = new[] { "", "es/", "fr/", "de/" }
            .Select(language => MinigameFiles.ReadShared(folder, language + file));
        // Splitting on commas, quotes and line ends serves both the JSON and the plain lists.
        // Keeping only pieces in capitals drops keys and other syntax.
        var words = lists.SelectMany(list => list.Split([',', '"', '\n'])).Where(word => word.All(char.IsUpper));
        Assert.DoesNotContain(words.Distinct(), word =>
        {
            label.Text = word;
            // A word fails only if it is too wide even at the smallest scale that the label may
            // shrink to.
            return label.PreferredWidth * label.SmallestFit > label.Object.Width;
        });
    }

    static T Enter<T>(string id) where T : Minigame => (T)Fair.Enter(id, checkpoint: 5).Game;

    /// <summary>The head is about to meet the first block of a kind.</summary>
    static (SnakeBlockManager, SnakeBlockBlock) Before(SnakeGridSpaceType kind)
    {
        var snake = Enter<SnakeBlockManager>("SnakeBlock");
        // Restarts until the dealt path contains such a block, since not every one need have it at
        // once.
        while (snake.Streamer.Blocks.All(block => block.MyType != kind))
            MinigameManager.Instance!.HandleGameRestart();
        var block = snake.Streamer.Blocks.First(block => block.MyType == kind);
        snake.MySnake.Head = block.At - Vector2.UnitY;
        return (snake, block);
    }

    /// <summary>Within one frame.</summary>
    void Drag(float from, float to)
    {
        var stage = Stage.Current;
        // The three events are queued before any time passes, so that one frame handles them
        // together. Positions are measured from the middle of the stage.
        foreach (var (kind, x) in new[] { (InputKind.Down, from), (InputKind.Move, to), (InputKind.Up, to) })
            stage.Input.Add(new(kind, stage.Screen.ToPixels(new(x, 0))));
        game.Pass(0.04);
    }
}
