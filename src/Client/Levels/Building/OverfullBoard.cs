namespace Glyphora.Client;

/// <summary>
/// A board that holds too many words. They leave it for the extra words, short ones first; the level word stays.
/// </summary>
/// <param name="staying">Others that stay.</param>
sealed class OverfullBoard(
    string levelWord, IEnumerable<string> answers, IEnumerable<string> extraWords, IReadOnlyCollection<string> staying)
{
    const int ShortestWord = 2, LongestRemoved = 7;
    const int MaxTries = 100;

    readonly List<string> answers = [.. answers], extraWords = [.. extraWords];

    public IReadOnlyList<string> Answers => answers;
    public IReadOnlyList<string> ExtraWords => extraWords;

    /// <summary>Takes off so many words, or fewer where others have to stay.</summary>
    public void Remove(int wanted)
    {
        var left = answers.CountBy(word => word.Length).ToDictionary();
        if (left.TryGetValue(3, out var threes) && threes < wanted)
        {
            wanted -= RemoveThrees();
            left.Remove(3);
        }

        // Each letter more makes a word half as likely to leave.
        var lengths = new RandomSet { Replacement = true };
        for (var length = ShortestWord; length <= LongestRemoved; length++)
        {
            if (left.ContainsKey(length))
                lengths.Add(length, 1 << (LongestRemoved + 1 - length));
        }

        for (var tries = 0; tries < MaxTries && wanted > 0 && lengths.Count > 0; tries++)
        {
            // The last word of a length is spared as long as the draw gives others.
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

    /// <summary>A length that has run out gives the first word of the board.</summary>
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
