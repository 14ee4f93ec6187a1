using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>One of <see cref="Particles"/>. Places are design units around the object's pivot, y points up.</summary>
public struct Particle
{
    public Vector2 Position, Velocity;

    /// <summary>In seconds. The particle is gone when its age reaches its life.</summary>
    public float Age, Life;

    /// <summary>In design units, before it is multiplied by <see cref="Particles.Sizes"/>.</summary>
    public float Size;

    /// <summary>The angle in degrees, counterclockwise, and how much of it is added in a second.</summary>
    public float Rotation, Spin;

    /// <summary>The particle's own colour, before it is multiplied by <see cref="Particles.Colours"/>.</summary>
    public SKColor Tint;

    /// <summary>Which of the pictures the particle shows.</summary>
    public int Picture;

    internal float TrailDue;

    /// <summary>How much of its life has passed, from 0 to 1.</summary>
    public readonly float Progress => Math.Min(Age / Life, 1);
}

/// <summary>The range from which each particle gets a number by lot. A single number stands for itself.</summary>
public readonly record struct Between(float Least, float Most)
{
    public static implicit operator Between(float number) => new(number, number);

    public static implicit operator Between((float Least, float Most) ends) => new(ends.Least, ends.Most);

    internal float Draw(Random chance) => Least + (Most - Least) * chance.NextSingle();
}
