namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>The scene of the packs, which lies over the lobby or the level, and the screens in it.</summary>
public sealed class CategoryPacksMenuUI : MonoSingleton<CategoryPacksMenuUI>
{
    public const string SceneName = "CategoryPacksScene";

    sealed class State
    {
        public Action<CategoryPacksMenuUI>? AwakeCommand;
        public bool LoadLobbyOnExit;
    }

    readonly Stack<SceneObject> screenStack = [];

    static State Our => Stage.One<State>();

    /// <param name="fromLevelComplete">
    /// Whether the scene lies over a finished level. Closing it then leads to the lobby.
    /// </param>
    public static void ShowMainScreen(bool fromLevelComplete)
    {
        ShowScreen<CategoryPacksScreenMain>();
        Our.LoadLobbyOnExit = fromLevelComplete;
    }

    /// <summary>
    /// Goes to the lobby and opens the list there. If the player ends up in another scene, the list stays closed.
    /// </summary>
    public static void ShowInLobby(bool immediate = false)
    {
        App.GetBehavior().MetaGameBehavior.LoadScene(SceneType.Lobby, immediate);
        var arriving = SceneDictator.Instance.OnSceneLoaded;
        arriving.Add(Open);

        void Open(SceneType scene)
        {
            arriving.Remove(Open);
            if (scene == SceneType.Lobby)
                ShowMainScreen(fromLevelComplete: false);
        }
    }

    public static void ShowScreen<T>() where T : Popup, new()
    {
        if (Instance is { } menu)
        {
            menu.Push<T>();
            return;
        }

        if (Our.AwakeCommand == null)
            Stage.Current.Scenes.Load(SceneName);
        Our.AwakeCommand = opened => opened.Push<T>();
    }

    public static void Exit()
    {
        if (Our.LoadLobbyOnExit)
            App.GetBehavior().MetaGameBehavior.LoadScene(SceneType.Lobby); // loading the lobby also removes this scene
        else if (Instance?.Object is { Scene: { } scene } menu)
            menu.Fade(0, 0.15f).Then(() => Stage.Current.Scenes.Unload(scene));

        Our.LoadLobbyOnExit = false;
    }

    public static void ShowPopupReward(CategoryCompletionReward reward, int categoriesCleared) =>
        CategoriesWindowManager.Instance?.ShowUGUIMonolith<CategoryPackCompletionRewardPopup>()
            .Initialize(reward, categoriesCleared);

    public void BackButtonPressed()
    {
        if (screenStack.Count <= 1)
        {
            Exit();
            return;
        }

        screenStack.Pop().Destroy();
        screenStack.Peek().IsOn = true;
    }

    internal static void Build(Scene scene)
    {
        new SceneObject("Categories").Fill().Add<CategoryPacksMenuUI>();
        new SceneObject("Popups").Add<CategoriesWindowManager>();
    }

    protected override void OnStart()
    {
        Our.AwakeCommand?.Invoke(this);
        Our.AwakeCommand = null;
        Object.Fade(1, 0.15f, from: 0);
    }

    void Push<T>() where T : Popup, new()
    {
        if (screenStack.TryPeek(out var top))
        {
            if (top.Get<T>() != null)
                return; // a double click

            top.IsOn = false;
        }

        var screen = new SceneObject(typeof(T).Name, Object, active: false).Fill();
        screen.Add(new T()).Build(new(screen));
        screen.IsOn = true;
        screenStack.Push(screen);
    }
}
