/*
 * Folds the values that a record's properties store into one 64-bit number, so that a change shows
 * as another number. Fingerprint<T>.Of calls a delegate that Choose builds by reflection once for
 * each type; the delegates of records, collections and tuples call Of again for their parts, down
 * to plain values, which give their hash codes. Unsupported types throw while the delegate is
 * built. String hashes differ between runs of the program, so compare fingerprints only within one
 * run.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text.Json.Serialization;

namespace Glyphora.Client;

/// <summary>
/// A number that follows from all that a record holds, in its lists and further records too. When it is another, the
/// record has changed. It is taken of every kept record in every frame, and so allocates nothing.
/// </summary>
static class Fingerprint<T>
{
    /// <summary>No plain value has this: 0 and false are something else than nothing.</summary>
    const ulong Nothing = ulong.MaxValue;

    static readonly Func<T, ulong> Take = Fingerprint.Choose<T>();

    public static ulong Of(T value) => value == null ? Nothing : Take(value);
}

/// <summary>Chooses how the fingerprint of a type is taken.</summary>
static class Fingerprint
{
    /// <summary>
    /// DeclaredOnly goes with the walk through the base classes in Properties: each level gives its
    /// own fields, private ones too, and none comes twice.
    /// </summary>
    const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Make finds these methods by name and passes on the type's arguments in order, so each must
    /// stay non-public, static and without overloads, with matching type parameters.
    /// </summary>
    static readonly Dictionary<Type, string> Ways = new()
    {
        [typeof(List<>)] = nameof(OfList),
        [typeof(IReadOnlyList<>)] = nameof(OfReadOnlyList),
        [typeof(HashSet<>)] = nameof(OfSet),
        [typeof(Dictionary<,>)] = nameof(OfDictionary),
        [typeof(OrderedDictionary<,>)] = nameof(OfOrdered),
        [typeof(ValueTuple<,>)] = nameof(OfTwo),
        [typeof(ValueTuple<,,>)] = nameof(OfThree),
        [typeof(ValueTuple<,,,>)] = nameof(OfFour),
    };

    /// <summary>For records that have more than their property says.</summary>
    static readonly ConcurrentDictionary<Type, Func<object, ulong>> Derived = [];

    /// <summary>Fails for a type whose changes would be missed.</summary>
    public static void Check(Type type) =>
        RuntimeHelpers.RunClassConstructor(typeof(Fingerprint<>).MakeGenericType(type).TypeHandle);

    /// <summary>
    /// The order of the tests matters. Lists and IReadOnlyList would be refused below if Ways
    /// weren't asked first, and so would strings, which are enumerable, if IsPlain came later.
    /// </summary>
    public static Func<T, ulong> Choose<T>()
    {
        var type = typeof(T);
        if (type.IsArray)
            return Make<T>(nameof(OfArray), [type.GetElementType()!]);
        if (type.IsGenericType && Ways.TryGetValue(type.GetGenericTypeDefinition(), out var way))
            return Make<T>(way, type.GenericTypeArguments);
        // The cast to uint keeps the hash within 32 bits. The int -1 gives 4294967295; widened
        // directly to ulong, it would become the same number as Nothing.
        if (IsPlain(type))
            return value => (uint)EqualityComparer<T>.Default.GetHashCode(value!);
        if (type.IsInterface || type.IsAssignableTo(typeof(IEnumerable)) || type.IsAssignableTo(typeof(Delegate)))
            throw new ArgumentException($"Changes in {type} would be missed. A record can have a list instead.");
        if (type.IsValueType)
            throw new ArgumentException($"Changes in {type} would be missed. It can be a class instead.");

        var parts = Properties(type)
            .Select(property => Make<T>(nameof(OfProperty), [type, property.PropertyType], property)).ToArray();
        return record =>
        {
            // A property may hold an instance of a subclass, whose further properties parts
            // doesn't know. The delegate for its actual class is used instead, and there this test
            // finds the same type.
            if (record!.GetType() != type)
                return Derived.GetOrAdd(record.GetType(), ChooseDerived)(record);

            var sum = 1ul;
            foreach (var part in parts)
                sum = Add(sum, part(record));
            return sum;
        };
    }

    static Func<object, ulong> ChooseDerived(Type type) => Make<object>(nameof(OfDerived), [type]);

    static Func<object, ulong> OfDerived<T>() => record => Fingerprint<T>.Of((T)record);

    /// <summary>Whether a value can only be replaced as a whole.</summary>
    static bool IsPlain(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string) ||
        type.IsValueType && type.GetFields(Own).All(field => IsPlain(field.FieldType));

    static Func<T, ulong> Make<T>(string way, Type[] types, params object[] what)
    {
        // Checks the parts now, so that a list of an unsupported type fails even while it is
        // empty. A record that contains its own type doesn't loop: an initializer already running
        // on this thread isn't started again.
        Array.ForEach(types, Check);
        return (Func<T, ulong>)typeof(Fingerprint).GetMethod(way, BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(types).Invoke(null, what)!;
    }

    /// <summary>
    /// The properties that hold a value themselves, those of the base classes included. What JSON ignores isn't stored.
    /// </summary>
    static IEnumerable<PropertyInfo> Properties(Type type)
    {
        for (var level = type; level != typeof(object); level = level.BaseType!)
        {
            foreach (var field in level.GetFields(Own).Where(field => !field.Name.EndsWith(">P"))) // of a constructor
            {
                // The backing field <Coins>k__BackingField splits into "", "Coins" and
                // "k__BackingField". A field written by hand, such as coins, stays in one piece
                // and throws, even if it is marked with JsonIgnore.
                var property = field.Name.Split('<', '>') is ["", var name, "k__BackingField"]
                    ? level.GetProperty(name, Own)!
                    : throw new ArgumentException($"{level.Name}.{field.Name} must be a property to be saved.");
                if (!property.IsDefined(typeof(JsonIgnoreAttribute)))
                    yield return property;
            }
        }
    }

    static Func<TRecord, ulong> OfProperty<TRecord, TValue>(PropertyInfo property)
    {
        // A typed delegate returns the value without boxing it, as PropertyInfo.GetValue would on
        // every call.
        var read = property.GetMethod!.CreateDelegate<Func<TRecord, TValue>>();
        return record => Fingerprint<TValue>.Of(read(record));
    }

    static Func<T[], ulong> OfArray<T>() => items => OfItems<T>(items);

    static Func<List<T>, ulong> OfList<T>() => items => OfItems<T>(CollectionsMarshal.AsSpan(items));

    static Func<IReadOnlyList<T>, ulong> OfReadOnlyList<T>() => items =>
    {
        var sum = 1ul;
        // Goes by index, because foreach through the interface would allocate an enumerator.
        for (var i = 0; i < items.Count; i++)
            sum = Add(sum, Fingerprint<T>.Of(items[i]));
        return sum;
    };

    static ulong OfItems<T>(ReadOnlySpan<T> items)
    {
        // Starts from 1 so that zeros count: from 0, both [] and [0] would give 0, but now []
        // gives 1 and [0] gives the factor in Add.
        var sum = 1ul;
        foreach (var item in items)
            sum = Add(sum, Fingerprint<T>.Of(item));
        return sum;
    }

    /// <summary>
    /// Follows the order of enumeration, so a set refilled with the same items in another order can
    /// count as changed.
    /// </summary>
    static Func<HashSet<T>, ulong> OfSet<T>() => items =>
    {
        var sum = 1ul;
        foreach (var item in items)
            sum = Add(sum, Fingerprint<T>.Of(item));
        return sum;
    };

    static Func<Dictionary<TKey, TValue>, ulong> OfDictionary<TKey, TValue>() where TKey : notnull => entries =>
    {
        var sum = 1ul;
        // Key and value go in one after the other, so two keys that swap their values also change
        // the sum.
        foreach (var (key, value) in entries)
            sum = Add(Add(sum, Fingerprint<TKey>.Of(key)), Fingerprint<TValue>.Of(value));
        return sum;
    };

    static Func<OrderedDictionary<TKey, TValue>, ulong> OfOrdered<TKey, TValue>() where TKey : notnull => entries =>
    {
        var sum = 1ul;
        foreach (var (key, value) in entries)
            sum = Add(Add(sum, Fingerprint<TKey>.Of(key)), Fingerprint<TValue>.Of(value));
        return sum;
    };

    static Func<(T1, T2), ulong> OfTwo<T1, T2>() =>
        all => Add(Fingerprint<T1>.Of(all.Item1), Fingerprint<T2>.Of(all.Item2));

    /// <summary>
    /// Takes the first two items as a pair and adds the third; the inner tuple is a struct and
    /// needs no allocation.
    /// </summary>
    static Func<(T1, T2, T3), ulong> OfThree<T1, T2, T3>() =>
        all => Add(Fingerprint<(T1, T2)>.Of((all.Item1, all.Item2)), Fingerprint<T3>.Of(all.Item3));

    static Func<(T1, T2, T3, T4), ulong> OfFour<T1, T2, T3, T4>() =>
        all => Add(Fingerprint<(T1, T2)>.Of((all.Item1, all.Item2)), Fingerprint<(T3, T4)>.Of((all.Item3, all.Item4)));

    /// <summary>Another part gives another sum, and so does another order.</summary>
    static ulong Add(ulong sum, ulong part) => (sum ^ part) * 0x9E3779B97F4A7C15;
}
