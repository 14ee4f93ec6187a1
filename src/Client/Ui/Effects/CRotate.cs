namespace Glyphora.Client;

/// <summary>Turns its object all the time.</summary>
public sealed class CRotate : Component
{
    /// <summary>The speed in degrees per second.</summary>
    public float Speed { get; set; }

    public bool CounterClockwise { get; init; }

    protected override void OnUpdate()
    {
        var way = Math.Abs(Speed) * Stage.Clock.Delta;
        Object.Rotation += CounterClockwise ? way : -way;
    }
}
