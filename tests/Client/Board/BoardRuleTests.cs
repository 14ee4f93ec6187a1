/*
 * Checks the board's decisions without starting a game: how words are laid out, which line a hint
 * picks, what a wrong word costs, what a streak earns and how the wheel is ordered. Most are
 * tables in which a row holds the inputs and the expected answer. The layout tests go through
 * Shape and Lengths at the end, which turn a text such as "3 3 4" into word lengths and fit them
 * into a room of 1000 by 760.
 */
using System.Numerics;

namespace Glyphora.Client.Tests;

/// <summary>The board's decisions, as tables.</summary>
public sealed class BoardRuleTests
{
    /// <summary>
    /// Rows are the words divided by the columns, rounded up: 5 words in 2 columns need 3 rows, 11
    /// in 3 need 4.
    /// </summary>
    [Theory]
    [InlineData("3 3 3 3", 1, 4)]
    [InlineData("3 3 4 4 5", 2, 3)]
    [InlineData("3 3 3 3 3 3 4 4 4 4", 2, 5)]
    [InlineData("3 3 3 3 3 3 4 4 4 4 5", 3, 4)]
    public void Many_words_stand_in_more_columns(string lengths, int columns, int rows)
    {
        var shape = Shape(lengths);
        Assert.Equal((columns, rows), (shape.Columns, shape.Rows));
    }

    [Theory]
    [InlineData("2 3")]
    [InlineData("3 3 3 9")]
    [InlineData("3 3 3 4 4 4 6")]
    [InlineData("3 3 3 3 4 4 4 4 5 5 5 5 6 6 7")]
    [InlineData("3 3 3 3 3 3 3 3 3 3 3 3 3 3 3 3 3 3 3 3 3 3 3 3 8")]
    public void Words_fill_their_room_without_touching(string lengths)
    {
        var (shape, room) = (Shape(lengths), new Vector2(1000, 760));
        var words = Lengths(lengths).Select((length, line) =>
        {
            // PlaceOf gives the lower left corner of a word, measured from the centre of the
            // board; that is why the limits below run from minus half to plus half of Cells.
            var corner = shape.PlaceOf(line, length);
            var far = corner + new Vector2(shape.LineWidth(length), shape.CellSize);
            return (Left: corner.X, Right: far.X, Bottom: corner.Y, Top: far.Y);
        }).ToList();

        // Only one bound of each range is strict, the edge of the board on that side. The other is
        // just wide enough to satisfy InRange, and 0.01 absorbs float rounding.
        Assert.All(words, word =>
        {
            Assert.InRange(word.Left, -shape.Cells.X / 2 - 0.01, room.X);
            Assert.InRange(word.Right, -room.X, shape.Cells.X / 2 + 0.01);
            Assert.InRange(word.Bottom, -shape.Cells.Y / 2 - 0.01, room.Y);
            Assert.InRange(word.Top, -room.Y, shape.Cells.Y / 2 + 0.01);
        });
        Assert.True(shape.Cells.X <= room.X + 0.01 && shape.Cells.Y <= room.Y);
        // Skip(i + 1) takes each pair once. Two words are apart if they are separated along either
        // axis, and as the comparisons are strict, sharing an edge counts as touching.
        foreach (var (one, other) in words.SelectMany((one, i) => words.Skip(i + 1).Select(other => (one, other))))
        {
            Assert.True(
                one.Right < other.Left || one.Left > other.Right || one.Bottom > other.Top || one.Top < other.Bottom);
        }
    }

    [Theory] // what shakes, what is told kindly, what ends the streak, and what ends the row of right words
    [InlineData("a wrong word", 5, false, false, 3, false, true, 0, true, true)]
    [InlineData("two letters", 2, false, false, 3, false, true, 0, false, true)]
    [InlineData("an extra word again", 4, true, true, 3, false, true, 0, false, true)]
    [InlineData("lenient, two letters, a word", 2, false, true, 3, true, false, 2, false, false)]
    [InlineData("lenient, two letters, no word", 2, false, false, 3, true, true, 0, false, false)]
    [InlineData("lenient, three letters, a word", 3, false, true, 4, true, false, 3, true, true)]
    [InlineData("lenient, three letters, no word", 3, false, false, 4, true, true, 0, true, true)]
    [InlineData("lenient, three letters on a board that has such words", 3, false, true, 3, true, true, 0, true, true)]
    [InlineData("lenient, one letter", 1, false, false, 4, true, true, 0, false, true)]
    public void A_word_that_is_not_on_the_board(
        string what, int length, bool isExtra, bool isRealWord, int shortest, bool isLenient,
        bool shakes, int notInLevel, bool isInvalid, bool breaksChain)
    {
        // On a lenient board a real word shorter than the shortest answer doesn't shake, and
        // notInLevel carries its length: 3 where the shortest is 4. Where the shortest is 3 the
        // same word shakes and the number is 0. The chain is judged separately: two letters spare
        // it on a lenient board, one letter does not.
        var miss = Miss.Judge(length, isExtra, isRealWord, shortest, isLenient);
        Assert.True(new Miss(shakes, notInLevel, isInvalid, breaksChain) == miss, $"{what}: {miss}");
    }

    /// <summary>
    /// Each group is a line, 1 a letter that shows and 0 a hidden one. Version 1 takes the shortest
    /// line that is still open. Version 2 prefers a line without any letter, so 0000 goes before
    /// 100, and takes the shortest once both have begun. A full board gives -1.
    /// </summary>
    [Theory]
    [InlineData("111 0000 000", 1, 2)] // the shortest
    [InlineData("100 0000", 1, 0)]
    [InlineData("100 0000", 2, 1)] // first letters first
    [InlineData("100 1000", 2, 0)]
    [InlineData("111 11", 1, -1)]
    [InlineData("111 11", 2, -1)]
    public void A_hint_chooses_its_word(string board, int version, int line) =>
        Assert.Equal(line, HintChoice.Line(board.Split(' '), version));

    [Theory]
    [InlineData("100 110 1100", 1)]
    [InlineData("0000 000", 1)]
    [InlineData("11", -1)]
    public void A_gift_goes_to_the_word_that_is_nearest_to_its_end(string board, int line) =>
        Assert.Equal(line, HintChoice.NearestToEnd(board.Split(' ')));

    /// <summary>
    /// The reduced price goes to the nearest ten, and halves go to the even ten: 84 becomes 80, 75
    /// becomes 80 and 125 becomes 120. A discount above 100 percent stops at 0.
    /// </summary>
    [Theory]
    [InlineData(120, 50, 60)]
    [InlineData(120, 25, 90)]
    [InlineData(120, 30, 80)]
    [InlineData(150, 50, 80)]
    [InlineData(250, 50, 120)]
    [InlineData(120, 130, 0)]
    public void A_discount_ends_in_tens(int price, int discount, int reduced) =>
        Assert.Equal(reduced, LimitedTimeHintOffer.Reduce(price, discount));

    /// <summary>
    /// Tokens replace the price by a badge, which stops at 99+. A free hint keeps its label even
    /// when there are tokens.
    /// </summary>
    [Theory]
    [InlineData(0, false, "120", "")]
    [InlineData(0, true, "FREE", "")]
    [InlineData(99, false, "", "99")]
    [InlineData(150, true, "FREE", "99+")]
    public void What_a_hint_button_says(int tokens, bool isFree, string price, string badge) =>
        Assert.Equal(new(price, badge), HintTag.Of(tokens, "120", isFree ? "FREE" : null));

    [Fact]
    public void A_hint_button_draws_attention_now_and_then()
    {
        var (pulse, now) = (new HintPulse(), new DateTime(2026, 1, 1));
        Assert.False(pulse.TryPulse(canPay: false, isDailyChallenge: false, now));
        // The refused try before this one has not started the wait, or this would fail at the same
        // moment.
        Assert.True(pulse.TryPulse(canPay: true, isDailyChallenge: false, now));
        Assert.False(pulse.TryPulse(canPay: true, isDailyChallenge: false, now.AddSeconds(119)));
        Assert.True(pulse.TryPulse(canPay: true, isDailyChallenge: false, now.AddSeconds(120)));

        pulse.Reset();
        // No time passes between these tries, so in a daily challenge the pulses are limited by
        // number, two, and not by the wait of 120 seconds.
        var inChallenge = Enumerable.Range(0, 4).Count(_ => pulse.TryPulse(canPay: true, isDailyChallenge: true, now));
        Assert.Equal(2, inChallenge);
    }

    /// <summary>
    /// With the new feedback a streak of 7 pays 7, but an extra word pays 1. Otherwise it pays one
    /// less than the streak, never below 0 and at most 10, unless isEndless lifts that cap: 15 then
    /// pays 14.
    /// </summary>
    [Theory]
    [InlineData(1, false, true, 1)]
    [InlineData(7, false, true, 7)]
    [InlineData(7, true, true, 1)]
    [InlineData(1, false, false, 0)]
    [InlineData(5, false, false, 4)]
    [InlineData(15, false, false, 10)]
    [InlineData(15, false, false, 14, true)]
    [InlineData(0, true, false, 0)]
    public void Golden_apples_for_a_streak(
        int streak, bool isExtra, bool isNewFeedback, int apples, bool isEndless = false) =>
        Assert.Equal(apples, WordStreak.ApplesFor(streak, isExtra, isNewFeedback, isEndless));

    /// <summary>
    /// Touching the last letter but one drops the last; touching any other taken letter does
    /// nothing. In "0 1 2 2 1 3" the second 2 is ignored, 1 drops the 2, and 3 is added.
    /// </summary>
    [Theory]
    [InlineData("0 1 2", "0 1 2")]
    [InlineData("0 1 2 1", "0 1")] // one step back
    [InlineData("0 1 2 0", "0 1 2")]
    [InlineData("0 1 2 2 1 3", "0 1 3")]
    [InlineData("0 1 0 1", "0 1")]
    public void A_swipe_takes_letters_in_and_gives_the_last_one_back(string touched, string taken)
    {
        var selection = new Selection();
        foreach (var place in touched.Split(' '))
            selection.Touch(int.Parse(place));
        Assert.Equal(taken, string.Join(' ', selection.Places));
    }

    [Fact]
    public void The_wheel_can_be_read_on_early_levels_and_is_the_same_on_each_visit()
    {
        string[] letters = ["G", "A", "E", "M", "S"];
        // order[place] is the index of the letter at that place. The longer answer is the one laid
        // out, and (6 - i) % 5 visits the places 1, 0, 4, 3, 2 to read it.
        var order = WheelOrder.Reading(letters, ["GEM", "GAMES"]);
        // Places count counterclockwise from the top. The word is read clockwise, from the place before.
        var clockwise = Enumerable.Range(0, 5).Select(i => letters[order[(6 - i) % 5]]);
        Assert.Equal("GAMES", string.Concat(clockwise));

        Assert.Equal(WheelOrder.Seeded(7, seed: 4), WheelOrder.Seeded(7, seed: 4));
    }

    [Fact]
    public void Each_shuffle_changes_the_order_even_of_three_letters()
    {
        var dice = new Random(1);
        int[] order = [0, 1, 2];
        // Arguments are evaluated from left to right, so the first is the old order and the second
        // assigns the new one, which is the old one of the next round. Shuffled must return a new
        // array, or both would be the same.
        for (var tap = 0; tap < 50; tap++)
            Assert.NotEqual(order, order = WheelOrder.Shuffled(order, dice));
        // A single letter has no other order, so here the rule of change must give way.
        Assert.Equal([0], WheelOrder.Shuffled([0], dice));
    }

    static BoardShape Shape(string lengths) => new(Lengths(lengths), new(1000, 760), gap: 0.08f);

    static int[] Lengths(string lengths) => [.. lengths.Split(' ').Select(int.Parse)];
}
