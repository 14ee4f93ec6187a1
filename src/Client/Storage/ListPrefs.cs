/*
 * Turns arrays and small vector values into text for a setting, and back. A typed setter puts a
 * type byte before the raw bytes of the elements, and Store writes the block to CPlayerPrefs as
 * Base64. A getter takes it back through Load and checks length and type before it reinterprets
 * the bytes; a block that fails gives an empty array and an error in the log. Lists of texts go
 * through PlayerPrefsExtension instead, which writes readable text to Stage.Settings.
 */
using System.Collections;
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// Stores lists, points and colours as settings. Lists of texts are plain JSON. Everything else is enciphered as a
/// block of bytes: first the type, then the elements, each with its lowest byte first.
/// </summary>
public static class CryptoPlayerPrefsX
{
    /// <summary>
    /// The values are stored as the first byte of a block, from 0 for Float to 7 for Color. Moving
    /// or removing a member would make lists already stored read as another type.
    /// </summary>
    enum ArrayType : byte
    {
        Float,
        Int32,
        Bool,
        String,
        Vector2,
        Vector3,
        Quaternion,
        Color,
    }

    public static bool SetBool(string name, bool value) => Log.Try(
        () => CPlayerPrefs.SetBool(name, value), $"The setting {name} could not be stored");

    public static bool GetBool(string name, bool defaultValue = false) => CPlayerPrefs.GetBool(name, defaultValue);

    /// <summary>
    /// The result is true whenever the call returns. Unlike the typed arrays, an empty list is
    /// accepted, and stored as [].
    /// </summary>
    public static bool SetStringArray(string key, IEnumerable<string> array)
    {
        PlayerPrefsExtension.SetStringArray(key, array);
        return true;
    }

    public static string[] GetStringArray(string key) => PlayerPrefsExtension.GetStringArray(key);

    public static string[] GetStringArray(string key, string defaultValue, int defaultSize) =>
        Get(key, GetStringArray, defaultValue, defaultSize);

    public static bool SetIntArray(string key, int[] array) => Set(key, ArrayType.Int32, array);
    public static int[] GetIntArray(string key) => Get<int>(key, ArrayType.Int32);
    public static int[] GetIntArray(string key, int defaultValue, int defaultSize) =>
        Get(key, GetIntArray, defaultValue, defaultSize);

    public static bool SetFloatArray(string key, float[] array) => Set(key, ArrayType.Float, array);
    public static float[] GetFloatArray(string key) => Get<float>(key, ArrayType.Float);
    public static float[] GetFloatArray(string key, float defaultValue, int defaultSize) =>
        Get(key, GetFloatArray, defaultValue, defaultSize);

    public static bool SetVector2Array(string key, Vector2[] array) => Set(key, ArrayType.Vector2, array);
    public static Vector2[] GetVector2Array(string key) => Get<Vector2>(key, ArrayType.Vector2);
    public static Vector2[] GetVector2Array(string key, Vector2 defaultValue, int defaultSize) =>
        Get(key, GetVector2Array, defaultValue, defaultSize);

    public static bool SetVector3Array(string key, Vector3[] array) => Set(key, ArrayType.Vector3, array);
    public static Vector3[] GetVector3Array(string key) => Get<Vector3>(key, ArrayType.Vector3);
    public static Vector3[] GetVector3Array(string key, Vector3 defaultValue, int defaultSize) =>
        Get(key, GetVector3Array, defaultValue, defaultSize);

    public static bool SetQuaternionArray(string key, Quaternion[] array) => Set(key, ArrayType.Quaternion, array);
    public static Quaternion[] GetQuaternionArray(string key) => Get<Quaternion>(key, ArrayType.Quaternion);
    public static Quaternion[] GetQuaternionArray(string key, Quaternion defaultValue, int defaultSize) =>
        Get(key, GetQuaternionArray, defaultValue, defaultSize);

    public static bool SetColorArray(string key, SKColorF[] array) => Set(key, ArrayType.Color, array);
    public static SKColorF[] GetColorArray(string key) => Get<SKColorF>(key, ArrayType.Color);
    public static SKColorF[] GetColorArray(string key, SKColorF defaultValue, int defaultSize) =>
        Get(key, GetColorArray, defaultValue, defaultSize);

    // A single value is stored as a list of floats, and can be read as one.
    public static bool SetVector2(string key, Vector2 value) => SetFloats(key, value);
    public static Vector2 GetVector2(string key, Vector2 defaultValue = default) =>
        GetFloats(key, defaultValue, tooShort: default);

    public static bool SetVector3(string key, Vector3 value) => SetFloats(key, value);
    public static Vector3 GetVector3(string key, Vector3 defaultValue = default) =>
        GetFloats(key, defaultValue, tooShort: default);

    public static bool SetQuaternion(string key, Quaternion value) => SetFloats(key, value);
    public static Quaternion GetQuaternion(string key) => GetQuaternion(key, Quaternion.Identity);
    public static Quaternion GetQuaternion(string key, Quaternion defaultValue) =>
        GetFloats(key, defaultValue, tooShort: Quaternion.Identity);

    public static bool SetColor(string key, SKColorF value) => SetFloats(key, value);
    public static SKColorF GetColor(string key, SKColorF defaultValue = default) =>
        GetFloats(key, defaultValue, tooShort: default);

    public static bool SetBoolArray(string key, bool[] array)
    {
        if (array.Length == 0)
        {
            Log.Error($"The bool array cannot have 0 entries when setting {key}");
            return false;
        }

        // Rounds up to whole bytes: 10 values need (10 + 7) / 8 = 2, so the block has 1 + 4 + 2 =
        // 7 bytes. The count is stored because the 6 spare bits look like false values.
        var bits = new byte[(array.Length + 7) / 8];
        new BitArray(array).CopyTo(bits, 0);
        return Store(key, [(byte)ArrayType.Bool, .. BitConverter.GetBytes(array.Length), .. bits]);
    }

    public static bool[] GetBoolArray(string key)
    {
        if (!CPlayerPrefs.HasKey(key))
            return [];

        var block = Load(key);
        // The type takes 1 byte and the count 4, so a block with any values has at least 6. This
        // also catches the empty block from Load.
        if (block.Length <= 5)
            return Corrupt<bool>(key);
        if (block[0] != (byte)ArrayType.Bool)
            return Other<bool>(key, "boolean");

        var count = BitConverter.ToInt32(block, 1);
        // Two bytes of bits hold at most 16 values, so a count of 17 is corrupt. Unchecked, a
        // negative count would make BitArray throw, and one too large would add false values.
        if (count < 0 || count > 8 * (block.Length - 5))
            return Corrupt<bool>(key);

        var bits = new BitArray(block[5..]) { Length = count };
        return [.. bits.Cast<bool>()];
    }

    public static bool[] GetBoolArray(string key, bool defaultValue, int defaultSize) =>
        Get(key, GetBoolArray, defaultValue, defaultSize);

    /// <summary>
    /// The default is used only when the key is missing. A list that is there but can't be read
    /// comes back empty, so callers can't count on defaultSize elements.
    /// </summary>
    static T[] Get<T>(string key, Func<string, T[]> read, T defaultValue, int defaultSize) =>
        CPlayerPrefs.HasKey(key) ? read(key) : [.. Enumerable.Repeat(defaultValue, defaultSize)];

    /// <summary>
    /// Copies the elements' memory as it is: two Vector3 values give 1 + 2 * 12 = 25 bytes. An
    /// empty array is refused, and what the key held before stays.
    /// </summary>
    static bool Set<T>(string key, ArrayType type, T[] array) where T : struct
    {
        if (array.Length == 0)
        {
            Log.Error($"The {type} array cannot have 0 entries when setting {key}");
            return false;
        }

        return Store(key, [(byte)type, .. MemoryMarshal.AsBytes(array.AsSpan())]);
    }

    static T[] Get<T>(string key, ArrayType type) where T : struct
    {
        if (!CPlayerPrefs.HasKey(key))
            return [];

        var block = Load(key);
        // The length is checked before the type, which decides the message in the log. Three
        // floats read as Vector2 leave 12 bytes, no multiple of 8, and count as corrupt; two
        // floats leave 8 and are reported as another type.
        if (block.Length == 0 || (block.Length - 1) % Marshal.SizeOf<T>() != 0)
            return Corrupt<T>(key);
        return block[0] == (byte)type
            ? MemoryMarshal.Cast<byte, T>(block.AsSpan(1)).ToArray()
            : Other<T>(key, $"{type}");
    }

    static bool SetFloats<T>(string key, T value) where T : struct =>
        Set(key, ArrayType.Float, MemoryMarshal.Cast<T, float>([value]).ToArray());

    /// <summary>
    /// A missing key gives defaultValue, but a stored list that is unreadable or too short gives
    /// tooShort. The cast drops incomplete elements: 2 floats hold no Vector3, while 4 floats hold
    /// two Vector2 values, of which the first is returned.
    /// </summary>
    static T GetFloats<T>(string key, T defaultValue, T tooShort) where T : struct
    {
        if (!CPlayerPrefs.HasKey(key))
            return defaultValue;

        var values = MemoryMarshal.Cast<float, T>(GetFloatArray(key));
        return values.Length > 0 ? values[0] : tooShort;
    }

    static bool Store(string key, byte[] block) => Log.Try(
        () => CPlayerPrefs.SetString(key, Convert.ToBase64String(block)), $"The list {key} could not be stored");

    /// <summary>
    /// Base64 decodes to fewer bytes than it has characters, so the buffer is large enough and a
    /// failure means malformed text. Both readers treat the empty block as corrupt.
    /// </summary>
    static byte[] Load(string key)
    {
        var text = CPlayerPrefs.GetString(key);
        var block = new byte[text.Length];
        return Convert.TryFromBase64String(text, block, out var length) ? block[..length] : [];
    }

    static T[] Corrupt<T>(string key)
    {
        Log.Error($"Corrupt preference file for {key}");
        return [];
    }

    static T[] Other<T>(string key, string kind)
    {
        Log.Error($"{key} is not a {kind} array");
        return [];
    }
}

/// <summary>Stores lists as settings that people can read.</summary>
public static class PlayerPrefsExtension
{
    public static void SetStringArray(string key, IEnumerable<string> list) =>
        Stage.Settings.SetString(key, Json.Write(list));

    /// <summary>
    /// Null elements are dropped, so later ones move up: ["a", null, 7] gives "a" and "7". Text
    /// that isn't a JSON list gives an empty array.
    /// </summary>
    public static string[] GetStringArray(string key) =>
        [.. (Json.ReadList(Stage.Settings.GetString(key)) ?? []).OfType<object>().Select(element => $"{element}")];

    /// <summary>
    /// A comma follows each number, so 4 and 7 become "4,7,". GetIntArray skips the empty piece
    /// after the last comma.
    /// </summary>
    public static void SetIntArray(string key, IEnumerable<int> list) =>
        Stage.Settings.SetString(key, string.Concat(list.Select(number => $"{number},")));

    /// <summary>The numbers in the stored text. Whatever isn't a number is skipped.</summary>
    public static int[] GetIntArray(string key, int defaultValue = 0, int defaultSize = 0) => Stage.Settings.HasKey(key)
        ? [.. Stage.Settings.GetString(key).Split(',').Where(piece => int.TryParse(piece, out _)).Select(int.Parse)]
        : [.. Enumerable.Repeat(defaultValue, defaultSize)];
}
