namespace Glyphora.Client.Features.Store;

/// <summary>Called when the store closes.</summary>
/// <param name="forceClose">Whether another scene has closed the store, not the player.</param>
public delegate void StoreCloseCallback(bool purchased, bool forceClose);

/// <summary>Puts the store's scene over the present one, and removes it again.</summary>
public sealed class GameStoreManager
{
    public const string SceneName = "GameStoreScene";

    StoreCloseCallback? currentStoreCloseCallback;
    SceneLoad? load;
    StoreScreen? leaving;

    public static GameStoreManager Instance => Stage.One<GameStoreManager>();

    /// <summary>The title of the block that the classic screen scrolls to; empty for none.</summary>
    public string StoreCategoryFocus { get; set; } = "";

    /// <summary>The store's screen, until it begins to close.</summary>
    public StoreScreen? Screen
    {
        get => field.Alive();
        private set;
    }

    public void ShowStore(string categoryFocus = "", StoreCloseCallback? storeCloseCallback = null)
    {
        if (categoryFocus != "")
            StoreCategoryFocus = categoryFocus;

        var earlier = currentStoreCloseCallback;
        currentStoreCloseCallback = storeCloseCallback;
        earlier?.Invoke(purchased: false, forceClose: false);
        if (Screen != null || load is { IsOver: false })
            return;

        leaving.Alive()?.Unload(); // two stores at once would both show the popups
        CameraManagerUGUI.Instance.TakeCameraStateSnapshot();
        Stage.Current.Scenes.Add(SceneName, BuildScene);
        load = Stage.Current.Scenes.Load(SceneName);
    }

    public void SetOnStoreCloseCallback(StoreCloseCallback? callback) => currentStoreCloseCallback = callback;

    public void HandleStoreClose(bool purchased, bool runCallbacks, bool forceClose)
    {
        var screen = Screen;
        var callback = currentStoreCloseCallback;
        Screen = null;
        currentStoreCloseCallback = null;
        StoreCategoryFocus = "";
        GameStoreWindowManager.Instance?.CanShowWindows = false; // what follows the store shows in the scene below
        if (runCallbacks && callback != null)
            Log.Try(() => callback(purchased, forceClose), "What should follow the store failed");

        screen?.Leave();
        leaving = screen ?? leaving;
        CameraManagerUGUI.Instance.RestoreCameraStateSnapshot();
    }

    /// <summary>Forgets a callback, because whoever opened the store has gone and can't be told of its end.</summary>
    internal void Forget(StoreCloseCallback callback)
    {
        if (currentStoreCloseCallback == callback)
            currentStoreCloseCallback = null;
    }

    void BuildScene(Scene scene)
    {
        var stall = new SceneObject("Store").Fill();
        StoreScreen screen = StoreConfig.Current.IsModularStore ? new ModularStoreUI() : new GameStoreUI();
        Screen = stall.Add(screen);
        screen.Build(scene);
        new SceneObject("Popups", stall).Add(new GameStoreWindowManager { CanShowWindows = true });
    }
}
