using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Store;

/// <summary>A block of cells, which may have a title. While none of its cells shows, neither does the title.</summary>
public class GameStoreCategory : Component
{
    const float TitleHeight = 92, AboveTitle = 18, BelowTitle = 8;

    readonly List<TZStoreItem> cells = [];
    SceneObject? title;
    Artwork? picture;

    public IReadOnlyList<TZStoreItem> Cells => cells;

    /// <param name="categoryTitle">The block's title; empty for none.</param>
    public static T AddTo<T>(SceneObject blocks, string name, string categoryTitle) where T : GameStoreCategory, new()
    {
        var place = new SceneObject(name, blocks);
        place.Add(new LayoutItem { Fills = true });
        place.Add(new Fit { Width = false });
        place.Add(new ColumnLayout());
        var block = place.Add(new T());
        if (categoryTitle != "")
            block.AddTitle(categoryTitle);
        return block;
    }

    /// <param name="first">Whether the cell comes right below the title, instead of at the end.</param>
    public T Add<T>(T cell, string name, bool first = false) where T : TZStoreItem
    {
        cell.Furnish(new SceneObject(name, Object, active: false));
        cells.Insert(first ? 0 : cells.Count, cell);
        if (first)
            cell.Object.SiblingIndex = title == null ? 0 : 1;
        return cell;
    }

    /// <summary>Shows the cells that are listed and may show.</summary>
    /// <param name="animate">
    /// Whether the cells unfold one after the other, instead of all at once, and the others fold. Otherwise those keep
    /// their place.
    /// </param>
    public void ShowWhatMay(bool animate = false)
    {
        var toggled = 0;
        foreach (var cell in cells.Where(cell => cell.IsShown != cell.IsWanted))
        {
            if (cell.IsWanted && animate)
                cell.AnimateExpand(toggled++);
            else if (cell.IsWanted)
                cell.Show(true);
            else if (animate)
                cell.AnimateCollapse(toggled++);
            else
                cell.SellOut();
        }

        var last = cells.FindLast(cell => cell.IsShown) ?? cells.FindLast(cell => cell.Object.IsOn);
        title?.IsOn = last != null;
        picture?.Name = last?.Picture ?? "";
    }

    void AddTitle(string text)
    {
        title = new SceneObject("Title", Object) { Height = AboveTitle + TitleHeight + BelowTitle };
        title.Add(new LayoutItem { Fills = true });
        var bar = new SceneObject("Bar", title).Fill(top: AboveTitle, bottom: BelowTitle);
        bar.Add(new Painting(CategoryBar.Paint, margin: 6, state: "category"));
        picture = new SceneObject("Picture", bar) { Anchor = new(0, 0.5f), X = 62, Size = new(72) }.Add(new Artwork());
        new SceneObject("Words", bar).Fill(left: 118, right: 40).Add(
            new Label(text, Theme.Skin.OnDark(44) with { Anchor = Side.Left }) { HasTags = false, Wraps = false });
    }
}
