namespace Glyphora.Client.Levels;

// How a board that holds too many words gets smaller.
public sealed partial class GameLevel
{
    const int MaxTries = 100;

    const int LongestRemoved = 7;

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
    public void WordRemovalWithUncommonWords(int maxCount, int removePercent, IReadOnlyCollection<string>? rareWords,
        IReadOnlyCollection<string> uncommonWords)
    {
        RemoveWords(maxCount, removePercent, rareWords, uncommonWords);
        RemoveWords(maxCount, removePercent, rareWords, staying: []);
    }

    /// <summary>How many of so many answers are to go.</summary>
    internal static int CountRemovals(int answers, int maxCount, int removePercent) =>
        Math.Max(removePercent * answers / 100, answers - maxCount);

    void RemoveWords(int maxCount, int removePercent, IReadOnlyCollection<string>? rareWords,
        IReadOnlyCollection<string> staying)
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
            {
                if (board[i].Length == 3 && board[i] != levelWord && !staying.Contains(board[i]))
                    Move(i);
            }

            counts.Remove(3);
        }

        // Each letter more makes a word half as likely to leave.
        var lengths = new RandomSet { Replacement = true };
        for (var length = 2; length <= LongestRemoved; length++)
        {
            if (counts.ContainsKey(length))
                lengths.Add(length, 1 << (LongestRemoved + 1 - length));
        }

        for (var tries = 0; tries < MaxTries && target > 0 && lengths.Count > 0; tries++)
        {
            // The last word of a length is spared as long as the draw gives others.
            var length = lengths.Roll();
            for (var redraws = 0; redraws < MaxTries && counts[length] == 1; redraws++)
                length = lengths.Roll();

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

        // A length that has run out gives the first word of the board.
        int DrawPosition(int length)
        {
            var left = board.Count(word => word.Length == length);
            if (left == 0)
                return 0;

            var pick = Stage.Current.Dice.Next(left);
            return board.FindIndex(word => word.Length == length && pick-- == 0);
        }
    }
}
