using System.Collections;
using System.Runtime.CompilerServices;
using System.Text;

namespace Glyphora.Client;

/// <summary>
/// A list of words of one length, in upper case, stored as one long run of letters. The lists are read while the game
/// starts, and every new level searches all of them, so the methods that run for each word are optimised from the first
/// call.
/// </summary>
public sealed class WordList : IReadOnlyList<string>
{
    readonly int length;
    readonly char[] letters;

    // One number for each word, with a bit for each letter in it. Comparing these rules out most words quickly.
    readonly uint[] masks;

    // This is made only when a word is looked up. In the long lists of rare words, that hardly ever happens.
    readonly Lazy<Dictionary<string, int>> positions;

    WordList(int length, char[] letters)
    {
        this.length = length;
        this.letters = letters;
        masks = FindMasks();
        positions = new(FindPositions);
    }

    public int Count => masks.Length;
    public string this[int index] => new(WordAt(index));

    /// <summary>
    /// Reads a JSON array of words, which are plain letters between quotation marks. A general JSON reader would slow
    /// down the start of the game.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static WordList Parse(int length, byte[] json)
    {
        var letters = Encoding.UTF8.GetString(json).ToUpperInvariant().ToCharArray();
        var used = 0;
        var end = 0;
        var isInWord = false;
        foreach (var letter in letters)
        {
            if (letter != '"')
            {
                if (isInWord)
                    letters[used++] = letter;
                continue;
            }

            if (isInWord && used != end)
                throw new InvalidDataException($"A word of another length stands among those of {length} letters.");
            isInWord = !isInWord;
            end = used + length;
        }

        return new WordList(length, letters[..used]);
    }

    public bool Contains(string word) => positions.Value.ContainsKey(word);

    /// <summary>The position of the word, or -1.</summary>
    public int IndexOf(string word) => positions.Value.GetValueOrDefault(word, -1);

    /// <summary>Every word that the letters can spell, in the order of the list.</summary>
    public IEnumerable<string> FindSpellable(string from)
    {
        for (var i = NextSpellable(from, 0); i >= 0; i = NextSpellable(from, i + 1))
            yield return this[i];
    }

    public IEnumerator<string> GetEnumerator()
    {
        for (var i = 0; i < Count; i++)
            yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    ReadOnlySpan<char> WordAt(int index) => letters.AsSpan(index * length, length);

    /// <summary>The next word from a position on that the letters can spell, or -1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    int NextSpellable(string from, int start)
    {
        var missing = ~Mask(from);
        for (var i = start; i < masks.Length; i++)
        {
            if ((masks[i] & missing) == 0 && LetterBag.CanSpell(from, WordAt(i)))
                return i;
        }

        return -1;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    uint[] FindMasks()
    {
        var found = new uint[letters.Length / length];
        for (var i = 0; i < found.Length; i++)
            found[i] = Mask(WordAt(i));
        return found;
    }

    Dictionary<string, int> FindPositions()
    {
        var found = new Dictionary<string, int>(Count);
        for (var i = 0; i < Count; i++)
            found.TryAdd(this[i], i);
        return found;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static uint Mask(ReadOnlySpan<char> word)
    {
        var mask = 0u;
        foreach (var letter in word)
            mask |= 1u << (letter & 31);
        return mask;
    }
}
