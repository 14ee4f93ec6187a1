using System.ComponentModel;
using Glyphora.Client.Painters;
using Glyphora.Minigames;
using SkiaSharp;

namespace Glyphora.Debug;

/// <summary>The open page: a card for each group, with its options in rows.</summary>
sealed class OptionsTab
{
    const float HeadHeight = 84, Gap = 20, CardMargin = 26;

    readonly DebugPanel panel;
    readonly Flow head;
    readonly ScrollView view;
    readonly Dictionary<OptionPage, float> places = []; // how far each was scrolled when it was left
    readonly List<OptionView> shown = [];
    OptionPage? page;

    public OptionsTab(SceneObject place, DebugPanel panel)
    {
        this.panel = panel;
        var bar = new SceneObject("PageHead", place)
        {
            AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(0.5f, 1), SizeDelta = new(0, HeadHeight),
        };
        head = new(bar, isColumn: false, gap: Gap) { Layout = { Alignment = new(0, 0.5f) } };

        var window = new SceneObject("Cards", place).Fill(top: HeadHeight);
        window.Add(new Mask());
        view = window.Add(new ScrollView());
        view.Content.Add(new ColumnLayout { Spacing = Gap, Padding = new(0, Gap, 0, Gap) });
        view.Content.Add(new Fit { Width = false });
    }

    /// <summary>Reads all shown values again.</summary>
    public void Refresh() => shown.ForEach(option => option.Refresh());

    public void Show(OptionPage next)
    {
        Leave();
        page = next;
        page.PropertyChanged += Reread;
        ShowHead(page.About);

        // The way to the minigames stands with the root's own options, wherever there are minigames.
        IEnumerable<Option> options = page.Options;
        if (page.About.IsRoot && MinigamesConfig.Current.Minigames.Count > 0)
            options = options.Concat(MinigameOptionsButton.Instance.Options).OrderBy(option => option.Order);

        foreach (var group in options.GroupBy(option => option.Group))
            AddCard(group.Key, group);
        if (page.About.Note != "" || shown.Count == 0)
            Write(view.Content, page.About.Note != "" ? page.About.Note : "There is nothing to test here yet.");

        Stage.Current.Layouts.ArrangeNow(view.Content);
        view.Offset = places.GetValueOrDefault(page);
    }

    void Leave()
    {
        if (page == null)
            return;

        page.PropertyChanged -= Reread;
        places[page] = view.Offset;
        shown.Clear();
        foreach (var thing in head.Place.Children.Concat(view.Content.Children).ToArray())
            thing.Destroy();
    }

    void Reread(object? sender, PropertyChangedEventArgs change) => Refresh();

    void ShowHead(PageAttribute about)
    {
        if (!about.IsRoot)
            head.Push(out _, Tone.Quiet, "", about.BackLabel, GoBack, OptionView.WidthFor(about.BackLabel), 70, 30);
        head.Literal(out _, about.Title, Theme.Skin.OnDark(46) with { Anchor = Side.Left });
    }

    void GoBack() => panel.Show(page!.About.Above is { } above
        ? OptionPages.Get(above)
        : HackBehavior.Current.GetGameSpecificSROptions());

    void AddCard(string title, IEnumerable<Option> options)
    {
        var card = new SceneObject(title == "" ? "Options" : title, view.Content);
        card.Add(new LayoutItem { Fills = true });
        card.Add(new Painting(PaintCard, margin: 12, state: "options"));
        card.Add(new ColumnLayout { Padding = CardMargin, Spacing = 14, Alignment = new(0, 1) });
        card.Add(new Fit { Width = false });
        if (title != "")
            Write(card, title, Theme.Skin.Heading with { Size = 34 });

        var rows = new SceneObject("Rows", card);
        rows.Add(new LayoutItem { Fills = true });
        rows.Add(new WrapLayout { Spacing = new(14), Alignment = new(0, 1) });
        rows.Add(new Fit { Width = false });
        foreach (var option in options)
            shown.Add(new(option, rows, panel));
    }

    static void Write(SceneObject place, string text, TextStyle? style = null)
    {
        var line = new SceneObject("Text", place);
        line.Add(new Label(text, style ?? Theme.Skin.OnDark(34)));
        line.Add(new Fit { Most = new(940, float.PositiveInfinity) });
    }

    static void PaintCard(SKCanvas canvas, Look look, SKRect box)
    {
        using var paper = Shapes.Rounded(box, look.Skin.Corners.Row);
        canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.35f), drop: 4, blur: 10);
        Surfaces.Paper(canvas, look, paper);
    }
}
