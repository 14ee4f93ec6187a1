using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Glyphora.Client;

/// <summary>Marks a field that is sent between the game and the server under this name.</summary>
/// <param name="prefsName">The field's name in the settings, if it is stored there.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EncodeToSource(string serverName, string? prefsName = null) : Attribute
{
    public string ServerName => serverName;
    public string? PrefsName => prefsName;
}

/// <summary>A record that converts itself to JSON and back. <see cref="EncodeToSource"/> marks its fields.</summary>
public abstract class EncodableModel
{
    public enum TemplateModel
    {
        Server,
        PlayerPrefs,
    }

    /// <summary>
    /// The fields of each class, found only once. Searching them is slow, and a reply may have hundreds of records.
    /// </summary>
    static readonly ConcurrentDictionary<(Type, TemplateModel), (FieldInfo Field, string Name)[]> Known = [];

    /// <summary>Makes a new record from a JSON object.</summary>
    public static T Decoded<T>(
        IReadOnlyDictionary<string, object?>? jsonObject, TemplateModel sourceModel = TemplateModel.Server)
        where T : EncodableModel, new()
    {
        var record = new T();
        record.Decode(jsonObject, sourceModel);
        return record;
    }

    public virtual Dictionary<string, object?> Encode(TemplateModel destination = TemplateModel.Server)
    {
        var record = new Dictionary<string, object?>();
        EncodeIntoDictionary(record, destination);
        return record;
    }

    public virtual void EncodeIntoDictionary(
        IDictionary<string, object?> dictionary, TemplateModel destination = TemplateModel.Server)
    {
        foreach (var (field, name) in Fields(destination))
            dictionary.Add(name, field.GetValue(this));
    }

    /// <summary>
    /// Reads the fields from a JSON object. A field whose key is missing, or whose value doesn't fit, stays as it is.
    /// </summary>
    public virtual void Decode(
        IReadOnlyDictionary<string, object?>? jsonObject, TemplateModel sourceModel = TemplateModel.Server)
    {
        if (jsonObject == null)
            return;

        foreach (var (field, name) in Fields(sourceModel))
        {
            if (jsonObject.TryGetValue(name, out var value))
                Set(field, name, value);
            else if (Logger.EncodableModel)
            {
                Log.Warning($"DECODE WARNING: {name} doesn't exist in {sourceModel} JsonObject: " +
                    PrettyPrint.PrintJSON(jsonObject));
            }
        }
    }

    /// <summary>Takes over all fields of another record of exactly the same class.</summary>
    public virtual void Merge(EncodableModel model)
    {
        if (model.GetType() != GetType())
            return;

        foreach (var (field, _) in Fields(TemplateModel.Server))
            field.SetValue(this, field.GetValue(model));
    }

    void Set(FieldInfo field, string name, object? value)
    {
        var type = field.FieldType;
        if (typeof(IDictionary).IsAssignableFrom(type))
            field.SetValue(this, type.IsInstanceOfType(value) ? value : null);
        else if (type.IsInstanceOfType(value))
            field.SetValue(this, value);
        else if (value != null && Convert(value, type) is { } converted)
            field.SetValue(this, converted);
        else if (value != null)
            Log.Warning($"{GetType().Name} can't take {Json.Write(value)} as its {name}");
    }

    /// <summary>
    /// The value in another type, or null if it can't be converted. A server may send 5 instead of "5", or the reverse.
    /// </summary>
    static object? Convert(object value, Type type)
    {
        if (type == typeof(string))
            return value is IEnumerable ? null : value.ToString();

        // Numbers with a decimal point are sent as floats, so they have no more digits than a float.
        if (type == typeof(decimal) && value.ToString() is { } text && text.Contains('.'))
            return float.TryParse(text, out var number) ? (decimal)number : null;

        return Json.Read(value as string ?? Json.Write(value), type);
    }

    /// <summary>
    /// The fields that the record's own class declares. Fields of its base class aren't sent unless it declares them
    /// again.
    /// </summary>
    (FieldInfo Field, string Name)[] Fields(TemplateModel template) =>
        Known.GetOrAdd((GetType(), template), key => [.. FindFields(key.Item1, key.Item2)]);

    static IEnumerable<(FieldInfo Field, string Name)> FindFields(Type type, TemplateModel template) =>
        from field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
        let tag = field.GetCustomAttribute<EncodeToSource>()
        let name = template == TemplateModel.Server ? tag?.ServerName : tag?.PrefsName
        where name != null
        orderby field.MetadataToken
        select (field, name);
}
