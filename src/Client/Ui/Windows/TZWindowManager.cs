using System.Collections;
using System.Diagnostics;
using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// Shows the popups of the lobby and of the game scene. Whenever the player arrives there, it asks the
/// <see cref="AutoPopups"/> what is due.
/// </summary>
public sealed partial class TZWindowManager : VLMWindowManager<TZWindowManager, TZWindow>
{
    const string ColorShowAvailablePopups = "#99BBCC";

    Routine? waitingForGeneration, waitingForPlayer;

    /// <summary>Whether a popup has to wait. None appears while the player spells a word.</summary>
    protected override bool IsPlayerBusy => base.IsPlayerBusy || LineDrawer.Instance?.IsSpelling == true;

    /// <summary>Whether the player is in a scene above this one, or uses something that lies over the popups.</summary>
    bool IsCovered => !Sight.HasInFront(Object) || TZFlyoutManager.Instance?.IsCovering == true;

    /// <summary>
    /// Whether the level is solved. A popup that is queued now would vanish with the scene, and the next scene asks
    /// again.
    /// </summary>
    static bool IsLevelOver => MainController.Instance?.IsGameComplete == true ||
        WordRegion.Instance?.IsLevelCompletionFlowInProgress == true;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static GameplayBehavior Gameplay => App.GetBehavior().GameplayBehavior;

    /// <summary>
    /// Lets a routine wait until no popup is shown or waits, and no other scene lies above. A notice that covers
    /// nothing doesn't count.
    /// </summary>
    public static Wait UntilAllAreClosed() => Wait.While(static () => Instance is { } windows &&
        (windows.IsCovering || windows.GetActiveAndQueuedWindowCount() > 1 || !Sight.HasInFront(windows.Object)));

    /// <summary>The camera that shows an object; null if it needs none.</summary>
    public static Camera? GetCameraByTransform(SceneObject thing) => thing.FindAbove<Camera>();

    /// <summary>
    /// The position that a thing needs in the world of its own camera, so that it is seen over the target.
    /// </summary>
    public static Vector2 GetWorldPosInSelCamera(SceneObject thing, SceneObject target)
    {
        var screen = thing.Stage.Screen;
        var pixels = GetCameraByTransform(target)?.ToPixels(target.WorldPosition) ??
            screen.ToPixels(target.ToWorld.Translation);
        return GetCameraByTransform(thing)?.FromPixels(pixels) ?? screen.FromPixels(pixels) / SceneObject.WorldUnit;
    }

    /// <summary>Queues every popup that is due. Calling it twice queues none twice.</summary>
    /// <param name="fromMinimize">Whether the player has only come back to the window.</param>
    /// <param name="entry">Where the call comes from, for the testers' history.</param>
    public void ShowAvailablePopups(bool fromMinimize = false, string entry = "")
    {
        var started = Stopwatch.GetTimestamp();
        if (!WordApp.DeferredEventHasFired ||
            App.Player.HasReinstallDataPending && Meta.GetActiveSceneType() == SceneType.Lobby)
            return;

        if (IsCovered)
        {
            waitingForPlayer?.Stop();
            waitingForPlayer = Run(ShowWhenBack(fromMinimize, entry));
            return;
        }

        AddOp($"WindowManager: Show Available Popups ... ({entry})", ColorShowAvailablePopups);
        if (!AutoPopups.Walk(fromMinimize))
            return;

        Bus.Post(this, Notifications.DoneQueuingAvailablePopups);
        var took = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        AddOp($"WindowManager: Show Available Popups took ... ({took})", ColorShowAvailablePopups);
    }

    protected override void InitMonoSingleton()
    {
        base.InitMonoSingleton();
        WordApp.DeferredGameUIReadyEvent += OnWordAppUIReady;
        SceneDictator.Instance.OnSceneLoaded.Add(OnScreenChanged);
    }

    protected override void OnPause(bool paused) => HandleApplicationPause(paused);

    protected override void OnDestroy() => WordApp.DeferredGameUIReadyEvent -= OnWordAppUIReady;

    protected override void WindowStateChanged(bool anyActiveOrQueuedWindows) =>
        GameFlow.Current.OnWindowStateChanged.Raise(anyActiveOrQueuedWindows);

    /// <summary>Shows the popups that have become due meanwhile, when the player is back.</summary>
    IEnumerator ShowWhenBack(bool fromMinimize, string entry)
    {
        yield return Wait.While(() => IsCovered);
        ShowAvailablePopups(fromMinimize, entry);
    }

    void OnWordAppUIReady() => ShowAvailablePopups(entry: nameof(OnWordAppUIReady));

    void OnScreenChanged(SceneType type)
    {
        waitingForGeneration?.Stop();
        waitingForGeneration = null;

        if (WordRegion.Instance is { } board)
            board.OnLevelLoadComplete.Add(OnWordRegionLoaded);
        else if (type == SceneType.Game && Gameplay.WaitForGenerationBeforeGamePopups)
            waitingForGeneration = Run(WaitingForGeneration());
        else if (Meta.ArePopupsAllowedForSceneType(type))
            ShowAvailablePopups(entry: nameof(OnScreenChanged));
    }

    void OnWordRegionLoaded(GameLevel level) => ShowAvailablePopups(entry: nameof(OnScreenChanged));

    IEnumerator WaitingForGeneration()
    {
        do
            yield return Wait.EndOfFrame;
        while (Gameplay.WaitForGenerationBeforeGamePopups);

        ShowAvailablePopups(entry: "OnScreenChanged:AfterGeneration");
    }

    /// <summary>
    /// Called when the game is paused or continued. A player who comes back from a purchase, a video or the like was in
    /// the middle of something.
    /// </summary>
    void HandleApplicationPause(bool paused)
    {
        if (!paused && !IsLevelOver && !App.IsAppRelaunchInProgress &&
            TrackingComponent.LastIntent == AppPauseIntent.None)
            ShowAvailablePopups(fromMinimize: true, "OnApplicationFocus");
    }
}
