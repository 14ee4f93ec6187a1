namespace Glyphora.Minigames.WordFill;

/// <summary>The first two boards: one teaches the theme's words, the next that other words bring time.</summary>
public sealed class WordFillFTUXManager
{
    public const int Levels = 2, Size = 6, Seconds = 30;

    /// <param name="Extra">A word of the board that is none of its answers.</param>
    sealed record Board(string Category, Trace[] Answers, Trace? Extra);

    /// <param name="Cells">Row by row from the top, counted from 0.</param>
    public sealed record Trace(string Word, int[] Cells);

    readonly Board[] boards = MinigameFiles.Lesson<Board[]>("word-fill");
    readonly Queue<(Trace Word, string Message)> steps = [];

    /// <summary>While there is one, no other word is taken and the time stands still.</summary>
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
