/*
 * Lays out a board on a screen, with a row of tabs on its upper edge and a stack of pages inside
 * it. The constructor makes the board and both containers; each Add then makes one inactive page,
 * has the caller fill it, and returns the tab that holds the page.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Clubs;

/// <summary>The board that fills a clubs' screen below its sign: four tabs, and the page of the open one.</summary>
sealed class TabbedBoard
{
    public const float Width = Screen.CanvasWidth - 2 * Margin, PageWidth = Width - 2 * Padding;
    const float Top = 526, Margin = 20, Padding = 36, TabWidth = 236, TabPitch = 246, Sunk = 26;

    readonly SceneObject tabs, pages;
    int count;

    public TabbedBoard(SceneObject screen, Action<SKCanvas, Look, SKRect> paint)
    {
        tabs = new SceneObject("Tabs", screen).Fill(Margin, Top, Margin, Margin + 8);
        tabs.Add(new ToggleGroup());
        new SceneObject("Board", tabs).Fill().Add(new Painting(paint, margin: 60, state: paint.Method));
        pages = new SceneObject("Pages", screen).Fill(Margin + Padding, Top + Padding + 8, Margin + Padding, 60);
    }

    public LeaguesTabsUI Add(string picture, string key, string text, Action<Flow> furnish)
    {
        var page = new SceneObject($"Page {++count}", pages, active: false).Fill();
        furnish(new(page, isColumn: true, gap: 22) { Layout = { Alignment = new(0.5f, 1) } });

        // The offset of 2.5 centres a row of exactly four: tabs 1 to 4 stand at -369, -123, 123
        // and 369. The lowest 26 units of a tab reach below the board's upper edge.
        var place = new SceneObject(key, tabs)
        {
            Anchor = new(0.5f, 1),
            Position = new((count - 2.5f) * TabPitch, LeaguesTabsUI.Height / 2 - Sunk),
            Size = new(TabWidth, LeaguesTabsUI.Height),
            SiblingIndex = 0,
        };
        return new LeaguesTabsUI { Text = Texts.Say(key, text), Picture = picture, Page = page }.AddTo(place);
    }
}
