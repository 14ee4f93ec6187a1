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
    /// The first thing in a scene that covers another. While its screen fades, a hasty second tap on "Back" ends here,
    /// and not on what lies below.
    /// </summary>
    public static void AddShield() =>
        new SceneObject("Shield").CoverScreen().Add(new Sheet(default) { IsTouchable = true });
}
