namespace Glyphora.Client;

/// <summary>
/// Decides which letter stands where on the wheel. An order lists the letters' numbers place by place, counterclockwise
/// from the top.
/// </summary>
public static class WheelOrder
{
    /// <summary>A random order that is the same each time the level is played.</summary>
    public static int[] Seeded(int letters, int seed)
    {
        var order = Enumerable.Range(0, letters).ToArray();
        new Random(seed).Shuffle(order);
        return order;
    }

    /// <summary>An order in which the longest word can be read clockwise, beginning one place before the top.</summary>
    public static int[] Reading(IReadOnlyList<string> letters, IReadOnlyList<string> answers)
    {
        var places = Enumerable.Range(0, letters.Count).ToList();
        var order = new List<int>();
        foreach (var letter in answers.MaxBy(answer => answer.Length) ?? "")
        {
            var place = places.FindIndex(place => letters[place].StartsWith(letter));
            if (place < 0)
                continue;

            order.Add(places[place]);
            places.RemoveAt(place);
        }

        order.AddRange(places);
        order.Reverse();
        return [.. order.TakeLast(2), .. order.SkipLast(2)];
    }

    /// <summary>A random order that differs from the one before.</summary>
    public static int[] Shuffled(int[] order, Random dice)
    {
        var next = order.ToArray();
        while (next.Length > 1 && next.SequenceEqual(order))
            dice.Shuffle(next);
        return next;
    }
}
