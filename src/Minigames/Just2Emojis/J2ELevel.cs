namespace Glyphora.Minigames.Just2Emojis;

/// <summary>Two pictures, and the word or phrase that they stand for.</summary>
public sealed class J2ELevel
{
    /// <summary>The most characters of several words that stand in one line.</summary>
    const int LongestLine = 10;

    readonly int levelIndex;

    public J2ELevel(int levelIndex, string answer, IReadOnlyList<string> emojis)
    {
        this.levelIndex = levelIndex;
        Answer = answer.ToUpperInvariant();
        Emojis = emojis;
        List<char> letters = [.. StrippedAnswer];
        letters.Shuffle();
        LettersSet = letters;
    }

    public string Answer { get; }

    public string StrippedAnswer => Answer.Replace(" ", "");

    /// <summary>The pictures, as keys of <see cref="EmojiManagerMinigames"/>.</summary>
    public IReadOnlyList<string> Emojis { get; }

    /// <summary>The answer's letters, shuffled.</summary>
    public IReadOnlyList<char> LettersSet { get; }

    /// <summary>How the answer lies in the tray.</summary>
    public string[] Lines => Answer.Split(' ') switch
    {
        var words when words.Length == 1 || Answer.Length <= LongestLine => [Answer],
        [var first, var second, var third] when first.Length + second.Length > LongestLine =>
            [first, $"{second} {third}"],
        var words => [.. words.Chunk((words.Length + 1) / 2).Select(line => string.Join(' ', line))],
    };

    /// <summary>The most letters that a level may have for a player who has come so far.</summary>
    public static int GetNumberOfLettersForIndex(int playerLevel) => Keyboard.KeysAt(playerLevel);

    public static int GetNumberOfTilesForLetters(int letters) =>
        Keyboard.Layouts.FirstOrDefault(tiles => tiles >= letters, Keyboard.Layouts[^1]);

    public override string ToString() => $"Level index: {levelIndex}, Answer: {Answer}, " +
        $"Letterblocks: {Json.Write(LettersSet.Select(letter => $"{letter}"))}, Emojis: {Json.Write(Emojis)}";
}
