namespace Glyphora.Client.Features.SpinKing;

/// <summary>One of the views of a <see cref="Scroller{TData}"/>.</summary>
public abstract class ScrollerIteam<TData> : Component
{
    public abstract void SetUp(TData data);
}

/// <summary>
/// A strip that rolls past. It needs only a few views for a list of any length: a view that leaves at one end comes
/// back at the other, with the next entry.
/// </summary>
/// <param name="scrollingItems">The views, evenly spaced along the axis, the lowest first.</param>
public sealed class Scroller<TData>(IReadOnlyList<ScrollerIteam<TData>> scrollingItems) : Component
{
    readonly List<ScrollerIteam<TData>> scrollingItemsList = [.. scrollingItems];
    IReadOnlyList<TData> iteamsmData = [];
    int iteamDataIndex;
    float firstPlace, movedDistance, movedItemSpace;

    /// <summary>How far the strip moves back before it starts, in item spaces.</summary>
    public float WindStart { get; set; }

    /// <summary>How far the strip moves beyond its goal before it stops there, in item spaces.</summary>
    public float WindEnd { get; set; }

    public float WindStartTime { get; init; } = 0.5f;

    public float WindEndTime { get; init; } = 0.5f;

    public bool ScrollHorizontal { get; init; } = true;

    /// <summary>Whether the views move against the axis.</summary>
    public bool InvertScroll { get; private set; }

    public Action<ScrollerIteam<TData>>? OnScrolledIteam { get; set; }

    /// <summary>The views as they stand now, the lowest first.</summary>
    public IReadOnlyList<ScrollerIteam<TData>> ScrollingItemsList => scrollingItemsList;

    public int IteamCount => scrollingItems.Count;

    public float ItemSpace { get; private set; }

    public bool IsScrolling { get; private set; }

    /// <summary>The speed in item spaces per second.</summary>
    public float Speed { get; private set; }

    /// <summary>Measures the strip as it was laid out.</summary>
    public void Init()
    {
        firstPlace = PlaceOf(scrollingItems[0]);
        ItemSpace = Math.Abs(PlaceOf(scrollingItems[1]) - firstPlace);
    }

    public void InitScrollerIteam(IEnumerable<TData> data)
    {
        foreach (var (view, entry) in scrollingItems.Zip(data))
            view.SetUp(entry);
    }

    /// <summary>Gives the strip new entries, and begins again with the first.</summary>
    /// <param name="windStart">A new value for <see cref="WindStart"/>, if it is above 0.</param>
    /// <param name="windEnd">A new value for <see cref="WindEnd"/>, if it is above 0.</param>
    public void SetData(IReadOnlyList<TData> data, bool invert, float windStart = -1, float windEnd = -1)
    {
        iteamsmData = data;
        iteamDataIndex = 0;
        InvertScroll = invert;
        movedDistance = 0;
        movedItemSpace = 0;
        WindStart = windStart > 0 ? windStart : WindStart;
        WindEnd = windEnd > 0 ? windEnd : WindEnd;
        scrollingItemsList.Clear();
        scrollingItemsList.AddRange(scrollingItems);
        foreach (var view in invert ? scrollingItems : scrollingItems.Reverse())
            HandOut(view);
        Arrange();
    }

    /// <param name="count">How many item spaces the strip rolls.</param>
    /// <param name="seconds">
    /// How long this takes, without the moves that come before the start and after the goal.
    /// </param>
    public void StartSpin(int count, float seconds, Action? done = null)
    {
        var (back, beyond) = (-WindStart * ItemSpace, (count + WindEnd) * ItemSpace);
        IsScrolling = true;
        Object.Sequence()
            .Append(Roll(0, back, WindStart == 0 ? 0 : WindStartTime))
            .Append(Roll(back, beyond, seconds))
            .Call(() => TZAudioController.Play("ReelStop"))
            .Append(Roll(beyond, count * ItemSpace, WindEnd == 0 ? 0 : WindEndTime))
            .Then(() =>
            {
                IsScrolling = false;
                Speed = 0;
                done?.Invoke();
            });

        Tween Roll(float from, float to, float time) => Object.Animate(from, to, time, UpdatePosition, Ease.InOutQuad);
    }

    /// <param name="total">How far the strip has rolled since it got its entries.</param>
    public void UpdatePosition(float total)
    {
        Speed = Stage.Clock.Delta > 0 ? Math.Abs(total - movedDistance) / ItemSpace / Stage.Clock.Delta : 0;
        movedItemSpace += total - movedDistance;
        movedDistance = total;
        for (; ItemSpace > 0 && movedItemSpace > ItemSpace; movedItemSpace -= ItemSpace)
        {
            var view = scrollingItemsList[InvertScroll ? 0 : ^1];
            scrollingItemsList.Remove(view);
            scrollingItemsList.Insert(InvertScroll ? scrollingItemsList.Count : 0, view);
            HandOut(view);
            OnScrolledIteam?.Invoke(view);
        }

        Arrange();
    }

    void HandOut(ScrollerIteam<TData> view)
    {
        if (iteamsmData.Count > 0)
            view.SetUp(iteamsmData[iteamDataIndex++ % iteamsmData.Count]);
    }

    void Arrange()
    {
        var place = firstPlace + (InvertScroll ? -movedItemSpace : movedItemSpace);
        foreach (var view in scrollingItemsList)
        {
            if (ScrollHorizontal)
                view.Object.X = place;
            else
                view.Object.Y = place;
            place += ItemSpace;
        }
    }

    float PlaceOf(Component view) => ScrollHorizontal ? view.Object.X : view.Object.Y;
}
