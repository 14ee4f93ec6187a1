using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Tells features what happens from one level to the next, and collects what they add to it. Its lists outlive the
/// scenes, unlike the events of a level's board.
/// </summary>
public sealed class GameFlow
{
    public static GameFlow Current => Stage.One<GameFlow>();

    // Moments from one level to the next, in their order.

    /// <summary>Raised when another scene is about to load. Popups over the present one have to close.</summary>
    public Happening<SceneType> OnLeavingScene { get; } = new("leaving a scene");

    /// <summary>Raised when a level is about to load. This is the time to listen to its board.</summary>
    public Happening<WordRegion> OnLevelComing { get; } = new("a level comes");

    /// <summary>Raised when the level is shown and the player can begin.</summary>
    public Happening<MainController> OnGameSceneBegan { get; } = new("the level begins");

    /// <summary>
    /// Raised when the last word is found, before the level is counted. A daily challenge raises this, too.
    /// </summary>
    public Happening<MainController> OnLevelSolved { get; } = new("level solved");

    /// <summary>
    /// Raised when a finished level is reported to the analytics. Features add what they know about it.
    /// </summary>
    public Happening<Dictionary<string, object?>> OnReportingLevel { get; } = new("reporting the level");

    /// <summary>
    /// Raised when the level is counted, right after its last word. The player is on the next one then, but still sees
    /// the solved board.
    /// </summary>
    public Happening<GameLevel> OnLevelCounted { get; } = new("level counted");

    /// <summary>
    /// Raised when the solved board has left the screen. Popups that come before the window after the level are asked
    /// for now.
    /// </summary>
    public Happening<MainController> OnBoardLeft { get; } = new("the board has left");

    /// <summary>Raised when the window after the level has been asked for.</summary>
    public Happening<int> OnPlayerLevelUp { get; } = new("level up");

    /// <summary>Raised when the player leaves the window after the level.</summary>
    public Happening<SceneType> OnAfterLevel { get; } = new("after the level");

    // Moments that can come at any time.

    /// <summary>
    /// Raised with true when the first popup of the lobby or the level comes, and with false when the last one has
    /// gone.
    /// </summary>
    public Happening<bool> OnWindowStateChanged { get; } = new("popups come or go");

    // Raised when spent money is reported to the analytics. Features add what they know about it.
    public Happening<SpendReport> OnReportingCoinsSpent { get; } = new("reporting spent coins");
    public Happening<SpendReport> OnReportingGemsSpent { get; } = new("reporting spent gems");

    // What features add.

    /// <summary>Conditions under which the player is led to the lobby before the next level.</summary>
    public List<Func<bool>> CallsToLobby { get; } = [];

    /// <summary>Live events that show after a level how far they have come.</summary>
    public List<ILevelCompleteEvent> Events { get; } = [];

    /// <summary>Features that put something on the board, in the order in which they choose a line.</summary>
    public List<IBoardGuest> Guests { get; } = [];
}

/// <summary>A live event on the window after a level.</summary>
public interface ILevelCompleteEvent
{
    /// <summary>
    /// Whether its progress ends with a window. The button that leads on waits for that, so that none opens over it.
    /// </summary>
    bool OpensWindow => false;

    /// <summary>Shows the progress that the level has brought in this event.</summary>
    IEnumerator? DoLevelCompleteEventProgressAnimation(
        TZLevelClearPopup popup, Action<Action> addOnPopupClose, bool skip);

    /// <summary>Plays after the button that leads on has appeared.</summary>
    IEnumerator? DoLevelCompleteEventWrapUpAnimation(TZLevelClearPopup popup, bool skip);
}
