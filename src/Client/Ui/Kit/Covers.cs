namespace Glyphora.Client;

public static class Covers
{
    /// <summary>
    /// Keeps the object as large as the visible area: in a wide window, that is more than the canvas.
    /// </summary>
    public static SceneObject CoverScreen(this SceneObject thing)
    {
        thing.Add(new Shaped(_ => thing.Size = thing.Stage.Screen.View));
        return thing;
    }

    /// <summary>
    /// Catches the taps of the next moment, so that a hasty second tap doesn't hit what has just appeared. Call this
    /// when a screen closes, or opens something that is played at once.
    /// </summary>
    /// <param name="seconds">Longer where the player was clicking quickly.</param>
    public static void CatchHastyTap(float seconds = DoubleClick.Seconds)
    {
        var shield = new SceneObject("Shield", Stage.Current.Scenes.Lasting.Ground).CoverScreen();
        shield.Add(new Sheet(default) { IsTouchable = true });
        shield.Fade(1, seconds).InRealTime().Then(shield.Destroy);
    }
}
