using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Glyphora.Client;

/// <summary>
/// Marks a member that is saved in the settings under this key. A list or dictionary needs a read-only type: to change
/// it, assign another one, so that <see cref="EasySaver"/> notices.
/// </summary>
/// <param name="highPrioritySave">Whether <see cref="EasySaver.SoftSaveLite"/> saves the member, too.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SoftSaved(string serializedName, bool highPrioritySave = false) : Attribute
{
    public string SerializedName => serializedName;
    public bool HighPrioritySave => highPrioritySave;

    /// <summary>The value for a stored record without this key, if it differs from that of a new record.</summary>
    public object? Missing { get; init; }
}

/// <summary>Whether the record takes over the server's value when its record is trusted.</summary>
public enum Trusted
{
    No,
    Yes,
    IfGreater,
}

/// <summary>Marks a member that is part of the user record on the server, under this key.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class HardSaved(string serializedName, Trusted trusted = Trusted.No) : Attribute
{
    public string SerializedName => serializedName;
    public Trusted Trusted => trusted;
}

/// <summary>
/// Saves the tagged members of a record, private ones and those of its base classes included, and reads them back. A
/// value that can't be read leaves its member as it is, and the others come through.
/// </summary>
public sealed class EasySaver(object instance)
{
    readonly List<Member> members = [.. Members(instance)];

    /// <summary>Writes the most important members into the settings.</summary>
    public void SoftSaveLite() => Write(member => member.Soft?.HighPrioritySave == true);

    /// <summary>Writes all members into the settings.</summary>
    public void SoftSaveFull() => Write(member => member.Soft != null);

    /// <summary>Writes those members that have changed since the last time. It is called every frame.</summary>
    public void SoftSaveChanged()
    {
        foreach (var member in members)
        {
            if (member.Soft != null && member.HasChanged)
                Write(member);
        }
    }

    /// <summary>Reads all members from the settings.</summary>
    public void SoftLoad()
    {
        foreach (var member in members)
        {
            if (member.Soft is { } tag && (Stored(tag.SerializedName) ?? tag.Missing) is { } stored)
                member.Take(tag.SerializedName, stored);
        }
    }

    /// <summary>Adds the members that the server keeps, all as texts.</summary>
    public void AddHardSavesToDictionary(IDictionary<string, object?> record)
    {
        foreach (var member in members)
        {
            if (member.Hard is { } tag)
                record.Add(tag.SerializedName, Text(member.Value));
        }
    }

    /// <summary>Takes over what a trusted record of the server says about the members that follow it.</summary>
    public void TrustServerData(IReadOnlyDictionary<string, object?> record)
    {
        foreach (var member in members)
        {
            if (member.Hard is { Trusted: not Trusted.No } tag &&
                record.GetValueOrDefault(tag.SerializedName) is { } sent)
                member.Take(tag.SerializedName, sent, onlyGreater: tag.Trusted == Trusted.IfGreater);
        }
    }

    /// <summary>
    /// Writes what a trusted record says about the members that follow it into other settings than those in use.
    /// </summary>
    public void TrustServerData(IReadOnlyDictionary<string, object?> record, IDictionary<string, object> settings)
    {
        foreach (var member in members)
        {
            if (member is { Soft: { } tag, Hard: { Trusted: not Trusted.No } sent } &&
                !PlayersSettings.IsOfTheMachine(tag.SerializedName) &&
                record.GetValueOrDefault(sent.SerializedName) is { } value)
                settings[tag.SerializedName] = Text(value); // each member can be read from a text
        }
    }

    /// <summary>Copies all members from another record of its class.</summary>
    public void TakeOver(EasySaver other)
    {
        foreach (var (own, theirs) in members.Zip(other.members))
            own.Value = theirs.Value;
    }

    void Write(Func<Member, bool> isMeant)
    {
        foreach (var member in members.Where(isMeant))
            Write(member);
    }

    static void Write(Member member)
    {
        var key = member.Soft!.SerializedName;
        switch (member.Note())
        {
            case int number:
                Stage.Settings.SetInt(key, number);
                break;
            case float number:
                Stage.Settings.SetFloat(key, number);
                break;
            case var value:
                Stage.Settings.SetString(key, Text(value));
                break;
        }
    }

    /// <summary>The stored value in the form in which it was stored, or null.</summary>
    static object? Stored(string key)
    {
        var settings = Stage.Settings;
        if (!settings.HasKey(key))
            return null;
        if (settings.GetString(key, null!) is { } text)
            return text;
        if (settings.GetInt(key, int.MinValue) is > int.MinValue and var whole)
            return whole;
        return settings.GetFloat(key);
    }

    static string Text(object? value) => value is IEnumerable and not string ? Json.Write(value) : $"{value}";

    /// <summary>
    /// The tagged fields, then the tagged properties, in the order of their declaration; those of the derived class
    /// come before those of its base.
    /// </summary>
    static IEnumerable<Member> Members(object instance)
    {
        const BindingFlags Own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

        var classes = new List<Type>();
        for (var type = instance.GetType(); type != null; type = type.BaseType)
            classes.Add(type);

        foreach (var field in classes.SelectMany(type => type.GetFields(Own).OrderBy(field => field.MetadataToken)))
        {
            if (Member.IsTagged(field))
                yield return Member.Of(field, field.FieldType, instance);
        }

        foreach (var property in classes.SelectMany(type => type.GetProperties(Own).OrderBy(one => one.MetadataToken)))
        {
            if (Member.IsTagged(property))
                yield return Member.Of(property, property.PropertyType, instance);
        }
    }

    abstract class Member(MemberInfo member, Type type, Action<object?>? write)
    {
        public SoftSaved? Soft { get; } = member.GetCustomAttribute<SoftSaved>();
        public HardSaved? Hard { get; } = member.GetCustomAttribute<HardSaved>();

        /// <summary>Whether the value has changed since the last <see cref="Note"/>.</summary>
        public abstract bool HasChanged { get; }

        /// <summary>The member's value. Setting it does nothing for a property without a setter.</summary>
        public object? Value
        {
            get => Read();
            set => write?.Invoke(value);
        }

        public static Member Of(MemberInfo member, Type type, object instance)
        {
            if (member.IsDefined(typeof(SoftSaved)) && CanChangeUnseen(type))
                throw new ArgumentException($"{member.DeclaringType?.Name}.{member.Name} needs a read-only type.");
            return (Member)Activator.CreateInstance(typeof(Member<>).MakeGenericType(type), member, type, instance)!;
        }

        /// <returns>The value that is to be written.</returns>
        public abstract object? Note();

        protected abstract object? Read();

        public static bool IsTagged(MemberInfo member) =>
            member.IsDefined(typeof(SoftSaved)) || member.IsDefined(typeof(HardSaved));

        static bool CanChangeUnseen(Type type) =>
            type.IsAssignableTo(typeof(ICollection)) || type.GenericTypeArguments.Any(CanChangeUnseen);

        public void Take(string key, object value, bool onlyGreater = false)
        {
            if (write == null)
                return;

            if (Convert(value) is not { } converted)
                Log.Warning($"The value of {key} can't be read; the record keeps what it had.");
            else if (!onlyGreater || Comparer<object>.Default.Compare(converted, Value) > 0)
                Value = converted;
        }

        /// <summary>
        /// The value in the member's type, or null if it can't be converted. Numbers may arrive as texts, and texts as
        /// numbers.
        /// </summary>
        object? Convert(object value)
        {
            if (type.IsInstanceOfType(value))
                return value;

            var text = Text(value);
            if (type == typeof(string))
                return text;
            if (type == typeof(int))
                return double.TryParse(text, out var whole) && whole == (int)whole ? (int)whole : null; // even "7.0"
            if (type == typeof(decimal))
                return decimal.TryParse(text, NumberStyles.Any, null, out var amount) ? amount : null;
            if (type == typeof(float))
                return float.TryParse(text, out var number) && float.IsFinite(number) ? number : null;
            if (type == typeof(bool))
                return bool.TryParse(text, out var truth) ? truth : null;
            if (type == typeof(DateTime))
                return DateTime.TryParse(text, out var date) ? date : null;
            return Json.Read(text, type);
        }
    }

    /// <summary>
    /// Reads and compares values of type T without allocating memory, because this happens in every frame.
    /// </summary>
    sealed class Member<T>(MemberInfo member, Type type, object instance)
        : Member(member, type, WriterOf(member, instance))
    {
        readonly Func<T?> read = member is PropertyInfo property
            ? property.GetMethod!.CreateDelegate<Func<T?>>(instance)
            : () => (T?)((FieldInfo)member).GetValue(instance);
        T? noted;
        bool isNoted;

        public override bool HasChanged => !isNoted || !EqualityComparer<T>.Default.Equals(read(), noted);

        public override object? Note()
        {
            isNoted = true;
            return noted = read();
        }

        protected override object? Read() => read();

        static Action<object?>? WriterOf(MemberInfo member, object instance) => member switch
        {
            FieldInfo field => value => field.SetValue(instance, value),
            PropertyInfo { CanWrite: true } property => value => property.SetValue(instance, value),
            _ => null,
        };
    }
}
