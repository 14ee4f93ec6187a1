using System.Collections;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Glyphora.Client.Levels;

/// <summary>
/// Words of one length in upper case, one after the other in a single run of letters. Finding a word, and finding
/// those that a handful of letters can spell, takes no text apart. Lists are read once, before the game has warmed up:
/// what runs for each of their words is optimised from the first call.
/// </summary>
public sealed class WordList : IReadOnlyList<string>
{
    const int LongestWord = 32;

    readonly char[] letters;

    // One bit for each letter a word holds, to rule out most words at a glance.
    readonly uint[] masks;

    // Where each word stands, found by its hash: position + 1, or 0 for a free place.
    readonly int[] places;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    WordList(int length, char[] letters)
    {
        Length = length;
        this.letters = letters;
        Count = letters.Length / length;
        masks = new uint[Count];
        places = new int[(int)BitOperations.RoundUpToPowerOf2((uint)Count * 2 + 1)];
        for (var i = 0; i < Count; i++)
        {
            var word = WordAt(i);
            masks[i] = Mask(word);
            var place = PlaceOf(word);
            if (places[place] == 0)
                places[place] = i + 1;
        }
    }

    public int Length { get; }
    public int Count { get; }
    public string this[int index] => new(WordAt(index));

    /// <summary>Reads a JSON array of words.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static WordList Parse(int length, ReadOnlySpan<byte> json)
    {
        // A word takes at least its letters and a pair of quotes.
        var letters = new char[json.Length / (length + 2) * length + length];
        var used = 0;
        var reader = new Utf8JsonReader(json);
        Span<char> word = stackalloc char[LongestWord];
        while (reader.Read())
        {
            if (reader.TokenType != JsonTokenType.String)
                continue;
            if (reader.ValueSpan.Length > LongestWord || reader.CopyString(word) != length)
                throw new InvalidDataException($"\"{reader.GetString()}\" stands among the words of {length} letters.");

            ((ReadOnlySpan<char>)word[..length]).ToUpperInvariant(letters.AsSpan(used));
            used += length;
        }

        return new WordList(length, letters[..used]);
    }

    public bool Contains(ReadOnlySpan<char> word) => IndexOf(word) >= 0;

    /// <summary>The position of the word, or -1.</summary>
    public int IndexOf(ReadOnlySpan<char> word) => word.Length == Length ? places[PlaceOf(word)] - 1 : -1;

    /// <summary>Adds every word that the letters can spell, in the order of the list and each one once.</summary>
    public void CollectSpellable(ReadOnlySpan<char> from, ICollection<string> found)
    {
        for (var i = FindSpellable(from, 0); i >= 0; i = FindSpellable(from, i + 1))
            if (IndexOf(WordAt(i)) == i)
                found.Add(this[i]);
    }

    /// <summary>How many words the letters can spell.</summary>
    public int CountSpellable(ReadOnlySpan<char> from)
    {
        var count = 0;
        for (var i = FindSpellable(from, 0); i >= 0; i = FindSpellable(from, i + 1))
            count++;
        return count;
    }

    public IEnumerator<string> GetEnumerator()
    {
        for (var i = 0; i < Count; i++)
            yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    ReadOnlySpan<char> WordAt(int index) => letters.AsSpan(index * Length, Length);

    /// <summary>The next word from a position on that the letters can spell, or -1.</summary>
    int FindSpellable(ReadOnlySpan<char> from, int start)
    {
        var missing = ~Mask(from);
        var allMissing = new Vector<uint>(missing);
        var i = start;
        while (i < Count)
        {
            // Several words at once, as long as each of them holds a letter that is missing.
            if (i + Vector<uint>.Count <= Count
                && !Vector.EqualsAny(new Vector<uint>(masks, i) & allMissing, Vector<uint>.Zero))
            {
                i += Vector<uint>.Count;
                continue;
            }

            var end = Math.Min(i + Vector<uint>.Count, Count);
            for (; i < end; i++)
                if ((masks[i] & missing) == 0 && LetterBag.CanSpell(from, WordAt(i)))
                    return i;
        }

        return -1;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    int PlaceOf(ReadOnlySpan<char> word)
    {
        var hash = 0u;
        foreach (var letter in word)
            hash = hash * 31 + letter;

        for (var place = (int)(hash * 2654435769 >> 7); ; place++)
        {
            place &= places.Length - 1;
            if (places[place] == 0 || word.SequenceEqual(WordAt(places[place] - 1)))
                return place;
        }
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

/// <summary>What a handful of letters can spell.</summary>
public static class LetterBag
{
    const int MostLetters = 32;

    /// <summary>Each letter serves once, and must be the very same character.</summary>
    public static bool CanSpell(ReadOnlySpan<char> letters, ReadOnlySpan<char> word)
    {
        if (word.Length > letters.Length)
            return false;

        Span<char> left = letters.Length <= MostLetters ? stackalloc char[letters.Length] : new char[letters.Length];
        letters.CopyTo(left);
        foreach (var letter in word)
        {
            var position = left.IndexOf(letter);
            if (position < 0)
                return false;
            left[position] = '\0';
        }

        return true;
    }
}
