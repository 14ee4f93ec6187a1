using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// A list of any length that makes only the rows one can see, and fills them anew as they come into view:
/// <c>new LongList(MakeRow, (row, index) => row.Get&lt;PlayerRow&gt;()!.Show(players[index])) { RowHeight = 140 }</c>.
/// </summary>
/// <param name="makeRow">Makes a row in the given parent, as large as it is to be.</param>
/// <param name="fill">Shows in a row what belongs to that index.</param>
public sealed class LongList(Func<SceneObject, SceneObject> makeRow, Action<SceneObject, int> fill) : ScrollView
{
    readonly List<(SceneObject Row, int Index)> shown = [];
    readonly Stack<SceneObject> spare = [];
    int count;
    int? centred;

    public required float RowHeight { get; init; }

    public float Spacing { get; init; }

    /// <summary>The room above the first row and below the last.</summary>
    public float Padding { get; init; }

    /// <summary>More than one make a grid.</summary>
    public int Columns { get; init; } = 1;

    /// <summary>How far it is from the middle of one column to that of the next.</summary>
    public float ColumnWidth { get; init; }

    /// <summary>The room at either side. When this is set, the rows share the rest of the list's width.</summary>
    public float? SideMargin { get; init; }

    /// <summary>How many things are in the list. Setting it shows all of them anew.</summary>
    public int Count
    {
        get => count;
        set => SetCount(value, Pinned);
    }

    /// <summary>The index whose row waits at the edge while its place is out of view; or -1.</summary>
    public int Pinned { get; private set; } = -1;

    float PinnedTop => Math.Max(Offset + Padding, Math.Min(Top(Pinned), Offset + Object.Height - Padding - RowHeight));

    public void SetCount(int things, int pinned)
    {
        PutAside(0, 0, keep: -1);
        (count, Pinned) = (things, pinned < things ? pinned : -1);
        var lines = (count + Columns - 1) / Columns;
        Content.Height = 2 * Padding + Math.Max(0, lines * (RowHeight + Spacing) - Spacing);
        if (Offset > MostOffset)
            Offset = MostOffset;
        Show();
    }

    /// <summary>Fills all visible rows anew.</summary>
    public void Refresh()
    {
        PutAside(0, 0, keep: -1);
        Show();
    }

    /// <summary>The row that shows this index now, if any does.</summary>
    public SceneObject? Find(int index)
    {
        foreach (var (row, its) in shown)
        {
            if (its == index)
                return row;
        }

        return null;
    }

    /// <param name="atOnce">Whether the list jumps there. This works before it has been laid out, too.</param>
    public void ScrollTo(int index, bool atOnce = false)
    {
        ScrollTo(Top(index) + RowHeight / 2 - Object.Height / 2, atOnce);
        centred = atOnce ? index : null;
    }

    protected internal override void OnSizeChanged()
    {
        if (centred is { } index)
            ScrollTo(index, atOnce: true);
        Show();
    }

    private protected override void OnScrolled()
    {
        centred = null;
        Show();
    }

    void Show()
    {
        var step = RowHeight + Spacing;
        var first = Math.Max(0, (int)MathF.Floor((Offset - Padding) / step) * Columns);
        var end = Math.Min(count, (int)MathF.Ceiling((Offset - Padding + Object.Height) / step) * Columns);
        PutAside(first, end, keep: Pinned);
        foreach (var (row, index) in shown)
            Place(row, index);
        for (var index = first; index < end; index++)
            Bring(index);
        if (Pinned >= 0 && Bring(Pinned) is var pinned && pinned != Content.Children[^1])
            pinned.SiblingIndex = Content.Children.Count - 1;
    }

    SceneObject Bring(int index)
    {
        if (Find(index) is { } there)
            return there;

        var row = spare.TryPop(out var used) ? used : makeRow(Content);
        row.Anchor = new(0.5f, 1);
        Place(row, index);
        shown.Add((row, index));
        fill(row, index);
        row.IsOn = true;
        return row;
    }

    void Place(SceneObject row, int index)
    {
        var across = ColumnWidth;
        var top = index == Pinned ? PinnedTop : Top(index);
        if (SideMargin is { } margin)
        {
            across = (Object.Width - 2 * margin + Spacing) / Columns;
            row.Width = Math.Max(0, across - Spacing);
        }

        row.Position = new Vector2(
            (index % Columns - (Columns - 1) / 2f) * across + (row.Pivot.X - 0.5f) * row.Width,
            -top - (1 - row.Pivot.Y) * RowHeight);
        if (Pinned >= 0 || row.Get<Group>() != null)
            (row.Get<Group>() ?? row.Add(new Group())).Alpha = Opacity(index);
    }

    /// <summary>Rows fade as they pass below the pinned one, so that none looks out on its other side.</summary>
    float Opacity(int index)
    {
        if (Pinned < 0 || index == Pinned || index % Columns != Pinned % Columns || PinnedTop == Top(Pinned))
            return 1;

        var ahead = (PinnedTop - Top(index)) * Math.Sign(Top(Pinned) - PinnedTop);
        return Math.Clamp(ahead / RowHeight, 0, 1);
    }

    /// <summary>Keeps only the rows of these indices.</summary>
    void PutAside(int first, int end, int keep)
    {
        for (var i = shown.Count - 1; i >= 0; i--)
        {
            if (shown[i].Index >= first && shown[i].Index < end || shown[i].Index == keep)
                continue;

            shown[i].Row.IsOn = false;
            spare.Push(shown[i].Row);
            shown.RemoveAt(i);
        }
    }

    float Top(int index) => Padding + index / Columns * (RowHeight + Spacing);
}
