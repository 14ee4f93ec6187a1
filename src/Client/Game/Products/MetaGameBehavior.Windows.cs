namespace Glyphora.Client;

// Opens popups in that area of the game where the player is, so that callers needn't know it.
public partial class MetaGameBehavior
{
    /// <summary>How dark the game becomes behind a popup that sets no darkness of its own.</summary>
    public virtual float WindowManagerBackgroundAlpha => 0.862f;

    /// <summary>Shows a popup; see <see cref="VLMWindowManager{TManager, TWindow}.ShowUGUIMonolith"/>.</summary>
    public W? ShowUGUIMonolith<W>(bool showNext = false) where W : Popup, new() => Show<W>(showNext,
        GameStoreWindowManager.Instance is { CanShowWindows: true } store ? store : null, // the store covers all others
        MinigamesWindowManager.Instance,
        LeaguesWindowManager.Instance,
        Tournaments2WindowManager.Instance is { CanShowWindows: true } tournaments ? tournaments : null,
        LibraryWindowManager.Instance is { CanShowWindows: true } library ? library : null,
        CategoriesWindowManager.Instance,
        KLVPetsWindowManager.Instance,
        TZWindowManager.Instance);

    /// <summary>Shows a small notice.</summary>
    public W? ShowUGUIFlyOut<W>(bool showNext = false) where W : Popup, new() => Show<W>(
        showNext, MinigamesWindowManager.Instance, LeaguesFlyoutManager.Instance, TZFlyoutManager.Instance);

    /// <summary>Shows the menu before all other popups that wait.</summary>
    public virtual VLMWindow? OpenPauseMenu() => SupportsFeatureMenu
        ? ShowUGUIMonolith<TZFeatureMenu>(showNext: true)?.Get<VLMWindow>()
        : ShowUGUIMonolith<TZMenuPopup>(showNext: true)?.Get<VLMWindow>();

    // These methods show a product's own automatic popups, and return whether they have shown one.
    public virtual bool ShowGameSpecificPopup() => false;
    public virtual bool ShowAdditionalSceneChangePopups(SceneType scene) => false;

    /// <summary>Begins the lesson of the first level.</summary>
    public virtual Component? ShowFTUXWindow() =>
        TZWindowManager.Instance is { } windows ? Product.Current.Lesson(windows) : null;

    static W? Show<W>(bool showNext, params ReadOnlySpan<IWindowManager?> areas) where W : Popup, new()
    {
        foreach (var area in areas)
        {
            if (area != null)
                return area.ShowUGUIMonolith<W>(showNext);
        }

        Log.Error($"MetaGameBehavior.ShowUGUIMonolith{typeof(W).Name} :No Window Manager Available!");
        return null;
    }
}
