namespace Glyphora.Client;

/// <summary>
/// What all window managers have in common, for those who don't know which area they are in. An area comes into a
/// scene by <c>new SceneObject("Popups").Add&lt;TZWindowManager&gt;()</c>, above everything that it covers.
/// </summary>
public interface IWindowManager
{
    W ShowUGUIMonolith<W>(bool showNext = false) where W : Popup, new();

    bool HasQueuedWindows();

    /// <summary>A window keeps the player from what lies below. A notice lets them go on there.</summary>
    bool IsCovering { get; }
}

public static class WindowAreas
{
    /// <summary>Shows the game; null when it needs none.</summary>
    public static Camera? GameplayCamera => Stage.Current.Scenes.FindAll<Camera>()
        .FirstOrDefault(camera => camera.Object.FindAbove<TZWindowManager>() == null);

    /// <summary>Shows the popups; null when they need none.</summary>
    public static Camera? MonolithPopupCamera => TZWindowManager.Instance?.Object.Find<Camera>();
}

/// <summary>Small notices over the game.</summary>
public sealed class TZFlyoutManager : VLMWindowManager<TZFlyoutManager, TZFlyoutWindow>;

public sealed class GameStoreWindowManager : VLMWindowManager<GameStoreWindowManager, TZStoreWindow>
{
    /// <summary>Whether it takes what is asked for without naming an area.</summary>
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
