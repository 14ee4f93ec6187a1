using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.SpellingBee;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

// The product's scenes, and the ways between them.
public partial class MetaGameBehavior
{
    public bool IsLoadingScene => CUtils.IsLoadingScene;

    /// <summary>Whether something lies over the lobby or the game, such as the store.</summary>
    public virtual bool OverlaySceneShowing =>
        GetOverlayedSceneType() is not (SceneType.Bootstrap or SceneType.Lobby or SceneType.Game);

    /// <summary>Whether advertisements may appear in the present scene.</summary>
    public virtual bool AdsAllowedByScene => false;

    public virtual SceneType GetActiveSceneType() => GetSceneTypeFromSceneName(Stage.Current.Scenes.Active.Name);

    public virtual SceneType GetOverlayedSceneType() => SceneDictator.GetOverlayedSceneType();

    /// <summary>Whether popups may open by themselves after a change to this scene.</summary>
    public virtual bool ArePopupsAllowedForSceneType(SceneType scene) => scene is SceneType.Lobby or SceneType.Game;

    /// <summary>The scene's name without the theme.</summary>
    public virtual string GetSceneNameFromSceneType(SceneType sceneType) => sceneType switch
    {
        SceneType.Lobby => "LaunchScene",
        SceneType.Minigame => "minigame_framework",
        SceneType.Store => GameStoreManager.SceneName,
        SceneType.Library => "TheLibraryScene",
        SceneType.CategoryPacks => CategoryPacksMenuUI.SceneName,
        SceneType.Pets => "KLVPetsScene",
        SceneType.VozazeFrenzyEvent => "VozazeFrenzyScene",
        SceneType.Tournaments => "Tournaments2Scene",
        SceneType.CorrectSpell => TZCorrectSpellingScene.Name,
        _ => sceneType.ToString(),
    };

    /// <summary>
    /// Finds the kind of a scene by its name. The first match decides, because the store's scene is a "GameStoreScene".
    /// </summary>
    public virtual SceneType GetSceneTypeFromSceneName(string sceneName) => sceneName switch
    {
        _ when sceneName.Contains("Store") => SceneType.Store,
        _ when sceneName.Contains("Boot") => SceneType.Bootstrap,
        _ when sceneName.Contains("Launch") => SceneType.Lobby,
        _ when sceneName.Contains("Mini") => SceneType.Minigame,
        _ when sceneName.Contains("Game") => SceneType.Game,
        _ when sceneName.Contains("League") => SceneType.Leagues,
        _ when sceneName.Contains("Library") => SceneType.Library,
        _ when sceneName.Contains("Category") => SceneType.CategoryPacks,
        _ when sceneName.Contains("Pets") => SceneType.Pets,
        _ when sceneName.Contains("VozazeFrenzy") => SceneType.VozazeFrenzyEvent,
        _ when sceneName.Contains("Tournaments2") => SceneType.Tournaments,
        _ => SceneType.Minigame,
    };

    /// <summary>The scene's name as it is loaded, with the name of the current theme, if there is one.</summary>
    public string GetThemedSceneName(SceneType sceneType)
    {
        var name = GetSceneNameFromSceneType(sceneType);
        return sceneType == SceneType.Bootstrap || App.ThemesHandler?.CurrentThemeName is not { Length: > 0 } theme
            ? name
            : $"{name}_{theme}";
    }

    /// <param name="immediate">Whether the screen stays uncovered during the change.</param>
    public virtual void LoadScene(SceneType sceneToLoad, bool immediate = false)
    {
        GameFlow.Current.OnLeavingScene.Raise(sceneToLoad);
        var name = GetThemedSceneName(sceneToLoad);
        if (immediate || sceneToLoad == SceneType.Minigame)
            CUtils.LoadSceneImmediate(name);
        else
            CUtils.FadeAndLoadScene(name);
    }

    public virtual void ReloadScene(bool fadeOut) => CUtils.ReloadScene(fadeOut);

    /// <summary>Begins the level in a product that has only one scene.</summary>
    public virtual void LoadSingleSceneGameplayScene() { }

    public virtual void PlayGame() => LoadScene(SceneType.Game);

    /// <summary>Called when the server has given the player another level.</summary>
    public virtual void OnLevelAwarded() => LoadScene(SceneType.Game);

    public virtual void WildWeekedOnContinue() =>
        Log.Error("Continue wild weekend but no behavior has been declared");

    /// <summary>
    /// Leads from a level to the lobby, and from the lobby out of the game. This ends a daily challenge.
    /// </summary>
    public virtual void OnClickHome()
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = LevelContext.Current.IsPlayingDailyChallenge
            ? FeatureAccessPoints.lobby_dcpause_home_button
            : FeatureAccessPoints.lobby_gameplay_home_button;
        TZDailyChallengeManager.Instance?.Leave();
        GoHome();
    }

    /// <summary>Leaves a level for the place from which the player came to it.</summary>
    public void NavigateBack()
    {
        if (GetActiveSceneType() != SceneType.Game)
            return;

        switch (PlayingLevel.CurrentGameplayMode)
        {
            case GameplayMode.DailyChallenges or GameplayMode.MissedDailyChallenges:
                LoadScene(TZDailyChallengeManager.Instance?.Leave() ?? SceneType.Lobby);
                break;
            case GameplayMode.CategoryPacks:
                CategoryPacksMenuUI.ShowInLobby();
                break;
            default:
                LoadScene(SceneType.Lobby);
                break;
        }
    }

    protected void GoHome()
    {
        if (GetActiveSceneType() == SceneType.Lobby)
            App.Quit();
        else
            LoadScene(SceneType.Lobby);
    }
}
