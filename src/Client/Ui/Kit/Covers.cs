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
}
