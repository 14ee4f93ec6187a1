namespace Glyphora.Client;

/// <summary>A bag of weighted ids. A drawn id stays out of the bag until it is refilled.</summary>
public sealed class RandomSet
{
    readonly Dictionary<int, float> items = [];
    readonly Dictionary<int, float> used = [];

    /// <summary>Whether every drawn id is put back at once.</summary>
    public bool Replacement { get; init; }

    public int Count => items.Count;
    public int RemainingCount => items.Count;

    static Random Random => Stage.Current.Dice;

    public void Add(int id, float weight) => items.Add(id, weight);

    /// <summary>Adds every id from lowest to highest with the same weight.</summary>
    public void AddIntRange(int lowest, int highest)
    {
        for (var id = lowest; id <= highest; id++)
            Add(id, 1);
    }

    /// <summary>
    /// Draws an id. Returns 0 when none can be drawn, so check <see cref="Count"/> where 0 is an id too.
    /// </summary>
    public int Roll(bool unweighted = false)
    {
        var left = Random.NextDouble() * (unweighted ? items.Count : items.Values.Sum(weight => (double)weight));
        var drawn = 0;
        foreach (var (id, weight) in items)
        {
            var share = unweighted ? 1 : weight;
            if (share <= 0)
                continue;

            drawn = id;
            left -= share;
            if (left < 0)
                break;
        }

        if (!Replacement)
            Use(drawn);
        return drawn;
    }

    /// <summary>Refills the bag, then draws up to this many ids.</summary>
    public List<int> Stream(int count)
    {
        Reset();
        var drawn = new List<int>();
        while (Count > 0 && drawn.Count < count)
            drawn.Add(Roll());
        return drawn;
    }

    /// <summary>Takes an id out of the bag as if it had been drawn.</summary>
    public void Use(int id) => Move(id, items, used);

    /// <summary>Puts a drawn id back.</summary>
    public void Replace(int id) => Move(id, used, items);

    /// <summary>Puts every drawn id back.</summary>
    public void Reset()
    {
        foreach (var (id, weight) in used)
            items.Add(id, weight);
        used.Clear();
    }

    public void Clear()
    {
        items.Clear();
        used.Clear();
    }

    /// <summary>The weight of an id in the bag, 0 for any other.</summary>
    public float GetWeight(int id) => items.GetValueOrDefault(id);

    public void PrintBuckets()
    {
        Log.Note($"avail( {string.Concat(items.Keys.Select(id => id + ", "))})");
        Log.Note($"used( {string.Concat(used.Keys.Select(id => id + ", "))})");
    }

    /// <summary>A number from lowest to highest, both included.</summary>
    public static int SingleInRange(int lowest, int highest) => (int)Random.NextInt64(lowest, highest + 1L);

    static void Move(int id, Dictionary<int, float> from, Dictionary<int, float> to)
    {
        if (from.Remove(id, out var weight))
            to.Add(id, weight);
    }
}
