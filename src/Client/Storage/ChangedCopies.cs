namespace Glyphora.Client;

/// <summary>
/// For the dictionaries of a saved record. They are replaced, never changed, so that the record sees what is to be saved.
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
