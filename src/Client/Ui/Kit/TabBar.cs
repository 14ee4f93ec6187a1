using Glyphora.Client.Painters;
using SkiaSharp;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client;

/// <summary>A tab's title, and what stands below the tabs while it is open.</summary>
public sealed record TabPage(string Key, string Text, Action<Flow> Content);

/// <summary>Titles side by side, of which one is open.</summary>
public sealed class TabBar(string[] titles) : Painting
{
    const float PageSeconds = 0.15f;

    readonly string[] badges = [.. titles.Select(_ => "")];
    readonly List<SceneObject> pages = [];

    public event Action<int>? Opened;

    public int Open
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Repaint();
            TurnPages();
            Opened?.Invoke(value);
        }
    }

    protected override object State => (string.Join('\n', [.. titles, .. badges]), Open);

    /// <summary>Something waits on that page: a number or a short word. An empty text takes it away.</summary>
    public void SetBadge(int tab, string text) => Change(ref badges[tab], text);

    internal void AddPage(SceneObject page)
    {
        page.IsOn = pages.Count == Open;
        pages.Add(page);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (var (index, title) in titles.Index())
        {
            var tab = new SceneObject("Tab", Object)
            {
                AnchorMin = new((float)index / titles.Length, 0),
                AnchorMax = new((index + 1f) / titles.Length, 1),
                SizeDelta = default,
            };
            tab.Add(new Tab(title)).Clicked += () => Open = index;
            tab.Add<TZButtonSound>();
        }
    }

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 36, 30);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        Tabs.Paint(canvas, look, box, titles, Open);
        foreach (var (index, badge) in badges.Index().Where(badge => badge.Item != ""))
            Badge.Count(canvas, look, Tabs.Place(box, titles.Length, index).At(1, 0).Moved(-26, 4), badge);
    }

    void TurnPages()
    {
        foreach (var (index, page) in pages.Index())
        {
            page.IsOn = index == Open;
            if (page.IsOn && IsWorking)
                page.Fade(1, PageSeconds, from: 0).InRealTime();
        }
    }

    sealed class Tab(string title) : Button, IText
    {
        public string Text => title;
    }
}
