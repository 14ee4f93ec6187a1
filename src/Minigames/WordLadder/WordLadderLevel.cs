namespace Glyphora.Minigames.WordLadder;

/// <summary>
/// The way from one word to another, a letter at a time. Every word on the way has to be a known one.
/// </summary>
public sealed class WordLadderLevel(string startingWord, string requiredWord, IReadOnlySet<string> validWords)
{
    public const int MaxFoundWords = 5;

    readonly Queue<string> ladder = [];

    public string StartingWord { get; } = startingWord;

    public string RequiredWord => requiredWord;

    public string ChosenWord { get; private set; } = startingWord;

    /// <summary>The last words before the present one, the oldest first. None of them can be made again.</summary>
    public IReadOnlyCollection<string> Ladder => ladder;

    public bool IsComplete => ChosenWord == RequiredWord;

    /// <summary>The letters that make a new word at this place, from A to Z.</summary>
    public List<char> GenerateLettersForTappedLetter(int index) =>
        [.. Changes(ChosenWord, index).Select(word => word[index])];

    public void SubmitLetter(int index, char letter)
    {
        ladder.Enqueue(ChosenWord);
        if (ladder.Count > MaxFoundWords)
            ladder.Dequeue();
        ChosenWord = With(ChosenWord, index, letter);
    }

    /// <summary>The next word on a shortest way to the required one; null where there is no way.</summary>
    public string? NextStep()
    {
        Dictionary<string, string?> firstSteps = new() { [ChosenWord] = null };
        for (Queue<string> open = new([ChosenWord]); open.TryDequeue(out var word) && word != RequiredWord;)
        {
            foreach (var next in Enumerable.Range(0, word.Length).SelectMany(index => Changes(word, index)))
            {
                if (firstSteps.TryAdd(next, firstSteps[word] ?? next))
                    open.Enqueue(next);
            }
        }

        return firstSteps.GetValueOrDefault(RequiredWord);
    }

    public override string ToString() => $"[WordLadderLevel: StartingWord={StartingWord}, RequiredWord={RequiredWord}]";

    static string With(string word, int index, char letter) => $"{word[..index]}{letter}{word[(index + 1)..]}";

    IEnumerable<string> Changes(string word, int index) => Enumerable.Range('A', 26)
        .Select(letter => With(word, index, (char)letter))
        .Where(other => other != word && validWords.Contains(other) && !ladder.Contains(other));
}
