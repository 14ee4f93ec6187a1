namespace Glyphora.Client;

// How a board that holds too many words gets smaller.
public sealed partial class GameLevel
{
    /// <summary>
    /// Moves answers to the extra words, short ones first and never the level word: as many as
    /// <paramref name="removePercent"/> asks for, or as many as are beyond <paramref name="maxCount"/>.
    /// </summary>
    public void WordRemoval(int maxCount, int removePercent, IReadOnlyCollection<string>? rareWords) =>
        RemoveWords(maxCount, removePercent, rareWords, staying: []);

    /// <summary>
    /// As <see cref="WordRemoval"/>, with the uncommon words staying at first. What is left is then thinned out once
    /// more without regard to them.
    /// </summary>
    public void WordRemovalWithUncommonWords(
        int maxCount, int removePercent, IReadOnlyCollection<string>? rareWords,
        IReadOnlyCollection<string> uncommonWords)
    {
        RemoveWords(maxCount, removePercent, rareWords, uncommonWords);
        RemoveWords(maxCount, removePercent, rareWords, staying: []);
    }

    /// <summary>How many of so many answers are to go.</summary>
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
