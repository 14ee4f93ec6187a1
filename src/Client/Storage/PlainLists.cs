/*
 * Writes lists of ints and texts straight to Stage.Settings and reads them back. Both kinds begin
 * with a marker byte, which the getters check after Block has decoded the Base64. A missing key
 * gives an empty array, and so does damaged data, with an error in the log.
 */
using System.Runtime.InteropServices;

namespace Glyphora.Client;

/// <summary>
/// Stores lists as settings that aren't enciphered: a block of bytes in Base64, which begins with the type of the list.
/// For texts, the block contains their lengths, and the texts follow after a "|".
/// </summary>
public static class PlainLists
{
    const byte Numbers = 1, Texts = 3;

    public static void SetInts(string key, IEnumerable<int> list) =>
        Stage.Settings.SetString(key, Convert.ToBase64String([Numbers, .. MemoryMarshal.AsBytes<int>([.. list])]));

    public static int[] GetInts(string key)
    {
        if (!Stage.Settings.HasKey(key))
            return [];

        // The pattern also fails on the empty block that stands for malformed Base64. An empty
        // list is stored as the marker alone and reads back as empty.
        return Block(Stage.Settings.GetString(key)) is [Numbers, .. var bytes] && bytes.Length % sizeof(int) == 0
            ? MemoryMarshal.Cast<byte, int>(bytes).ToArray()
            : Corrupt<int>(key);
    }

    public static void SetTexts(string key, IReadOnlyList<string?> list)
    {
        // Nulls must be ruled out first, since the next test reads each length. A refused list
        // leaves the stored one unchanged.
        if (list.Contains(null))
            Log.Error($"Can't save null entries in the string array when setting {key}");
        else if (list.Any(text => text!.Length > byte.MaxValue))
            Log.Error($"Strings cannot be longer than 255 characters when setting {key}");
        else
        {
            // "ab", "" and "c" give the bytes 3, 2, 0, 1 and are stored as "AwIAAQ==|abc".
            var lengths = Convert.ToBase64String([Texts, .. list.Select(text => (byte)text!.Length)]);
            Stage.Settings.SetString(key, $"{lengths}|{string.Concat(list)}");
        }
    }

    public static string[] GetTexts(string key)
    {
        if (!Stage.Settings.HasKey(key))
            return [];
        // Base64 has no "|", so the first one ends the lengths, and the texts may contain more.
        if (Stage.Settings.GetString(key).Split('|', 2) is not [{ Length: > 3 } head, var all])
            return Corrupt<string>(key);
        if (Block(head) is not [Texts, .. var lengths])
        {
            Log.Error($"{key} is not a string array");
            return [];
        }

        // The slices share this position and must be cut in order: lengths 2, 0, 1 give 0..2, 2..2
        // and 2..3. The sum is checked first so that no slice runs past the end.
        var end = 0;
        return lengths.Sum(length => length) <= all.Length
            ? [.. lengths.Select(length => all[end..(end += length)])]
            : Corrupt<string>(key);
    }

    static byte[] Block(string text)
    {
        var block = new byte[text.Length];
        return Convert.TryFromBase64String(text, block, out var length) ? block[..length] : [];
    }

    static T[] Corrupt<T>(string key)
    {
        Log.Error($"Corrupt preference file for {key}");
        return [];
    }
}
