namespace Glyphora.Client.Features.Nimbrel;

public enum NodeState { OPEN, CLOSED, UNTESTED }

/// <summary>A cell of the board, as the search for a line sees it.</summary>
public sealed class NBRNode(int x, int y, bool isATile = false) : IComparable<NBRNode>
{
    NBRNode? parent;

    public int X => x;
    public int Y => y;
    public GridPosition Position => new(x, y);

    public bool IsATile => isATile;
    public NodeState State { get; set; } = NodeState.UNTESTED;

    /// <summary>Whether a line that was found leads through this cell. Only the board's text shows this.</summary>
    public bool Path { get; set; }

    /// <summary>The cell that the line comes from.</summary>
    public NBRNode? Parent
    {
        get => parent;
        set
        {
            parent = value;
            UpdateV();
        }
    }

    /// <summary>Steps from the start.</summary>
    public float G { get; set; }

    /// <summary>Steps from here to the end, if nothing is in the way.</summary>
    public float H { get; set; }

    /// <summary>The square of the straight distance to the end.</summary>
    public float Hc { get; set; }

    /// <summary>How many straight strokes the line has up to here.</summary>
    public float V { get; private set; }

    public float F => G + H;

    /// <summary>The direction in which the line came here; (0, 0) at its start.</summary>
    public GridPosition Direction => parent == null ? default : new(x - parent.X, y - parent.Y);

    public static float Heuristic(NBRNode a, NBRNode b) => Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y);

    public static float HCost(NBRNode a, NBRNode b) => HCost(a.Position, b.Position);

    public static float HCost(GridPosition a, GridPosition b) =>
        (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y);

    public void Clear()
    {
        parent = null;
        G = H = Hc = V = 0;
        State = NodeState.UNTESTED;
    }

    public int CompareTo(NBRNode? other) =>
        other == null ? 1 : F != other.F ? F.CompareTo(other.F) : Hc.CompareTo(other.Hc);

    public override string ToString() => $"x:{x},y:{y}, p:{G},{H},{F}";

    /// <summary>Counts the line's strokes. A line that goes on straight needs no further one.</summary>
    void UpdateV()
    {
        if (parent == null)
            return;

        var (before, now) = (parent.Direction, Direction);
        V = before.X * now.X + before.Y * now.Y < 1 ? parent.V + 1 : parent.V;
    }
}
