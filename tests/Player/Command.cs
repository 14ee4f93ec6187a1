namespace Glyphora.Player;

/// <summary>One thing that a script can say.</summary>
/// <param name="Form">
/// How it is written: small words as they stand, "up|down" for a choice, CAPITALS for a value, [BRACKETS] for what may
/// be left out.
/// </param>
/// <param name="Do">Gets the choices and the values.</param>
/// <param name="StartsGame">Whether the game is started for it, if it hasn't been yet.</param>
sealed record Command(string Form, Action<List<Word>> Do, bool StartsGame = true)
{
    public string Name => Form.Split(' ')[0];

    /// <returns>The choices and the values, or null when the words are written otherwise.</returns>
    public List<Word>? Read(List<Word> words)
    {
        var parts = Form.Split(' ');
        if (words.Count > parts.Length || words.Count < parts.Count(part => !part.StartsWith('[')))
            return null;

        var values = new List<Word>();
        foreach (var (part, word) in parts.Zip(words))
        {
            var isValue = part.Any(char.IsUpper);
            if (!isValue && (word.IsQuoted || !part.Split('|').Contains(word.Text)))
                return null;
            if (isValue || part.Contains('|'))
                values.Add(word);
        }

        return values;
    }
}
