namespace Glyphora.Client.Tests;

public class PraiseTests : BoardFixture
{
    const string Answers = "BOB|ORB|ROB|CORE|LOBE|COBBLER";

    static TextPreview Preview => TextPreview.Instance!;

    GoldenApplesFeedbackWord Praise => Stage.Scenes.FindAll<GoldenApplesFeedbackWord>().Single();

    [Fact]
    public void The_last_word_its_praise_and_one_compliment_take_turns()
    {
        Play("COBBLER", Answers);
        foreach (var word in Answers.Split('|'))
            Sweep(word);

        var (turns, line) = (new List<string>(), Board.Lines[^1]);
        while (!MainController.Instance!.IsGameComplete)
        {
            var isWaiting = line.Cells.Any(cell => !cell.HasLetter);
            Assert.True(!isWaiting || Preview.Width > 0, "A letter is neither in the preview nor on its way.");
            turns.Add($"{(isWaiting ? "word" : "")}{(Praise.Width > 0 ? "streak" : "")}" +
                $"{(Board.Compliment!.Width > 0 ? "compliment" : "")}");
            Frames(1);
        }

        var changes = turns.Where((turn, frame) => turn != "" && turn != turns.ElementAtOrDefault(frame - 1));
        Assert.Equal(["word", "streak", "compliment"], changes);
    }

    [Fact]
    public void The_next_word_sends_off_the_letters_that_still_wait()
    {
        Play("COBBLER", Answers);
        Sweep("COBBLER");
        Assert.False(Board.Lines[^1].Cells[^1].HasLetter);

        Preview.Show("R");
        Frames(2);
        Assert.All(Board.Lines[^1].Cells, cell => Assert.True(cell.HasLetter));
        Seconds(1);
        Assert.Equal(("R", true), (Preview.Text, Praise.Width > 0)); // the praise stands above
        Seconds(2);
        Assert.Equal(("R", 0), (Preview.Text, Praise.Width));
    }
}
