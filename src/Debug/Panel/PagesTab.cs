namespace Glyphora.Debug;

/// <summary>All pages by name, those included that no other page leads to.</summary>
static class PagesTab
{
    public static void Build(SceneObject place, DebugPanel panel)
    {
        var rows = Bench.Card(Bench.Scroll(place).Content, "");
        foreach (var page in OptionPages.All.Where(page => page != MinigameOptionsButton.Instance))
            Bench.Button(rows, page.PageName, () => panel.Show(page));
    }
}
