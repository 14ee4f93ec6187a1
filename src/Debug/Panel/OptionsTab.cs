/*
 * Shows one page of options at a time, and is kept by DebugPanel while its other tabs are rebuilt.
 * Show takes down the old page, listens to the new one, builds head and cards, and scrolls to
 * where the tester left off. Because the same object serves page after page, whatever Show sets up
 * must be undone in Leave. The list of shown views is what Refresh walks through.
 */
using Glyphora.Client.Painters;
using System.ComponentModel;
using Glyphora.Minigames;

namespace Glyphora.Debug;

/// <summary>The open page: a card for each group, with its options in rows.</summary>
sealed class OptionsTab
{
    const float HeadHeight = 84;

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
        head = new(bar, isColumn: false, gap: Bench.Gap) { Layout = { Alignment = new(0, 0.5f) } };
        view = Bench.Scroll(new SceneObject("Cards", place).Fill(top: HeadHeight));
    }

    /// <summary>Reads all shown values again.</summary>
    public void Refresh() => shown.ForEach(option => option.Refresh());

    public void Show(OptionPage next)
    {
        // Must come before page is replaced, since it stops listening to the old page and stores
        // the scroll position under it. Showing the same page again is fine: it is rebuilt at the
        // same position.
        Leave();
        page = next;
        page.PropertyChanged += Reread;
        ShowHead(page.About);

        // The way to the minigames stands with the root's own options, wherever there are minigames.
        IEnumerable<Option> options = page.Options;
        // The sort keeps the sequence of equal orders, so at a tie the page's own option stands
        // before that of the minigames.
        if (page.About.IsRoot && MinigamesConfig.Current.Minigames.Count > 0)
            options = options.Concat(MinigameOptionsButton.Instance.Options).OrderBy(option => option.Order);

        // Groups come in the order of their first option, and scattered options of one group still
        // meet on one card.
        foreach (var group in options.GroupBy(option => option.Group))
        {
            var rows = Bench.Card(view.Content, group.Key);
            foreach (var option in group)
                shown.Add(new(option, rows, panel));
        }

        // A note is written below the cards whenever there is one; the stock sentence serves an
        // empty page without a note.
        if (page.About.Note != "" || shown.Count == 0)
            Bench.Write(view.Content, page.About.Note != "" ? page.About.Note : "There is nothing to test here yet.");

        // The cards are new, so they are arranged at once; the offset then applies to content that
        // has its height. A page not visited before starts at 0.
        Stage.Current.Layouts.ArrangeNow(view.Content);
        view.Offset = places.GetValueOrDefault(page);
    }

    void Leave()
    {
        if (page == null)
            return;

        // Otherwise a page that was left would go on causing refreshes, and would be listened to
        // twice after a return.
        page.PropertyChanged -= Reread;
        places[page] = view.Offset;
        // The views go together with their controls, or Refresh would write to destroyed ones. The
        // children are copied to an array first, as destroying them may change the lists being
        // walked.
        shown.Clear();
        foreach (var thing in head.Place.Children.Concat(view.Content.Children).ToArray())
            thing.Destroy();
    }

    /// <summary>
    /// Goes by way of the panel, so that pinned options are read again as well, and cards are
    /// skipped while the panel is closed.
    /// </summary>
    void Reread(object? sender, PropertyChangedEventArgs change) => panel.Refresh();

    void ShowHead(PageAttribute about)
    {
        if (!about.IsRoot)
            Bench.Button(head.Place, about.BackLabel, panel.GoBack, "Back");
        head.Literal(out _, about.Title, Theme.Skin.OnDark(46) with { Anchor = Side.Left });
        // Made without a click action because the handler has to recolour this very button. The
        // mode itself lives in the panel and so outlasts the page; the new button takes its tone
        // from there.
        var pin = Bench.Button(head.Place, "Pin", null);
        pin.Tone = panel.IsPinning ? Tone.Primary : Tone.Quiet;
        pin.Clicked += () =>
        {
            panel.IsPinning = !panel.IsPinning;
            pin.Tone = panel.IsPinning ? Tone.Primary : Tone.Quiet;
        };
    }
}
