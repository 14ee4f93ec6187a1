namespace Glyphora.Engine;

/// <summary>What the back key (Escape) does: of all that was added, the newest that can do something now.</summary>
public sealed class BackKey
{
    readonly List<Func<bool>> ways = [];

    /// <param name="way">Answers whether it did anything.</param>
    public void Add(Func<bool> way) => ways.Add(way);

    public void Remove(Func<bool> way) => ways.Remove(way);

    /// <returns>Whether there was anything to do.</returns>
    public bool Press()
    {
        var isDone = false;
        for (var i = ways.Count - 1; i >= 0 && !isDone; i--)
        {
            var way = ways[i];
            Log.Try(() => isDone = way(), "The back key failed");
        }

        return isDone;
    }
}
