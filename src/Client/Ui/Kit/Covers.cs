namespace Glyphora.Client;

public static class Covers
{
    /// <summary>Keeps it as large as all that can be seen: in a wide window, that is more than the canvas.</summary>
    public static SceneObject CoverScreen(this SceneObject thing)
    {
        thing.Add(new Shaped(_ => thing.Size = thing.Stage.Screen.View));
        return thing;
    }

    /// <summary>
    /// For whatever leaves a screen that covers another, or opens one that is played at once: a hasty second tap ends
    /// here, and not on what has come under it.
    /// </summary>
    /// <param name="seconds">Longer where the player was clicking quickly.</param>
    public static void CatchHastyTap(float seconds = DoubleClick.Seconds)
    {
        var shield = new SceneObject("Shield", Stage.Current.Scenes.Lasting.Ground).CoverScreen();
        shield.Add(new Sheet(default) { IsTouchable = true });
        shield.Fade(1, seconds).InRealTime().Then(shield.Destroy);
    }
}
