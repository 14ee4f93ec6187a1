namespace Glyphora.Client.Spare;

/// <summary>A queue that keeps only the newest items.</summary>
public sealed class LimitedQueue<T>(int limit) : Queue<T>(limit)
{
    public int Limit { get; set; } = limit;

    public new void Enqueue(T item)
    {
        while (Count >= Limit)
            Dequeue();
        base.Enqueue(item);
    }
}
