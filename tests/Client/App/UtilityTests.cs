/*
 * Pins small helpers to fixed inputs and exact results: random bags, texts for numbers, ranks and
 * countdowns, JSON, anchors, bits, and work that is put off to later frames. The tests about time
 * run on the fixture's Stage, where Frames and Seconds let the game go on by a known amount, so
 * that calls can be counted exactly. Those that need something to call use the small component at
 * the end, which only counts.
 */
using System.Numerics;
using Glyphora.Client.Spare;

namespace Glyphora.Client.Tests;

public class UtilityTests : GameFixture
{
    [Fact]
    public void A_bag_gives_each_id_once_until_it_is_refilled()
    {
        var bag = new RandomSet();
        bag.AddIntRange(1, 5);
        for (var round = 0; round < 3; round++)
        {
            // The order of the draws is random, so they are sorted first. Five draws that give 1
            // to 5 leave no room for a repeat.
            Assert.Equal([1, 2, 3, 4, 5], Enumerable.Range(0, 5).Select(_ => bag.Roll()).Order());
            // An empty bag answers 0 instead of throwing, so 0 would be ambiguous as an id.
            Assert.Equal(0, bag.Roll());
            bag.Reset();
        }
    }

    [Fact]
    public void A_bag_draws_by_weight()
    {
        // With Replacement a drawn id stays in the bag. Weights 3, 1 and 0 give id 1 three
        // quarters of the draws, about 7500 of 10,000; the range allows over four standard
        // deviations (about 43 each) to either side.
        var bag = new RandomSet { Replacement = true };
        bag.Add(1, 3);
        bag.Add(2, 1);
        bag.Add(3, 0);

        var drawn = bag.Stream(10_000);
        Assert.Equal(10_000, drawn.Count);
        Assert.InRange(drawn.Count(id => id == 1), 7300, 7700);
        Assert.DoesNotContain(3, drawn);
    }

    [Fact]
    public void A_seeded_shuffle_is_the_same_in_every_run()
    {
        var letters = "ABCDEFGH".ToList();
        letters.Shuffle(seed: 12);
        Assert.Equal("BDEGFACH", string.Concat(letters));
    }

    [Fact]
    public void A_limited_queue_keeps_the_newest()
    {
        var queue = new LimitedQueue<char>(3);
        foreach (var letter in "abcd")
            queue.Enqueue(letter);
        // The fourth letter pushes out the first, and the queue is read from oldest to newest.
        Assert.Equal("bcd", string.Concat(queue));
    }

    /// <summary>
    /// The unit is chosen before the rounding: 999,999 is still in thousands and becomes 1000.0K,
    /// not 1.0M. One decimal is kept, so 1,049 stays at 1.0K and 1,050 goes up to 1.1K.
    /// </summary>
    [Theory]
    [InlineData(999, "999")]
    [InlineData(1_000, "1.0K")]
    [InlineData(1_049, "1.0K")]
    [InlineData(1_050, "1.1K")]
    [InlineData(999_999, "1000.0K")]
    [InlineData(2_500_000_000, "2.5B")]
    [InlineData(-5, "-5")]
    public void Numbers_are_abbreviated(long number, string text) =>
        Assert.Equal(text, NumberAbbreviation.GetNumber(number));

    /// <summary>
    /// The digits are counted over the whole number, not after the point: 1,234,567 with 3 gives
    /// 1.23. Closing zeros are dropped, and digits before the point are never cut, so 123,456 with
    /// 2 still gives 123. With rounding on, 1.25 goes down to 1.2 and 1.35 up to 1.4, as halves go
    /// to the even digit.
    /// </summary>
    [Theory]
    [InlineData(1_234_567, 3, false, "1.23 M")]
    [InlineData(1_500_000, 3, false, "1.5 M")]
    [InlineData(1_000, 3, false, "1 K")]
    [InlineData(123_456, 2, false, "123 K")]
    [InlineData(1_250, 2, true, "1.2 K")]
    [InlineData(1_250, 2, false, "1.2 K")]
    [InlineData(1_350, 2, true, "1.4 K")]
    [InlineData(0, 3, false, "0")]
    public void Numbers_keep_so_many_digits(int number, int digits, bool round, string text) =>
        Assert.Equal(text, MetricSystem.Abbreviate(number, digits, round));

    [Fact]
    public void Numbers_can_carry_a_colour()
    {
        Assert.Equal("999", MetricSystem.Abbreviate(999, 3, maxValueWithoutAbbr: 1000));
        // Colour has two notations: brackets closed by [-], or color tags if useRichText is set,
        // and there the space falls inside the tag.
        Assert.Equal("2[aca4f4]K[-]", MetricSystem.Abbreviate(2000, 3, useColor: true, withSpaces: false));
        Assert.Equal(
            "2<color=#aca4f4> K</color>", MetricSystem.Abbreviate(2000, 3, useColor: true, useRichText: true));
        Assert.Equal("7BDAFF", MetricSystem.ColorToHex(MetricSystem.GetMetricColor(3_000_000)));
    }

    /// <summary>
    /// 111 ends in 1 but takes "th", unlike 1,021; the last two digits decide before the last one
    /// does.
    /// </summary>
    [Theory]
    [InlineData(1_021, "1,021st")]
    [InlineData(111, "111th")]
    [InlineData(22, "22nd")]
    [InlineData(0, "0th")]
    public void Ranks_have_their_ending(int number, string text) =>
        Assert.Equal(text, Ordinal.GetOrdinalFormat(number));

    /// <summary>
    /// Only a rank's ending right after its number stays small. The x of "3x" is no such ending and
    /// is raised with the rest.
    /// </summary>
    [Theory]
    [InlineData("Tournoi : 50e", "TOURNOI : 50e")]
    [InlineData("2nd", "2nd")]
    [InlineData("3x mehr", "3X MEHR")]
    public void Capitals_leave_a_ranks_ending_small(string text, string capitals) =>
        Assert.Equal(capitals, Ordinal.InCapitals(text));

    /// <summary>
    /// One day and five minutes become 24 hours and 5 minutes. From an hour on the labelled form
    /// leaves out the seconds, and a span below zero is shown as zero.
    /// </summary>
    [Theory]
    [InlineData("1.00:05:00", "24:05:00", "24h 5m")]
    [InlineData("00:59:59", "59:59", "59m 59s")]
    [InlineData("-00:05:00", "00:00", "0m 0s")]
    public void A_countdown_counts_days_as_hours(string span, string text, string labelled)
    {
        Assert.Equal(text, TimeSpan.Parse(span).ToString(formatted: true));
        Assert.Equal(labelled, TimeSpan.Parse(span).ToString(formatted: true, useCustomLabel: true));
    }

    [Fact]
    public void JSON_can_be_read_by_people()
    {
        var value = Json.Read("""{"a": [1, 2], "b": {}}""");
        Assert.Equal("{\n\t\"a\" : [\n\t\t1,\n\t\t2\n\t],\n\t\"b\" : {\n\t}\n}", PrettyPrint.PrintJSON(value));
        // The type is printed too, so this also holds Json.Read to giving an Int32 for a small
        // whole number.
        Assert.Equal("[  1 (Int32) ]", PrettyPrint.PrintJSON(Json.Read("[1]"), types: true, singleLineOutput: true));
    }

    [Fact]
    public void Lists_in_texts_are_read()
    {
        // Two bars in a row yield no empty entry, and a null text gives an empty list.
        Assert.Equal(["one", "two", "three"], CUtils.BuildListFromString<string>("one|two||three", '|'));
        Assert.Equal([7, -2], CUtils.BuildListFromString<int>("7|-2", '|'));
        Assert.Empty(CUtils.BuildListFromString<string>(null, '|'));
    }

    /// <summary>
    /// From (0,0) to (2,0) the middle is (1,0), and a delta of 1 lifts it to (1,1), left of the
    /// way. If start and end coincide there is no direction, and delta has no effect.
    /// </summary>
    [Theory]
    [InlineData(2, 1, 1, 1)]
    [InlineData(2, -1, 1, -1)]
    [InlineData(0, 1, 0, 0)]
    public void An_arc_bends_to_the_left(float end, float delta, float x, float y) =>
        Assert.Equal(new Vector3(x, y, 0), CUtils.GetMiddlePoint(default, new(end, 0, 0), delta));

    [Fact]
    public void Dates_that_cannot_be_read_stop_nobody()
    {
        ExpectErrors("no date");
        var date = new DateTime(2024, 3, 5, 14, 7, 9);
        Assert.Equal("03/05/2024 14:07:09", VLMDateTime.SerializeInvariant(date));
        Assert.Equal(date, VLMDateTime.ParseInvariant("03/05/2024 14:07:09", default));
        // An unreadable text gives the fallback that was passed, or the present time if there was
        // none.
        Assert.Equal(date, VLMDateTime.Parse("no date", date));
        Assert.Equal(Today.Now.DateTime, VLMDateTime.Parse("no date"));
    }

    [Fact]
    public void Periodic_work_comes_every_so_many_frames()
    {
        var frames = new List<int>();
        var skipper = new SceneObject("Timer").Add(new FrameSkipper { Logic = () => frames.Add(Stage.Clock.Frame) });
        Frames(91);
        Assert.Equal([31, 61, 91], frames);
        // DisableSkip ends the calls altogether; it doesn't turn them into one per frame, as 60
        // more frames add none.
        skipper.DisableSkip = true;
        Frames(60);
        Assert.Equal(3, frames.Count);
    }

    [Fact]
    public void A_call_for_later_is_dropped_with_its_object()
    {
        var (gone, there) = (new SceneObject("Gone").Add<Caller>(), new SceneObject("There").Add<Caller>());
        AsyncExecution.Instance.Async(gone.Call, 1);
        AsyncExecution.Instance.Async(there.Call, 1);
        AsyncExecution.Instance.Async(there.Call, 3);
        // Destroyed before its second is over, so the call that was already queued must not run.
        gone.Object.Destroy();
        Seconds(2);
        Assert.Equal((0, 1), (gone.Calls, there.Calls));

        // The call due after three seconds is still waiting here. The next two seconds take the
        // clock past that point, and it must not come.
        AsyncExecution.StopAllExecution();
        Seconds(2);
        Assert.Equal(1, there.Calls);
    }

    [Fact]
    public void A_call_can_wait_until_so_many_frames_are_drawn()
    {
        var caller = new SceneObject("Caller").Add<Caller>();
        caller.DelayedCallEndOfFrame(caller.Call, count: 2);
        Frames(1);
        Assert.Equal(0, caller.Calls);
        Frames(1);
        Assert.Equal(1, caller.Calls);
    }

    [Theory]
    [InlineData(Anchor.topLeft, 0, 1)]
    [InlineData(Anchor.centerRight, 1, 0.5f)]
    [InlineData(Anchor.bottomRight, 1, 0)]
    [InlineData(Anchor.none, 0.5f, 0.5f)]
    public void An_anchor_is_a_point_of_the_parent(Anchor anchor, float x, float y)
    {
        var thing = new SceneObject("Thing");
        thing.SetUIAnchor(anchor);
        // Anchor and pivot are set together. The y axis points up, so top is 1, and none means the
        // centre.
        Assert.Equal((new(x, y), new(x, y)), (thing.Anchor, thing.Pivot));
    }

    [Fact]
    public void Bits_wrap_around()
    {
        // An int has 32 bits and C# takes shift counts modulo 32, so bit 33 is bit 1, whose value
        // is 2.
        Assert.Equal(2, 0.SetBit(33));
        Assert.True(2.IsBitSet(1));
        Assert.Equal(0, 2.UnsetBit(1));
    }

    sealed class Caller : Component
    {
        public int Calls { get; private set; }

        public void Call() => Calls++;
    }
}
