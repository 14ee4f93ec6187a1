using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// The course of the game from level to level, for the features that take part in it. Its lists outlive the scenes,
/// unlike the board and its events.
/// </summary>
public sealed class GameFlow
{
    public static GameFlow Current => Stage.One<GameFlow>();

    // What is told, in the order in which it happens.

    /// <summary>Another scene comes: what lies over this one has to go.</summary>
    public Happening<SceneType> OnLeavingScene { get; } = new("leaving a scene");

    /// <summary>A level is about to load: the time to listen to its board.</summary>
    public Happening<WordRegion> OnLevelComing { get; } = new("a level comes");

    /// <summary>The level stands, and the player can begin.</summary>
    public Happening<MainController> OnGameSceneBegan { get; } = new("the level begins");

    /// <summary>The level is solved; nothing of it is counted yet.</summary>
    public Happening<MainController> OnBeforeLevelComplete { get; } = new("before the level's end");

    /// <summary>The analytics get a report of the level. Features add what they know.</summary>
    public Happening<Dictionary<string, object?>> OnReportingLevel { get; } = new("reporting the level");

    /// <summary>The level counts, and the player is on the next one.</summary>
    public Happening<GameLevel> OnLevelComplete { get; } = new("level counted");

    /// <summary>The window after the level has been asked for.</summary>
    public Happening<int> OnPlayerLevelUp { get; } = new("level up");

    /// <summary>The player goes on from the window after the level.</summary>
    public Happening<SceneType> OnAfterLevel { get; } = new("after the level");

    // What is told at any time.

    /// <summary>True when the first popup of the lobby or the level comes, false when the last one has gone.</summary>
    public Happening<bool> OnWindowStateChanged { get; } = new("popups come or go");

    // The analytics get a report. Features add what they know.
    public Happening<SpendReport> OnReportingCoinsSpent { get; } = new("reporting spent coins");
    public Happening<SpendReport> OnReportingGemsSpent { get; } = new("reporting spent gems");

    // What is asked.

    /// <summary>Something in the lobby waits for the player, before the next level.</summary>
    public List<Func<bool>> CallsToLobby { get; } = [];

    /// <summary>Live events that show after a level how far they have come.</summary>
    public List<ILevelCompleteEvent> Events { get; } = [];

    /// <summary>Those that have something on the board, in the order in which they choose a line.</summary>
    public List<IBoardGuest> Guests { get; } = [];
}

/// <summary>A live event on the window after a level.</summary>
public interface ILevelCompleteEvent
{
    /// <summary>Shows how far the level has brought it.</summary>
    IEnumerator? DoLevelCompleteEventProgressAnimation(
        TZLevelClearPopup popup, Action<Action> addOnPopupClose, bool skip);

    /// <summary>Plays while the player may go on already.</summary>
    IEnumerator? DoLevelCompleteEventWrapUpAnimation(TZLevelClearPopup popup, bool skip);
}
