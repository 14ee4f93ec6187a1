using System.Numerics;

namespace Glyphora.Minigames;

/// <summary>Lets the component's object fall and turn.</summary>
/// <param name="velocity">The first speed, in units of the canvas a second.</param>
/// <param name="spin">The turn, in degrees a second.</param>
public sealed class Tumble(Vector2 velocity, float gravity, float spin) : Component
{
    protected override void OnUpdate()
    {
        var delta = Stage.Clock.Delta;
        velocity.Y -= gravity * delta;
        Object.Position += velocity * delta;
        Object.Rotation += spin * delta;
    }
}
