using System.Collections;
using System.Reflection;
using Glyphora.Client.Features.Ads;

namespace Glyphora.Client;

/// <summary>
/// Marks a property that the server can set. Its key in the remote configuration leads through sections:
/// "erw_v2.hpc.nb".
/// </summary>
/// <param name="keys">The keys of the property. If the server sends several, the last one counts.</param>
[AttributeUsage(AttributeTargets.Property)]
public sealed class Knob(params string[] keys) : Attribute
{
    /// <summary>The largest number of days: a thousand years. Added to a date, they still give one.</summary>
    public const int MostDays = 1000 * 365;

    public IReadOnlyList<string> Keys => keys;

    /// <summary>Whether the value depends on the player's ad segment.</summary>
    public bool Segmented { get; init; }

    /// <summary>Whether a text that can't be read changes nothing. Otherwise, such a text means 0, or off.</summary>
    public bool Strict { get; init; }

    /// <summary>
    /// The lowest number that is accepted, in a list too. -1 switches many things off; a price or a gift is at least 0.
    /// </summary>
    public double Least { get; init; } = -1;

    /// <summary>The highest number that is accepted. It is low enough to calculate with.</summary>
    public double Most { get; init; } = 1_000_000_000;

    /// <summary>
    /// Whether the number is -1, off, as soon as the server sends none: an operator has taken out what begins at that
    /// level, or lasts for so many days. Any other property keeps its value then.
    /// </summary>
    public bool GoesWithEntry { get; init; }

    /// <summary>For a time: how many hours one unit of the number has.</summary>
    public double Hours { get; init; } = 1;

    /// <summary>For a list: whether it may be empty.</summary>
    public bool CanBeEmpty { get; init; }
}

/// <summary>
/// Writes the server's values into a record's tagged properties. Those that it can't use are logged and change nothing.
/// </summary>
public sealed class KnobReader(object record)
{
    const BindingFlags All = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    readonly (PropertyInfo Property, Knob Tag)[] knobs =
    [
        .. from property in record.GetType().GetProperties(All)
           let tag = property.GetCustomAttribute<Knob>()
           where tag != null
           select (property, tag),
    ];

    public void Read(Dictionary<string, object?> section)
    {
        foreach (var (property, tag) in knobs)
        {
            foreach (var key in tag.Keys)
            {
                if (Find(section, key, tag.Segmented) is not { } value)
                {
                    if (tag.GoesWithEntry)
                        property.SetValue(record, -1);
                    continue;
                }

                if (property.PropertyType.IsGenericType) // a whole section, which any other value removes
                    property.SetValue(record, property.PropertyType.IsInstanceOfType(value) ? value : null);
                else if (Convert(value, property, tag) is { } converted)
                    property.SetValue(record, converted);
                else
                    Log.Warning($"The remote value {Json.Write(value)} of {key} can't be used.");
            }
        }
    }

    static object? Find(Dictionary<string, object?> section, string path, bool segmented)
    {
        object? found = section;
        foreach (var key in path.Split('.'))
        {
            if (found is not Dictionary<string, object?> members)
                return null;
            found = segmented && members == section
                ? AdSegmentation.GetSegementedConfig(key, members)
                : members.GetValueOrDefault(key);
        }

        return found;
    }

    object? Convert(object value, PropertyInfo property, Knob tag)
    {
        var type = property.PropertyType;
        if (type == typeof(string))
            return $"{value}";
        if (typeof(IEnumerable).IsAssignableFrom(type))
            return List(value, property, tag);
        if (type == typeof(DateTime))
            return Date($"{value}") is var date && tag.Strict && date == default ? null : date;

        var isRead = Number(value, type, out var number);
        var amount = System.Convert.ToDouble(number);
        if (!isRead && tag.Strict || !IsWithin(tag, amount))
            return null;
        if (type != typeof(TimeSpan))
            return number;
        return Math.Abs(amount * tag.Hours) <= Knob.MostDays * 24 ? TimeSpan.FromHours(amount * tag.Hours) : null;
    }

    static bool IsWithin(Knob tag, double amount) => amount >= tag.Least && amount <= tag.Most;

    static bool Number(object value, Type type, out object number)
    {
        var text = $"{value}";
        var isRead = true;
        number = type switch
        {
            _ when type == typeof(bool) => (isRead = bool.TryParse(text, out var truth)) && truth,
            _ when type == typeof(int) => (isRead = int.TryParse(text, out var whole)) ? whole : 0,
            _ when type == typeof(decimal) => (isRead = decimal.TryParse(text, out var amount)) ? amount : 0m,
            _ => (isRead = float.TryParse(text, out var real) && float.IsFinite(real)) ? real : 0f,
        };
        return isRead;
    }

    /// <summary>
    /// Reads a list, which replaces the old one. A text with a list in it only changes the first entries.
    /// </summary>
    object? List(object value, PropertyInfo property, Knob tag)
    {
        var type = property.PropertyType.GetElementType()!;
        var entries = value as List<object?> ?? Json.ReadList(value as string);
        if (entries == null || entries.Count == 0 && !tag.CanBeEmpty)
            return null;

        var numbers = entries.Select(entry => (IsRead: Number(entry ?? "", type, out var number), number)).ToList();
        if (numbers.Any(number => !number.IsRead || !IsWithin(tag, System.Convert.ToDouble(number.number))))
            return null;

        var array = value is string
            ? (Array)((Array)property.GetValue(record)!).Clone()
            : Array.CreateInstance(type, numbers.Count);
        for (var i = 0; i < Math.Min(array.Length, numbers.Count); i++)
            array.SetValue(numbers[i].number, i);
        return array;
    }

    static DateTime Date(string text) =>
        VLMDateTime.Parse(text, "M/d/yyyy", VLMDateTime.Parse(text, DateTime.MinValue));
}
