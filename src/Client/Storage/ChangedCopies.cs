namespace Glyphora.Client;

/// <summary>
/// Changes the dictionaries of a saved record by making changed copies. A record notices only a new dictionary, not a
/// change within one.
/// </summary>
public static class ChangedCopies
{
    public static IReadOnlyDictionary<TKey, TValue> With<TKey, TValue>(
        this IReadOnlyDictionary<TKey, TValue> all, TKey key, TValue value) where TKey : notnull =>
        new Dictionary<TKey, TValue>(all) { [key] = value };

    public static IReadOnlyDictionary<TKey, TValue> Without<TKey, TValue>(
        this IReadOnlyDictionary<TKey, TValue> all, IEnumerable<TKey> keys) where TKey : notnull =>
        all.ExceptBy(keys, entry => entry.Key).ToDictionary();
}
