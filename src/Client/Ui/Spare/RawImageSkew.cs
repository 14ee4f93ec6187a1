using System.Numerics;
using Glyphora.Engine.Spare;

namespace Glyphora.Client.Spare;

/// <summary>A slanted picture inside its rectangle, which stays straight. It fills a unit: scale the object.</summary>
public sealed class RawImageSkew(string picture) : Component
{
    /// <summary>How far the corners of the picture go, as parts of its size.</summary>
    public Vector2 SkewAmount { get; init; }

    protected override void OnCreate()
    {
        var (x, y) = (SkewAmount.X, SkewAmount.Y);
        Object.Add(new Mesh()).Set(
            [new(1, 0), new(1, -1), new(0, -1), new(0, 0)], picture,
            [new(1 + x, -y), new(1 - x, 1 - y), new(-x, 1 + y), new(x, y)], [0, 1, 2, 2, 3, 0]);
    }
}
