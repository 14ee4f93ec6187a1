namespace Glyphora.Client.Levels;

/// <summary>How a board that holds too many words gets smaller.</summary>
public sealed partial class GameLevel
{
    const int MaxTries = 100;

    // How likely a word of 2, 3, 4, 5, 6 or 7 letters is to leave. Longer words stay.
    static readonly int[] LengthWeights = [64, 32, 16, 8, 4, 2];
    const int ShortestWeighted = 2;

    /// <summary>
    /// Moves answers to the extra words, short ones first and never the level word: as many as
    /// <paramref name="removePercent"/> asks for, or as many as are beyond <paramref name="maxCount"/>.
    /// </summary>
    public void WordRemoval(int maxCount, int removePercent, IReadOnlyCollection<string>? rareWords, Random random) =>
        RemoveWords(maxCount, removePercent, rareWords, staying: [], random);

    /// <summary>
    /// As <see cref="WordRemoval"/>, with the uncommon words staying at first. What is left is then thinned out once
    /// more without regard to them.
    /// </summary>
    public void WordRemovalWithUncommonWords(int maxCount, int removePercent, IReadOnlyCollection<string>? rareWords,
        IReadOnlyCollection<string> uncommonWords, Random random)
    {
        RemoveWords(maxCount, removePercent, rareWords, uncommonWords, random);
        RemoveWords(maxCount, removePercent, rareWords, staying: [], random);
    }

    /// <summary>How many of so many answers are to go.</summary>
    internal static int CountRemovals(int answers, int maxCount, int removePercent) =>
        Math.Max(removePercent * answers / 100, answers - maxCount);

    void RemoveWords(int maxCount, int removePercent, IReadOnlyCollection<string>? rareWords,
        IReadOnlyCollection<string> staying, Random random)
    {
        var levelWord = WordText.Plain(Word);
        var board = WordText.Split(Answers).ToList();
        var extra = WordText.Split(ExtraWords).ToList();
        var target = CountRemovals(board.Count, maxCount, removePercent);

        var counts = new Dictionary<int, int>();
        foreach (var word in board)
            counts[word.Length] = counts.GetValueOrDefault(word.Length) + 1;

        if (counts.TryGetValue(3, out var threes) && threes < target)
        {
            for (var i = board.Count - 1; i >= 0; i--)
                if (board[i].Length == 3 && board[i] != levelWord && !staying.Contains(board[i]))
                    Move(i);
            counts.Remove(3);
        }

        for (var tries = 0; tries < MaxTries && target > 0; tries++)
        {
            if (DrawLength() is not { } length)
                break;

            // The last word of a length is spared as long as the draw gives others.
            for (var redraws = 0; redraws < MaxTries && counts[length] == 1; redraws++)
                length = DrawLength()!.Value;

            var position = DrawPosition(length);
            if (board.Count == 0 || board[position] == levelWord || staying.Contains(board[position]))
                continue;

            counts[length]--;
            Move(position);
        }

        Answers = WordText.Join(rareWords is null ? board : board.Where(word => !rareWords.Contains(word)));
        ExtraWords = WordText.Join(extra);

        void Move(int position)
        {
            extra.Add(board[position]);
            board.RemoveAt(position);
            target--;
        }

        int? DrawLength()
        {
            var total = 0;
            for (var i = 0; i < LengthWeights.Length; i++)
                if (counts.ContainsKey(ShortestWeighted + i))
                    total += LengthWeights[i];
            if (total == 0)
                return null;

            var rest = random.Next(total);
            for (var i = 0; ; i++)
                if (counts.ContainsKey(ShortestWeighted + i) && (rest -= LengthWeights[i]) < 0)
                    return ShortestWeighted + i;
        }

        // A length that has run out gives the first word of the board.
        int DrawPosition(int length)
        {
            var left = board.Count(word => word.Length == length);
            if (left == 0)
                return 0;

            var pick = random.Next(left);
            return board.FindIndex(word => word.Length == length && pick-- == 0);
        }
    }
}
