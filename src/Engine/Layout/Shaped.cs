namespace Glyphora.Engine;

/// <summary>The shape of the canvas, which is always 1080 wide.</summary>
public readonly record struct Shape(float Height)
{
    const float Squat = Screen.SquattestHeight, Usual = 1920, Tall = 2400;

    /// <summary>
    /// Chooses a number by the height. The three numbers are for the heights 1440, 1920 and 2400. A height between two
    /// of these gets a number between theirs.
    /// </summary>
    public float Pick(float squat, float usual, float tall)
    {
        var height = Math.Clamp(Height, Squat, Tall);
        return height < Usual
            ? float.Lerp(squat, usual, (height - Squat) / (Usual - Squat))
            : float.Lerp(usual, tall, (height - Usual) / (Tall - Usual));
    }
}

/// <summary>
/// Places an object by the shape of the window, now and whenever that changes:
/// <c>Wheel.Add(new Shaped(shape => Wheel.Y = shape.Pick(318, 440, 500)));</c>
/// </summary>
public sealed class Shaped(Action<Shape> place) : Component
{
    protected internal override void OnEnable()
    {
        Stage.Screen.Resized += Place;
        Place();
    }

    protected internal override void OnDisable() => Stage.Screen.Resized -= Place;

    void Place() => place(new(Stage.Screen.Canvas.Y));
}
