using System.Numerics;

namespace Glyphora.Client;

/// <summary>Sparks that fly off a thing in all directions.</summary>
static class Bursts
{
    /// <param name="at">The middle of the thing, on the canvas.</param>
    /// <param name="radius">
    /// The distance at which the sparks begin. Over the thing itself, they would look like dirt.
    /// </param>
    public static void Burst(this Particles sparks, Vector2 at, float radius, int number)
    {
        var centre = sparks.Object.FromWorld(at);
        for (var i = 0; i < number; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / number);
            sparks.Direction = i * 360f / number;
            sparks.Emit(1, centre + new Vector2(cos, sin) * radius);
        }
    }
}
