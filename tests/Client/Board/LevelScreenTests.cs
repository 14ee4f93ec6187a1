/*
 * Checks where things stand on the level's screen, in windows of many shapes, and what makes way
 * for what. PlayWith registers a sample for each wanted entry and opens a level with a crowded
 * board; Fill puts a button or pill in the place, and samples keeps it. Tests then resize the
 * host, sweep words or show messages, let some time pass and compare boxes through Thing, Box and
 * IsSeen. Registered entries carry over to later levels of the same test, so a sample must be
 * registered before the level that should show it.
 */
using System.Numerics;
using SkiaSharp;
using static Glyphora.Client.LevelEntry;
using static Glyphora.Client.Tests.Layouts;

namespace Glyphora.Client.Tests;

/// <summary>The level's screen with a sample in every place.</summary>
public class LevelScreenTests : BoardFixture
{
    /// <summary>
    /// Entries that the tests don't fill with samples: PlayWith gets the others when all places are
    /// to be taken.
    /// </summary>
    static readonly LevelEntry[] Core = [Pause, Apples, Title, Coins, Streak, StreakSaver, ExtraWords, Shuffle, Hint];

    /// <summary>Those that take another's spot.</summary>
    static readonly LevelEntry[] Rivals = [Multiplier, TopUpTag, StarBar, StreakSaver, VowelSale, StarterPack];

    /// <summary>
    /// Set by a field initializer, which runs before the base constructor, so Host has a value even
    /// if it is read there.
    /// </summary>
    readonly HeadlessHost host = new();
    /// <summary>
    /// Refilled whenever a level opens, so an entry leads to the sample of the latest level.
    /// </summary>
    readonly Dictionary<LevelEntry, SceneObject> samples = [];

    protected override IHost Host => host;

    static LevelScreen Places => LevelScreen.Instance!;

    [Theory]
    [InlineData(1080, 1440)]
    [InlineData(1080, 1700)]
    [InlineData(1080, 1920)]
    [InlineData(1080, 2400)]
    [InlineData(1440, 1440)]
    [InlineData(2160, 1440)]
    [InlineData(2304, 1440)]
    [InlineData(3440, 1440)]
    public void Nothing_overlaps_when_all_is_on(int width, int height)
    {
        PlayWith([.. Enum.GetValues<LevelEntry>().Except(Core)]);
        Sweep("EAR");
        host.Size = new(width, height);
        foreach (var withRivals in new[] { false, true })
        {
            // Switching the rivals on hides those whose spot they take, which is why 20 entries
            // are seen with them and 22 without.
            foreach (var rival in Rivals)
                Thing(rival).IsOn = withRivals;
            // Time for the swept word and the moving places to settle before boxes are measured.
            Seconds(4);
            Shoot(host, $"{width}-{height}{(withRivals ? "-rivals" : "")}");

            var seen = Enum.GetValues<LevelEntry>().Where(IsSeen).ToList();
            Assert.Equal(withRivals ? 20 : 22, seen.Count);
            // World coordinates have their origin in the middle of the screen.
            var screen = SKRect.Create(-width / 2f, -height / 2f, width, height);
            var wheel = Pan.Instance!.Object.FindChild("Plate")!;
            foreach (var entry in seen)
            {
                var box = Box(Thing(entry));
                Assert.True(screen.Contains(box), $"{entry} leaves the screen.");
                // The wheel is round, so its box would be too strict. The point of the entry's box
                // nearest to the centre has to lie beyond the radius.
                var nearest = Vector2.Clamp(wheel.AtWorld(default), new(box.Left, box.Top), new(box.Right, box.Bottom));
                Assert.True(Vector2.Distance(nearest, wheel.AtWorld(default)) > wheel.Width / 2, $"{entry}: wheel");

                // Fast finish hangs from the tray's rim.
                var board = entry == FastFinish ? Board.Lines.SelectMany(line => line.Cells).Select(cell => cell.Object)
                    : [Board.SafeArea];
                foreach (var other in seen.Where(other => other != entry).Select(Thing).Concat(board))
                    Assert.False(box.IntersectsWith(Box(other)), $"{entry} lies on {other}.");
            }

            // Confirms that Fast finish really reaches into the safe area; otherwise its exemption
            // above would hide nothing and no longer be needed.
            Assert.True(Box(Thing(FastFinish)).IntersectsWith(Box(Board.SafeArea)));
        }

        Assert.Empty(Errors);
    }

    [Fact]
    public void What_is_absent_or_switched_off_leaves_no_gap()
    {
        PlayWith(LevelEntry.Events, Jigsaw, FirstEventPill, SecondEventPill, Goals, HowToPlay);
        Assert.Equal([-473, -371, -108, 108, 371, 473], Across(samples.Keys));

        Thing(LevelEntry.Events).IsOn = Thing(FirstEventPill).IsOn = false;
        Thing(HowToPlay).Destroy();
        Seconds(0.5);
        // Jigsaw moves from -371 to the edge at -473 that Events left, the remaining pill goes
        // from 108 to the middle, and Goals takes the edge at 473.
        Assert.Equal([-473, 0, 473], Across([Jigsaw, SecondEventPill, Goals]));
        Assert.Null(Places.Find(LevelEntry.Events));

        IEnumerable<int> Across(IEnumerable<LevelEntry> entries) =>
            entries.Select(entry => (int)MathF.Round(Box(Thing(entry)).MidX));
    }

    [Theory]
    [InlineData("EAR", true)]
    [InlineData("MANAGERS", false)]
    public void The_word_gets_the_room_that_it_needs(string word, bool buttonsStay)
    {
        PlayWith(LetterSale, DefinitionHint, Video);
        // The pointer stays down, so the word remains on show until the Up event below.
        Spell(word);
        Shoot(host, word);
        Assert.Equal(word, TextPreview.Instance!.Text);
        // The letter sale gives way to both words, the other two only to the long one.
        Assert.Equal([false, buttonsStay, buttonsStay], samples.Keys.Select(IsSeen));
        // A button that has made way must not catch clicks either, though it still has its place.
        Assert.NotEqual(Thing(LetterSale), Stage.Input.Find(Thing(LetterSale).AtWorld(default)));

        Stage.Input.Add(new(InputKind.Up, default, 1));
        Seconds(4);
        Assert.All(samples.Keys, entry => Assert.True(IsSeen(entry)));
        Assert.Equal(Thing(LetterSale), Stage.Input.Find(Thing(LetterSale).AtWorld(default)));
    }

    [Fact]
    public void The_board_steps_back_only_for_what_is_there()
    {
        // Registered apart from PlayWith, so that the place exists but is off when the level
        // opens.
        LevelScreen.Add(FastFinish, place => (samples[FastFinish] = place).IsOn = false);
        PlayWith();
        Sweep("EAR");
        Seconds(2);
        Assert.Equal(760, Board.Object.Height);

        samples[FastFinish].IsOn = true;
        Seconds(0.5);
        var height = Board.Object.Height;
        samples[FastFinish].IsOn = false;
        Seconds(0.5);
        Assert.InRange(height, 600, 759);
        // The board doesn't grow back when the button goes: it keeps the smaller height, at full
        // scale, so the cells don't jump again.
        Assert.Equal((height, Vector2.One), (Board.Object.Height, Board.Object.Scale));
    }

    [Fact]
    public void The_tip_about_meanings_stays_in_sight_where_praise_has_no_other_place()
    {
        host.Size = new(1080, 1440);
        Play("CATSR", "CAT|SAT|RAT|CARTS|CARS");
        Sweep("CAT");
        Seconds(3);
        Assert.True(ExtraWord.DisplayDefinitionFlyout());
        foreach (var word in new[] { "SAT", "RAT" })
        {
            Sweep(word);
            // Looks at each frame, because a tip that stepped aside for a moment would be missed
            // by a single look at the end.
            for (var frames = 0; frames < 40; frames++)
            {
                Frames(1);
                Assert.False(TZGameplayMessage.Instance!.Get<Momentary>()!.IsAside);
            }
        }
    }

    [Fact]
    public void In_a_window_of_another_shape_the_board_takes_what_is_free_there()
    {
        host.Size = new(2304, 1440);
        PlayWith(Goals);
        var size = Board.Object.Size;

        host.Size = new(1080, 1440);
        Seconds(0.5);
        Assert.True(Board.Object.Height < size.Y); // the goals' button isn't beside it there
        host.Size = new(2304, 1440);
        Seconds(0.5);
        // The size follows from the window, not from the shapes it had before, so returning to the
        // first one restores it exactly.
        Assert.Equal(size, Board.Object.Size);
    }

    /// <summary>
    /// The board gets the width less 80, up to 1500. Pause keeps 67 from the edge, as 540 - 67 =
    /// 473 and 650 - 67 = 583, but in the widest window it stands as if that were 2560 wide: 1280 -
    /// 67 = 1213.
    /// </summary>
    [Theory]
    [InlineData(1080, 1000, -473)]
    [InlineData(1300, 1220, -583)]
    [InlineData(3400, 1500, -1213)]
    public void A_wide_window_gives_the_board_more_room_and_takes_the_corners_along(int width, float room, float pause)
    {
        host.Size = new(1080, 1440);
        Play("TIME", "TIE|MET|ITEM|TIME");
        // The window changes after the level has opened, so this covers the layout of a running
        // level.
        host.Size = new(width, 1440);
        Seconds(0.5);
        Assert.Equal(room, Board.Object.Width, tolerance: 1);
        Assert.Equal(pause, Box(Places.Find(Pause)!).MidX, tolerance: 1);
    }

    [Theory]
    [InlineData(1080, 1440)]
    [InlineData(1080, 1920)]
    [InlineData(2560, 1440)]
    public void A_tip_about_a_cell_hides_none_and_stays_clear_of_the_upper_rows(int width, int height)
    {
        host.Size = new(width, height);
        foreach (var (letters, answers) in new[] { ("TIME", "TIE|MET|ITEM|TIME"), ("MANAGERS", "MAN|SAG|RAM|GAS") })
        {
            Play(letters, answers);
            Seconds(1);
            var tips = new SceneObject("Tips").Add<UGUIDynamicPlacementManager>();
            var cells = Board.Lines.SelectMany(line => line.Cells).ToList();
            // The first and last cells are the extremes, where a tip has the least room towards
            // the title or the wheel.
            foreach (var cell in new[] { cells[0], cells[^1] })
            {
                var tip = tips.PlaceGameObject<DynamicToolTip>()!;
                Places.ShowTip(tip, cell, "A letter tile! Find its word before it hops away.", 1);
                Frames(1);
                var box = Box(tip.Object);
                Assert.All(cells, other => Assert.False(box.IntersectsWith(Box(other.Object))));
                Assert.False(box.IntersectsWith(Box(Places.Find(Title)!)));
                Assert.False(box.IntersectsWith(Box(Pan.Instance!.Object.FindChild("Plate")!)));
                // Removed so that the next tip is placed on its own.
                tip.DestroyMe();
            }
        }
    }

    [Theory]
    [InlineData(1080, 1440)]
    [InlineData(1080, 1920)]
    [InlineData(2560, 1440)]
    [InlineData(2304, 1440)]
    public void A_tip_about_a_button_hides_no_letter(int width, int height)
    {
        host.Size = new(width, height);
        PlayWith(LevelEntry.Events, Goals);
        // A second level with long words. The two samples come along, because what was registered
        // is put into each level that opens.
        Play("MANAGERS", "GERMANS|MANGERS|ENGRAMS|MANAGERS");
        Seconds(1);
        var tips = new SceneObject("Tips").Add<UGUIDynamicPlacementManager>();
        foreach (var button in new[] { LevelEntry.Events, Goals })
        {
            var tip = tips.PlaceGameObject<DynamicToolTip>()!;
            // Set before the tip is shown, since the placing depends on it.
            tip.StandsBeside = true;
            tip.ShowToolTip(Places.Find(button)!, "Collect 3 Keys to open Chests", topToolTip: false, width: 700);
            Frames(2);
            Assert.All(Board.Lines.SelectMany(line => line.Cells),
                cell => Assert.False(Box(tip.Object).IntersectsWith(Box(cell.Object))));
            tip.DestroyMe();
        }
    }

    [Theory]
    [InlineData(1080, 1440)]
    [InlineData(1080, 1920)]
    [InlineData(1080, 2400)]
    [InlineData(1440, 1440)]
    [InlineData(2560, 1440)]
    public void What_appears_for_a_moment_covers_no_letter_no_button_and_nobody_else(int width, int height)
    {
        host.Size = new(width, height);
        PlayWith([.. Enum.GetValues<LevelEntry>().Except(Core)]);
        var tips = new SceneObject("Tips").Add<UGUIDynamicPlacementManager>();
        new SceneObject("Flyouts").Add<TZFlyoutManager>();
        var cells = Board.Lines.SelectMany(line => line.Cells).ToList();
        // Kinds of moments that appeared, and the overlaps found at the latest look, written as
        // "Praise on ...", so that the same pair can be recognised at the next look.
        var (seen, lying) = (new HashSet<Moment>(), new HashSet<string>());

        Sweep("EAR");
        Look(1.5);
        foreach (var word in new[] { "EAS", "EAM", "MAR" })
            Sweep(word);
        Look(0.5);
        Spell("MANAGERS");
        Look(2);
        Stage.Input.Add(new(InputKind.Up, default, 1));
        Look(1);
        Assert.True(TZGameplayMessage.Instance!.ShowMessage("Tap any word to view\nits definition!", hold: 2));
        TZFlyoutManager.Instance!.ShowUGUIMonolith<TZMessageFlyout>()!.SetupMessage("The board is fine.");
        Look(5);
        Places.ShowTip(tips.PlaceGameObject<DynamicToolTip>()!, cells[0], "A letter tile!", 1);
        Look(1);
        // Guards against an empty success: without it the test would pass if nothing had ever
        // appeared.
        Assert.Superset(
            new HashSet<Moment> { Moment.Praise, Moment.Notice, Moment.Message, Moment.Tip, Moment.Word }, seen);

        void Look(double seconds)
        {
            for (var passed = 0.0; passed < seconds; passed += 0.3)
            {
                Seconds(0.3);
                // A copy, as the set is emptied for the new look. An overlap fails only when it is
                // there at two looks running; one that is gone after 0.3 seconds counts as making
                // way.
                var before = lying.ToList();
                lying.Clear();
                foreach (var moment in Stage.Scenes.FindAll<Momentary>().Where(moment => !moment.IsAside))
                    lying.UnionWith(moment.Areas.SelectMany(area => Below(moment, area)));
                Assert.Empty(lying.Intersect(before)); // what makes way needs a moment
            }
        }

        IEnumerable<string> Below(Momentary moment, SKRect area)
        {
            // Shrinks the area by 6 on each side, so that edges that merely touch don't count. The
            // rectangle is a value, so the moment's own area stays as it was.
            area.Inflate(-6, -6);
            seen.Add(moment.Kind);
            var entries = Enum.GetValues<LevelEntry>().Where(IsSeen).Select(Thing);
            var others = Stage.Scenes.FindAll<Momentary>().Where(other => other != moment && !other.IsAside)
                .SelectMany(other => other.Areas.Select(box => ($"{other.Kind}", box)));
            return cells.Select(cell => cell.Object).Concat(entries).Select(thing => ($"{thing}", Box(thing)))
                .Concat(others).Where(thing => thing.Item2.IntersectsWith(area))
                .Select(thing => $"{moment.Kind} on {thing.Item1}");
        }
    }

    [Fact]
    public void A_button_makes_way_once_for_praise_that_swells_as_it_comes_and_goes()
    {
        PlayWith(Jigsaw);
        var button = Thing(Jigsaw);
        var stand = new SceneObject("Stand", Places.Object);
        // The praise is 300 wide and its centre lies 150 beyond the button's right edge, so at
        // scale 1 they only touch. At 1.1 its half width is 165 and it reaches 15 over the button.
        stand.Position = stand.PositionOn(button) + new Vector2(button.Width / 2 + 150, 0);
        var praise = new SceneObject("Praise", stand) { Size = new(300, 80) };
        stand.Add(new Momentary(Moment.Praise, praise));
        var seen = new List<bool>();
        foreach (var scale in new[] { 1, 1.1f, 1, 1.1f, 0 })
        {
            praise.Scale = new(scale);
            Seconds(1);
            seen.Add(IsSeen(Jigsaw));
        }

        // Hidden by the first swelling, the button stays away when the praise shrinks back to 1,
        // and returns only when it is gone. Otherwise it would blink with each swelling.
        Assert.Equal([true, false, false, false, true], seen);
    }

    [Fact]
    public void What_comes_where_something_stronger_stands_never_flashes_over_it()
    {
        PlayWith();
        Come(Moment.Praise);
        // Lets the praise take its place before the weaker one arrives.
        Frames(2);
        var weaker = Come(Moment.Compliment);
        Frames(1);
        // One frame is enough to be seen, so the newcomer has to be transparent from its first.
        Assert.Equal(0, weaker.Get<Group>()!.Alpha);

        SceneObject Come(Moment kind)
        {
            var stand = new SceneObject($"{kind}", Places.Object);
            stand.Add(new Momentary(kind, new SceneObject("Face", stand) { Size = new(200) }));
            return stand;
        }
    }

    [Theory]
    [InlineData(1080, 1440)]
    [InlineData(1080, 1920)]
    [InlineData(2560, 1440)]
    public void An_events_clock_stays_in_sight(int width, int height)
    {
        host.Size = new(width, height);
        PlayWith(FirstEventPill, Goals);
        Assert.True(TZGameplayMessage.Instance!.ShowMessage("You already found this extra word!", hold: 1));
        Watch(1.5);
        foreach (var word in new[] { "EAR", "EAS", "EAM", "MAR" })
            Sweep(word);
        Spell("MANA");
        Watch(2);

        void Watch(double seconds)
        {
            // Short steps, so that the pill can't vanish and return unnoticed between two looks.
            for (var passed = 0.0; passed < seconds; passed += 0.1)
            {
                Seconds(0.1);
                Assert.True(IsSeen(FirstEventPill));
            }
        }
    }

    [Fact]
    public void Every_level_gets_what_was_added_and_a_failure_harms_no_other()
    {
        var overlays = new List<SceneObject>();
        LevelScreen.Add(LevelEntry.Events, _ => throw new InvalidOperationException("on purpose"));
        LevelScreen.AddOverlay("Balloon", overlays.Add);
        LevelScreen.Add<Manager>();
        PlayWith(Jigsaw);
        // Opens the level a second time, which must build the additions anew and clear away the
        // old ones.
        Open();

        Assert.Equal([true, false], overlays.Select(overlay => overlay.IsDestroyed));
        Assert.Equal(Stage.Screen.Canvas, overlays[1].Size);
        Assert.Single(Stage.Scenes.FindAll<Manager>());
        // The place whose setup threw leaves no gap, so Jigsaw stands at the edge.
        Assert.Equal(-473, Box(Thing(Jigsaw)).MidX, 0.1f);
        // One for each opening: the failing setup is tried again and reported again.
        Assert.Equal(2, Errors.Count(error => error.StartsWith("Events could not be put")));
    }

    sealed class Manager : Component;

    /// <summary>With a board that takes all the height that it may.</summary>
    void PlayWith(params LevelEntry[] entries)
    {
        foreach (var entry in entries)
            LevelScreen.Add(entry, place => Fill(entry, samples[entry] = place));
        // Three first, four middle and three last letters make 36 words, all of which the letters
        // of MANAGERS can spell.
        var words = from first in "EMN" from second in "AGRS" from third in "RSM" select $"{first}{second}{third}";
        Play("MANAGERS", string.Join('|', words));
        Seconds(1);
    }

    /// <summary>
    /// A square place gets a round button, another shape a pill with a button of its own, so that
    /// either can be clicked. The pill's text is the first five letters of the entry's name, so a
    /// shorter name would throw here.
    /// </summary>
    static void Fill(LevelEntry entry, SceneObject place)
    {
        var (picture, price) = entry switch
        {
            Wand => ("magic-wand", "300"),
            Picker => ("bullseye", "90"),
            Dictionary => ("open-book", ""),
            DefinitionHint => ("light-bulb", "60"),
            _ => ("coin", ""),
        };
        if (place.Width == place.Height)
            place.Add(new RoundButton { Picture = picture, Price = price });
        else
            place.Add(new BalancePill { Picture = "apple", Text = $"{entry}"[..5] }).Object.Add<Button>();
    }

    /// <summary>
    /// Finds the group by the name of the place and takes its last child, which is the sample or
    /// the game's own object. Single throws if the place is missing or there twice.
    /// </summary>
    SceneObject Thing(LevelEntry entry) =>
        Places.Object.FindAll<Group>().Single(group => group.Object.Name == $"Place of {entry}").Object.Children[^1];

    /// <summary>
    /// Two things can hide an entry: being switched off makes the object inactive, while making way
    /// turns its place transparent and leaves it active. Both have to be checked.
    /// </summary>
    bool IsSeen(LevelEntry entry) => Thing(entry) is { IsActive: true } thing && thing.Parent!.Get<Group>()!.Alpha > 0;
}
