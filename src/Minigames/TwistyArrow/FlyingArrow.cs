namespace Glyphora.Minigames.TwistyArrow;

/// <summary>An arrow that flies, sticks in the wheel, or breaks. Its position is that of its tip.</summary>
public sealed class FlyingArrow : Component
{
    public const float Length = 180;

    /// <summary>The distance between the middles of two arrows at which they touch.</summary>
    const float Thickness = 14;

    const float HarmlessSeconds = 1, Gravity = 9.81f * SceneObject.WorldUnit;

    /// <summary>The wheel's angle at the moment when the arrow hit it.</summary>
    float stuckAt;

    bool isObstacle;

    public static FlyingArrow Add(SceneObject parent, float y)
    {
        var arrow = new SceneObject("Arrow", parent) { Pivot = new(0.5f, 1), Y = y, Size = new(44, Length) };
        arrow.Add(Picture());
        return arrow.Add<FlyingArrow>();
    }

    public void StickIn(TwistyWheel wheel)
    {
        stuckAt = wheel.Angle;
        Object.MoveTo(wheel.StuckArrowsContainer);
        Object.Rotation = -stuckAt;
        Object.PunchRotation(6, seconds: 0.6f, vibrato: 14);
        Object.Sequence().Wait(HarmlessSeconds).Call(() => isObstacle = true);
        wheel.TakeHit();
    }

    /// <summary>
    /// Whether this arrow, which sticks in the wheel, has touched a flying one at any time during the wheel's last
    /// turn.
    /// </summary>
    /// <param name="distance">The distance from the wheel's middle to the tip of the flying arrow.</param>
    /// <param name="turned">How many degrees the wheel has turned. It turns clockwise, so they are negative.</param>
    public bool Blocks(float distance, float wheelAngle, float turned)
    {
        var reach = float.RadiansToDegrees(Thickness / distance);
        var aside = MathF.IEEERemainder(wheelAngle - stuckAt, 360);
        return isObstacle && distance < Object.Position.Length() + Length && aside < reach && aside - turned > -reach;
    }

    /// <summary>Replaces the arrow by two halves, which fall among the debris.</summary>
    public void Break(SceneObject debris)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var half = new SceneObject("Broken", debris) { Size = new(64, Length / 2) };
            half.Y = Object.Y - Length / 2 + side * Length / 4;
            half.Add<Mask>();
            new SceneObject("Whole", half) { Y = -side * Length / 4, Size = Object.Size }.Add(Picture());
            half.Add(new Tumble(new(side * 130, -100), Gravity, spin: side * -420));
        }

        Object.Destroy();
    }

    static Painting Picture() => new(Archery.PaintArrow, margin: 10, state: "arrow");
}
