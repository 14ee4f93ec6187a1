namespace Glyphora.Client;

/// <summary>
/// What all window managers have in common, for code that doesn't know its area. To add an area to a scene, use <c>new
/// SceneObject("Popups").Add&lt;TZWindowManager&gt;()</c>, after everything that it covers.
/// </summary>
public interface IWindowManager
{
    W ShowUGUIMonolith<W>(bool showNext = false) where W : Popup, new();

    bool HasQueuedWindows();

    /// <summary>Whether the current window blocks what lies below. A notice doesn't.</summary>
    bool IsCovering { get; }
}

/// <summary>Small notices over the game.</summary>
public sealed class TZFlyoutManager : VLMWindowManager<TZFlyoutManager, TZFlyoutWindow>;

public sealed class GameStoreWindowManager : VLMWindowManager<GameStoreWindowManager, TZStoreWindow>
{
    /// <summary>Whether this manager shows popups that were requested without an area.</summary>
    public bool CanShowWindows { get; set; }
}

public sealed class CategoriesWindowManager : VLMWindowManager<CategoriesWindowManager, CategoriesWindow>;

public sealed class LibraryWindowManager : VLMWindowManager<LibraryWindowManager, LibraryWindow>
{
    /// <inheritdoc cref="GameStoreWindowManager.CanShowWindows"/>
    public bool CanShowWindows { get; set; }
}

public sealed class Tournaments2WindowManager : VLMWindowManager<Tournaments2WindowManager, Tournaments2Window>
{
    /// <inheritdoc cref="GameStoreWindowManager.CanShowWindows"/>
    public bool CanShowWindows { get; set; }
}

public sealed class KLVPetsWindowManager : VLMWindowManager<KLVPetsWindowManager, KLVPetsWindow>;

public sealed class LeaguesWindowManager : VLMWindowManager<LeaguesWindowManager, LeaguesWindow>;

public sealed class LeaguesFlyoutManager : VLMWindowManager<LeaguesFlyoutManager, LeaguesFlyoutWindow>;

public sealed class MinigamesWindowManager : VLMWindowManager<MinigamesWindowManager, MinigamesWindow>;
