/*
 * Lists each cell according to the short or the full configuration, then has the base class show
 * the result; SetupWithCategory must come first, because without a configuration no cell is
 * listed.
 */
namespace Glyphora.Client.Features.Store;

/// <summary>A block that has a short view and a full one.</summary>
public sealed class ModularStoreCategoryDisplay : GameStoreCategory
{
    ModularStoreCategory? expandedConfig, collapsedConfig;
    bool isDefaultStoreConfig, visuallyCollapsed = true;

    /// <param name="collapsed">Null for a block that only the full view has.</param>
    public void SetupWithCategory(ModularStoreCategory expanded, ModularStoreCategory? collapsed, bool isDefault)
    {
        expandedConfig = expanded;
        collapsedConfig = collapsed;
        isDefaultStoreConfig = isDefault;
    }

    /// <summary>
    /// Keeps the present view, so a block that was unfolded stays so.
    /// </summary>
    public void Refresh() => ToggleCollapseExpand(visuallyCollapsed, animate: false);

    public void ToggleCollapseExpand(bool collapsed, bool animate)
    {
        visuallyCollapsed = collapsed;
        var view = collapsed ? collapsedConfig : expandedConfig;
        foreach (var cell in Cells)
        {
            // A missing or empty view unlists even cells with OverrideModularStore. Otherwise
            // those need no entry in it.
            cell.IsListed = view is { Skus.Count: > 0 } && (cell.OverrideModularStore ||
                view.GetItem(cell.PackID) is { CanShowPackOnThisPlatform: true, CanShowPackToThisPlayer: true });
            cell.ViewState = isDefaultStoreConfig ? StoreItemViewState.Default
                : collapsed ? StoreItemViewState.Collapsed
                : StoreItemViewState.Expanded;
        }

        ShowWhatMay(animate);
    }
}
