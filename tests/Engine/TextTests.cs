/*
 * Checks how marked text is read, measured, wrapped and drawn. A Label sits on a scene object and
 * is seen through Shot, which draws the whole stage; Words is measured alone, with no object.
 * Expected widths come from Width, which measures a text unwrapped, so they are ratios and sums
 * and not numbers of a font. Heights count lines of 60 units, the height of a line in the Plain
 * style.
 */
using SkiaSharp;

namespace Glyphora.Engine.Tests;

public class TextTests
{
    static readonly TextStyle Plain = new(50, SKColors.White);

    readonly Stage stage = new(new HeadlessHost());
    readonly Fonts fonts = new();

    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("<b>bold</b> and <i>slanted</i>", "bold and slanted")]
    [InlineData("<color=#F97C40>6</color><COLOR=#F97C40FF>8</COLOR><color=red>!</color>", "68!")]
    [InlineData("<size=90>9</size><size=50%>half</size>", "9half")]
    [InlineData("a < b, c > d <3 <unknown> <color=nothing>", "a < b, c > d <3 <unknown> <color=nothing>")]
    [InlineData("<b>never closed", "never closed")]
    [InlineData("closed</b> only", "closed only")]
    public void Tags_are_taken_out_and_everything_else_stays(string marked, string read)
    {
        // A known tag goes even when its partner is missing. An unknown name or colour leaves the
        // whole tag in the text.
        IText label = new Label(marked, Plain);
        Assert.Equal(read, label.Text);
    }

    [Fact]
    public void Tags_change_the_letters_up_to_their_end()
    {
        new SceneObject("text").Add(new Label("<color=red>I</color>I<color=#0000FF80>I</color>", Plain));
        using var shot = new Shot(stage);
        var bounds = shot.Bounds;
        Assert.Equal(SKColors.Red, shot[bounds.Left + 4, 0]);
        Assert.Equal(SKColors.White, shot[0, 0]);
        // The alpha 80 is 128 of 255, and over black that leaves about 128 of blue.
        Assert.InRange(shot[bounds.Right - 4, 0].Blue, 120, 135);

        // One W and one of double size are three W wide, which is one and a half times WW.
        Assert.Equal(Width("WW") / 2 + Width("WW"), Width("W<size=200%>W</size>"), 1f);
    }

    [Fact]
    public void A_long_text_shrinks_to_its_floor_and_then_wraps()
    {
        var full = Width("COLLECT YOUR REWARD");
        Assert.Equal((1, 1), Fit(full + 1));
        Assert.Equal((0.8f, 1), Fit(full * 0.8f));
        // One line would need a scale of 0.6. That is below the floor of 0.7, so the words stay at
        // 0.7 and take two lines.
        Assert.Equal((0.7f, 2), Fit(full * 0.6f));

        (float Scale, int Lines) Fit(float width)
        {
            using var words = new Words(fonts, "COLLECT YOUR REWARD", Plain).Fit(width, height: 60, smallest: 0.7f);
            Assert.InRange(words.Width, 0, width + 0.1f);
            return (MathF.Round(words.Scale, 1), words.Lines);
        }
    }

    [Fact]
    public void Lines_are_even_and_no_more_than_needed()
    {
        const string text = "Sweep across the letters to make a word now";
        var whole = Width(text);
        using var words = new Words(fonts, text, Plain).Wrap(whole * 0.9f);
        Assert.Equal(2, words.Lines);
        // Filling the first line to the brim could make it up to 0.9 of the whole and leave a
        // short rest. Even lines are each about half.
        Assert.InRange(words.Width, whole * 0.45f, whole * 0.6f);

        using var broken = new Words(fonts, "one\n\nthree", Plain);
        Assert.Equal(3, broken.Lines);

        // No line begins with the mark that French sets apart.
        using var french = new Words(fonts, "Bravo !", Plain).Wrap(Width("Bravo !") - 1);
        // The room is one unit too narrow, but the one space stands before the mark, so there is
        // no place to break.
        Assert.Equal(1, french.Lines);
    }

    [Fact]
    public void Every_script_of_the_game_and_emoji_have_letters()
    {
        // A private code point that the fonts don't have draws the box for missing letters. A
        // letter with the same outline is missing too.
        using var missing = new Words(fonts, "\uE123", Plain).Outline(default);
        foreach (var letter in new[] { "A", "Ä", "ß", "ő", "ệ", "Ж", "Ω", "€", "★", "→", "ש", "ع", "ह" })
        {
            using var outline = new Words(fonts, letter, Plain).Outline(default);
            Assert.NotEqual(missing.ToSvgPathData(), outline.ToSvgPathData());
        }

        // A family is one picture, not three people.
        Assert.Equal(Width("👩"), Width("👩‍👩‍👧"), 0.1f);
        Assert.Equal(Width("🍎") + Width("A A") - Width("A"), Width("🍎 A"), 0.5f); // a space isn't as wide as a picture
        new SceneObject("apple").Add(new Label("🍎", Plain));
        using var shot = new Shot(stage);
        // White letters would have as much blue as red, so this proves a coloured picture.
        Assert.True(shot[0, 0].Red > 2 * shot[0, 0].Blue);
    }

    /// <summary>None of our fonts has Georgian letters. Where the machine has none, they stay empty boxes.</summary>
    [Fact]
    public void Letters_that_our_fonts_lack_come_from_the_machine()
    {
        var machine = SKFontManager.Default;
        var isKnown = machine.FontFamilies.Any(family => new SKFont(machine.MatchFamily(family)).ContainsGlyph('ა'));
        using var missing = new Words(fonts, "\uE123", Plain).Outline(default);
        using var georgian = new Words(fonts, "ა", Plain).Outline(default);
        // Holds on both kinds of machine: with a Georgian font the outlines differ, without one
        // both are the same box.
        Assert.Equal(isKnown, missing.ToSvgPathData() != georgian.ToSvgPathData());

        var width = Width("აბ");
        // The 50 MB of garbage make the collector run and memory be used again, so a font whose
        // bytes were let go would probably measure differently afterwards.
        for (var i = 0; i < 5000; i++)
            Array.Fill(new byte[10_000], (byte)7); // what is read from such a font isn't overwritten
        Assert.Equal(width, Width("აბ"));
        Assert.Equal(Width("A") + Width("აბ") + Width("B"), Width("AაბB"), 0.5f);
    }

    [Theory]
    [InlineData("<color=red>ש</color>לום")]
    [InlineData("לום\n<color=red>ש</color>לום")]
    [InlineData("<color=red>ש</color>לום, שלום!")]
    [InlineData("<color=red>ש</color>לום abc ")]
    public void Hebrew_begins_at_the_right(string text)
    {
        new SceneObject("text") { Size = new(900, 300) }.Add(new Label(text, Plain with { Anchor = Side.Left }));
        using var shot = new Shot(stage);
        // Reads one row of pixels from left to right, through the second line at -30 if there are
        // two. Red has no green, so each bright pixel becomes r or w, and the pattern then tells
        // where the red first letter stands: at the right end, or with abc between white letters.
        var letters = Enumerable.Range(-540, 1080).Select(x => shot[x, text.Contains('\n') ? -30 : 0])
            .Where(colour => colour.Red > 128).Select(colour => colour.Green > 0 ? 'w' : 'r').ToArray();
        Assert.Matches(text.Contains("abc") ? "^w+r+w+$" : "^w+r+$", new string(letters));
    }

    [Fact]
    public void A_text_stands_centred_on_its_capitals_or_at_the_side_it_is_told()
    {
        var box = new SceneObject("box") { Size = new(600, 200) };
        var label = box.Add(new Label("HHH", Plain));
        using (var centred = new Shot(stage))
        {
            Assert.Equal(0, centred.Bounds.MidX, 2f);
            Assert.Equal(0, centred.Bounds.MidY, 2f);
        }

        label.Style = Plain with { Anchor = Side.Left };
        using (var left = new Shot(stage))
            Assert.InRange(left.Bounds.Left, -300, -292);

        label.Style = Plain with { Anchor = Side.Right };
        using var right = new Shot(stage);
        Assert.InRange(right.Bounds.Right, 292, 300);
    }

    [Fact]
    public void What_players_wrote_ends_where_its_place_does()
    {
        new SceneObject("name") { Size = new(200, 60) }.Add(
            new Label(new string('H', 40), Plain with { Anchor = Side.Left }) { HasTags = false, Wraps = false });
        using var shot = new Shot(stage);
        Assert.InRange(shot.Bounds.Right, 90, 100);
    }

    [Fact]
    public void A_word_without_an_end_goes_on_in_the_next_line_and_others_stay_whole()
    {
        var text = $"See unbroken {new string('W', 30)} ends";
        var label = new SceneObject("chat").Add(new Label(text, Plain) { BreaksWords = true });
        var room = Width("See unbroken") + 1;
        var size = label.PreferredSize(room);
        Assert.InRange(size.X, Width("See unbroken"), room);
        // The tolerance allows one line more than the bare division, since whole words leave room
        // at the ends of lines.
        Assert.Equal(60 * MathF.Ceiling(Width(text) / room), size.Y, 61f);

        label.Object.Size = size;
        using var shot = new Shot(stage);
        Assert.InRange(shot.Bounds.Width, room * 0.9f, room);
        Assert.InRange(shot.Bounds.Height, size.Y - 60, size.Y);
    }

    [Fact]
    public void A_label_tells_the_room_it_would_like()
    {
        var label = new SceneObject("box") { Size = new(400, 20) }.Add(new Label("Sweep across the letters", Plain));
        Assert.Equal(Width("Sweep across the letters"), label.PreferredWidth, 0.1f);
        // In a box 400 wide the text takes two lines, 2 * 60, however low the box is; the width
        // above is that of a single line.
        Assert.Equal(120, label.PreferredHeight, 0.1f);
    }

    [Fact]
    public void Painters_write_the_same_letters_as_labels()
    {
        var style = Plain with { Edge = SKColors.Red, EdgeWidth = 4, Drop = 4, Foot = SKColors.Gold, Spacing = 3 };
        var text = new SceneObject("text") { Size = new(400, 100) };
        var label = text.Add(new Label("PLAY Ä", style));
        using var labelled = new Shot(stage);
        label.Remove();

        var letters = new Lettering();
        text.Add(new Painted((canvas, box) => letters.Write(canvas, "PLAY Ä", new(box.MidX, box.MidY), style)));
        using var painted = new Shot(stage);
        Assert.True(labelled.Pixels.SequenceEqual(painted.Pixels));
        // Two black pictures would be equal too, so this makes sure that something was drawn.
        Assert.True(labelled.Bounds.Width > 100);
    }

    float Width(string text)
    {
        using var words = new Words(fonts, text, Plain);
        return words.Width;
    }
}
