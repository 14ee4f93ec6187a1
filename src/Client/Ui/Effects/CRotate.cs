namespace Glyphora.Client;

/// <summary>Turns its object for as long as it is there.</summary>
public sealed class CRotate : Component
{
    /// <summary>In degrees a second.</summary>
    public float Speed { get; set; }

    public bool CounterClockwise { get; init; }

    protected override void OnUpdate()
    {
        var way = Math.Abs(Speed) * Stage.Clock.Delta;
        Object.Rotation += CounterClockwise ? way : -way;
    }
}
