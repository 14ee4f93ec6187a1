/*
 * Checks how the praise for a found word shares the screen with the word preview above the board.
 * The tests sweep whole words, or spell one without letting go, then step the clock and look at
 * the width of the praise, the text of the preview and the letters in the cells. Together they fix
 * when praise waits, when it moves above a word and when it gives way.
 */
namespace Glyphora.Client.Tests;

public class PraiseTests : BoardFixture
{
    /// <summary>
    /// COBBLER stands last, so its line is the last one of the board, which the tests reach with
    /// ^1.
    /// </summary>
    const string Answers = "BOB|ORB|ROB|CORE|LOBE|COBBLER";

    static TextPreview Preview => TextPreview.Instance!;

    bool IsComplimented => !Board.Compliment!.IsAvailable;

    GoldenApplesFeedbackWord Praise => Stage.Scenes.FindAll<GoldenApplesFeedbackWord>().Single();

    [Fact]
    public void The_last_word_and_its_praise_take_turns()
    {
        Play("COBBLER", Answers);
        foreach (var word in Answers.Split('|'))
            Sweep(word);

        // One entry is made for each frame: "word" while letters are missing, "streak" while
        // praise shows, "wordstreak" if both happen at once, and empty for neither.
        var (turns, line) = (new List<string>(), Board.Lines[^1]);
        while (!MainController.Instance!.IsGameComplete)
        {
            var isWaiting = line.Cells.Any(cell => !cell.HasLetter);
            Assert.True(!isWaiting || Preview.Width > 0, "A letter is neither in the preview nor on its way.");
            turns.Add($"{(isWaiting ? "word" : "")}{(Praise.Width > 0 ? "streak" : "")}");
            Frames(1);
        }

        // Empty frames and repeats of the frame before are dropped, so word, word, empty, streak,
        // streak becomes word, streak. An overlap would leave "wordstreak" here and fail.
        var changes = turns.Where((turn, frame) => turn != "" && turn != turns.ElementAtOrDefault(frame - 1));
        Assert.Equal(["word", "streak"], changes);
        Assert.True(IsComplimented); // once more, before the window would hide it
    }

    [Fact]
    public void The_third_word_in_a_row_brings_a_compliment_at_once_and_the_next_word_leaves_it()
    {
        Play("COBBLER", Answers);
        Sweep("BOB");
        Sweep("ORB");
        Assert.False(IsComplimented);
        Sweep("ROB");
        Assert.True(IsComplimented);
        // A word begun right after the compliment must not end it; only its own time does.
        Preview.Show("C");
        Frames(2);
        Assert.True(IsComplimented);
        Seconds(1.2);
        Assert.False(IsComplimented);
    }

    [Fact]
    public void The_earlier_praise_explains_the_apples_when_the_player_pauses()
    {
        SettingsHandler.Instance.OnServerUpdate(Json.ReadObject("""{"streak_improvements": {"str_imp_s": false}}"""));
        Play("COBBLER", Answers);
        foreach (var word in new[] { "BOB", "ORB", "ROB" })
        {
            // One second after a word is too short a pause for the popup; two more after the last
            // word are enough.
            Sweep(word);
            Seconds(1);
            Assert.Null(Stage.Scenes.Find<TZGoldenApplesInfoPopup>());
        }

        Seconds(2);
        Assert.NotNull(Stage.Scenes.Find<TZGoldenApplesInfoPopup>());
    }

    [Fact]
    public void The_next_word_sends_off_the_letters_that_still_wait()
    {
        Play("COBBLER", Answers);
        Sweep("COBBLER");
        Assert.False(Board.Lines[^1].Cells[^1].HasLetter);

        // Beginning a new word fills the cells at once, without any time passing for the letters'
        // flight.
        Spell("R");
        Assert.All(Board.Lines[^1].Cells, cell => Assert.True(cell.HasLetter));
        Seconds(1);
        Assert.Equal(("R", true), (Preview.Text, Praise.Width > 0)); // the praise stands above
        Seconds(2);
        Assert.Equal(("R", 0), (Preview.Text, Praise.Width));
    }

    [Fact]
    public void Praise_never_comes_over_a_word_that_was_begun_a_moment_before()
    {
        Play("COBBLER", Answers);
        Sweep("BOB");
        Until(() => Preview.Held == null);
        Seconds(0.2); // the praise is on its way
        Assert.Equal(0, Praise.Width);

        Spell("R");
        Assert.True(Praise.Width > 0);
        Frames(1);
        var word = Preview.Object.AtWorld(default).Y;
        // World Y grows upwards, so each area of the praise has its top above the preview.
        Assert.All(Praise.Object.Find<Momentary>()!.Areas, area => Assert.True(area.Top > word));
    }

    [Fact]
    public void Who_spells_fast_sees_the_praise_for_each_word()
    {
        Play("COBBLER", Answers);
        Sweep("BOB");
        Spell("ORB"); // the first praise comes above it
        Assert.True(Praise.Width > 0);
        Release("ORB");
        Until(() => Preview.Held == null);
        Spell("RO", pace: 2);
        // RO is still held here, so the second praise has to appear without waiting for the
        // release.
        Until(() => Praise.Object.Find<Label>()!.Text == "NICE");
    }

    [Fact]
    public void Praise_that_has_hardly_stood_moves_above_the_next_word()
    {
        Play("COBBLER", Answers);
        Sweep("BOB");
        Until(() => Praise.Width > 0);
        Seconds(0.2);
        Spell("RO", pace: 2);
        Frames(1);
        var word = Preview.Object.AtWorld(default).Y;
        Assert.All(Praise.Object.Find<Momentary>()!.Areas, area => Assert.True(area.Top > word));
        Assert.True(Praise.Width > 0);
        Release("RO");

        // The first praise has to be gone before ORB, or the wait below would end on the old one.
        Seconds(3);
        Sweep("ORB");
        Until(() => Praise.Width > 0);
        Seconds(0.8);
        // After 0.2 seconds the praise was kept and moved; after 0.8 the next word removes it.
        Spell("RO", pace: 2);
        Assert.Equal(0, Praise.Width); // it has been seen
    }
}
