namespace Glyphora.Client;

public static class EnumerableExtentions
{
    /// <summary>The value for the key. If there is none, the default is added and returned.</summary>
    public static TValue GetOrDefault<TKey, TValue>(
        this IDictionary<TKey, TValue> dictionary, TKey key, TValue defaultValue)
    {
        if (!dictionary.TryGetValue(key, out var value))
            dictionary.Add(key, value = defaultValue);
        return value;
    }

    public static void SetOrAdd<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key, TValue value) =>
        dictionary[key] = value;
}

public static partial class PluginExtension
{
    /// <summary>
    /// Shuffles the list in place. The same seed gives lists of the same length the same order on every device and
    /// in every run, so a level always shows its letters alike.
    /// </summary>
    public static void Shuffle<T>(this IList<T> list, int? seed = null)
    {
        var random = seed is { } given ? new Random(given) : Stage.Current.Dice;
        for (var n = list.Count; n > 1; n--)
        {
            var k = random.Next(n);
            (list[k], list[n - 1]) = (list[n - 1], list[k]);
        }
    }

    public static void Times(this int count, Action action)
    {
        for (var i = 0; i < count; i++)
            action();
    }
}
