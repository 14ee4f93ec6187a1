namespace Glyphora.Client;

/// <summary>
/// Which letter stands where on the wheel. An order names, for each place, the letter that stands there; places count
/// from the top against the clock.
/// </summary>
public static class WheelOrder
{
    /// <summary>The same level has the same order each time.</summary>
    public static int[] Seeded(int letters, int seed)
    {
        var order = Enumerable.Range(0, letters).ToArray();
        new Random(seed).Shuffle(order);
        return order;
    }

    /// <summary>The longest word can be read clockwise, from the place before the top on.</summary>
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

    /// <summary>Another order than the one before.</summary>
    public static int[] Shuffled(int[] order, Random dice)
    {
        var next = order.ToArray();
        while (next.Length > 1 && next.SequenceEqual(order))
            dice.Shuffle(next);
        return next;
    }
}
