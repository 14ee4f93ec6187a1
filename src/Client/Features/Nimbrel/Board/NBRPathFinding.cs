namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// Finds lines by the rule of the game: three straight strokes at most, over empty cells. A board is given as numbers:
/// a tile's index, or -1 for an empty cell.
/// </summary>
public sealed class NBRPathFinding
{
    const int MAX_LINES = 3;

    static readonly (int X, int Y)[] Neighbors = [(-1, 0), (1, 0), (0, -1), (0, 1)];

    NBRNode[,] nodes = new NBRNode[0, 0];
    NBRNode? startNode, endNode;

    public int Width { get; private set; }
    public int Height { get; private set; }

    public NBRNode RandomNode => nodes[Stage.Current.Dice.Next(Width), Stage.Current.Dice.Next(Height)];

    /// <summary>Reads a board. This must be called after each change of the tiles.</summary>
    public void LoadBoard(int[,] board)
    {
        (Width, Height) = (board.GetLength(0), board.GetLength(1));
        nodes = new NBRNode[Width, Height];
        for (var x = 0; x < Width; x++)
        {
            for (var y = 0; y < Height; y++)
                nodes[x, y] = new(x, y, isATile: board[x, y] >= 0);
        }
    }

    public bool InBounds(int x, int y) => x >= 0 && x < Width && y >= 0 && y < Height;

    public NBRNode? GetNode(int x, int y) => InBounds(x, y) ? nodes[x, y] : null;

    public void Clear()
    {
        foreach (var node in nodes)
            node.Clear();
    }

    /// <summary>
    /// A line between two tiles, both ends included; empty when none is found. This search is quick, but on a large
    /// board it misses about one pair in two hundred. <see cref="FindLine"/> misses none.
    /// </summary>
    public List<GridPosition> ValidatePath(GridPosition from, GridPosition to) =>
        ValidatePath(nodes[from.X, from.Y], nodes[to.X, to.Y]);

    public List<GridPosition> ValidatePath(NBRNode from, NBRNode to)
    {
        (startNode, endNode) = (from, to);
        Clear();
        if (!Search(startNode))
            return [];

        var path = new List<GridPosition>();
        for (var node = endNode; node.Parent != null; node = node.Parent)
        {
            path.Add(node.Position);
            node.Path = true;
        }

        path.Add(startNode.Position);
        path.Reverse();
        return path;
    }

    /// <summary>The shortest line between two tiles, both ends included; empty when there is none.</summary>
    public List<GridPosition> FindLine(GridPosition start, GridPosition end)
    {
        if (start == end)
            return [];

        // The line's middle stroke runs along some row or column. The other two lead there from the tiles.
        var corners = Enumerable.Range(0, Height).Select(y => (A: start with { Y = y }, B: end with { Y = y }))
            .Concat(Enumerable.Range(0, Width).Select(x => (A: start with { X = x }, B: end with { X = x })));
        return corners.Select(corner => Draw(start, corner.A, corner.B, end))
            .Where(line => line.Count > 1 && line[1..^1].TrueForAll(cell => !nodes[cell.X, cell.Y].IsATile))
            .MinBy(line => line.Count) ?? [];
    }

    /// <summary>Two of these tiles that a line can join, or null. All of them must show the same picture.</summary>
    public (GridPosition, GridPosition)? FindPaths(IReadOnlyList<GridPosition> positions)
    {
        if (positions.Count == 0)
            return null;

        var others = positions.Select(position => nodes[position.X, position.Y]).ToList();
        var first = others[0];
        others.RemoveAt(0);
        return FindPath(first, others) is var (a, b) ? (a.Position, b.Position) : null;
    }

    /// <summary>Pushes all tiles one way until they touch. The ring around them stays empty.</summary>
    /// <param name="direction">Up is (0, 1), right is (1, 0).</param>
    /// <returns>How many have moved.</returns>
    public static int PerformMovement(int[,] tiles, GridPosition direction)
    {
        var (width, height) = (tiles.GetLength(0) - 2, tiles.GetLength(1) - 2);
        var isVertical = direction.Y != 0;
        var startsLow = isVertical ? direction.Y > 0 : direction.X < 0; // the tiles gather in the first row or column
        var (lanes, length) = isVertical ? (width, height) : (height, width);

        var moved = 0;
        for (var lane = 1; lane <= lanes; lane++)
        {
            var free = 1;
            for (var at = 1; at <= length; at++)
            {
                if (Cell(lane, at) < 0)
                    continue;
                if (at != free)
                {
                    Cell(lane, free) = Cell(lane, at);
                    Cell(lane, at) = -1;
                    moved++;
                }

                free++;
            }
        }

        return moved;

        ref int Cell(int lane, int at)
        {
            var along = startsLow ? at : length + 1 - at;
            return ref isVertical ? ref tiles[lane, along] : ref tiles[along, lane];
        }
    }

    /// <summary>The board as text, with a line for each row.</summary>
    public string BoardToString(Func<NBRNode, string> nodeString) => string.Concat(
        Enumerable.Range(0, Height).Select(y =>
            string.Concat(Enumerable.Range(0, Width).Select(x => $"|{nodeString(nodes[x, y])}")) + "|\n"));

    /// <summary>All cells of the line that leads through these corners.</summary>
    static List<GridPosition> Draw(params ReadOnlySpan<GridPosition> corners)
    {
        var line = new List<GridPosition> { corners[0] };
        foreach (var corner in corners)
        {
            while (line[^1] is var last && last != corner)
                line.Add(new(last.X + Math.Sign(corner.X - last.X), last.Y + Math.Sign(corner.Y - last.Y)));
        }

        return line;
    }

    /// <summary>
    /// Tries to join the first tile with each of the others, then the nearest of those with the rest. This doesn't try
    /// every pair.
    /// </summary>
    (NBRNode, NBRNode)? FindPath(NBRNode first, List<NBRNode> others)
    {
        while (true)
        {
            if (others.Count > 1)
            {
                foreach (var other in others)
                {
                    other.H = NBRNode.Heuristic(other, first);
                    if (other.H == 1)
                        return (first, other);
                }

                Sort(others, (a, b) => a.H.CompareTo(b.H));
            }

            if (others.Find(other => ValidatePath(first, other).Count > 0) is { } partner)
                return (first, partner);
            if (others.Count < 2)
                return null;

            others.RemoveAt(0);
            first = others[0]; // it stays in the list, but is never joined with itself
        }
    }

    bool Search(NBRNode current)
    {
        current.State = NodeState.CLOSED;
        var candidates = GetAdjacentValidNodes(current);
        Sort(candidates, (a, b) => a.CompareTo(b));
        foreach (var candidate in candidates)
        {
            if (candidate == endNode || Search(candidate))
                return true;
        }

        current.State = NodeState.OPEN; // another line may come this way
        return false;
    }

    /// <summary>The cells to which a line can go on from here.</summary>
    List<NBRNode> GetAdjacentValidNodes(NBRNode from)
    {
        var valid = new List<NBRNode>(4);
        foreach (var (x, y) in Neighbors)
        {
            if (GetNode(from.X + x, from.Y + y) is not { } node || node.State == NodeState.CLOSED ||
                node.IsATile && node != endNode)
                continue;

            var steps = from.G + 1;
            if (node.State == NodeState.OPEN && steps > node.G)
                continue;

            node.Parent = from;
            if (node.V > MAX_LINES)
                continue;

            if (node.State == NodeState.UNTESTED)
            {
                node.H = NBRNode.Heuristic(node, endNode!);
                node.Hc = NBRNode.HCost(node, endNode!);
                node.State = NodeState.OPEN;
            }

            node.G = steps;
            valid.Add(node);
        }

        return valid;
    }

    /// <summary>
    /// Sorts so that equal items always end in the same order, because the order decides which line is drawn. Three
    /// items are compared in turn, more are inserted one by one.
    /// </summary>
    static void Sort(List<NBRNode> items, Comparison<NBRNode> compare)
    {
        if (items.Count == 3)
        {
            Order(0, 1);
            Order(0, 2);
            Order(1, 2);
            return;
        }

        for (var i = 1; i < items.Count; i++)
        {
            for (var j = i; j > 0 && compare(items[j - 1], items[j]) > 0; j--)
                (items[j - 1], items[j]) = (items[j], items[j - 1]);
        }

        void Order(int left, int right)
        {
            if (compare(items[left], items[right]) > 0)
                (items[left], items[right]) = (items[right], items[left]);
        }
    }
}
