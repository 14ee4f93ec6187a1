using System.Numerics;

namespace Glyphora.Minigames;

/// <summary>Lets its object fall, and turn while it does.</summary>
/// <param name="velocity">In design units a second, as is the gravity.</param>
/// <param name="spin">In degrees a second.</param>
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
