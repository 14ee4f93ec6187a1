namespace Glyphora.Client;

/// <summary>
/// Removes words from a board that has too many. They become extra words, short ones first; the level word stays.
/// </summary>
/// <param name="staying">Other words that stay on the board.</param>
sealed class OverfullBoard(
    string levelWord, IEnumerable<string> answers, IEnumerable<string> extraWords, IReadOnlyCollection<string> staying)
{
    const int ShortestWord = 2, LongestRemoved = 7;
    const int MaxTries = 100;

    readonly List<string> answers = [.. answers], extraWords = [.. extraWords];

    public IReadOnlyList<string> Answers => answers;
    public IReadOnlyList<string> ExtraWords => extraWords;

    /// <summary>Removes this many words, or fewer if too many of them have to stay.</summary>
    public void Remove(int wanted)
    {
        var left = answers.CountBy(word => word.Length).ToDictionary();
        if (left.TryGetValue(3, out var threes) && threes < wanted)
        {
            wanted -= RemoveThrees();
            left.Remove(3);
        }

        // With each additional letter, a word is half as likely to be removed.
        var lengths = new RandomSet { Replacement = true };
        for (var length = ShortestWord; length <= LongestRemoved; length++)
        {
            if (left.ContainsKey(length))
                lengths.Add(length, 1 << (LongestRemoved + 1 - length));
        }

        for (var tries = 0; tries < MaxTries && wanted > 0 && lengths.Count > 0; tries++)
        {
            // The last word of a length stays if the draw gives another length.
            var length = lengths.Roll();
            for (var redraws = 0; redraws < MaxTries && left[length] == 1; redraws++)
                length = lengths.Roll();

            var position = DrawPosition(length);
            if (answers.Count == 0 || !MayLeave(answers[position]))
                continue;

            Move(position);
            left[length]--;
            wanted--;
        }
    }

    int RemoveThrees()
    {
        var before = answers.Count;
        for (var i = answers.Count - 1; i >= 0; i--)
        {
            if (answers[i].Length == 3 && MayLeave(answers[i]))
                Move(i);
        }

        return before - answers.Count;
    }

    /// <summary>The position of a random word of this length, or of the board's first word if there is none.</summary>
    int DrawPosition(int length)
    {
        var count = answers.Count(word => word.Length == length);
        if (count == 0)
            return 0;

        var pick = Stage.Current.Dice.Next(count);
        return answers.FindIndex(word => word.Length == length && pick-- == 0);
    }

    bool MayLeave(string word) => word != levelWord && !staying.Contains(word);

    void Move(int position)
    {
        extraWords.Add(answers[position]);
        answers.RemoveAt(position);
    }
}
