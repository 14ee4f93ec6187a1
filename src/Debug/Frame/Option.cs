/*
 * Turns a page's public members into options that can be listed, read, pressed and written through
 * reflection. Of picks and sorts the members, and the constructor settles the Kind of each. Text
 * then reads the property anew each time, Press calls the method, and Write passes its text
 * through Read first, so that a refused text never reaches the page.
 */
using System.Globalization;
using System.Reflection;

namespace Glyphora.Debug;

public enum OptionKind
{
    Action,
    Value,
    Switch,
    Text,
    Number,
}

/// <summary>A public member of a page: a button, a value to read, or one to change.</summary>
public sealed class Option
{
    public const string Absent = "–";

    const BindingFlags Plain = BindingFlags.DoNotWrapExceptions;

    static readonly CultureInfo Anywhere = CultureInfo.InvariantCulture;

    readonly OptionPage page;
    /// <summary>
    /// Exactly one of action and value is set, so Press does nothing for a property and Write
    /// nothing for a method.
    /// </summary>
    readonly MethodInfo? action;
    readonly PropertyInfo? value;
    readonly OptionAttribute about;

    Option(OptionPage page, MemberInfo member)
    {
        this.page = page;
        action = member as MethodInfo;
        value = member as PropertyInfo;
        about = member.GetCustomAttribute<OptionAttribute>() ?? new();
        Name = member.Name;
        // The setter is checked before the type, so a bool without a public setter is a Value, not
        // a Switch.
        Kind = value == null ? OptionKind.Action
            : value.SetMethod is not { IsPublic: true } ? OptionKind.Value
            : value.PropertyType == typeof(bool) ? OptionKind.Switch
            : value.PropertyType == typeof(string) ? OptionKind.Text
            : OptionKind.Number;
    }

    /// <summary>The member's name, by which scripts find the option.</summary>
    public string Name { get; }

    public OptionKind Kind { get; }

    public string Group => about.Group;

    public string Label => about.Label ?? Name;

    public int Order => about.Order;

    public double Step => about.Step;

    public bool HasTags => about.HasTags;

    /// <summary>What the panel shows; a dash when the feature that it belongs to isn't there.</summary>
    public string Text => value?.GetValue(page, Plain, null, null, Anywhere) switch
    {
        DateTime { Ticks: 0 } => "never",
        var shown => Convert.ToString(shown, Anywhere) ?? Absent,
    };

    /// <summary>
    /// The second sort is stable, so it keeps the first one's result among equals: A, B, C with
    /// orders 0, 5, 0 become A, C, B.
    /// </summary>
    internal static IReadOnlyList<Option> Of(OptionPage page) =>
    [
        .. page.GetType().GetMembers(BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static)
            .Where(IsOption)
            .OrderBy(Declared)
            .Select(member => new Option(page, member))
            .OrderBy(option => option.Order),
    ];

    public void Press() => action?.Invoke(page, Plain, null, null, Anywhere);

    /// <exception cref="FormatException">This option takes no such value. Nothing has changed.</exception>
    public void Write(string text) => value?.SetValue(page, Read(text), Plain, null, null, Anywhere);

    static bool IsOption(MemberInfo member) => !IsOfFrame(member.DeclaringType!) && member switch
    {
        MethodInfo method =>
            !method.IsSpecialName && method.ReturnType == typeof(void) && method.GetParameters().Length == 0,
        PropertyInfo property => property.GetMethod is { IsPublic: true },
        _ => false,
    };

    /// <summary>
    /// Keeps the base class's own members, such as PageName and Options, from becoming options.
    /// Members declared in a generic base class are left out too.
    /// </summary>
    static bool IsOfFrame(Type type) => type == typeof(object) || type == typeof(OptionPage) || type.IsGenericType;

    /// <summary>Where the member stands in the code: methods and getters are numbered in that order.</summary>
    static int Declared(MemberInfo member) => member is PropertyInfo property
        ? property.GetMethod!.MetadataToken
        : member.MetadataToken;

    object Read(string text)
    {
        if (Kind == OptionKind.Text)
            return text;
        if (Kind == OptionKind.Switch)
            return bool.TryParse(text, out var isOn) ? isOn : throw new FormatException($"\"{text}\" is no switch.");
        // NaN has to be refused here, because Math.Clamp would let it through unchanged.
        if (!double.TryParse(text, Anywhere, out var number) || double.IsNaN(number))
            throw new FormatException($"\"{text}\" is no number.");

        // A number out of range moves to the nearest limit: with Most at 10, "25" writes 10. For
        // an int property, halves then round to even, so 2.5 becomes 2.
        number = Math.Clamp(number, about.Least, about.Most);
        try
        {
            return Convert.ChangeType(number, value!.PropertyType, Anywhere);
        }
        catch (OverflowException)
        {
            throw new FormatException($"{text} is too large.");
        }
    }
}
