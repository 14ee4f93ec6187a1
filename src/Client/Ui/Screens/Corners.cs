namespace Glyphora.Client;

/// <summary>
/// A wide window shows more than the canvas. What hangs in a corner of the screen goes along to the window's corner,
/// and leaves the middle to the game.
/// </summary>
public static class Corners
{
    /// <summary>In a window wider than 16 to 9, the eye would lose them.</summary>
    const float Farthest = 740;

    /// <summary>How far a corner lies beside the canvas now.</summary>
    public static float Beside(Screen screen) => Math.Min((screen.View.X - Screen.CanvasWidth) / 2, Farthest);

    /// <summary>From its place on the canvas, on the side of its anchor.</summary>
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
