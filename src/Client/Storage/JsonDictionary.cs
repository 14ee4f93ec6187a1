using System.Globalization;
using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// Reads typed values from a JSON object. Reading never fails: a missing key gives the default, and so does a value of
/// the wrong type, with a line in the log.
/// </summary>
public sealed class JsonDictionary(Dictionary<string, object?>? data = null)
{
    const int LargestAmount = 1_000_000;

    public static readonly DateTime UnixTimeZero = DateTime.UnixEpoch;

    public Dictionary<string, object?> Data { get; } = data ?? [];

    public IEnumerable<string> Keys => Data.Keys;

    /// <summary>A reader for each object in a list; other elements are skipped.</summary>
    public static IEnumerable<JsonDictionary> Each(IEnumerable<object?>? list) =>
        (list ?? []).OfType<Dictionary<string, object?>>().Select(entry => new JsonDictionary(entry));

    public void Add(string key, object? value) => Data.Add(key, value);

    public bool Contains(string key) => Data.ContainsKey(key);

    public bool GetBool(string key, bool defaultValue = false) => Read(key, defaultValue, value => value switch
    {
        null => defaultValue,
        bool truth => truth,
        string text => bool.Parse(text),
        IConvertible number => Convert.ToBoolean(number),
        _ => throw new InvalidCastException(),
    });

    public int GetInt(string key, int defaultValue = 0) => Read(key, defaultValue, value => value switch
    {
        null => defaultValue,
        _ => int.Parse(Text(value)),
    });

    public float GetFloat(string key, float defaultValue = 0, CultureInfo? culture = null) =>
        Read(key, defaultValue, value => float.Parse(Text(value), culture));

    public decimal GetDecimal(string key, decimal defaultValue) =>
        Read(key, defaultValue, value => decimal.Parse(Text(value)));

    public string GetString(string key, string defaultValue = "") => Read(key, defaultValue, Text);

    /// <summary>
    /// Does the same as <see cref="GetString"/>, but an empty value also gives the default, and the log says nothing.
    /// </summary>
    public string GetSafeString(string key, string defaultValue = "") =>
        Data.GetValueOrDefault(key) is { } value && Text(value) is { Length: > 0 } text ? text : defaultValue;

    /// <summary>A number or a bool, even if it came as a text; null if there is none. The log says nothing.</summary>
    public T? Find<T>(string key) where T : struct, IParsable<T> => Json.As<T>(Data.GetValueOrDefault(key));

    /// <summary>Any plain value as a text; null if there is none. The log says nothing.</summary>
    public string? FindText(string key) =>
        Data.GetValueOrDefault(key) is { } value ? Convert.ToString(value, CultureInfo.InvariantCulture) : null;

    /// <summary>
    /// The new value of a setting. If the key is missing, the setting keeps its known value; if the value can't be
    /// read, it becomes 0 or false. A number that nobody could calculate with changes nothing. -1 switches many things
    /// off.
    /// </summary>
    public T Setting<T>(string key, T known) where T : struct, IParsable<T>
    {
        if (Data.GetValueOrDefault(key) is not { } value)
            return known;

        var read = Json.As<T>(value) ?? default;
        return Convert.ToDouble(read, CultureInfo.InvariantCulture) is >= -1 and <= 1_000_000_000
            ? read
            : Refuse(key, value, known);
    }

    /// <summary>
    /// The new value of a setting with limits, such as a price or a time. A value beyond them changes nothing.
    /// </summary>
    public T Setting<T>(string key, T known, T least, T most) where T : struct, IParsable<T>, IComparable<T>
    {
        if (Data.GetValueOrDefault(key) is not { } value)
            return known;
        return Json.As<T>(value) is { } number && number.CompareTo(least) >= 0 && number.CompareTo(most) <= 0
            ? number
            : Refuse(key, value, known);
    }

    /// <summary>The new value of a price, a prize or a count. It is never below 0.</summary>
    public T Amount<T>(string key, T known) where T : struct, INumber<T> =>
        Setting(key, known, T.Zero, T.CreateChecked(LargestAmount));

    /// <summary>
    /// The coins in a list of prizes, which may also come as a text. Those that can't be paid are null.
    /// </summary>
    public List<int?> Prizes(string key)
    {
        var list = Data.GetValueOrDefault(key) is string text ? Json.ReadList(text) : GetList(key);
        return [.. (list ?? []).Select(value =>
            Json.As<int>(value) is >= 0 and <= LargestAmount and var coins ? coins : Refuse<int?>(key, value, null))];
    }

    public List<object?>? GetList(string key) => Data.GetValueOrDefault(key) as List<object?>;

    public Dictionary<string, object?>? GetDictionary(string key) =>
        Data.GetValueOrDefault(key) as Dictionary<string, object?>;

    /// <summary>
    /// A reader for the object under the key. It is empty if the value isn't an object, and null if the key is missing.
    /// </summary>
    public JsonDictionary? GetJsonDictionary(string key) =>
        Contains(key) ? new JsonDictionary(GetDictionary(key)) : null;

    /// <summary>A reader for the object under the key. It is empty if there is none.</summary>
    public JsonDictionary Part(string key) => new(GetDictionary(key));

    /// <summary>A date that <see cref="Add"/> has stored. Texts aren't read as dates.</summary>
    public DateTime GetDate(string key) => Read(key, default, value => (DateTime)value!);

    public DateTime GetEpochInUTC(string key) => UnixTimeZero.AddSeconds(GetInt(key));

    public override string ToString() => Json.Write(Data);

    public static DateTime ConvertToUTC(decimal seconds) => UnixTimeZero.AddSeconds((double)seconds);

    public static DateTime ConvertToUTCMilliseconds(decimal milliseconds) =>
        UnixTimeZero.AddMilliseconds((double)milliseconds);

    /// <summary>Whole seconds from 1970 to the date, cut toward zero.</summary>
    public static long TotalSeconds(DateTime date) => (long)(date - UnixTimeZero).TotalSeconds;

    T Read<T>(string key, T defaultValue, Func<object?, T> convert)
    {
        if (!Data.TryGetValue(key, out var value))
            return defaultValue;

        try
        {
            return convert(value);
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException
            or NullReferenceException)
        {
            Log.Note($"Error trying to get property {key}");
            Log.Note(e.GetType().Name);
            return defaultValue;
        }
    }

    static T Refuse<T>(string key, object? value, T known)
    {
        Log.Warning($"The remote value {Json.Write(value)} of {key} can't be used.");
        return known;
    }

    static string Text(object? value) => value?.ToString() ?? throw new InvalidCastException();
}
