using System.Collections;
using System.Reflection;

namespace Glyphora.Client.Storage;

/// <summary>The member is kept in the settings under this key.</summary>
/// <param name="highPrioritySave">Whether the small save takes it along, too.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SoftSaved(string serializedName, bool highPrioritySave = false) : Attribute
{
    public string SerializedName => serializedName;
    public bool HighPrioritySave => highPrioritySave;
}

/// <summary>The member is part of the user record on the server, under this key.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class HardSaved(string serializedName) : Attribute
{
    public string SerializedName => serializedName;
}

/// <summary>Saves the tagged members of a record, private ones and those of its base classes included.</summary>
public sealed class EasySaver
{
    readonly List<(SoftSaved Tag, Func<object?> Read)> softSave = [];
    readonly List<(HardSaved Tag, Func<object?> Read)> hardSave = [];

    public EasySaver(object instance)
    {
        foreach (var member in Members(instance.GetType()))
        {
            Func<object?> read = member is FieldInfo field
                ? () => field.GetValue(instance)
                : () => ((PropertyInfo)member).GetValue(instance);
            if (member.GetCustomAttribute<SoftSaved>() is { } soft)
                softSave.Add((soft, read));
            if (member.GetCustomAttribute<HardSaved>() is { } hard)
                hardSave.Add((hard, read));
        }
    }

    /// <summary>Writes the most important members into the settings; ask for a save of those afterwards.</summary>
    public void SoftSaveLite() => Write(softSave.Where(member => member.Tag.HighPrioritySave));

    /// <summary>Writes all members into the settings; ask for a save of those afterwards.</summary>
    public void SoftSaveFull() => Write(softSave);

    public void AddHardSavesToDictionary(IDictionary<string, object?> record)
    {
        foreach (var (tag, read) in hardSave)
            record.Add(tag.SerializedName, Text(read()));
    }

    static void Write(IEnumerable<(SoftSaved Tag, Func<object?> Read)> members)
    {
        foreach (var (tag, read) in members)
        {
            switch (read())
            {
                case int number:
                    Stage.Settings.SetInt(tag.SerializedName, number);
                    break;
                case float number:
                    Stage.Settings.SetFloat(tag.SerializedName, number);
                    break;
                case var value:
                    Stage.Settings.SetString(tag.SerializedName, Text(value));
                    break;
            }
        }
    }

    static string Text(object? value) => value is IEnumerable and not string ? Json.Write(value) : $"{value}";

    /// <summary>Fields first, then properties; within a class as they are declared, the derived class before its base.</summary>
    static IEnumerable<MemberInfo> Members(Type record)
    {
        const BindingFlags Own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

        var classes = new List<Type>();
        for (var type = record; type != null; type = type.BaseType)
            classes.Add(type);
        return classes.SelectMany(type => type.GetFields(Own).OrderBy(field => field.MetadataToken))
            .Concat<MemberInfo>(
                classes.SelectMany(type => type.GetProperties(Own).OrderBy(property => property.MetadataToken)));
    }
}

/// <summary>A record that is stored whole, as one text.</summary>
public abstract class JsonSerializable<T> where T : JsonSerializable<T>
{
    public string Serialize(bool indented = true) => Json.Write(this, indented);

    /// <summary>The record in such a text, or null when there is none.</summary>
    public static T? Deserialize(string text) => Json.Read<T>(text);
}
