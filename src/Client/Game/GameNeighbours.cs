namespace Glyphora.Client;

/// <summary>
/// Stands in for the features that the course of the game asks something, until they exist.
/// Nothing is added here: a feature that comes is called directly, and its stand-in goes.
/// </summary>
public sealed class GameNeighbours
{
    public static GameNeighbours Current => Stage.One<GameNeighbours>();

    public ICategoryScreens? Categories { get; set; }
    public ISpellingBee? SpellingBee { get; set; }

    /// <summary>The category packs open when the lobby is there. If the player ends up elsewhere, they don't.</summary>
    public void OpenCategoriesInLobby()
    {
        var arriving = SceneDictator.Instance.OnSceneLoaded;
        arriving.Add(Open);

        void Open(SceneType scene)
        {
            arriving.Remove(Open);
            if (scene == SceneType.Lobby)
                Categories?.ShowMainScreen(fromLevelComplete: false);
        }
    }
}

public interface ICategoryScreens
{
    /// <param name="fromLevelComplete">Leaving it leads to the lobby.</param>
    void ShowMainScreen(bool fromLevelComplete);
}

public interface ISpellingBee
{
    bool IsDue { get; }

    /// <param name="leaving">Takes whether it was played.</param>
    void Start(Action<bool> leaving);
}
