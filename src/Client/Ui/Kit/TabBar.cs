/*
 * Paints all the titles as one picture and lays a button over each to take the clicks. A click
 * sets Open, which repaints the bar and then tells the listeners.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client;

/// <summary>Titles side by side, of which one is open.</summary>
public sealed class TabBar(string[] titles) : Painting
{
    public event Action<int>? Opened;

    public int Open
    {
        get;
        set
        {
            // Setting the index that is already open raises nothing, so setting 0 on a new bar
            // doesn't reach the listeners.
            if (field == value)
                return;

            field = value;
            Repaint();
            Opened?.Invoke(value);
        }
    }

    protected override object State => (string.Join('\n', titles), Open);

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (var (index, title) in titles.Index())
        {
            // The anchors split the bar into equal shares: of four tabs, index 1 spans 0.25 to
            // 0.5.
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

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Tabs.Paint(canvas, look, box, titles, Open);

    sealed class Tab(string title) : Button, IText
    {
        public string Text => title;
    }
}
