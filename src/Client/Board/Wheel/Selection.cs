namespace Glyphora.Client;

/// <summary>The places of the wheel that a swipe has taken in, in their order.</summary>
public sealed class Selection
{
    readonly List<int> places = [];

    public IReadOnlyList<int> Places => places;

    /// <summary>
    /// Called when the finger reaches a letter. A new letter is added, and going back to the letter before the last
    /// removes the last one. Any other letter changes nothing.
    /// </summary>
    /// <returns>How many letters were added: 1, 0 or -1.</returns>
    public int Touch(int place)
    {
        if (places.Count >= 2 && places[^2] == place)
        {
            places.RemoveAt(places.Count - 1);
            return -1;
        }

        if (places.Contains(place))
            return 0;

        places.Add(place);
        return 1;
    }

    public void Clear() => places.Clear();
}
