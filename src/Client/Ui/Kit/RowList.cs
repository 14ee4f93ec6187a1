using Glyphora.Client.Painters;

namespace Glyphora.Client;

public enum ListState { Loading, Filled, Empty, Failed }

/// <summary>Adds lists of any length to a popup.</summary>
public static class Lists
{
    /// <summary>
    /// Adds a list that builds only the visible rows. It shows that it is loading until it is given its items.
    /// </summary>
    /// <param name="empty">The text for an empty list.</param>
    /// <param name="pinned">Finds the item whose row never leaves the view, such as the player's own.</param>
    /// <param name="height">
    /// What many rows take; few take less. 0 is all the room that is left in a tall card, a full screen or their pages.
    /// </param>
    public static TFlow List<TFlow, T>(
        this TFlow flow, out RowList<T> list, Func<ListRow<T>> row, string empty = "", Func<T, bool>? pinned = null,
        float rowHeight = 122, int columns = 1, float height = 0) where TFlow : Flow
    {
        var place = flow.Room("List", height);
        list = place.Add(new RowList<T>(place, row, rowHeight, columns)
        {
            Height = height, Empty = empty, Pins = pinned,
        });
        return flow;
    }
}

/// <summary>
/// The rows of a list, or instead of them a message: that they are loading, that there are none, or that loading has
/// failed.
/// </summary>
public sealed class RowList<T> : Component
{
    const float Spacing = 14, Edge = 18; // rows fade within the edge, and their shadows reach into it
    const float NoticeWidth = 700, BreathSeconds = 1.4f;

    readonly SceneObject ghosts, notice;
    readonly Group breath;
    readonly Artwork picture;
    readonly Label message;
    readonly PushButton again;
    readonly TallCard.List length;
    Action? retry;
    int turn;

    internal RowList(SceneObject place, Func<ListRow<T>> newRow, float rowHeight, int columns)
    {
        var view = new SceneObject("Rows", place).Fill(-Edge, -Edge, -Edge, -Edge);
        view.Add(new Mask { Softness = new(0, Edge) });
        View = view.Add(new LongList(Make, Fill)
        {
            RowHeight = rowHeight, Spacing = Spacing, Padding = Edge, SideMargin = Edge, Columns = columns,
        });
        length = view.Add(new TallCard.List(View) { Enabled = false });

        ghosts = new SceneObject("Loading", place).Fill();
        ghosts.Add(new Painting(
            (canvas, look, box) => Row.Ghosts(canvas, look, box, rowHeight, Spacing), state: ("ghosts", rowHeight)));
        breath = ghosts.Add(new Group());

        notice = new("Notice", place, active: false) { Size = new(NoticeWidth, 0) };
        notice.Add(new RowPlate());
        notice.Add(new Fit { Width = false });
        new Flow(notice, isColumn: true, gap: 24) { Layout = { Padding = 36 } }
            .Art(out picture, "basket", height: 150)
            .Text(out message)
            .Push(out again, Tone.Primary, "list_retry_upper", "TRY AGAIN", () => retry?.Invoke(), width: 440);

        SceneObject Make(SceneObject parent)
        {
            var row = new SceneObject("Row", parent, active: false) { Height = rowHeight };
            row.Add(newRow()).Furnish();
            return row;
        }

        void Fill(SceneObject row, int index) =>
            row.Get<ListRow<T>>()!.Take(Items[index], index, index == View!.Pinned);
    }

    public ListState State { get; private set; }

    public IReadOnlyList<T> Items { get; private set; } = [];

    /// <summary>The list with the visible rows, which can scroll and find a row by its index.</summary>
    public LongList View { get; }

    /// <summary>The height while the list is long or empty; 0 if the layout decides.</summary>
    public float Height { get; init; }

    /// <summary>The text for an empty list.</summary>
    public string Empty { get; set; } = "";

    /// <summary>Finds the item whose row never leaves the view.</summary>
    public Func<T, bool>? Pins { get; set; }

    /// <summary>
    /// Asks for the items and waits for them. If the answer is null, loading has failed, and the player can try again.
    /// An answer that comes too late, after the list has changed or closed, is ignored.
    /// </summary>
    public void Load(Action<Action<IReadOnlyList<T>?>> ask)
    {
        ShowLoading();
        var mine = turn;
        ask(items =>
        {
            if (mine != turn || Object.IsDestroyed)
                return;

            if (items == null)
                ShowFailed(() => Load(ask));
            else
                Show(items);
        });
    }

    /// <summary>Shows these items. A list that already has rows stays where it is scrolled to.</summary>
    public void Show(IEnumerable<T> items)
    {
        List<T> all = [.. items];
        Become(all.Count > 0 ? ListState.Filled : ListState.Empty, all);
        if (all.Count == 0)
            Tell("basket", Empty != "" ? Empty : Texts.Say("list_empty", "Nothing here yet."), null);
    }

    public void ShowLoading() => Become(ListState.Loading, []);

    /// <param name="retry">Loads the items again; null if that wouldn't help.</param>
    public void ShowFailed(Action? retry)
    {
        Become(ListState.Failed, []);
        Tell("globe", Texts.Say("list_failed", "This didn't load. Please check your connection."), retry);
    }

    protected override void OnUpdate()
    {
        if (State == ListState.Loading)
            breath.Alpha = 0.78f + 0.22f * (float)Math.Cos(Stage.Clock.RealNow * Math.Tau / BreathSeconds);
    }

    void Become(ListState state, List<T> items)
    {
        turn++;
        State = state;
        Items = items;
        ghosts.IsOn = state == ListState.Loading;
        notice.IsOn = state is ListState.Empty or ListState.Failed;
        View.SetCount(items.Count, pinned: Pins == null ? -1 : items.FindIndex(item => Pins(item)));
        if (Height > 0)
            Object.Height = items.Count == 0 ? Height : Math.Min(Height, View.Content.Height - 2 * Edge);
        else
            length.Enabled = items.Count > 0;
    }

    void Tell(string art, string text, Action? tryAgain)
    {
        picture.Name = art;
        message.Text = text;
        retry = tryAgain;
        again.Object.IsOn = tryAgain != null;
    }
}
