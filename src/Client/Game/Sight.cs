using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Tells what the player has before them. What opens by itself waits until the game <see cref="IsQuiet"/>, what counts
/// a level's time stops while it isn't <see cref="IsClear"/>, and a late answer opens nothing unless the player still
/// <see cref="Reaches"/> the button that they tapped.
/// </summary>
public static class Sight
{
    /// <summary>
    /// Whether the player can go on in the lobby or at the level: no scene, popup, lesson, choice on the board or
    /// advertisement lies over it, and the game isn't minimised. A notice that lets them go on covers nothing.
    /// </summary>
    public static bool IsClear =>
        IsAwake && Meta.GetSceneTypeFromSceneName(Front.Name) is SceneType.Lobby or SceneType.Game &&
        TZWindowManager.Instance?.IsCovering != true && TZFlyoutManager.Instance?.IsCovering != true &&
        GameMaskOverlay.Instance?.IsEnabled != true && WordRegion.Instance?.Picking == null;

    /// <summary>Whether the game is clear, and no notice and no first lesson asks for the player's attention.</summary>
    public static bool IsQuiet =>
        IsClear && TZWindowManager.Instance?.HasQueuedWindows() != true &&
        TZFlyoutManager.Instance?.HasQueuedWindows() != true && !LevelContext.Current.IsTutorialHoldingTheWheel;

    /// <summary>
    /// Waits until the player pauses: the game is quiet, and they have touched nothing for a while. Who is in the midst
    /// of a word would lose it to whatever opens. A board that is solved is about to leave, and no pause.
    /// </summary>
    public static IEnumerator Pause(double seconds = 2)
    {
        var (pointer, clock) = (Stage.Current.Input.Pointer, Stage.Current.Clock);
        var (presses, start) = (pointer.Presses, clock.RealNow);
        while (clock.RealNow - start < seconds)
        {
            yield return null;
            if (pointer.Presses != presses || pointer.IsDown || !IsQuiet ||
                WordRegion.Instance?.IsLevelCompletionFlowInProgress == true)
                (presses, start) = (pointer.Presses, clock.RealNow);
        }
    }

    /// <summary>Whether nothing covers the whole game, and no change of scenes has begun.</summary>
    static bool IsAwake => !Stage.Current.IsPaused && AboveAll.Top == null &&
        !App.IsAppRelaunchInProgress && ScreenFaderV2.Instance?.IsCovering != true;

    /// <summary>The scene above all others.</summary>
    static Scene Front => Stage.Current.Scenes.All is [.., var front, _] ? front : Stage.Current.Scenes.Lasting;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>Whether no other scene lies over the one in which a thing stands.</summary>
    public static bool HasInFront(SceneObject thing) =>
        thing.Scene == Front || thing.Scene == Stage.Current.Scenes.Lasting;

    /// <summary>Whether the player can still tap a thing: no other scene or window has come over it.</summary>
    public static bool Reaches(SceneObject thing)
    {
        if (!thing.IsActive || thing.FindAbove<VLMWindow>() is { IsClosing: true })
            return false;
        if (AboveAll.Top is { } top)
            return thing.FindAbove<AboveAll>() == top;
        if (!IsAwake || !HasInFront(thing))
            return false;

        var areas = Front.Ground.FindAll<IWindowManager>().ToList(); // each area lies over those before it
        var own = thing.FindAbove<IWindowManager>();
        return !areas.Skip(own == null ? 0 : areas.IndexOf(own) + 1).Any(area => area.IsCovering);
    }
}
