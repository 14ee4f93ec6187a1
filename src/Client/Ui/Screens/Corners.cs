namespace Glyphora.Client;

/// <summary>
/// Moves things to the corners of a wide window, which shows more than the canvas. So they leave the middle to the
/// game.
/// </summary>
public static class Corners
{
    /// <summary>
    /// The largest distance from the canvas. In a window wider than 16 to 9, things would be too far away.
    /// </summary>
    const float Farthest = 740;

    /// <summary>How far a corner lies beside the canvas now.</summary>
    public static float Beside(Screen screen) => Math.Min((screen.View.X - Screen.CanvasWidth) / 2, Farthest);

    /// <summary>Moves a thing from its place on the canvas to the window's corner, on the side of its anchor.</summary>
    public static SceneObject KeepInCorner(this SceneObject thing) =>
        thing.KeepInCorner(MathF.Sign(thing.Anchor.X - 0.5f));

    /// <param name="side">-1 for the left one, 1 for the right one.</param>
    public static SceneObject KeepInCorner(this SceneObject thing, int side)
    {
        var x = thing.X;
        thing.Add(new Shaped(_ => thing.X = x + side * Beside(thing.Stage.Screen)));
        return thing;
    }
}
