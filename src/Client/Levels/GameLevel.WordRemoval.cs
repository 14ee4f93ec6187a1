namespace Glyphora.Client;

// This part removes words from a board that has too many.
public sealed partial class GameLevel
{
    /// <summary>
    /// Moves answers to the extra words, short ones first and never the level word: as many as
    /// <paramref name="removePercent"/> asks for, or as many as are beyond <paramref name="maxCount"/>.
    /// </summary>
    /// <param name="keptWord">Another answer that stays.</param>
    public void WordRemoval(
        int maxCount, int removePercent, IReadOnlyCollection<string>? rareWords, string keptWord = "") =>
        RemoveWords(maxCount, removePercent, rareWords, staying: [keptWord]);

    /// <summary>
    /// Does the same as <see cref="WordRemoval"/>, but keeps the uncommon words. If too many words are left, it then
    /// removes others, including uncommon ones.
    /// </summary>
    public void WordRemovalWithUncommonWords(
        int maxCount, int removePercent, IReadOnlyCollection<string>? rareWords,
        IReadOnlyCollection<string> uncommonWords)
    {
        RemoveWords(maxCount, removePercent, rareWords, uncommonWords);
        RemoveWords(maxCount, removePercent, rareWords, staying: []);
    }

    /// <summary>How many answers have to be removed.</summary>
    internal static int CountRemovals(int answers, int maxCount, int removePercent) =>
        Math.Max(removePercent * answers / 100, answers - maxCount);

    void RemoveWords(
        int maxCount, int removePercent, IReadOnlyCollection<string>? rareWords, IReadOnlyCollection<string> staying)
    {
        var answers = WordText.Split(Answers);
        var board = new OverfullBoard(WordText.Plain(Word), answers, WordText.Split(ExtraWords), staying);
        board.Remove(CountRemovals(answers.Length, maxCount, removePercent));
        Answers = WordText.Join(board.Answers.Where(word => rareWords?.Contains(word) != true));
        ExtraWords = WordText.Join(board.ExtraWords);
    }
}
