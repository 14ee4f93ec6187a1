using Glyphora.Client.Painters;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client;

/// <summary>
/// Two arrows, with a dot for each page between them. If there are too many pages for dots, a number is shown. The
/// owner has to show the page.
/// </summary>
public sealed class UGUIPageDisplay : Component
{
    const int MaxPageDots = 4;

    readonly List<Button> pageDots = [];
    IReadOnlyList<SceneObject> pages = [];
    RoundButton left = null!, right = null!;
    Label pageNumbering = null!;

    public event Action<int>? PageIndexChanged;

    public int CurrentPageIndex { get; private set; }

    /// <summary>The number of pages. By default, it is the number of loaded pages.</summary>
    public int NumPages
    {
        get => field < 0 ? pages.Count : field;
        set;
    } = -1;

    /// <summary>Whether to return to the first page each time that the object is shown.</summary>
    public bool RefreshOnEnable { get; set; } = true;

    /// <summary>Whether to hide the arrows and dots if there is only one page.</summary>
    public bool HideControls { get; set; }

    public static UGUIPageDisplay Add(Flow flow)
    {
        var pager = flow.Place.Add<UGUIPageDisplay>();
        flow.Row(gap: 0, content: row =>
        {
            row.Arrow(out pager.left, "Previous", LineIcon.Back, pager.PageLeft).Spread();
            for (var i = 0; i < MaxPageDots; i++)
                pager.AddDot(row.Put($"Dot {i + 1}", 64, 96), i);
            pager.pageNumbering = row.Put("Number", 200, 60).Add(new Label("", Theme.Skin.Heading));
            row.Spread().Arrow(out pager.right, "Next", LineIcon.Next, pager.PageRight);
        });
        return pager;
    }

    public void Load(IReadOnlyList<SceneObject> all)
    {
        pages = all;
        SetPage(0, force: true);
    }

    public void PageLeft() => SetPage(CurrentPageIndex - 1);

    public void PageRight() => SetPage(CurrentPageIndex + 1);

    public void SetPage(int index, bool force = false)
    {
        index = Math.Min(Math.Max(index, 0), NumPages - 1);
        if (index == CurrentPageIndex && !force)
            return;

        var counts = NumPages > MaxPageDots;
        var hasControls = !HideControls || NumPages > 1;
        pageNumbering.Object.IsOn = counts;
        pageNumbering.Text = $"{index + 1:00}/{NumPages:00}";
        foreach (var (i, dot) in pageDots.Index())
        {
            dot.Object.IsOn = !counts && hasControls && i < NumPages;
            dot.IsInteractable = i != index;
            dot.Get<Painting>()!.Repaint();
            if (!counts)
                pages.ElementAtOrDefault(i)?.IsOn = i == index;
        }

        CurrentPageIndex = index;
        left.Object.IsOn = right.Object.IsOn = hasControls;
        (left.IsInteractable, right.IsInteractable) = (index > 0, index < NumPages - 1);
        PageIndexChanged?.Invoke(index);
    }

    protected override void OnEnable()
    {
        if (RefreshOnEnable && NumPages > 0)
            SetPage(0, force: true);
    }

    void AddDot(SceneObject place, int page)
    {
        var dot = place.Add<Button>();
        dot.Clicked += () => SetPage(page);
        pageDots.Add(dot);
        place.Add(new Painting((canvas, look, box) =>
        {
            using var stud = Shapes.Circle(box.Centre, page == CurrentPageIndex ? 19 : 14);
            if (page == CurrentPageIndex)
                Surfaces.Enamel(canvas, look.Skin.Info, stud);
            else
                canvas.Fill(stud, look.Skin.Paper.Edge);
        }));
    }
}
