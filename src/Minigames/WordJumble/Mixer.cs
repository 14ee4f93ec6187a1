namespace Glyphora.Minigames.WordJumble;

/// <summary>Mixes the letters of a word. Players read them as a row, which must not be a foul word.</summary>
/// <param name="refused">Words in capitals that must not appear. "STEAL*" stands for every word that begins so.</param>
public sealed class Mixer(IReadOnlyList<string> refused)
{
    const int MostTries = 100; // there may be no other order

    public string Mix(string word)
    {
        var letters = word.ToCharArray();
        for (var tries = 0; tries < MostTries; tries++)
        {
            letters.Shuffle();
            if (new string(letters) is var mixed && mixed != word && !IsFoul(mixed))
                return mixed;
        }

        return word;
    }

    bool IsFoul(string row) => !Objectionable.Valid(row.ToLowerInvariant()) || refused.Any(entry =>
        entry.EndsWith('*') ? row.StartsWith(entry[..^1], StringComparison.Ordinal) : row == entry);
}
