namespace Glyphora.Minigames.WordFill;

/// <summary>
/// The lessons on the first two boards. One teaches to find the words of the theme, the other that more words bring
/// time.
/// </summary>
public sealed class WordFillFTUXManager
{
    public const int Levels = 2, Size = 6, Seconds = 30;

    /// <param name="Extra">A word on the board that isn't one of the answers.</param>
    sealed record Board(string Category, Trace[] Answers, Trace? Extra);

    /// <param name="Cells">The cells of the word, counted from 0, row by row from the top.</param>
    public sealed record Trace(string Word, int[] Cells);

    readonly Board[] boards = MinigameFiles.Lesson<Board[]>("word-fill");
    readonly Queue<(Trace Word, string Message)> steps = [];

    /// <summary>
    /// The word that the lesson asks for. While there is one, no other is accepted, and the time stands still.
    /// </summary>
    public Trace? RequiredFtuxAnswer => steps.TryPeek(out var step) ? step.Word : null;

    public string? Message => steps.TryPeek(out var step) ? step.Message : null;

    /// <returns>The lesson's board; null for a level that has none.</returns>
    public (WordFillLevel Board, string Category, float Seconds)? SetLevel(int level)
    {
        steps.Clear();
        if (level >= Levels)
            return null;

        var (category, answers, extra) = boards[level];
        if (extra != null)
            steps.Enqueue((extra, Texts.Say("fill_lesson_extra", "Extra words award more time!")));
        else
        {
            steps.Enqueue((answers[0], Texts.Say("fill_lesson_theme", "Find words that match the theme")));
            steps.Enqueue((answers[1], Texts.Say("fill_lesson_every", "Complete levels by finding every word")));
        }

        var board = new WordFillLevel(Size);
        foreach (var (word, cells) in answers)
            board.Write(word, cells);
        return (board, category, Seconds);
    }

    public void FtuxProceed() => steps.TryDequeue(out _);
}
