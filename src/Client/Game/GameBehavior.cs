/*
 * Gives features one place to ask for choices that depend on the product, split into switches
 * around the levels and switches inside a level. GameBehavior holds one object of each kind for as
 * long as it lives. Loading a scene runs from a SceneType to its base name, then to the themed
 * name, and from there to an immediate or a faded load. The way back, from a loaded scene's name
 * to its type, matches parts of the name, so a theme's suffix doesn't have to be removed first.
 */
namespace Glyphora.Client;

/// <summary>What differs between the products, as objects that features ask.</summary>
public sealed class GameBehavior(GameNames game)
{
    public GameNames Game => game;

    public MetaGameBehavior MetaGameBehavior { get; } = new();

    public GameplayBehavior GameplayBehavior { get; } = new();
}

/// <summary>The product's switches around the levels: its scenes, languages and currencies.</summary>
public partial class MetaGameBehavior
{
    public virtual bool SupportsQuickPlayLogic => true;

    public bool IsLoadingScene => CUtils.IsLoadingScene;

    public virtual IReadOnlyList<string> GetSupportedLanguageNames() => ["en", "es", "fr", "de"];

    /// <summary>
    /// Falls back to "en" while the current language is null or empty, so callers get a usable
    /// code.
    /// </summary>
    public virtual string GetCurrentLanguage() =>
        Localization.Instance.CurrentLanguage is { Length: > 0 } language ? language : "en";

    public virtual string GetSpecialCurrencyLocalizationKey() => "golden_apples_meta";

    public virtual SceneType GetActiveSceneType() => GetSceneTypeFromSceneName(Stage.Current.Scenes.Active.Name);

    /// <summary>The scene's name without the theme.</summary>
    public virtual string GetSceneNameFromSceneType(SceneType sceneType) => sceneType switch
    {
        SceneType.Lobby => "LaunchScene",
        SceneType.Minigame => "minigame_framework",
        SceneType.Store => "GameStoreScene",
        SceneType.Library => "TheLibraryScene",
        SceneType.CategoryPacks => "CategoryPacksScene",
        SceneType.Pets => "KLVPetsScene",
        SceneType.VozazeFrenzyEvent => "VozazeFrenzyScene",
        SceneType.Tournaments => "Tournaments2Scene",
        SceneType.CorrectSpell => "CorrectSpellingScene",
        _ => sceneType.ToString(),
    };

    /// <summary>
    /// The first match wins and case counts, so the order matters: "GameStoreScene" also contains
    /// "Game" and would become Game if Store weren't tested before it. "minigame_framework" matches
    /// no part because of its lower case, and reaches Minigame through the last arm.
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

    /// <summary>The scene's name as it is loaded: dressed in the current theme, if there is one.</summary>
    public string GetThemedSceneName(SceneType sceneType)
    {
        var name = GetSceneNameFromSceneType(sceneType);
        // Bootstrap and Minigame keep their plain names under every theme. For the others, a theme
        // called "winter" turns "LaunchScene" into "LaunchScene_winter"; a missing handler or an
        // empty theme name leaves it plain.
        return sceneType is SceneType.Bootstrap or SceneType.Minigame ||
            App.ThemesHandler?.CurrentThemeName is not { Length: > 0 } theme
                ? name
                : $"{name}_{theme}";
    }

    /// <summary>
    /// A minigame loads without the fade even if the caller didn't ask for that.
    /// </summary>
    public virtual void LoadScene(SceneType sceneToLoad, bool immediate = false)
    {
        var name = GetThemedSceneName(sceneToLoad);
        if (immediate || sceneToLoad == SceneType.Minigame)
            CUtils.LoadSceneImmediate(name);
        else
            CUtils.FadeAndLoadScene(name);
    }

    public void ReloadScene(bool fadeOut) => CUtils.ReloadScene(fadeOut);
}

/// <summary>The product's switches inside a level.</summary>
public partial class GameplayBehavior
{
    /// <summary>Levels come from the generator; else from the data files.</summary>
    public virtual bool UseNewLevelGen => WordApp.LevelGenVersionToUse == 2;
}
